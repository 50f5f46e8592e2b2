using Pimm.Core;
using Pimm.Engine;
using Pimm.Engine.Drawing;
using Pimm.Game.Actors;
using Pimm.Shared.Protocol;

namespace Pimm.Game.Tests.Actors;

public sealed class FightCameraTests : BattleTest
{
    [Theory]
    [InlineData(16, 9)]
    [InlineData(-16, -9)]
    public void Whoever_comes_back_far_from_all_others_soon_sees_himself(float x, float z)
    {
        CurrentGame.Now.mFightRule = RoomGameRule.enRoomGameRule_Misc;
        var mount = new SceneObject("Mount");
        var camera = new SceneObject("Camera", mount) { LocalPosition = new(0, 28, -28), LocalAngles = new(45, 0, 0) }.Add<Camera>();
        camera.OrthographicSize = 5.5f;
        mount.Add<FightCamera>();
        Player.mRotationBody!.Active = true;
        Hero(1, RoomSide.enRoomSide_Red, x: -x, z: -z);
        Hero(2, RoomSide.enRoomSide_Red, x: -x, z: z);
        Host.Frames(3 * Clock.FramesPerSecond);

        Player.Object.JumpTo(new(x, 0, z));
        Host.Frames(Clock.FramesPerSecond);
        var seen = camera.WorldToScreen(Player.Object.Position);
        Assert.InRange(seen.X / Screen.Width, 0.05f, 0.95f);
        Assert.InRange(seen.Y / Screen.Height, 0.1f, 0.85f);
    }
}
