using Pimm.Engine.Drawing;

namespace Pimm.Engine.Ui;

/// <summary>Keeps a widget where something in the world is seen: a name plate above its tank, a bubble above who speaks.</summary>
public sealed class Pinned : Component, IFollowsWorld
{
    /// <summary>What it belongs to. The widget shows only while that is shown.</summary>
    [NotAValue]
    public SceneObject? Target { get; set; }

    /// <summary>The name of the target, for templates: it may stand in another one.</summary>
    public string To { get; set; } = "";

    /// <summary>How far from the target's place, in the world.</summary>
    public Vector3 Offset { get; set; }

    protected internal override void FrameEnd()
    {
        if (!Target.Exists())
        {
            Target = To.Length > 0 ? World.Find(To) : null;
        }

        if (Target is not { IsShown: true } target || CameraOn(target.Layer) is not { } camera)
        {
            Show(false);
            return;
        }

        Show(true);

        // What is arranged after this would go back to the place that it has in a stack.
        if (!Interface.IsSettled)
        {
            Interface.Settle();
        }

        var seen = camera.WorldToScreen(target.Position + Offset);
        Object.Position = Interface.ToWorld(new Vector2(seen.X, seen.Y)) with { Z = Object.Position.Z };
    }

    /// <summary>It comes and goes at once: between two frames nobody sees it grow, or shrink over the next screen.</summary>
    private void Show(bool isShown)
    {
        var scale = isShown ? Vector3.One : Vector3.Zero;
        if (Object.LocalScale != scale)
        {
            Object.LocalScale = scale;
            Object.ForgetLastPicture();
        }
    }

    private static Camera? CameraOn(int layer)
    {
        foreach (var camera in Stage.AllCameras)
        {
            if (Layers.Contains(camera.Mask, layer))
            {
                return camera;
            }
        }

        return null;
    }
}
