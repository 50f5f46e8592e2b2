using System.Xml.Linq;
using Pimm.Engine.Input;
using Pimm.Engine.Ui;
using Pimm.Game.Base;
using Pimm.Game.Screens.Shared;
using Pimm.Game.Ui;

namespace Pimm.Game.Tests.Ui;

public sealed class TipTests : ContentTest
{
    private const int Second = Clock.FramesPerSecond;

    /// <summary>Takes almost seven seconds.</summary>
    private const string Long = "Heal the ground and open new areas. There is room behind the clouds.";

    [Fact]
    public void A_new_text_takes_the_place_of_the_old_one_and_has_its_full_time()
    {
        var tips = SampleTipsSgl.GetInstance();
        var screen = new SceneObject("screen", Root);
        tips.Open("too poor", screen, 3);
        Host.Frames(2 * Second);
        tips.OpenGoodNews("rich");
        var tip = Assert.Single(World.FindAll<SampleTipsScript>());
        Assert.Equal(("rich", "check_green"), (tip.mContext!.Text, tip.mIcon!.Image));

        // A screen that covers the tip's own must not keep it, or no tip would ever come again.
        screen.Active = false;
        Host.Frames(3 * Second - 1);
        Assert.True(SampleTipsSgl.HasInstance());
        Host.Frames(2);
        Assert.False(SampleTipsSgl.HasInstance());
        SampleTipsSgl.GetInstance().Open("again");
        Assert.Single(World.FindAll<SampleTipsScript>());
        Assert.Empty(Faults);
    }

    [Fact]
    public void A_long_text_stays_until_slow_readers_are_through_and_others_go_on()
    {
        SampleTipsSgl.GetInstance().Open(Long);
        Host.Frames(6 * Second);
        Assert.True(SampleTipsSgl.HasInstance());
        Host.Frames(Second);
        Assert.False(SampleTipsSgl.HasInstance());

        SampleTipsSgl.GetInstance().Open(Long);
        Host.Frames(2 * Second);
        Touch();
        Assert.True(SampleTipsSgl.HasInstance());
        Host.Frames(Second);
        Touch();
        Assert.False(SampleTipsSgl.HasInstance());

        void Touch()
        {
            Devices.Press(Vector2.One);
            Host.Frames(2);
            Devices.Release(Vector2.One);
        }
    }

    [Fact]
    public void News_from_the_island_are_told_where_one_sees_it()
    {
        var island = new SceneObject("Island").Add<IslandNews>();
        island.Tell(Long);
        island.Tell("A new hall");
        Host.Frames(Second);
        Assert.Equal(Long, Shown());
        HelpInforSgl.GetInstance().Open("", "");
        Host.Frames(2);
        Assert.Null(Shown());

        UIRootCacheManager.DoClear();
        Host.Frames(2);
        Assert.Equal(Long, Shown());
        Host.Frames(6 * Second);
        Assert.Equal(Long, Shown());
        Host.Frames(Second);
        Assert.Equal("A new hall", Shown());
        Host.Frames(3 * Second);
        Assert.Null(Shown());

        static string? Shown() => World.First<SampleTipsScript>()?.mContext!.Text;
    }

    [Fact]
    public void One_wait_tip_serves_all_requests()
    {
        UINetTipsSgl.Show();
        Host.Frames(6 * Second);
        UINetTipsSgl.Show();
        Host.Frames((4 * Second) - 1);
        Assert.Single(World.FindAll<UINetTips>());
        Host.Frames(2);
        Assert.Empty(World.FindAll<UINetTips>());

        UINetTipsSgl.Show();
        UINetTipsSgl.Hidden();
        UINetTipsSgl.GetInstance().Open(1, false);
        Host.Frames(Second - 1);
        Assert.Equal(Vector3.One, Assert.Single(World.FindAll<UINetTips>()).Object.GetBelow<TweenScale>()!.Object.LocalScale);
    }

    [Fact]
    public void Tips_go_away_while_the_game_stands_still()
    {
        Clock.Scale = 0;
        SampleTipsSgl.GetInstance().Open("paused", fTime: 1);
        UINetTipsSgl.GetInstance().Open(1, true);
        Host.Frames(Second + 1);
        Assert.False(SampleTipsSgl.HasInstance());
        Assert.Empty(World.FindAll<UINetTips>());
    }

    [Fact]
    public void A_second_click_meets_the_tip_even_in_the_same_frame()
    {
        var button = Template.Read("test", XElement.Parse("<Button width=\"200\" height=\"60\"/>"), Templates.Kit, (_, _) => { }).Create(Root);
        var clicks = 0;
        button.Get<Button>()!.Click.Add(_ =>
        {
            clicks++;
            UINetTipsSgl.Show();
        });
        Host.Frame();

        var point = Interface.ToScreen(button.Position);
        for (var i = 0; i < 2; i++)
        {
            Devices.Press(point);
            Devices.Release(point);
        }

        Host.Frame();
        Assert.Equal(1, clicks);
    }

    [Theory]
    [InlineData(100, 600, 1, -1)]
    [InlineData(1116, 600, -1, -1)]
    [InlineData(100, 20, 1, 1)]
    public void The_tip_of_a_reward_stands_beside_the_finger(float x, float y, int right, int up)
    {
        Devices.Press(new Vector2(x, y));
        Host.Frame();
        CommonTipSgl.GetInstance().Open(new AwardUnit { iType = enAwardType.enAwardType_Item });

        Assert.Equal("未能识别的类型", Assert.Single(Faults));
        var tip = World.First<CommonTipScript>()!.mRoot!;
        var away = Interface.ToScreen(tip.Object.Position) - new Vector2(x, y);
        Assert.Equal((130 * right, 130 * up), (MathF.Round(away.X), MathF.Round(away.Y)));
    }
}
