using Pimm.Shared.Protocol;

namespace Pimm.Game.Player;

public sealed partial class PlayerSystem
{
    /// <summary>Whether these are somebody's achievements. The page of another player may lie over a screen that shows one's own.</summary>
    public static bool IsOf(CMD_PLAYERINFO_ACHIEVEMENT_SC reply, string? player) => reply.strPlayerUUID.Length == 0 || reply.strPlayerUUID == player;

    /// <summary>Takes what a task of the day or the week has brought.</summary>
    public void SendTaskRewardRequest(int iTaskID) =>
        Send(new() { iCmd = GAMECMD.CMD_DAY_TASK_GET_REWARD, csDayTaskGetReward = new() { iTaskID = iTaskID } });
}
