namespace Pimm.LocalServer.Tests;

/// <summary>Levels of the world map, at the prizes of the game's own tables.</summary>
public sealed class BattleTests
{
    private const int Rusty = 1;

    [Fact]
    public async Task A_level_is_booked_once_and_the_next_one_opens()
    {
        await using var server = new TestServer();
        using var client = Begin(server);
        var before = client.Assets();

        var game = Start(client, 1)!;
        var (robot, human) = (Assert.Single(game.gameContext!.redSideList), Assert.Single(game.gameContext.blueSideList));
        Assert.Equal(("CINDER_1", true, 1), (robot.strUUID, robot.bLocalRobot, robot.AssetsData!.lstTankListCommander.Count(fighter => fighter.iTankID > 0)));
        Assert.Equal((client.Account, false, 9), (human.strUUID, human.bLocalRobot, human.AssetsData!.lstTankListCommander.Count));
        Assert.Equal(before.szTankList.Count, human.AssetsData.szTankList.Count);
        Assert.True(human is { strRs.Length: > 0, conid: not 0 } && game.gameContext is { iMapID: > 0, iGamePVENodeID: 1 });

        server.Time.Ahead += TimeSpan.FromSeconds(30);

        var finish = client.Ask(Finish(blue: 3)).scGameResult!;
        var result = finish.result!;
        Assert.Equal((enGameResule.enGameResule_Win, 150, 40), (result.iGameResult, result.iGetGold, result.iAddExp));
        Assert.Equal((1, 2), (result.oldSegment!.iGamePVENodeID, result.segment!.iGamePVENodeID));
        Assert.Equal(client.Account, Assert.Single(finish.memberList).strUUID);
        var after = client.Assets();
        Assert.Equal((result.iGetGold, result.iMedalCount), (after.iGold - before.iGold, after.iMedalCount - before.iMedalCount));

        client.Send(Finish(blue: 3));
        Assert.Equal(after.iGold, client.Assets().iGold);

        // Won before, the level brings a little less gold, and opens nothing.
        Start(client, 1);
        server.Time.Ahead += TimeSpan.FromSeconds(30);
        Assert.Equal((140, 40, 2), client.Ask(Finish(blue: 3)).scGameResult!.result is { } again
            ? (again.iGetGold, again.iAddExp, again.segment!.iGamePVENodeID) : default);
    }

    /// <summary>The client judges its battles, but nobody beats the third stage's opponents, who are worth three times as much, in 20 seconds.</summary>
    [Fact]
    public async Task Who_wins_sooner_than_anybody_can_or_against_far_stronger_ones_hears_of_a_defeat()
    {
        await using var server = new TestServer();
        using var client = Begin(server);
        foreach (var (level, seconds, isWin) in new[]
        {
            (1, 1, false), (1, 7, false), (1, 9, true), (2, 30, true), (3, 20, false), (3, 30, true), (4, 60, true), (5, 300, false),
        })
        {
            Assert.NotNull(Start(client, level));
            server.Time.Ahead += TimeSpan.FromSeconds(seconds);
            var result = client.Ask(Finish(blue: 3)).scGameResult!.result!;
            Assert.Equal((level, isWin, isWin), (level, result.iGameResult == enGameResule.enGameResule_Win, result.iAddExp > 0));
        }
    }

    [Fact]
    public async Task The_list_of_a_level_has_the_three_fastest()
    {
        await using var server = new TestServer();
        var players = new List<string>();
        foreach (var seconds in new[] { 40, 20, 50, 30, 25 })
        {
            using var client = Begin(server);
            players.Add(client.Account);
            foreach (var more in new[] { 0, 100 })
            {
                Start(client, 1);
                server.Time.Ahead += TimeSpan.FromSeconds(seconds + more);
                Assert.Equal(enGameResule.enGameResule_Win, client.Ask(Finish(blue: 3)).scGameResult!.result!.iGameResult);
            }
        }

        await server.Restart();
        using var reader = Begin(server);
        var list = reader.Ask(new CSMessage { iCmd = GAMECMD.CMD_QUERY_RANKPVE, csQueryRankpve = new() { iPVEID = 1 } }).scQueryRankpve!.lstRank;
        Assert.Equal([players[1], players[4], players[3]], list.Select(entry => entry.strUUID));
        Assert.All(list, entry => Assert.Equal(Rusty, Assert.Single(entry.lstTankInfoCommander).iTankID));
    }

    [Fact]
    public async Task A_battle_outlives_its_connection_and_is_told_again_to_who_names_it()
    {
        await using var server = new TestServer();
        using var first = Begin(server);
        var old = Start(first, 1)!.strGameUUID;
        var game = Start(first, 1)!.strGameUUID;
        server.Time.Ahead += TimeSpan.FromSeconds(30);

        using var client = server.Connect();
        client.Login(first.Account, first.Token);
        var gold = client.Assets().iGold;
        Assert.Null(client.Ask(Finish(blue: 3, game: old)).scGameResult!.result);
        foreach (var _ in (int[])[1, 2])
        {
            Assert.Equal(150, client.Ask(Finish(blue: 3, game: game)).scGameResult!.result!.iGetGold);
            Assert.Equal(gold + 150, client.Assets().iGold);
        }
    }

    [Theory]
    [InlineData(0, 3, false, 15)]
    [InlineData(3, 3, false, 15)]
    [InlineData(3, 0, true, 0)]
    public async Task Who_loses_or_gives_up_stays_where_he_was(int blue, int red, bool givesUp, int experience)
    {
        await using var server = new TestServer();
        using var client = Begin(server);
        Start(client, 1);
        server.Time.Ahead += TimeSpan.FromSeconds(30);
        var result = client.Ask(Finish(blue, red, givesUp)).scGameResult!.result!;
        Assert.Equal(
            (enGameResule.enGameResule_Fail, experience, 0, 1),
            (result.iGameResult, result.iAddExp, result.iGetGold, result.segment!.iGamePVENodeID));
    }

