using System.Globalization;
using Pimm.Shared.Wire;

namespace Pimm.LocalServer.Tests;

/// <summary>What days, weeks and seasons in the arena bring when they end, and who comes by while a player is away.</summary>
public sealed class SeasonTests : IAsyncDisposable
{
    private const int Rusty = 1;
    private const int PresentLetter = 18, DayLetter = 11, WeekLetter = 13;

    private readonly StandIns _battles = new();
    private readonly TestServer _server;
    private readonly TestTime _time;
    private TestClient _client;

    public SeasonTests()
    {
        var tables = GameTables.FromCsv(TestServer.TablesFolder, Assert.Fail);
        var monday = new DateTimeOffset(2026, 3, 2, 12, 0, 0, TimeSpan.Zero);
        while (!HeroWeeks.All(tables, Period.Week(monday)).Select(row => row.mID).SequenceEqual([Rusty, (int)RankType.enGoalCount]))
        {
            monday = monday.AddDays(7);
        }

        _time = new(monday);
        _server = new(tables, options => options with
        {
            Time = _time,
            StartBattle = _battles.Begin,
        });
        _client = _server.Connect("Ada");
        var save = new CMD_SAVE_COMMANDER_TANK_CS { iCommanderType = enSaveCommanderType.enSaveCommanderType_Arena_Attack };
        save.lstTankListCommander.Add(new() { iTankID = Rusty, iTankUUID = Rusty });
        _client.Ask(new CSMessage { iCmd = GAMECMD.CMD_SAVE_COMMANDER_TANK, csSaveCommanderTank = save });
    }

    public async ValueTask DisposeAsync()
    {
        _client.Dispose();
        await _server.DisposeAsync();
    }

    /// <summary>A player's week has two events: the hero of this one has goals beside it.</summary>
    [Fact]
    public void Days_weeks_and_seasons_pay_once_when_they_end()
    {
        const int GoalsADay = 4;
        Assert.Equal([(RankType.enHeroKillCount, Rusty), (RankType.enGoalCount, 0)], Events());
        Assert.Equal((1, 1), (Present().iResult, Present(RankType.enGoalCount).iResult));
        for (var day = 0; day < 7; day++)
        {
            Assert.Equal(day, Letters(DayLetter).Count);
            for (var i = 0; i < 5; i++)
            {
                Fight(beaten: 5);
            }

            Score(GoalsADay);
            _time.Ahead += TimeSpan.FromDays(day < 6 ? 1 : 0);
        }

        // Everybody who has done so much gets the present of the week, once.
        Assert.Equal(175, Assets().szTankList.Find(hero => hero.iTankID == Rusty)!.iKillPlayerCount);
        Assert.Equal((0, 1), (Present().szAwardList.Count == 1 ? 0 : 1, Present().iResult));
        Assert.Equal((7 * GoalsADay, 0, 1), (Segment().RankRecord!.iGoalCount, Present(RankType.enGoalCount).iResult, Present(RankType.enGoalCount).iResult));

        // So many neighbours have flags of many countries.
        var flags = _client.Ask(
            new() { iCmd = GAMECMD.CMD_QUERY_PLAYERINFO, csPlayerInfo = new() { strUUID = _client.Account } },
            reply => reply.scPlayerInfo).actorBaseInfo!.vecNationalFlag;
        Assert.True(flags.Count > 3 && flags.Count == flags.Distinct().Count());

        // Cups are counted by week and season.
        Assert.Equal((350, 350, 350), Segment() is var segment ? (segment.iCup, segment.iCupsWeek, segment.accMaxRecord) : default);
        var ofHero = _client.Ask(
            new() { iCmd = GAMECMD.CMD_RANK, csRankCommand = new() { iRankType = RankType.enRankType_HeroCupCnt, iHeroId = Rusty } },
            reply => reply.scRankCommand);
        Assert.Equal((350, true), (ofHero.iSelfRankValue, ofHero.iSelfRank > 0));
        var points = segment.iValiantPoint;
        Assert.InRange(points, 1300, 1650);

        _time.Ahead += TimeSpan.FromDays(1);
        Assert.Equal(0, Segment().iCupsWeek);
        var day7 = Letters(DayLetter)[^1];
        Assert.Equal(
            SeasonRules.PlaceAt(_server.Options.Tables, points, _time.GetLocalNow().Day - 1).ToString(CultureInfo.InvariantCulture),
            Assert.Single(day7.paramList).strVal);
        Assert.NotEmpty(day7.szAttachment);
        var prizes = Letters(WeekLetter);
        Assert.Equal(2, prizes.Count);
        Assert.All(prizes, letter =>
            Assert.True(letter.szAttachment.Count > 0 && int.Parse(Assert.Single(letter.paramList).strVal, CultureInfo.InvariantCulture) is >= 1 and <= 100));
        Assert.Empty(Events().Intersect([(RankType.enHeroKillCount, Rusty), (RankType.enGoalCount, 0)]));
        Assert.Equal(0, Segment().RankRecord!.iGoalCount);
        Assert.Equal(0, Assets().szTankList.Find(hero => hero.iTankID == Rusty)!.iKillPlayerCount);

        // The hall hears how the season ended, once, and the new one begins lower.
        var diamonds = Assets().iDiamond;
        _time.Ahead += Period.Season(_time.GetLocalNow()).Left(_time.GetLocalNow());
        var end = _client.Ask(RedDot, reply => reply.scSeasonFinish);
        Assert.Equal(points, end.iCupBeforeSeason);
        Assert.InRange(end.iCup, points - 600, points - 100);
        Assert.Equal(
            (end.iCup, diamonds + end.awardList.First(award => award.iId == (int)enPropId.enPropId_Diamond).iVal),
            (Segment().iValiantPoint, Assets().iDiamond));
        Assert.IsType<CMD_QUERY_BATTLE_HISTORY_SC>(_client.Ask(RedDot, reply => (object?)reply.scSeasonFinish ?? reply.scQueryBattleHistory));
        Assert.Equal(2, Letters(WeekLetter).Count);
        Assert.True(Letters(DayLetter).Count <= 7);
    }

