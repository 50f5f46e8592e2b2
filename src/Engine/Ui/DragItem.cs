using Pimm.Engine.Input;

namespace Pimm.Engine.Ui;

/// <summary>
/// Lets the player carry the object, above everything else on its screen. It follows the finger in every picture; the game
/// hears of it once a frame. Let go, it is back in its place, and whoever hears of that may put it elsewhere. In a list the
/// finger carries it across the list or after a short rest; else the list scrolls.
/// </summary>
[Needs(typeof(HitArea))]
public class DragItem : Component, ICarrier
{
    private SceneObject? _parent;
    private Vector3 _home;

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
        area.LetsListsScroll = true;
        area.DragStart.Add(OnStart);
        area.Drag.Add(OnMove);
        area.DragEnd.Add(OnEnd);
    }

    protected internal override void SwitchedOff() => LetGo();

    protected virtual void OnDragDropStart()
    {
    }

    /// <param name="delta">In the units of the object's parent.</param>
    protected virtual void OnDragDropMove(Vector2 delta) => Carried.LocalPosition += new Vector3(delta, 0);

    /// <param name="surface">What lies beneath; null for nothing.</param>
    protected virtual void OnDragDropRelease(SceneObject? surface)
    {
    }

    /// <summary>Lets go of the object, though the finger is still down.</summary>
    protected void LetGo()
    {
        if (IsDragged)
        {
            End(null);
        }
    }

    private void OnStart(HitArea area)
    {
        if (!Interactable || !IsOn)
        {
            return;
        }

        IsDragged = true;
        Carried = DragsCopy ? CopyOntoScreen() : Object;
        (_parent, _home) = (Carried.Parent, Carried.LocalPosition);
        Carried.Get<HitArea>()!.IsCarried = true;
        if (Carried.Widget is { } widget)
        {
            (widget.Carrier, widget.Home) = (this, _home);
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
        if (DragsCopy)
        {
            Carried.Destroy();
        }
        else
        {
            PutBack();
        }

        OnDragDropRelease(surface);
        Dropped.Tell(surface);
    }

    private void PutBack()
    {
        Object.Get<HitArea>()!.IsCarried = false;
        if (Object.Widget is { } widget)
        {
            _home = widget.Home ?? _home;
            (widget.Carrier, widget.Home) = (null, null);
        }

        if (Object.Parent == _parent)
        {
            Object.LocalPosition = _home;
        }
        else
        {
            // It was given to others on the way: they have a place for it, or it stays where it is.
            Widget.InsideChanged(Object.Parent);
        }
    }

    /// <summary>A copy that looks the same and stands in no row or list, where it would get a place of its own.</summary>
    private SceneObject CopyOntoScreen()
    {
        var screen = Object.Parent;
        while (screen is { Parent: { } above } && !above.Has<UIRoot>(out _) && !screen.Has<UIRoot>(out _))
        {
            screen = above;
        }

        var copy = Object.Clone();
        if (copy.Widget is { } widget)
        {
            var extent = Object.Widget!.Extent;
            (widget.Left, widget.Right, widget.Top, widget.Bottom) = (null, null, null, null);
            widget.SetSize(extent);
        }

        copy.SetParent(screen, keepWorld: true);
        return copy;
    }
}
