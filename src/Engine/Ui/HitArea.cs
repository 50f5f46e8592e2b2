using Pimm.Engine.Input;

namespace Pimm.Engine.Ui;

/// <summary>
/// Where a widget can be touched. It is as large as the widget, or as everything inside an object without one, and
/// switches off apart from the looks: a greyed button may still answer, a visible one may not. In the world it is a flat
/// box on its object's layer, which rays find where it isn't clipped away.
/// </summary>
public sealed class HitArea : Collider
{
    private const float Thickness = 0.001f;

    private float _reach;

    /// <summary>Units beyond the widget that still count: small buttons want large areas.</summary>
    public float Reach
    {
        get => _reach;
        set => Change(ref _reach, value);
    }

    /// <summary>Everything beside it in its row counts as well: the text of a box, for example.</summary>
    public bool TakesRow { get; set; }

    /// <summary>Clicks here, as long as a finger could: Escape on what closes a window, Enter on its main button.</summary>
    public Key Key { get; set; }

    /// <summary>
    /// Seconds after it has appeared in which no finger clicks here. What covers the whole window for a new one would else be closed
    /// by the second of two quick clicks, which is still meant for what has opened it.
    /// </summary>
    public float Delay { get; set; }

    /// <summary>Told when a finger goes down here.</summary>
    public Notice<HitArea> Press { get; } = new();

    /// <summary>Told when the finger that went down here goes up, wherever it is by then.</summary>
    public Notice<HitArea> Release { get; } = new();

    /// <summary>Down and up here, without a drag in between.</summary>
    public Notice<HitArea> Click { get; } = new();

    /// <summary>Once a finger has rested here for a while. If somebody listens, no click follows.</summary>
    public Notice<HitArea> LongPress { get; } = new();

    /// <summary>The finger that went down here moves away. The drag belongs to it until it goes up.</summary>
    public Notice<HitArea> DragStart { get; } = new();

    /// <summary>Told once a frame with how many pixels the finger has moved.</summary>
    public Notice<Vector2> Drag { get; } = new();

    public Notice<HitArea> DragEnd { get; } = new();

    /// <summary>A finger is on it at this moment.</summary>
    public bool IsHeld => Touches.Aimed == this;

    /// <summary>The mouse is over it at this moment.</summary>
    public bool IsHovered => Touches.Hovered == this;

    /// <summary>Fingers that went down before this time click nothing here.</summary>
    internal double ClicksFrom { get; private set; }

    /// <summary>A hand carries it: it is drawn above its screen, and touches find what lies beneath.</summary>
    internal bool IsCarried
    {
        get;
        set
        {
            field = value;
            Interface.Reordered();
        }
    }

    /// <summary>A finger that moves along a list scrolls it, and drags this area only across the list or after a short rest.</summary>
    internal bool LetsListsScroll { get; set; }

    internal bool WantsDrags => !(DragStart.IsEmpty && Drag.IsEmpty && DragEnd.IsEmpty);

    /// <summary>The rectangle that can be touched and isn't clipped away, seen from the object's origin.</summary>
    private (Vector2 Low, Vector2 High) Rectangle
    {
        get
        {
            var (low, high) = Object.Widget switch
            {
                Panel { Clips: true } panel => panel.ClipRectangle,
                _ when TakesRow && Object.Parent?.Widget is { } row => (ToLocal(row, row.Corner), ToLocal(row, row.Corner + row.Extent)),
                { } widget => (widget.Corner, widget.Corner + widget.Extent),
                null => Interface.AreaOf(Object),
            };
            (low, high) = (low - new Vector2(_reach), high + new Vector2(_reach));
            for (var panel = Object.GetAbove<Panel>(); panel is not null; panel = panel.Panel)
            {
                if (panel.Clips)
                {
                    var (clipLow, clipHigh) = panel.ClipRectangle;
                    low = Vector2.Max(low, ToLocal(panel, clipLow));
                    high = Vector2.Min(high, ToLocal(panel, clipHigh));
                }
            }

            return (low, high);
        }
    }

    /// <summary>For what stays and shows something new: it takes no clicks for a moment again.</summary>
    public void BeginDelay() => ClicksFrom = Clock.RealNow + Delay;

    protected internal override void SwitchedOn()
    {
        base.SwitchedOn();
        BeginDelay();
        Interface.Reordered();
    }

    protected internal override void SwitchedOff()
    {
        base.SwitchedOff();
        Interface.Reordered();
    }

    /// <summary>Not in the last moment of a scene: whoever clicks then means what was there before, and the answer would come into the next one.</summary>
    internal void TakeClick()
    {
        if (!Scenes.AreGoing)
        {
            Click.Tell(this);
        }
    }

    /// <summary>Does the area lie at a point of the interface's world?</summary>
    internal bool Covers(Vector3 point)
    {
        if (Object.Scale is { X: 0 } or { Y: 0 })
        {
            // No point has a place in it.
            return false;
        }

        var ((low, high), at) = (Rectangle, Object.ToLocal(point));
        return at.X >= low.X && at.X < high.X && at.Y >= low.Y && at.Y < high.Y;
    }

    /// <summary>The widget has another size now.</summary>
    internal void Resized()
    {
        if (Proxy is not null)
        {
            Object.PoseFollower?.PoseChanged();
        }
    }

    internal override Solid Place(in Matrix4x4 world)
    {
        var (low, high) = Rectangle;
        // What is clipped away altogether has no size and is found by nobody.
        var half = Vector2.Max(high - low, Vector2.Zero) / 2;
        var scale = new Vector3(world.X.AsVector3().Length(), world.Y.AsVector3().Length(), 1);
        var axes = (Numbers.Normalize(world.X.AsVector3()), Numbers.Normalize(world.Y.AsVector3()), Numbers.Normalize(world.Z.AsVector3()));
        return new Solid(Vector3.Transform(new Vector3((low + high) / 2, 0), world), axes, new Vector3(half, Thickness) * scale);
    }

    private Vector2 ToLocal(Widget other, Vector2 point) => Object.ToLocal(other.Object.ToWorld(new Vector3(point, 0))).AsVector2();
}
