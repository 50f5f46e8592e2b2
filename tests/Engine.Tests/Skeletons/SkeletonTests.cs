namespace Pimm.Engine.Tests.Skeletons;

public sealed class SkeletonTests : HostTest
{
    private const string Text = """
        lag Tail 0.1
        clip attack          # a jump
          windup 0.2  Body down 0.1, Ear* roll 10
          action 0.1 linear  Body up 1 pitch -30
          event hit 2
          hold   0.1
          settle 0.2 linear
        clip stand loop
          0.5 linear  Body up 1, Tail up 1
          0.5 linear  rest
        meanwhile
          0.2 linear  EarLeft hide
          0.2         EarLeft
        clip wave
          0.4 linear  EarLeft roll 40
        """;

    private readonly Skeleton _skeleton;
    private readonly SceneObject _body;
    private readonly SceneObject _earLeft;
    private readonly SceneObject _earRight;
    private readonly SceneObject _tail;

    public SkeletonTests()
    {
        var model = new SceneObject("model");
        _body = new SceneObject("Body", model) { LocalPosition = new Vector3(0, 2, 0) };
        (_earLeft, _earRight, _tail) = (new SceneObject("EarLeft", _body), new SceneObject("EarRight", _body), new SceneObject("Tail", _body));
        _skeleton = model.Add<Skeleton>();
        _skeleton.Clips = ClipSet.Read("test.clips", Text);
    }

    [Fact]
    public void Phases_lead_from_pose_to_pose_and_back_to_rest()
    {
        var heard = new List<string>();
        _skeleton.Reached.Add(cue => heard.Add($"{cue.Event.Name} {cue.Event.Value} at {Clock.Frame}"));
        _skeleton.Completed.Add(run => heard.Add($"{run.Clip.Name} at {Clock.Frame}"));
        _skeleton.Play("nothing");
        _skeleton.Play("attack");
        Host.Frames(6);
        Assert.Equal(1.9f, _body.LocalPosition.Y, 3);
        var (left, right) = (_earLeft.AxisY, _earRight.AxisY);
        Assert.Equal((left.Y, -left.Z), (right.Y, right.Z));
        Host.Frames(5);
        Assert.Equal(3, _body.LocalPosition.Y, 3);
        Assert.Equal(330, _body.LocalAngles.Z, 2);
        Host.Frames(10);
        Assert.Equal((new Vector3(0, 2, 0), "attack"), (_body.LocalPosition, _skeleton.Clip));
        Assert.Equal(["hit 2 at 9", "attack at 18"], heard);
        NoFaults();
    }

    [Fact]
    public void Loops_close_and_rows_repeat_by_themselves()
    {
        _skeleton.Play("stand", loop: true);
        Host.Frames(36);
        Assert.Equal(2.4f, _body.LocalPosition.Y, 3);
        Assert.Equal(0.2f, _tail.LocalPosition.Y, 3);
        Assert.True(_earLeft.Active);
        Host.Frames(7);
        Assert.False(_earLeft.Active);
    }

    [Fact]
    public void A_clip_that_plays_leaves_no_garbage()
    {
        _skeleton.Play("wave", loop: true);
        Host.Frames(40);

        var before = GC.GetAllocatedBytesForCurrentThread();
        Host.Frames(40);
        Assert.Equal(0, GC.GetAllocatedBytesForCurrentThread() - before);
    }

    [Fact]
    public void Clips_wait_for_each_other_and_higher_tracks_free_their_bones()
    {
        var ends = new List<string>();
        _skeleton.Completed.Add(run => ends.Add(run.Clip.Name));
        _skeleton.Queue("attack");
        _skeleton.Queue("stand", loop: true);
        _skeleton.Play("wave", track: 1);
        Host.Frames(8);
        Assert.NotEqual(Quaternion.Identity, _earLeft.LocalRotation);
        Host.Frames(50);
        Assert.Equal(["wave", "attack", "stand"], ends);
        Assert.Equal(("stand", null), (_skeleton.Clip, _skeleton.Current(1)));
        Assert.Equal(Quaternion.Identity, _earLeft.LocalRotation);
    }

    [Fact]
    public void A_pause_stops_all_but_who_casts()
    {
        Clock.Scale = 0;
        _skeleton.Play("stand", loop: true);
        Host.Frames(6);
        Assert.Equal(2, _body.LocalPosition.Y, 3);
        _skeleton.IgnoresTimeScale = true;
        Host.Frames(3);
        Assert.Equal(2.2f, _body.LocalPosition.Y, 3);

        _skeleton.ClearTracks();
        Host.Frames(9);
        Assert.Equal(2.2f, _body.LocalPosition.Y, 3);
        _skeleton.ToSetUpPose();
        Host.Frames(9);
        Assert.Equal(2, _body.LocalPosition.Y, 3);
    }

    [Fact]
    public void Bones_lead_objects_that_keep_upright_if_wanted()
    {
        var (turning, upright) = (_skeleton.Follow("Body")!, _skeleton.Follow("Body", turns: false)!);
        Assert.Same(turning, _skeleton.Follow("Body"));
        Assert.Null(_skeleton.Follow("Wing"));
        _skeleton.Play("attack");
        Host.Frames(9);
        Assert.Equal(_body.Position, turning.Position);
        Assert.Equal(0, Numbers.Angle(_body.Rotation, turning.Rotation), 0.1f);
        Assert.Equal((_body.Position, Quaternion.Identity), (upright.Position, upright.Rotation));
    }

    [Fact]
    public void Events_added_to_a_clip_come_to_all_models_of_the_kind()
    {
        var clip = _skeleton.Clips!.Clips["stand"];
        Assert.True(clip.Markers.Add("sounds"));
        clip.AddEvents([new ClipEvent(0.5f, "step", 2), new ClipEvent(0, "step", 1)]);
        var steps = new List<float>();
        _skeleton.Reached.Add(cue => steps.Add(cue.Event.Value));
        _skeleton.Play("stand", loop: true);
        Host.Frames(50);
        Assert.Equal([1, 2, 1, 2], steps);
    }

    [Theory]
    [InlineData("clip a\n 0.1 Body upp 1", "\"upp\" is no movement")]
    [InlineData("clip a\n 0.1 Body up much", "\"much\" is no number")]
    [InlineData("clip a\n 0.1 Body up", "up needs a number")]
    [InlineData("clip a\n windup Body up 1", "\"Body\" is no number")]
    [InlineData("\n0.1 Body up 1", "before the first clip")]
    [InlineData("clip a\nclip a", "two clips a")]
    public void Faults_name_their_place(string text, string fault)
    {
        var thrown = Assert.Throws<InvalidDataException>(() => ClipSet.Read("test.clips", text));
        Assert.StartsWith("test.clips:2: ", thrown.Message, StringComparison.Ordinal);
        Assert.Contains(fault, thrown.Message, StringComparison.Ordinal);
    }
}
