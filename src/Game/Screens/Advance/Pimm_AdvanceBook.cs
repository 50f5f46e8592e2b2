using Pimm.Core.Events;
using Pimm.Game.Base;
using Pimm.Game.Player;
using Pimm.Game.Screens.Shared;
using Pimm.Game.Ui;

namespace Pimm.Game.Screens.Advance;

/// <summary>Eggs and soul gems that lie on the island. A touch merges those of a kind, wherever they are.</summary>
public sealed class Pimm_AdvanceBook : Component
{
    private const int Egg = 561, SmallMerge = 3, LargeMerge = 5;

    private static readonly int[] mBlockIds = [Egg, 581, 582, 583, 584, 585, 586];

    public ZqGridScript? mItems;

    private int[] mBlockNums = [];

    public void Open()
    {
        mBlockNums = Array.ConvertAll(mBlockIds, TileMapEditorManager.GetInstance().GetBlockNum);
        mItems.IfExists()?.SetCount(mBlockIds.Length, bResetMode: false);
    }

    public void OnBtnClose() => Pimm_AdvanceBooklSgl.PopHidden();

    protected override void Created()
    {
        if (mItems.Exists())
        {
            mItems.onSetCell += cell => ((DraskEditMapItemNewScript)cell).SetDisPlay(mBlockIds[cell.Index], mBlockNums[cell.Index]);
            mItems.onCellClick += (row, col, _) => Merge(mItems.IndexOf(row, col));
        }
    }

    private void Merge(int kind)
    {
        if (mBlockNums[kind] < SmallMerge)
        {
            return;
        }

        var isHero = mBlockIds[kind] != Egg;
        var room = isHero ? GameTool.AddHeroNum() : GameTool.AddPimmNum();
        if (room < 1)
        {
            GlobalEventManager.GetInstance().SetEvent(GlobalEventDef.EVENT_PIMM_ADVANCE_BAG_ENOUGH, isHero);
            return;
        }

        TileMapEditorManager.GetInstance().UICombine(mBlockIds[kind], room == 1 || mBlockNums[kind] < LargeMerge ? SmallMerge : LargeMerge);
        OnBtnClose();
    }
}
