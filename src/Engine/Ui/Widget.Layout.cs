using Pimm.Engine.Drawing;

namespace Pimm.Engine.Ui;

// Every change marks the widgets around it. Whoever asks for a size settles what that size depends on, and the frame's
// end settles the rest, so that pictures never show half a layout.
public abstract partial class Widget
{
    // What was asked for. Without it, surroundings or content decide.
    private float? _width;
    private float? _height;
    private Edge? _left;
    private Edge? _right;
    private Edge? _top;
    private Edge? _bottom;
    private Edges? _padding;
    private Pivot _pivot;
    private float _grow;

    private Vector2 _extent;
    private float _contentWidth = float.NaN;
    private (float Width, float Height) _contentHeight = (float.NaN, 0);
    private bool _hasBox;
    private bool _isArranged;
    private bool _awaitsVisit = true;

    /// <summary>Set to 0, the widget is as wide as its content needs.</summary>
    public float Width
    {
        get => Extent.X;
        set
        {
            _width = value > 0 ? value : null;
            Unsettle();
        }
    }

    /// <summary>Set to 0, the widget is as high as its content needs.</summary>
    public float Height
    {
        get => Extent.Y;
        set
        {
            _height = value > 0 ? value : null;
            Unsettle();
        }
    }

    /// <summary>Holds this edge to the same edge of the widget around; opposite edges together stretch it.</summary>
    public Edge? Left
    {
        get => _left;
        set => Set(ref _left, value);
    }

    public Edge? Right
    {
        get => _right;
        set => Set(ref _right, value);
    }

    public Edge? Top
    {
        get => _top;
        set => Set(ref _top, value);
    }

    public Edge? Bottom
    {
        get => _bottom;
        set => Set(ref _bottom, value);
    }

    /// <summary>The point that stands where the object is, and from which the widget grows.</summary>
    public Pivot Pivot
    {
        get => _pivot;
        set
        {
            Set(ref _pivot, value);
            Redraw();
        }
    }

    /// <summary>
    /// Room between the edges and what is inside. A widget that has it centres what is inside and, without a size of its
    /// own, is as large as that needs.
    /// </summary>
    public Edges? Padding
    {
        get => _padding;
        set => Set(ref _padding, value);
    }

    /// <summary>In a row or column: the share that this widget gets of the length that the others leave.</summary>
    public float Grow
    {
        get => _grow;
        set => Set(ref _grow, value);
    }

    /// <summary>Width and height as they are now, settled if need be.</summary>
    public Vector2 Extent
    {
        get
        {
            TakeOwnBox();
            return _extent;
        }
    }

    /// <summary>The lower left corner, seen from the object's origin.</summary>
    public Vector2 Corner => -_pivot.Place() * Extent;

    /// <summary>Does it lie at a point of the screen, whatever covers it there?</summary>
    public bool LiesAt(Vector2 pixel)
    {
        var place = Object.ToLocal(Interface.ToWorld(pixel)).AsVector2() - Corner;
        return place.X > 0 && place.Y > 0 && place.X < Extent.X && place.Y < Extent.Y;
    }

    /// <summary>The size that it was given last, for code that runs while it is being settled.</summary>
    private protected Vector2 Given => _extent;

    internal bool IsHeldX => _left is not null || _right is not null;

    internal bool IsHeldY => _top is not null || _bottom is not null;

    internal bool HasWidth => _width is not null || IsHeldX;

    internal bool HasHeight => _height is not null || IsHeldY;

    /// <summary>The natural size of a picture that keeps its proportions until both its width and its height are given.</summary>
    private protected virtual Vector2? Shape => null;

    internal bool KeepsShape => Shape is not null;

    /// <summary>In a row that is too short, it gets smaller before anything sticks out.</summary>
    internal virtual bool Yields => false;

    /// <summary>Without a width and edges it takes all the width around it.</summary>
    private protected virtual bool WantsAllWidth => false;

    private protected virtual bool WantsAllHeight => false;

    /// <summary>The rectangle for what is inside, seen from the object's origin.</summary>
    private protected (Vector2 Corner, Vector2 Extent) Room
    {
        get
        {
            var padding = _padding ?? default;
            return (GivenCorner + new Vector2(padding.Left, padding.Bottom), Vector2.Max(_extent - padding.Size, Vector2.Zero));
        }
    }

    /// <summary>Where the object stands beside the place that layout gives it.</summary>
    private protected virtual Vector2 Moved => Vector2.Zero;

    /// <summary>Tells the widget around an object that something has come, gone or changed places there.</summary>
    internal static void InsideChanged(SceneObject? item)
    {
        if (At(item) is { } widget)
        {
            widget.Unsettle();
            Interface.Reordered();
        }
    }

