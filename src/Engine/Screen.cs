namespace Pimm.Engine;

/// <summary>The size of the window's inside in pixels, and its changes. Points on it count from the lower left.</summary>
public static class Screen
{
    /// <summary>Players can't make the window smaller: they couldn't read it.</summary>
    public const int SmallestWidth = 850, SmallestHeight = 480;

    private static readonly Static<State> Current = new(() => new State());

    public static int Width => Current.Value.Width;

    public static int Height => Current.Value.Height;

    public static Notice<Vector2> SizeChanged => Current.Value.SizeChanged;

    /// <summary>A minimised window has no size; the last one counts on.</summary>
    public static void SetSize(int width, int height)
    {
        var state = Current.Value;
        if (width > 0 && height > 0 && (width, height) != (state.Width, state.Height))
        {
            (state.Width, state.Height) = (width, height);
            state.SizeChanged.Tell(new Vector2(width, height));
        }
    }

    private sealed class State
    {
        public int Width = 1136;
        public int Height = 640;
        public readonly Notice<Vector2> SizeChanged = new();
    }
}
