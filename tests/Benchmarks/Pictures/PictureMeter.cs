using System.Diagnostics;
using Pimm.Engine.Desktop;

namespace Pimm.Benchmarks.Pictures;

/// <summary>
/// Takes the times of pictures. On the software renderer the processor's time says more than the clock when other programs
/// run as well: the main thread reckons where triangles lie, all others together fill them.
/// </summary>
internal sealed class PictureMeter
{
    private const double Cores = 4;

    private readonly List<double> _clock = [];
    private readonly List<double> _main = [];
    private readonly List<double> _all = [];

    public void Take(Action draw)
    {
        var (started, main, all) = (Stopwatch.GetTimestamp(), ThreadTime.Milliseconds, Environment.CpuUsage.TotalTime);
        draw();
        Painter.Finish();
        _clock.Add(Stopwatch.GetElapsedTime(started).TotalMilliseconds);
        _main.Add(ThreadTime.Milliseconds - main);
        _all.Add((Environment.CpuUsage.TotalTime - all).TotalMilliseconds);
    }

    /// <summary>What four cores need that do nothing else, if the main thread and the others never waited for each other.</summary>
    public override string ToString()
    {
        var (main, all) = (Median(_main), Median(_all));
        return $"{Median(_clock),5:F1} ms by the clock, best {_clock.Min(),5:F1}; "
            + $"main thread {main,5:F1}, all cores together {all,5:F1}, a fourth of it {all / Cores,5:F1}";
    }

    private static double Median(List<double> values) => values.Order().ElementAt(values.Count / 2);
}
