using Microsoft.Extensions.Time.Testing;

namespace Pimm.LocalServer.Tests;

/// <summary>A clock that only the test puts forward, and with it what the server does in a while. Midnight is the same everywhere.</summary>
/// <param name="start">A Wednesday at noon in the middle of a month, far from the end of any day, week or season, unless the day matters.</param>
internal sealed class TestTime(DateTimeOffset? start = null) : FakeTimeProvider(start ?? new(2026, 6, 10, 12, 0, 0, TimeSpan.Zero))
{
    public TimeSpan Ahead
    {
        get;
        set
        {
            var change = value - field;
            field = value;
            if (change > TimeSpan.Zero)
            {
                Advance(change);
            }
            else
            {
                AdjustTime(GetUtcNow() + change);
            }
        }
    }
}
