/*
 * Defines the protobuf-net messages for championships: listing them, showing one in detail,
 * creating one, attending, being called to a fight, and its result. List and detail answers share
 * ChampionshipUnit, and people appear as FightActor, directly or inside ChampionshipDetailUnit.
 * Several requests name no match, so whoever handles them must know it from state held elsewhere.
 * Only the member numbers go over the wire, not the C# names, so a rename leaves the bytes alone
 * but a new number does not.
 */
using System.ComponentModel;
using ProtoBuf;

namespace Pimm.Shared.Protocol;

[ProtoContract]
public sealed class CMD_CHAMPIONSHIP_QUERY_LIST_CS : Extensible
{
    [ProtoMember(1, IsRequired = true)] public int iQueryTyep { get; set; }
    [ProtoMember(2, IsRequired = true)] public int iReqPage { get; set; }
    /// <summary>
    /// The initial value and DefaultValue must stay equal: -1 is left out when writing, and a
    /// reader gets it back only from the initializer. An ID of 0 differs from the default and is
    /// written.
    /// </summary>
    [ProtoMember(3), DefaultValue(-1)] public int iQueryID { get; set; } = -1;
}

[ProtoContract]
public sealed class CMD_CHAMPIONSHIP_QUERY_LIST_SC : Extensible
{
    [ProtoMember(1, IsRequired = true)] public int iResult { get; set; }
    /// <summary>
    /// Repeats the page asked for, so that an answer can be matched to its request when several are
    /// under way.
    /// </summary>
    [ProtoMember(2, IsRequired = true)] public int iReqPage { get; set; }
    [ProtoMember(3, IsRequired = true)] public int iTatolPage { get; set; }
    [ProtoMember(4)] public List<ChampionshipUnit> szList { get; } = [];
}

/// <summary>
/// With bDeclines false nothing is written, so plain attendance is an empty message. It carries no
/// match or team either; the receiver has to find those by the sender.
/// </summary>
[ProtoContract]
public sealed class CMD_CHAMPIONSHIP_CLICK_ATTEND_CS : Extensible
{
    /// <summary>The player doesn't come, so nobody need wait for him.</summary>
    [ProtoMember(780)] public bool bDeclines { get; set; }
}

/// <summary>
/// IsRequired has the numbers, strings and bPrepare written even at 0 or false, so a zero score or
/// rank is really on the wire. The two lists are not: when empty they leave no trace.
/// </summary>
[ProtoContract]
public sealed class CMD_CHAMPIONSHIP_CLICK_ATTEND_SC : Extensible
{
    [ProtoMember(1, IsRequired = true)] public int iFailTimes { get; set; }
    [ProtoMember(2, IsRequired = true)] public int iRemaindTeam { get; set; }
    [ProtoMember(3, IsRequired = true)] public int iCurRank { get; set; }
    [ProtoMember(4, IsRequired = true)] public int iScore { get; set; }
    [ProtoMember(5)] public List<AwardUnit> awardList { get; } = [];
    [ProtoMember(6)] public List<FightActor> szActorList { get; } = [];
    /// <summary>
    /// The numbers go from 6 to 8. Closing the gap would shift the fields after it and make
    /// existing peers misread them.
    /// </summary>
    [ProtoMember(8, IsRequired = true)] public string strMatchId { get; set; } = "";
    [ProtoMember(9, IsRequired = true)] public int iId { get; set; }
    [ProtoMember(10, IsRequired = true)] public string strTeamId { get; set; } = "";
    [ProtoMember(11, IsRequired = true)] public string strLeaderUUID { get; set; } = "";
    [ProtoMember(12, IsRequired = true)] public bool bPrepare { get; set; }
    [ProtoMember(13, IsRequired = true)] public int iRemaindSec { get; set; }
}

[ProtoContract]
public sealed class CMD_CHAMPIONSHIP_QUERY_DETAIL_CS : Extensible
{
    [ProtoMember(1, IsRequired = true)] public string strMatchId { get; set; } = "";
    /// <summary>
    /// Has number 3, with 2 left free; the number, not the position in the class, is what the
    /// receiver goes by.
    /// </summary>
    [ProtoMember(3, IsRequired = true)] public int iCurPage { get; set; }
}

