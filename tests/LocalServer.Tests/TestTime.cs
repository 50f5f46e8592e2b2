namespace Pimm.LocalServer.Tests;

/// <summary>A clock that only the test puts forward.</summary>
internal sealed class TestTime : TimeProvider
{
    private readonly DateTimeOffset _start = System.GetUtcNow();

    public TimeSpan Ahead { get; set; }

    public override DateTimeOffset GetUtcNow() => _start + Ahead;
}
