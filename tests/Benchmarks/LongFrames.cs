using System.Diagnostics;
using Pimm.Packer;

namespace Pimm.Benchmarks;

/// <summary>Has the scripted player play a minute in the published game, with its window, and tells where the game stood still.</summary>
internal static class LongFrames
{
    private const string Script = "tests/Benchmarks/frames.txt";

    /// <param name="program">The published one: what is built for here compiles its methods while somebody plays.</param>
    public static void Run(string program)
    {
        var data = Directory.CreateTempSubdirectory("pimm").FullName;
        try
        {
            RichPlayer.Create(Path.Combine(data, "Pimm"));
            var start = new ProcessStartInfo(program, ["--script", Repository.Find()!.FullPath(Script), "--frames", "--quality", "low", "--size", "1280x720"]);
            start.Environment["XDG_DATA_HOME"] = data;
            using var game = Process.Start(start)!;
            game.WaitForExit();
            Environment.ExitCode = game.ExitCode;
        }
        finally
        {
            Directory.Delete(data, recursive: true);
        }
    }
}
