/*
 * Covers work on the buildings of a player's base: building, moving, improving, gathering and
 * picking up piles. enUpgadeDIYMapCommand selects what CMD_UPGRADE_PLAYER_DIY_MAP_CS asks for.
 * stUpgradeItem describes an improvement with its timing, and the CMD_NOTIFY_UNGRADINGITEM pair
 * finishes one and reports which further blocks are allowed. The CMD_USEBLOCKID pair moves piles
 * of currency into the stores and returns what didn't fit. Most messages name a block by iBlockID
 * with iGameRule for the map, and add a position where one block has to be singled out.
 */
using System.ComponentModel;
using ProtoBuf;

namespace Pimm.Shared.Protocol;

[ProtoContract]
public sealed class CMD_UPGRADE_PLAYER_DIY_MAP_CS : Extensible
{
    /// <summary>
    /// Has to be set: the enum begins at 1, so a forgotten command is sent as 0, which is none of
    /// its values.
    /// </summary>
    [ProtoMember(1, IsRequired = true)] public enUpgadeDIYMapCommand iComand { get; set; }
    [ProtoMember(2, IsRequired = true)] public int iBlockID { get; set; }
    [ProtoMember(3, IsRequired = true)] public RoomGameRule iGameRule { get; set; }
    /// <summary>
    /// A coordinate of 0 isn't written and is read back as 0: position (0, 5) travels as posY
    /// alone. A missing position therefore looks the same as (0, 0).
    /// </summary>
    [ProtoMember(4)] public int posX { get; set; }
    [ProtoMember(5)] public int posY { get; set; }
    /// <summary>Text of the building layer, plain.</summary>
    [ProtoMember(6), DefaultValue("")] public string strMap { get; set; } = "";
}

/// <summary>
/// The result takes number 2, so the members after it are one higher than in the request: iBlockID
/// is 2 there and 3 here, posX 4 there and 5 here.
/// </summary>
[ProtoContract]
public sealed class CMD_UPGRADE_PLAYER_DIY_MAP_SC : Extensible
{
    [ProtoMember(1, IsRequired = true)] public enUpgadeDIYMapCommand iComand { get; set; }
    [ProtoMember(2, IsRequired = true)] public int iResult { get; set; }
    [ProtoMember(3, IsRequired = true)] public int iBlockID { get; set; }
    [ProtoMember(4, IsRequired = true)] public RoomGameRule iGameRule { get; set; }
    [ProtoMember(5)] public int posX { get; set; }
    [ProtoMember(6)] public int posY { get; set; }
    [ProtoMember(7)] public int iTotalTime { get; set; }
    [ProtoMember(8)] public int iLeftTime { get; set; }
}

[ProtoContract]
public sealed class CMD_NOTIFY_UNGRADINGITEM_PLAYER_DIY_MAP_CS : Extensible
{
    [ProtoMember(1, IsRequired = true)] public int iBlockID { get; set; }
    [ProtoMember(2, IsRequired = true)] public RoomGameRule iGameRule { get; set; }
    [ProtoMember(3)] public int posX { get; set; }
    [ProtoMember(4)] public int posY { get; set; }
    /// <summary>0: the time is over, 1: finish it now.</summary>
    [ProtoMember(5)] public int iFinishType { get; set; }
    /// <summary>Text of the building layer, plain.</summary>
    [ProtoMember(6), DefaultValue("")] public string strMap { get; set; } = "";
    /// <summary>The player has seen it being improved: if that is over, nothing else is to begin.</summary>
    [ProtoMember(7)] public bool bRunning { get; set; }
}

[ProtoContract]
public sealed class CMD_NOTIFY_UNGRADINGITEM_PLAYER_DIY_MAP_SC : Extensible
{
    [ProtoMember(1, IsRequired = true)] public int iResult { get; set; }
    /// <summary>
    /// Null is possible in spite of IsRequired, as protobuf-net writes nothing for a null object. A
    /// reader has to check before using it.
    /// </summary>
    [ProtoMember(2, IsRequired = true)] public stUpgradeItem? upgradingItem { get; set; }
    /// <summary>How many more of each may stand on the base.</summary>
    [ProtoMember(3)] public List<stBlockCapacity> lstGetNewBlock { get; } = [];
}

