using Pimm.Engine.Ui;

namespace Pimm.Engine.Input;

/// <summary>Keys as this frame sees them. What an input field or a button takes isn't among them.</summary>
public static class Keyboard
{
    private static readonly Static<State> Current = new(() => new State());

    /// <summary>From -1 to 1: left and right keys, or A and D.</summary>
    public static float Horizontal => Axis(Key.Right, Key.D) - Axis(Key.Left, Key.A);

    /// <summary>From -1 to 1: down and up keys, or S and W.</summary>
    public static float Vertical => Axis(Key.Up, Key.W) - Axis(Key.Down, Key.S);

    public static bool IsHeld(Key key) => Current.Value.Held.Contains(key);

    /// <summary>True in the frame in which the key went down, also if it is up again by now.</summary>
    public static bool WasPressed(Key key) => Current.Value.Pressed.Contains(key);

    public static bool WasReleased(Key key) => Current.Value.Released.Contains(key);

    /// <summary>Also while an input field has the keys.</summary>
    internal static bool IsDown(Key key) => Current.Value.Down.Contains(key);

    internal static void BeginFrame()
    {
        Current.Value.Pressed.Clear();
        Current.Value.Released.Clear();
    }

    internal static void Press(Key key)
    {
        var state = Current.Value;
        var isRepeated = !state.Down.Add(key);
        if (isRepeated && key is Key.Enter or Key.Escape)
        {
            // Whoever holds it a little longer neither sends twice nor answers what comes next.
            return;
        }

        // Some systems tell of Ctrl and Alt where AltGr is held, which makes letters.
        var isControl = IsDown(Key.Control) && !IsDown(Key.Alt);
        if (InputField.Focused?.Press(key, IsDown(Key.Shift), isControl) == true || isRepeated)
        {
            return;
        }

        state.Held.Add(key);
        if (!Interface.Press(key))
        {
            state.Pressed.Add(key);
        }
    }

    internal static void Release(Key key)
    {
        var state = Current.Value;
        state.Down.Remove(key);
        if (state.Held.Remove(key))
        {
            state.Released.Add(key);
        }
    }

    internal static void Type(string text) => InputField.Focused?.Type(text);

    internal static void ReleaseAll()
    {
        foreach (var key in Current.Value.Down.ToArray())
        {
            Release(key);
        }
    }

    private static int Axis(Key key, Key other) => IsHeld(key) || IsHeld(other) ? 1 : 0;

    private sealed class State
    {
        /// <summary>All keys that are down, those of an input field included.</summary>
        public readonly HashSet<Key> Down = [];
        public readonly HashSet<Key> Held = [];
        public readonly HashSet<Key> Pressed = [];
        public readonly HashSet<Key> Released = [];
    }
}
