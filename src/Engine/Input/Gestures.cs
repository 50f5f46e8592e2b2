namespace Pimm.Engine.Input;

/// <summary>Something that the player's fingers do. Points are pixels from the lower left.</summary>
/// <param name="Position">Where the finger is. A pinch is where it began, between the fingers.</param>
/// <param name="Start">Where the finger went down, for a pinch where the first one was when the other came.</param>
public readonly record struct Gesture(Vector2 Position, Vector2 Start)
{
    /// <summary>The finger that moves, 0 for the first and for the mouse.</summary>
    public int Finger { get; init; }

    /// <summary>How many fingers touch: 2 for a pinch.</summary>
    public int Fingers { get; init; } = 1;

    /// <summary>How far a swipe has moved since the game last heard of it.</summary>
    public Vector2 Move { get; init; }

    /// <summary>How many pixels a pinch has opened or closed since the last time, never below 0.</summary>
    public float Delta { get; init; }

    /// <summary>Pixels between the two fingers of a pinch; 0 for the wheel.</summary>
    public float Distance { get; init; }
}

/// <summary>
/// Tells of touches, taps, swipes and pinches anywhere on the screen. Widgets don't swallow them: handlers ask themselves
/// whether something of the interface lies there. A touch start comes before the swipe or tap that it becomes.
/// </summary>
public static class Gestures
{
    /// <summary>What follows a touch so soon belongs to it.</summary>
    public const double DoubleTapSeconds = 0.35;

    private const double LongTapSeconds = 0.6;
    private const float PixelsOfNotch = 40;

    private static readonly Static<State> Current = new(() => new State());

    public static Notice<Gesture> TouchStart => Current.Value.TouchStart;

    /// <summary>In every frame while a finger is down.</summary>
    public static Notice<Gesture> TouchDown => Current.Value.TouchDown;

    public static Notice<Gesture> TouchUp => Current.Value.TouchUp;

    /// <summary>Down and up at one place. The first tap of a double tap is one as well.</summary>
    public static Notice<Gesture> Tap => Current.Value.Tap;

    public static Notice<Gesture> DoubleTap => Current.Value.DoubleTap;

    /// <summary>Once a finger has rested on one place for a while; no tap follows.</summary>
    public static Notice<Gesture> LongTap => Current.Value.LongTap;

    public static Notice<Gesture> SwipeStart => Current.Value.SwipeStart;

    public static Notice<Gesture> Swipe => Current.Value.Swipe;

    public static Notice<Gesture> SwipeEnd => Current.Value.SwipeEnd;

    /// <summary>Fingers come together, or the wheel turns towards the player: show more.</summary>
    public static Notice<Gesture> PinchIn => Current.Value.PinchIn;

    public static Notice<Gesture> PinchOut => Current.Value.PinchOut;

    public static Notice<Gesture> PinchEnd => Current.Value.PinchEnd;

    /// <summary>Pixels that a finger may move before it is more than a tap.</summary>
    internal static float Tolerance => Math.Max(Screen.Height * 0.012f, 4);

    /// <summary>Pixels between two taps that still belong together.</summary>
    public static float DoubleTapTolerance => Tolerance * 3;

    internal static void Press(Vector2 point)
    {
        var state = Current.Value;
        (state.Start, state.Last, state.Since) = (point, point, Clock.RealNow);
        (state.IsDown, state.IsSwipe, state.WasLong) = (true, false, false);
        state.TouchStart.Tell(new Gesture(point, point));
    }

    internal static void Move(Vector2 point)
    {
        var state = Current.Value;
        if (!state.IsDown)
        {
            return;
        }

        if (!state.IsSwipe && state.Pinch is null && IsFar(state, point))
        {
            state.IsSwipe = true;
            state.SwipeStart.Tell(new Gesture(point, state.Start));
        }

        if (state.IsSwipe && point != state.Last)
        {
            var move = point - state.Last;
            state.Last = point;
            state.Swipe.Tell(new Gesture(point, state.Start) { Move = move });
        }
    }

