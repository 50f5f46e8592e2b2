namespace Pimm.Game.Tests;

/// <summary>A test with a game of its own. One process holds one at a time, so these run one after the other.</summary>
[Collection("One world at a time")]
public abstract class GameTest : IDisposable
{
    /// <summary>Tests read the game's words in English, whatever the system speaks.</summary>
    static GameTest() => Device.Language = "en";

    protected GameTest()
    {
        Host = new Host();
        Log.ConsoleLevel = LogLevel.None;
        Log.AddReader((level, text) =>
        {
            if (level != LogLevel.Info)
            {
                Faults.Add(text);
            }
        });
    }

    protected Host Host { get; }

    /// <summary>Warnings and errors of the log.</summary>
    protected List<string> Faults { get; } = [];

    public virtual void Dispose()
    {
        Host.Dispose();
        GC.SuppressFinalize(this);
    }
}
