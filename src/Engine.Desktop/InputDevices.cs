using System.Runtime.InteropServices;
using Pimm.Engine.Input;
using Pimm.Engine.Ui;
using SDL;
using static SDL.SDL3;

namespace Pimm.Engine.Desktop;

/// <summary>Hands on what mouse, fingers and keyboard do. The window counts from the upper left, the game from the lower left.</summary>
internal static class InputDevices
{
    /// <summary>Of the wheel, for a pinch on a touchpad that opens to twice its width.</summary>
    private const float NotchesOfPinch = 15;

    private static readonly Dictionary<SDL_Scancode, Key> Keys = CreateKeys();

    /// <summary>What each key has been taken for, until it goes up.</summary>
    private static readonly Dictionary<SDL_Scancode, Key> Down = [];

    /// <summary>Where fingers are on a touch screen, in the order in which they came.</summary>
    private static readonly List<(SDL_FingerID Finger, Vector2 Place)> Fingers = [];

    /// <summary>How far the pinch on a touchpad had opened when it was last heard of.</summary>
    private static float _opened = 1;

    /// <param name="pixelsPerPoint">Displays with many pixels count several of them as one point of the mouse.</param>
    public static void Take(in SDL_Event happened, int pixelHeight, float pixelsPerPoint)
    {
        switch (happened.Type)
        {
            // The first finger arrives as a mouse, too.
            case SDL_EventType.SDL_EVENT_MOUSE_MOTION:
                Devices.Move(Place(happened.motion.x, happened.motion.y));
                break;
            case SDL_EventType.SDL_EVENT_MOUSE_BUTTON_DOWN when happened.button.Button == SDLButton.SDL_BUTTON_LEFT:
                Devices.Press(Place(happened.button.x, happened.button.y));
                break;
            case SDL_EventType.SDL_EVENT_MOUSE_BUTTON_UP when happened.button.Button == SDLButton.SDL_BUTTON_LEFT:
                Devices.Release(Place(happened.button.x, happened.button.y));
                if (happened.button.which == SDL_TOUCH_MOUSEID)
                {
                    Devices.Leave();
                }

                break;
            case SDL_EventType.SDL_EVENT_MOUSE_BUTTON_DOWN when happened.button.Button is SDLButton.SDL_BUTTON_RIGHT or SDLButton.SDL_BUTTON_MIDDLE:
                Devices.PressRight(Place(happened.button.x, happened.button.y));
                break;
            case SDL_EventType.SDL_EVENT_MOUSE_BUTTON_UP when happened.button.Button is SDLButton.SDL_BUTTON_RIGHT or SDLButton.SDL_BUTTON_MIDDLE:
                Devices.ReleaseRight(Place(happened.button.x, happened.button.y));
                break;
            case SDL_EventType.SDL_EVENT_MOUSE_WHEEL when MathF.Abs(happened.wheel.x) > MathF.Abs(happened.wheel.y):
                Devices.WheelAcross(happened.wheel.x);
                break;
            case SDL_EventType.SDL_EVENT_MOUSE_WHEEL:
                Devices.Wheel(happened.wheel.y);
                break;

            case SDL_EventType.SDL_EVENT_FINGER_DOWN when !IsOnTouchpad(happened.tfinger):
            case SDL_EventType.SDL_EVENT_FINGER_MOTION:
            case SDL_EventType.SDL_EVENT_FINGER_UP:
            case SDL_EventType.SDL_EVENT_FINGER_CANCELED:
                TakeFinger(happened.tfinger);
                break;

            // Windows makes a wheel of two fingers that pinch on a touchpad; elsewhere it is made here.
            case SDL_EventType.SDL_EVENT_PINCH_BEGIN:
                _opened = 1;
                break;
            case SDL_EventType.SDL_EVENT_PINCH_UPDATE when happened.pinch.scale > 0:
                // A Mac tells of what has changed since the last time, others of all since the beginning.
                Devices.Wheel((happened.pinch.scale / (OperatingSystem.IsMacOS() ? 1 : _opened) - 1) * NotchesOfPinch);
                _opened = happened.pinch.scale;
                break;

            // A key that went down for the window alone, as for the full screen, isn't the game's while it is held either.
            case SDL_EventType.SDL_EVENT_KEY_DOWN
                when happened.key.repeat ? Down.TryGetValue(happened.key.scancode, out var pressed) : TryFind(happened.key, out pressed):
                Down[happened.key.scancode] = pressed;
                Devices.Press(pressed);
                break;
            case SDL_EventType.SDL_EVENT_KEY_UP when Down.Remove(happened.key.scancode, out var released):
                Devices.Release(released);
                break;

            // On a Mac, a letter may be told of as text also when Cmd is held.
            case SDL_EventType.SDL_EVENT_TEXT_INPUT when !Down.ContainsKey(SDL_Scancode.SDL_SCANCODE_LGUI) && !Down.ContainsKey(SDL_Scancode.SDL_SCANCODE_RGUI):
                Devices.Type(TextOf(happened.text));
                break;
            case SDL_EventType.SDL_EVENT_WINDOW_FOCUS_LOST:
                Down.Clear();
                Fingers.Clear();
                Devices.LoseFocus();
                break;
        }

        Vector2 Place(float x, float y) => new(x * pixelsPerPoint, pixelHeight - y * pixelsPerPoint);
    }