    [Fact]
    public void Neighbours_go_on_following_a_player_when_their_battle_is_forgotten()
    {
        var followers = new HashSet<string>();
        for (var day = 0; day < 7; day++)
        {
            for (var i = 0; i < 5; i++)
            {
                Fight(beaten: 5);
            }

            var request = new CSMessage { iCmd = GAMECMD.CMD_QUERY_FOLLOW, csQueryFollow = new() { iType = RelationType.en_RelationType_Follower } };
            var now = _client.Ask(request, reply => reply.scFollowInfo).szList.ConvertAll(follower => follower.strUUID);
            Assert.Equal(now.Count, now.Distinct().Count());
            Assert.Empty(followers.Except(now));
            followers.UnionWith(now);
            _time.Ahead += TimeSpan.FromDays(1);
        }

        Assert.NotEmpty(followers);
    }

    [Fact]
    public async Task A_week_has_a_second_event_for_everybody_that_ends_with_it()
    {
        await using var server = new TestServer();
        var client = server.Connect("Bo");
        var kinds = new List<RankType>();
        for (var week = 0; week < 5; week++)
        {
            var events = client.Ask(GAMECMD.CMD_QUERY_RANKNUMBERICAL).scQueryRankNumberical!.lstRankType;
            Assert.Equal((2, RankType.enHeroKillCount), (events.Count, events[0].iRankType));
            var kind = events[1].iRankType;
            kinds.Add(kind);
            Assert.Equal(1, Take(kind).iResult);
            client.Dispose();
            await server.Restart(accounts => accounts.Change(client.Account, account => HeroWeeks.Count(account, kind, 1000, server.Time.GetLocalNow())));
            var again = server.Connect();
            again.Login(client.Account, client.Token);
            client = again;

            var ranking = client.Ask(new CSMessage { iCmd = GAMECMD.CMD_RANK, csRankCommand = new() { iRankType = kind } }).scRankCommand!;
            Assert.Equal((1, 1000, "Bo"), (ranking.iSelfRank, ranking.iSelfRankValue, ranking.szRankList[0].strName));
            if (week > 0)
            {
                Assert.Equal([0, 1], new[] { Take(kind), Take(kind) }.Select(reply => reply.iResult));
            }

            server.Time.Ahead += TimeSpan.FromDays(7);
            var letters = client.Ask(new() { iCmd = GAMECMD.CMD_MAIL_LIST }, reply => reply.scMailList);
            Assert.Equal(week + 1, letters.mailList.Count(letter => letter.iMailId == WeekLetter && letter.szAttachment.Count > 0));
            // The present of the first week wasn't fetched.
            Assert.Single(letters.mailList, letter => letter.iMailId == PresentLetter && letter.szAttachment.Count > 0);
        }

        Assert.Equal(5, kinds.Distinct().Count());
        client.Dispose();

        CMD_RECEIVE_RANKNUMBERICAL_REWARD_SC Take(RankType kind) => client.Ask(
            new CSMessage
            {
                iCmd = GAMECMD.CMD_RECEIVE_RANKNUMBERICAL_REWARD,
                csReceiveRanknumbericalReward = new() { iRankType = kind },
            }).scReceiveRanknumbericalReward!;
    }

