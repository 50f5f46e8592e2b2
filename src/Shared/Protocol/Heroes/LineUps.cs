using ProtoBuf;

namespace Pimm.Shared.Protocol;

[ProtoContract]
public sealed class CMD_SAVE_COMMANDER_TANK_CS : Extensible
{
    [ProtoMember(1)] public List<TankInfoCommander> lstTankListCommander { get; } = [];
    [ProtoMember(2)] public enSaveCommanderType iCommanderType { get; set; }
}

[ProtoContract]
public sealed class CMD_SAVE_COMMANDER_TANK_SC : Extensible
{
    [ProtoMember(1, IsRequired = true)] public int iResult { get; set; }
    [ProtoMember(2)] public List<TankInfoCommander> lstTankListCommander { get; } = [];
    [ProtoMember(3)] public enSaveCommanderType iCommanderType { get; set; }
}

/// <summary>A place in a line-up.</summary>
[ProtoContract]
public sealed class TankInfoCommander : Extensible
{
    /// <summary>0 when the place is empty.</summary>
    [ProtoMember(1, IsRequired = true)] public int iTankID { get; set; }
    [ProtoMember(2)] public int iFightValue { get; set; }
    [ProtoMember(3)] public int iTankUUID { get; set; }
}

[ProtoContract]
public sealed class stTankInfoCommanderCollection : Extensible
{
    [ProtoMember(1)] public List<TankInfoCommander> lstTankListCommanderEx { get; } = [];
}

[ProtoContract]
public sealed class TankInfoCommanderList : Extensible
{
    [ProtoMember(1, IsRequired = true)] public TankInfoCommander? lstCommander { get; set; }
}

public enum enSaveCommanderType
{
    enSaveCommanderType_Normal = 0,
    enSaveCommanderType_Arena = 1,
    enSaveCommanderType_Arena_Attack = 2,
    enSaveCommanderType_TeamBoss = 3,
    /// <summary>The first of the further line-ups.</summary>
    enSaveCommanderType_baseCircleArray = 4,
    enSaveCommanderType_ExoticBoss_B = 5,
}
