using Pimm.Engine.Ui;
using Pimm.Game.Languages;
using Pimm.Game.Screens.Shared;
using Pimm.Game.Ui;

namespace Pimm.Game.Screens.Arena;

/// <summary>One or several places of the arena with what they bring.</summary>
public sealed class ArenaRewardItem : ZqBaseCellScript
{
    private const int FromTo = 1913;

    public Label? mLabelRank;
    public Label? mLabelRank2;
    public Sprite? mSpriteRank;
    public RewardRow? mGrid;

    /// <param name="rank">A place, or the first and the last with '#' between them.</param>
    public void SetDisPlay(string rank, string reward)
    {
        var places = rank.Split('#');
        var isRange = places.Length > 1;
        mSpriteRank.IfExists()?.Object.Active = !isRange;
        mSpriteRank.IfExists()?.Image = isRange ? null : $"ic_arena_rank_r{rank}";
        mLabelRank.IfExists()?.Text = isRange ? "" : rank;
        mLabelRank2.IfExists()?.Text = isRange
            ? LocManager.GetInstance().Format(FromTo, GameTool.Grouped(Cells.Int(places[0])), GameTool.Grouped(Cells.Int(places[1])))
            : "";
        mGrid.IfExists()?.SetDisPlay(reward);
    }
}
