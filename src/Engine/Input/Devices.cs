using Pimm.Engine.Ui;

namespace Pimm.Engine.Input;

/// <summary>
/// Takes in what the player does, as it happens: the window calls this, and so does a scripted player. The game hears of
/// it at the beginning of its next frame, in the same order, so that a click shorter than a frame is a click. Points are
/// pixels from the lower left.
/// </summary>
public static class Devices
{
    private static readonly Static<State> Current = new(() => new State());

    /// <summary>Where the pointer is at this moment; the game sees <see cref="Pointer.Position"/>.</summary>
    internal static Vector2 PointerNow => Current.Value.PointerNow;

    public static void Move(Vector2 point)
    {
        Current.Value.PointerNow = point;
        Add(new Happening(Kind.Move) { Point = point });
        Touches.Moved();
    }

    /// <summary>The left button or a finger goes down.</summary>
    public static void Press(Vector2 point)
    {
        Current.Value.PointerNow = point;

        // What the player meant is what was to be seen there now.
        Add(new Happening(Kind.Press) { Point = point, Area = Touches.Aim(point) });
    }

    public static void Release(Vector2 point)
    {
        Current.Value.PointerNow = point;
        Add(new Happening(Kind.Release) { Point = point, Area = Touches.LetGo(point) });
    }

    /// <summary>The finger that was let go has left the screen, and is over nothing.</summary>
    public static void Leave() => Touches.Left();

    /// <summary>A second finger has come beside the one that was pressed, or one of the two has moved.</summary>
    public static void Pinch(Vector2 first, Vector2 second) => Add(new Happening(Kind.Pinch) { Point = first, Second = second });

    /// <summary>One of the two fingers has left the screen.</summary>
    public static void EndPinch() => Add(new Happening(Kind.PinchEnd));

    /// <summary>The right or the middle button goes down. It is for the world alone: nothing of the interface takes it.</summary>
    public static void PressRight(Vector2 point)
    {
        Current.Value.PointerNow = point;
        Add(new Happening(Kind.RightPress) { Point = point });
    }

    public static void ReleaseRight(Vector2 point)
    {
        Current.Value.PointerNow = point;
        Add(new Happening(Kind.RightRelease) { Point = point });
    }

    /// <param name="notches">Above 0 away from the player.</param>
    public static void Wheel(float notches) => Add(new Happening(Kind.Wheel) { Point = PointerNow, Notches = notches });

    /// <summary>Two fingers push across a touchpad, or a wheel turns sideways: only what lies from left to right moves.</summary>
    /// <param name="notches">Above 0 to the right.</param>
    public static void WheelAcross(float notches) => Add(new Happening(Kind.WheelAcross) { Point = PointerNow, Notches = notches });

    /// <summary>A key goes down, or repeats while it is held.</summary>
    public static void Press(Key key) => Add(new Happening(Kind.KeyPress) { Key = key });

    public static void Release(Key key) => Add(new Happening(Kind.KeyRelease) { Key = key });

    /// <summary>Letters were typed, in whatever way the system makes them from keys.</summary>
    public static void Type(string text) => Add(new Happening(Kind.Text) { Text = text });

    /// <summary>The window no longer hears what the player does: all is let go, and nothing of it was a click.</summary>
    public static void LoseFocus()
    {
        Touches.LetGo(PointerNow);
        Add(new Happening(Kind.Lost) { Point = PointerNow });
    }

    /// <summary>The first thing in a frame.</summary>
    internal static void TellGame()
    {
        var state = Current.Value;
        (state.Waiting, state.Told) = (state.Told, state.Waiting);
        Keyboard.BeginFrame();
        Pointer.BeginFrame();
        for (var i = 0; i < state.Told.Count; i++)
        {
            // Of several moves in a row only the last counts.
            var happening = state.Told[i];
            if (happening.Kind != Kind.Move || i + 1 == state.Told.Count || state.Told[i + 1].Kind != Kind.Move)
            {
                Tell(happening);
            }
        }

        state.Told.Clear();
        Gestures.EndInput();
        Touches.EndInput();
    }

    private static void Tell(in Happening happening)
    {
        // Gestures come first: a click may close the very window that tells a gesture to stay out of the world behind.
        switch (happening.Kind)
        {
            case Kind.Move:
                Pointer.Move(happening.Point);
                Gestures.Move(happening.Point);
                Touches.Move(happening.Point);
                break;
            case Kind.Press:
                Pointer.Press(happening.Point);
                if (!Touches.IsForWhatHasGone(happening.Point))
                {
                    Gestures.Press(happening.Point);
                    Touches.Press(happening.Point, happening.Area);
                }

                break;
            case Kind.Release:
                Pointer.Release(happening.Point);
                Gestures.Release(happening.Point);
                Touches.Release(happening.Point, happening.Area);
                break;
            case Kind.Pinch:
                if (Gestures.Pinch(happening.Point, happening.Second))
                {
                    Touches.StopClick();
                }

                break;
            case Kind.PinchEnd:
                Gestures.EndPinch();
                break;
            case Kind.RightPress:
                Pointer.PressRight(happening.Point);
                break;
            case Kind.RightRelease:
                Pointer.ReleaseRight(happening.Point);
                break;
            case Kind.Wheel:
                Pointer.Turn(happening.Notches, Touches.Scroll(happening.Point, happening.Notches));
                break;
            case Kind.WheelAcross:
                Touches.Scroll(happening.Point, -happening.Notches, Vector2.UnitX);
                break;
            case Kind.KeyPress:
                Keyboard.Press(happening.Key);
                break;
            case Kind.KeyRelease:
                Keyboard.Release(happening.Key);
                break;
            case Kind.Text:
                Keyboard.Type(happening.Text!);
                break;
            case Kind.Lost:
                Keyboard.ReleaseAll();
                Pointer.ReleaseRight(happening.Point);
                if (Pointer.IsHeld)
                {
                    Pointer.Release(happening.Point);
                    Gestures.Release(happening.Point, isMeant: false);
                    Touches.Release(happening.Point, under: null);
                }

                Gestures.EndPinch();
                break;
        }
    }

    private static void Add(Happening happening) => Current.Value.Waiting.Add(happening);

    private enum Kind
    {
        Move,
        Press,
        Release,
        Pinch,
        PinchEnd,
        RightPress,
        RightRelease,
        Wheel,
        WheelAcross,
        KeyPress,
        KeyRelease,
        Text,
        Lost,
    }

    private readonly record struct Happening(Kind Kind)
    {
        public Vector2 Point { get; init; }

        public Vector2 Second { get; init; }

        public HitArea? Area { get; init; }

        public float Notches { get; init; }

        public Key Key { get; init; }

        public string? Text { get; init; }
    }

    private sealed class State
    {
        public List<Happening> Waiting = [];
        public List<Happening> Told = [];
        public Vector2 PointerNow;
    }
}