    /// <summary>A finger on a touchpad is at no place on the screen.</summary>
    private static bool IsOnTouchpad(in SDL_TouchFingerEvent touched) =>
        SDL_GetTouchDeviceType(touched.touchID) is SDL_TouchDeviceType.SDL_TOUCH_DEVICE_INDIRECT_ABSOLUTE or SDL_TouchDeviceType.SDL_TOUCH_DEVICE_INDIRECT_RELATIVE;

    /// <summary>The mouse that SDL makes of the first finger knows nothing of a second one.</summary>
    private static void TakeFinger(in SDL_TouchFingerEvent touched)
    {
        var (finger, place) = (touched.fingerID, new Vector2(touched.x * Screen.Width, (1 - touched.y) * Screen.Height));
        var index = Fingers.FindIndex(other => other.Finger == finger);
        switch (touched.type)
        {
            case SDL_EventType.SDL_EVENT_FINGER_DOWN when index < 0:
                index = Fingers.Count;
                Fingers.Add((finger, place));
                break;
            case SDL_EventType.SDL_EVENT_FINGER_MOTION when index >= 0:
                Fingers[index] = (finger, place);
                break;
            case SDL_EventType.SDL_EVENT_FINGER_UP or SDL_EventType.SDL_EVENT_FINGER_CANCELED when index >= 0:
                Fingers.RemoveAt(index);
                Devices.EndPinch();
                return;
        }

        if (index is 0 or 1 && Fingers.Count > 1)
        {
            Devices.Pinch(Fingers[0].Place, Fingers[1].Place);
        }
    }

    /// <summary>
    /// Keys count by their place, as W, A, S and D lie together only on some keyboards. In a field the letter on them counts, for Ctrl+C
    /// and others; SDL names English ones where they have none of the kind.
    /// </summary>
    private static bool TryFind(in SDL_KeyboardEvent pressed, out Key key)
    {
        var letter = (int)pressed.key - 'a';
        if (InputField.Focused is not null && letter is >= 0 and <= 'z' - 'a')
        {
            key = Key.A + letter;
            return true;
        }

        return Keys.TryGetValue(pressed.scancode, out key);
    }

    private static unsafe string TextOf(in SDL_TextInputEvent typed) => Marshal.PtrToStringUTF8((nint)typed.text) ?? "";

    private static Dictionary<SDL_Scancode, Key> CreateKeys()
    {
        var keys = new Dictionary<SDL_Scancode, Key>
        {
            [SDL_Scancode.SDL_SCANCODE_LEFT] = Key.Left,
            [SDL_Scancode.SDL_SCANCODE_RIGHT] = Key.Right,
            [SDL_Scancode.SDL_SCANCODE_UP] = Key.Up,
            [SDL_Scancode.SDL_SCANCODE_DOWN] = Key.Down,
            [SDL_Scancode.SDL_SCANCODE_SPACE] = Key.Space,
            [SDL_Scancode.SDL_SCANCODE_RETURN] = Key.Enter,
            [SDL_Scancode.SDL_SCANCODE_KP_ENTER] = Key.Enter,
            [SDL_Scancode.SDL_SCANCODE_ESCAPE] = Key.Escape,
            [SDL_Scancode.SDL_SCANCODE_TAB] = Key.Tab,
            [SDL_Scancode.SDL_SCANCODE_BACKSPACE] = Key.Backspace,
            [SDL_Scancode.SDL_SCANCODE_DELETE] = Key.Delete,
            [SDL_Scancode.SDL_SCANCODE_INSERT] = Key.Insert,
            [SDL_Scancode.SDL_SCANCODE_HOME] = Key.Home,
            [SDL_Scancode.SDL_SCANCODE_END] = Key.End,
            [SDL_Scancode.SDL_SCANCODE_PAGEUP] = Key.PageUp,
            [SDL_Scancode.SDL_SCANCODE_PAGEDOWN] = Key.PageDown,
            [SDL_Scancode.SDL_SCANCODE_LSHIFT] = Key.Shift,
            [SDL_Scancode.SDL_SCANCODE_RSHIFT] = Key.Shift,
            [SDL_Scancode.SDL_SCANCODE_LCTRL] = Key.Control,
            [SDL_Scancode.SDL_SCANCODE_RCTRL] = Key.Control,
            [SDL_Scancode.SDL_SCANCODE_LALT] = Key.Alt,
            [SDL_Scancode.SDL_SCANCODE_RALT] = Key.Alt,
            [SDL_Scancode.SDL_SCANCODE_0] = Key.Digit0,
            [SDL_Scancode.SDL_SCANCODE_KP_0] = Key.Digit0,
        };

        if (OperatingSystem.IsMacOS())
        {
            // There Cmd does what Ctrl does elsewhere.
            keys[SDL_Scancode.SDL_SCANCODE_LGUI] = keys[SDL_Scancode.SDL_SCANCODE_RGUI] = Key.Control;
        }

        // These stand in order on both sides.
        AddRow(SDL_Scancode.SDL_SCANCODE_A, Key.A, Key.Z);
        AddRow(SDL_Scancode.SDL_SCANCODE_1, Key.Digit1, Key.Digit9);
        AddRow(SDL_Scancode.SDL_SCANCODE_KP_1, Key.Digit1, Key.Digit9);
        AddRow(SDL_Scancode.SDL_SCANCODE_F1, Key.F1, Key.F12);
        return keys;

        void AddRow(SDL_Scancode code, Key from, Key to)
        {
            for (var key = from; key <= to; key++)
            {
                keys.Add(code + (key - from), key);
            }
        }
    }
}
