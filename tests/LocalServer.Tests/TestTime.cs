namespace Pimm.LocalServer.Tests;

/// <summary>The system's clock, put forward by the test.</summary>
internal sealed class TestTime : TimeProvider
{
    public TimeSpan Ahead { get; set; }

    public override DateTimeOffset GetUtcNow() => base.GetUtcNow() + Ahead;
}
