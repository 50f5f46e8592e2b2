using Pimm.Shared.Protocol;

namespace Pimm.Game.Player;

public readonly record struct EventArgs_Get_Welfare(ClientActivityInfo mActivityInfo);

public readonly record struct EventArgs_SeasonFinish(CMD_SEASON_FINISH_SC data);

public readonly record struct EventArgs_PlayerAchievemnetQueue(CMD_PLAYERINFO_ACHIEVEMENT_SC data);

public readonly record struct EventArgs_PlayerDailyTaskQueue(CMD_DAY_TASK_REQ_SC data);

public readonly record struct EventArgs_AchievementeRed(CMD_PLAYERINFO_ACHIEVEMENT_RED_SC data);

public readonly record struct EventArgs_AchievementeReceive(CMD_PLAYERINFO_ACHIEVEMENT_RECEIVE_SC data);

public readonly record struct EventArgs_SevenDayQuery(CMD_QUERY_SEVEN_DAYAWARD_SC data);

public readonly record struct EventArgs_SevenDayGet(CMD_SEVEN_DAYAWARD_GETAWARD_SC data);

public readonly record struct EventArgs_DayTaskReq(int iTaskID);

public readonly record struct EventArgs_RankNumberIcal_Reward(CMD_QUERY_RANKNUMBERICAL_REWARD_SC data);

public readonly record struct EventArgs_Receive_RankNumberIcal_Reward(CMD_RECEIVE_RANKNUMBERICAL_REWARD_SC data);

public readonly record struct EventArgs_Query_RankNumberIcal_Rewaed(CMD_QUERY_RANKNUMBERICAL_SC data);

public readonly record struct EventArgs_SignInRedPoint(bool b);

public readonly record struct EventArgs_PVERankQueryInfo(CMD_QUERY_RANKPVE_SC data);

public readonly record struct EventArgs_DayTaskRedPoint(enTypeDraskTaskTab mTab, RedTipType mType);

/// <summary>The tabs of the task screen.</summary>
public enum enTypeDraskTaskTab
{
    enTypeDraskTaskTab_SevenReward = 0,
    enTypeDraskTaskTab_Activity = 1,
    enTypeDraskTaskTab_DayTask = 2,
    enTypeDraskTaskTab_Achievement = 3,
}

/// <summary>Whether something waits behind a button. The highest wins.</summary>
public enum RedTipType
{
    RedTipType_None = 0,
    RedTipType_Warning = 1,
    RedTipType_Normal = 2,
}
