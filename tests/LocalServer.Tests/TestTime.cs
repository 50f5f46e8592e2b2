namespace Pimm.LocalServer.Tests;

/// <summary>A clock that only the test puts forward.</summary>
/// <param name="start">Today at noon, far from the next day, unless the day matters. Then midnight is the same everywhere.</param>
internal sealed class TestTime(DateTimeOffset? start = null) : TimeProvider
{
    private readonly DateTimeOffset _start = start ?? new(System.GetLocalNow().Date.AddHours(12));

    public TimeSpan Ahead { get; set; }

    public override TimeZoneInfo LocalTimeZone => start is null ? base.LocalTimeZone : TimeZoneInfo.Utc;

    public override DateTimeOffset GetUtcNow() => _start + Ahead;
}
