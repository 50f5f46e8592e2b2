using Pimm.Core.Events;
using Pimm.Engine.Ui;

namespace Pimm.Game.Screens.Island;

/// <summary>The names over the buildings of the harbour. They make way for the arrows that move everything on the island.</summary>
public sealed class HarbourSigns : Component
{
    protected override void Created() => this.Listen(
        GlobalEventDef.EVENT_MAP_EDIT_MOVEALL_ON_OFF, (_, args) => Object.Get<Widget>()?.Alpha = args is true ? 0 : 1);
}
