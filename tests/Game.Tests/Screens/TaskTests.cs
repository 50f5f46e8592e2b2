using Pimm.Core.Net;
using Pimm.Engine.Ui;
using Pimm.Game.Config;
using Pimm.Game.Player;
using Pimm.Game.Screens.Arena;
using Pimm.Game.Screens.Hall;
using Pimm.Game.Screens.Rankings;
using Pimm.Game.Screens.Shared;
using Pimm.Game.Screens.Tasks;
using Pimm.Game.Tests.Restless;
using Pimm.Game.Tests.Startup;
using Pimm.Game.Ui;
using Pimm.Shared.Rules;

namespace Pimm.Game.Tests.Screens;

/// <summary>What there is to do and to get every day.</summary>
public sealed class TaskTests : JourneyTest
{
    private static PlayInfoData Profile => GameManager.GetInstance().GetActor()!.GetPlayInfoData()!;

    [Fact]
    public void At_midnight_all_is_new_without_a_restart()
    {
        StartServer(options => options with { Time = new Evening(Clock.WallTime.Date) });
        EnterHall();
        var gift = Profile.mEveryDayGiftShop[0].iProductID;
        Own.Shop!.SendBuyShopItemRequest(gift, 0, 0, "");
        Until(() => Profile.mShopItemList.Exists(item => item.iProductID == gift));
        Until(() => Clock.RealNow > Evening.Left + 5);
        Assert.DoesNotContain(Profile.mShopItemList, item => item.iProductID == gift);
    }

    [Fact]
    public void Whoever_is_there_at_midnight_reads_how_the_season_ended()
    {
        var level = new Shared.Tables.AchievementItem();
        StartServer(options =>
        {
            level = options.Tables.Rows<Shared.Tables.AchievementItem>().Values.First(static row =>
                row.mAchievementKind == (int)enAchievementItemType.enAchievementItemType_TokenChest);
            return options with { Time = new Evening(new(2026, 3, 31)) };
        });
        EnterHall();

        // A level of the track for nothing, which nobody has taken.
        level.mMaxProgress = 0;
        Until(() => Clock.RealNow > Evening.Left);
        Play("""
            wait RewardBox
            expect RewardBox "Season 3 is over"
            key Escape
            wait SeasonReward
            """);
    }

    [Fact]
    public void What_stays_open_over_midnight_speaks_of_the_new_week_and_season()
    {
        StartRich(new Evening(new(2026, 5, 31)));
        Play("""
            wait BtnArena
            click BtnArena
            wait PimmArena
            """);
        var arena = World.First<Pimm_ArenaScript>()!;
        arena.OnReward();
        DraskTokenChestSgl.GetInstance().Open();
        var track = World.First<DraskTokenChestScript>()!;
        DraskActivitySgl.GetInstance().Open();
        Play("wait ActivityItem");
        World.First<ActivityItemScript>()!.OnActivityClick();
        Play("wait DraskRankNumBerIcalList");
        DraskSeasonRewardViewSgl.GetInstance().Open();
        Play("wait 1");
        Label[] headings =
        [
            arena.mLabelScore!, arena.mArenaRewardObj!.mLabelTitle!, track.mLabelSeason!, World.First<DraskRankNumBerIcalScript>()!.mLabelTitle!,
            World.First<DraskSeasonRewardView>()!.mSeasonLevel!.mLabelSeasonPointLevel!,
        ];
        var before = headings.Select(heading => heading.Text).ToList();
        Until(() => Clock.RealNow > Evening.Left + 10);
        Assert.All(headings.Zip(before), heading => Assert.NotEqual(heading.Second, heading.First.Text));
        Assert.Equal(GameTool.Grouped(Profile.mSeasonPoints), arena.mLabelScore!.Text);

        // This computer is in the middle of the month, but the server pays.
        Assert.Equal(SeasonRules.PlaceAt(GameRes.Tables, 2000, day: 1), GameTool.GetInstance().GetArenaRankByScore(2000));
    }

    [Fact]
    public void The_hall_points_at_the_reward_for_a_level_until_it_is_taken()
    {
        const int FirstLevel = 2001;
        StartServer(options =>
        {
            options.Tables.Find<Shared.Tables.AchievementItem>(FirstLevel)!.mMaxProgress = 1;
            return options;
        });
        EnterHall();
        PlayerFactory.GetInstance().GetAchievementItem(FirstLevel)!.mMaxProgress = 1;
        Play("""
            wait HeadRed
            click Player
            wait BtnLevel
            wait 1
            click BtnLevel
            wait DraskLevelLineItem
            wait 0.5
            click BtnTake
            wait no NetTips
            wait 1
            click DraskLevelLine/BtnBack
            wait no DraskLevelLine
            key Escape
            wait no HeadRed
            """);
    }

