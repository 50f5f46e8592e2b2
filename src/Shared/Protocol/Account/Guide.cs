/*
 * Carries a player's progress through the guide: querying it, reporting steps, skipping it and
 * ending it, plus a query for the functions already open. The types hold data only, and
 * protobuf-net reads and writes them by member number, so a number has to keep its meaning while a
 * name may change. Required members are written even when zero or false. The others are left out
 * at their default and read back as that default.
 */
using ProtoBuf;

namespace Pimm.Shared.Protocol;

[ProtoContract]
public sealed class CMD_FINISH_NEW_GUIDE_SC : Extensible
{
    /// <summary>Seconds.</summary>
    [ProtoMember(1, IsRequired = true)] public int iGameLeftTime { get; set; }
}

[ProtoContract]
public sealed class CMD_GUIDE_STEP_CS : Extensible
{
    [ProtoMember(1, IsRequired = true)] public int iStep { get; set; }
    /// <summary>
    /// The list has no setter, so the serializer adds to the instance made here. An empty list
    /// writes nothing.
    /// </summary>
    [ProtoMember(2)] public List<PBVector3> pointList { get; } = [];
    [ProtoMember(3)] public List<PBVector3> moveTargetList { get; } = [];
}

[ProtoContract]
public sealed class CMD_QUERY_IF_HAVE_GUID_CS : Extensible;

[ProtoContract]
public sealed class CMD_QUERY_IF_HAVE_GUID_SC : Extensible
{
    [ProtoMember(1, IsRequired = true)] public int iResult { get; set; }
    [ProtoMember(2)] public bool bGuidFinish { get; set; }
    [ProtoMember(3)] public bool bInFight { get; set; }
}

[ProtoContract]
public sealed class CMD_REQ_IF_SKIP_GUID_CS : Extensible
{
    [ProtoMember(1, IsRequired = true)] public bool bSkipGuid { get; set; }
}

[ProtoContract]
public sealed class CMD_REQ_IF_SKIP_GUID_SC : Extensible
{
    [ProtoMember(1, IsRequired = true)] public int iResult { get; set; }
    [ProtoMember(2)] public bool bSkipGuid { get; set; }
    [ProtoMember(3)] public bool bCurGuidFinish { get; set; }
    [ProtoMember(4)] public int iTankID { get; set; }
}

[ProtoContract]
public sealed class CMD_UPDATE_GUIDESTEP_CS : Extensible
{
    /// <summary>The bit of the step just finished.</summary>
    [ProtoMember(1, IsRequired = true)] public int iGuideStep { get; set; }
}

/// <summary>
/// The reply carries an addition, not the whole progress: with bits 1 and 4 set (5), an iGuideStep
/// of 2 gives 7.
/// </summary>
[ProtoContract]
public sealed class CMD_UPDATE_GUIDESTEP_SC : Extensible
{
    [ProtoMember(1, IsRequired = true)] public int iResult { get; set; }
    /// <summary>The bits to add to the player's progress.</summary>
    [ProtoMember(2, IsRequired = true)] public int iGuideStep { get; set; }
}

[ProtoContract]
public sealed class CMD_QUERY_FUNC_OPEN_CS : Extensible;

[ProtoContract]
public sealed class CMD_QUERY_FUNC_OPEN_SC : Extensible
{
    [ProtoMember(1, IsRequired = true)] public int iResult { get; set; }
    [ProtoMember(2)] public List<int> iAlreadyOpenList { get; } = [];
}
