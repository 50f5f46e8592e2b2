using Rows = Pimm.Shared.Tables;

namespace Pimm.LocalServer.Tests;

/// <summary>What there is to do every day, every week and ever, at the awards of the game's own tables.</summary>
public sealed class TaskTests
{
    private const int SayHello = 1, FightThree = 2, MergeFive = 3, ArenaHour = 7, BossEvening = 11, FiveAtOnce = 16, MergeHundred = 41;
    private const int FirstChest = 161, SecondChest = 162;
    private const int MergeTen = 301, MergeMore = 302, FirstOfTrack = 3001, SecondOfTrack = 3002;
    private const DayTaskType Merge = DayTaskType.en_DayTaskType_Compose_Element;

    /// <summary>All that the tasks of a day are drawn from.</summary>
    private static readonly HashSet<int> OfDay =
    [
        .. GameTables.FromCsv(TestServer.TablesFolder, Assert.Fail).Rows<Rows.DayTaskItem>().Values
            .Where(task => task is { mType: 0, mIsPassToken: 0 }).Select(task => task.mID),
    ];

    [Fact]
    public async Task A_day_has_tasks_and_chests_that_pay_once()
    {
        await using var server = new TestServer();
        using var client = BattleTests.Begin(server);
        var before = client.Assets();
        Assert.Equal(1, Take(client, SayHello));
        Assert.Equal(GetRewardStatus.en_GetRewardStatus_CanGetReward, Tasks(client)[SayHello].iGetRewardStatus);
        Assert.Equal([0, 1], new[] { Take(client, SayHello), Take(client, SayHello) });
        Assert.Equal((before.iDiamond + 2, 15), client.Assets() is var paid ? (paid.iDiamond, paid.iTaskActivity) : default);

        // One report is one merge, whatever it says, and nobody merges three hundred times in a second.
        Report(client, Merge, 1000);
        Assert.Equal((1, 1), (Tasks(client)[MergeFive].iCurGoal, Take(client, MergeFive)));
        for (var i = 0; i < 300; i++)
        {
            Report(client, Merge, 1);
            Report(client, DayTaskType.en_DayTaskType_JoinSenior_PVE, 1);
        }

        // Nor is a battle over as soon as it has begun.
        BattleTests.Start(client, 1);
        client.Ask(BattleTests.Finish(blue: 0));
        Assert.Equal((5, 5, 0), Tasks(client) is var today ? (today[MergeFive].iCurGoal, today[MergeHundred].iCurGoal, today[FightThree].iCurGoal) : default);

        Assert.Equal(1, Buy(client, FirstChest));
        Assert.Equal(0, Take(client, MergeFive));
        Assert.Equal([0, 1, 1], new[] { Buy(client, FirstChest), Buy(client, FirstChest), Buy(client, SecondChest) });

        server.Time.Ahead += TimeSpan.FromDays(1);
        Assert.Equal((0, 0), (client.Assets().iTaskActivity, Tasks(client)[MergeFive].iCurGoal));
        Assert.Equal([1, 1, 0, 1], new[] { Buy(client, FirstChest), Take(client, MergeFive), Take(client, SayHello), Buy(client, FirstChest) });
    }

    [Fact]
    public async Task The_week_goes_on_over_midnight_and_ends_on_Sunday()
    {
        await using var server = new TestServer();
        using var client = server.Connect();
        var toMonday = 7 - ((int)server.Time.GetLocalNow().DayOfWeek + 6) % 7;
        server.Time.Ahead = TimeSpan.FromDays(toMonday);
        client.Login();
        Report(client, Merge, 1);
        Assert.Equal(1, Tasks(client)[MergeFive].iCurGoal);
        server.Time.Ahead += TimeSpan.FromDays(6);
        Report(client, Merge, 1);
        Assert.Equal((1, 2), Tasks(client) is var sunday ? (sunday[MergeFive].iCurGoal, sunday[MergeHundred].iCurGoal) : default);
        server.Time.Ahead += TimeSpan.FromDays(1);
        Assert.Equal(0, Tasks(client)[MergeHundred].iCurGoal);
    }

    [Fact]
    public async Task Unwanted_tasks_are_swapped_until_there_are_no_others()
    {
        await using var server = new TestServer();
        using var client = server.Connect();
        client.Login();
        var early = OfToday(client);
        Assert.Empty(early.Intersect([ArenaHour, FiveAtOnce]));
        await server.Change(client, account => (account.Segment.iPlayerLevel, account.Assets.iDiamond) = (100, 900));
        // Who rises keeps his tasks, and gets as many more as there is room for.
        var seen = OfToday(client);
        Assert.Equal((8, true, 1), (seen.Count, seen.IsSupersetOf(early), Swap(client, SayHello)));
        var swaps = 0;
        while (Swap(client, OfToday(client).First(id => id != SayHello)) == 0)
        {
            swaps++;
            seen.UnionWith(OfToday(client));
        }

        Assert.Equal((8, 900 - 10 * (swaps - 1)), (OfToday(client).Count, client.Assets().iDiamond));
        // All but the one for members of a clan.
        Assert.Equal(OfDay.Where(id => id != BossEvening).Order(), seen.Order());
    }

