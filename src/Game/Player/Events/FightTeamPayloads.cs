using Pimm.Shared.Protocol;

namespace Pimm.Game.Player;

public readonly record struct EventArgs_CreatTeam(bool bIsCreatTeam, TeamInfo? teamInfo);

public readonly record struct EventArgs_FightTeamListInfo(CMD_GET_TEAMLIST_SC data);

public readonly record struct EventArgs_FightTeamSearch(List<TeamListInfo> data);

public readonly record struct EventArgs_Team_GroupChange(CMD_TEAM_GROUP_CHG_SC data);

public readonly record struct EventArgs_Team_InvitationList(CMD_TEAM_GET_INVITELIST_SC data);

public readonly record struct EventArgs_FightTeamApplyRed(CMD_TEAM_APPLY_RED_SC data);

public readonly record struct EventArgs_FightTeamGroupAnswer(CMD_TEAM_GROUP_INVITE_ANSWER_SC data);

public readonly record struct EventArgs_FightTeamQUEUEUUID(CMD_TEAM_QUEUE_UUID_SC data);

public readonly record struct EventArgs_HonorQueue(CMD_TEAM_HONOR_QUEUE_SC data);

public readonly record struct EventArgs_ChampionshipJoinMatch;

public readonly record struct EventArgs_ChampionshipInvite(CMD_CHAMPIONSHIP_INVITE_SC data);

public readonly record struct EventArgs_FightTeamFlagSelectEvent(int iFlagID);
