using System.Diagnostics;
using Pimm.Engine;
using Pimm.LocalServer;
using Pimm.Room.Hosting;

namespace Pimm.Client;

/// <summary>A battle in a process of its own, from both sides: how the game server starts one, and what happens in there.</summary>
internal static class BattleProcess
{
    /// <summary>Starts this program once more. It ends with its battle, or when nobody is left to speak to.</summary>
    public static BattleHost Start()
    {
        var program = Path.Combine(AppContext.BaseDirectory, OperatingSystem.IsWindows() ? "pimm.exe" : "pimm");
        var start = new ProcessStartInfo(program, ["--battle"]) { RedirectStandardInput = true, RedirectStandardOutput = true };

        // One battle is over before it pays to watch which way its code goes.
        start.Environment["DOTNET_TieredPGO"] = "0";
        var process = Process.Start(start)!;
        var isEnding = false;
        return new BattleHost(process.StandardInput.BaseStream, process.StandardOutput.BaseStream, () =>
        {
            // Several may want it, even at the same moment, and a process can't be killed while it is disposed.
            if (!Interlocked.Exchange(ref isEnding, true))
            {
                process.Kill();
                process.Dispose();
            }
        });
    }

    /// <summary>Plays the battle that comes over standard input. Whoever started it has packed the content.</summary>
    public static int Play()
    {
        // The log would get between the messages.
        using var output = Console.OpenStandardOutput();
        Console.SetOut(Console.Error);
        using var input = Console.OpenStandardInput();
        using var host = new Host();
        Log.ConsoleLevel = LogLevel.Warning;
        OwnContent.OpenPacked();
        try
        {
            new HostedBattle(host, input, output).Play();
            return 0;
        }
        catch (IOException)
        {
            // The server is gone, and with it the battle.
            return 0;
        }
        catch (InvalidDataException exception)
        {
            Console.Error.WriteLine(exception.Message);
            return 1;
        }
    }
}
