namespace Pimm.Shared.Protocol;

/// <summary>What the server tells of a team alike, whether it is the player's own or another one.</summary>
public interface ITeamFacts
{
    string strTeamUUID { get; }
    string strTeamName { get; }
    int iTeamFlagID { get; }
    int iTeamCupNum { get; }
    int iTeamLevel { get; }
    string strCaptainName { get; }
    int iDirectorCount { get; }
    int iDirectorMaxCount { get; }
    int iTeamRank { get; }
    int iMemberCount { get; }
    int iMemberMaxCount { get; }
    string strTeamNotice { get; }
    em_team_type iTeamType { get; }
    int iTeamCupNumMin { get; }
    /// <summary>Gold given since the first level.</summary>
    int iTeamLevelProcess { get; }
    int iChestID { get; }
    int iChestCrownNum { get; }
    int iChestLeftBeginSec { get; }
    int iChestLeftEndSec { get; }
    string strTeamUIDCode { get; }
    int iTeamActivity { get; }
    List<stBossInfo> lstBossInfo { get; }
}
