using Pimm.Engine.Drawing;

namespace Pimm.Engine.Ui;

/// <summary>
/// Room for widgets that are drawn together and, if it clips, only inside it. Without a size it takes all the room
/// around it. Panels stand in the order of the tree, so that what was opened last lies on top. One with a sorting order,
/// layer or depth of its own lies above or below the rest of its screen.
/// </summary>
[Element]
public class Panel : Widget
{
    private string? _sortingLayer;
    private int? _sortingOrder;
    private int? _depth;
    private bool _clips;
    private Edges _softness;
    private Vector2 _clipOffset;
    private Vector2 _clipBefore;
    private Vector2 _clipNow;

    /// <summary>Nothing is shown outside the panel, nor can it be touched there.</summary>
    public bool Clips
    {
        get => _clips;
        set => SetLook(ref _clips, value);
    }

    /// <summary>Units over which the edges of a clipping panel fade.</summary>
    public Edges Softness
    {
        get => _softness;
        set => SetLook(ref _softness, value);
    }

    /// <summary>Moves what is clipped against the panel's object: a scrolled list moves the object one way and this the other.</summary>
    public Vector2 ClipOffset
    {
        get => _clipOffset;
        set => SetLook(ref _clipOffset, value);
    }

    /// <summary>The first thing that counts in the drawing order. A panel without one has that of the panel around it; so with the next two.</summary>
    public string SortingLayer
    {
        get => _sortingLayer ?? Panel?.SortingLayer ?? SortingLayers.Default;
        set => SetOrder(ref _sortingLayer, value);
    }

    public int SortingOrder
    {
        get => _sortingOrder ?? Panel?.SortingOrder ?? 0;
        set => SetOrder(ref _sortingOrder, value);
    }

    public override int Depth
    {
        get => _depth ?? Panel?.Depth ?? 0;
        set => SetOrder(ref _depth, value);
    }

    private protected virtual Edges ShownSoftness => _softness;

    /// <summary>The clipped area, seen from the object's origin.</summary>
    internal (Vector2 Low, Vector2 High) ClipRectangle => (Corner + _clipOffset, Corner + _clipOffset + Extent);

    internal override bool HasOwnDepth => _depth is not null;

    internal bool HasOwnOrder => _sortingLayer is not null || _sortingOrder is not null || _depth is not null;

    private protected override bool WantsAllWidth => true;

    private protected override bool WantsAllHeight => true;

    internal override void ValuesCopied(Component original)
    {
        base.ValuesCopied(original);
        var from = (Panel)original;
        (_sortingLayer, _sortingOrder, _depth) = (from._sortingLayer, from._sortingOrder, from._depth);
    }

    internal override void TakePose()
    {
        base.TakePose();
        _clipBefore = Pose.Moves ? _clipNow : _clipOffset;
        _clipNow = _clipOffset;
    }

    /// <summary>The clipped area in a picture, which moves as smoothly as the panel.</summary>
    internal ClipArea ClipAt(Matrix3x2 place, float part)
    {
        var corner = Corner + Vector2.Lerp(_clipBefore, _clipNow, part);
        var (a, b) = (Vector2.Transform(corner, place), Vector2.Transform(corner + Extent, place));
        var (scale, soft) = (new Vector2(MathF.Abs(place.M11), MathF.Abs(place.M22)), ShownSoftness);
        return new ClipArea(
            Vector2.Min(a, b),
            Vector2.Max(a, b),
            new Edges(soft.Left * scale.X, soft.Bottom * scale.Y, soft.Right * scale.X, soft.Top * scale.Y));
    }

    private static void SetLook<T>(ref T field, T value)
    {
        field = value;
        Interface.Changed();
    }

    private static void SetOrder<T>(ref T field, T value)
    {
        field = value;
        Interface.Reordered();
    }
}
