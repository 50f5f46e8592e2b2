using Rows = Pimm.Shared.Tables;

namespace Pimm.LocalServer.Tests;

/// <summary>What a player may fight, by the game's own tables.</summary>
public sealed class CampaignTests
{
    private const int Rusty = 1, Moss = 13;
    private const int Boss = 10, FirstOfLand = 3001, SecondOfLand = 3002;

    private readonly GameTables _tables = GameTables.FromCsv(TestServer.TablesFolder, line => Assert.Fail(line));
    private readonly Account _account = new();

    public CampaignTests()
    {
        (_account.Segment.iPlayerLevel, _account.Segment.iGamePVENodeID) = (40, Boss);
        _account.Assets.lstTankListCommander.Add(new() { iTankID = Rusty });
        _account.Assets.iDiamond = 100;
        LineUpForLand(Rusty);
    }

    [Fact]
    public void A_beaten_boss_rests_until_the_next_day_or_for_diamonds()
    {
        Assert.True(May(Boss));
        Campaign.Note(_tables, _account, Level(Boss), isWin: true, now: 1);
        Assert.True(May(Boss) && !Campaign.IsFirst(_account, Level(Boss)));
        Campaign.Note(_tables, _account, Level(Boss), isWin: false, now: 1);
        Assert.False(May(Boss));

        var holding = new Holding(_account, _tables);
        Assert.Equal((1, 80), (Campaign.BuyFight(holding, Level(Boss)), _account.Assets.iDiamond));
        Assert.Equal((2, 40), (Campaign.BuyFight(holding, Level(Boss)), _account.Assets.iDiamond));
        Assert.Equal(-1, Campaign.BuyFight(holding, Level(Boss)));
        Assert.Equal(-1, Campaign.BuyFight(holding, Level(1)));

        Campaign.Note(_tables, _account, Level(Boss), isWin: true, now: 1);
        Campaign.Note(_tables, _account, Level(Boss), isWin: true, now: 1);
        Assert.False(May(Boss));
        Campaign.BeginDay(_account);
        Assert.True(May(Boss));
    }

    [Fact]
    public void A_foreign_land_lets_its_peoples_in_three_times_a_day()
    {
        Assert.True(May(FirstOfLand) && !May(SecondOfLand));
        Campaign.Note(_tables, _account, Level(FirstOfLand), isWin: true, now: 1);
        Assert.True(!May(FirstOfLand) && May(SecondOfLand));

        // Dwarfs aren't welcome here.
        LineUpForLand(19);
        Assert.False(May(SecondOfLand));
        LineUpForLand(Moss);
        Campaign.Note(_tables, _account, Level(SecondOfLand), isWin: false, now: 1);
        Assert.True(May(SecondOfLand));
        Campaign.Note(_tables, _account, Level(SecondOfLand), isWin: false, now: 1);
        Assert.False(May(SecondOfLand));
        Campaign.BeginDay(_account);
        Assert.True(May(SecondOfLand));
    }

    [Fact]
    public async Task A_foreign_land_never_ends_but_stays_at_its_last_level()
    {
        const int LastOfLand = 3005;
        await using var server = new TestServer();
        using var newcomer = BattleTests.Begin(server);
        await server.Restart(accounts => accounts.Change(newcomer.Account, account =>
        {
            account.Segment.iPlayerLevel = 40;
            account.Assets.szTankList.ForEach(hero => (hero.iHealthLv, hero.iQuality) = (100, 10));
            // Won before the last level was one.
            account.Segment.lstGameExoticData.AddRange([new() { iExoticNodeID = 3000 }, new() { iExoticNodeID = 4007 }]);
        }));
        using var client = server.Connect();
        client.Login(newcomer.Account, newcomer.Token);
        Assert.Equal(4004, Land(1));
        var save = new CMD_SAVE_COMMANDER_TANK_CS { iCommanderType = enSaveCommanderType.enSaveCommanderType_baseCircleArray };
        save.lstTankListCommander.Add(new() { iTankID = Rusty, iTankUUID = Rusty });
        client.Ask(new CSMessage { iCmd = GAMECMD.CMD_SAVE_COMMANDER_TANK, csSaveCommanderTank = save });

        for (var win = 1; win <= 10; win++)
        {
            var level = Land(0) + 1;
            Assert.Equal(Math.Min(3000 + win, LastOfLand), level);
            Assert.NotNull(BattleTests.Start(client, level));
            server.Time.Ahead += TimeSpan.FromMinutes(2);
            var result = client.Ask(BattleTests.Finish(blue: 5)).scGameResult!.result!;
            // Each win pays like a first one.
            Assert.Equal((enGameResule.enGameResule_Win, 5), (result.iGameResult, result.iGetDiamond));
            server.Time.Ahead += TimeSpan.FromDays(win % 3 == 0 ? 1 : 0);
        }

        // Two more are left today, also for who leaves before he is beaten.
        for (var left = 2; left > 0; left--)
        {
            Assert.NotNull(BattleTests.Start(client, LastOfLand));
            client.Ask(BattleTests.Finish(givesUp: true));
        }

        Assert.Null(BattleTests.Start(client, LastOfLand));

        int Land(int place) => client.Ask(GAMECMD.CMD_QUERY_SEGMENT).scSegment!.segmentInfo!.lstGameExoticData[place].iExoticNodeID;
    }

    private bool May(int level) => Campaign.MayFight(_tables, _account, Level(level));

    private Rows.PvELevelItem Level(int id) => _tables.Find<Rows.PvELevelItem>(id)!;

    private void LineUpForLand(int hero)
    {
        var lands = _account.Assets.lstTankInfoCommanderCollection;
        lands.Clear();
        lands.Add(new());
        lands[0].lstTankListCommanderEx.Add(new() { iTankID = hero });
    }
}
