using Pimm.Engine.Drawing;
using Pimm.Engine.Input;

namespace Pimm.Engine.Ui;

/// <summary>
/// Everything below the <see cref="UIRoot"/>s: its size, its order, what lies at a point of the screen, and its picture.
/// Units count from the middle, x to the right, y up.
/// </summary>
public static class Interface
{
    // What screens are designed for. Narrower windows keep the width and show more height.
    private const float DesignWidth = 1136;
    private const float DesignHeight = 640;

    private static readonly Static<State> Current = new(() => new State());

    /// <summary>The visible height in interface units.</summary>
    public static float Height => Camera.Aspect >= DesignWidth / DesignHeight ? DesignHeight : MathF.Floor(DesignWidth / Camera.Aspect);

    public static float Width => Height * Camera.Aspect;

    /// <summary>Pixels of the window for one interface unit.</summary>
    public static float PixelsPerUnit => Screen.Height / Height;

    /// <summary>The camera that sees the interface; null between scenes.</summary>
    public static Camera? Camera => Roots.Count > 0 ? Roots[0].Camera : null;

    internal static List<UIRoot> Roots => Current.Value.Roots;

    /// <summary>The interface as it is to be seen now.</summary>
    /// <param name="part">How far the picture lies between the last two frames, from 0 to 1.</param>
    public static InterfacePicture Draw(float part = 1) => Current.Value.Picture.Draw(part);

    /// <summary>The point of the screen at which something of the interface stands, in pixels from the lower left.</summary>
    public static Vector2 ToScreen(Vector3 world) =>
        new Vector2(world.X, world.Y) * (Screen.Height / UIRoot.WorldHeight) + new Vector2(Screen.Width, Screen.Height) / 2;

    /// <summary>The place in the world where the interface shows a point of the screen.</summary>
    public static Vector3 ToWorld(Vector2 pixel) =>
        new((pixel - new Vector2(Screen.Width, Screen.Height) / 2) * (UIRoot.WorldHeight / Screen.Height), 0);

    /// <summary>The topmost hit area at a point of the screen.</summary>
    public static HitArea? AreaAt(Vector2 pixel) => AreaAt(pixel, isBelowCovers: false);

    /// <summary>The topmost hit area at a point, below what covers the whole window for a while, such as the wait for an answer.</summary>
    public static HitArea? AreaBelowCovers(Vector2 pixel) => AreaAt(pixel, isBelowCovers: true);

    private static HitArea? AreaAt(Vector2 pixel, bool isBelowCovers)
    {
        if (!IsSettled)
        {
            Settle();
        }

        var (drawn, point) = (Current.Value.Order.Drawn, ToWorld(pixel));
        for (var i = drawn.Count - 1; i >= 0; i--)
        {
            if (drawn[i].Area is { } area && area.Covers(point) && !(isBelowCovers && CoversWindow(area)))
            {
                return area;
            }
        }

        return null;
    }

    /// <summary>Whether something lies over an area at a pixel that the area reaches.</summary>
    internal static bool IsCovered(HitArea area, Vector2 pixel) => AreaAt(pixel) != area && area.Covers(ToWorld(pixel));

    /// <summary>
    /// Clicks the topmost area that answers to a key; false when there is none. What covers the whole window keeps the
    /// key from all below it. Space does what Enter does.
    /// </summary>
    internal static bool Press(Key key)
    {
        if (!IsSettled)
        {
            Settle();
        }

        var drawn = Current.Value.Order.Drawn;
        for (var i = drawn.Count - 1; i >= 0; i--)
        {
            if (drawn[i].Area is { } area)
            {
                if (area.Key == key || (key == Key.Space && area.Key == Key.Enter))
                {
                    area.TakeClick();
                    return true;
                }

                if (CoversWindow(area))
                {
                    return false;
                }
            }
        }

        return false;
    }

    /// <summary>The fields that can be touched, in their order.</summary>
    internal static InputField[] Fields() =>
    [
        .. Current.Value.Order.Drawn.ToArray().Select(static node => node.Area?.Object.Get<InputField>()).OfType<InputField>()
            .Where(static field => !field.IsCovered),
    ];

    private static bool CoversWindow(HitArea area) =>
        area.Covers(ToWorld(Vector2.One)) && area.Covers(ToWorld(new Vector2(Screen.Width - 1, Screen.Height - 1)));

    /// <summary>The rectangle around all widgets below an object, seen from its origin.</summary>
    public static (Vector2 Low, Vector2 High) AreaOf(SceneObject item)
    {
        var (low, high) = (new Vector2(float.MaxValue), new Vector2(float.MinValue));
        Add(item, Vector2.Zero, Vector2.One);
        return low.X <= high.X ? (low, high) : default;

        void Add(SceneObject parent, Vector2 origin, Vector2 scale)
        {
            foreach (var child in parent.Children)
            {
                if (!child.Active)
                {
                    continue;
                }

                // Its size comes first: whoever asks for that has the widget put in its place, which may be new.
                var (corner, extent) = child.Widget is { } widget ? (widget.Corner, widget.Extent) : default;
                var (at, size) = (origin + child.LocalPosition.AsVector2() * scale, scale * child.LocalScale.AsVector2());
                if (child.Widget is not null)
                {
                    low = Vector2.Min(low, at + corner * size);
                    high = Vector2.Max(high, at + (corner + extent) * size);
                }

                if (child.Widget is not Panel { Clips: true })
                {
                    Add(child, at, size);
                }
            }
        }
    }

    /// <summary>All that is shown, as the last picture had it.</summary>
    internal static DrawingOrder.Node[] Tree => Current.Value.Order.Tree.ToArray();

    /// <summary>Everything that is shown has its place.</summary>
    internal static bool IsSettled => Current.Value.IsSettled;

    /// <summary>The next picture isn't the last one again.</summary>
    internal static void Changed() => Current.Value.Picture.IsStale = true;

    /// <summary>Some sizes or places have to be found anew.</summary>
    internal static void Unsettled()
    {
        Current.Value.IsSettled = false;
        Changed();
    }

    /// <summary>Something came, went or changed places.</summary>
    internal static void Reordered()
    {
        Current.Value.Order.IsStale = true;
        Changed();
    }

    /// <summary>At the end of every frame: all that is shown gets its place.</summary>
    internal static void Settle()
    {
        foreach (var root in Roots)
        {
            root.Fit();
            root.Settle();
        }

        Current.Value.IsSettled = true;
    }

    internal static void EndFrame()
    {
        Settle();
        Current.Value.Picture.TakePoses();
    }

    private sealed class State
    {
        public readonly List<UIRoot> Roots = [];
        public readonly DrawingOrder Order;
        public bool IsSettled;
        public readonly PictureBuilder Picture;

        public State()
        {
            Order = new DrawingOrder(Roots);
            Picture = new PictureBuilder(Order);
        }
    }
}