[ProtoContract]
public sealed class CMD_CHAMPIONSHIP_QUERY_DETAIL_SC : Extensible
{
    [ProtoMember(1, IsRequired = true)] public string strMatchId { get; set; } = "";
    [ProtoMember(2, IsRequired = true)] public int iId { get; set; }
    [ProtoMember(3, IsRequired = true)] public int iCurTeamCount { get; set; }
    [ProtoMember(4, IsRequired = true)] public int iCurPage { get; set; }
    [ProtoMember(5, IsRequired = true)] public int iTotalPage { get; set; }
    [ProtoMember(6)] public List<ChampionshipDetailUnit> szList { get; } = [];
    /// <summary>
    /// IsRequired doesn't keep this from being null: protobuf-net writes nothing for a null
    /// reference and doesn't complain on reading when the field is absent. Check it before use, as
    /// with createrInfo.
    /// </summary>
    [ProtoMember(7, IsRequired = true)] public ChampionshipUnit? csUnit { get; set; }
    [ProtoMember(8, IsRequired = true)] public int iQueryType { get; set; }
    [ProtoMember(9)] public int iRoomID { get; set; }
    /// <summary>
    /// A plain int that is left out at 0, and enChampionshipType has no member for 0, so an unset
    /// type matches none of its names.
    /// </summary>
    [ProtoMember(10)] public int iType { get; set; }
    [ProtoMember(11)] public FightActor? createrInfo { get; set; }
    [ProtoMember(12), DefaultValue("")] public string strDescribe { get; set; } = "";
    [ProtoMember(13), DefaultValue("")] public string strName { get; set; } = "";
    [ProtoMember(14), DefaultValue(""), Secret] public string strKey { get; set; } = "";
    /// <summary>
    /// Tells whether there is a key independently of strKey, so the two have to be set separately;
    /// nothing here derives one from the other.
    /// </summary>
    [ProtoMember(15)] public bool bHaveKey { get; set; }
}

/// <summary>
/// Has no members, so an ordinary instance is zero bytes long; the message type alone is the
/// request.
/// </summary>
[ProtoContract]
public sealed class CMD_CHAMPIONSHIP_CLICK_START_CS : Extensible;

[ProtoContract]
public sealed class CMD_CHAMPIONSHIP_INVITE_CS : Extensible;

/// <summary>
/// Serves both as the call to a fight and as its withdrawal, so look at the flags first. Both false
/// is a call; bIsOver alone means that the others have begun; bIsOver with bNobodyCame means that
/// the group is out. The four required members are written in all three cases.
/// </summary>
[ProtoContract]
public sealed class CMD_CHAMPIONSHIP_INVITE_SC : Extensible
{
    [ProtoMember(1, IsRequired = true)] public string strMatchId { get; set; } = "";
    [ProtoMember(2, IsRequired = true)] public int iHeadId { get; set; }
    [ProtoMember(3, IsRequired = true)] public string strActorName { get; set; } = "";
    [ProtoMember(4, IsRequired = true)] public int iTeamSegment { get; set; }

    /// <summary>The others have begun, so the call no longer counts.</summary>
    [ProtoMember(630)] public bool bIsOver { get; set; }

    /// <summary>With that: nobody of the group has come in time, so it is out.</summary>
    [ProtoMember(781)] public bool bNobodyCame { get; set; }
}

/// <summary>
/// The required score and rank are written even when bIsAgain is true, so test that flag before
/// taking them as the outcome of a finished battle.
/// </summary>
[ProtoContract]
public sealed class CMD_CHAMPIONSHIP_RESULT_SC : Extensible
{
    [ProtoMember(1, IsRequired = true)] public int iResult { get; set; }
    [ProtoMember(2, IsRequired = true)] public int iCurScore { get; set; }
    [ProtoMember(3, IsRequired = true)] public int iCurRank { get; set; }
    [ProtoMember(4, IsRequired = true)] public int iId { get; set; }

    /// <summary>The battle broke off, and is fought again.</summary>
    [ProtoMember(631)] public bool bIsAgain { get; set; }
}

[ProtoContract]
public sealed class CMD_CHAMPIONSHIP_CHG_TANK_CS : Extensible
{
    [ProtoMember(1, IsRequired = true)] public string strMatchId { get; set; } = "";
    [ProtoMember(2, IsRequired = true)] public string strTeamId { get; set; } = "";
    [ProtoMember(3, IsRequired = true)] public int iTankId { get; set; }
}

[ProtoContract]
public sealed class CMD_CREATE_CUSTOMER_CHAMPIONSHIP_CS : Extensible
{
    [ProtoMember(1, IsRequired = true)] public string strName { get; set; } = "";
    [ProtoMember(2, IsRequired = true)] public string strDescribe { get; set; } = "";
    [ProtoMember(3, IsRequired = true), Secret] public string strKey { get; set; } = "";
    [ProtoMember(4, IsRequired = true)] public int iId { get; set; }
}

