using Pimm.Shared.Protocol;

namespace Pimm.Game.Screens.Rooms;

/// <summary>A room that players have opened. Its password stays on the server, which alone compares it.</summary>
public sealed class BattleGameItem(RoomListItem room)
{
    public int mBattleID { get; } = room.iRoomID;

    public string mBattleName { get; } = room.strRoomName;

    public RoomGameRule mBattleType { get; } = room.iRule;

    /// <summary>What is fought there, which can depend on the map.</summary>
    public BattleKind? Kind { get; } = BattleKinds.Of(room.iRule, room.iMapID);

    public bool mIsLock { get; } = room.bRequirePassWD;

    public bool mIsInGame { get; } = room.bInGame;

    public int mMembers { get; } = room.iMembers;

    public int mLeftSecond { get; } = room.iLeftSecond;
}
