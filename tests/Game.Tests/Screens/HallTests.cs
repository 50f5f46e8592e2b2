using Pimm.Core;
using Pimm.Core.Events;
using Pimm.Core.Net;
using Pimm.Engine.Ui;
using Pimm.Game.Player;
using Pimm.Game.Screens.Hall;
using Pimm.Game.Screens.Shared;
using Pimm.Game.Tests.Startup;
using Pimm.Game.Ui;
using Pimm.Shared.Rules;

namespace Pimm.Game.Tests.Screens;

public sealed class HallTests : JourneyTest
{
    public HallTests()
    {
        EnterHall();
    }

    private static PlayInfoData Profile => GameManager.GetInstance().GetActor()!.GetPlayInfoData()!;

    [Fact]
    public void Currencies_count_up_and_levels_end_at_max()
    {
        Profile.mGold = 2000;
        Profile.mCurPlayerExp = 9999;
        GlobalEventManager.GetInstance().SetEvent(GlobalEventDef.EVENT_GLOBAL_REFRESH_PROPRERTY);
        Play("""
            expect Gold "1,000"
            expect Level "max"
            wait 1.3
            expect Gold "1,"
            expect Gold "2,000"
            """);

        Profile.mGold = 500;
        GlobalEventManager.GetInstance().SetEvent(GlobalEventDef.EVENT_GLOBAL_REFRESH_PROPRERTY);
        Play("expect Gold \"500\"");
    }

    [Fact]
    public void What_works_unlike_all_else_is_explained_when_it_is_found_first()
    {
        const int LoveHeartTree = 1711;
        GlobalEventManager.GetInstance().SetEvent(GlobalEventDef.EVENT_MAP_FOUND_NEW_BLOCK, LoveHeartTree);
        Play("""
            wait NoticeBoxPanel
            click "All right"
            wait no NoticeBoxPanel
            """);
        GlobalEventManager.GetInstance().SetEvent(GlobalEventDef.EVENT_MAP_FOUND_NEW_BLOCK, LoveHeartTree);
        Play("""
            wait 1
            wait no NoticeBoxPanel
            """);
    }

    [Fact]
    public void Medals_of_a_battle_are_counted_into_the_chest_once()
    {
        (Profile.mMedalCount, Profile.mChestList[0].iMedalToOpen) = (7, 9);
        GameManager.GetInstance().GetActor()!.GetSubSystem<PlayerSystem>()!.WinMedals(RoomGameRule.enRoomGameRule_Team, 3);
        var (page, shown) = (HomePageScript.GetInstance(), HomePageScript.GetInstance().mDraskBattleChestItems[0].mWinpointNum!);
        page.ChestRefresh(Profile.mChestList);
        page.ChestRefresh(Profile.mChestList);
        Assert.Equal("7", shown.Text);
        Play("wait 3");

        // The tenth stays for the next chest.
        Assert.Equal("9", shown.Text);
        page.ChestRefresh(Profile.mChestList);
        Assert.Equal("9", shown.Text);
    }

    [Fact]
    public void Tabs_close_all_screens_and_full_screens_cover_the_tabs()
    {
        Play("""
            click Player
            wait 0.5
            click BtnSetting
            wait no Tabs
            """);
        MainTapScript.GetInstance().RefeshMainMenu(enType_HomeTap.enType_HomeTap_Battle);
        Play("""
            wait no Setting
            wait Tabs
            """);
        Assert.Null(UIRootCacheManager.GetInstance().Peek());
    }

    [Fact]
    public void What_is_muted_stays_muted_and_shows_it()
    {
        Play("""
            click Player
            wait 0.5
            click BtnSetting
            click Music
            key Escape
            wait no Setting
            click BtnSetting
            wait Setting
            """);
        Assert.Equal((0, 1), (Preferences.GetInt(LocalConstKey.BattleMute), Preferences.GetInt(LocalConstKey.MusicMute)));
        Assert.Equal([true, false, true, true, false], World.FindAll<Toggle>().Select(toggle => toggle.On));
    }

    [Fact]
    public void Locked_tabs_say_what_opens_them()
    {
        GoingAway.Unsaved = static (_, _) => Assert.Fail("Nothing would get lost.");
        MainTapScript.GetInstance().RefeshMainMenu(enType_HomeTap.enType_HomeTap_Map);
        Play("expect SampleTips \"level 9\"");
    }