/// <summary>
/// The room ID and scale appear only here, not in the request, so the creator learns them from this
/// answer. As all members are required, a failed creation carries them too; look at iResult first.
/// </summary>
[ProtoContract]
public sealed class CMD_CREATE_CUSTOMER_CHAMPIONSHIP_SC : Extensible
{
    [ProtoMember(1, IsRequired = true)] public int iResult { get; set; }
    [ProtoMember(2, IsRequired = true)] public string strName { get; set; } = "";
    [ProtoMember(3, IsRequired = true)] public int iScale { get; set; }
    [ProtoMember(4, IsRequired = true)] public int iRoomId { get; set; }
    [ProtoMember(5, IsRequired = true), Secret] public string strKey { get; set; } = "";
}

[ProtoContract]
public sealed class ChampionshipUnit : Extensible
{
    [ProtoMember(1, IsRequired = true)] public string strMatchId { get; set; } = "";
    [ProtoMember(2, IsRequired = true)] public int iId { get; set; }
    /// <summary>
    /// A plain int, so the compiler doesn't hold it to the members of an enum; the same goes for
    /// iState in FightActor.
    /// </summary>
    [ProtoMember(3, IsRequired = true)] public int iState { get; set; }
    [ProtoMember(4)] public int iCurGroupCount { get; set; }
    [ProtoMember(5)] public int iRemaindSec { get; set; }
    [ProtoMember(6)] public bool bHaveReport { get; set; }
    [ProtoMember(7)] public int iTotalSec { get; set; }
    /// <summary>
    /// The only 64-bit number among these messages. Storing it in an int, like the other members
    /// ending in Sec, could cut it off.
    /// </summary>
    [ProtoMember(8)] public long iBeginReportSec { get; set; }
    [ProtoMember(9), DefaultValue("")] public string strHaveReportMatchId { get; set; } = "";
    [ProtoMember(10)] public int iType { get; set; }
    /// <summary>
    /// Marked Secret, as are the other strKey members in these messages; keep the attribute when
    /// copying the member to a new type.
    /// </summary>
    [ProtoMember(11), DefaultValue(""), Secret] public string strKey { get; set; } = "";
    [ProtoMember(12)] public bool bHaveKey { get; set; }
    [ProtoMember(13), DefaultValue("")] public string strCreater { get; set; } = "";
    [ProtoMember(14), DefaultValue("")] public string strName { get; set; } = "";
}

[ProtoContract]
public sealed class ChampionshipDetailUnit : Extensible
{
    /// <summary>
    /// Can be null in spite of IsRequired, so a reader going through szList has to check each
    /// entry.
    /// </summary>
    [ProtoMember(1, IsRequired = true)] public FightActor? actorBase { get; set; }
    [ProtoMember(2, IsRequired = true)] public int iScore { get; set; }
}

[ProtoContract]
public sealed class FightActor : Extensible
{
    [ProtoMember(1, IsRequired = true)] public string strActorUUID { get; set; } = "";
    [ProtoMember(2, IsRequired = true)] public int iTankId { get; set; }
    [ProtoMember(3, IsRequired = true)] public string strName { get; set; } = "";
    [ProtoMember(4, IsRequired = true)] public int iSegment { get; set; }
    [ProtoMember(5, IsRequired = true)] public int iState { get; set; }
    [ProtoMember(6, IsRequired = true)] public enSex iSex { get; set; }
    [ProtoMember(7, IsRequired = true)] public int iTeamSegment { get; set; }
    [ProtoMember(8, IsRequired = true)] public int iHeadId { get; set; }
}

/// <summary>
/// Messages carry states as bare ints, so these values must stay as they are; inserting a member in
/// the middle and renumbering would change what existing peers understand.
/// </summary>
public enum enChampionshipState
{
    enState_NULL = 0,
    enState_BeforReport = 1,
    enState_InReport = 2,
    enState_InFight = 3,
    enState_FightOver = 4,
    enState_Dissolve = 5,
}

/// <summary>
/// The values leave gaps and start at 1, so neither count on a run of numbers nor cast a default 0
/// and expect a named type.
/// </summary>
public enum enChampionshipType
{
    enChampionshipType_Official = 1,
    enChampionshipType_Customer = 2,
    enChampionshipType_Self = 10,
}
