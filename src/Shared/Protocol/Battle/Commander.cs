using ProtoBuf;

namespace Pimm.Shared.Protocol;

[ProtoContract]
public sealed class CMD_USE_COMMANDER_TANK_CS : Extensible
{
    [ProtoMember(1, IsRequired = true)] public TankInfoCommander? tankCommander { get; set; }
    [ProtoMember(2, IsRequired = true)] public PBVector3? tankPos { get; set; }
    /// <summary>Place of the card in the hand.</summary>
    [ProtoMember(3)] public int iIndex { get; set; }
}

[ProtoContract]
public sealed class CMD_USE_COMMANDER_TANK_SC : Extensible
{
    [ProtoMember(1, IsRequired = true)] public int iResult { get; set; }
    [ProtoMember(2, IsRequired = true)] public TankInfoCommander? tankCommander { get; set; }
    [ProtoMember(3)] public TankInfoCommander? nextTankCommander { get; set; }
    [ProtoMember(4)] public int iEnergy { get; set; }
    [ProtoMember(5)] public int iIndex { get; set; }
    /// <summary>The hand; empty: the next card takes the place of the one played.</summary>
    [ProtoMember(6)] public List<TankInfoCommander> lstReadyTank { get; } = [];
}

[ProtoContract]
public sealed class CMD_NOTIFY_COMMANDER_DOUBLE_ENERGY_SC : Extensible
{
    /// <summary>Milliseconds for one point.</summary>
    [ProtoMember(1, IsRequired = true)] public int iResumeTimeForEnergy { get; set; }
}

[ProtoContract]
public sealed class CMD_NOTIFY_COMMANDER_OVERTIME_SC : Extensible
{
    /// <summary>Seconds.</summary>
    [ProtoMember(1, IsRequired = true)] public int iOvertimeDuration { get; set; }
}

[ProtoContract]
public sealed class CMD_TANK_GAMECTRL_CS : Extensible
{
    [ProtoMember(1)] public bool bAutoUseBigSkill { get; set; }
    [ProtoMember(2)] public bool bDoubleGameSpeed { get; set; }
    [ProtoMember(3)] public bool bSkipBattle { get; set; }
}

[ProtoContract]
public sealed class CMD_TANK_GAMECTRL_SC : Extensible
{
    [ProtoMember(1, IsRequired = true)] public int iResult { get; set; }
    [ProtoMember(2)] public bool bAutoUseBigSkill { get; set; }
    [ProtoMember(3)] public bool bDoubleGameSpeed { get; set; }
    [ProtoMember(4)] public bool bSkipBattle { get; set; }
}

[ProtoContract]
public sealed class CMD_CHANGE_TANK_IN_BATTLE_CS : Extensible
{
    /// <summary>The hero to revive with.</summary>
    [ProtoMember(1, IsRequired = true)] public int iTankID { get; set; }
}

[ProtoContract]
public sealed class CMD_CHANGE_TANK_IN_BATTLE_SC : Extensible
{
    [ProtoMember(1, IsRequired = true)] public int iTankID { get; set; }
    [ProtoMember(2, IsRequired = true)] public int iResult { get; set; }
}

[ProtoContract]
public sealed class Fixbuilding : Extensible
{
    [ProtoMember(1, IsRequired = true)] public RoomSide iSide { get; set; }
    [ProtoMember(2, IsRequired = true)] public int iCount { get; set; }
}

public enum emCardType
{
    emCardTypeNearSingle = 0,
    emCardTypeNearMultiple = 1,
    emCardTypeFarSingle = 2,
    emCardTypeFarMultiple = 3,
    emCardTypeAirArmySingle = 4,
    emCardTypeAirArmyMultiple = 5,
    emCardTypeSkillCard = 6,
    emCardTypeBuildingCard = 7,
    emCardTypeFullScreenBuilding = 8,
}
