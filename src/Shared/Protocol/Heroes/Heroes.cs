/*
 * Describes a player's heroes and the messages that select, equip, upgrade and supply them, look
 * up skins by user or announce an unlock. Requests and replies pair up by their GAMECMD name,
 * while the unlock is a notice without a request. TankInfo is the detailed record of one hero;
 * stSpecTank is a much smaller one that shares its skin entries. The classes hold data for
 * protobuf-net and check nothing, and Extensible keeps fields that the reader doesn't know, so
 * they survive being written again.
 */
using System.ComponentModel;
using ProtoBuf;

namespace Pimm.Shared.Protocol;

[ProtoContract]
public sealed class CMD_SELECT_TANK_CS : Extensible
{
    [ProtoMember(1, IsRequired = true)] public int iTankID { get; set; }
    /// <summary>Look of the bullets.</summary>
    [ProtoMember(2)] public int iShellId { get; set; }
    /// <summary>
    /// A receiver sees 0 both when 0 was chosen and when the field was left out. TankInfo.iCurSkin
    /// uses 0 for the hero's own skin.
    /// </summary>
    [ProtoMember(3)] public int iSkinId { get; set; }
}

[ProtoContract]
public sealed class CMD_SELECT_TANK_SC : Extensible
{
    [ProtoMember(1, IsRequired = true)] public int iResult { get; set; }
    [ProtoMember(2)] public int iTankID { get; set; }
    [ProtoMember(3)] public int iShellId { get; set; }
    [ProtoMember(4)] public int iSkinId { get; set; }
}

[ProtoContract]
public sealed class CMD_EQUIP_TANK_CS : Extensible
{
    [ProtoMember(1, IsRequired = true)] public int iTankID { get; set; }
    /// <summary>
    /// The new id comes before the old one, here and in the reply. Both are ints, so swapping them
    /// still compiles but turns the exchange around.
    /// </summary>
    [ProtoMember(2, IsRequired = true)] public int iNewID { get; set; }
    [ProtoMember(3, IsRequired = true)] public int iOldID { get; set; }
}

[ProtoContract]
public sealed class CMD_EQUIP_TANK_SC : Extensible
{
    [ProtoMember(1, IsRequired = true)] public int iResult { get; set; }
    /// <summary>
    /// Not required, unlike in the request: this and the two ids below read as 0 when the reply
    /// leaves them out.
    /// </summary>
    [ProtoMember(2)] public int iTankID { get; set; }
    [ProtoMember(3)] public int iNewID { get; set; }
    [ProtoMember(4)] public int iOldID { get; set; }
}

[ProtoContract]
public sealed class CMD_UPGRADE_TANK_CS : Extensible
{
    [ProtoMember(1, IsRequired = true)] public int iTankID { get; set; }
}

[ProtoContract]
public sealed class CMD_UPGRADE_TANK_SC : Extensible
{
    [ProtoMember(1, IsRequired = true)] public int iResult { get; set; }
    [ProtoMember(2)] public int iTankID { get; set; }
    /// <summary>
    /// A 0 may be a real value or an omitted field, so it doesn't prove that the reply carried a
    /// level. The same goes for the two amounts below.
    /// </summary>
    [ProtoMember(3)] public int iLevel { get; set; }
    [ProtoMember(4)] public int iGold { get; set; }
    [ProtoMember(5)] public int iDiamond { get; set; }
}

[ProtoContract]
public sealed class CMD_FILL_BULLET_CS : Extensible
{
    [ProtoMember(1, IsRequired = true)] public int iTankID { get; set; }
}

[ProtoContract]
public sealed class CMD_FILL_BULLET_SC : Extensible
{
    [ProtoMember(1, IsRequired = true)] public int iResult { get; set; }
    [ProtoMember(2)] public int iTankID { get; set; }
    [ProtoMember(3)] public int iNormalCount { get; set; }
    /// <summary>What the player now has of the item that feeds the hero's skill.</summary>
    [ProtoMember(4)] public int iSpeicalCount { get; set; }
    [ProtoMember(5)] public int iGold { get; set; }
    [ProtoMember(6)] public int iDiamond { get; set; }
}

[ProtoContract]
public sealed class CMD_NOTIFY_TANKUNLOCK_SC : Extensible
{
    [ProtoMember(1, IsRequired = true)] public int iTankID { get; set; }
}

[ProtoContract]
public sealed class CMD_GET_SPEC_TANK_CS : Extensible
{
    /// <summary>
    /// Several users fit in one request. Entries of the reply name their user in strUUID, and
    /// nothing in these types ties their order to this list.
    /// </summary>
    [ProtoMember(1)] public List<string> lstUserID { get; } = [];
}

