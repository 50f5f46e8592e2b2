using Pimm.Shared.Tables;

namespace Pimm.LocalServer.Tests;

/// <summary>The people of the Drift, made of the game's own tables.</summary>
public sealed class NeighbourTests
{
    private readonly TestTime _time = new(new(2026, 5, 6, 12, 0, 0, TimeSpan.Zero));
    private readonly Neighbours _neighbours;

    public NeighbourTests() => _neighbours = new(GameTables.FromCsv(TestServer.TablesFolder, Assert.Fail), _time);

    [Fact]
    public void They_stand_on_average_where_their_number_says_and_change_places_daily()
    {
        const int Days = 30;
        var places = new double[_neighbours.Count + 1];
        var first = new HashSet<int>();
        for (var day = 0; day < Days; day++)
        {
            var ranking = Enumerable.Range(1, _neighbours.Count).OrderByDescending(_neighbours.PointsOf).ToList();
            first.Add(ranking[0]);
            foreach (var (place, number) in ranking.Index())
            {
                places[number] += (place + 1.0) / Days;
            }

            _time.Ahead += TimeSpan.FromDays(1);
        }

        Assert.Equal(8000, _neighbours.Count);
        Assert.InRange(first.Count, 2, 10);
        Assert.All([(10, 4), (100, 20), (1000, 100), (4000, 400)], expected =>
            Assert.InRange(places[expected.Item1], expected.Item1 - expected.Item2, expected.Item1 + expected.Item2));
        var points = Enumerable.Range(1, _neighbours.Count).Select(number => _neighbours.PointsOf(number, new(2026, 5, 31))).OrderDescending().ToList();
        Assert.Equal(600, points[^1]);
        Assert.InRange(points[99], 2020, 2100);
    }

    [Fact]
    public void With_a_new_season_they_fall_as_players_do_and_climb_again_as_strong_as_before()
    {
        const int Number = 50;
        var tables = GameTables.FromCsv(TestServer.TablesFolder, Assert.Fail);
        (int Points, int Level) On(int day)
        {
            _time.Ahead = TimeSpan.Zero;
            _time.Ahead = new DateTimeOffset(2026, 6, day, 12, 0, 0, TimeSpan.Zero) - _time.GetUtcNow();
            var neighbour = _neighbours.Make(Number);
            Assert.InRange(SeasonRules.PlaceAt(tables, neighbour.Segment.iValiantPoint, day), 20, 100);
            return (neighbour.Segment.iValiantPoint, neighbour.Segment.iPlayerLevel);
        }

        var (first, middle, last) = (On(1), On(11), On(30));
        Assert.InRange(first.Points, last.Points / 2, last.Points * 3 / 4);
        Assert.InRange(middle.Points, first.Points + 150, last.Points - 150);
        Assert.InRange(first.Level, last.Level - 3, last.Level + 3);
    }

    /// <summary>Newcomers keep their points. All others lose some, and fight against nobody stronger for that.</summary>
    [Theory]
    [InlineData(900, 900, 0.95)]
    [InlineData(1000, 800, 0.6)]
    [InlineData(1500, 1050, 0.6)]
    [InlineData(2100, 1425, 0.6)]
    [InlineData(2600, 1675, 0.6)]
    public async Task Opponents_are_no_stronger_when_a_season_begins(int points, int pointsAfter, double weakest)
    {
        var time = new TestTime(new(2026, 7, 31, 12, 0, 0, TimeSpan.Zero));
        await using var server = new TestServer(options: options => options with { Time = time });
        using var newcomer = server.Connect("Ada");
        await server.Restart(accounts =>
            accounts.Change(newcomer.Account, account => (account.Segment.iPlayerLevel, account.Segment.iValiantPoint) = (40, points)));
        using var client = server.Connect();
        client.Login(newcomer.Account, newcomer.Token);
        var before = Opponents();
        time.Ahead += TimeSpan.FromDays(1);
        var after = Opponents();
        Assert.Equal(pointsAfter, client.Ask(GAMECMD.CMD_QUERY_SEGMENT).scSegment!.segmentInfo!.iValiantPoint);
        Assert.InRange(after / before, weakest, 1.05);

        double Opponents() => client.Ask(GAMECMD.CMD_QUERY_ARENA_LIST).scQueryArenaList!.lstArenaPlayer
            .Select(opponent => new Neighbours(server.Options.Tables, time).Find(opponent.strActorUUID)!.Assets)
            .Average(assets => FightValue.Of(server.Options.Tables, assets, assets.lstDefenseTankListCommander));
    }

