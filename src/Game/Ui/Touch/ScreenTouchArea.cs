using Pimm.Core;
using Pimm.Engine.Input;
using Pimm.Engine.Ui;

namespace Pimm.Game.Ui;

/// <summary>
/// Tells what a finger does on the free part of the screen: down, held, up. Touches on a joystick are left to that, except
/// in guide battles; taps, on the contrary, count only there.
/// </summary>
public sealed class ScreenTouchArea : Component
{
    private const int FramesBeforePress = 2;

    private static readonly Static<Notices> Events = new(() => new Notices());

    public bool enable = true;
    public bool isActivated = true;

    /// <summary>Moves the area, which is as large as the screen, by some units.</summary>
    public float offset_x;
    public float offset_y;

    /// <summary>A finger that slides in while nothing else holds the area takes it.</summary>
    public bool isSwipeIn;

    /// <summary>A finger that slides out keeps the area.</summary>
    public bool isSwipeOut;

    public InteractionType interaction;

    /// <summary>Calls operations of the receiver by name, with the area's name, in place of the events for all.</summary>
    public bool useBroadcast;
    public SceneObject? receiverTarget;
    public Broadcast messageMode;

    /// <summary>Uses the names below, where there is one, in place of those of the events.</summary>
    public bool useSpecificalMethod;
    public string downMethodName = "";
    public string pressMethodName = "";
    public string upMethodName = "";

    private int frame;

    public enum InteractionType
    {
        Event,

        /// <summary>Tells nothing.</summary>
        Include,
    }

    /// <summary>Who beside the receiver is called.</summary>
    public enum Broadcast
    {
        SendMessage,
        SendMessageUpwards,
        BroadcastMessage,
    }

    public enum ButtonState
    {
        Down,
        Press,
        Up,
        None,
    }

    private enum MessageName
    {
        On_ScreenTouchDown,
        On_ScreenTouchPress,
        On_ScreenTouchUp,
        On_ScreenSimpleTap,
    }

    public static Notice<Gesture> On_ScreenTouchDown => Events.Value.Down;

    /// <summary>In every frame while the finger is held.</summary>
    public static Notice<Gesture> On_ScreenTouchPress => Events.Value.Press;

    public static Notice<Gesture> On_ScreenTouchUp => Events.Value.Up;

    public static Notice<Gesture> On_ScreenSimpleTapDown => Events.Value.Tap;

    public ButtonState buttonState { get; private set; } = ButtonState.None;

    /// <summary>The finger that holds the area; -1 for none.</summary>
    public int screenTouchFingerIndex { get; private set; } = -1;

    private bool IsEnabled => enable && isActivated;

    protected override void SwitchedOn()
    {
        Gestures.TouchStart.Add(On_TouchStart);
        Gestures.TouchDown.Add(On_TouchDown);
        Gestures.TouchUp.Add(On_TouchUp);
        Gestures.Tap.Add(On_SampleTap);
    }

    protected override void SwitchedOff()
    {
        Gestures.TouchStart.Remove(On_TouchStart);
        Gestures.TouchDown.Remove(On_TouchDown);
        Gestures.TouchUp.Remove(On_TouchUp);
        Gestures.Tap.Remove(On_SampleTap);
        (buttonState, screenTouchFingerIndex) = (ButtonState.None, -1);
    }

    protected override void EachFrame()
    {
        if (buttonState == ButtonState.Up || !Pointer.IsHeld)
        {
            (buttonState, screenTouchFingerIndex) = (ButtonState.None, -1);
        }
    }

    private static bool BelongsToJoystick(Gesture gesture) => !CurrentGame.Now.mIsGuide && Joystick.Owns(gesture.Position);

    private void On_TouchStart(Gesture gesture)
    {
        if (!BelongsToJoystick(gesture) && IsEnabled && IsInside(gesture))
        {
            Take(gesture);
        }
    }

    private void On_TouchDown(Gesture gesture)
    {
        var isFree = isSwipeIn && buttonState == ButtonState.None;
        if (BelongsToJoystick(gesture) || (gesture.Finger != screenTouchFingerIndex && !isFree))
        {
            return;
        }

        if (!IsEnabled || !IsInside(gesture))
        {
            if (buttonState == ButtonState.Press && isSwipeOut)
            {
                RaiseEvent(MessageName.On_ScreenTouchPress, gesture);
            }
            else if (buttonState == ButtonState.Press)
            {
                (buttonState, screenTouchFingerIndex) = (ButtonState.None, -1);
            }
        }
        else if (buttonState == ButtonState.None)
        {
            Take(gesture);
        }
        else if (buttonState != ButtonState.Up && ++frame >= FramesBeforePress)
        {
            buttonState = ButtonState.Press;
            RaiseEvent(MessageName.On_ScreenTouchPress, gesture);
        }
    }

    private void On_TouchUp(Gesture gesture)
    {
        if (BelongsToJoystick(gesture) || gesture.Finger != screenTouchFingerIndex)
        {
            return;
        }

        var counts = IsInside(gesture) || (isSwipeOut && buttonState == ButtonState.Press);
        (buttonState, screenTouchFingerIndex) = (ButtonState.Up, -1);
        if (counts && IsEnabled)
        {
            RaiseEvent(MessageName.On_ScreenTouchUp, gesture);
        }
    }

    private void On_SampleTap(Gesture gesture)
    {
        if (IsEnabled && Joystick.Owns(gesture.Position))
        {
            RaiseEvent(MessageName.On_ScreenSimpleTap, gesture);
        }
    }

    private void Take(Gesture gesture)
    {
        (buttonState, screenTouchFingerIndex, frame) = (ButtonState.Down, gesture.Finger, 0);
        RaiseEvent(MessageName.On_ScreenTouchDown, gesture);
    }

    private bool IsInside(Gesture gesture)
    {
        var point = (gesture.Position / Interface.PixelsPerUnit) - new Vector2(offset_x, offset_y);
        return point is { X: >= 0, Y: >= 0 } && point.X < Interface.Width && point.Y < Interface.Height;
    }

    private void RaiseEvent(MessageName message, Gesture gesture)
    {
        if (interaction == InteractionType.Include)
        {
            return;
        }

        var (notice, ownName) = message switch
        {
            MessageName.On_ScreenTouchDown => (On_ScreenTouchDown, downMethodName),
            MessageName.On_ScreenTouchPress => (On_ScreenTouchPress, pressMethodName),
            MessageName.On_ScreenTouchUp => (On_ScreenTouchUp, upMethodName),
            _ => (On_ScreenSimpleTapDown, ""),
        };
        if (!useBroadcast)
        {
            notice.Tell(gesture);
        }
        else if (!receiverTarget.Exists())
        {
            Log.Error($"{Object.Path} needs a receiver for its touches");
        }
        else
        {
            var operation = useSpecificalMethod && ownName.Length > 0 ? ownName : message.ToString();
            Action<string, object?> send = messageMode switch
            {
                Broadcast.SendMessageUpwards => receiverTarget.SendAbove,
                Broadcast.BroadcastMessage => receiverTarget.SendBelow,
                _ => receiverTarget.Send,
            };
            send(operation, Object.Name);
        }
    }

    private sealed class Notices
    {
        public readonly Notice<Gesture> Down = new();
        public readonly Notice<Gesture> Press = new();
        public readonly Notice<Gesture> Up = new();
        public readonly Notice<Gesture> Tap = new();
    }
}
