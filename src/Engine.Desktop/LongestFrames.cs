using System.Diagnostics;
using System.Globalization;
using System.Runtime;

namespace Pimm.Engine.Desktop;

/// <summary>
/// Finds the moments in which the game stood still: the pictures that kept the main thread busy for longest,
/// with the game's frames before them.
/// </summary>
public sealed class LongestFrames
{
    private const int Told = 10;

    private readonly PriorityQueue<string, double> _longest = new();
    private readonly Stopwatch _watch = Stopwatch.StartNew();
    private double _began = ThreadTime.Milliseconds;
    private double _compiled;
    private double _game;

    /// <summary>What the player does just now.</summary>
    public string Place { get; set; } = "";

    /// <summary>The game's frames are done, and the picture begins.</summary>
    internal void BeginPicture() => _game = ThreadTime.Milliseconds - _began;

    internal void End()
    {
        var (now, compiled) = (ThreadTime.Milliseconds, JitInfo.GetCompilationTime(currentThread: true).TotalMilliseconds);
        var time = now - _began;
        _longest.Enqueue(
            string.Create(
                CultureInfo.InvariantCulture,
                $"{time,5:F0} ms, {_game:F0} of them in the game and {compiled - _compiled:F0} for .NET's compiler, "
                + $"after {_watch.Elapsed.TotalSeconds:F1} s, {Place}"),
            time);
        if (_longest.Count > Told)
        {
            _longest.Dequeue();
        }

        (_began, _compiled) = (now, compiled);
    }

    /// <summary>A line for each, the longest first.</summary>
    public override string ToString() =>
        string.Concat(_longest.UnorderedItems.OrderByDescending(static frame => frame.Priority).Select(static frame => frame.Element + "\n"));
}
