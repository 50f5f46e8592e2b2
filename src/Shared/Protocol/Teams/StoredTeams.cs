using System.ComponentModel;
using ProtoBuf;

namespace Pimm.Shared.Protocol;

[ProtoContract]
public sealed class TeamInfoDbData : Extensible
{
    [ProtoMember(1, IsRequired = true)] public string strTeamName { get; set; } = "";
    [ProtoMember(2, IsRequired = true)] public string strTeamNotice { get; set; } = "";
    [ProtoMember(3, IsRequired = true)] public string strTeamUID { get; set; } = "";
    [ProtoMember(4, IsRequired = true)] public string strCreaterUUID { get; set; } = "";
    [ProtoMember(5, IsRequired = true)] public string strCreaterName { get; set; } = "";
    [ProtoMember(6, IsRequired = true)] public int iTeamFlagID { get; set; }
    [ProtoMember(7, IsRequired = true)] public int iCurSeaconCupNum { get; set; }
    [ProtoMember(8, IsRequired = true)] public int iMaxMemberCount { get; set; }
    [ProtoMember(9, IsRequired = true)] public int iTeamCfgID { get; set; }
    [ProtoMember(10, IsRequired = true)] public int iGroupMaxMemberCount { get; set; }
    [ProtoMember(11)] public List<TeamApplyDbData> stApplyList { get; } = [];
    [ProtoMember(12)] public List<TeamGroupDbData> stGroupList { get; } = [];
    [ProtoMember(13)] public List<TeamMemberDbData> stMemberList { get; } = [];
    [ProtoMember(14)] public List<HonorList> stHonorList { get; } = [];
    [ProtoMember(15)] public List<PlayerTeamCapNumDbData> stPlayerLastTeamCapList { get; } = [];
    [ProtoMember(16)] public List<TeamChatMessage> stTeamChatMessageList { get; } = [];
    [ProtoMember(17)] public em_team_type iTeamType { get; set; }
    [ProtoMember(18)] public int iTeamCupNumMin { get; set; }
    [ProtoMember(19)] public int iTeamTotalContribution { get; set; }
    [ProtoMember(20)] public int iTeamMemberContributionClearTime { get; set; }
    [ProtoMember(21)] public int iChestID { get; set; }
    [ProtoMember(22)] public int iChestCrownNum { get; set; }
    [ProtoMember(23)] public int iChestLeftBeginSec { get; set; }
    [ProtoMember(24)] public int iChestLeftEndSec { get; set; }
    [ProtoMember(25)] public int iChestStatus { get; set; }
    [ProtoMember(26), DefaultValue("")] public string strTeamUIDCode { get; set; } = "";
    [ProtoMember(27)] public int iTeamActivity { get; set; }
    [ProtoMember(28)] public List<stBossInfo> lstBossInfo { get; } = [];
    [ProtoMember(29)] public List<stSortInfo> lstSortInfo { get; } = [];
    /// <summary>Until when everything that ends or happens by the clock is done, in seconds since 1970.</summary>
    [ProtoMember(120), Past] public int iSettleTime { get; set; }
    /// <summary>When a neighbour has come in the place of another one last, in seconds since 1970.</summary>
    [ProtoMember(730), Past] public int iRenewTime { get; set; }
}

[ProtoContract]
public sealed class TeamInfoListDbData : Extensible
{
    [ProtoMember(1)] public List<string> strTeamInfoUUID { get; } = [];
}

[ProtoContract]
public sealed class TeamInfoManagerDbData : Extensible
{
    [ProtoMember(1, IsRequired = true)] public int iCurSeason { get; set; }
    [ProtoMember(2)] public List<string> strTeamInfoUUID { get; } = [];
}

