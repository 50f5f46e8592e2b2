/*
 * Defines the protobuf-net messages that raise a hero's properties, quality, skin or talent, or
 * demote the hero. The bodies come in request and reply pairs named after their GAMECMD entry, and
 * they only hold data, so checks belong to the code that sends or handles them. Member numbers,
 * not property names, identify values on the wire, so both ends must agree on them. Members marked
 * IsRequired are written even when 0, while the other numbers are left out at 0, so a reader can't
 * tell a sent 0 from an absent one.
 */
using System.ComponentModel;
using ProtoBuf;

namespace Pimm.Shared.Protocol;

[ProtoContract]
public sealed class CMD_TANK_PROP_UPGRADE_CS : Extensible
{
    [ProtoMember(1, IsRequired = true)] public int iTankID { get; set; }
    [ProtoMember(2, IsRequired = true)] public enTankProp iUpgradeType { get; set; }
    /// <summary>
    /// The attribute leaves this field out when it equals the named rule, and the initializer puts
    /// the same rule back on reading. Both must name the same one, or an omitted field would be
    /// read as a rule that the sender didn't set.
    /// </summary>
    [ProtoMember(3), DefaultValue(RoomGameRule.enRoomGameRule_DIYChampionship)]
    public RoomGameRule iGameRule { get; set; } = RoomGameRule.enRoomGameRule_DIYChampionship;
    /// <summary>
    /// Optional here and 0 when left out, whereas the demotion, skin and talent requests require
    /// it.
    /// </summary>
    [ProtoMember(4)] public int iTankUUID { get; set; }
    [ProtoMember(5)] public int iUpgradeCount { get; set; }
}

[ProtoContract]
public sealed class CMD_TANK_PROP_UPGRADE_SC : Extensible
{
    [ProtoMember(1, IsRequired = true)] public int iResult { get; set; }
    [ProtoMember(2, IsRequired = true)] public int iTankID { get; set; }
    [ProtoMember(3, IsRequired = true)] public enTankProp iUpgradeType { get; set; }
    [ProtoMember(4)] public int iOldLv { get; set; }
    [ProtoMember(5)] public int iNewLv { get; set; }
    /// <summary>
    /// The reasons start at 1, so the 0 of an absent field matches none of them. A switch over it
    /// needs a branch for that.
    /// </summary>
    [ProtoMember(6)] public enErrorReason failReason { get; set; }
    /// <summary>Pieces of this hero that are left.</summary>
    [ProtoMember(7)] public int iChip { get; set; }
    [ProtoMember(8)] public int iTankUUID { get; set; }

    public enum enErrorReason
    {
        enLvLimit = 1,
        /// <summary>Not enough potions.</summary>
        enWaterFool = 2,
        enSystemError = 3,
        /// <summary>Not enough gold.</summary>
        enGoldFool = 4,
        /// <summary>Not enough pieces of the hero.</summary>
        enChipFool = 5,
        enBuildingError = 6,
    }
}

[ProtoContract]
public sealed class CMD_TANK_SENIOR_UPGRADE_CS : Extensible
{
    /// <summary>
    /// The serializer adds to the list created here, as there is no setter. An empty list writes
    /// nothing and reads back as empty, not null.
    /// </summary>
    [ProtoMember(1)] public List<stSeniorTankUpgrade> lstSeniorTankUpgrade { get; } = [];
}

[ProtoContract]
public sealed class CMD_TANK_SENIOR_UPGRADE_SC : Extensible
{
    [ProtoMember(1, IsRequired = true)] public int iResult { get; set; }
    /// <summary>
    /// Null when the reply carried no assets, so test it before use.
    /// </summary>
    [ProtoMember(2)] public AccountAssets? updateAssets { get; set; }
    [ProtoMember(3)] public List<stSeniorTankUpgrade> lstSeniorTankUpgrade { get; } = [];
    [ProtoMember(4)] public List<ItemInfo> lstAwardItem { get; } = [];
    [ProtoMember(5)] public int iAwardGold { get; set; }
}

[ProtoContract]
public sealed class CMD_TANK_DEMOTE_CS : Extensible
{
    [ProtoMember(1, IsRequired = true)] public int iTankUUID { get; set; }
}

[ProtoContract]
public sealed class CMD_TANK_DEMOTE_SC : Extensible
{
    [ProtoMember(1, IsRequired = true)] public int iResult { get; set; }
    [ProtoMember(2)] public AccountAssets? updateAssets { get; set; }
    [ProtoMember(3, IsRequired = true)] public int iTankUUID { get; set; }
    [ProtoMember(4)] public List<ItemInfo> lstAwardItem { get; } = [];
    [ProtoMember(5)] public int iAwardGold { get; set; }
}

[ProtoContract]
public sealed class CMD_TANK_SKIN_UPGRADE_CS : Extensible
{
    [ProtoMember(1, IsRequired = true)] public int iTankUUID { get; set; }
    [ProtoMember(2, IsRequired = true)] public int iSkinID { get; set; }
}

[ProtoContract]
public sealed class CMD_TANK_SKIN_UPGRADE_SC : Extensible
{
    [ProtoMember(1, IsRequired = true)] public int iResult { get; set; }
    [ProtoMember(2, IsRequired = true)] public int iTankUUID { get; set; }
    [ProtoMember(3, IsRequired = true)] public int iSkinID { get; set; }
    [ProtoMember(4)] public int iOldLv { get; set; }
    [ProtoMember(5)] public int iNewLv { get; set; }
    [ProtoMember(6)] public AccountAssets? updateAssets { get; set; }
}

[ProtoContract]
public sealed class CMD_TANK_TALNET_UPGRADE_CS : Extensible
{
    [ProtoMember(1, IsRequired = true)] public int iTankUUID { get; set; }
    [ProtoMember(2)] public int iTalentID { get; set; }
}

[ProtoContract]
public sealed class CMD_TANK_TALNET_UPGRADE_SC : Extensible
{
    [ProtoMember(1, IsRequired = true)] public int iResult { get; set; }
    [ProtoMember(2, IsRequired = true)] public int iTankUUID { get; set; }
    [ProtoMember(3)] public int iTalentID { get; set; }
    [ProtoMember(4)] public AccountAssets? updateAssets { get; set; }
}

/// <summary>A hero rises in quality and uses up others.</summary>
[ProtoContract]
public sealed class stSeniorTankUpgrade : Extensible
{
    [ProtoMember(1, IsRequired = true)] public int iTankUUID { get; set; }
    /// <summary>
    /// Entries are nested messages, not bare numbers: a single iTankUUID of 5 is written as the
    /// bytes 12 02 08 05, that is field 2, length 2, field 1, value 5.
    /// </summary>
    [ProtoMember(2)] public List<stTank> lstTank { get; } = [];
    /// <summary>Quality.</summary>
    [ProtoMember(3)] public int iOldLv { get; set; }
    /// <summary>Quality.</summary>
    [ProtoMember(4)] public int iNewLv { get; set; }
}

[ProtoContract]
public sealed class stTank : Extensible
{
    [ProtoMember(1, IsRequired = true)] public int iTankUUID { get; set; }
}

/// <summary>
/// These numbers travel as iUpgradeType in request and reply, so renumbering breaks the other end.
/// None is 0, so an iUpgradeType that was never set has no name.
/// </summary>
public enum enTankProp
{
    /// <summary>All properties of the hero.</summary>
    enTankProp_Health = 1,
    enTankProp_CommonAttack = 2,
    enTankProp_SuperSkill = 3,
    enTankProp_All = 4,
}
