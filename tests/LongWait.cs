namespace Pimm.Tests;

/// <summary>How long tests wait for what must come. Only a fault takes so long, however busy the machine is.</summary>
internal static class LongWait
{
    public const int Milliseconds = 240_000;

    public static readonly TimeSpan Time = TimeSpan.FromMilliseconds(Milliseconds);

    /// <summary>How long a server waits for an old line before it lets the same player in on a new one, who must not have given up by then.</summary>
    public static readonly TimeSpan ForOldLine = Time / 8;
}