    /// <summary>Settles this widget and everything shown inside it.</summary>
    internal void Settle()
    {
        if (!_awaitsVisit)
        {
            return;
        }

        _awaitsVisit = false;
        ArrangeIfNeeded();
        SettleInside(Object);

        static void SettleInside(SceneObject item)
        {
            foreach (var child in item.Children)
            {
                if (!child.Active)
                {
                    continue;
                }

                if (child.Widget is { } widget)
                {
                    widget.Settle();
                }
                else
                {
                    SettleInside(child);
                }
            }
        }
    }

    /// <summary>The width without any limit from outside.</summary>
    internal float WantedWidth()
    {
        if (_width is { } width)
        {
            return width;
        }

        if (float.IsNaN(_contentWidth))
        {
            _contentWidth = ContentWidth();
        }

        return _contentWidth;
    }

    /// <summary>The height that the widget needs when it is so wide.</summary>
    internal float WantedHeight(float width)
    {
        if (_height is { } height)
        {
            return height;
        }

        if (_contentHeight.Width != width)
        {
            _contentHeight = (width, ContentHeight(width));
        }

        return _contentHeight.Height;
    }

    /// <summary>Gives the widget its rectangle.</summary>
    /// <param name="corner">The lower left corner, seen from the parent object; null where the object stands by itself.</param>
    internal void TakeBox((float? X, float? Y) corner, Vector2 extent)
    {
        if (extent != _extent)
        {
            _extent = extent;
            _isArranged = false;
            _awaitsVisit = true;
            Object.Get<HitArea>()?.Resized();
            Redraw();
        }

        _hasBox = true;
        var (pivot, at) = (_pivot.Place() * extent + Moved, Home ?? Object.LocalPosition);
        var place = new Vector3(corner.X + pivot.X ?? at.X, corner.Y + pivot.Y ?? at.Y, at.Z);
        if (Home is null)
        {
            Object.LocalPosition = place;
        }
        else
        {
            Home = place;
        }
    }

    /// <summary>Sets width and height at once; (0, 0) is the widget's own size.</summary>
    public void SetSize(Vector2 size) => (Width, Height) = (size.X, size.Y);

    internal override void ValuesCopied(Component original)
    {
        // The copied width and height were those of the moment, not those asked for.
        var from = (Widget)original;
        (_width, _height) = (from._width, from._height);
        Unsettle();
    }

    /// <summary>Has this widget and those around it measured and arranged anew.</summary>
    protected void Unsettle()
    {
        for (var at = this; at is not null && !at.IsAllUnknown; at = at.Above)
        {
            (at._hasBox, at._isArranged, at._awaitsVisit) = (false, false, true);
            (at._contentWidth, at._contentHeight) = (float.NaN, (float.NaN, 0));
        }

        Interface.Unsettled();
    }

    // Then all around it is unknown as well: whoever learns something of a widget asks what is inside first.
    private bool IsAllUnknown => !_hasBox && !_isArranged && _awaitsVisit && float.IsNaN(_contentWidth) && float.IsNaN(_contentHeight.Width);

    /// <summary>The width of what the widget shows, or of what is inside it.</summary>
    private protected virtual float ContentWidth() =>
        Shape is { } shape ? shape.X * (_height / shape.Y ?? 1)
        : _padding is { } padding ? WidestInside(Object) + padding.Size.X
        : 0;

    private protected virtual float ContentHeight(float width) =>
        Shape is { } shape ? shape.Y * (HasWidth ? width / shape.X : Math.Min(width / shape.X, 1))
        : _padding is { } padding ? HighestInside(Object, width) + padding.Size.Y
        : 0;

    /// <summary>What a picture takes of a rectangle.</summary>
    private Vector2 Shaped(Vector2 extent) =>
        Shape is { } shape && !HasWidth && !HasHeight ? shape * Math.Min(Math.Min(extent.X / shape.X, extent.Y / shape.Y), 1) : extent;

    /// <summary>Gives everything inside its rectangle.</summary>
    private protected virtual void ArrangeInside() => PlaceInside(Object, Vector2.Zero);

    /// <summary>Places a widget that stands by itself: by its edges, else centred, or left where it is if nothing is arranged here.</summary>
    /// <param name="shift">From this object's origin to that of the widget's parent.</param>
    private protected void Place(Widget item, Vector2 shift)
    {
        var room = Room;
        float? align = _padding is null ? null : 0.5f;
        var width = item.WidthIn(_extent.X, room.Extent.X, align is not null);
        var extent = new Vector2(width, item.HeightIn(_extent.Y, room.Extent.Y, width, align is not null));
        Place(item, (room.Corner - shift, room.Extent), extent, item.FillsWidth ? 0 : align, item.FillsHeight ? 0 : align, shift);
    }