    [Fact]
    public void Whoever_has_the_season_token_takes_its_rewards_from_the_track()
    {
        const int FirstLevel = 3001;
        StartServer(options =>
        {
            options.Tables.Find<Shared.Tables.AchievementItem>(FirstLevel)!.mMaxProgress = 0;
            Riches.Create(options);
            return options;
        });
        StartGame();
        Play("wait BtnBattle");
        Own.Shop!.SendBuyShopItemRequest(KnownNumbers.SeasonToken, 0, 0, "");
        Until(static () => Profile.mTokenChestEnable);
        var diamonds = Profile.mDiamond;
        DraskTokenChestSgl.GetInstance().Open();
        Play("wait DraskTokenChestItem");
        World.FindAll<DraskTokenChestItemScript>().First(static level => level.mData?.iAchievementID == FirstLevel).mTokenReward!.OnReceiveAchievementClick();
        Until(() => Profile.mDiamond == diamonds + 5);
    }

    [Fact]
    public void The_track_is_done_when_nothing_waits_on_it()
    {
        EnterHall();
        Tell(new() { iCmd = GAMECMD.CMD_QUERY_TOKENCHEST, scQueryTokenchest = new() { iTokenChestLevel = 10 } });
        var track = World.First<PassTokenBtnScript>()!;
        foreach (var (isWaiting, text) in new[] { (true, "Collect"), (false, "All taken") })
        {
            Until(() =>
            {
                // The hall has asked, too, and hears the server's own answer at any time.
                Tell(new()
                {
                    iCmd = GAMECMD.CMD_PLAYERINFO_ACHIEVEMENT_RED,
                    scPlayerInfoAchievementRed = new() { iAchievementItemType = enAchievementItemType.enAchievementItemType_TokenChest, bIsRed = isWaiting },
                });
                return text == track.mLabelTime!.Text || text == track.mLabelTokenDes!.Text;
            });
        }

        static void Tell(SCMessage message) => PBNetworkWrapper.OnRecvLocalPackage(message);
    }

    [Fact]
    public void What_is_done_is_taken_where_it_waits()
    {
        const int IronChest = 1102, ThreeHeroes = 101;
        StartServer(static options =>
        {
            options.Tables.Find<Shared.Tables.AchievementItem>(ThreeHeroes)!.mMaxProgress = 0;
            options.Tables.Find<Shared.Tables.SevenDayAwardItem>(1)!.mLoginRewared = $"{(int)enAwardType.enAwardType_Item}#{IronChest}#2";
            return options;
        });
        EnterHall();
        PlayerFactory.GetInstance().GetAchievementItem(ThreeHeroes)!.mMaxProgress = 0;
        DailyTaskFactory.GetInstance().GetVitalityRewardIDList().First().mNeed = 15;
        var diamonds = Profile.mDiamond;
        Play("""
            click BtnTask
            wait DayTaskItem
            wait 0.5
            click BtnTake
            """);
        Until(() => Profile.mTaskActivity == 15);
        Assert.Equal(diamonds + 2, Profile.mDiamond);
        Play("""
            wait 4
            expect Activity "15 /100"
            """);
        Assert.True(World.First<UIDayTaskRewardItemScript>()!.mParticleSys!.Active, "The first chest can be opened");
        Play("""
            click TabSeven
            wait BtnTakeDay
            """);
        // The server says first that there is something to take.
        Until(() => World.Find("BtnTakeDay")?.Get<Button>()?.Usable == true);
        Play("""
            wait 0.5
            click BtnTakeDay
            wait RewardsShow
            """);

        // The chests of the first day don't lie in the bag until somebody finds them. The player sees what is in each.
        Assert.Equal(2, Own.Bag!.GetSameItemCount(IronChest));
        Play("""
            key Escape
            wait RewardBox
            """);
        Until(() => Own.Bag!.GetSameItemCount(IronChest) == 0);
        Play("""
            click RewardBox/BtnBack
            wait 0.5
            click RewardBox/BtnBack
            wait no RewardBox
            click TabGoals
            wait 1
            click BtnTake
            wait RewardsShow
            key Escape
            wait no RewardsShow
            wait 1
            click BtnClose
            wait no DraskTask
            click BtnTask
            wait DraskTask
            wait 1
            click TabDay
            wait 2
            """);

        // What was taken is paler than the rest, also once the rows have come in.
        Assert.All(World.FindAll<UIDayTaskItemScript>(), static row => Assert.Equal(row.mCompleteObj!.Active, row.mBg!.Alpha < 1));
        Assert.Contains(World.FindAll<UIDayTaskItemScript>(), static row => row.mCompleteObj!.Active);
    }