[ProtoContract]
public sealed class TeamMemberDbData : Extensible
{
    [ProtoMember(1, IsRequired = true)] public string strUUID { get; set; } = "";
    [ProtoMember(2, IsRequired = true)] public string strName { get; set; } = "";
    [ProtoMember(3, IsRequired = true)] public int iHeadID { get; set; }
    [ProtoMember(4, IsRequired = true)] public TeamMemberRight iRight { get; set; }
    [ProtoMember(5, IsRequired = true)] public bool bDirector { get; set; }
    [ProtoMember(6, IsRequired = true)] public int iCupNum { get; set; }
    [ProtoMember(7, IsRequired = true)] public string strGroupUUID { get; set; } = "";
    [ProtoMember(8, IsRequired = true)] public enSex iSex { get; set; }
    [ProtoMember(9, IsRequired = true)] public int iSegment { get; set; }
    [ProtoMember(10, IsRequired = true)] public int iTeamSegment { get; set; }
    [ProtoMember(11, IsRequired = true)] public int iWeekContribution { get; set; }
    [ProtoMember(12, IsRequired = true)] public int iTotalContribution { get; set; }
    [ProtoMember(13, IsRequired = true)] public int iLoginTime { get; set; }
    [ProtoMember(14, IsRequired = true)] public int iGetCapTime { get; set; }
    [ProtoMember(15, IsRequired = true)] public int iTodayGetCapNum { get; set; }
    [ProtoMember(16), Past] public int iJoinTeamTime { get; set; }
    [ProtoMember(17)] public int iCrownNum { get; set; }
    [ProtoMember(18)] public bool bChestgot { get; set; }
    [ProtoMember(19)] public bool bTokenChestValue { get; set; }
    [ProtoMember(20)] public int iPlayerLevel { get; set; }
    /// <summary>The groups that wait for an answer.</summary>
    [ProtoMember(120)] public List<string> lstInvitation { get; } = [];
    /// <summary>When a neighbour has invited the member last, in seconds since 1970.</summary>
    [ProtoMember(121), Past] public int iInvitedTime { get; set; }
    /// <summary>The group whose leader has invited the member while he was away.</summary>
    [ProtoMember(122), DefaultValue("")] public string strMissedGroup { get; set; } = "";
}

[ProtoContract]
public sealed class TeamApplyDbData : Extensible
{
    [ProtoMember(1, IsRequired = true)] public string strUUID { get; set; } = "";
    [ProtoMember(2, IsRequired = true)] public string strName { get; set; } = "";
    [ProtoMember(3, IsRequired = true)] public int iHeadID { get; set; }
    [ProtoMember(4, IsRequired = true)] public enSex iSex { get; set; }
    [ProtoMember(5, IsRequired = true), Past] public int iApplyTime { get; set; }
    [ProtoMember(6, IsRequired = true)] public int iSegment { get; set; }
    [ProtoMember(7, IsRequired = true)] public int iTeamSegment { get; set; }
    [ProtoMember(8)] public int iCup { get; set; }
}

[ProtoContract]
public sealed class TeamGroupDbData : Extensible
{
    [ProtoMember(1, IsRequired = true)] public string strGroupID { get; set; } = "";
    [ProtoMember(2, IsRequired = true)] public string strDirectorUUID { get; set; } = "";
    [ProtoMember(3, IsRequired = true)] public string strDirectorName { get; set; } = "";
}

[ProtoContract]
public sealed class PlayerTeamCapNumDbData : Extensible
{
    [ProtoMember(1, IsRequired = true)] public string strPlayerUUID { get; set; } = "";
    [ProtoMember(2, IsRequired = true)] public int iCurSeasonCapNum { get; set; }
    [ProtoMember(3, IsRequired = true)] public int iCurWeekCapNum { get; set; }
    [ProtoMember(4, IsRequired = true)] public int iCurTotalCapNum { get; set; }
    [ProtoMember(5)] public int iQuitTeamTime { get; set; }
}

[ProtoContract]
public sealed class stSortInfo : Extensible
{
    [ProtoMember(1)] public int iPVEID { get; set; }
    [ProtoMember(2)] public List<RankPlayerInfo> lstPlayerInfo { get; } = [];
}
