using System.Collections.Concurrent;
using Pimm.Shared.Protocol;
using Pimm.Shared.Wire;

namespace Pimm.LocalServer.Tests;

/// <summary>Rooms of players and their battles, with a stand-in for the process that plays them.</summary>
public sealed class RoomTests : IAsyncDisposable
{
    private const int Beach = 14, Rusty = 1;

    private readonly BlockingCollection<StandIn> _battles = [];
    private readonly TestServer _server;

    public RoomTests() => _server = new(options: options => options with
    {
        StartBattle = () =>
        {
            var battle = new StandIn();
            _battles.Add(battle);
            return battle.Host;
        },
    });

    public ValueTask DisposeAsync() => _server.DisposeAsync();

    [Fact]
    public void A_room_lets_in_who_knows_its_password_and_tells_it_nobody()
    {
        using var maker = Player("Pepper");
        using var guest = Player("Moss");
        var made = maker.Ask(Create(password: 123)).scCreateRoom!;
        Assert.Equal((0, 0, "Pepper", Beach), (made.iResult, made.iPassWD, made.ownerData!.strName, made.iMapID));

        var listed = Assert.Single(guest.Ask(List).scRoolList!.szRoomList);
        Assert.Equal(("Pepper", true, 0), (listed.strRoomName, listed.bRequirePassWD, listed.iPassWD));
        Assert.Equal(1, guest.Ask(Join(listed.iRoomID, 0)).scJoinRoom!.iResult);
        Assert.Equal(1, guest.Ask(Join(listed.iRoomID, 124)).scJoinRoom!.iResult);
        var joined = guest.Ask(Join(listed.iRoomID, 123)).scJoinRoom!;
        Assert.Equal((0, 2, "Pepper, Moss"), (joined.iResult, joined.iMemberID, string.Join(", ", joined.szMemberList.Select(member => member.strName))));
        Assert.Equal(("Moss", Rusty), maker.Receive().scRoomOtherJoin!.newMember is { } member ? (member.strName, member.iTankID) : default);

        // Nobody else has a place, and it ends with its maker.
        Assert.Empty(guest.Ask(List).scRoolList!.szRoomList);
        maker.Ask(new CSMessage { iCmd = GAMECMD.CMD_QUIT_ROOM, quitRoom = new() });
        Assert.True(guest.Receive().scQuitRoom!.bRoomCancel);
    }

    [Fact]
    public void Both_players_of_a_duel_get_its_result()
    {
        using var maker = Player("Pepper");
        using var guest = Player("Moss");
        guest.Ask(Join(maker.Ask(Create()).scCreateRoom!.iRoomID, 0));
        Assert.NotNull(maker.Receive().scRoomOtherJoin);
        Assert.Equal(1, guest.Ask(Begin).scStartRoom!.iResult);
        Assert.Equal(0, maker.Ask(Begin).scStartRoom!.iResult);

        var battle = _battles.Take();
        var game = MessageCodec.Read<CMD_CREATE_GAME_SC>(battle.Hear()!.Value.Body).gameContext!;
        Assert.Equal((maker.Account, guest.Account, true, 0), (game.blueSideList[0].strUUID, game.redSideList[0].strUUID, game.bCustomRoom, game.iGamePVENodeID));
        battle.Report(blue: 3);
        Assert.Equal(enGameResule.enGameResule_Win, maker.Receive().scGameResult!.result!.iGameResult);
        Assert.Equal(enGameResule.enGameResule_Fail, guest.Receive().scGameResult!.result!.iGameResult);
    }

    private static CSMessage List => new() { iCmd = GAMECMD.CMD_QUERY_ROOMLIST, queryRoomList = new() };

    private static CSMessage Begin => new() { iCmd = GAMECMD.CMD_ROOM_START, startRoom = new() };

    private static CSMessage Join(int room, int password) =>
        new() { iCmd = GAMECMD.CMD_JOIN_ROOM, joinRoom = new() { iRoomID = room, iPassWD = password } };

    private static CSMessage Create(int password = 0, int map = Beach, RoomGameRule rule = RoomGameRule.enRoomGameRule_Commander) => new()
    {
        iCmd = GAMECMD.CMD_CREATE_ROOM,
        createRoom = new() { iRule = rule, iMap = map, iPasswd = password, bRequirePassWD = password > 0, iRoomType = RoomType.RoomType_PlayerRoom },
    };

    private TestClient Player(string name)
    {
        var client = _server.Connect();
        client.Login();
        client.Rename(name);
        var save = new CMD_SAVE_COMMANDER_TANK_CS { iCommanderType = enSaveCommanderType.enSaveCommanderType_Normal };
        save.lstTankListCommander.Add(new() { iTankID = Rusty, iTankUUID = Rusty });
        Assert.Equal(0, client.Ask(new CSMessage { iCmd = GAMECMD.CMD_SAVE_COMMANDER_TANK, csSaveCommanderTank = save }).scSaveCommanderTank!.iResult);
        return client;
    }
}
