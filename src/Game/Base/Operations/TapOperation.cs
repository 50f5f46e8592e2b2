using Pimm.Core.Events;
using Pimm.Game.Maps;

namespace Pimm.Game.Base;

/// <summary>Something that a block does when the player taps it. Afterwards the block may turn into another one.</summary>
public abstract class TapOperation : ElementOperation
{
    private const int AllWellText = 3132;

    protected override void Created() => this.Listen(GlobalEventDef.EVENT_MAP_CLICK_BLOCK, HandleMapClickBlockEvent);

    /// <returns>Whether the tap was used.</returns>
    protected abstract bool OnClickTrigger();

    protected static TileMapEditorManager Editor => TileMapEditorManager.GetInstance();

    /// <summary>Is there ground to heal? If not, the player hears of it: what the block would let out finds nothing to do, and is gone.</summary>
    protected static bool NeedsHealth()
    {
        var isNeeded = Editor.FindTreatTarget(0, 0, []);
        if (!isNeeded)
        {
            HomeView.Warn(AllWellText);
        }

        return isNeeded;
    }

    private void HandleMapClickBlockEvent(int iEventID, object? args)
    {
        if (ReferenceEquals(args, m_Block) && m_Block.Exists() && OnClickTrigger())
        {
            m_Block.Get<AfterClickOpetation>()?.OnTriggerAfterClick();
        }
    }
}
