using Pimm.Core;
using Pimm.Core.Events;
using Pimm.Game.Player;
using Pimm.Game.Screens.Island;
using Pimm.Game.Screens.Shared;
using Pimm.Game.Tests.Base;
using Pimm.Game.Ui;
using Pimm.Shared.Rules;

namespace Pimm.Game.Tests.Screens;

/// <summary>Five heroes leave, are away for as long as it says, and bring things for the island.</summary>
public sealed class ExpeditionTests : IslandJourney
{
    [Fact]
    public void Heroes_bring_home_what_the_map_promises()
    {
        const int Wood = 302, Chest = 605;
        var clock = new ServerClock();
        StartServer(options => options with { Time = clock });
        Arrive();
        GatherTeam();
        var screen = Open("Place1");
        Choose(screen, 0, 4);

        // Four are too few. They are chosen for this place alone.
        Play("""
            click BtnStart
            wait 1
            wait BtnStart
            click BtnClose
            click Place2
            """);
        Assert.All(screen.mSelectHeroItems, static hero => Assert.False(hero!.Object.Active));
        Play("""
            click BtnClose
            click Place1
            """);
        Choose(screen, 0, 5);
        Play("""
            click BtnStart
            wait Away
            click BtnClose
            """);

        // Whoever has stayed at home can leave for another place.
        screen = Open("Place2");
        Assert.Equal(5, screen.mHeroGrid!.GetListData().Count(static cell => ((PrepareHeroItemScript)cell).IsWait()));
        Assert.True(screen.mHeroGrid.GetListData().Count > 5);
        Play("click BtnClose");

        clock.Ahead = TimeSpan.FromHours(2);
        var before = (CountOf(Wood), CountOf(Chest));
        ExpeditionScript.Query();
        Until(() => screen.mExpeditionItems[0]!.ExpeditionInfo!.mStateType == ExpeditionStateType.ExpeditionStateType_Reward);
        Play("click Place1");
        Until(() => !ExpeditionSgl.HasInstance());
        Until(() => CountOf(Wood) == before.Item1 + 2 && CountOf(Chest) == before.Item2 + 1);

        // Whoever waits until they are back needn't ask for it.
        screen = Open("Place2");
        Choose(screen, 0, 5);
        Play("""
            click BtnStart
            wait Away
            """);
        clock.Ahead += TimeSpan.FromHours(4);
        ExpeditionScript.Query();
        Until(() => !ExpeditionSgl.HasInstance());

        int CountOf(int element) => Island.AllBlocks.Values.Count(block => block.BlockId == element);
    }

    [Fact]
    public void Whoever_is_at_home_sees_that_a_team_has_come_back()
    {
        var clock = new ServerClock();
        StartServer(options => options with { Time = clock });
        Arrive();
        GatherTeam();
        Choose(Open("Place1"), 0, 5);
        Play("""
            click BtnStart
            wait Away
            click BtnClose
            click BtnBack
            wait BtnEdit
            """);
        clock.Ahead = TimeSpan.FromHours(2);
        Unlock(enFunctionOpen.KEY_FUNCTION_EXPEDITION);
        var sign = World.Find("ExpeditionDoor")!.Child("ic_sign")!;
        Assert.False(sign.Active);
        Host.Frames(30 * 60);
        Until(() => sign.Active);
    }

    [Fact]
    public void An_expedition_that_is_looked_at_follows_the_new_day()
    {
        Arrive();
        var screen = Open("Place1");
        var endOfDay = (Clock.Wall / 1000) + TimeManager.GetInstance().GetLeftTimeByUUID(TankSystem.DayCountdown);
        Preferences.Set(GameManager.GetInstance().GetActor()!.GetPlayInfoData()!.mUUID + LocalConstKey.ExpeditionFightValue, $"{endOfDay}|9000#9000#9000");
        ExpeditionScript.Query();
        Until(() => screen.mLabelNeedFightValue!.Text == "9,000");
        Assert.True(screen.mNeedFightValueObj!.Active);
    }

    [Fact]
    public void Whoever_has_more_teams_at_the_quay_comes_back_to_them()
    {
        Arrive();
        ExpeditionSgl.GetInstance().Open();
        Play("wait Place1");
        World.First<ExpeditionScript>()!.SetDisplay([Team(1001), Team(1002)]);
        Collect(1001);
        Play("wait Expedition");
        World.First<ExpeditionScript>()!.SetDisplay([Team(1002)]);
        Collect(1002);
        Host.Frames(30);
        Assert.False(ExpeditionSgl.HasInstance());

        static AchievementItem Team(int place) => new()
        {
            iAchievementID = place, iAchievementType = place, iAchievementItemType = enAchievementItemType.enAchievementItemType_Conquer, strReward = "651",
        };

        void Collect(int place)
        {
            GlobalEventManager.GetInstance().SetEvent(
                GlobalEventDef.EVENT_PLAYERINFO_ACHIEVEMENT_RECEIVE, new EventArgs_AchievementeReceive(new() { iAchievementID = place }));
            Assert.False(ExpeditionSgl.HasInstance());
            Play("""
                wait RewardsShow
                wait no NetTips
                key Escape
                wait no RewardsShow
                """);
        }
    }

    [Fact]
    public void A_second_press_waits_for_the_answer_to_the_first()
    {
        Arrive();
        GatherTeam();
        var screen = Open("Place1");
        Choose(screen, 0, 5);
        screen.OnBtnClick();
        Assert.True(UINetTipsSgl.HasInstance());
        Play("""
            wait Away
            wait no NetTips
            """);
    }

    [Theory]
    [InlineData(0)]
    [InlineData(1)]
    [InlineData(3)]
    public void Diamonds_are_paid_once_wherever_the_line_breaks(int frames)
    {
        const int Price = 50;
        Arrive();
        GatherTeam();
        var diamonds = Diamonds();
        var screen = Open("Place7");
        Choose(screen, 0, 5);
        screen.OnBtnClick();
        Host.Frames(frames);
        StopServer();
        Host.Frames(10);
        var known = Shown();
        StartServer();
        Until(() => !ReferenceEquals(Shown(), known));
        if (Shown().mStateType == ExpeditionStateType.ExpeditionStateType_Enemy)
        {
            // The server never heard of it.
            screen.OnBtnClick();
        }

        Until(() => Shown().mStateType == ExpeditionStateType.ExpeditionStateType_Fight);
        Until(() => Diamonds() < diamonds);
        Host.Frames(30);
        Assert.Equal(diamonds - Price, Diamonds());

        ExpeditionItemData Shown() => screen.mExpeditionItems[6]!.ExpeditionInfo!;

        static int Diamonds() => GameManager.GetInstance().GetActor()!.GetPlayInfoData()!.mDiamond;
    }

    /// <summary>The gems of a new island bring as many heroes as an expedition takes.</summary>
    private void GatherTeam()
    {
        for (var gem = 588; gem < 593; gem++)
        {
            var heroes = Team().Count;
            Assert.True(Island.UICombine(gem, 3));
            Until(() => Team().Count > heroes);
        }
    }

    private ExpeditionScript Open(string place)
    {
        UIRootCacheManager.DoClear();
        ExpeditionSgl.GetInstance().Open();
        Play($"click {place}");
        return World.First<ExpeditionScript>()!;
    }

    private static void Choose(ExpeditionScript screen, int first, int count)
    {
        for (var hero = first; hero < first + count; hero++)
        {
            screen.mHeroGrid!.GetData(hero)!.OnClick();
        }
    }

    private static List<TankItemInfo> Team() => Own.Heroes!.GetOwnedHeroes();
}
