/*
 * Tells clients what changes on entities in battle: attributes, experience, level and live state,
 * each for an entity named by its handle. CMD_ATT_CHANGE_SC collects the AttData of one entity,
 * and CMD_BATCH_ATT_CHANGE_SC collects several such messages. Each AttData names an attribute and
 * says which of two value members counts. Upgrades go by a separate exchange: a list of
 * UpGradeUnit is offered, a choice is sent, and the reply repeats it with a result.
 */
using ProtoBuf;

namespace Pimm.Shared.Protocol;

[ProtoContract]
public sealed class CMD_ATT_CHANGE_SC : Extensible
{
    [ProtoMember(1, IsRequired = true)] public int iHandle { get; set; }
    [ProtoMember(2)] public List<AttData> szChangeList { get; } = [];
}

/// <summary>
/// Each element is a complete CMD_ATT_CHANGE_SC, so the same handling serves both messages. The
/// wire keeps the order of the list, which matters if one handle occurs twice.
/// </summary>
[ProtoContract]
public sealed class CMD_BATCH_ATT_CHANGE_SC : Extensible
{
    [ProtoMember(1)] public List<CMD_ATT_CHANGE_SC> lstHandleAtt { get; } = [];
}

[ProtoContract]
public sealed class AttData : Extensible
{
    [ProtoMember(1, IsRequired = true)] public enClientAtt iPropID { get; set; }
    /// <summary>Says which of the two values is set.</summary>
    [ProtoMember(2, IsRequired = true)] public enClientAttType iType { get; set; }
    /// <summary>
    /// Zero isn't written, so a missing value means 0 and not "no change": enClientAtt_HP with the
    /// int type and no value sets the hit points to 0. Only iType tells which of the two to read.
    /// </summary>
    [ProtoMember(3)] public int iIntValue { get; set; }
    [ProtoMember(4)] public float floatValue { get; set; }
}

/// <summary>What changed on an entity. The kinds of HP_Damage carry the new hit points and say how the hit went.</summary>
public enum enClientAtt
{
    enClientAtt_Begin = 0,
    enClientAtt_Speed = 1,
    enClientAtt_BulletResume = 2,
    enClientAtt_BanMove = 3,
    enClientAtt_HP = 4,
    enClientAtt_Assistant = 5,
    enClientAtt_InVisible = 6,
    enClientAtt_MaxHP = 7,
    enClientAtt_Level = 8,
    enClientAtt_Side = 9,
    enClientAtt_BulletMaxDistance = 10,
    enClientAtt_BulletDamage = 11,
    enClientAtt_SpeedAdd = 12,
    enClientAtt_CurExp = 13,
    /// <summary>0 to 100.</summary>
    enClientAtt_CurAnger = 14,
    /// <summary>
    /// The value is what remains, not what was lost: a critical hit of 120 on 500 hit points sends
    /// 380.
    /// </summary>
    enClientAtt_HP_Damage_Crit = 15,
    enClientAtt_HP_Damage_Self = 16,
    enClientAtt_HP_Damage_MustKnock = 17,
    enClientAtt_HP_Damage_Dodge = 18,
    enClientAtt_HP_Damage_KNOCK = 19,
    /// <summary>1 while the entity moves on in the pause of a skill.</summary>
    enClientAtt_IGNORE_TIMESCALE = 20,
    /// <summary>
    /// The kinds of HP_Damage don't fill the range from 15 to 30: enClientAtt_IGNORE_TIMESCALE sits
    /// at 20. A plain range test would take it for a hit.
    /// </summary>
    enClientAtt_HP_Damage_Max = 30,
}

public enum enClientAttType
{
    enClientAtt_Int = 0,
    enClientAtt_Float = 1,
}

/// <summary>
/// Brings the gain together with the current level and experience, so a receiver can show the one
/// and store the others without knowing how much each level takes.
/// </summary>
[ProtoContract]
public sealed class CMD_ADD_EXP_SC : Extensible
{
    [ProtoMember(1, IsRequired = true)] public int entityHandle { get; set; }
    [ProtoMember(2, IsRequired = true)] public int iAddExp { get; set; }
    [ProtoMember(3, IsRequired = true)] public bool bLevelChg { get; set; }
    [ProtoMember(4, IsRequired = true)] public int iCurLevel { get; set; }
    [ProtoMember(5, IsRequired = true)] public int iCurExp { get; set; }
}

[ProtoContract]
public sealed class CMD_DROP_LEVEL_SC : Extensible
{
    [ProtoMember(1, IsRequired = true)] public int entityHandle { get; set; }
    [ProtoMember(2, IsRequired = true)] public int iCurLevel { get; set; }
    [ProtoMember(3, IsRequired = true)] public int iCurExp { get; set; }
}

[ProtoContract]
public sealed class CMD_PROP_UPGRADE_NOTICE_CHOOSE_CS : Extensible;

[ProtoContract]
public sealed class CMD_PROP_UPGRADE_NOTICE_CHOOSE_SC : Extensible
{
    [ProtoMember(1)] public List<UpGradeUnit> szUpGradeList { get; } = [];
}

[ProtoContract]
public sealed class CMD_PROP_UPGRADE_CHOOSE_CS : Extensible
{
    [ProtoMember(1, IsRequired = true)] public int iChooseId { get; set; }
}

[ProtoContract]
public sealed class CMD_PROP_UPGRADE_CHOOSE_SC : Extensible
{
    [ProtoMember(1, IsRequired = true)] public int iResult { get; set; }
    [ProtoMember(2, IsRequired = true)] public int iChooseId { get; set; }
}

[ProtoContract]
public sealed class UpGradeUnit : Extensible
{
    [ProtoMember(1, IsRequired = true)] public int iUpgradeId { get; set; }
    /// <summary>How often it was chosen before.</summary>
    [ProtoMember(2, IsRequired = true)] public int iLv { get; set; }
}

/// <summary>
/// Begins at 1, so an unset value of 0 is none of these.
/// </summary>
public enum emSecondPropType
{
    emSecondPropType_STR = 1,
    emSecondPropType_AGI = 2,
    emSecondPropType_INT = 3,
}

/// <summary>
/// The state is required, so a return to enLiveState_NULL is sent as an explicit 0.
/// </summary>
[ProtoContract]
public sealed class CMD_LIVESTATE_CHG_SC : Extensible
{
    [ProtoMember(1, IsRequired = true)] public int entityHandle { get; set; }
    [ProtoMember(2, IsRequired = true)] public enLiveState iLiveState { get; set; }
}

/// <summary>How long a tank has stayed alive.</summary>
public enum enLiveState
{
    enLiveState_NULL = 0,
    enLiveState_Green = 1,
    enLiveState_Blue = 2,
    enLiveState_Red = 3,
}
