using System.Runtime.InteropServices;

namespace Pimm.Engine;

/// <summary>
/// Tells a sleep of the system from a changed calendar: of the system's two steady clocks, one stands still in sleep.
/// </summary>
internal sealed class SleepWatch
{
    private double _ahead = SecondsAhead();

    /// <summary>How long the system has slept since the last call.</summary>
    public double TakeSeconds()
    {
        var before = _ahead;
        _ahead = SecondsAhead();
        return _ahead - before;
    }

    /// <summary>How far the clock that counts in sleep is ahead of the other one.</summary>
    private static double SecondsAhead()
    {
        if (OperatingSystem.IsWindows())
        {
            return QueryUnbiasedInterruptTime(out var awake) ? (GetTickCount64() / 1000.0) - (awake / 1e7) : 0;
        }

        // The clocks' numbers differ between the systems.
        var (all, awakeOnly) = OperatingSystem.IsMacOS() ? (6, 8) : (7, 1);
        return Read(all) - Read(awakeOnly);

        static double Read(int clock) => clock_gettime(clock, out var time) == 0 ? time.Seconds + (time.Nanoseconds / 1e9) : 0;
    }

    [DllImport("libc")]
    private static extern int clock_gettime(int clock, out Time time);

    [DllImport("kernel32")]
    [return: MarshalAs(UnmanagedType.Bool)]
    private static extern bool QueryUnbiasedInterruptTime(out ulong time);

    [DllImport("kernel32")]
    private static extern ulong GetTickCount64();

    [StructLayout(LayoutKind.Sequential)]
    private readonly struct Time
    {
        public readonly nint Seconds;
        public readonly nint Nanoseconds;
    }
}
