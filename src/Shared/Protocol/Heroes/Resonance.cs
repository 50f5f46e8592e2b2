using ProtoBuf;

namespace Pimm.Shared.Protocol;

[ProtoContract]
public sealed class CMD_TANK_RESONATE_CS : Extensible
{
    [ProtoMember(1, IsRequired = true)] public enResonate iCommand { get; set; }
    [ProtoMember(2)] public int iTankUUID { get; set; }
    [ProtoMember(3)] public int iResonateIndex { get; set; }
}

[ProtoContract]
public sealed class CMD_TANK_RESONATE_SC : Extensible
{
    [ProtoMember(1, IsRequired = true)] public int iResult { get; set; }
    [ProtoMember(2)] public AccountAssets? updateAssets { get; set; }
    [ProtoMember(3)] public int iTankUUID { get; set; }
    [ProtoMember(4, IsRequired = true)] public enResonate iCommand { get; set; }
    [ProtoMember(5)] public int iResonateIndex { get; set; }
}

[ProtoContract]
public sealed class TankInfoResonate : Extensible
{
    [ProtoMember(1)] public int iTankUUID { get; set; }
    [ProtoMember(2), Past] public uint iBeginTime { get; set; }
    /// <summary>Seconds until the slot is free again.</summary>
    [ProtoMember(3)] public int iLeftTime { get; set; }
}

public enum enResonate
{
    enResonate_UP = 0,
    enResonate_Down = 1,
    enResonate_Open = 2,
    enResonate_OpenByDiamond = 3,
    /// <summary>Frees a slot that would have to wait.</summary>
    enResonate_ResetLeftTime = 4,
}
