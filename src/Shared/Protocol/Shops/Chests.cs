/*
 * Carries what chests need on the wire: the client asks for the countdown of one, and the answer
 * brings a ChestItem with its times. Request and answer both have iChestColumn, so the answer can
 * be put back into the right slot. The token chest has a report of its own,
 * CMD_QUERY_TOKENCHEST_SC.
 */
using ProtoBuf;

namespace Pimm.Shared.Protocol;

[ProtoContract]
public sealed class CMD_CHEST_COUNTDOWN_CS : Extensible
{
    [ProtoMember(1, IsRequired = true)] public int iChestID { get; set; }
    /// <summary>
    /// Left out when 0, so the first column, if counted from 0, and no column at all look alike.
    /// </summary>
    [ProtoMember(2)] public int iChestColumn { get; set; }
}

[ProtoContract]
public sealed class CMD_CHEST_COUNTDOWN_SC : Extensible
{
    [ProtoMember(1, IsRequired = true)] public int iResult { get; set; }
    /// <summary>
    /// Can be null in spite of IsRequired, since protobuf has no way to write a null.
    /// </summary>
    [ProtoMember(2, IsRequired = true)] public ChestItem? chestItem { get; set; }
    [ProtoMember(3)] public int iChestColumn { get; set; }
}

[ProtoContract]
public sealed class CMD_QUERY_TOKENCHEST_SC : Extensible
{
    [ProtoMember(1, IsRequired = true)] public bool bTokenChestEnable { get; set; }
    [ProtoMember(2, IsRequired = true)] public int iTokenChestLevel { get; set; }
    [ProtoMember(3, IsRequired = true)] public int iTokenChestLeftTime { get; set; }
    [ProtoMember(4, IsRequired = true)] public int iTokenChestCount { get; set; }
}

[ProtoContract]
public sealed class ChestItem : Extensible
{
    /// <summary>Row of the shop table.</summary>
    [ProtoMember(1, IsRequired = true)] public int iChestId { get; set; }
    [ProtoMember(2)] public int iChestStartTime { get; set; }
    /// <summary>Seconds until it opens.</summary>
    [ProtoMember(3)] public int iChestLeftSec { get; set; }
    [ProtoMember(4)] public int iTimeToOpen { get; set; }
    [ProtoMember(5)] public int iMedalToOpen { get; set; }
    [ProtoMember(6)] public enChestType iType { get; set; }
}

[ProtoContract]
public sealed class stChestBoxSequence : Extensible
{
    [ProtoMember(1, IsRequired = true)] public int iBoxSequence { get; set; }
    [ProtoMember(2, IsRequired = true)] public RoomGameRule iGameRule { get; set; }
}

public enum enChestType
{
    /// <summary>
    /// Being 0, this is also the kind of an item whose iType was left out.
    /// </summary>
    enChestType_Time = 0,
    enChestType_Medal = 1,
}
