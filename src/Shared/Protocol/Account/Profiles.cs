/*
 * Reads and changes what is known about a player. AccountProfile is the wide record, with phone
 * number, address and real name, and the CM_ messages carry it in both directions. ActorBaseInfo
 * is the narrower view for other players and comes with CMD_QUERY_PLAYERINFO_SC, next to tanks and
 * flags that depend on who asks. CMD_CHG_PLAYERINFO_CS changes five basic values, and the
 * invitation code pair answers a code with awards.
 */
using System.ComponentModel;
using ProtoBuf;

namespace Pimm.Shared.Protocol;

[ProtoContract]
public sealed class CM_QUERY_ACCOUNT_PROFILE_SC : Extensible
{
    [ProtoMember(1, IsRequired = true)] public int iResult { get; set; }
    /// <summary>
    /// Null if the reply brought no profile, so a result can come alone.
    /// </summary>
    [ProtoMember(2)] public AccountProfile? profile { get; set; }
}

[ProtoContract]
public sealed class CM_SET_ACCOUNT_PROFILE_CS : Extensible
{
    /// <summary>
    /// Required but nullable: protobuf-net writes nothing for a null and doesn't complain about a
    /// missing required member when it reads, so a received request may still hold null here.
    /// </summary>
    [ProtoMember(1, IsRequired = true)] public AccountProfile? profile { get; set; }
    /// <summary>Set for a new player, whose login ends with the reply.</summary>
    [ProtoMember(2, IsRequired = true)] public bool bCreate { get; set; }
    /// <summary>The player who invited this one.</summary>
    [ProtoMember(3), DefaultValue("")] public string strSuggester { get; set; } = "";
}

[ProtoContract]
public sealed class CM_SET_ACCOUNT_PROFILE_SC : Extensible
{
    [ProtoMember(1, IsRequired = true)] public int iResult { get; set; }
    [ProtoMember(2)] public AccountProfile? profile { get; set; }
    /// <summary>
    /// Number 3 here but 2 in the request, where 3 is strSuggester. The two messages look alike but
    /// can't be read as one another.
    /// </summary>
    [ProtoMember(3)] public bool bCreate { get; set; }
}

/// <summary>
/// The first five members are written even when zero or empty. The four texts after them cost
/// nothing on the wire while they are empty.
/// </summary>
[ProtoContract]
public sealed class AccountProfile : Extensible
{
    [ProtoMember(1, IsRequired = true)] public string strName { get; set; } = "";
    [ProtoMember(2, IsRequired = true)] public int iHeadId { get; set; }
    [ProtoMember(3, IsRequired = true)] public int iAge { get; set; }
    /// <summary>
    /// A plain int, where ActorBaseInfo and CMD_CHG_PLAYERINFO_CS use enSex. Both have the same
    /// form on the wire, but code that copies between them needs a cast.
    /// </summary>
    [ProtoMember(4, IsRequired = true)] public int iSex { get; set; }
    [ProtoMember(5, IsRequired = true)] public string strSignature { get; set; } = "";
    [ProtoMember(6), DefaultValue("")] public string strPhoneNO { get; set; } = "";
    [ProtoMember(7), DefaultValue("")] public string strAddress { get; set; } = "";
    [ProtoMember(8), DefaultValue("")] public string strRealName { get; set; } = "";
    /// <summary>Country code.</summary>
    [ProtoMember(9), DefaultValue("")] public string strFlag { get; set; } = "";
}

[ProtoContract]
public sealed class CMD_QUERY_PLAYERINFO_CS : Extensible
{
    [ProtoMember(1, IsRequired = true)] public string strUUID { get; set; } = "";
}

