/*
 * Describes rewards as AwardUnit rows and carries them in the answers for merged blocks, pushed
 * awards and redeemed keys. A row is read in two steps: iType selects the table, then iId the row
 * in it. Where account assets come along, they are a separate optional part beside the award list,
 * so a receiver handles the two independently.
 */
using ProtoBuf;

namespace Pimm.Shared.Protocol;

[ProtoContract]
public sealed class AwardUnit : Extensible
{
    [ProtoMember(1, IsRequired = true)] public enAwardType iType { get; set; }
    /// <summary>Row of the table that the type names.</summary>
    [ProtoMember(2, IsRequired = true)] public int iId { get; set; }
    /// <summary>How many.</summary>
    [ProtoMember(3, IsRequired = true)] public int iVal { get; set; }
    /// <summary>Says that the player got something else instead, having it already.</summary>
    [ProtoMember(4)] public enTransformType iTransformType { get; set; }
    /// <summary>What it would have been.</summary>
    [ProtoMember(5)] public int iTransformID { get; set; }
}

/// <summary>
/// Starts at 1, so a new AwardUnit holds 0, which names no type, until iType is set.
/// </summary>
public enum enAwardType
{
    /// <summary>A currency, see enPropId.</summary>
    enAwardType_Prop = 1,
    enAwardType_Item = 2,
    enAwardType_Tank = 3,
    enAwardType_Rune = 4,
    enAwardType_Skin = 5,
    enAwardType_Shell = 6,
    enAwardType_Element = 7,
    enAwardType_Spirit = 8,
}

public enum enTransformType
{
    enTransformType_None = 0,
    enTransformType_TankToChip = 1,
}

/// <summary>Blocks of the base were merged.</summary>
[ProtoContract]
public sealed class CMD_GETAWARD_TANK_CS : Extensible
{
    [ProtoMember(1, IsRequired = true)] public string strMap { get; set; } = "";
    /// <summary>The block that was merged.</summary>
    [ProtoMember(2, IsRequired = true)] public int iElementID { get; set; }
    [ProtoMember(3, IsRequired = true)] public int iElementCount { get; set; }
    [ProtoMember(4, IsRequired = true)] public int iGetAwardCount { get; set; }
}

[ProtoContract]
public sealed class CMD_GETAWARD_TANK_SC : Extensible
{
    [ProtoMember(1, IsRequired = true)] public int iResult { get; set; }
    [ProtoMember(2)] public AccountAssets? updateAssets { get; set; }
    [ProtoMember(3)] public List<AwardUnit> szAwardList { get; } = [];
    /// <summary>
    /// Optional here though required in the request, so a count or ID of 0 is left out and reads
    /// back as 0.
    /// </summary>
    [ProtoMember(4)] public int iElementID { get; set; }
    [ProtoMember(5)] public int iElementCount { get; set; }
    [ProtoMember(6)] public int iGetAwardCount { get; set; }
}

[ProtoContract]
public sealed class CMD_RECV_AWARD_SC : Extensible
{
    [ProtoMember(1, IsRequired = true)] public int iResult { get; set; }
    [ProtoMember(2)] public AccountAssets? updateAssets { get; set; }
    [ProtoMember(3)] public List<AwardUnit> szAwardList { get; } = [];
}

[ProtoContract]
public sealed class CMD_CDKEY_COVERT_CS : Extensible
{
    [ProtoMember(1, IsRequired = true), Secret] public string strCDKey { get; set; } = "";
}

[ProtoContract]
public sealed class CMD_CDKEY_COVERT_SC : Extensible
{
    /// <summary>
    /// There is no result code in this answer: the award list is its only content, and with no
    /// awards the body is empty.
    /// </summary>
    [ProtoMember(1)] public List<AwardUnit> szAwardList { get; } = [];
}