    [Fact]
    public void A_row_that_is_filled_again_while_it_comes_in_goes_on_coming()
    {
        StartServer();
        EnterHall();
        Play("click BtnTask");
        Until(() => World.FindAll<UIDayTaskItemScript>().Any(static row => row.GetDayTaskID() > 0));
        var row = World.FindAll<UIDayTaskItemScript>().First(static row => row.GetDayTaskID() > 0);
        row.FadeIn(0, seconds: 1);
        row.SetDisPlay(new() { iTaskID = row.GetDayTaskID() });
        Assert.Equal(0, row.mBg!.Alpha);
    }

    [Fact]
    public void Every_door_leads_there_and_back()
    {
        EnterHall();
        Play("""
            click BtnSignIn
            wait SignIn
            wait 0.5
            click BtnTakeToday
            wait RewardsShow
            key Escape
            wait no RewardsShow
            expect SignIn "Days so far: 1"
            wait GiftsRed
            click BtnGifts
            wait WelfareItem
            wait 0.5
            click BtnTake
            wait RewardsShow
            wait no NetTips
            key Escape
            click RewardBox/BtnBack
            wait no RewardBox
            click Welfare/BtnBack
            wait no Welfare
            click SignIn/BtnBack
            wait no SignIn

            click TokenChest
            wait DraskTokenChestItem
            click BtnHelp
            click DraskTokenChest/BtnBack
            wait no DraskTokenChest

            click Season
            wait SeasonRewardView
            click BtnRules
            click BtnClose
            wait no SeasonRewardView

            click TabNew
            wait DraskActivity
            wait 1
            click DraskActivity/BtnBack
            wait no DraskActivity

            click BtnFirst
            wait FirstReward
            wait 0.5
            click BtnClose
            wait no FirstReward

            click Player
            wait BtnLevel
            wait 1
            click BtnLevel
            wait DraskLevelLineItem
            click DraskLevelLine/BtnBack
            wait no DraskLevelLine
            key Escape
            """);

        Profile.mPlayerLevel = 10;
        Doors.Ask(enFunctionOpen.KEY_FUNCTION_DAILYGIFT);
        Play("""
            wait PimmDailyReward
            wait 0.5
            click BtnTake
            wait no PimmDailyReward
            """);
        Assert.False(Profile.IsGiftWaiting);

        // Whoever has paid for the first time sees at once that a gift waits.
        const int ArenaFight = 553;
        Own.Shop!.SendBuyShopItemRequest(ArenaFight, 0, 0, "");
        Play("wait FirstRed");
    }

    [Fact]
    public void The_feast_brings_its_gift_by_itself_and_opens_a_stall()
    {
        StartServer(options => options with { Time = new Evening(new(2026, 12, 20)) });
        EnterHall();
        Profile.mPlayerLevel = 10;
        HomePageScript.GetInstance().Open();
        Play("""
            wait PimmChristmasMain
            wait 0.5
            click BtnTake
            wait no PimmChristmasMain
            wait 1
            click BtnHoliday
            wait PimmChristmas
            wait 0.5
            expect PimmChristmas "0/3"
            key Escape
            wait no PimmChristmas
            """);
        Assert.True(Profile.HasBought(1116));
    }

    /// <summary>Counts the seconds of the game, and midnight is near.</summary>
    private sealed class Evening(DateTime day) : TimeProvider
    {
        public const int Left = 60;

        private readonly DateTimeOffset _start = new DateTimeOffset(day, TimeSpan.Zero).AddDays(1).AddSeconds(-Left);

        public override TimeZoneInfo LocalTimeZone => TimeZoneInfo.Utc;

        public override DateTimeOffset GetUtcNow() => _start.AddSeconds(Clock.RealNow);
    }
}