    /// <summary>Whoever fights for himself meets heroes like his own, whatever they are worth in line-ups.</summary>
    [Fact]
    public void A_hero_is_made_equal_to_another_one_with_what_that_one_wears()
    {
        const int Rusty = 1, FoundWithQuality3 = 24, Sword = 3003;
        var sent = new TankInfo { iTankID = Rusty, iQuality = 3, iLevel = 10, iHealthLv = 10, iCommonAttackLv = 10, iSuperSkillLv = 10 };
        var player = new Account { Assets = { szTankList = { sent } } };
        Assert.Equal((3, 10), EqualOf(FoundWithQuality3));

        sent.lstEquipment.Add(new() { iEquipID = Sword, iLevel = 1 });
        var (quality, level) = EqualOf(FoundWithQuality3);
        Assert.Equal(3, quality);
        Assert.InRange(level, 11, 20);

        Assert.InRange(EqualOf(FoundWithQuality3, part: 0.8).Level, 1, level - 1);

        sent.iQuality = 2;
        Assert.Equal((5, 7), EqualOf(FoundWithQuality3));

        (int Quality, int Level) EqualOf(int id, double part = 1)
        {
            var hero = new TankInfo { iTankID = id, iQuality = 5, iLevel = 7 };
            _neighbours.Equalize(hero, player, sent, part);
            return (hero.iQuality, hero.iLevel);
        }
    }

    [Fact]
    public void Everybody_is_always_the_same_and_can_fight()
    {
        Assert.All([1, 2, 100, 4321, 8000], number =>
        {
            var neighbour = _neighbours.Find(Neighbours.IdOf(number))!;
            Assert.Equivalent(neighbour, new Neighbours(GameTables.FromCsv(TestServer.TablesFolder, Assert.Fail), _time).Find(neighbour.Id), strict: true);
            Assert.True(Guid.TryParseExact(neighbour.Id, "N", out _));
            var holding = new Holding(neighbour, GameTables.FromCsv(TestServer.TablesFolder, Assert.Fail));
            var line = neighbour.Assets.lstDefenseTankListCommander;
            Assert.Equal((9, 5), (line.Count, line.Count(position => holding.Hero(position.iTankUUID)?.iTankID == position.iTankID)));
            var fights = Assert.Single(neighbour.Segment.szActorFightRecord);
            Assert.InRange(fights.iWinCount, 1, fights.iBattleCount);
        });
        Assert.All([0, 8001, -1], number => Assert.Null(_neighbours.Find(Neighbours.IdOf(number))));
        var all = Enumerable.Range(1, _neighbours.Count).Select(_neighbours.Make).ToList();
        Assert.Equal(_neighbours.Count, all.Select(neighbour => neighbour.Profile!.strName).Distinct().Count());

        // As far as their stage would have brought a player.
        Assert.All([(8, 10), (21, 21), (47, 49)], expected =>
            Assert.Equal(
                [expected.Item2],
                all.Where(neighbour => neighbour.Segment.iGamePVENodeID == expected.Item1).Select(neighbour => neighbour.Segment.iPlayerLevel).Distinct()));
    }

    [Fact]
    public void Nobody_who_fights_was_seen_long_ago()
    {
        var now = _time.GetUtcNow().ToUnixTimeSeconds();
        Assert.All(Enumerable.Range(1, 100), number =>
            Assert.InRange(now - _neighbours.Make(number).LastSeen, 0, _neighbours.IsFighting(Neighbours.IdOf(number)) ? 0 : 3 * 3600));
    }

    [Fact]
    public void All_land_that_their_level_opens_is_in_use()
    {
        var tables = GameTables.FromCsv(TestServer.TablesFolder, Assert.Fail);
        var clouds = Tiles.OfTable(tables, row => row.mClouds);
        Assert.All([10, 20, 35, 50], level =>
        {
            var blocks = new GrownIsland(tables, 7, level).Make(0).Blocks;
            var areas = blocks.Zip(clouds).Where(tile => tile.First > 0).Select(tile => tile.Second).ToHashSet();
            Assert.Equal(clouds.Where(cloud => cloud <= 100 + level).ToHashSet(), areas);

            // No building is better than the home allows.
            var home = Assert.Single(blocks, block => block is > 1000 and < 1100);
            Assert.InRange(home, 1001 + level / 5, 1003 + level / 4);
            Assert.All(
                tables.Rows<BuildingLvUpItem>().Values
                    .Where(row => row.mBuildingId > 1100 && row.mNextBuildingId > 0 && blocks.Contains(row.mNextBuildingId)),
                row => Assert.InRange(Cells.Int(row.mLevelUpNeed), 1001, home));
        });
    }
}