    [Fact]
    public async Task Whoever_has_done_all_gets_one_more_after_half_an_hour_or_for_diamonds()
    {
        await using var server = new TestServer();
        using var client = server.Connect();
        client.Login();
        client.Assets();
        await server.Change(client, account =>
        {
            account.Segment.iPlayerLevel = 20;
            Enum.GetValues<DayTaskType>().ToList().ForEach(deed => account.DayCounts[(int)deed] = 9);
        });
        client.Assets();
        Assert.Equal((0, 1), (SecondsToNext(), Hurry()));
        TakeAll();
        Assert.Equal((8, 1800), (TasksOfDay(), SecondsToNext()));

        server.Time.Ahead += TimeSpan.FromMinutes(20);
        var diamonds = client.Assets().iDiamond;
        Assert.Equal((0, 1, diamonds - 4, 9, 0), (Hurry(), Hurry(), client.Assets().iDiamond, TasksOfDay(), SecondsToNext()));

        TakeAll();
        server.Time.Ahead += TimeSpan.FromMinutes(30);
        Assert.Equal((10, 0), (TasksOfDay(), SecondsToNext()));

        int Hurry() => AfterAssets(
            client, new() { iCmd = GAMECMD.CMD_DAY_TASK_BUY, csDayTaskBuy = new() { iType = enBuyTask.enBuyTask_Next } }).scDayTaskBuy!.iResult;
        int SecondsToNext() => client.Ask(GAMECMD.CMD_DAY_TASK_REQ).scDayTaskReq!.iRefreshTaskLastTime;
        int TasksOfDay() => OfToday(client).Count;
        void TakeAll() => OfToday(client).ToList().ForEach(id => Take(client, id));
    }

    [Fact]
    public async Task Telling_others_of_the_game_brings_cocoa_beans_once_a_day()
    {
        await using var server = new TestServer();
        using var client = server.Connect();
        client.Login();
        Assert.Equal((20, 20, 20, 20), Share(isFirst: true));
        Assert.Equal((20, 20, 20, 20), Share(isFirst: false));
        server.Time.Ahead += TimeSpan.FromDays(7);
        Assert.Equal((40, 20, 20, 40), Share(isFirst: true));

        (int, int, int, int) Share(bool isFirst)
        {
            client.Send(new CSMessage { iCmd = GAMECMD.CMD_DAY_TASK_SHARE });
            Assert.True(!isFirst || client.Receive().scPushAsset is not null);
            var assets = client.Assets();
            return (assets.iCocoaBeans, assets.shareAwardCocoa!.iDayGetVal, assets.shareAwardCocoa.iWeekGetVal, assets.shareAwardCocoa.iHisGetVal);
        }
    }

    [Fact]
    public async Task Of_a_series_only_the_next_goal_can_be_taken()
    {
        await using var server = new TestServer();
        using var client = server.Connect();
        client.Login();
        for (var i = 0; i < 10; i++)
        {
            Assert.Equal(1, Claim(client, MergeTen));
            server.Time.Ahead += TimeSpan.FromSeconds(1);
            Report(client, Merge, 1);
        }

        Assert.Contains(Goals(client), goal => goal is { iAchievementID: MergeTen, iCurProgress: 10, bGetReward: false });
        var iron = client.Assets().iCostIron;
        Assert.Equal([0, 1, 1, 1], new[] { MergeTen, MergeTen, MergeMore, 999 }.Select(goal => Claim(client, goal)));
        Assert.Equal(iron + 200, client.Assets().iCostIron);
        Assert.Contains(Goals(client), goal => goal is { iAchievementID: MergeMore, iCurProgress: 10 });
        Assert.DoesNotContain(Goals(client), goal => goal.iAchievementID == MergeTen);
    }

    [Fact]
    public async Task The_best_tree_that_ever_grew_counts()
    {
        const int GrownTree = 204, GrowTree = 901, GrowBest = 902;
        await using var server = new TestServer();
        using var client = server.Connect();
        client.Login();
        Assert.Contains(Goals(client), goal => goal is { iAchievementID: GrowTree, iCurProgress: 3 });
        await server.Try(client, holding =>
        {
            holding.Give(new Award((int)enAwardType.enAwardType_Element, GrownTree, 1));
            return holding.Take(new Award((int)enAwardType.enAwardType_Element, GrownTree, 1));
        });
        Assert.Equal([0, 1], new[] { GrowTree, GrowBest }.Select(goal => Claim(client, goal)));
    }

