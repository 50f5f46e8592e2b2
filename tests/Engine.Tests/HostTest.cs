namespace Pimm.Engine.Tests;

/// <summary>A test with a world of its own. One process holds one world at a time, so these run one after the other.</summary>
[Collection("One world at a time")]
public abstract class HostTest : IDisposable
{
    protected HostTest()
    {
        Host = new Host();
        Log.ConsoleLevel = LogLevel.None;
        ComponentTypes.Add(GetType().Assembly);
        Log.AddReader((level, text) =>
        {
            if (level != LogLevel.Info)
            {
                Faults.Add(text);
            }
        });
    }

    protected Host Host { get; }

    /// <summary>Warnings and errors of the log. Tests that expect none end with <see cref="NoFaults"/>.</summary>
    protected List<string> Faults { get; } = [];

    protected void NoFaults() => Assert.Empty(Faults);

    public virtual void Dispose()
    {
        Host.Dispose();
        GC.SuppressFinalize(this);
    }
}
