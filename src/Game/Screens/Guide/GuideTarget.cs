using Pimm.Engine.Ui;
using Pimm.Game.Base;

namespace Pimm.Game.Screens.Guide;

/// <summary>What the guide points at: a button or a place on the island. A window of another size shows it elsewhere.</summary>
internal sealed class GuideTarget
{
    private readonly Vector3 _first;
    private readonly SceneObject? _button;
    private readonly Vector3 _onButton;
    private readonly Vector3? _ground;

    /// <param name="position">In the interface. Nothing of the guide may lie over it.</param>
    public GuideTarget(Vector3 position)
    {
        _first = position;
        var pixel = Interface.ToScreen(position);
        if (Interface.AreaBelowCovers(pixel) is { } area)
        {
            (_button, _onButton) = (area.Object, area.Object.ToLocal(position));
        }
        else if (TileMapEditorManager.GetInstanceWithoutCreate() is { } island)
        {
            _ground = island.GroundAt(pixel) + island.Object.Position;
        }
    }

    /// <summary>Where it is to be seen now.</summary>
    public Vector3 Position =>
        _button.Exists() ? _button.ToWorld(_onButton)
        : _ground is { } ground && TileMapEditorManager.GetInstanceWithoutCreate()?.EditCamera.IfExists()?.WorldToScreen(ground) is { } seen
            ? Interface.ToWorld(new Vector2(seen.X, seen.Y))
        : _first;
}
