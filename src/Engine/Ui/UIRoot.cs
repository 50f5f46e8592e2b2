using Pimm.Engine.Drawing;

namespace Pimm.Engine.Ui;

/// <summary>
/// Carries a part of the interface. Screens are its children. In the world it is so small that the visible height is 2,
/// which lets models stand among widgets.
/// </summary>
[Element]
public sealed class UIRoot : Panel
{
    internal const float WorldHeight = 2;

    // Models among widgets reach that far to the front and back.
    private const float Reach = 10;

    /// <summary>Looks straight at the interface. It draws nothing itself, and stands in no scene, where it would be taken for a camera that does.</summary>
    internal Camera Camera { get; } = MakeCamera();

    protected internal override void SwitchedOn()
    {
        Interface.Roots.Add(this);
        base.SwitchedOn();

        // Whoever places something before the first frame reckons with it.
        Fit();
    }

    protected internal override void SwitchedOff()
    {
        Interface.Roots.Remove(this);
        base.SwitchedOff();
    }

    /// <summary>Takes the size of the window.</summary>
    internal void Fit()
    {
        Object.LocalScale = new Vector3(WorldHeight / Interface.Height);
        TakeBox((null, null), new Vector2(Interface.Width, Interface.Height));
    }

    private static Camera MakeCamera()
    {
        var camera = new SceneObject("Camera", detached: true).Add<Camera>();
        (camera.OrthographicSize, camera.Near, camera.Far) = (WorldHeight / 2, -Reach, Reach);
        return camera;
    }

    private protected override float ContentWidth() => Interface.Width;

    private protected override float ContentHeight(float width) => Interface.Height;
}
