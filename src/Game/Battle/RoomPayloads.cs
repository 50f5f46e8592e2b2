using Pimm.Shared.Protocol;

namespace Pimm.Game.Battle;

/// <summary>The answer to one request about rooms or queues; all others are null.</summary>
public readonly record struct EventArgs_RoomInfo(
    CMD_QUERY_ROOMLIST_SC? mQueryRoomListSC = null,
    CMD_CREATE_ROOM_SC? mCreateRoomSC = null,
    CMD_JOIN_ROOM_SC? mJoinRoomSC = null,
    CMD_ROOM_START_SC? mRoomStartSC = null,
    CMD_QUIT_ROOM_SC? mQuitRoomSC = null,
    CMD_ROOM_OPEN_SC? mRoomOpenSC = null,
    CMD_ROOM_OTHERJOIN_SC? mRoomOtherJoinSC = null,
    CMD_CHANGE_TEAMSIDE_SC? mChangeTeamSideSC = null,
    CMD_TEAM_QUEUE_SC? mTeamQueueSC = null,
    CMD_QUIT_TEAMQUEUE_SC? mQuitTeamQueueSC = null,
    CMD_UPDATE_TEAMSCORTE_SC? mUpdateTeamScorteSC = null,
    CMD_ONEPKONE_QUEUE_SC? mONEPKONEQueueSC = null,
    CMD_ONEPKONE_QUITQUEUE_SC? mONEPKONEQuitQueueSC = null,
    CMD_MISC_QUEUE_SC? mMISCQueueSC = null,
    CMD_MISC_QUIT_QUEUE_SC? mMISCQuitQueueSC = null);

public readonly record struct EventArgs_RoomSelectTank(CMD_ROOM_SELECT_TANK_SC? data);

public readonly record struct EventArgs_RoomOtherSelectTank(CMD_ROOM_OTHER_SELECT_TANK_SC? data);
