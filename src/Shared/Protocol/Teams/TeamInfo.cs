using System.ComponentModel;
using ProtoBuf;

namespace Pimm.Shared.Protocol;

[ProtoContract]
public sealed class CMD_TEAM_GET_PLAYER_TEAM_INFO_CS : Extensible;

/// <summary>The player's own team.</summary>
[ProtoContract]
public sealed class CMD_TEAM_GET_PLAYER_TEAM_INFO_SC : Extensible, ITeamFacts
{
    [ProtoMember(1, IsRequired = true)] public int iResult { get; set; }
    [ProtoMember(2), DefaultValue("")] public string strTeamUUID { get; set; } = "";
    [ProtoMember(3), DefaultValue("")] public string strTeamName { get; set; } = "";
    [ProtoMember(4)] public int iTeamFlagID { get; set; }
    [ProtoMember(5)] public int iTeamCupNum { get; set; }
    [ProtoMember(6)] public int iTeamLevel { get; set; }
    [ProtoMember(7), DefaultValue("")] public string strCaptainName { get; set; } = "";
    [ProtoMember(8)] public int iDirectorCount { get; set; }
    [ProtoMember(9)] public int iDirectorMaxCount { get; set; }
    [ProtoMember(10)] public int iTeamRank { get; set; }
    [ProtoMember(11)] public int iMemberCount { get; set; }
    [ProtoMember(12)] public int iMemberMaxCount { get; set; }
    [ProtoMember(13), DefaultValue("")] public string strTeamNotice { get; set; } = "";
    [ProtoMember(14)] public TeamMemberRight iSelfRight { get; set; }
    [ProtoMember(15)] public int iApplySize { get; set; }
    [ProtoMember(16)] public em_team_type iTeamType { get; set; }
    [ProtoMember(17)] public int iTeamCupNumMin { get; set; }
    [ProtoMember(18)] public int iTeamLevelProcess { get; set; }
    [ProtoMember(19)] public int iChestID { get; set; }
    [ProtoMember(20)] public int iChestCrownNum { get; set; }
    /// <summary>Seconds.</summary>
    [ProtoMember(21)] public int iChestLeftBeginSec { get; set; }
    /// <summary>Seconds.</summary>
    [ProtoMember(22)] public int iChestLeftEndSec { get; set; }
    /// <summary>A short code by which players find the team.</summary>
    [ProtoMember(23), DefaultValue("")] public string strTeamUIDCode { get; set; } = "";
    /// <summary>Points that open bosses.</summary>
    [ProtoMember(24)] public int iTeamActivity { get; set; }
    [ProtoMember(25)] public List<stBossInfo> lstBossInfo { get; } = [];
}

[ProtoContract]
public sealed class CMD_TEAM_GET_TEAMINFO_CS : Extensible
{
    [ProtoMember(1, IsRequired = true)] public string strTeamUUID { get; set; } = "";
}

/// <summary>Any team.</summary>
[ProtoContract]
public sealed class CMD_TEAM_GET_TEAMINFO_SC : Extensible, ITeamFacts
{
    [ProtoMember(1, IsRequired = true)] public int iResult { get; set; }
    [ProtoMember(2), DefaultValue("")] public string strTeamUUID { get; set; } = "";
    [ProtoMember(3), DefaultValue("")] public string strTeamName { get; set; } = "";
    [ProtoMember(4)] public int iTeamFlagID { get; set; }
    [ProtoMember(5)] public int iTeamCupNum { get; set; }
    [ProtoMember(6)] public int iTeamLevel { get; set; }
    [ProtoMember(7), DefaultValue("")] public string strCaptainName { get; set; } = "";
    [ProtoMember(8)] public int iDirectorCount { get; set; }
    [ProtoMember(9)] public int iDirectorMaxCount { get; set; }
    [ProtoMember(10)] public int iTeamRank { get; set; }
    [ProtoMember(11)] public int iMemberCount { get; set; }
    [ProtoMember(12)] public int iMemberMaxCount { get; set; }
    [ProtoMember(13), DefaultValue("")] public string strTeamNotice { get; set; } = "";
    /// <summary>Seconds until the player may apply again.</summary>
    [ProtoMember(14)] public int iColdTime { get; set; }
    [ProtoMember(15)] public bool bCanApply { get; set; }
    [ProtoMember(16)] public em_team_type iTeamType { get; set; }
    [ProtoMember(17)] public int iTeamCupNumMin { get; set; }
    [ProtoMember(18)] public int iTeamLevelProcess { get; set; }
    [ProtoMember(19)] public int iChestID { get; set; }
    [ProtoMember(20)] public int iChestCrownNum { get; set; }
    /// <summary>Seconds.</summary>
    [ProtoMember(21)] public int iChestLeftBeginSec { get; set; }
    /// <summary>Seconds.</summary>
    [ProtoMember(22)] public int iChestLeftEndSec { get; set; }
    /// <summary>A short code by which players find the team.</summary>
    [ProtoMember(23), DefaultValue("")] public string strTeamUIDCode { get; set; } = "";
    [ProtoMember(24)] public int iTeamActivity { get; set; }
    [ProtoMember(25)] public List<stBossInfo> lstBossInfo { get; } = [];
}

[ProtoContract]
public sealed class TeamInfo : Extensible
{
    [ProtoMember(1, IsRequired = true)] public string strTeamName { get; set; } = "";
    [ProtoMember(2, IsRequired = true)] public int iTeamFlagID { get; set; }
    [ProtoMember(3, IsRequired = true)] public string strTeamNotice { get; set; } = "";
    [ProtoMember(4, IsRequired = true)] public string strCreaterUUID { get; set; } = "";
    [ProtoMember(5, IsRequired = true)] public string strCreaetName { get; set; } = "";
    [ProtoMember(6, IsRequired = true)] public int iTotalTeamCupNum { get; set; }
    [ProtoMember(7, IsRequired = true)] public int iTeamLevel { get; set; }
    [ProtoMember(8, IsRequired = true)] public int iTeamMaxMemberCount { get; set; }
    [ProtoMember(9, IsRequired = true)] public string strTeamUUID { get; set; } = "";
    [ProtoMember(10)] public List<TeamGroup> stTeqmGroupList { get; } = [];
    [ProtoMember(11)] public List<TeamMember> stTeamMembetList { get; } = [];
    [ProtoMember(12)] public em_team_type iTeamType { get; set; }
    [ProtoMember(13)] public int iTeamCumNumMin { get; set; }
    [ProtoMember(14)] public int iTeamTotalContribution { get; set; }
    [ProtoMember(15)] public int iChestID { get; set; }
    [ProtoMember(16)] public int iChestCrownNum { get; set; }
    [ProtoMember(17)] public int iChestLeftBeginSec { get; set; }
    [ProtoMember(18)] public int iChestLeftEndSec { get; set; }
    [ProtoMember(19), DefaultValue("")] public string strTeamUIDCode { get; set; } = "";
    [ProtoMember(20)] public int iTeamActivity { get; set; }
    [ProtoMember(21)] public List<stBossInfo> lstBossInfo { get; } = [];
}
