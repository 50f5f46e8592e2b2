using Pimm.Core.Events;
using Pimm.Engine.Ui;

namespace Pimm.Game.Screens.Island;

/// <summary>The names over the buildings of the harbour. They make way for the arrows that move everything on the island.</summary>
public sealed class HarbourSigns : Component
{
    protected override void Created() => this.Listen(
        GlobalEventDef.EVENT_MAP_EDIT_MOVEALL_ON_OFF, (_, args) => Object.Get<Widget>()?.Alpha = args is true ? 0 : 1);
}

/// <summary>Hides a sign while buttons of the hall lie over a part of it: half a word leads nowhere.</summary>
public sealed class MakesWay : Component
{
    private const float Pause = 0.1f;

    protected override void Created() => Every(0, Pause, () => Object.Get<Widget>()?.Alpha = IsCovered() ? 0 : 1);

    private bool IsCovered()
    {
        var (low, high) = Interface.AreaOf(Object);
        return Array.Exists([low, high, (low + high) / 2, new(low.X, high.Y), new(high.X, low.Y)], IsUnderButton);

        bool IsUnderButton(Vector2 corner) => Interface.AreaBelowCovers(Interface.ToScreen(Object.ToWorld(new Vector3(corner, 0)))) is not null;
    }
}
