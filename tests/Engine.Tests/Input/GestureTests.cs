using Pimm.Engine.Input;

namespace Pimm.Engine.Tests.Input;

public class GestureTests : HostTest
{
    private static readonly Vector2 Here = new(100, 100);

    private readonly List<string> _heard = [];

    public GestureTests()
    {
        foreach (var (name, notice) in new (string, Notice<Gesture>)[]
        {
            ("start", Gestures.TouchStart), ("up", Gestures.TouchUp), ("tap", Gestures.Tap), ("double", Gestures.DoubleTap),
            ("long", Gestures.LongTap), ("swipe start", Gestures.SwipeStart), ("swipe", Gestures.Swipe), ("swipe end", Gestures.SwipeEnd),
            ("in", Gestures.PinchIn), ("out", Gestures.PinchOut), ("pinch end", Gestures.PinchEnd),
        })
        {
            notice.Add(_ => _heard.Add(name));
        }
    }

    [Fact]
    public void Taps_come_one_by_one_and_then_as_a_double_tap()
    {
        for (var i = 0; i < 3; i++)
        {
            Devices.Press(Here);
            Devices.Release(Here);
        }

        Host.Frame();
        Assert.Equal(["start", "up", "tap", "start", "up", "double", "start", "up", "tap"], _heard);
    }

    [Fact]
    public void A_swipe_is_no_tap_and_a_long_tap_neither()
    {
        Devices.Press(Here);
        Devices.Move(Here + new Vector2(2, 0));
        Host.Frame();
        Devices.Move(Here + new Vector2(50, 0));
        Host.Frame();
        Devices.Release(Here + new Vector2(50, 0));
        Host.Frame();
        Devices.Press(Here);
        Host.Frames(30);
        Devices.Release(Here);
        Host.Frame();

        Assert.Equal(["start", "swipe start", "swipe", "up", "swipe end", "start", "long", "up"], _heard);
    }

    [Fact]
    public void Two_fingers_pinch_and_leave_what_the_first_one_drags_in_its_hand()
    {
        var (near, far, there) = (Here + new Vector2(30, 0), Here + new Vector2(60, 0), Here + new Vector2(200, 0));
        Devices.Press(Here);
        Devices.Pinch(Here, there);
        Devices.Move(near);
        Devices.Pinch(near, there);
        Devices.Release(near);
        Devices.EndPinch();
        Host.Frame();
        Assert.Equal(["start", "up", "in", "pinch end"], _heard);

        _heard.Clear();
        Devices.Press(Here);
        Devices.Move(near);
        Devices.Pinch(near, there);
        Devices.Move(far);
        Devices.Pinch(far, there);
        Devices.EndPinch();
        Devices.Release(far);
        Host.Frame();
        Assert.Equal(["start", "swipe start", "swipe", "swipe", "in", "pinch end", "up", "swipe end"], _heard);

        // Two quick taps can overlap.
        _heard.Clear();
        Devices.Press(Here);
        Devices.Pinch(Here, there);
        Devices.Release(Here);
        Devices.EndPinch();
        Host.Frame();
        Assert.Equal(["start", "up", "tap"], _heard);
    }

    [Fact]
    public void The_wheel_is_a_pinch_and_an_axis()
    {
        Devices.Move(Here);
        Devices.Wheel(2);
        Host.Frame();
        Assert.Equal(0.2f, Pointer.Wheel, 0.001f);
        Host.Frame();

        Assert.Equal(0, Pointer.Wheel);
        Assert.Equal(["out", "pinch end"], _heard);
    }

    [Fact]
    public void Keys_are_heard_however_short_they_are()
    {
        Devices.Press(Key.Space);
        Devices.Release(Key.Space);
        Devices.Press(Key.A);
        Host.Frame();
        Assert.True(Keyboard.WasPressed(Key.Space) && Keyboard.WasReleased(Key.Space) && !Keyboard.IsHeld(Key.Space));
        Assert.Equal(-1, Keyboard.Horizontal);

        Devices.LoseFocus();
        Host.Frame();
        Assert.False(Keyboard.WasPressed(Key.Space));
        Assert.Equal(0, Keyboard.Horizontal);
    }
}
