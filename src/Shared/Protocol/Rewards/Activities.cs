/*
 * Lists the activities a player can claim from and carries a claim and its answer. A query returns
 * two lists of ClientActivityInfo, login and welfare; a claim then names one activity by iID, and
 * its answer can bring back that activity's new row together with changed assets.
 */
using ProtoBuf;

namespace Pimm.Shared.Protocol;

[ProtoContract]
public sealed class CMD_QUERY_ACTIVITY_CS : Extensible
{
    /// <summary>Seconds from local time to universal time: -28800 in Beijing.</summary>
    [ProtoMember(1, IsRequired = true)] public int iTimeZone { get; set; }
}

[ProtoContract]
public sealed class CMD_QUERY_ACTIVITY_SC : Extensible
{
    [ProtoMember(1)] public List<ClientActivityInfo> szLoginList { get; } = [];
    [ProtoMember(2)] public List<ClientActivityInfo> szWelfareList { get; } = [];
}

[ProtoContract]
public sealed class CMD_GET_ACTIVITY_CS : Extensible
{
    [ProtoMember(1, IsRequired = true)] public int iID { get; set; }
    [ProtoMember(2)] public int iWelFareIndex { get; set; }
}

[ProtoContract]
public sealed class CMD_GET_ACTIVITY_SC : Extensible
{
    [ProtoMember(1, IsRequired = true)] public int iResult { get; set; }
    /// <summary>
    /// Null when the answer brings no assets, so test it before use; the same goes for
    /// activityInfo.
    /// </summary>
    [ProtoMember(2)] public AccountAssets? updateAssets { get; set; }
    [ProtoMember(3)] public ClientActivityInfo? activityInfo { get; set; }
}

[ProtoContract]
public sealed class ClientActivityInfo : Extensible
{
    [ProtoMember(1, IsRequired = true)] public int iID { get; set; }
    /// <summary>
    /// An int rather than an enum, so the compiler doesn't check what is assigned.
    /// </summary>
    [ProtoMember(2, IsRequired = true)] public int iState { get; set; }
    [ProtoMember(3)] public int iCDTime { get; set; }
}

public enum enActivityCircle
{
    enActivityCircle_Day = 0,
    enActivityCircle_Week = 1,
    enActivityCircle_Forever = 2,
}

public enum enActivityState
{
    enActivityState_CanGet = 0,
    enActivityState_Geted = 1,
    enActivityState_CD = 2,
}

public enum enActivityType
{
    enActivityType_Free = 0,
    enActivityType_WelFare = 1,
}
