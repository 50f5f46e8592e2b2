using ProtoBuf;

namespace Pimm.Shared.Protocol;

[ProtoContract]
public sealed class CMD_BEGIN_HOLD_SC : Extensible
{
    [ProtoMember(1, IsRequired = true)] public int iFortressID { get; set; }
    [ProtoMember(2, IsRequired = true)] public int entityHandle { get; set; }
}

[ProtoContract]
public sealed class CMD_FINISH_HOLD_SC : Extensible
{
    [ProtoMember(1, IsRequired = true)] public int iFortressID { get; set; }
    [ProtoMember(2, IsRequired = true)] public int entityHandle { get; set; }
    [ProtoMember(3, IsRequired = true)] public RoomSide iSide { get; set; }
}

[ProtoContract]
public sealed class CMD_CANCEL_HOLD_SC : Extensible
{
    [ProtoMember(1, IsRequired = true)] public int iFortressID { get; set; }
}

[ProtoContract]
public sealed class CMD_FORTRESS_NPC_RELIVETIME_SC : Extensible
{
    [ProtoMember(1, IsRequired = true)] public int entityHandle { get; set; }
    [ProtoMember(2, IsRequired = true)] public int fortressId { get; set; }
    /// <summary>Seconds.</summary>
    [ProtoMember(3, IsRequired = true)] public int iReliveTime { get; set; }
}

[ProtoContract]
public sealed class FortressState : Extensible
{
    [ProtoMember(1, IsRequired = true)] public int iFortressID { get; set; }
    [ProtoMember(2, IsRequired = true)] public bool bHolded { get; set; }
    /// <summary>-1 while nobody holds it.</summary>
    [ProtoMember(3, IsRequired = true)] public RoomSide iHoldSide { get; set; }
}

public enum enFortress
{
    enFortress_A = 0,
    enFortress_B = 1,
    enFortress_C = 2,
}
