using Pimm.Core;
using Pimm.Engine;
using Pimm.Engine.Input;
using Pimm.Game.Startup;
using Pimm.Game.Ui;

namespace Pimm.Game.Tests.Ui;

public sealed class TouchAreaTests : UiTest
{
    private static readonly Vector2 Free = new(800, 300);
    private static readonly Vector2 OnStick = new(100, 100);

    private readonly List<string> _heard = [];
    private readonly ScreenTouchArea _area;

    public TouchAreaTests()
    {
        Show("""<Panel><Stack left="0" bottom="0" width="200" height="200"><Joystick/></Stack></Panel>""");
        _area = new SceneObject("Area").Add<ScreenTouchArea>();
        ScreenTouchArea.On_ScreenTouchDown.Add(_ => _heard.Add("down"));
        ScreenTouchArea.On_ScreenTouchPress.Add(_ => _heard.Add("press"));
        ScreenTouchArea.On_ScreenTouchUp.Add(_ => _heard.Add("up"));
        ScreenTouchArea.On_ScreenSimpleTapDown.Add(_ => _heard.Add("tap"));
        Host.Frame();
    }

    [Fact]
    public void Touches_count_beside_the_joystick_and_taps_on_it()
    {
        Hold(Free);
        Hold(OnStick, frames: 1);
        CurrentGame.Now.mIsGuide = true;
        Hold(OnStick, frames: 1);
        Assert.Equal(["down", "press", "press", "up", "tap", "down", "up"], _heard.Take(7));
    }

    [Theory]
    [InlineData(false, "down press")]
    [InlineData(true, "down press press up")]
    public void A_finger_that_slides_out_lets_go_unless_it_may_go_on(bool mayGoOn, string heard)
    {
        _area.isSwipeOut = mayGoOn;
        _area.offset_x = 700;
        Devices.Press(Free);
        Host.Frames(2);
        Devices.Move(new Vector2(600, 300));
        Host.Frame();
        Devices.Release(new Vector2(600, 300));
        Host.Frame();
        Assert.Equal(heard, string.Join(' ', _heard));
    }

    private void Hold(Vector2 point, int frames = 3)
    {
        Devices.Press(point);
        Host.Frames(frames);
        Devices.Release(point);
        Host.Frames(20);
    }
}
