using ProtoBuf;

namespace Pimm.Shared.Protocol;

[ProtoContract]
public sealed class CMD_USE_SKILL_CS : Extensible
{
    [ProtoMember(1, IsRequired = true)] public int iSkillID { get; set; }
    [ProtoMember(2)] public PBVector3? pos { get; set; }
    [ProtoMember(3)] public float shootRotation { get; set; }
    [ProtoMember(4)] public int iHandle { get; set; }
}

[ProtoContract]
public sealed class CMD_USE_SKILL_SC : Extensible
{
    [ProtoMember(1, IsRequired = true)] public int iResult { get; set; }
    [ProtoMember(2)] public int iHandle { get; set; }
    [ProtoMember(3)] public int iSkillID { get; set; }
    /// <summary>Milliseconds.</summary>
    [ProtoMember(4)] public int iCDTime { get; set; }
    [ProtoMember(5)] public PBVector3? pos { get; set; }
    /// <summary>Heading of the gun in degrees.</summary>
    [ProtoMember(6)] public float shootRotation { get; set; }
    [ProtoMember(7)] public int iEnergy { get; set; }
}

[ProtoContract]
public sealed class CMD_SKILLCOUNT_CHG_SC : Extensible
{
    [ProtoMember(1)] public List<SkillInfo> szSkillList { get; } = [];
}

[ProtoContract]
public sealed class CMD_SET_TMPSKILL_SC : Extensible
{
    [ProtoMember(1, IsRequired = true)] public int entityHandle { get; set; }
    [ProtoMember(2, IsRequired = true)] public int iIndex { get; set; }
    [ProtoMember(3, IsRequired = true)] public int iTmpSkill { get; set; }
}

[ProtoContract]
public sealed class CMD_USE_TMPSKILL_CS : Extensible
{
    [ProtoMember(1, IsRequired = true)] public int iIndex { get; set; }
}

[ProtoContract]
public sealed class CMD_USE_TMPSKILL_SC : Extensible
{
    [ProtoMember(1, IsRequired = true)] public int iResult { get; set; }
    [ProtoMember(2)] public int entityHandle { get; set; }
    [ProtoMember(3)] public int iIndex { get; set; }
}

[ProtoContract]
public sealed class CMD_COMMONSKILL_CHG_SC : Extensible
{
    [ProtoMember(1, IsRequired = true)] public int iSkillID { get; set; }
    [ProtoMember(2)] public int entityHandle { get; set; }
}

[ProtoContract]
public sealed class CMD_SKILL_CD_CHG_SC : Extensible
{
    [ProtoMember(1)] public List<SKillCDInfo> szChgSkillCDList { get; } = [];
}

[ProtoContract]
public sealed class CMD_REQ_BIGSKILLSTATE_CS : Extensible
{
    [ProtoMember(1, IsRequired = true)] public enBigSkillState iBigSkillState { get; set; }
}

[ProtoContract]
public sealed class CMD_REQ_BIGSKILLSTATE_SC : Extensible
{
    [ProtoMember(1, IsRequired = true)] public int entityHandle { get; set; }
    [ProtoMember(2, IsRequired = true)] public int iResult { get; set; }
    [ProtoMember(3, IsRequired = true)] public enBigSkillState iBigSkillState { get; set; }
}

[ProtoContract]
public sealed class SkillInfo : Extensible
{
    [ProtoMember(1, IsRequired = true)] public int iSkillID { get; set; }
    /// <summary>Uses left.</summary>
    [ProtoMember(2, IsRequired = true)] public int iCount { get; set; }
    /// <summary>Milliseconds.</summary>
    [ProtoMember(3, IsRequired = true)] public int iCDTime { get; set; }
}

[ProtoContract]
public sealed class SKillCDInfo : Extensible
{
    [ProtoMember(1, IsRequired = true)] public int iSkillID { get; set; }
    /// <summary>Milliseconds.</summary>
    [ProtoMember(2, IsRequired = true)] public int iCDTime { get; set; }
}

public enum SkillType
{
    enSkillType_Active = 0,
    enSkillType_Passive = 1,
}

public enum enBigSkillState
{
    /// <summary>Anger below 100.</summary>
    enBigSkillState_NotFull = 0,
    enBigSkillState_Full = 1,
    enBigSkillState_ReadySend = 2,
    enBigSkillState_CancelSend = 3,
}
