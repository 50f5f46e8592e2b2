using Pimm.Core.Events;
using Pimm.Game.Config;
using Pimm.Game.Player;
using Pimm.Game.Ui;
using Pimm.Shared.Protocol;

namespace Pimm.Game.Screens.Tasks;

/// <summary>The two lists of tasks, by their kind in the table.</summary>
public enum TaskType
{
    TaskType_Task = 0,
    TaskType_Activity = 1,
}

/// <summary>The tasks of the day, with the chests for them, and those of the week.</summary>
public sealed class DraskDayTaskScript : Component
{
    private const float SecondsOfReward = 0.3f;

    public ZqGridScript? mDayTaskGrid;
    public ZqGridScript? mActivityGrid;
    public ActivityBoxScript? mBoxItem;

    private readonly Dictionary<TaskType, List<DayTaskData>> _tasks = [];

    /// <summary>When one more task comes, after those of today.</summary>
    private double _nextAt;

    private TaskType mType = TaskType.TaskType_Activity;
    private bool IsListTween = true;

    private ZqGridScript? Shown => mType == TaskType.TaskType_Task ? mDayTaskGrid : mActivityGrid;

    public void Open(TaskType type)
    {
        mType = type;
        ShowPages(type);
        Fill();
        DataReq();
    }

    public void Hide() => ShowPages(null);

    public void DataReq() => Own.Profile?.SendTaskRequest();

    protected override void Created()
    {
        this.Listen(GlobalEventDef.EVENT_PLAYERINFO_REFRESHDAILYTASK, (_, args) =>
            HandlePlayerRefreshDailyTaskEvent((args as EventArgs_PlayerDailyTaskQueue?)?.data));
        this.Listen(GlobalEventDef.EVENT_DAYTASK_REQ, (_, args) => HandleDataReqEvent((args as EventArgs_DayTaskReq?)?.iTaskID ?? 0));
        this.Listen(GlobalEventDef.EVENT_GLOBAL_CMD_QUERY_ASSETS, (_, _) => DataReq());
        if (mDayTaskGrid.Exists())
        {
            mDayTaskGrid.onSetCell += cell => HandleSetCell(TaskType.TaskType_Task, cell);
        }

        if (mActivityGrid.Exists())
        {
            mActivityGrid.onSetCell += cell => HandleSetCell(TaskType.TaskType_Activity, cell);
        }
    }

    /// <summary>What can be taken comes first, what was taken last.</summary>
    private static List<DayTaskData> SetTaskData(IEnumerable<DayTaskData> tasks) =>
    [
        .. tasks.Where(task => task.iType != emTaskType.emTaskType_Senior || task.iGetRewardStatus != GetRewardStatus.en_GetRewardStatus_AlreadyGetReward)
            .OrderBy(task => task.iGetRewardStatus switch
            {
                GetRewardStatus.en_GetRewardStatus_CanGetReward => 0,
                GetRewardStatus.en_GetRewardStatus_AlreadyGetReward => 2,
                _ => 1,
            }),
    ];

    private void ShowPages(TaskType? type)
    {
        mDayTaskGrid.IfExists()?.Object.Active = type == TaskType.TaskType_Task;
        mBoxItem.IfExists()?.Object.Active = type == TaskType.TaskType_Task;
        mActivityGrid.IfExists()?.Object.Active = type == TaskType.TaskType_Activity;
    }

    private void HandlePlayerRefreshDailyTaskEvent(CMD_DAY_TASK_REQ_SC? reply)
    {
        if (reply is null)
        {
            return;
        }

        var kinds = reply.stTaskDataList.ToLookup(task => DailyTaskFactory.GetInstance().GetDayTaskItem(task.iTaskID)?.mType ?? -1);
        _tasks[TaskType.TaskType_Task] = SetTaskData(kinds[KnownNumbers.TaskOfDay]);
        _tasks[TaskType.TaskType_Activity] = SetTaskData(kinds[KnownNumbers.TaskOfWeek]);
        if (reply.iRefreshTaskLastTime > 0)
        {
            _nextAt = Clock.RealNow + reply.iRefreshTaskLastTime;
            _tasks[TaskType.TaskType_Task].Insert(0, new DayTaskData());
        }

        Fill();
    }

    private void Fill()
    {
        if (mBoxItem.IfExists() is { Object.Active: true } box)
        {
            box.SetDisPlay();
        }

        if (_tasks.TryGetValue(mType, out var tasks) && Shown.IfExists() is { Object.Active: true } grid)
        {
            grid.SetCount(tasks.Count, bResetMode: false);
            IsListTween &= tasks.Count == 0;
        }
    }

    private void HandleSetCell(TaskType type, ZqBaseCellScript cell)
    {
        var (row, task) = (cell as UIDayTaskItemScript, _tasks[type][cell.mRow]);
        if (task.iTaskID > 0)
        {
            row?.SetDisPlay(task);
        }
        else
        {
            row?.SetNext(_nextAt);
        }

        if (IsListTween)
        {
            RisingRows.FadeIn(cell);
        }
    }

    /// <param name="task">Whose reward the player has got; 0 when only something has changed.</param>
    private void HandleDataReqEvent(int task)
    {
        if (task > 0 && Shown.IfExists()?.GetListData().OfType<UIDayTaskItemScript>().FirstOrDefault(row => row.GetDayTaskID() == task) is { } taken)
        {
            Own.Profile?.SendAchievementRedRequest(enAchievementItemType.enAchievementItemType_Normal);
            taken.PlayAnimation();
        }

        Cancel(DataReq);
        After(SecondsOfReward, DataReq);
    }
}
