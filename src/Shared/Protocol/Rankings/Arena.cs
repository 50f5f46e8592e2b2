/*
 * Defines the protobuf-net messages for the arena: the players listed for it, the history of past
 * fights, and the records that hold fights and tank line-ups. The _CS types ask and the _SC types
 * answer, wrapping lists of stArenaPlayerInfo or stBattleHistoryInfo. There is no logic here: the
 * member numbers are the wire format, so changing or reusing one breaks data already written.
 * Deriving from Extensible keeps fields with unknown numbers and writes them out again.
 */
using System.ComponentModel;
using ProtoBuf;

namespace Pimm.Shared.Protocol;

[ProtoContract]
public sealed class CMD_QUERY_ARENA_LIST_CS : Extensible;

[ProtoContract]
public sealed class CMD_QUERY_ARENA_LIST_SC : Extensible
{
    [ProtoMember(1, IsRequired = true)] public int iResult { get; set; }
    /// <summary>
    /// protobuf-net adds to the list made here, so reading into an instance already in use appends
    /// rather than replaces.
    /// </summary>
    [ProtoMember(2)] public List<stArenaPlayerInfo> lstArenaPlayer { get; } = [];
}

[ProtoContract]
public sealed class CMD_QUERY_BATTLE_HISTORY_CS : Extensible
{
    /// <summary>1 asks only for the red dot.</summary>
    [ProtoMember(1)] public int iQueryRedState { get; set; }
}

[ProtoContract]
public sealed class CMD_QUERY_BATTLE_HISTORY_SC : Extensible
{
    /// <summary>
    /// Not required, so 0 is left out: an answer with nothing but defaults is zero bytes long and
    /// still valid.
    /// </summary>
    [ProtoMember(1)] public int iResult { get; set; }
    [ProtoMember(2)] public List<stBattleHistoryInfo> lstHistory { get; } = [];
    /// <summary>1 shows the red dot.</summary>
    [ProtoMember(3)] public int iQueryRedState { get; set; }
    /// <summary>What the player has now: attacks on him move his points, too.</summary>
    [ProtoMember(730)] public int iValiantPoint { get; set; }
    [ProtoMember(731)] public int iSegment { get; set; }
}

[ProtoContract]
public sealed class stArenaPlayerInfo : Extensible
{
    [ProtoMember(1)] public int iHeadId { get; set; }
    [ProtoMember(2), DefaultValue("")] public string strActorName { get; set; } = "";
    [ProtoMember(3), DefaultValue("")] public string strActorUUID { get; set; } = "";
    [ProtoMember(4)] public enSex iSex { get; set; }
    [ProtoMember(5)] public int iValiantPoint { get; set; }
    [ProtoMember(6)] public List<TankInfoCommander> lstDefenseTankListCommander { get; } = [];
    [ProtoMember(7)] public List<TankInfo> szTankList { get; } = [];
    [ProtoMember(8)] public int iPlayerLevel { get; set; }
    [ProtoMember(9)] public List<TankInfoResonate> lstTankResonate { get; } = [];
    /// <summary>Whoever asks follows him.</summary>
    [ProtoMember(700)] public bool bIsFollow { get; set; }
}

/// <summary>An arena fight, with the opponent's data.</summary>
[ProtoContract]
public sealed class stBattleHistoryInfo : Extensible
{
    [ProtoMember(1), DefaultValue("")] public string strUUID { get; set; } = "";
    [ProtoMember(2)] public int iHeadId { get; set; }
    /// <summary>UTF-8.</summary>
    [ProtoMember(3)] public byte[]? strActorName { get; set; }
    [ProtoMember(4)] public enSex iSex { get; set; }
    [ProtoMember(5)] public int iPlayerLV { get; set; }
    [ProtoMember(6)] public uint iBattleBeginTime { get; set; }
    [ProtoMember(7)] public uint iBattleLastTime { get; set; }
    /// <summary>
    /// Signed, as points can fall: a loss of 5 is -5, which takes ten bytes as a plain varint.
    /// </summary>
    [ProtoMember(8)] public int iValiantPointChange { get; set; }
    [ProtoMember(9)] public enBattleType iBattleType { get; set; }
    [ProtoMember(10)] public List<TankInfoCommander> lstDefenseTankListCommander { get; } = [];
    [ProtoMember(11)] public List<TankInfo> szTankList { get; } = [];
    [ProtoMember(12), DefaultValue("")] public string strGameUUID { get; set; } = "";
    /// <summary>
    /// Like strActorName, this stays null until set, whereas the lists and strings here start out
    /// non-null.
    /// </summary>
    [ProtoMember(13)] public byte[]? strExtBuf { get; set; }
}

[ProtoContract]
public sealed class stDBBattleHistoryInfo : Extensible
{
    /// <summary>
    /// The same entries have number 2 in CMD_QUERY_BATTLE_HISTORY_SC, where number 1 is an integer,
    /// so the bytes of one type can't be read as the other.
    /// </summary>
    [ProtoMember(1)] public List<stBattleHistoryInfo> lstHistory { get; } = [];
    [ProtoMember(2)] public bool bHaveNewBattle { get; set; }
}

[ProtoContract]
public sealed class stRankTankInfo : Extensible
{
    [ProtoMember(1)] public List<TankInfoCommander> lstDefenseTankListCommander { get; } = [];
    [ProtoMember(2)] public List<TankInfo> szTankList { get; } = [];
}
