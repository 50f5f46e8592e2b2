using Pimm.Engine.Desktop;
using SDL;

namespace Pimm.Engine.Tests.Drawing;

public sealed class WindowPlaceTests
{
    [Theory]
    [InlineData(1, 1920, 1080, 1136, 640)]
    [InlineData(2, 3840, 2160, 2272, 1280)]
    [InlineData(2, 1920, 1080, 1629, 918)]
    [InlineData(1, 1024, 600, 870, 490)]
    public void A_first_window_grows_with_letters_as_far_as_there_is_room(float scale, int displayWidth, int displayHeight, int width, int height)
    {
        var display = new SDL_Rect { w = displayWidth, h = displayHeight };
        Assert.Equal((width, height), WindowPlace.FitFirst(1136, 640, scale, display));
    }

    [Fact]
    public void A_window_from_a_larger_display_fits_into_a_smaller_one()
    {
        var display = new SDL_Rect { x = 100, w = 1920, h = 1080 };
        var place = new WindowPlace(400, 200, 3000, 1700, IsFullScreen: true, IsMaximised: false);
        Assert.Equal(new WindowPlace(244, 81, 1632, 918, IsFullScreen: true, IsMaximised: false), place.FitInto(display));
        Assert.Equal(place with { Width = 1800, Height = 1000 }, (place with { Width = 1800, Height = 1000 }).FitInto(display));
    }
}
