using ProtoBuf;

namespace Pimm.Shared.Protocol;

[ProtoContract]
public sealed class CMD_DEATH_SC : Extensible
{
    [ProtoMember(1, IsRequired = true)] public int entityHandle { get; set; }
    /// <summary>The tank itself when nobody else did it.</summary>
    [ProtoMember(2)] public int killerHandle { get; set; }
    /// <summary>Seconds.</summary>
    [ProtoMember(4)] public int iReliveTime { get; set; }
    /// <summary>The killer's kills without dying.</summary>
    [ProtoMember(5)] public int iContinueKill { get; set; }
    [ProtoMember(6)] public KillFlag iKillFlag { get; set; }
}

[ProtoContract]
public sealed class CMD_RELIVE_SC : Extensible
{
    [ProtoMember(1, IsRequired = true)] public PlayerBase? playerInfo { get; set; }
    [ProtoMember(2)] public int entityOldHandle { get; set; }
    /// <summary>Another one when the player changed his hero meanwhile.</summary>
    [ProtoMember(3)] public int entityNewHandle { get; set; }
    /// <summary>The tank as the others see it; one, despite the name.</summary>
    [ProtoMember(4)] public PlayerAppear? szPlayerList { get; set; }
}

[ProtoContract]
public sealed class CMD_BECURE_SC : Extensible
{
    [ProtoMember(1, IsRequired = true)] public int hBeCureEntity { get; set; }
    [ProtoMember(2, IsRequired = true)] public int iBeCureHpVal { get; set; }
    [ProtoMember(3, IsRequired = true)] public int iCurHp { get; set; }
}

public enum KillFlag
{
    enKillFlag_FirstBlood = 1,
    enKillFlag_Ace = 2,
    enKillFlag_ShutDown = 3,
}

public enum emDamageType
{
    em_Damage_Normal = 0,
    em_Damage_physical = 1,
    em_Damage_magic = 2,
}

public enum enDamageType
{
    enDamageType_Normal = 0,
    enDamageType_Dodge = 1,
    enDamageType_Knock = 2,
}