/// <summary>
/// Has no position, and neither does stResourceItem: for gathering, a building is told apart only
/// by its id and map.
/// </summary>
[ProtoContract]
public sealed class CMD_GATHER_RESOURCEBUILDING_DIY_MAP_CS : Extensible
{
    [ProtoMember(1, IsRequired = true)] public int iBlockID { get; set; }
    [ProtoMember(2, IsRequired = true)] public RoomGameRule iGameRule { get; set; }
}

[ProtoContract]
public sealed class CMD_GATHER_RESOURCEBUILDING_DIY_MAP_SC : Extensible
{
    [ProtoMember(1, IsRequired = true)] public int iResult { get; set; }
    [ProtoMember(2, IsRequired = true)] public int iBlockID { get; set; }
    [ProtoMember(3, IsRequired = true)] public RoomGameRule iGameRule { get; set; }
    /// <summary>
    /// Null if nothing was gathered or the request failed, as only the members above are required.
    /// </summary>
    [ProtoMember(4)] public AwardUnit? gatherUnit { get; set; }
}

[ProtoContract]
public sealed class CMD_QUERY_RESOURCEBUILDING_DIY_MAP_CS : Extensible
{
    /// <summary>
    /// Not required, unlike in the reply. With a rule of 0 the request is empty on the wire, which
    /// is still a valid message.
    /// </summary>
    [ProtoMember(1)] public RoomGameRule iGameRule { get; set; }
}

[ProtoContract]
public sealed class CMD_QUERY_RESOURCEBUILDING_DIY_MAP_SC : Extensible
{
    [ProtoMember(1, IsRequired = true)] public RoomGameRule iGameRule { get; set; }
    [ProtoMember(2)] public List<stResourceItem> lstResourceItem { get; } = [];
}

/// <summary>
/// Both members have the numbers and types of the first two in
/// CMD_NOTIFY_UNGRADINGITEM_PLAYER_DIY_MAP_SC, but there is no list of new blocks here.
/// </summary>
[ProtoContract]
public sealed class CMD_ACCELERATING_UPGRADE_PLAYER_DIY_MAP_SC : Extensible
{
    [ProtoMember(1, IsRequired = true)] public int iResult { get; set; }
    [ProtoMember(2, IsRequired = true)] public stUpgradeItem? upgradingItem { get; set; }
}

[ProtoContract]
public sealed class CMD_SAVE_UNLOCKBLOCK_CS : Extensible
{
    /// <summary>How far the base is open.</summary>
    [ProtoMember(1, IsRequired = true)] public int iValue { get; set; }
}

[ProtoContract]
public sealed class CMD_SAVE_UNLOCKBLOCK_SC : Extensible
{
    [ProtoMember(1, IsRequired = true)] public int iResult { get; set; }
    /// <summary>
    /// Comes back with the result, so the receiver can tell which value was meant without
    /// remembering its request.
    /// </summary>
    [ProtoMember(2, IsRequired = true)] public int iValue { get; set; }
}

[ProtoContract]
public sealed class CMD_USEBLOCKID_CS : Extensible
{
    /// <summary>Above a million without its last six digits, which go into iBlockIDValue.</summary>
    [ProtoMember(1, IsRequired = true)] public int iBlockID { get; set; }
    [ProtoMember(2)] public int iBlockX { get; set; }
    [ProtoMember(3)] public int iBlockY { get; set; }
    /// <summary>
    /// The six digits split off from a large id: for 12000350 this is 350. It can't exceed 999999
    /// when it is made that way.
    /// </summary>
    [ProtoMember(4)] public int iBlockIDValue { get; set; }
    /// <summary>More piles of the same currency, which go into the store with it.</summary>
    [ProtoMember(560)] public List<stUseBlock> lstMore { get; } = [];
}