/// <summary>
/// Number 660 lies far from the run of 1 to 8. A reader that doesn't know it can still read the
/// rest, since protobuf identifies each field by its number and not by its place.
/// </summary>
[ProtoContract]
public sealed class CMD_QUERY_PLAYERINFO_SC : Extensible
{
    [ProtoMember(1, IsRequired = true)] public int iResult { get; set; }
    /// <summary>
    /// This and actorBaseInfo are left out when null, so both need a check before use, whatever the
    /// lists below hold.
    /// </summary>
    [ProtoMember(2)] public AccountSegment? accountSegmentInfo { get; set; }
    [ProtoMember(3)] public ActorBaseInfo? actorBaseInfo { get; set; }
    /// <summary>The asking player follows this one.</summary>
    [ProtoMember(4)] public bool bIsFollow { get; set; }
    [ProtoMember(5)] public List<TankInfo> szTankList { get; } = [];
    [ProtoMember(6)] public bool bTokenChestValue { get; set; }
    [ProtoMember(7)] public List<TankInfoCommander> lstDefenseTankListCommander { get; } = [];
    [ProtoMember(8)] public List<TankInfoResonate> lstTankResonate { get; } = [];
    /// <summary>This one fights, and the asking player may look on.</summary>
    [ProtoMember(660)] public bool bCanWatch { get; set; }
}

/// <summary>
/// All five values are written each time, zero and empty included, so the message has no way to
/// mark one of them as unchanged. Someone who changes only the name still sends an age, a head and
/// a signature.
/// </summary>
[ProtoContract]
public sealed class CMD_CHG_PLAYERINFO_CS : Extensible
{
    [ProtoMember(1, IsRequired = true)] public int iHeadId { get; set; }
    [ProtoMember(2, IsRequired = true)] public string strName { get; set; } = "";
    [ProtoMember(3, IsRequired = true)] public int iAge { get; set; }
    [ProtoMember(4, IsRequired = true)] public enSex iSex { get; set; }
    [ProtoMember(5, IsRequired = true)] public string strSignature { get; set; } = "";
}

[ProtoContract]
public sealed class CMD_CHG_PLAYERINFO_SC : Extensible
{
    [ProtoMember(1, IsRequired = true)] public int iResult { get; set; }
}

/// <summary>What one player may see of another.</summary>
[ProtoContract]
public sealed class ActorBaseInfo : Extensible
{
    [ProtoMember(1, IsRequired = true)] public string strUUID { get; set; } = "";
    [ProtoMember(2, IsRequired = true)] public string strActorName { get; set; } = "";
    [ProtoMember(3, IsRequired = true)] public enSex iSex { get; set; }
    [ProtoMember(4, IsRequired = true)] public int iAge { get; set; }
    [ProtoMember(5, IsRequired = true)] public string strSignature { get; set; } = "";
    [ProtoMember(6, IsRequired = true)] public int iTeamLike { get; set; }
    /// <summary>Likes received.</summary>
    [ProtoMember(7, IsRequired = true)] public int iAudienceLike { get; set; }
    /// <summary>Players that this one follows.</summary>
    [ProtoMember(8, IsRequired = true)] public int iFollow { get; set; }
    /// <summary>Players who follow this one.</summary>
    [ProtoMember(9, IsRequired = true)] public int iFollower { get; set; }
    [ProtoMember(10, IsRequired = true)] public int iHeadId { get; set; }
    /// <summary>
    /// Number 11 is skipped before this one. If a field with that number arrives, it stays in the
    /// extra data of Extensible.
    /// </summary>
    [ProtoMember(12, IsRequired = true)] public int iGuildName { get; set; }
    [ProtoMember(13, IsRequired = true)] public int iLastLoginSec { get; set; }
    [ProtoMember(14)] public List<string> vecNationalFlag { get; } = [];
    [ProtoMember(15), DefaultValue("")] public string strCountry { get; set; } = "";
}

/// <summary>
/// Male is 0 and so also the value of a member that was never set. The messages here that use this
/// type mark it as required, which puts the 0 on the wire.
/// </summary>
public enum enSex
{
    enSex_Male = 0,
    enSex_Female = 1,
}

[ProtoContract]
public sealed class CMD_SAVE_INVITATIONCODE_CS : Extensible
{
    [ProtoMember(1, IsRequired = true)] public string strCode { get; set; } = "";
}

[ProtoContract]
public sealed class CMD_SAVE_INVITATIONCODE_SC : Extensible
{
    [ProtoMember(1, IsRequired = true)] public int iResult { get; set; }
    /// <summary>
    /// Empty if nothing was awarded, never null, as the list is created with the message.
    /// </summary>
    [ProtoMember(2)] public List<AwardUnit> szAwardList { get; } = [];
}
