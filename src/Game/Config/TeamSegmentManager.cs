using Pimm.Core;

namespace Pimm.Game.Config;

/// <summary>The rank tiers of fight teams.</summary>
public sealed class TeamSegmentManager : ZqSingleton<TeamSegmentManager>
{
    private readonly Table<Rows.TeamSegmentItem> mTeamSegmentDic = new();

    public void Initlize() => mTeamSegmentDic.Load();

    public Rows.TeamSegmentItem? GetSegmentItem(int iID) => mTeamSegmentDic[iID];
}
