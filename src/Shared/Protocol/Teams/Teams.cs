using System.ComponentModel;
using ProtoBuf;

namespace Pimm.Shared.Protocol;

[ProtoContract]
public sealed class CMD_GET_TEAMLIST_CS : Extensible
{
    [ProtoMember(1, IsRequired = true)] public int iPageIndex { get; set; }
}

[ProtoContract]
public sealed class CMD_GET_TEAMLIST_SC : Extensible
{
    [ProtoMember(1, IsRequired = true)] public int iResult { get; set; }
    [ProtoMember(2)] public int iPageIndex { get; set; }
    [ProtoMember(3)] public List<TeamListInfo> szTeamList { get; } = [];
    [ProtoMember(4)] public int iTotalPageNum { get; set; }
}

[ProtoContract]
public sealed class CMD_TEAM_SEARCH_CS : Extensible
{
    [ProtoMember(1, IsRequired = true)] public string strTeamName { get; set; } = "";
}

[ProtoContract]
public sealed class CMD_TEAM_SEARCH_SC : Extensible
{
    [ProtoMember(1, IsRequired = true)] public int iResult { get; set; }
    [ProtoMember(2)] public TeamListInfo? szTeamInfo { get; set; }
    [ProtoMember(3)] public List<TeamListInfo> lstTeamInfo { get; } = [];
}

[ProtoContract]
public sealed class CMD_CREATE_TEAM_CS : Extensible
{
    [ProtoMember(1, IsRequired = true)] public string strTeamName { get; set; } = "";
    [ProtoMember(2, IsRequired = true)] public int iTeamFlagID { get; set; }
    [ProtoMember(3, IsRequired = true)] public string strTeamNotice { get; set; } = "";
    [ProtoMember(4)] public em_team_type iTeamType { get; set; }
    [ProtoMember(5)] public int iTeamCupNumMin { get; set; }
}

[ProtoContract]
public sealed class CMD_CREATE_TEAM_SC : Extensible
{
    [ProtoMember(1, IsRequired = true)] public int iResult { get; set; }
    [ProtoMember(2)] public TeamInfo? stTeamInfo { get; set; }
}

[ProtoContract]
public sealed class CMD_REQ_JOIN_TEAM_CS : Extensible
{
    [ProtoMember(1, IsRequired = true)] public string strTeamUUID { get; set; } = "";
    [ProtoMember(2)] public em_team_type iTeamType { get; set; }
    [ProtoMember(3)] public int iTeamCumNumMin { get; set; }
}

[ProtoContract]
public sealed class CMD_REQ_JOIN_TEAM_SC : Extensible
{
    [ProtoMember(1, IsRequired = true)] public int iResult { get; set; }
}

[ProtoContract]
public sealed class CMD_QUIT_TEAM_CS : Extensible
{
    [ProtoMember(1, IsRequired = true)] public string strTeamUUID { get; set; } = "";
}

[ProtoContract]
public sealed class CMD_QUIT_TEAM_SC : Extensible
{
    [ProtoMember(1, IsRequired = true)] public int iResult { get; set; }
}

[ProtoContract]
public sealed class CMD_Notify_TEAM_CANCEL_SC : Extensible
{
    [ProtoMember(1, IsRequired = true)] public string strTeamUUID { get; set; } = "";
}

[ProtoContract]
public sealed class CMD_TEAM_JOIN_TEAM_NOTICE_SC : Extensible
{
    [ProtoMember(1, IsRequired = true)] public int iResult { get; set; }
    [ProtoMember(2, IsRequired = true)] public string strTeamUUID { get; set; } = "";
    [ProtoMember(3, IsRequired = true)] public string strTeamName { get; set; } = "";
}

[ProtoContract]
public sealed class CMD_TEAM_LOGIN_CS : Extensible;

