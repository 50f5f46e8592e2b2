using Pimm.Core;

namespace Pimm.Game.Config;

/// <summary>The tasks of the day, the chests for being active, and the rewards for signing in.</summary>
public sealed class DailyTaskFactory : ZqSingleton<DailyTaskFactory>
{
    private readonly Table<Rows.DayTaskItem> mDailyTaskItemDic = new();
    private readonly Table<Rows.VitalityRewardItem> mVitalityRewardList = new();
    private readonly Table<Rows.SignInItem> mSignInItemList = new();

    public void Initlize()
    {
        mDailyTaskItemDic.Load();
        mVitalityRewardList.Load();
        mSignInItemList.Load();
    }

    public Rows.DayTaskItem? GetDayTaskItem(int id) => mDailyTaskItemDic[id];

    public bool ExistTaskID(int TaskID) => GetDayTaskItem(TaskID) is not null;

    /// <summary>All vitality rewards, in their order.</summary>
    public IReadOnlyCollection<Rows.VitalityRewardItem> GetVitalityRewardIDList() => mVitalityRewardList;

    public Rows.VitalityRewardItem? GetVitalityRewardItem(int id) => mVitalityRewardList[id];

    /// <summary>A row a day, in their order.</summary>
    public List<Rows.SignInItem> GetSignInItemByMonth(int month) => [.. mSignInItemList.Where(row => row.mMonth == month)];
}