    [Fact]
    public async Task Wins_fill_one_level_of_the_track_a_day_and_who_is_late_catches_up()
    {
        await using var server = new TestServer();
        using var client = BattleTests.Begin(server);
        var toFirst = new DateTime(server.Time.GetLocalNow().Year + 1, 1, 1, 12, 0, 0) - server.Time.GetLocalNow().DateTime;
        server.Time.Ahead = toFirst;
        Assert.Equal((1, 1), (Claim(client, FirstOfTrack), Win(4)));
        Assert.Equal((3, true), (client.Track.iTokenChestCount, client.Track.iTokenChestLeftTime is > 0 and <= 24 * 3600));
        Assert.Equal([0, 1, 1], new[] { Claim(client, FirstOfTrack), Claim(client, FirstOfTrack), Claim(client, FirstOfTrack, ofToken: true) });

        server.Time.Ahead += TimeSpan.FromDays(2);
        client.Assets();
        Assert.Equal(3, Win(7));
        Assert.Equal(0, Claim(client, SecondOfTrack));

        // Whoever buys the token gets its half, too.
        await server.Change(client, account => account.Assets.bTokenChestEnable = true);
        var diamonds = client.Assets().iDiamond;
        Assert.Equal([0, 1], new[] { FirstOfTrack, FirstOfTrack }.Select(goal => Claim(client, goal, ofToken: true)));
        Assert.Equal(diamonds + 5, client.Assets().iDiamond);

        int Win(int times)
        {
            for (var i = 0; i < times; i++)
            {
                BattleTests.Start(client, 1);
                server.Time.Ahead += TimeSpan.FromSeconds(30);
                client.Ask(BattleTests.Finish(blue: 3));
            }

            return client.Track.iTokenChestLevel;
        }
    }

    [Theory]
    [InlineData("2026-11-30", 0)]
    [InlineData("2026-12-01", 36)]
    [InlineData("2027-01-05", 1)]
    [InlineData("2027-01-06", 0)]
    public void The_feast_lasts_from_December_to_the_sixth_of_January(string day, int left) =>
        Assert.Equal(TimeSpan.FromDays(left), Holiday.Left(DateTime.Parse(day, System.Globalization.CultureInfo.InvariantCulture)));

    [Fact]
    public async Task All_that_the_feast_sells_is_there_at_each_feast_once_and_never_between()
    {
        const int Present = 1101, PresentForFriendsOfBeacon = 1102;
        await using var server = new TestServer();
        using var client = server.Connect();
        client.Login();
        await server.Change(client, account => account.Assets.iDiamond = 900);
        var year = server.Time.GetLocalNow().Year;
        var bought = new List<int>();
        foreach (var day in new DateTime[] { new(year + 1, 12, 10), new(year + 1, 12, 11), new(year + 2, 6, 1), new(year + 2, 12, 24) })
        {
            server.Time.Ahead += day - server.Time.GetLocalNow().DateTime;
            client.Assets();
            bought.Add(Buy(client, Present));
        }

        Assert.Equal([0, 1, 1, 0], bought);

        // The hall's shop advises one of them by the player's heroes, but the stall has them for everybody.
        Assert.Equal(0, Buy(client, PresentForFriendsOfBeacon));
    }

    private static HashSet<int> OfToday(TestClient client) => [.. Tasks(client).Keys.Where(OfDay.Contains)];

    private static Dictionary<int, DayTaskData> Tasks(TestClient client) =>
        client.Ask(GAMECMD.CMD_DAY_TASK_REQ).scDayTaskReq!.stTaskDataList.ToDictionary(task => task.iTaskID);

    private static List<AchievementItem> Goals(TestClient client) =>
        client.Ask(new CSMessage { iCmd = GAMECMD.CMD_PLAYERINFO_ACHIEVEMENT, csPlayerInfoAchievement = new() { strPlayerUUID = client.Account } })
            .scPlayerInfoAchievement!.szAchievementList;

    private static void Report(TestClient client, DayTaskType deed, int count) => client.Send(new CSMessage
    {
        iCmd = GAMECMD.CMD_IMESSAGELAYER,
        csImessageLayer = new()
        {
            iIMessageLayerMethodID = enIMessageLayerMethodID.enIMessageLayerMethodID_playerDayTaskAdd,
            iParamType = (int)deed,
            iParamValue = count,
        },
    });

    private static int Take(TestClient client, int task) =>
        AfterAssets(client, new() { iCmd = GAMECMD.CMD_DAY_TASK_GET_REWARD, csDayTaskGetReward = new() { iTaskID = task } }).scDayTaskGetReward!.iResult;

    private static int Claim(TestClient client, int goal, bool ofToken = false) => AfterAssets(client, new()
    {
        iCmd = GAMECMD.CMD_PLAYERINFO_ACHIEVEMENT_RECEIVE,
        csPlayerInfoAchievementReceive = new() { iAchievementID = goal, bTokenChest = ofToken },
    }).scPlayerInfoAchievementReceive!.iResult;

    private static int Swap(TestClient client, int task) =>
        AfterAssets(client, new() { iCmd = GAMECMD.CMD_DAY_TASK_BUY, csDayTaskBuy = new() { iTaskID = task } }).scDayTaskBuy!.iResult;

    private static int Buy(TestClient client, int row) =>
        client.Ask(new CSMessage { iCmd = GAMECMD.CMD_BUY_SHOPITEM, buyShopItem = new() { iShopID = row } }).scBuyShopItem!.iResult;

    private static SCMessage AfterAssets(TestClient client, CSMessage request) =>
        client.Ask(request) is { iCmd: not GAMECMD.CMD_PUSH_ASSERT } reply ? reply : client.Receive();
}
