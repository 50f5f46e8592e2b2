using Pimm.Engine.Drawing;
using Pimm.Engine.Input;
using Pimm.Game.Maps;

namespace Pimm.Game.Tests.Maps;

public sealed class ViewTests : GameTest
{
    [Fact]
    public void A_flick_sends_the_land_as_far_whenever_the_finger_lifts_and_however_slow_the_computer_is()
    {
        var far = Glide(pictures: 30, last: 40);
        Assert.InRange(far, 100, 400);
        Assert.Equal(far, Glide(pictures: 30, last: 2), 1f);
        Assert.All([50, 25, 20, 15], pictures => Assert.Equal(far, Glide(pictures, last: 2), 1f));
        Assert.Equal(far, Glide(pictures: 15, last: 0), 1f);
        Assert.Equal(far, Glide(pictures: 6, last: 200, moves: 0), 1f);
        Assert.Equal(0, Glide(pictures: 30, last: 0, rest: 1), 1f);
        Assert.InRange(Glide(pictures: 30, last: 2, slower: 10), 0, 30);
    }

    /// <summary>How many pixels the land goes on after a finger that has moved it by 40 in each frame.</summary>
    /// <param name="last">Pixels since the picture before it lifts.</param>
    /// <param name="rest">Pictures for which it stands still before that.</param>
    /// <param name="slower">Pixels that it moves less in each frame.</param>
    /// <param name="moves">Pictures before the one in which it lifts. Without any, all of it happens in one.</param>
    private float Glide(int pictures, float last, int rest = 0, int slower = 0, int moves = 4)
    {
        var view = new SceneObject("View") { LocalPosition = new Vector3(0, 10, 0), LocalAngles = new Vector3(90, 0, 0) }.Add<WMCameraHandlerScript>();
        (view.mBottomLeft, view.mTopRight) = (new Vector2(-1000), new Vector2(1000));
        var finger = new Vector2(900, 300);
        Devices.Press(finger);
        for (var i = 0; i < moves; i++)
        {
            Draw(1);
            Devices.Move(finger -= new Vector2((40 - (i * slower)) * Clock.FramesPerSecond / pictures, 0));
        }

        Draw(moves == 0 ? 0 : 1 + rest);
        Devices.Release(finger -= new Vector2(last, 0));
        Draw(60);

        var way = view.Middle.X * Screen.Height / (2 * view.Object.Get<Camera>()!.OrthographicSize);
        view.Object.DestroyNow();
        return way - (900 - finger.X);

        void Draw(int count)
        {
            for (var i = 0; i < count; i++)
            {
                Host.Advance(1.0 / pictures);
                Host.PictureDrawn();
            }
        }
    }
}
