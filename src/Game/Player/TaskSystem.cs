using Pimm.Core.Events;
using Pimm.Game.Config;
using Pimm.Shared.Protocol;

namespace Pimm.Game.Player;

/// <summary>The player's daily tasks, and which tabs of their screen have a reward ready.</summary>
public sealed class TaskSystem : DataSubSystem
{
    private const int RewardReady = 1;

    protected override void OnRecvPackage(SCMessage msg)
    {
        switch (msg.iCmd)
        {
            case GAMECMD.CMD_DAY_TASK_REQ when msg.scDayTaskReq is { } tasks:
                OnTasks(tasks);
                break;

            case GAMECMD.CMD_DAY_TASK_REQ_RED:
                Sibling<PlayerSystem>().SendTaskRequest();
                break;

            case GAMECMD.CMD_DAY_TASK_GET_REWARD when msg.scDayTaskGetReward is { } reward:
                // Without a reward there is nothing to celebrate, but whoever shows the tasks has an old list.
                Fire(GlobalEventDef.EVENT_DAYTASK_REQ, new EventArgs_DayTaskReq(reward.iResult == 0 ? reward.iTaskID : 0));
                break;

            case GAMECMD.CMD_DAY_TASK_GET_CHEST_REWARD when msg.scDayTaskGetChestReward is { } reward:
                Fire(GlobalEventDef.EVENT_DAYTASK_REQ, new EventArgs_DayTaskReq(reward.iChestID));
                break;
        }
    }

    private void OnTasks(CMD_DAY_TASK_REQ_SC reply)
    {
        PlayerNews.Now.mfreeRefrshTask = reply.bCanFreeRefreshTask;
        Fire(GlobalEventDef.EVENT_PLAYERINFO_REFRESHDAILYTASK, new EventArgs_PlayerDailyTaskQueue(reply));

        var (task, activity) = (RedTipType.RedTipType_None, RedTipType.RedTipType_None);
        foreach (var entry in reply.stTaskDataList.Where(entry => (int)entry.iGetRewardStatus == RewardReady))
        {
            switch (DailyTaskFactory.GetInstance().GetDayTaskItem(entry.iTaskID))
            {
                case { mType: 0 } row:
                    var level = row.mIsPassToken == 1 ? RedTipType.RedTipType_Warning : RedTipType.RedTipType_Normal;
                    task = level > task ? level : task;
                    break;

                case { mType: 3 }:
                    activity = RedTipType.RedTipType_Normal;
                    break;
            }
        }

        if (DailyTaskFactory.GetInstance().GetVitalityRewardIDList().Any(
            reward => reward.mNeed <= Profile.mTaskActivity && !Profile.HasBought(Cells.Int(Cells.List(reward.mAward).ElementAtOrDefault(2)))))
        {
            task = RedTipType.RedTipType_Normal;
        }

        Fire(GlobalEventDef.EVENT_DAYTASK_REDPOINT, new EventArgs_DayTaskRedPoint(enTypeDraskTaskTab.enTypeDraskTaskTab_DayTask, task));
        Fire(GlobalEventDef.EVENT_DAYTASK_REDPOINT, new EventArgs_DayTaskRedPoint(enTypeDraskTaskTab.enTypeDraskTaskTab_Activity, activity));
    }
}
