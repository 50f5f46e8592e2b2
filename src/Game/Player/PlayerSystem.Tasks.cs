using Pimm.Shared.Protocol;

namespace Pimm.Game.Player;

public sealed partial class PlayerSystem
{
    /// <summary>Takes what a task of the day or the week has brought.</summary>
    public void SendTaskRewardRequest(int iTaskID) =>
        Send(new() { iCmd = GAMECMD.CMD_DAY_TASK_GET_REWARD, csDayTaskGetReward = new() { iTaskID = iTaskID } });
}
