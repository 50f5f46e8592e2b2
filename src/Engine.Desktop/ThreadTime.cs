using System.Diagnostics;
using System.Runtime.InteropServices;

namespace Pimm.Engine.Desktop;

/// <summary>The processor's time of the calling thread. When other programs run as well, it says more than the clock.</summary>
public static class ThreadTime
{
    /// <summary>Only Linux tells it finely enough; elsewhere this is the clock.</summary>
    public static double Milliseconds
    {
        get
        {
            const int OfThread = 3;
            return OperatingSystem.IsLinux() && ClockGetTime(OfThread, out var time) == 0
                ? time.Seconds * 1e3 + time.Nanoseconds / 1e6
                : Stopwatch.GetElapsedTime(0).TotalMilliseconds;
        }
    }

    [DllImport("libc", EntryPoint = "clock_gettime")]
    private static extern int ClockGetTime(int clock, out TimeSpec time);

    private readonly record struct TimeSpec(long Seconds, long Nanoseconds);
}
