using Pimm.Core.Events;

namespace Pimm.Game.Base;

/// <summary>The main building of the base. What the rest of the game may do depends on its level.</summary>
public sealed class BaseHandler : Component
{
    public EventArgs_LoadBase BaseParam { get; set; }

    /// <summary>Is the next level being built?</summary>
    public bool Upgrading { get; set; }

    protected override void Created() => this.Listen(GlobalEventDef.EVENT_LOAD_BASE, HandleLoadBaseEvent);

    private void HandleLoadBaseEvent(int iEventID, object? args)
    {
        if (args is EventArgs_LoadBase home)
        {
            BaseParam = home;
            TileMapEditorManager.GetInstanceWithoutCreate()?.BaseHandler = this;
        }
    }
}
