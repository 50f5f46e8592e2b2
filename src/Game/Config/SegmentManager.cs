using Pimm.Core;

namespace Pimm.Game.Config;

/// <summary>The rank tiers of players.</summary>
public sealed class SegmentManager : ZqSingleton<SegmentManager>
{
    private readonly Table<Rows.SegmentItem> mSegmentDic = new();

    public void Initlize() => mSegmentDic.Load();

    public Rows.SegmentItem? GetSegmentItem(int iID) => mSegmentDic[iID];

    /// <summary>How many stars there are in the tier that has this picture.</summary>
    public int PlacesForStars(string icon) => mSegmentDic.FirstOrDefault(tier => tier.mSegmentIcon == icon)?.mMaxStar ?? 0;
}