/// <summary>A pile that is taken with others; its members mean the same as those of the request.</summary>
[ProtoContract]
public sealed class stUseBlock : Extensible
{
    /// <summary>
    /// Numbers 1 to 4 match those of CMD_USEBLOCKID_CS, so each pile has the same layout as the
    /// first one. None is required here, so zeros are left out.
    /// </summary>
    [ProtoMember(1)] public int iBlockID { get; set; }
    [ProtoMember(2)] public int iBlockX { get; set; }
    [ProtoMember(3)] public int iBlockY { get; set; }
    [ProtoMember(4)] public int iBlockIDValue { get; set; }
}

/// <summary>
/// Answers for the pile and tells what is left of it. If 350 are picked up and the stores have room
/// for 300, iBlockIDOverflowValue is 50; if all fits, it is 0 and isn't written.
/// </summary>
[ProtoContract]
public sealed class CMD_USEBLOCKID_SC : Extensible
{
    [ProtoMember(1, IsRequired = true)] public int iResult { get; set; }
    [ProtoMember(2, IsRequired = true)] public int iBlockID { get; set; }
    /// <summary>An award string.</summary>
    [ProtoMember(3), DefaultValue("")] public string strAward { get; set; } = "";
    /// <summary>
    /// Null means that the reply says nothing about the assets, not that they are empty.
    /// </summary>
    [ProtoMember(4)] public AccountAssets? updateAssets { get; set; }
    [ProtoMember(5)] public int iBlockX { get; set; }
    [ProtoMember(6)] public int iBlockY { get; set; }
    /// <summary>What didn't fit into the stores and becomes a new block.</summary>
    [ProtoMember(7)] public int iBlockIDOverflowValue { get; set; }
}

/// <summary>
/// Carries the time left besides the beginning and the total, so a receiver can count down without
/// comparing clocks. An improvement of 600 seconds that began 450 seconds ago has an iLeftTime of
/// 150.
/// </summary>
[ProtoContract]
public sealed class stUpgradeItem : Extensible
{
    [ProtoMember(1, IsRequired = true)] public int iBlockID { get; set; }
    [ProtoMember(2, IsRequired = true)] public RoomGameRule iGameRule { get; set; }
    [ProtoMember(3)] public int posX { get; set; }
    [ProtoMember(4)] public int posY { get; set; }
    /// <summary>Seconds.</summary>
    [ProtoMember(5)] public int iTotalTime { get; set; }
    [ProtoMember(6), Past] public int iBeginTime { get; set; }
    /// <summary>Seconds.</summary>
    [ProtoMember(7)] public int iLeftTime { get; set; }
}

[ProtoContract]
public sealed class stResourceItem : Extensible
{
    [ProtoMember(1, IsRequired = true)] public int iBlockID { get; set; }
    [ProtoMember(2, IsRequired = true)] public RoomGameRule iGameRule { get; set; }
    [ProtoMember(3)] public int iBeginTime { get; set; }
    [ProtoMember(4)] public int iCurCount { get; set; }
}

/// <summary>
/// What iMaxCount means depends on the list that holds the entry. In lstGetNewBlock of the
/// finishing reply it is an increase: a limit of 3 and an entry of 2 make 5. Elsewhere it is the
/// limit itself, and mixing the two up would lower a limit.
/// </summary>
[ProtoContract]
public sealed class stBlockCapacity : Extensible
{
    [ProtoMember(1, IsRequired = true)] public int iBlockID { get; set; }
    /// <summary>How many may stand on the base.</summary>
    [ProtoMember(2, IsRequired = true)] public int iMaxCount { get; set; }
    [ProtoMember(3)] public RoomGameRule iGameRule { get; set; }
}

public enum enUpgadeDIYMapCommand
{
    enUpgadeDIYMapCommand_Upgrade = 1,
    enUpgadeDIYMapCommand_Upgrade_Cancel = 2,
    enUpgadeDIYMapCommand_MoveblockID = 3,
    /// <summary>Builds a block.</summary>
    enUpgadeDIYMapCommand_Init = 4,
}

/// <summary>
/// The numbers agree with those of iFinishType in CMD_NOTIFY_UNGRADINGITEM_PLAYER_DIY_MAP_CS, which
/// is a plain int, so a cast is needed between them.
/// </summary>
public enum enUpgradeType
{
    enUpgradeType_Timeout = 0,
    enUpgradeType_DiamondOpen = 1,
}