[ProtoContract]
public sealed class CMD_GET_SPEC_TANK_SC : Extensible
{
    [ProtoMember(1)] public List<stSpecTank> lstTank { get; } = [];
}

[ProtoContract]
public sealed class CMD_CHANGE_COREPROP_CS : Extensible
{
    /// <summary>
    /// Field 1 here but field 2 in the reply, where field 1 is iResult, so the two bodies can't be
    /// read as one another.
    /// </summary>
    [ProtoMember(1, IsRequired = true)] public string strProp { get; set; } = "";
}

[ProtoContract]
public sealed class CMD_CHANGE_COREPROP_SC : Extensible
{
    [ProtoMember(1, IsRequired = true)] public int iResult { get; set; }
    [ProtoMember(2), DefaultValue("")] public string strProp { get; set; } = "";
}

/// <summary>A hero of a player.</summary>
[ProtoContract]
public sealed class TankInfo : Extensible
{
    [ProtoMember(1, IsRequired = true)] public int iTankID { get; set; }
    [ProtoMember(2, IsRequired = true)] public int iLevel { get; set; }
    [ProtoMember(3)] public List<int> szEquipList { get; } = [];
    /// <summary>0 is the hero's own.</summary>
    [ProtoMember(4)] public int iCurSkin { get; set; }
    /// <summary>
    /// Bare numbers, while lstSkinList pairs each iSkinID with a level. They are separate fields,
    /// and filling one doesn't fill the other.
    /// </summary>
    [ProtoMember(5)] public List<int> szSkinList { get; } = [];
    /// <summary>Look of the bullets; 0 is the hero's own.</summary>
    [ProtoMember(6)] public int iCurShell { get; set; }
    [ProtoMember(7)] public List<int> szShellList { get; } = [];
    /// <summary>Level of all its properties.</summary>
    [ProtoMember(8)] public int iHealthLv { get; set; }
    [ProtoMember(9)] public int iCommonAttackLv { get; set; }
    [ProtoMember(10)] public int iSuperSkillLv { get; set; }
    /// <summary>Trophies.</summary>
    [ProtoMember(11)] public int iCupCnt { get; set; }
    /// <summary>Pieces of this hero.</summary>
    [ProtoMember(12)] public int iChip { get; set; }
    /// <summary>The player doesn't have this hero yet.</summary>
    [ProtoMember(13)] public bool bisLock { get; set; }
    [ProtoMember(14)] public int iKillPlayerCount { get; set; }
    [ProtoMember(15)] public bool bIsGotRewardKillPlayerCount { get; set; }
    /// <summary>
    /// Quality 1 is left out on the wire and restored by the initializer; 3 is written, and so is
    /// 0, as it differs from the default. Change the attribute and the initializer together, or
    /// omitted values are read wrongly.
    /// </summary>
    [ProtoMember(16), DefaultValue(1)] public int iQuality { get; set; } = 1;
    /// <summary>By slot, 0 to 5.</summary>
    [ProtoMember(17)] public List<stEquipInfo> lstEquipment { get; } = [];
    [ProtoMember(18)] public List<stSkin> lstSkinList { get; } = [];
    [ProtoMember(19)] public int iTalentID { get; set; }
    /// <summary>Creatures that accompany the hero.</summary>
    [ProtoMember(20)] public List<stSprite> lstSpriteProp { get; } = [];
}

/// <summary>
/// Used by both TankInfo and stSpecTank, so a change to its fields alters both messages.
/// </summary>
[ProtoContract]
public sealed class stSkin : Extensible
{
    [ProtoMember(1, IsRequired = true)] public int iSkinID { get; set; }
    [ProtoMember(2)] public int iLevel { get; set; }
}

[ProtoContract]
public sealed class stSpecTank : Extensible
{
    [ProtoMember(1), DefaultValue("")] public string strUUID { get; set; } = "";
    /// <summary>
    /// Has the same number as lstSkinList in TankInfo, hence the jump from 1 to 18. Closing the gap
    /// would make existing peers miss the list, as they look for field 18.
    /// </summary>
    [ProtoMember(18)] public List<stSkin> lstSkinList { get; } = [];
}

/// <summary>
/// Holds no slot number: its position in TankInfo.lstEquipment is the slot. Entries must keep their
/// places, since dropping the one at index 2 would move the equipment of slot 3 into slot 2.
/// </summary>
[ProtoContract]
public sealed class stEquipInfo : Extensible
{
    [ProtoMember(1, IsRequired = true)] public int iEquipID { get; set; }
    [ProtoMember(2, IsRequired = true)] public int iLevel { get; set; }
    [ProtoMember(3)] public int iLevelExp { get; set; }
}
