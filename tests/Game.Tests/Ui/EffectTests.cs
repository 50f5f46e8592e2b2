using Pimm.Engine.Input;
using Pimm.Engine.Ui;
using Pimm.Game.Startup;
using Pimm.Game.Ui;

namespace Pimm.Game.Tests.Ui;

public sealed class EffectTests : UiTest
{
    [Fact]
    public void Boxes_stay_on_the_screen()
    {
        var (tools, camera) = (ZqUITools.Instance, Interface.Camera!);
        Assert.Equal(new Vector2(100, 100), Deal(50, 50));
        Assert.Equal(new Vector2(1036, 640), Deal(1130, 700));
        Assert.Equal(new Vector2(300, 560), At(tools.GetTouchScreenPositon(World(300, 600), 200, 100, camera)));
        Assert.Equal(new Vector2(300, 440), At(tools.GetTouchScreenPositon(World(300, 300), 200, 100, camera)));

        foreach (var (width, height, realWidth, realHeight) in new[] { (1920, 1080, 1138, 640), (2340, 1080, 1387, 640), (1024, 768, 1136, 852) })
        {
            Screen.SetSize(width, height);
            Assert.Equal((realWidth, realHeight), (tools.m_realWidth, tools.m_realHeight));
        }

        Vector2 Deal(float x, float y) => At(tools.GetDealScreenPositon(World(x, y), 200, 100, camera));

        Vector3 World(float x, float y) => Interface.ToWorld(new Vector2(x, y));

        static Vector2 At(Vector3 world) => new(MathF.Round(Interface.ToScreen(world).X), MathF.Round(Interface.ToScreen(world).Y));
    }

    [Fact]
    public void A_flight_lands_in_time_and_tells_its_own_value()
    {
        var flights = new SceneObject("Flights", Root).Add<UICurveEffectScript>();
        flights.Object.LocalScale = new Vector3(1 / Root.Scale.X);
        flights.mEffectPrefab = Read("<Object/>");
        var heard = new List<object?>();
        flights.PlayAnimation(1, Vector3.Zero, new Vector3(3, 4, 0), _ => heard.Add("not told"));
        flights.PlayAnimation(2, Vector3.Zero, new Vector3(3, 4, 0), heard.Add);
        Host.Frames(49);
        Assert.Equal(2, flights.Object.Children.Count);
        Host.Frames(3);
        Assert.Equal([1, 2], heard);
        Assert.Equal(0, flights.Object.Children.Count);
    }

    [Fact]
    public void An_effect_has_all_of_its_time_whenever_it_is_shown()
    {
        var effect = new SceneObject("Effect").Add<EffectTimeScript>();
        foreach (var _ in new int[2])
        {
            effect.Object.Active = true;
            Host.Frames(74);
            Assert.True(effect.Object.Active);
            Host.Frames(3);
            Assert.False(effect.Object.Active);
        }
    }

    [Fact]
    public void A_model_follows_the_finger_and_turns_back()
    {
        var stand = Show("""<Stack width="300" height="300"><UITouchRotate RotateSpeed="2"/></Stack>""");
        Host.Frame();
        var point = Interface.ToScreen(stand.Position);
        Devices.Press(point);
        Host.Frame();
        Devices.Move(point + new Vector2(50, 0));
        Host.Frames(5);
        Assert.Equal(350, stand.LocalAngles.Y, 0.01f);

        Devices.Release(point + new Vector2(50, 0));
        Host.Frames(30);
        Assert.InRange(stand.LocalAngles.Y, 350.5f, 359);
        Host.Frames(3000);
        Assert.Equal(Quaternion.Identity, stand.Rotation);
    }

    [Fact]
    public void Notices_of_the_server_pass_by_one_after_the_other()
    {
        var login = LoginManager.GetInstance();
        login.mBannerList.AddRange(["First", "Second"]);
        var notices = Show("""<Panel left="0" right="0" top="0" bottom="0"><ServerNotices/></Panel>""");
        notices.Get<ServerNotices>()!.mBanner = Read("""<Panel script="UIBanner" mSpeed="300"><Label bind="mContent"/></Panel>""");
        Host.Frames(45);
        Assert.Equal("First", notices.GetBelow<Label>()!.Text);
        Assert.Equal(2, login.mBannerList.Count);

        Host.Frames(60);
        Assert.Equal("Second", notices.GetBelow<Label>()!.Text);
        Host.Frames(45);
        Assert.Null(notices.GetBelow<Label>());
        Assert.Empty(login.mBannerList);
    }

    [Fact]
    public void A_shine_started_twice_is_one_shine_and_ends_for_the_next_name()
    {
        var shine = Show("""<Label text="[Nick]" tags="false"><LabelAmbilightScript/></Label>""").Get<LabelAmbilightScript>()!;
        shine.SetAmbilight();
        shine.SetAmbilight();
        Host.Frames(20);
        var label = shine.Object.Get<Label>()!;
        Assert.Equal("[Nick]", label.Text);
        Assert.InRange(label.Shine!.Value, 0.5f, 0.7f);
        shine.SetAmbilight(false);
        Host.Frames(20);
        Assert.Equal((Color.White, null), (label.Color, label.Shine));
        Assert.Empty(Faults);
    }
}
