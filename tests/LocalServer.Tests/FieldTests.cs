namespace Pimm.LocalServer.Tests;

/// <summary>The battle fields that players draw. A new player's home brings bricks, tall grass and water.</summary>
public sealed class FieldTests
{
    private const int Water = 2, Bricks = 12, Tree = 14, Grass = 15;
    private const RoomGameRule Rule = RoomGameRule.enRoomGameRule_DIYChampionship;

    [Fact]
    public async Task Only_a_field_that_both_sides_can_fight_on_is_kept()
    {
        await using var server = new TestServer();
        using var client = server.Connect();
        client.Login();
        var island = IslandTests.Open(client).Blocks;
        Assert.Equal(Draw(0, 0, 0), Read(client));
        var good = Draw(Grass, 2 * FieldRules.Size, FieldRules.Size);
        good[70] = good[FieldRules.Opposite(70)] = Bricks;
        Assert.Equal(0, Save(client, good));

        int[] uneven = [.. good];
        uneven[100] = Bricks;
        int[][] faults = [uneven, [.. good[1..]], Draw(999, 50, 1), Draw(Tree, 50, 1), Draw(Grass, 50, 19), Draw(Water, 5 * FieldRules.Size, FieldRules.Size)];
        Assert.All(faults, field => Assert.Equal(1, Save(client, field)));
        Assert.Equal(good, Read(client));
        Assert.Equal(island, IslandTests.Open(client).Blocks);
    }

    [Fact]
    public async Task A_field_is_nothing_to_improve_and_lasts_like_the_island()
    {
        await using var server = new TestServer();
        var client = server.Connect();
        client.Login();
        var island = IslandTests.Open(client);
        var home = Array.IndexOf(island.Blocks, island.Blocks.Max());
        var field = Draw(Bricks, 50, 6);
        Assert.Equal(0, Save(client, field));
        CSMessage[] wishes =
        [
            new()
            {
                iCmd = GAMECMD.CMD_UPGRADE_PLAYER_DIY_MAP,
                csUpgradePlayerDiyMap = new() { iComand = enUpgadeDIYMapCommand.enUpgadeDIYMapCommand_Init, iBlockID = island.Blocks[home], iGameRule = Rule },
            },
            new()
            {
                iCmd = GAMECMD.CMD_NOTIFY_UNGRADINGITEM_PLAYER_DIY_MAP,
                csNotifyUngradingitemPlayerDiyMap = new()
                {
                    iBlockID = island.Blocks[home],
                    iGameRule = Rule,
                    iFinishType = (int)enUpgradeType.enUpgradeType_DiamondOpen,
                },
            },
        ];
        Assert.All(wishes, wish => Assert.Equal(1, client.Ask(wish) is var reply && reply.scUpgradePlayerDiyMap is { } improved
            ? improved.iResult
            : reply.scNotifyUngradingitemPlayerDiyMap!.iResult));

        var (id, token) = (client.Account, client.Token);
        client.Dispose();
        await server.Restart();
        using var again = server.Connect();
        again.Login(id, token);
        Assert.Equal(field, Read(again));
        Assert.Equal(island.Blocks, IslandTests.Open(again).Blocks);
    }

    [Fact]
    public async Task What_was_saved_while_more_was_allowed_is_fought_on_and_may_only_shrink()
    {
        await using var server = new TestServer();
        var client = server.Connect();
        client.Login();
        var (id, token) = (client.Account, client.Token);
        client.Dispose();
        await server.Restart(accounts => accounts.Change(id, account => account.BattleMap = Draw(Grass, 50, 30)));
        using var again = server.Connect();
        again.Login(id, token);
        var room = again.Ask(
            new CSMessage { iCmd = GAMECMD.CMD_CREATE_ROOM, createRoom = new() { iRule = Rule, iMap = 3, iRoomType = RoomType.RoomType_PlayerRoom } });
        Assert.Equal(0, room.scCreateRoom?.iResult);
        Assert.Equal([0, 1], [Save(again, Draw(Grass, 50, 25)), Save(again, Draw(Grass, 50, 30))]);
    }

    /// <summary>Puts a piece onto some tiles in a row, and onto those opposite.</summary>
    internal static int[] Draw(int piece, int from, int count)
    {
        var field = new int[FieldRules.TileCount];
        for (var tile = from; tile < from + count; tile++)
        {
            field[tile] = field[FieldRules.Opposite(tile)] = piece;
        }

        return field;
    }

    internal static int Save(TestClient client, int[] field)
    {
        var saved = client.Ask(new CSMessage
        {
            iCmd = GAMECMD.CMD_SAVE_PLAYER_DIY_MAP,
            csSavePlayerDIYMap = new() { iIndex = 1, stPlayerMap = new() { strMap = Tiles.Pack(field, FieldRules.Size), iGameRule = Rule } },
        }).scSavePlayerDIYMap!;
        Assert.Equal(Rule, saved.iGameRule);
        return saved.iResult;
    }

    private static int[]? Read(TestClient client) => Tiles.Unpack(
        client.Ask(new CSMessage
        {
            iCmd = GAMECMD.CMD_QUERY_PLAYER_DIY_MAP,
            csQueryPlayerDIYMap = new() { iGameRule = Rule },
        }).scQueryPlayerDIYMap!.lstPlayerMap[1].strMap,
        FieldRules.Size,
        FieldRules.Size);
}