    [Fact]
    public void New_players_see_three_red_dots_and_the_next_when_one_is_gone()
    {
        var dots = World.FindAll<HallDot>(hidden: true).OrderBy(dot => dot.Rank).Select(dot => dot.Object).ToList();
        // Whoever doesn't check in today has missed it; letters wait.
        Until(() => Seen() is ["TaskRed", "SignInRed", "MailRed"]);
        World.Find("BtnMail")!.Active = false;
        Until(() => Seen() is ["TaskRed", "SignInRed", "BuildRed"]);

        // Behind the player's panel are rewards, which can wait, and friends, who do.
        Own.Profile!.mFightFriendItemDic["Rosie"] = new() { bIsRead = false };
        GlobalEventManager.GetInstance().SetEvent(GlobalEventDef.EVENT_GLOBAL_REDNOTICE);
        Until(() => Seen() is ["TaskRed", "SignInRed", "HeadRed"]);
        Profile.mPlayerLevel = 10;
        Until(() => Seen().Contains("FreeChestRed"));

        List<string> Seen()
        {
            // The server has its own opinion of what is new, and says it when it likes.
            dots.ForEach(dot => dot.Active = dot.Name is "TaskRed" or "MailRed" or "BuildRed" or "FreeChestRed" or "SignInRed" or "HeadRed");
            return [.. dots.Where(dot => dot.IsShown && dot.Get<Widget>()!.Alpha > 0).Select(dot => dot.Name)];
        }
    }

    [Fact]
    public void A_new_hall_knows_that_a_hero_can_be_improved()
    {
        var (hall, heroes) = (World.First<MainTapScript>()!, Own.Heroes!);
        hall.mHeroRedObj!.Active = false;
        Own.Bag!.SetBagContiner([new() { mID = KnownNumbers.TalentSpark, mOwnCount = 1000 }]);
        Assert.True(HeroNeeds.CanImprove(heroes.GetOwnedHeroes()[0].mTankUUID));
        Play("wait 6");
        Assert.True(hall.mHeroRedObj.Active);
    }

    [Fact]
    public void Any_of_four_reasons_lights_the_tasks()
    {
        var events = GlobalEventManager.GetInstance();
        Tell(enTypeDraskTaskTab.enTypeDraskTaskTab_Activity, RedTipType.RedTipType_None);
        Tell(enTypeDraskTaskTab.enTypeDraskTaskTab_DayTask, RedTipType.RedTipType_None);
        events.SetEvent(GlobalEventDef.EVENT_PLAYERINFO_ACHIEVEMENTRED, new EventArgs_AchievementeRed(new()));
        TellDays(loggedIn: 3, 1, 2, 3);
        Play("wait no TaskRed");
        TellDays(loggedIn: 3, 1, 2);
        Play("wait TaskRed");
        Assert.True(PlayerNews.Now.mSevenDayRed);
        TellDays(loggedIn: 9, 1, 2, 3, 4, 5, 6, 7);
        Play("wait no TaskRed");
        Assert.True(PlayerNews.Now is { mSevenDayRed: true, mSevenDayHide: true });
        Tell(enTypeDraskTaskTab.enTypeDraskTaskTab_DayTask, RedTipType.RedTipType_Warning);
        Play("wait TaskRed");

        void Tell(enTypeDraskTaskTab tab, RedTipType type) => events.SetEvent(GlobalEventDef.EVENT_DAYTASK_REDPOINT, new EventArgs_DayTaskRedPoint(tab, type));

        void TellDays(int loggedIn, params int[] claimed)
        {
            var reply = new CMD_QUERY_SEVEN_DAYAWARD_SC { iHaveLoginDays = loggedIn };
            reply.szHaveGetAwardList.AddRange(claimed);
            events.SetEvent(GlobalEventDef.EVENT_SEVENDAY_QUERY_REWARD, new EventArgs_SevenDayQuery(reply));
        }
    }

    [Theory]
    [InlineData(true, 0, new[] { 10025, 11108, 11120, 11720, 11720, 11731, 11716 })]
    [InlineData(true, 1, new[] { 10025, 11108, 11120, 11720, 11720, 11716 })]
    [InlineData(false, 0, new[] { 11303 })]
    public void The_hall_asks_in_a_fixed_order_and_after_a_battle_only_for_money(bool isLogin, int features, int[] expected)
    {
        World.Find("UI Root")!.DestroyNow();
        Profile.mFeatures = features;
        CurrentGame.Now.mFromLogo = isLogin;
        var room = new Recorder();
        PBNetworkWrapper.FindLocalRoom = () => room;
        new SceneObject("hall").Add<UILogin>();
        Host.Frame();

        // Behind them come answers to what the server said before.
        Assert.Equal(expected, room.Heard.Take(expected.Length));
        Assert.Equal(isLogin, room.Heard.Contains(10025));
    }

    [Fact]
    public void The_buttons_fold_up_and_unfold()
    {
        Play("""
            wait no BtnBag
            click Fold
            wait BtnBag
            wait 0.5
            click Fold
            wait no BtnBag
            """);
    }

    private sealed class Recorder : ILocalRoom
    {
        public List<int> Heard { get; } = [];

        public void onMessage(OrvMessage pMessage) => Heard.Add(pMessage.dwMsgID);
    }
}
