using Pimm.Core;

namespace Pimm.Game.Config;

/// <summary>The rank tiers of players.</summary>
public sealed class SegmentManager : ZqSingleton<SegmentManager>
{
    private readonly Table<Rows.SegmentItem> mSegmentDic = new();

    public void Initlize() => mSegmentDic.Load();

    public Rows.SegmentItem? GetSegmentItem(int iID) => mSegmentDic[iID];
}