    /// <summary>Places a widget: by its edges where it has them, else by a share from 0 to 1 of what it leaves of its slot.</summary>
    /// <param name="alignX">Null where the object stays as it stands.</param>
    private protected void Place(
        Widget item, (Vector2 Corner, Vector2 Extent) slot, Vector2 extent, float? alignX, float? alignY, Vector2 shift = default)
    {
        var corner = GivenCorner - shift;
        extent = item.Shaped(extent);
        item.TakeBox(
            (Start(item._left, item._right, corner.X, _extent.X, slot.Corner.X, slot.Extent.X, extent.X, alignX),
            Start(item._bottom, item._top, corner.Y, _extent.Y, slot.Corner.Y, slot.Extent.Y, extent.Y, alignY)),
            extent);

        static float? Start(Edge? near, Edge? far, float corner, float whole, float slot, float room, float length, float? align) =>
            near is { } start ? corner + start.Of(whole)
            : far is { } end ? corner + whole - end.Of(whole) - length
            : slot + (room - length) * align;
    }

    private Vector2 GivenCorner => -_pivot.Place() * _extent;

    private bool FillsWidth => _width is null && !IsHeldX && WantsAllWidth;

    private bool FillsHeight => _height is null && !IsHeldY && WantsAllHeight;

    private static float WidestInside(SceneObject item)
    {
        var widest = 0f;
        foreach (var child in item.Children)
        {
            if (child.Active)
            {
                widest = Math.Max(widest, child.Widget is not { } widget ? WidestInside(child) : widget.IsHeldX ? 0 : widget.WantedWidth());
            }
        }

        return widest;
    }

    private float HighestInside(SceneObject item, float width)
    {
        var highest = 0f;
        var room = width - _padding.GetValueOrDefault().Size.X;
        foreach (var child in item.Children)
        {
            if (child.Active)
            {
                highest = Math.Max(highest, child.Widget is not { } widget ? HighestInside(child, width)
                    : widget.IsHeldY ? 0
                    : widget.WantedHeight(widget.WidthIn(width, room, isArranged: true)));
            }
        }

        return highest;
    }

    /// <summary>Places the widgets in a group.</summary>
    /// <param name="shift">From this object's origin to that of the group.</param>
    private protected void PlaceInside(SceneObject item, Vector2 shift)
    {
        foreach (var child in item.Children)
        {
            if (!child.Active)
            {
                continue;
            }

            if (child.Widget is { } widget)
            {
                Place(widget, shift);
            }
            else
            {
                // Objects without a rectangle only group others.
                PlaceInside(child, shift + child.LocalPosition.AsVector2());
            }
        }
    }

    /// <summary>The width that the widget takes. What is arranged doesn't get wider than its room by itself.</summary>
    /// <param name="whole">The width of the widget around it, with its padding: edges count from there.</param>
    internal float WidthIn(float whole, float room, bool isArranged) =>
        _left is { } left && _right is { } right ? Math.Max(whole - left.Of(whole) - right.Of(whole), 0)
        : FillsWidth ? room
        : _width is null && isArranged ? Math.Min(WantedWidth(), room)
        : WantedWidth();

    internal float HeightIn(float whole, float room, float width, bool isArranged) =>
        _bottom is { } bottom && _top is { } top ? Math.Max(whole - bottom.Of(whole) - top.Of(whole), 0)
        : FillsHeight ? room
        : _height is null && isArranged ? Math.Min(WantedHeight(width), room)
        : WantedHeight(width);

    private void TakeOwnBox()
    {
        // In pictures everything shown has its place; no need to ask those around.
        if (!Interface.IsSettled || !Object.IsShown)
        {
            Above?.ArrangeIfNeeded();
        }

        if (!_hasBox)
        {
            // Nobody arranges it: it stands alone or is hidden.
            var width = WantedWidth();
            TakeBox((null, null), new Vector2(width, WantedHeight(width)));
        }
    }

    private protected void ArrangeIfNeeded()
    {
        TakeOwnBox();
        if (!_isArranged)
        {
            _isArranged = true;
            ArrangeInside();
        }
    }

    /// <summary>Sets what the layout depends on.</summary>
    private protected void Set<T>(ref T field, T value)
    {
        if (!EqualityComparer<T>.Default.Equals(field, value))
        {
            field = value;
            Unsettle();
        }
    }
}