[ProtoContract]
public sealed class CMD_TEAM_LOGIN_SC : Extensible
{
    [ProtoMember(1, IsRequired = true)] public int iResult { get; set; }
    [ProtoMember(2), DefaultValue("")] public string strTeamUUID { get; set; } = "";
    [ProtoMember(3)] public TeamMemberRight iRight { get; set; }
    [ProtoMember(4), DefaultValue("")] public string strTeamName { get; set; } = "";
}

[ProtoContract]
public sealed class CMD_TEAM_QUEUE_UUID_CS : Extensible
{
    [ProtoMember(1, IsRequired = true)] public string strPlayerUUID { get; set; } = "";
    [ProtoMember(2, IsRequired = true)] public enFightTeamOperation iOperaID { get; set; }
}

[ProtoContract]
public sealed class CMD_TEAM_QUEUE_UUID_SC : Extensible
{
    [ProtoMember(1, IsRequired = true)] public int iResult { get; set; }
    [ProtoMember(2), DefaultValue("")] public string strFightTeamUUID { get; set; } = "";
    [ProtoMember(3), DefaultValue("")] public string strFightTeamName { get; set; } = "";
    [ProtoMember(4), DefaultValue("")] public string strReqUUID { get; set; } = "";
    [ProtoMember(5)] public enFightTeamOperation iOperaID { get; set; }
}

[ProtoContract]
public sealed class CMD_TEAM_HONOR_QUEUE_CS : Extensible
{
    /// <summary>Empty for the player's own team.</summary>
    [ProtoMember(120), DefaultValue("")] public string strTeamUUID { get; set; } = "";
}

[ProtoContract]
public sealed class CMD_TEAM_HONOR_QUEUE_SC : Extensible
{
    [ProtoMember(1, IsRequired = true)] public int iResult { get; set; }
    [ProtoMember(2)] public List<HonorList> szHonorList { get; } = [];
}

[ProtoContract]
public sealed class TeamListInfo : Extensible
{
    [ProtoMember(1, IsRequired = true)] public string strTeamUUID { get; set; } = "";
    [ProtoMember(2, IsRequired = true)] public string strTeamName { get; set; } = "";
    [ProtoMember(3, IsRequired = true)] public int iSeasonCupNum { get; set; }
    [ProtoMember(4, IsRequired = true)] public int iTeamMemberCount { get; set; }
    [ProtoMember(5, IsRequired = true)] public int iTeamFlagID { get; set; }
    [ProtoMember(6, IsRequired = true)] public int iTeamMaxMemberCount { get; set; }
    [ProtoMember(7)] public int iApplyTime { get; set; }
    [ProtoMember(8)] public em_team_type iTeamType { get; set; }
    [ProtoMember(9)] public int iTeamCupNumMin { get; set; }
}

[ProtoContract]
public sealed class HonorList : Extensible
{
    [ProtoMember(1, IsRequired = true)] public int iSeasonID { get; set; }
    [ProtoMember(2, IsRequired = true)] public int iHonorLevel { get; set; }
}

/// <summary>Who may join a team.</summary>
public enum em_team_type
{
    em_team_type_open = 0,
    em_team_type_close = 1,
    /// <summary>Whoever has enough cups.</summary>
    em_team_type_aprove = 2,
}

public enum enFightTeamOperation
{
    enFightTeamOperation_OpenPlayerInfo = 1,
    enFightTeamOperation_OpenFightTeam = 2,
}

[ProtoContract]
public sealed class AccountTeamInfo : Extensible
{
    [ProtoMember(1), DefaultValue("")] public string strTeamUUID { get; set; } = "";
    [ProtoMember(2), DefaultValue("")] public string strLastTeamUUID { get; set; } = "";
    [ProtoMember(3)] public int iLastTeamCupNum { get; set; }
    [ProtoMember(4), DefaultValue("")] public string strGroupID { get; set; } = "";
}

[ProtoContract]
public sealed class InvitationTeamInfo : Extensible
{
    [ProtoMember(1, IsRequired = true)] public string strUUID { get; set; } = "";
}
