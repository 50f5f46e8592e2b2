using Pimm.Engine.Drawing;

namespace Pimm.Engine.Ui;

/// <summary>
/// A rectangle of the interface: a picture, a text, or room that arranges others. Positions and lengths are in interface
/// units, x to the right, y up. A window of 1136 x 640 shows one unit as one pixel.
/// </summary>
public abstract partial class Widget : Component, IHasColor
{
    private Color _color = Color.White;
    private bool _grey;
    private int _depth;
    private float _pixels;

    /// <summary>Multiplies the colours of what it shows. The alpha fades everything inside as well.</summary>
    public virtual Color Color
    {
        get => _color;
        set
        {
            if (_color != value)
            {
                var onlyAlpha = _color.WithAlpha(value.A) == value;
                _color = value;
                Interface.Changed();
                if (!onlyAlpha)
                {
                    Redraw();
                }
            }
        }
    }

    /// <summary>The alpha of the colour.</summary>
    public float Alpha
    {
        get => Color.A;
        set => Color = Color.WithAlpha(value);
    }

    /// <summary>Among the widgets of one panel, higher ones are drawn over lower ones. Equal ones stand in the order of the tree.</summary>
    public virtual int Depth
    {
        get => _depth;
        set
        {
            if (_depth != value)
            {
                _depth = value;
                Interface.Reordered();
            }
        }
    }

    /// <summary>The panel that clips this widget and draws it.</summary>
    public Panel? Panel => Object.Parent?.GetAbove<Panel>();

    /// <summary>The nearest widget around this one.</summary>
    internal Widget? Above => At(Object.Parent);

    /// <summary>What it looks like, in its own units around its object's origin.</summary>
    internal Figure Figure { get; } = new();

    internal bool NeedsFigure { get; set; } = true;

    /// <summary>Where pictures show it.</summary>
    internal DrawnPose Pose { get; } = new();

    /// <summary>Adds <paramref name="value"/> to the depth of every widget and panel that has one of its own, from an object downwards.</summary>
    public static void ShiftDepth(SceneObject top, int value)
    {
        if (top.Widget is { } widget && widget.HasOwnDepth)
        {
            widget.Depth += value;
        }

        foreach (var child in top.Children)
        {
            ShiftDepth(child, value);
        }
    }

    /// <summary>The nearest widget on an object or above it.</summary>
    internal static Widget? At(SceneObject? item)
    {
        while (item is not null && item.Widget is null)
        {
            item = item.Parent;
        }

        return item?.Widget;
    }

    internal virtual bool HasOwnDepth => true;

    /// <summary>Draws the widget into its emptied figure. Called when something has changed, not for every picture.</summary>
    /// <param name="pixels">Pixels of the window for one unit of this widget.</param>
    protected internal virtual void Draw(Figure figure, float pixels)
    {
    }

    /// <summary>Shows the widget and everything inside it without colours: something that can't be used now.</summary>
    public bool Grey
    {
        get => _grey;
        set
        {
            _grey = value;
            Interface.Changed();
        }
    }

    /// <summary>
    /// Where pictures show the widget while a hand holds it: they follow the hand at once, the game's frames come later.
    /// Null when it stands where it stands.
    /// </summary>
    /// <param name="place">From the widget's units to those of the interface.</param>
    internal virtual Matrix3x2? FindShift(Matrix3x2 place) => null;

    /// <summary>What holds the widget to the player's hand at this moment.</summary>
    internal ICarrier? Carrier { get; set; }

    /// <summary>The place that waits for it while a hand carries it elsewhere.</summary>
    internal Vector3? Home { get; set; }

    /// <summary>How far what is inside gives way in pictures, beside the widget itself.</summary>
    internal virtual Vector2 Sinks => Vector2.Zero;

    /// <summary>At the end of each frame.</summary>
    internal virtual void TakePose() => Pose.Take(Object);

    /// <summary>Draws the figure anew if something about it has changed.</summary>
    /// <param name="pixels">Pixels of the window for one unit of this widget.</param>
    internal void Renew(float pixels, bool rests, bool windowChanged)
    {
        // Figures with text are made for a size. While that changes, the old one is stretched, or every picture of a
        // window that springs open would draw all its letters anew. Windows open from small, so the first guess is full size.
        var wanted = _pixels == 0 ? Math.Max(pixels, Interface.PixelsPerUnit) : rests ? pixels : _pixels;
        if (NeedsFigure || windowChanged || (Figure.IsExact && MathF.Abs(wanted - _pixels) > 0.001f * wanted))
        {
            (NeedsFigure, _pixels) = (false, wanted);
            Figure.Clear();
            Draw(Figure, wanted);
        }
    }

    /// <summary>How a picture is painted with this widget's colour. Black means the greyed look.</summary>
    private protected (InterfaceLook Look, uint Color) FindLook(bool addsLight)
    {
        var isBlack = _color is { R: 0, G: 0, B: 0 };
        return (isBlack ? InterfaceLook.Grey : addsLight ? InterfaceLook.Light : InterfaceLook.Normal, (isBlack ? Color.White : _color.WithAlpha(1)).ToBytes());
    }

    /// <summary>Sets what only the looks depend on.</summary>
    private protected void Show<T>(ref T field, T value)
    {
        field = value;
        Redraw();
    }

    /// <summary>Has the widget drawn anew for the next picture.</summary>
    protected void Redraw()
    {
        NeedsFigure = true;
        Interface.Changed();
    }

    protected internal override void SwitchedOn()
    {
        if (Object.Widget != this)
        {
            Log.Warning($"{Object.Path} has two widgets; {GetType().Name} isn't drawn");
        }

        NeedsFigure = true;
        Interface.Reordered();
    }

    protected internal override void SwitchedOff()
    {
        // It is drawn anew when it comes back. Until then it must not keep pictures and pages of letters.
        Figure.Clear();
        Interface.Reordered();
    }
}
