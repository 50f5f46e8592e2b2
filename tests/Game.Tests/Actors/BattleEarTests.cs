using Pimm.Core;
using Pimm.Engine.Drawing;
using Pimm.Game.Actors;
using Pimm.Game.Audio;

namespace Pimm.Game.Tests.Actors;

public sealed class BattleEarTests : BattleTest
{
    [Theory]
    [InlineData(RoomGameRule.enRoomGameRule_Team, -4, 1)]
    [InlineData(RoomGameRule.enRoomGameRule_Team, 4, -1)]
    [InlineData(RoomGameRule.enRoomGameRule_Team, 10, null)]
    [InlineData(RoomGameRule.enRoomGameRule_Commander, 10, 0)]
    public void A_sound_comes_from_where_the_picture_shows_it_and_not_from_far_away(RoomGameRule rule, float right, int? louderLeft)
    {
        CurrentGame.Now.mFightRule = rule;
        var camera = new SceneObject("MainCamera", new SceneObject("CommanderManager")) { LocalPosition = new(0, 12, 0), LocalAngles = new(60, 90, 0) };
        camera.Add<Camera>();
        var ear = new SceneObject("Audio");
        ear.Add<AudioListener>();
        ear.Add<BattleEar>();
        Player.mRotationBody!.Active = true;
        Host.Frames(2);

        BattleSounds.Play("brick_break", new SceneObject("Shot") { Position = Player.Object.Position + camera.AxisX * right });
        Host.Frames(3);
        var samples = new float[8000];
        Mixer.Fill(samples);
        var (left, other) = (samples.Where(static (_, i) => i % 2 == 0).Sum(Math.Abs), samples.Where(static (_, i) => i % 2 == 1).Sum(Math.Abs));
        Assert.Equal(louderLeft is not null, left + other > 0);
        Assert.Equal(louderLeft ?? 0, Math.Abs(left - other) < 0.2f * (left + other) ? 0 : Math.Sign(left - other));
    }
}
