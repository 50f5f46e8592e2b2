using Pimm.Game.Config;
using Pimm.Shared.Protocol;

namespace Pimm.Game.Player;

public sealed partial class PlayerSystem
{
    /// <summary>Whether these are somebody's achievements. The page of another player may lie over a screen that shows one's own.</summary>
    public static bool IsOf(CMD_PLAYERINFO_ACHIEVEMENT_SC reply, string? player) => reply.strPlayerUUID.Length == 0 || reply.strPlayerUUID == player;

    /// <summary>All goals of the kind that was asked for, in the order of their table, also those of which the reply says nothing.</summary>
    public static List<AchievementItem> GoalsOf(CMD_PLAYERINFO_ACHIEVEMENT_SC reply) =>
        PlayerFactory.GetInstance().GetAchievementItemByType((int)reply.iAchievementItemType).ConvertAll(row =>
            reply.szAchievementList.FindLast(known => known.iAchievementID == row.mAchievementID)
            ?? new() { iAchievementID = row.mAchievementID, iAchievementItemType = reply.iAchievementItemType });

    /// <summary>Takes what a task of the day or the week has brought.</summary>
    public void SendTaskRewardRequest(int iTaskID) =>
        Send(new() { iCmd = GAMECMD.CMD_DAY_TASK_GET_REWARD, csDayTaskGetReward = new() { iTaskID = iTaskID } });
}
