using Pimm.Engine.Drawing;

namespace Pimm.Engine.Tests.Drawing;

public sealed class CameraTests : HostTest
{
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Points_go_to_the_screen_and_back(bool orthographic)
    {
        Screen.SetSize(1000, 500);
        var camera = new SceneObject("camera") { Position = new Vector3(3, 10, -10), Angles = new Vector3(45, 0, 0) }.Add<Camera>();
        (camera.Orthographic, camera.OrthographicSize) = (orthographic, 5);

        // Looking down along +z: x is to the right, what is further away is higher up.
        var middle = camera.WorldToScreen(new Vector3(3, 0, 0));
        Assert.Equal(new Vector3(500, 250, MathF.Sqrt(200)), middle, Close);
        var point = camera.WorldToScreen(new Vector3(4, 0, 1));
        Assert.True(point.X > middle.X && point.Y > middle.Y && point.Z > middle.Z, point.ToString());

        Assert.Equal(new Vector3(4, 0, 1), camera.ScreenToWorld(point), Close);
        var ray = camera.ScreenToRay(new Vector2(point.X, point.Y));
        var toGround = Numbers.RayToPlane(ray.Start, ray.Direction, Vector3.Zero, Vector3.UnitY);
        Assert.Equal(new Vector3(4, 0, 1), ray.At(toGround!.Value), Close);

        // What the window draws with agrees.
        var clip = Vector4.Transform(new Vector4(4, 0, 1, 1), camera.ViewProjection(camera.Object.WorldMatrix, Camera.Aspect));
        Assert.Equal(point.X, (clip.X / clip.W + 1) * 500, 0.01f);
        Assert.Equal(point.Y, (clip.Y / clip.W + 1) * 250, 0.01f);
    }

    [Fact]
    public void Pictures_glide_between_frames_but_not_across_jumps()
    {
        var ball = new SceneObject("ball");
        var pose = ball.Add<Model>().Pose;
        Host.Frame();
        ball.Position = new Vector3(2, 0, 0);
        Host.Frame();
        Assert.Equal(0.5f, pose.At(0.25f).Translation.X);
        Host.Frame();
        Assert.Equal(2, pose.At(0.25f).Translation.X);

        ball.Active = false;
        ball.Position = new Vector3(9, 0, 0);
        Host.Frame();
        ball.Active = true;
        Host.Frame();
        Assert.Equal(9, pose.At(0).Translation.X);
    }

    private static bool Close(Vector3 a, Vector3 b) => Vector3.Distance(a, b) < 0.01f;
}
