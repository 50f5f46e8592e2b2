/*
 * Covers two separate login rewards: the monthly sign-in and the seven-day award. For both, a
 * query returns the progress and the awards come in a message of their own as AwardUnit rows. The
 * monthly state is a count of days, while the seven-day state lists the days taken, so days there
 * can be claimed out of order by number.
 */
using ProtoBuf;

namespace Pimm.Shared.Protocol;

[ProtoContract]
public sealed class CMD_QUERY_SIGNIN_CS : Extensible
{
    /// <summary>0 when only the red dot is asked for.</summary>
    [ProtoMember(1, IsRequired = true)] public int iFrom { get; set; }
}

[ProtoContract]
public sealed class CMD_QUERY_SIGNIN_SC : Extensible
{
    [ProtoMember(1, IsRequired = true)] public int iCurMonth { get; set; }
    /// <summary>Days signed in this month.</summary>
    [ProtoMember(2, IsRequired = true)] public int iAccSignIn { get; set; }
    [ProtoMember(3, IsRequired = true)] public bool bCanGetAward { get; set; }
    /// <summary>
    /// Repeats the iFrom of the query. At 0 it is left out and reads back as 0, which is still the
    /// red-dot case.
    /// </summary>
    [ProtoMember(4)] public int iFrom { get; set; }
}

[ProtoContract]
public sealed class CMD_SIGNIN_GETAWARD_SC : Extensible
{
    [ProtoMember(1)] public List<AwardUnit> szAwadList { get; } = [];
}

[ProtoContract]
public sealed class CMD_QUERY_SEVEN_DAYAWARD_CS : Extensible
{
    [ProtoMember(1, IsRequired = true)] public bool bIsClickQuery { get; set; }
}

[ProtoContract]
public sealed class CMD_QUERY_SEVEN_DAYAWARD_SC : Extensible
{
    [ProtoMember(1, IsRequired = true)] public bool bIsClickQuery { get; set; }
    [ProtoMember(2)] public bool bHaveBtn { get; set; }
    [ProtoMember(3)] public int iHaveLoginDays { get; set; }
    /// <summary>Days whose reward was taken.</summary>
    [ProtoMember(4)] public List<int> szHaveGetAwardList { get; } = [];
}

[ProtoContract]
public sealed class CMD_SEVEN_DAYAWARD_GETAWARD_CS : Extensible
{
    [ProtoMember(1, IsRequired = true)] public int iGetAwardDay { get; set; }
}

[ProtoContract]
public sealed class CMD_SEVEN_DAYAWARD_GETAWARD_SC : Extensible
{
    [ProtoMember(1)] public List<AwardUnit> szAwardList { get; } = [];
}
