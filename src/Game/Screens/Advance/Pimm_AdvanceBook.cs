using Pimm.Core.Events;
using Pimm.Engine.Ui;
using Pimm.Game.Base;
using Pimm.Game.Maps;
using Pimm.Game.Player;
using Pimm.Game.Screens.Shared;
using Pimm.Game.Ui;

namespace Pimm.Game.Screens.Advance;

/// <summary>Eggs and soul gems that lie on the island. A touch merges those of a kind, wherever they are.</summary>
public sealed class Pimm_AdvanceBook : Component
{
    private const int Egg = 561, SmallMerge = 3, LargeMerge = 5;

    private static readonly int[] mBlockIds = [.. TileMapEdit.BookKinds];

    public ZqGridScript? mItems;
    public Button? mMergeAll;

    private int[] mBlockNums = [];

    public void Open()
    {
        mBlockNums = Array.ConvertAll(mBlockIds, TileMapEditorManager.GetInstance().GetBlockNum);
        mItems.IfExists()?.SetCount(mBlockIds.Length, bResetMode: false);
        mMergeAll.IfExists()?.Usable = Array.Exists(mBlockNums, static count => count >= SmallMerge);
    }

    /// <summary>Merges everything here as far as there is room. Nothing flies for it, so that all who have come can be shown together.</summary>
    public void OnMergeAll()
    {
        var island = TileMapEditorManager.GetInstance();
        var known = island.GetAllPimms().Keys.ToHashSet();
        if (!(MergeAll(isHero: false, GameTool.AddPimmNum()) | MergeAll(isHero: true, GameTool.AddHeroNum())))
        {
            GlobalEventManager.GetInstance().SetEvent(GlobalEventDef.EVENT_PIMM_ADVANCE_BAG_ENOUGH, mBlockNums.Skip(1).Any(static gems => gems >= SmallMerge));
            return;
        }

        island.m_tileMapEdit.Settle();
        OnBtnClose();
        var hatched = island.GetAllPimms().Where(creature => !known.Contains(creature.Key))
            .Select(static creature => new AdvancePimm(creature.Value.m_BlockId)).ToList();
        if (hatched.Count > 0)
        {
            AdvancePimm.Welcome(hatched);
        }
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

    /// <summary>Three make one, five make two.</summary>
    private static int SizeOf(int count, int room) => room == 1 || count < LargeMerge ? SmallMerge : LargeMerge;

    /// <returns>Whether there was anything to merge, and room for it.</returns>
    private bool MergeAll(bool isHero, int room)
    {
        var left = room;
        foreach (var (kind, block) in mBlockIds.Index().Where(kind => kind.Item != Egg == isHero))
        {
            for (var count = mBlockNums[kind]; count >= SmallMerge && left > 0;)
            {
                var size = SizeOf(count, left);
                if (!TileMapEditorManager.GetInstance().UICombine(block, size))
                {
                    break;
                }

                (count, left) = (count - size, left - (size == LargeMerge ? 2 : 1));
            }
        }

        return left < room;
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

        TileMapEditorManager.GetInstance().UICombine(mBlockIds[kind], SizeOf(mBlockNums[kind], room));
        OnBtnClose();
    }
}
