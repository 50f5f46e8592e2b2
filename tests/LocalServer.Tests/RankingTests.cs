namespace Pimm.LocalServer.Tests;

/// <summary>Where a player stands among neighbours, and whom the arena proposes.</summary>
public sealed class RankingTests : IAsyncDisposable
{
    private const int Rusty = 1;

    private readonly TestServer _server = new();
    private readonly TestClient _client;

    public RankingTests()
    {
        _client = _server.Connect("Ada");
    }

    public async ValueTask DisposeAsync()
    {
        _client.Dispose();
        await _server.DisposeAsync();
    }

    [Theory]
    [InlineData(RankType.enRankType_Valiant, RankStatPeriod.enRankStatPeriod_forever)]
    [InlineData(RankType.enRankType_Segment, RankStatPeriod.enRankStatPeriod_forever)]
    [InlineData(RankType.enRankType_CpuCnt, RankStatPeriod.enRankStatPeriod_forever)]
    [InlineData(RankType.enRankType_Fans, RankStatPeriod.enRankStatPeriod_forever)]
    [InlineData(RankType.enRankType_CpuCnt, RankStatPeriod.enRankStatPeriod_week)]
    [InlineData(RankType.enRankType_CpuCnt, RankStatPeriod.enRankStatPeriod_month)]
    [InlineData(RankType.enRankType_HeroCupCnt, RankStatPeriod.enRankStatPeriod_forever)]
    [InlineData(RankType.enRankType_HeroCupCnt, RankStatPeriod.enRankStatPeriod_week)]
    [InlineData(RankType.enHeroKillCount, RankStatPeriod.enRankStatPeriod_forever)]
    public void A_ranking_is_full_in_order_and_has_an_end(RankType type, RankStatPeriod period)
    {
        var ranking = Ask(type, period);
        Assert.Equal(100, ranking.szRankList.Count);
        if (type is not (RankType.enRankType_Segment or RankType.enRankType_TeamSegment))
        {
            // Equal ones share a place. Tiers are told in place of the points that decide.
            Assert.All(ranking.szRankList, line => Assert.Equal(1 + ranking.szRankList.Count(other => other.iRankData > line.iRankData), line.iRankPos));
        }

        Assert.Equal(ranking.szRankList.OrderByDescending(line => line.iRankData), ranking.szRankList);
        Assert.All(ranking.szRankList, line => Assert.True(line is { strUUID.Length: 32, strName.Length: > 0, iHeadID: > 0 }));
        Assert.Equal(100, ranking.szRankListLast.Count);
        Assert.InRange(ranking.iRankStatPeriodRemainHours, 1, 31 * 24);
    }

    [Fact]
    public void Clans_are_ranked_by_their_cups()
    {
        var clans = Ask(RankType.enRankType_FightTeam, RankStatPeriod.enRankStatPeriod_forever).szRankList;
        Assert.InRange(clans.Count, 10, 100);
        Assert.Equal(clans.OrderByDescending(clan => clan.iRankData), clans);
        Assert.All(clans, clan => Assert.True(clan is { sFightTeamUUID.Length: > 0, sTeamName.Length: > 0 } && clan.iNowMemberNum <= clan.iMaxMemberNum));
    }

    [Fact]
    public void Opponents_are_near_and_others_each_time_and_are_who_they_seem()
    {
        using var other = _server.Connect("Dag");
        Save(other, enSaveCommanderType.enSaveCommanderType_Arena);

        var lists = Enumerable.Range(0, 5).Select(_ => Opponents()).ToList();
        Assert.All(lists, list =>
        {
            Assert.Equal(5, list.DistinctBy(opponent => opponent.strActorUUID).Count());
            Assert.DoesNotContain(_client.Account, list.Select(opponent => opponent.strActorUUID));
            Assert.Contains("Dag", list.Select(opponent => opponent.strActorName));
            Assert.All(list, opponent => Assert.InRange(opponent.iValiantPoint, 600, 690));
        });
        Assert.NotEqual(lists[0].Select(opponent => opponent.strActorUUID), lists[1].Select(opponent => opponent.strActorUUID));

        // The client finds heroes by their place, and turns the rows.
        var neighbour = lists[0].First(opponent => opponent.strActorName != "Dag");
        var heroes = neighbour.lstDefenseTankListCommander.Where(position => position.iTankID > 0).ToList();
        Assert.Equal((9, 5), (neighbour.lstDefenseTankListCommander.Count, heroes.Count));
        Assert.All(heroes, position => Assert.Equal(position.iTankID, neighbour.szTankList[EntryId.Place(position.iTankUUID)].iTankID));
        Assert.All(neighbour.lstDefenseTankListCommander.Skip(6), position => Assert.True(position.iTankID > 0));

        var profile = _client.Ask(
            new CSMessage { iCmd = GAMECMD.CMD_QUERY_PLAYERINFO, csPlayerInfo = new() { strUUID = neighbour.strActorUUID } }).scPlayerInfo!;
        Assert.Equal((neighbour.strActorName, neighbour.iValiantPoint), (profile.actorBaseInfo!.strActorName, profile.accountSegmentInfo!.iValiantPoint));
    }

    [Fact]
    public void The_weakest_are_worth_what_a_new_player_is()
    {
        var tables = _server.Options.Tables;
        var neighbours = new Neighbours(tables, _server.Time);
        int[] worth = [.. new[] { 7900, 5000, 2700, 400 }.Select(first => (int)Enumerable.Range(first, 50)
            .Select(neighbours.Make)
            .Average(neighbour => FightValue.Of(tables, neighbour.Assets, neighbour.Assets.lstDefenseTankListCommander)))];
        Assert.InRange(worth[0], 11500, 14500);
        Assert.InRange(worth[1], 18000, 22000);
        Assert.InRange(worth[2], 23000, 29000);
        Assert.InRange(worth[3], 55000, 72000);
    }

    private static void Save(TestClient client, enSaveCommanderType type) => client.Ask(new CSMessage
    {
        iCmd = GAMECMD.CMD_SAVE_COMMANDER_TANK,
        csSaveCommanderTank = new() { iCommanderType = type, lstTankListCommander = { new() { iTankID = Rusty, iTankUUID = Rusty } } },
    });

    private List<stArenaPlayerInfo> Opponents() => _client.Ask(GAMECMD.CMD_QUERY_ARENA_LIST).scQueryArenaList!.lstArenaPlayer;

    private CMD_RANK_SC Ask(RankType type, RankStatPeriod period) => _client.Ask(
        new CSMessage { iCmd = GAMECMD.CMD_RANK, csRankCommand = new() { iRankType = type, iRankStatPeriod = period, iHeroId = Rusty } }).scRankCommand!;
}
