using System.Diagnostics;

namespace Pimm.Engine;

/// <summary>
/// The game's clocks. Scaled time stands still in a skill pause and runs twice as fast at double speed.
/// Inside a physics step, frame time is the step's.
/// </summary>
public static class Clock
{
    public const int FramesPerSecond = 30;

    /// <summary>Game seconds between two physics steps.</summary>
    public const float StepLength = 0.04f;

    // Time is counted in whole parts, so that a battle runs the same every time:
    // a frame is 5 parts, a step 6, and six frames hold exactly five steps.
    private const int PartsPerSecond = 150;
    private const int PartsPerFrame = PartsPerSecond / FramesPerSecond;
    private const int PartsPerStep = 6;

    private static readonly Static<State> Current = new(() => new State());

    /// <summary>Scaled seconds of this frame or step.</summary>
    public static float FrameTime => InStep ? (Scale == 0 ? 0 : StepLength) : Scale / (float)FramesPerSecond;

    /// <summary>Scaled seconds since the start.</summary>
    public static double Now => Time.GameParts / (double)PartsPerSecond;

    /// <summary>Unscaled seconds of this frame or step, for the interface and whoever a pause leaves out.</summary>
    public static float RealFrameTime => InStep ? (Scale == 2 ? StepLength / 2 : StepLength) : 1f / FramesPerSecond;

    /// <summary>Seconds since the start, exact at the call.</summary>
    public static double RealNow => Time.Watch is { } watch ? watch.Elapsed.TotalSeconds : Time.RealParts / (double)PartsPerSecond;

    /// <summary>
    /// The calendar's time in UTC. Read from the system at the start and after a sleep and counted on in between, so
    /// that a changed system clock can't end a battle. Tests set it.
    /// </summary>
    public static DateTime WallTime
    {
        get => Time.WallAtStart.AddSeconds(RealNow);
        set => Time.WallAtStart = value.AddSeconds(-RealNow);
    }

    /// <summary><see cref="WallTime"/> in milliseconds since 1970.</summary>
    public static long Wall => (WallTime - DateTime.UnixEpoch).Ticks / TimeSpan.TicksPerMillisecond;

    public static long Frame => Time.Frame;

    /// <summary>
    /// This frame hears what the player did from then until then, counted in frames since the start. A slow computer runs several frames for a
    /// picture, and the first hears all of it.
    /// </summary>
    public static (double From, double Until) Heard => Time.Heard;

    public static long Step => Time.Step;

    /// <summary>0 for a skill pause, 1, or 2 for double speed. Whoever sets 0 puts back the value found before.</summary>
    public static int Scale
    {
        get => Time.Scale;
        set => Time.Scale = Math.Clamp(value, 0, 2);
    }

    internal static bool InStep => Time.InStep;

    /// <summary>How far this frame lies between its last two steps.</summary>
    internal static float PartOfStep => Time.StepParts / (float)PartsPerStep;

    private static State Time => Current.Value;

    /// <summary>Lets the system's clock drive <see cref="RealNow"/>; without it frames do, which tests want.</summary>
    internal static void FollowSystem()
    {
        Time.Watch = Stopwatch.StartNew();
        ReadWall();
    }

    /// <summary>Reads the calendar anew.</summary>
    internal static void ReadWall() => WallTime = DateTime.UtcNow;

    internal static void Hear(double seconds) => Time.Heard = (Time.Heard.Until, Time.Heard.Until + (seconds * FramesPerSecond));

    internal static void BeginFrame()
    {
        var time = Time;
        time.Frame++;
        time.RealParts += PartsPerFrame;
        time.GameParts += PartsPerFrame * time.Scale;
        time.StepParts += PartsPerFrame * Math.Max(time.Scale, 1);
    }

    internal static bool BeginStep()
    {
        if (Time.StepParts < PartsPerStep)
        {
            return false;
        }

        Time.StepParts -= PartsPerStep;
        Time.Step++;
        Time.InStep = true;
        return true;
    }

    internal static void EndStep() => Time.InStep = false;

    private sealed class State
    {
        public DateTime WallAtStart = DateTime.UtcNow;
        public Stopwatch? Watch;
        public long Frame;
        public (double From, double Until) Heard;
        public long Step;
        public long RealParts;
        public long GameParts;
        public int StepParts;
        public int Scale = 1;
        public bool InStep;
    }
}
