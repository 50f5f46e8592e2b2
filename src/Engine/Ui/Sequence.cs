using Pimm.Engine.Drawing;

namespace Pimm.Engine.Ui;

public enum Align
{
    Center,

    /// <summary>At the left of a column, at the top of a row.</summary>
    Start,
    End,

    /// <summary>As wide as the column, as high as the row.</summary>
    Stretch,
}

/// <summary>Widgets one after the other. Those held by their edges in this direction don't take part.</summary>
public abstract class Sequence : Widget
{
    private readonly List<Widget> _items = [];
    private readonly List<Vector2> _sizes = [];
    private float _gap;
    private Align _align;

    private protected Sequence() => Padding = default(Edges);

    /// <summary>Units between two neighbours.</summary>
    public float Gap
    {
        get => _gap;
        set => Set(ref _gap, value);
    }

    /// <summary>Where widgets stand across the line when they are smaller than it.</summary>
    public Align Align
    {
        get => _align;
        set => Set(ref _align, value);
    }

    private protected abstract bool IsColumn { get; }

    private protected override bool WantsAllWidth => IsColumn ? _align == Align.Stretch : SomethingGrows;

    private protected override bool WantsAllHeight => IsColumn ? SomethingGrows : _align == Align.Stretch;

    private bool SomethingGrows
    {
        get
        {
            foreach (var child in Object.Children)
            {
                if (child is { Active: true, Widget.Grow: > 0 })
                {
                    return true;
                }
            }

            return false;
        }
    }

    private float Gaps => Math.Max(_items.Count - 1, 0) * _gap;

    private protected override float ContentWidth()
    {
        FindItems();
        var width = 0f;
        foreach (var item in _items)
        {
            width = !IsColumn ? width + item.WantedWidth() : item.IsHeldX ? width : Math.Max(width, item.WantedWidth());
        }

        return width + (IsColumn ? 0 : Gaps) + Padding.GetValueOrDefault().Size.X;
    }

    private protected override float ContentHeight(float width)
    {
        var padding = Padding.GetValueOrDefault().Size;
        Measure(width, null);
        var height = 0f;
        foreach (var size in _sizes)
        {
            height = IsColumn ? height + size.Y : Math.Max(height, size.Y);
        }

        return height + (IsColumn ? Gaps : 0) + padding.Y;
    }

    private protected override void ArrangeInside()
    {
        var (corner, room) = Room;
        Measure(Given.X, Given.Y);
        float? across = _align switch { Align.Start => IsColumn ? 0 : 1, Align.End => IsColumn ? 1 : 0, _ => 0.5f };
        var at = IsColumn ? corner.Y + room.Y : corner.X;
        for (var i = 0; i < _items.Count; i++)
        {
            var (item, size) = (_items[i], _sizes[i]);
            if (IsColumn)
            {
                at -= size.Y;
                Place(item, (corner with { Y = at }, room with { Y = size.Y }), size, across, 0.5f);
                at -= _gap;
            }
            else
            {
                Place(item, (corner with { X = at }, room with { X = size.X }), size, 0.5f, across);
                at += size.X + _gap;
            }
        }

        foreach (var child in Object.Children)
        {
            if (child is { Active: true, Widget: { } widget } && IsHeldAlong(widget))
            {
                Place(widget, Vector2.Zero);
            }
        }
    }

    /// <summary>Finds the size of every item: what it wants, then the length left over for those that grow.</summary>
    /// <param name="height">Null while the height is still to be found.</param>
    private void Measure(float width, float? height)
    {
        FindItems();
        _sizes.Clear();
        var padding = Padding.GetValueOrDefault().Size;
        var (roomX, roomY) = (width - padding.X, height - padding.Y);
        var (left, shares) = ((IsColumn ? roomY ?? 0 : roomX) - Gaps, 0f);
        foreach (var item in _items)
        {
            var size = IsColumn ? new Vector2(WidthAcross(item, width, roomX), 0) : new Vector2(item.Grow > 0 ? 0 : item.WantedWidth(), 0);
            size.Y = IsColumn && (item.Grow == 0 || height is null) ? item.WantedHeight(size.X) : 0;
            _sizes.Add(size);
            left -= IsColumn ? size.Y : size.X;
            shares += item.Grow;
        }

        if (!IsColumn && left < 0)
        {
            Yield(-left);
        }

        for (var i = 0; i < _items.Count; i++)
        {
            var (item, size) = (_items[i], _sizes[i]);
            var grown = item.Grow > 0 ? Math.Max(left, 0) * item.Grow / shares : 0;
            if (IsColumn)
            {
                size.Y = item.Grow > 0 && height is not null ? grown : size.Y;
            }
            else
            {
                size.X = item.Grow > 0 ? grown : size.X;
                size.Y = height is { } whole ? HeightAcross(item, whole, roomY!.Value, size.X) : item.WantedHeight(size.X);
            }

            _sizes[i] = size;
        }
    }

    /// <summary>Makes texts shorter, all by the same share, until the row fits.</summary>
    private void Yield(float tooLong)
    {
        var yielding = 0f;
        for (var i = 0; i < _items.Count; i++)
        {
            yielding += _items[i].Yields ? _sizes[i].X : 0;
        }

        for (var i = 0; i < _items.Count && yielding > 0; i++)
        {
            _sizes[i] *= _items[i].Yields ? Math.Max(1 - tooLong / yielding, 0) : 1;
        }
    }

    private float WidthAcross(Widget item, float whole, float room) =>
        _align == Align.Stretch && !item.IsHeldX && !item.KeepsShape ? room : item.WidthIn(whole, room, isArranged: true);

    private float HeightAcross(Widget item, float whole, float room, float width) =>
        _align == Align.Stretch && !item.IsHeldY && !item.KeepsShape ? room : item.HeightIn(whole, room, width, isArranged: true);

    /// <summary>Groups without a rectangle of their own get one, so that they take their room.</summary>
    private void FindItems()
    {
        _items.Clear();
        foreach (var child in Object.Children)
        {
            if (child.Active && (child.Widget ?? child.Add<Stack>()) is var item && !IsHeldAlong(item))
            {
                _items.Add(item);
            }
        }
    }

    private bool IsHeldAlong(Widget item) => IsColumn ? item.IsHeldY : item.IsHeldX;
}

/// <summary>Widgets from left to right.</summary>
[Element]
public sealed class Row : Sequence
{
    private protected override bool IsColumn => false;
}

/// <summary>Widgets from top to bottom.</summary>
[Element]
public sealed class Column : Sequence
{
    private protected override bool IsColumn => true;
}

/// <summary>Widgets on top of each other, as large as the largest.</summary>
[Element]
public sealed class Stack : Widget
{
    public Stack() => Padding = default(Edges);
}
