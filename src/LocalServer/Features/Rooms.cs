using Pimm.Shared.Protocol;

namespace Pimm.LocalServer.Features;

/// <summary>
/// Where players meet before a battle: a room for a level, which says how will be fought and nothing else, or one that is open for
/// others. An open room lasts as long as its maker waits in it. Nobody but this server ever sees its password.
/// </summary>
internal sealed class Rooms(Services services)
{
    private const int InPage = 20;
    private const int MostPlayers = 10;
    private const int LongestName = 24;

    private readonly List<Room> _open = [];
    private int _lastRoom;

    [Answers(GAMECMD.CMD_CREATE_ROOM)]
    public SCMessage? Create(Connection connection, CSMessage request)
    {
        var asked = request.createRoom ?? new();
        var reply = new CMD_CREATE_ROOM_SC
        {
            iRoomID = ++_lastRoom,
            iRule = asked.iRule,
            iRoomType = asked.iRoomType,
            iGameSecondType = asked.iGameSecondType,
            iGameThirdType = asked.iGameThirdType,
        };
        if (asked.iRoomType == RoomType.RoomType_PlayerRoom)
        {
            if (services.Tables.Find<Rows.SceneItem>(asked.iMap) is not { } map || map.mRule != (int)asked.iRule || map.mIsBan == 1)
            {
                return new() { scCreateRoom = new() { iResult = 1 } };
            }
            Leave(connection.AccountId);
            var name = services.AccountOf(connection).Profile?.strName ?? "";
            _open.Add(new(_lastRoom, name[..Math.Min(name.Length, LongestName)], asked.iRule, asked.iMap, asked.iPasswd, [connection.AccountId]));
            (reply.iMapID, reply.bRequirePassWD) = (asked.iMap, asked.iPasswd != 0);
        }
        return new() { scCreateRoom = reply };
    }

    [Answers(GAMECMD.CMD_QUERY_ROOMLIST)]
    public SCMessage? List(Connection connection, CSMessage request)
    {
        Close();
        var reply = new CMD_QUERY_ROOMLIST_SC();
        var page = Math.Clamp(request.queryRoomList?.iPageIndex ?? 0, 0, _open.Count);
        reply.szRoomList.AddRange(_open.Skip(page * InPage).Take(InPage).Select(Describe));
        return new() { scRoolList = reply };
    }

    [Answers(GAMECMD.CMD_JOIN_ROOM)]
    public SCMessage? Join(Connection connection, CSMessage request)
    {
        Close();
        var asked = request.joinRoom ?? new();
        if (_open.Find(room => room.Id == asked.iRoomID) is not { } found || found.Members.Count >= MostPlayers
            || found.Members.Contains(connection.AccountId) || (found.Password != 0 && found.Password != asked.iPassWD))
        {
            return new() { scJoinRoom = new() { iResult = 1 } };
        }
        Leave(connection.AccountId);
        found.Members.Add(connection.AccountId);
        return new() { scJoinRoom = new() { roomInfo = Describe(found), iMemberID = found.Members.Count } };
    }

    [Answers(GAMECMD.CMD_QUIT_ROOM)]
    public SCMessage? Quit(Connection connection, CSMessage request)
    {
        Leave(connection.AccountId);
        return new() { scQuitRoom = new() };
    }

    /// <summary>The maker of a room waits for others to come.</summary>
    [Answers(GAMECMD.CMD_TEAM_QUEUE)]
    public SCMessage? Wait(Connection connection, CSMessage request) => new() { scTeamQueue = new() };

    [Answers(GAMECMD.CMD_QUIT_TEAMQUEUE)]
    public SCMessage? StopWaiting(Connection connection, CSMessage request)
    {
        Leave(connection.AccountId);
        return new() { scQuitTeamQueue = new() };
    }

    [Answers(GAMECMD.CMD_MISC_QUIT_QUEUE)]
    public SCMessage? StopWaitingForAll(Connection connection, CSMessage request)
    {
        Leave(connection.AccountId);
        return new() { scMiscQuitQueue = new() };
    }

    [Answers(GAMECMD.CMD_ONEPKONE_QUITQUEUE)]
    public SCMessage? StopWaitingForOne(Connection connection, CSMessage request)
    {
        Leave(connection.AccountId);
        return new() { scOnePkOneQuitQueue = new() };
    }

    private static RoomListItem Describe(Room room) => new()
    {
        iRoomID = room.Id,
        strRoomName = room.Name,
        iRule = room.Rule,
        iMapID = room.Map,
        bRequirePassWD = room.Password != 0,
        iRoomType = RoomType.RoomType_PlayerRoom,
    };

    /// <summary>Rooms whose makers are gone.</summary>
    private void Close() => _open.RemoveAll(room => !services.Players.IsOnline(room.Members[0]));

    private void Leave(string player)
    {
        _open.RemoveAll(room => room.Members[0] == player);
        _open.ForEach(room => room.Members.Remove(player));
    }

    /// <param name="Members">Accounts; the first one has made the room.</param>
    private sealed record Room(int Id, string Name, RoomGameRule Rule, int Map, int Password, List<string> Members);
}
