using Pimm.Shared.Protocol;

namespace Pimm.LocalServer.Features;

/// <summary>
/// Where players meet before a battle: a room for a level, which says how will be fought and nothing else, or one that is open for
/// others. <see cref="OpenRooms"/> keeps those.
/// </summary>
internal sealed class Rooms(Services services)
{
    private const int InPage = 20;

    [Answers(GAMECMD.CMD_CREATE_ROOM)]
    public SCMessage? Create(Connection connection, CSMessage request)
    {
        var asked = request.createRoom ?? new();
        var reply = new CMD_CREATE_ROOM_SC
        {
            iRule = asked.iRule,
            iRoomType = asked.iRoomType,
            iGameSecondType = asked.iGameSecondType,
            iGameThirdType = asked.iGameThirdType,
        };
        if (asked.iRoomType != RoomType.RoomType_PlayerRoom)
        {
            reply.iRoomID = services.Rooms.NextId();
            return new() { scCreateRoom = reply };
        }
        if (services.Rooms.Open(services.AccountOf(connection), asked.iRule, asked.iMap, asked.iPasswd) is not { } room)
        {
            return new() { scCreateRoom = new() { iResult = 1 } };
        }
        (reply.iRoomID, reply.iMapID, reply.strRoomName, reply.bRequirePassWD) = (room.Id, room.Map, room.Name, room.Password != 0);
        reply.ownerData = services.Rooms.Describe(room, room.Maker);
        return new() { scCreateRoom = reply };
    }

    [Answers(GAMECMD.CMD_QUERY_ROOMLIST)]
    public SCMessage? List(Connection connection, CSMessage request)
    {
        var reply = new CMD_QUERY_ROOMLIST_SC();
        var page = Math.Clamp(request.queryRoomList?.iPageIndex ?? 0, 0, int.MaxValue / InPage);
        reply.szRoomList.AddRange(services.Rooms.Free.Skip(page * InPage).Take(InPage).Select(services.Rooms.Describe));
        return new() { scRoolList = reply };
    }

    [Answers(GAMECMD.CMD_JOIN_ROOM)]
    public SCMessage? Join(Connection connection, CSMessage request)
    {
        var (asked, account) = (request.joinRoom ?? new(), services.AccountOf(connection));
        if (services.Rooms.Find(asked.iRoomID) is not { IsFull: false } room || room.Find(account.Id) is not null
            || !services.Rooms.CanFight(account) || (room.Password != 0 && room.Password != asked.iPassWD))
        {
            return new() { scJoinRoom = new() { iResult = 1 } };
        }
        var guest = services.Rooms.Enter(room, account);
        var reply = new CMD_JOIN_ROOM_SC { roomInfo = services.Rooms.Describe(room), iMemberID = guest.Number };
        reply.szMemberList.AddRange(room.Members.Select(member => services.Rooms.Describe(room, member)));
        return new() { scJoinRoom = reply };
    }

    [Answers(GAMECMD.CMD_QUIT_ROOM)]
    public SCMessage? Quit(Connection connection, CSMessage request) => new() { scQuitRoom = services.Rooms.Leave(connection.AccountId) };

    /// <summary>The maker of a room waits for others to come.</summary>
    [Answers(GAMECMD.CMD_TEAM_QUEUE)]
    public SCMessage? Wait(Connection connection, CSMessage request) => new() { scTeamQueue = new() };

    [Answers(GAMECMD.CMD_QUIT_TEAMQUEUE)]
    public SCMessage? StopWaiting(Connection connection, CSMessage request)
    {
        services.Rooms.Leave(connection.AccountId);
        return new() { scQuitTeamQueue = new() };
    }

    [Answers(GAMECMD.CMD_MISC_QUIT_QUEUE)]
    public SCMessage? StopWaitingForAll(Connection connection, CSMessage request)
    {
        services.Rooms.Leave(connection.AccountId);
        return new() { scMiscQuitQueue = new() };
    }

    [Answers(GAMECMD.CMD_ONEPKONE_QUITQUEUE)]
    public SCMessage? StopWaitingForOne(Connection connection, CSMessage request)
    {
        services.Rooms.Leave(connection.AccountId);
        return new() { scOnePkOneQuitQueue = new() };
    }
}