    [Theory]
    [InlineData(2, true)]
    [InlineData(99, true)]
    [InlineData(2001, true)]
    [InlineData(1, false)]
    public async Task Nobody_fights_what_is_closed_or_without_heroes(int level, bool hasLineUp)
    {
        await using var server = new TestServer();
        using var client = Begin(server, hasLineUp);
        Assert.Null(Start(client, level));
        server.Time.Ahead += TimeSpan.FromSeconds(30);
        client.Send(Finish(blue: 3));
        Assert.Equal(GAMECMD.CMD_PING, client.Ask(GAMECMD.CMD_PING).iCmd);
    }

    [Fact]
    public async Task The_client_plays_the_lesson_although_it_doesnt_say_so()
    {
        await using var server = new TestServer();
        using var client = Begin(server);
        Assert.True(client.Ask(
            new CSMessage { iCmd = GAMECMD.CMD_ROOM_START, startRoom = new() { bGuideBattle = true } }).scStartRoom is { iResult: 0, bClientGame: true });
        Assert.True(client.Receive().scCreateGame!.gameContext is { bGuideBattle: true, iGamePVENodeID: 0 });
    }

    [Fact]
    public async Task Who_owns_as_much_as_can_be_told_gets_on_and_finds_his_prize_in_a_letter()
    {
        const int Helmet = 3001;
        await using var server = new TestServer();
        using var rich = Begin(server);
        await server.Restart(accounts =>
        {
            for (var count = 4096; count > 0; count /= 2)
            {
                while (accounts.Try(rich.Account, holding =>
                {
                    holding.Give(Holding.Item(Helmet, count));
                    return true;
                }))
                {
                }
            }

            // He has taken nothing from the track of the season, which ends soon.
            accounts.Book(rich.Account, holding => (holding.Assets.iTokenChestLevel, holding.Assets.bTokenChestEnable) = (25, true));
            accounts.Book(rich.Account, holding => holding.Give(Holding.Item(Helmet, 2)));
        });
        using var client = server.Connect();
        client.Login(rich.Account, rich.Token);

        foreach (var (gold, without) in new[] { (150, enPrizeWithoutRoom.enPrizeWithoutRoom_InLetter), (140, enPrizeWithoutRoom.enPrizeWithoutRoom_Gone) })
        {
            Start(client, 1);
            server.Time.Ahead += TimeSpan.FromSeconds(30);
            client.Send(Finish(blue: 3));
            var reply = client.Receive();
            var result = (reply.scGameResult ?? client.Receive().scGameResult)!.result!;
            Assert.Equal(
                (enGameResule.enGameResule_Win, 2, gold, without, ""),
                (result.iGameResult, result.segment!.iGamePVENodeID, result.iGetGold, result.iWithoutRoom, result.strAwardItem));
        }

        var letter = Assert.Single(client.Ask(GAMECMD.CMD_MAIL_LIST).scMailList!.mailList, letter => letter.iMailId == 5);
        Assert.Contains(letter.szAttachment, gift => gift.iId == Helmet);

        var day = client.Assets().iShopedItemListLastTime;
        server.Time.Ahead += Period.Season(server.Time.GetLocalNow()).Left(server.Time.GetLocalNow());
        Assert.True(client.Ask(new() { iCmd = GAMECMD.CMD_QUERY_ASSETS }, reply => reply.scQueryAssets).assets!.iShopedItemListLastTime > day);
        Assert.Contains(client.Ask(new() { iCmd = GAMECMD.CMD_MAIL_LIST }, reply => reply.scMailList).mailList, letter =>
            letter.iMailId == 5 && letter.iSendSec > day && letter.szAttachment.Count > 10);
    }

    internal static TestClient Begin(TestServer server, bool hasLineUp = true)
    {
        var client = server.Connect("Rusty");
        if (hasLineUp)
        {
            var save = new CMD_SAVE_COMMANDER_TANK_CS();
            save.lstTankListCommander.Add(new() { iTankID = Rusty, iTankUUID = Rusty });
            Assert.Equal(0, client.Ask(new CSMessage { iCmd = GAMECMD.CMD_SAVE_COMMANDER_TANK, csSaveCommanderTank = save }).scSaveCommanderTank!.iResult);
        }

        return client;
    }

    /// <returns>The game to play; null when the server refuses.</returns>
    internal static CMD_CREATE_GAME_SC? Start(TestClient client, int level)
    {
        Assert.True(client.Ask(
            new CSMessage { iCmd = GAMECMD.CMD_CREATE_ROOM, createRoom = new() { iRule = RoomGameRule.enRoomGameRule_Commander } }).scCreateRoom!.iRoomID > 0);
        var reply = client.Ask(new CSMessage { iCmd = GAMECMD.CMD_ROOM_START, startRoom = new() { iGamePVENodeID = level, bClientGame = true } });
        return reply.scStartRoom!.iResult == 0 ? client.Receive().scCreateGame : null;
    }

    internal static CSMessage Finish(int blue = 0, int red = 0, bool givesUp = false, string game = "")
    {
        var said = new CMD_FINISH_GAME_CS { bForcedefeat = givesUp, strGameUUID = game };
        said.gameResult.Add(new() { iSide = RoomSide.enRoomSide_Red, iScore = red });
        said.gameResult.Add(new() { iSide = RoomSide.enRoomSide_Blue, iScore = blue });
        return new() { iCmd = GAMECMD.CMD_FINISH_GAME, csFinishGame = said };
    }
}
