namespace Pimm.Engine.Input;

/// <summary>The mouse or the finger as this frame sees it. Points are pixels from the lower left.</summary>
public static class Pointer
{
    private const float AxisOfNotch = 0.1f;

    private static readonly Static<State> Current = new(() => new State());

    /// <summary>Where the pointer is, or was when it was last seen.</summary>
    public static Vector2 Position => Current.Value.Position;

    /// <summary>How far it has moved since the last frame.</summary>
    public static Vector2 Delta => Current.Value.Position - Current.Value.Before;

    public static bool IsHeld => Current.Value.IsHeld;

    public static bool WasPressed => Current.Value.WasPressed;

    public static bool WasReleased => Current.Value.WasReleased;

    /// <summary>The right button is held, or was pressed in this frame.</summary>
    public static bool IsRightDown => Current.Value.IsRightHeld || Current.Value.WasRightPressed;

    /// <summary>The wheel in this frame, 0.1 for each notch away from the player; 0 over a list, which it scrolls.</summary>
    public static float Wheel => Current.Value.Wheel;

    /// <summary>Where the last press, drag or release was: tips open there.</summary>
    public static Vector2 LastTouch => Current.Value.LastTouch;

    internal static void BeginFrame()
    {
        var state = Current.Value;
        (state.Before, state.Wheel, state.WasPressed, state.WasReleased, state.WasRightPressed) = (state.Position, 0, false, false, false);
    }

    internal static void Move(Vector2 point)
    {
        var state = Current.Value;
        state.Position = point;
        if (state.IsHeld)
        {
            state.LastTouch = point;
        }
    }

    internal static void Press(Vector2 point)
    {
        var state = Current.Value;
        (state.Position, state.LastTouch, state.IsHeld, state.WasPressed) = (point, point, true, true);
    }

    internal static void Release(Vector2 point)
    {
        var state = Current.Value;
        (state.Position, state.LastTouch, state.IsHeld, state.WasReleased) = (point, point, false, true);
    }

    internal static void PressRight(Vector2 point)
    {
        var state = Current.Value;
        (state.Position, state.IsRightHeld, state.WasRightPressed) = (point, true, true);
    }

    internal static void ReleaseRight(Vector2 point) => (Current.Value.Position, Current.Value.IsRightHeld) = (point, false);

    internal static void Turn(float notches, bool scrolledList)
    {
        if (!scrolledList)
        {
            Current.Value.Wheel += notches * AxisOfNotch;
            Gestures.Turn(Position, notches);
        }
    }

    private sealed class State
    {
        public Vector2 Position;
        public Vector2 Before;
        public Vector2 LastTouch;
        public bool IsHeld;
        public bool WasPressed;
        public bool WasReleased;
        public bool IsRightHeld;
        public bool WasRightPressed;
        public float Wheel;
    }
}
