namespace Pimm.LocalServer.Tests;

/// <summary>A clock that only the test puts forward.</summary>
/// <param name="start">A Wednesday at noon in the middle of a month, far from the end of any day, week or season, unless the day matters.</param>
internal sealed class TestTime(DateTimeOffset? start = null) : TimeProvider
{
    private readonly DateTimeOffset _start = start ?? new(2026, 6, 10, 12, 0, 0, TimeSpan.Zero);

    public TimeSpan Ahead { get; set; }

    /// <summary>Midnight is the same everywhere.</summary>
    public override TimeZoneInfo LocalTimeZone => TimeZoneInfo.Utc;

    public override DateTimeOffset GetUtcNow() => _start + Ahead;
}
