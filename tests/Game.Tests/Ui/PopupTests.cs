using System.Reflection;
using Pimm.Engine.Input;
using Pimm.Engine.Ui;
using Pimm.Game.Config;
using Pimm.Game.Player;
using Pimm.Game.Screens.Island;
using Pimm.Game.Screens.Shared;
using Pimm.Game.Ui;
using Pimm.Shared.Rules;

namespace Pimm.Game.Tests.Ui;

public sealed class PopupTests : ContentTest
{
    [Fact]
    public void Every_window_has_its_template()
    {
        var windows = typeof(ScreenAttribute).Assembly.GetTypes().Select(type => type.GetCustomAttribute<ScreenAttribute>()).OfType<ScreenAttribute>();
        Assert.DoesNotContain(windows, window => Assets.Get<Template>(window.Template) is null);
    }

    [Fact]
    public void Nobody_touches_what_lies_below_a_screen_that_fills_the_window()
    {
        UIHelpSgl.GetInstance().Open("Below", "but not hidden, because only the next one is");
        HelpInforSgl.GetInstance().Open("Hidden", "");
        UINormalTipsSgl.GetInstance().Open("On top");
        Host.Frame();

        Assert.Same(World.First<UINormalTips>(), Interface.AreaAt(new Vector2(20, 20))?.Object.GetAbove<UINormalTips>());
    }

    [Fact]
    public void A_bubble_shows_only_what_it_was_opened_with_last()
    {
        var bubble = InfoShowSgl.GetInstance();
        bubble.Open("Cup\nyours", default, enType: InfoShowType.InfoShowType_Trophy, list: [new ShopItemInfo(), new ShopItemInfo()]);
        bubble.Open("Drum", default, enType: InfoShowType.InfoShowType_Property, dic: new Dictionary<Pimm_Role_Property, int>
        {
            [Pimm_Role_Property.Pimm_Role_Property_Hp] = 500,
            [Pimm_Role_Property.Pimm_Role_Property_Hp_Percentage] = 1250,
        });
        Assert.Empty(World.FindAll<DraskBagItemScript>());
        Assert.Equal(["500", "12.5%"], World.FindAll<Pimm_RoleProperty_Item>().Select(row => row.mLabelValue!.Text));

        bubble.Open("Speed\nFaster moves", default, fTime: 1.5f);
        var script = World.First<InfoShowScript>()!;
        Assert.Equal(("Speed", "Faster moves"), (script.mLabelTitle!.Text, script.mLabelContext!.Text));
        Assert.Empty(World.FindAll<Pimm_RoleProperty_Item>());
        Host.Frames(44);
        Assert.True(script.Exists());
        Host.Frames(2);
        Assert.False(script.Exists());
    }

    [Fact]
    public void A_bubble_over_the_base_stays_inside_the_window()
    {
        DraskEditMapScript.GetInstance();
        Host.Frame();
        InfoShowSgl.GetInstance().Open2("A word", Interface.ToWorld(new Vector2(1130, 3)));

        Host.Frames(Clock.FramesPerSecond);
        var area = World.First<InfoShowScript>()!.mBg!;
        var corner = Interface.ToScreen(area.Object.ToWorld(new Vector3(area.Corner, 0)));
        Assert.InRange(corner.X + area.Width, 1135, 1136);
        Assert.InRange(corner.Y, 0, 1);
    }

    [Fact]
    public void A_password_needs_digits_and_is_never_shown()
    {
        var passwords = new List<string>();
        UIPassworldInputSgl.GetInstance().Open(passwords.Add);
        Host.Frame();
        Press(Key.Enter);
        Assert.NotNull(World.First<SampleTipsScript>());

        foreach (var key in new[] { Key.Digit4, Key.Digit2, Key.Digit0, Key.Backspace })
        {
            Press(key);
        }

        Assert.Equal("**", World.First<UIPassworldInput>()!.mValue!.Text);
        Press(Key.Enter);
        Assert.Equal(["42"], passwords);
        Assert.Null(UIRootCacheManager.GetInstance().Peek());
    }

    [Theory]
    [InlineData(0, 0, null, false)]    // no chest waits for medals
    [InlineData(80, 35, "35/80", false)]
    [InlineData(80, 80, "80/80", true)]
    public void A_chest_opens_by_itself_once_there_are_medals_enough(int need, int have, string? progress, bool opens)
    {
        GameManager.GetInstance().CreateActorFromNet("me");
        var profile = GameManager.GetInstance().GetActor()!.GetPlayInfoData()!;
        profile.mMedalCount = have;
        profile.mChestList = [new ChestItem { iType = need > 0 ? enChestType.enChestType_Medal : enChestType.enChestType_Time, iMedalToOpen = need }];
        var goods = ShopFactory.GetInstance().GetAllShopItemList().Find(row => row.mItemType == (int)enShopItemType.enShopItemType_Chest_BattleExt);
        Assert.NotNull(goods);

        var answers = new List<enClickType>();
        UIMessageBoxSgl_New.GetInstance().Open(new MessageBoxData { mShopId = goods.mID }, answers.Add);
        Assert.Equal(opens ? [enClickType.enType_YES] : [], answers);
        Assert.Equal(progress ?? "", World.First<UIMessageBoxScript_new>()!.mLabelMedalNum!.Text);
    }
}
