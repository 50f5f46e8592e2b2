using Pimm.Game.Config;
using Pimm.Game.Core;

namespace Pimm.Game.Player;

/// <summary>Flags, cup tiers and levels of fight teams.</summary>
public sealed class FightTeamFactory : ZqSingleton<FightTeamFactory>
{
    private readonly Table<Rows.TeamFlagItem> mTeamFlagItemDic = new();
    private readonly Table<Rows.FightTeamCapItem> mTeamCapItemDic = new();
    private readonly Table<Rows.TeamGroupItem> mTeamGroupItemDic = new();

    public void Initlize()
    {
        mTeamFlagItemDic.Load();
        mTeamCapItemDic.Load();
        mTeamGroupItemDic.Load();
    }

    public Rows.TeamFlagItem? GetTeamFlagItem(int iFlagID) => mTeamFlagItemDic[iFlagID];

    public Rows.FightTeamCapItem? GetTeamCapItem(int iTeamCapID) => mTeamCapItemDic[iTeamCapID];

    public Rows.TeamGroupItem? GetTeamGroupItem(int iTeamLevel) => mTeamGroupItemDic[iTeamLevel];
}