    /// <param name="isMeant">False when the system ended the touch, not the player.</param>
    internal static void Release(Vector2 point, bool isMeant = true)
    {
        var state = Current.Value;
        if (!state.IsDown)
        {
            return;
        }

        Move(point);
        state.IsDown = false;
        var gesture = new Gesture(point, state.Start) { Fingers = state.IsPinch ? 2 : 1 };
        state.TouchUp.Tell(gesture);
        if (state.IsSwipe)
        {
            state.SwipeEnd.Tell(gesture);
        }
        else if (!state.WasLong && isMeant && !IsFar(state, point))
        {
            var now = Clock.RealNow;
            var isSecond = now - state.LastTap < DoubleTapSeconds && Vector2.Distance(point, state.LastTapPoint) < DoubleTapTolerance;
            (state.LastTap, state.LastTapPoint) = (isSecond ? double.MinValue : now, point);
            (isSecond ? state.DoubleTap : state.Tap).Tell(gesture);
        }
    }

    /// <summary>The wheel is a pinch at the pointer.</summary>
    internal static void Turn(Vector2 point, float notches)
    {
        var state = Current.Value;
        state.PinchedAt = point;
        state.PinchedInFrame = Clock.Frame;
        (notches > 0 ? state.PinchOut : state.PinchIn).Tell(new Gesture(point, point) { Fingers = 2, Delta = MathF.Abs(notches) * PixelsOfNotch });
    }

    /// <summary>
    /// Two fingers are on the screen. Until they open or close they may be two quick taps. Then the first one does nothing alone any more,
    /// unless it has dragged something before.
    /// </summary>
    /// <returns>False as long as this is no pinch.</returns>
    internal static bool Pinch(Vector2 first, Vector2 second)
    {
        var state = Current.Value;
        var distance = Vector2.Distance(first, second);
        var pinch = state.Pinch ??= new Gesture((first + second) / 2, first) { Fingers = 2, Distance = distance };
        var opened = distance - pinch.Distance;
        if (!state.IsPinch && MathF.Abs(opened) <= Tolerance)
        {
            return false;
        }

        state.IsPinch = true;
        if (!state.IsSwipe)
        {
            Release(Pointer.Position, isMeant: false);
        }

        state.Pinch = pinch with { Distance = distance };
        (opened > 0 ? state.PinchOut : state.PinchIn).Tell(pinch with { Distance = distance, Delta = MathF.Abs(opened) });
        return true;
    }

    internal static void EndPinch()
    {
        var state = Current.Value;
        if (state is { IsPinch: true, Pinch: { } pinch })
        {
            state.PinchEnd.Tell(pinch);
        }

        (state.IsPinch, state.Pinch) = (false, null);
    }

    internal static void EndInput()
    {
        var state = Current.Value;
        if (state.IsDown)
        {
            state.TouchDown.Tell(new Gesture(Pointer.Position, state.Start));
            if (state is { IsSwipe: false, WasLong: false, Pinch: null } && Clock.RealNow - state.Since >= LongTapSeconds)
            {
                state.WasLong = true;
                state.LongTap.Tell(new Gesture(Pointer.Position, state.Start));
            }
        }

        if (state.PinchedInFrame is { } frame && frame < Clock.Frame)
        {
            state.PinchedInFrame = null;
            state.PinchEnd.Tell(new Gesture(state.PinchedAt, state.PinchedAt) { Fingers = 2 });
        }
    }

    private static bool IsFar(State state, Vector2 point) => Vector2.Distance(point, state.Start) > Tolerance;

    private sealed class State
    {
        public readonly Notice<Gesture> TouchStart = new();
        public readonly Notice<Gesture> TouchDown = new();
        public readonly Notice<Gesture> TouchUp = new();
        public readonly Notice<Gesture> Tap = new();
        public readonly Notice<Gesture> DoubleTap = new();
        public readonly Notice<Gesture> LongTap = new();
        public readonly Notice<Gesture> SwipeStart = new();
        public readonly Notice<Gesture> Swipe = new();
        public readonly Notice<Gesture> SwipeEnd = new();
        public readonly Notice<Gesture> PinchIn = new();
        public readonly Notice<Gesture> PinchOut = new();
        public readonly Notice<Gesture> PinchEnd = new();

        public Vector2 Start;
        public Vector2 Last;
        public double Since;
        public bool IsDown;
        public bool IsSwipe;
        public bool WasLong;
        public double LastTap = double.MinValue;
        public Vector2 LastTapPoint;
        public Gesture? Pinch;
        public bool IsPinch;
        public Vector2 PinchedAt;
        public long? PinchedInFrame;
    }
}
