namespace Pimm.Engine.Tests.Time;

public sealed class TimeTests : HostTest
{
    [Theory]
    [InlineData(0, 5, 0)]
    [InlineData(1, 5, 0.2)]
    [InlineData(2, 10, 0.4)]
    public void Six_frames_hold_whole_steps(int scale, int steps, double seconds)
    {
        Clock.Scale = scale;
        var mover = new SceneObject("mover").Add<StepMover>();
        Host.Frames(6);
        Assert.Equal(steps, Clock.Step);
        Assert.Equal(seconds, Clock.Now, 6);
        Assert.Equal(seconds, mover.Seconds, 6);
        Assert.Equal(0.2, mover.RealSeconds, 6);
    }

    [Fact]
    public void Hours_in_which_the_program_was_stopped_count_as_sleep()
    {
        var slept = new List<double>();
        Device.Paused.Add(slept.Add);
        Host.Advance(20);
        Host.Advance(3600);
        Assert.Equal([3600], slept);
    }

    [Fact]
    public void The_calendar_goes_on_with_the_frames_whatever_the_game_does()
    {
        Clock.WallTime = new DateTime(2030, 12, 31, 23, 59, 59, DateTimeKind.Utc);
        Clock.Scale = 0;
        Host.Frames(60);
        Assert.Equal(new DateTime(2031, 1, 1, 0, 0, 1, DateTimeKind.Utc), Clock.WallTime, TimeSpan.FromMilliseconds(1));
    }

    [Fact]
    public void Frame_code_sees_what_steps_move_without_trembling()
    {
        var mover = new SceneObject("mover").Add<StepMover>();
        var watcher = new SceneObject("watcher").Add<Watcher>();
        watcher.Watched = mover.Object;
        Host.Frames(60);
        var ways = watcher.Seen.Skip(10).Zip(watcher.Seen.Skip(11), (a, b) => b - a);
        Assert.All(ways, way => Assert.Equal(1 / 30f, way, 4));
        Assert.Equal(mover.Seconds, mover.Exact, 4);
    }

    [Fact]
    public void Delayed_calls_keep_their_times()
    {
        var caller = new SceneObject("caller").Add<StepMover>();
        var calls = new List<long>();
        caller.After(1, () => calls.Add(Clock.Frame));
        caller.After(0, () =>
        {
            calls.Add(Clock.Frame);
            caller.After(0, () => calls.Add(Clock.Frame));
        });
        caller.Object.Active = false;
        Assert.Empty(calls);
        Host.Frames(40);
        Assert.Equal([1, 2, 30], calls);
    }

    [Fact]
    public void A_clock_has_its_first_beat_before_the_picture_wherever_it_starts()
    {
        var clock = new SceneObject("clock").Add<StepMover>();
        var beats = new List<long>();
        IEnumerator<Wait> Start()
        {
            yield return Wait.Frame;
            clock.Every(0, 1, () => beats.Add(Clock.Frame));
        }

        clock.Run(Start());
        Host.Frames(40);
        Assert.Equal([1, 31], beats);
    }

    [Fact]
    public void A_repetition_can_end_and_restart_itself()
    {
        var caller = new SceneObject("caller").Add<StepMover>();
        var beats = 0;
        void Beat()
        {
            beats++;
            if (beats == 1)
            {
                caller.Cancel(Beat);
                caller.Every(0.5f, 0.5f, Beat);
            }
        }

        caller.Every(0, 0.1f, Beat);
        Host.Frames(46);
        Assert.Equal(4, beats);
        caller.Cancel(Beat);
        Assert.False(caller.IsPending(Beat));
        Host.Frames(46);
        Assert.Equal(4, beats);
    }

    [Fact]
    public void Routines_wait_and_end_with_the_showing_of_their_object()
    {
        var runner = new SceneObject("runner").Add<StepMover>();
        var steps = new List<string>();
        IEnumerator<Wait> Inner()
        {
            steps.Add("inner");
            yield return Wait.Seconds(0.1f);
            steps.Add("inner done");
        }

        IEnumerator<Wait> Outer()
        {
            steps.Add("outer");
            yield return runner.Run(Inner());
            steps.Add("outer done");
            yield return Wait.Seconds(10);
            steps.Add("never");
        }

        var routine = runner.Run(Outer());
        Assert.Equal(["outer", "inner"], steps);
        Host.Frames(10);
        Assert.Equal(["outer", "inner", "inner done", "outer done"], steps);
        runner.Object.Active = false;
        runner.Object.Active = true;
        Host.Frames(400);
        Assert.True(routine.IsOver);
        Assert.Equal(4, steps.Count);
        NoFaults();
    }

    [Fact]
    public void A_routine_goes_on_in_the_next_frame_and_ends_as_it_should()
    {
        var runner = new SceneObject("runner").Add<StepMover>();
        var frames = new List<long>();
        IEnumerator<Wait> Steps()
        {
            try
            {
                frames.Add(Clock.Frame);
                yield return Wait.Frame;
                frames.Add(Clock.Frame);
                yield return Wait.Seconds(0);
                frames.Add(Clock.Frame);
                yield return Wait.Drawn;
                frames.Add(Clock.Frame);
                yield return Wait.Seconds(10);
            }
            finally
            {
                throw new InvalidOperationException("This must not keep the object from going");
            }
        }

        IEnumerator<Wait> Hide()
        {
            runner.Object.Active = false;
            yield return Wait.Frame;
            frames.Add(-1);
        }

        runner.After(0, () => runner.Run(Steps()));
        Host.Frames(5);
        Assert.Equal([1, 2, 3, 3], frames);

        runner.Run(Hide());
        runner.Object.Destroy();
        Host.Frame();
        Assert.Equal(4, frames.Count);
        Assert.Single(Faults);
    }

    private sealed class StepMover : Component
    {
        public float Seconds;
        public float RealSeconds;

        public float Exact { get; private set; }

        protected override void EachStep()
        {
            Seconds += Clock.FrameTime;
            RealSeconds += Clock.RealFrameTime;
            Object.Position += new Vector3(Clock.FrameTime, 0, 0);
            Exact = Object.Position.X;
        }
    }

    private sealed class Watcher : Component
    {
        public SceneObject Watched = null!;
        public List<float> Seen = [];

        protected override void EachFrame() => Seen.Add(Watched.Position.X);
    }
}
