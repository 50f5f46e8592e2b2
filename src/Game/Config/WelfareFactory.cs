using Pimm.Core;

namespace Pimm.Game.Config;

/// <summary>The welfare activities.</summary>
public sealed class WelfareFactory : ZqSingleton<WelfareFactory>
{
    private readonly Table<Rows.ActivityItem> mActivityItemDic = new();

    public void Initlize() => mActivityItemDic.Load();

    public Rows.ActivityItem? GetActivityItem(int iActivityID) => mActivityItemDic[iActivityID];
}
