namespace Pimm.LocalServer.Tests;

/// <summary>A clock that only the test puts forward.</summary>
/// <param name="start">Now, unless the day matters.</param>
internal sealed class TestTime(DateTimeOffset? start = null) : TimeProvider
{
    private readonly DateTimeOffset _start = start ?? System.GetUtcNow();

    public TimeSpan Ahead { get; set; }

    public override DateTimeOffset GetUtcNow() => _start + Ahead;
}
