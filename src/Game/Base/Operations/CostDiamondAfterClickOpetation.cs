using Pimm.Core.Events;
using Pimm.Game.Maps;

namespace Pimm.Game.Base;

/// <summary>A block that opens for diamonds. It asks first, and turns when they are paid.</summary>
public sealed class CostDiamondAfterClickOpetation : AfterClickOpetation
{
    protected override void Created() => this.Listen(GlobalEventDef.EVENT_MAP_CLICK_BLOCK, HandleMapClickBlockEvent);

    /// <summary>The diamonds are paid.</summary>
    public void OnCostSuccessTrigger() => Turn(shrinks: false);

    public override void OnTriggerAfterClick()
    {
        if (!TileMapEdit.IsTempleBlock(m_Block))
        {
            GlobalEventManager.GetInstance().SetEvent(
                GlobalEventDef.EVENT_USE_BLOCK_COST_DIAMOND,
                new EventArgs_UseBlockCostDiamond(TileMapEdit.GetBlockId(m_Block), m_Block.Get<TimerDisappear>()?.LeftAsShown ?? -1, m_Block));
        }
    }

    private void HandleMapClickBlockEvent(int iEventID, object? args)
    {
        // Temples ask by their sign; a tap on them only takes what they have made.
        if (ReferenceEquals(args, m_Block) && !TileMapEdit.IsTempleBlock(m_Block))
        {
            OnTriggerAfterClick();
        }
    }
}
