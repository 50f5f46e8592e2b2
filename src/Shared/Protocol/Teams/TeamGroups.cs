using System.ComponentModel;
using ProtoBuf;

namespace Pimm.Shared.Protocol;

[ProtoContract]
public sealed class CMD_TEAM_GET_GROUPLIST_CS : Extensible
{
    [ProtoMember(1, IsRequired = true)] public string strTeamUUID { get; set; } = "";
}

[ProtoContract]
public sealed class CMD_TEAM_GET_GROUPLIST_SC : Extensible
{
    [ProtoMember(1, IsRequired = true)] public int iResult { get; set; }
    [ProtoMember(2)] public List<TeamGroup> stTeamGroup { get; } = [];
}

[ProtoContract]
public sealed class CMD_TEAM_GROUP_INVITE_CS : Extensible
{
    [ProtoMember(1, IsRequired = true)] public string strUUID { get; set; } = "";
    [ProtoMember(2, IsRequired = true)] public string strTeamUUID { get; set; } = "";
    [ProtoMember(3, IsRequired = true)] public string strGroupUUID { get; set; } = "";
}

[ProtoContract]
public sealed class CMD_TEAM_NOTIFY_GROUP_INVITE_SC : Extensible
{
    [ProtoMember(1, IsRequired = true)] public string strInviteUUID { get; set; } = "";
    [ProtoMember(2, IsRequired = true)] public string strInviteName { get; set; } = "";
    [ProtoMember(3, IsRequired = true)] public string strGroupUUID { get; set; } = "";
    [ProtoMember(4, IsRequired = true)] public string strTeamUUID { get; set; } = "";
    [ProtoMember(10, IsRequired = true)] public int iTeamSegment { get; set; }
    [ProtoMember(11, IsRequired = true)] public int iHeadID { get; set; }
}

[ProtoContract]
public sealed class CMD_TEAM_GROUP_INVITE_ANSWER_CS : Extensible
{
    [ProtoMember(1, IsRequired = true)] public string strInviteUUID { get; set; } = "";
    [ProtoMember(2, IsRequired = true)] public string strInviteName { get; set; } = "";
    [ProtoMember(3, IsRequired = true)] public string strGoupUUID { get; set; } = "";
    [ProtoMember(4, IsRequired = true)] public string strTeamUUID { get; set; } = "";
}

[ProtoContract]
public sealed class CMD_TEAM_GROUP_INVITE_ANSWER_SC : Extensible
{
    [ProtoMember(1, IsRequired = true)] public int iResult { get; set; }
    [ProtoMember(2, IsRequired = true)] public string strPlayerName { get; set; } = "";
    [ProtoMember(3, IsRequired = true)] public string strTeamUUID { get; set; } = "";
}

[ProtoContract]
public sealed class CMD_TEAM_GROUP_FORCE_LEAVE_CS : Extensible
{
    [ProtoMember(1, IsRequired = true)] public string strGroupUUID { get; set; } = "";
    [ProtoMember(2, IsRequired = true)] public string strPlayerUUID { get; set; } = "";
    [ProtoMember(3, IsRequired = true)] public string strTeamUUID { get; set; } = "";
}

[ProtoContract]
public sealed class CMD_TEAM_GROUP_FORCE_LEAVE_SC : Extensible
{
    [ProtoMember(1, IsRequired = true)] public int iResult { get; set; }
}

[ProtoContract]
public sealed class CMD_TEAM_GROUP_LEAVE_CS : Extensible
{
    [ProtoMember(1, IsRequired = true)] public string strGroupUUID { get; set; } = "";
    [ProtoMember(2, IsRequired = true)] public string strTeamUUID { get; set; } = "";
}

[ProtoContract]
public sealed class CMD_TEAM_GROUP_LEAVE_SC : Extensible
{
    [ProtoMember(1, IsRequired = true)] public int iResult { get; set; }
}

[ProtoContract]
public sealed class CMD_TEAM_GROUP_CHG_SC : Extensible
{
    [ProtoMember(1, IsRequired = true)] public int iResult { get; set; }
    [ProtoMember(2), DefaultValue("")] public string strGroupID { get; set; } = "";
    [ProtoMember(3)] public TeamGroupMember? groupMember { get; set; }
    [ProtoMember(4)] public bool isAdd { get; set; }
}

[ProtoContract]
public sealed class CMD_TEAM_GET_INVITELIST_CS : Extensible
{
    [ProtoMember(1, IsRequired = true)] public string strTeamUUID { get; set; } = "";
    [ProtoMember(2, IsRequired = true)] public string strGroupUUID { get; set; } = "";
}

[ProtoContract]
public sealed class CMD_TEAM_GET_INVITELIST_SC : Extensible
{
    [ProtoMember(1, IsRequired = true)] public int iResult { get; set; }
    [ProtoMember(3)] public List<TeamMember> szMemberList { get; } = [];
}

[ProtoContract]
public sealed class TeamGroup : Extensible
{
    [ProtoMember(1, IsRequired = true)] public string strGroupID { get; set; } = "";
    [ProtoMember(2, IsRequired = true)] public string strDirectorUUID { get; set; } = "";
    [ProtoMember(3, IsRequired = true)] public string strDirectorName { get; set; } = "";
    [ProtoMember(4, IsRequired = true)] public int iChampionshipTime { get; set; }
    [ProtoMember(5)] public List<TeamGroupMember> stTeamGroupMember { get; } = [];
    [ProtoMember(6, IsRequired = true)] public bool bIsChampionship { get; set; }
}

[ProtoContract]
public sealed class TeamGroupMember : Extensible
{
    [ProtoMember(1, IsRequired = true)] public string strUUID { get; set; } = "";
    [ProtoMember(2, IsRequired = true)] public string strName { get; set; } = "";
    [ProtoMember(3, IsRequired = true)] public int iHeadID { get; set; }
    [ProtoMember(4, IsRequired = true)] public int iState { get; set; }
}
