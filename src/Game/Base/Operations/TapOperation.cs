using Pimm.Core.Events;
using Pimm.Game.Maps;

namespace Pimm.Game.Base;

/// <summary>Something that a block does when the player taps it. Afterwards the block may turn into another one.</summary>
public abstract class TapOperation : ElementOperation
{
    protected override void Created() => this.Listen(GlobalEventDef.EVENT_MAP_CLICK_BLOCK, HandleMapClickBlockEvent);

    /// <returns>Whether the tap was used.</returns>
    protected abstract bool OnClickTrigger();

    protected static TileMapEditorManager Editor => TileMapEditorManager.GetInstance();

    private void HandleMapClickBlockEvent(int iEventID, object? args)
    {
        if (ReferenceEquals(args, m_Block) && m_Block.Exists() && OnClickTrigger())
        {
            m_Block.Get<AfterClickOpetation>()?.OnTriggerAfterClick();
        }
    }
}