    [Fact]
    public async Task Bosses_and_chests_that_were_paid_for_count_for_the_week()
    {
        const int Boss = 10, Chest = 1, FreeChest = 25, ChestInBag = 1101;
        await using var server = new TestServer();
        using var client = BattleTests.Begin(server);
        await server.Change(client, account =>
        {
            (account.Segment.iPlayerLevel, account.Segment.iGamePVENodeID, account.Assets.iGold) = (40, Boss, 100_000);
            account.Assets.szTankList.ForEach(hero => (hero.iHealthLv, hero.iQuality) = (100, 10));
            new Holding(account, server.Options.Tables).Give(Holding.Item(ChestInBag, 1));
        });
        Assert.NotNull(BattleTests.Start(client, Boss));
        server.Time.Ahead += TimeSpan.FromMinutes(2);
        Assert.Equal(enGameResule.enGameResule_Win, client.Ask(BattleTests.Finish(blue: 5)).scGameResult!.result!.iGameResult);
        Assert.Equal((1, 0), (Count(RankType.enKillBossCount), Count(RankType.enOpenChestCount)));

        Assert.Equal((0, 0), (Buy(Chest), Buy(FreeChest)));
        client.Ask(
            new() { iCmd = GAMECMD.CMD_ITEMBAG, csItemBag = new() { iItemID = ChestInBag, iItemCount = 1, iAction = enITEMBAGType.enITEMBAGType_Use } },
            reply => reply.scItemBag);
        Assert.Equal(0, Buy(Chest));
        Assert.Equal((1, 1), (Count(RankType.enKillBossCount), Count(RankType.enOpenChestCount)));

        int Buy(int row) =>
            client.Ask(new() { iCmd = GAMECMD.CMD_BUY_SHOPITEM, buyShopItem = new() { iShopID = row } }, reply => reply.scBuyShopItem).iResult;

        int Count(RankType kind) =>
            client.Ask(new() { iCmd = GAMECMD.CMD_RANK, csRankCommand = new() { iRankType = kind } }, reply => reply.scRankCommand).iSelfRankValue;
    }

    [Fact]
    public void A_neighbour_comes_by_while_a_player_is_away_at_most_once_a_day()
    {
        Fight(beaten: 5);
        Assert.Empty(_battles);
        Return(after: TimeSpan.FromHours(3));
        Assert.Single(EnterHall().lstHistory);
        Return(after: TimeSpan.FromHours(4));
        Assert.Single(EnterHall().lstHistory);

        var raid = _battles.Take();
        var order = MessageCodec.Read<CMD_CREATE_GAME_SC>(raid.Hear()!.Value.Body);
        Assert.Equal(_client.Account, order.gameContext!.redSideList[0].strUUID);
        Assert.Equal(BattleWord.Hurry, raid.Hear()!.Value.Word);
        raid.Report(blue: 5);
        raid.End();

        var news = _client.Hear(reply => reply.scQueryBattleHistory);
        Assert.Equal((1, 2), (news.iQueryRedState, news.lstHistory.Count));
        var attack = news.lstHistory[0];
        Assert.Equal((enBattleType.enBattleType_Passive, order.gameContext.blueSideList[0].strUUID), (attack.iBattleType, attack.strUUID));
        Assert.InRange(attack.iBattleLastTime, 0u, 4u * 3600 + 60);
        Assert.InRange(attack.iValiantPointChange, -15, -1);

        // Before midnight nobody comes again, but then somebody does.
        Return(after: TimeSpan.FromHours(4));
        EnterHall();
        Return(after: TimeSpan.FromHours(4));
        EnterHall();
        raid = _battles.Take();
        Assert.Equal(BattleWord.Create, raid.Hear()!.Value.Word);
        Assert.Empty(_battles);
        Suffer(raid);

        // A season in which the player was only attacked pays nothing.
        Return(after: Period.Season(_time.GetLocalNow()).Left(_time.GetLocalNow()));
        EnterHall();
        Suffer(_battles.Take());
        var diamonds = Assets().iDiamond;
        _time.Ahead += Period.Season(_time.GetLocalNow()).Left(_time.GetLocalNow());
        Assert.Equal(diamonds, Assets().iDiamond);
    }

