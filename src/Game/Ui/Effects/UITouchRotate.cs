using Pimm.Engine.Ui;

namespace Pimm.Game.Ui;

/// <summary>Lets the player turn a model that stands on show. Let go, it turns back.</summary>
[Needs(typeof(HitArea))]
public sealed class UITouchRotate : Component
{
    /// <summary>The model; without one, its own object.</summary>
    public SceneObject? RotateTarget;

    /// <summary>A tenth of a degree for each pixel, and how fast it turns back.</summary>
    public float RotateSpeed = 5;

    public bool openAutomationRotate = true;

    /// <summary>The yaw at rest, on whatever the model stands.</summary>
    public float RotateAngle;

    private bool isDrag;

    protected override void FirstFrame()
    {
        RotateTarget = RotateTarget.Exists() ? RotateTarget : Object;
        var area = Object.Get<HitArea>()!;
        area.DragStart.Add(_ => isDrag = false);
        area.Drag.Add(Turn);
        area.DragEnd.Add(_ => isDrag = true);
    }

    protected override void EachFrame()
    {
        if (!isDrag || !openAutomationRotate || !RotateTarget.Exists())
        {
            return;
        }

        var rest = Angles3.ToRotation(new Vector3(0, RotateAngle, 0));
        var rotation = Quaternion.Slerp(RotateTarget.LocalRotation, rest, Math.Min(Clock.FrameTime * RotateSpeed / 20, 1));
        isDrag = Numbers.Angle(rotation, rest) >= 1;
        RotateTarget.LocalRotation = isDrag ? rotation : rest;
    }

    private void Turn(Vector2 pixels)
    {
        RotateTarget.IfExists()?.Turn(new Vector3(0, pixels.X * RotateSpeed / -10, 0));
    }
}
