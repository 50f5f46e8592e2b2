using Pimm.Core.Events;
using Pimm.Game.Config;
using Pimm.Game.Maps;
using Pimm.Shared.Protocol;

namespace Pimm.Game.Base;

/// <summary>Gives blocks the operations that the table names for their elements.</summary>
public sealed partial class TileMapEditorManager
{
    /// <summary>Told when the player taps gold or wood for which there is no room.</summary>
    public Listeners<Action<enPropId>> StoreFull { get; } = new();

    /// <summary>Told how many blocks have merged.</summary>
    public Listeners<Action<int>> Merged { get; } = new();

    /// <summary>The diamonds for a box or a temple are paid, and it turns.</summary>
    /// <param name="box">The very one; if it has merged or gone while the diamonds were on their way, the first one of its kind.</param>
    public void OnCostDiamondSuccessSelectedBlock(int blockId, SceneObject? box)
    {
        if ((PaidAt(box) ?? PaidAt(m_tileMapEdit.FindBlockInMap(blockId))) is { } paid)
        {
            if (IsBlockInDragState(paid.m_Block))
            {
                EndDrag();
            }

            paid.OnCostSuccessTrigger();
        }
    }

    private static CostDiamondAfterClickOpetation? PaidAt(SceneObject? box) =>
        box.IfExists()?.Get<OrientedBlock>() is { IsMerging: false } block ? block.Object.Get<CostDiamondAfterClickOpetation>() : null;

    void ITileMapEditor.TellMerged(int count)
    {
        foreach (var listener in Merged)
        {
            listener(count);
        }
    }

    internal void TellFullStore(enPropId currency)
    {
        foreach (var listener in StoreFull)
        {
            listener(currency);
        }
    }

    /// <summary>The order is that in which they answer a tap.</summary>
    void ITileMapEditor.StartOperations(SceneObject block, TileMapEdit layer)
    {
        var id = TileMap.KindOf(TileMapEdit.GetBlockId(block));
        if (ElementFactory.GetInstance().ElementItem(id) is not { } row || block.Get<ElementOperation>() is not null)
        {
            return;
        }

        if (row.mBoxCost > 0)
        {
            Start<CostDiamondAfterClickOpetation>().SetElementAfterClick(row.mElementAfterClick);
        }
        else if (row.mElementAfterClick != 0)
        {
            Start<AfterClickOpetation>().SetElementAfterClick(row.mElementAfterClick);
        }

        if (row.mClickEffect.Length > 0)
        {
            Start<AddPropertyOnClick>().Init(row.mClickEffect);
        }

        if (row.mHealthPoint > 0)
        {
            Start<TreatBlockAfterClick>().m_HealthPoint = row.mHealthPoint;
        }

        if (row is { mElementAutoOutput.Length: > 0, mElementAutoOutputTimer: > 0 })
        {
            Start<TimerOutputElement>().Init(row.mElementAutoOutput, row.mElementAutoOutputTimer);
        }

        if (Cells.Ints(row.mElementLeftTime) is [var lifetime, var next])
        {
            var end = Start<TimerDisappear>();
            end.Init(id, lifetime, LifeOf(id, lifetime / 1000f), next);
            if (Cells.Ints(row.mElementShowLeftTime) is [var shown, var total])
            {
                end.InitCountDownBar(shown, total);
            }
        }

        if (row is { mElementClickGet.Length: > 0, mElementClickGetInterval: > 0, mElementClickGetMax: > 0 })
        {
            Start<TimerOutputClickable>().Init(row.mElementClickGet, row.mElementClickGetInterval, row.mElementClickGetMax, row.mMountId);
        }

        if (row.mLoveHeartParam > 0)
        {
            Start<OutputElementOnClick>().Init(eOutputOnClickType.eOCT_LoveHeart, $"{row.mLoveHeartParam}#1", layer, block);
        }

        T Start<T>()
            where T : ElementOperation, new()
        {
            var operation = block.Add<T>();
            (operation.m_Block, operation.m_MapEdit) = (block, layer);
            return operation;
        }
    }
}
