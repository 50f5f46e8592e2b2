using Pimm.Engine.Input;

namespace Pimm.Engine.Ui;

/// <summary>
/// Lets the player carry the object. It follows the finger in every picture; the game hears of it once a frame. Its own
/// hit area is off meanwhile, so that what lies beneath can be found.
/// </summary>
[Needs(typeof(HitArea))]
public class DragItem : Component, ICarrier
{
    /// <summary>False while it stays where it is.</summary>
    public bool Interactable { get; set; } = true;

    /// <summary>Carries a copy and leaves the object in its place.</summary>
    public bool DragsCopy { get; set; }

    /// <summary>Told with what lies beneath when the item is let go; null for nothing.</summary>
    public Notice<SceneObject?> Dropped { get; } = new();

    public bool IsDragged { get; private set; }

    /// <summary>What moves: the object, or its copy.</summary>
    public SceneObject Carried { get; private set; } = null!;

    /// <summary>The topmost touchable object under the finger.</summary>
    public static SceneObject? Beneath => Interface.AreaAt(Pointer.Position)?.Object;

    Vector2 ICarrier.Ahead => (Devices.PointerNow - Pointer.Position) / Interface.PixelsPerUnit;

    protected internal override void Created()
    {
        var area = Object.Get<HitArea>()!;
        area.DragStart.Add(OnStart);
        area.Drag.Add(OnMove);
        area.DragEnd.Add(OnEnd);
    }

    protected internal override void SwitchedOff()
    {
        if (IsDragged)
        {
            End(null);
        }
    }

    protected virtual void OnDragDropStart()
    {
    }

    /// <param name="delta">In the units of the object's parent.</param>
    protected virtual void OnDragDropMove(Vector2 delta) => Carried.LocalPosition += new Vector3(delta, 0);

    /// <param name="surface">What lies beneath; null for nothing.</param>
    protected virtual void OnDragDropRelease(SceneObject? surface)
    {
    }

    private void OnStart(HitArea area)
    {
        if (!Interactable || !IsOn)
        {
            return;
        }

        IsDragged = true;
        Carried = DragsCopy ? Object.Clone() : Object;
        Carried.Get<HitArea>()!.Enabled = false;
        if (Carried.Widget is { } widget)
        {
            widget.Carrier = this;
        }

        OnDragDropStart();
    }

    private void OnMove(Vector2 pixels)
    {
        if (IsDragged)
        {
            var parent = Carried.Parent?.Scale ?? Vector3.One;
            OnDragDropMove(pixels * (UIRoot.WorldHeight / Screen.Height) / parent.AsVector2());
            Carried.ForgetLastPicture();
        }
    }

    private void OnEnd(HitArea area)
    {
        if (IsDragged)
        {
            End(Beneath);
        }
    }

    private void End(SceneObject? surface)
    {
        IsDragged = false;
        if (Carried.Widget is { } widget)
        {
            widget.Carrier = null;
        }

        if (DragsCopy)
        {
            Carried.Destroy();
        }
        else
        {
            Carried.Get<HitArea>()!.Enabled = true;
        }

        OnDragDropRelease(surface);
        Dropped.Tell(surface);
    }
}
