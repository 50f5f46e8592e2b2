using System.ComponentModel;
using ProtoBuf;

namespace Pimm.Shared.Protocol;

[ProtoContract]
public sealed class CMD_QUERY_FOLLOW_CS : Extensible
{
    [ProtoMember(1, IsRequired = true)] public RelationType iType { get; set; }
    [ProtoMember(2, IsRequired = true)] public int iPage { get; set; }
}

[ProtoContract]
public sealed class CMD_QUERY_FOLLOW_SC : Extensible
{
    [ProtoMember(1)] public List<NavUnit> szNavList { get; } = [];
    [ProtoMember(2, IsRequired = true)] public RelationType iType { get; set; }
    [ProtoMember(3)] public List<RelationUnit> szList { get; } = [];
    [ProtoMember(4, IsRequired = true)] public int iCurBeginPage { get; set; }
    [ProtoMember(5, IsRequired = true)] public int iTotalPage { get; set; }
}

[ProtoContract]
public sealed class CMD_FOLLOW_CS : Extensible
{
    /// <summary>False: follow no more.</summary>
    [ProtoMember(1, IsRequired = true)] public bool bIsFollow { get; set; }
    [ProtoMember(2, IsRequired = true)] public string strUUID { get; set; } = "";
    /// <summary>The code that he has given to the player: then both follow each other.</summary>
    [ProtoMember(480), DefaultValue("")] public string strCode { get; set; } = "";
}

[ProtoContract]
public sealed class CMD_FOLLOW_SC : Extensible
{
    [ProtoMember(1, IsRequired = true)] public int iResult { get; set; }
}

[ProtoContract]
public sealed class NavUnit : Extensible
{
    [ProtoMember(1, IsRequired = true)] public RelationType iType { get; set; }
    [ProtoMember(2, IsRequired = true)] public int iNum { get; set; }
}

[ProtoContract]
public sealed class RelationUnit : Extensible
{
    [ProtoMember(1, IsRequired = true)] public int iHeadId { get; set; }
    [ProtoMember(2, IsRequired = true)] public string strName { get; set; } = "";
    [ProtoMember(3, IsRequired = true)] public enSex iSex { get; set; }
    [ProtoMember(4, IsRequired = true)] public AccountSegment? accountSegmentInfo { get; set; }
    [ProtoMember(5)] public int iKill { get; set; }
    [ProtoMember(6)] public int iDeath { get; set; }
    [ProtoMember(7, IsRequired = true)] public int iState { get; set; }
    [ProtoMember(8)] public int iFollowCount { get; set; }
    [ProtoMember(9, IsRequired = true)] public string strUUID { get; set; } = "";
    [ProtoMember(10)] public int iRule { get; set; }
}

public enum RelationType
{
    en_RelationType_NULL = 0,
    en_RelationType_Follow = 1,
    en_RelationType_Follower = 2,
    en_RelationType_MutualFollowing = 3,
    en_RelationType_Rival = 4,
    en_RelationType_Member = 5,
}

[ProtoContract]
public sealed class CMD_RED_NOTICE_SC : Extensible
{
    [ProtoMember(1, IsRequired = true)] public int iResult { get; set; }
    /// <summary>Which of the dots are told: 0 all, 1 followed players, 2 followers, 4 rivals.</summary>
    [ProtoMember(2, IsRequired = true)] public int iUpdateType { get; set; }
    [ProtoMember(3)] public bool bNoticeFollow { get; set; }
    [ProtoMember(4)] public bool bNoticeFollower { get; set; }
    [ProtoMember(5)] public bool bNoticeRival { get; set; }
}

public enum ActorState
{
    enActorState_NULL = 0,
    enActorState_ONLINE = 1,
    enActorState_INGAME = 2,
    enActorState_OUTLINE = 3,
    enActorState_INROOM = 4,
}

[ProtoContract]
public sealed class CMD_DO_SHARE_CS : Extensible
{
    [ProtoMember(1, IsRequired = true)] public int iPlatform { get; set; }
}
