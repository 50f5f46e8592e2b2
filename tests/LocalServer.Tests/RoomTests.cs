using Pimm.Shared.Protocol;

namespace Pimm.LocalServer.Tests;

public sealed class RoomTests : IAsyncDisposable
{
    private const int Meadow = 1;

    private readonly TestServer _server = new();

    public ValueTask DisposeAsync() => _server.DisposeAsync();

    [Fact]
    public void A_room_lets_in_who_knows_its_password_and_tells_it_nobody()
    {
        using var maker = Player("Pepper");
        using var guest = Player("Moss");
        var made = maker.Ask(Create(password: 123)).scCreateRoom!;
        Assert.Equal((0, 0), (made.iResult, made.iPassWD));

        var listed = Assert.Single(guest.Ask(List).scRoolList!.szRoomList);
        Assert.Equal(("Pepper", true, 0), (listed.strRoomName, listed.bRequirePassWD, listed.iPassWD));
        Assert.Equal(1, guest.Ask(Join(listed.iRoomID, 0)).scJoinRoom!.iResult);
        Assert.Equal(1, guest.Ask(Join(listed.iRoomID, 124)).scJoinRoom!.iResult);
        Assert.Equal(0, guest.Ask(Join(listed.iRoomID, 123)).scJoinRoom!.iResult);

        // It ends with its maker, also when the connection does.
        maker.Ask(new CSMessage { iCmd = GAMECMD.CMD_QUIT_ROOM, quitRoom = new() });
        Assert.Empty(guest.Ask(List).scRoolList!.szRoomList);
    }

    [Fact]
    public void There_is_no_room_for_a_map_of_another_rule()
    {
        using var maker = Player("Pepper");
        Assert.Equal(1, maker.Ask(Create(rule: RoomGameRule.enRoomGameRule_OnePKOne)).scCreateRoom!.iResult);
        Assert.Equal(1, maker.Ask(Create(map: 999)).scCreateRoom!.iResult);
    }

    private static CSMessage List => new() { iCmd = GAMECMD.CMD_QUERY_ROOMLIST, queryRoomList = new() };

    private static CSMessage Join(int room, int password) =>
        new() { iCmd = GAMECMD.CMD_JOIN_ROOM, joinRoom = new() { iRoomID = room, iPassWD = password } };

    private static CSMessage Create(int password = 0, int map = Meadow, RoomGameRule rule = RoomGameRule.enRoomGameRule_Misc) => new()
    {
        iCmd = GAMECMD.CMD_CREATE_ROOM,
        createRoom = new() { iRule = rule, iMap = map, iPasswd = password, bRequirePassWD = password > 0, iRoomType = RoomType.RoomType_PlayerRoom },
    };

    private TestClient Player(string name)
    {
        var client = _server.Connect();
        client.Login();
        client.Rename(name);
        return client;
    }
}