    private static CSMessage RedDot => new() { iCmd = GAMECMD.CMD_QUERY_BATTLE_HISTORY, csQueryBattleHistory = new() { iQueryRedState = 1 } };

    private CMD_QUERY_BATTLE_HISTORY_SC EnterHall() => _client.Ask(RedDot, reply => reply.scQueryBattleHistory);

    private void Fight(int beaten)
    {
        var opponent = _client.Ask(new() { iCmd = GAMECMD.CMD_QUERY_ARENA_LIST }, reply => reply.scQueryArenaList).lstArenaPlayer[^1].strActorUUID;
        var start = new CSMessage { iCmd = GAMECMD.CMD_ROOM_START, startRoom = new() { iGamePVENodeID = 2001, strActorUUID = opponent } };
        Assert.Equal(0, _client.Ask(start, reply => reply.scStartRoom).iResult);
        var battle = _battles.Take();
        battle.Report(blue: beaten);
        _client.Hear(reply => reply.scGameResult);
        battle.End();
    }

    /// <summary>Plays football with neighbours.</summary>
    private void Score(int goals)
    {
        var open = new CMD_CREATE_ROOM_CS { iRule = RoomGameRule.enRoomGameRule_Soccer, iMap = 11, iRoomType = RoomType.RoomType_PlayerRoom };
        Assert.Equal(0, _client.Ask(new() { iCmd = GAMECMD.CMD_CREATE_ROOM, createRoom = open }, reply => reply.scCreateRoom).iResult);
        _client.Ask(new() { iCmd = GAMECMD.CMD_ROOM_START, startRoom = new() }, reply => reply.scStartRoom);
        var battle = _battles.Take();
        var report = new CMD_FINISH_GAME_CS();
        report.memberList.Add(new() { strUUID = _client.Account, iGoals = goals });
        battle.Report(new() { iCmd = GAMECMD.CMD_FINISH_GAME, csFinishGame = report });
        _client.Hear(reply => reply.scGameResult);
        battle.End();
    }

    private void Suffer(StandIn raid)
    {
        raid.Report(blue: 5);
        _client.Hear(reply => reply.scQueryBattleHistory);
        raid.End();
    }

    private IEnumerable<(RankType, int)> Events() =>
        _client.Ask(new() { iCmd = GAMECMD.CMD_QUERY_RANKNUMBERICAL }, reply => reply.scQueryRankNumberical).lstRankType
            .Select(now => (now.iRankType, now.iHeroID));

    private CMD_RECEIVE_RANKNUMBERICAL_REWARD_SC Present(RankType kind = (RankType)Rusty) => _client.Ask(
        new() { iCmd = GAMECMD.CMD_RECEIVE_RANKNUMBERICAL_REWARD, csReceiveRanknumbericalReward = new() { iRankType = kind } },
        reply => reply.scReceiveRanknumbericalReward);

    private List<MailUnit> Letters(int row) =>
        _client.Ask(new() { iCmd = GAMECMD.CMD_MAIL_LIST }, reply => reply.scMailList).mailList.FindAll(letter => letter.iMailId == row);

    private AccountSegment Segment() => _client.Ask(new() { iCmd = GAMECMD.CMD_QUERY_SEGMENT }, reply => reply.scSegment).segmentInfo!;

    private AccountAssets Assets() => _client.Ask(new() { iCmd = GAMECMD.CMD_QUERY_ASSETS }, reply => reply.scQueryAssets).assets!;

    private void Return(TimeSpan after)
    {
        var (account, token) = (_client.Account, _client.Token);
        using var other = _server.Connect();
        other.Login();
        _client.Dispose();
        var profile = new CSMessage { iCmd = GAMECMD.CMD_QUERY_PLAYERINFO, csPlayerInfo = new() { strUUID = account } };
        Assert.True(SpinWait.SpinUntil(() =>
        {
            _time.Ahead += TimeSpan.FromSeconds(0.1);
            return other.Ask(profile).scPlayerInfo!.actorBaseInfo!.iLastLoginSec != 0;
        }, LongWait.Time));
        _time.Ahead += after;
        _client = _server.Connect();
        _client.Login(account, token);
    }
}
