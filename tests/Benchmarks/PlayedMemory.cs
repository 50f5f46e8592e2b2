using System.Diagnostics;
using System.Globalization;
using Pimm.Packer;

namespace Pimm.Benchmarks;

/// <summary>
/// Has the scripted player go through the published game, with its window, for half an hour of the clock, and tells what memory the
/// system can't take back from it: all that is in no file.
/// </summary>
internal static class PlayedMemory
{
    private const string Round = "tests/Benchmarks/memory.txt";

    /// <summary>Once, as a clan stays.</summary>
    private const string Begin = """
        wait BtnBattle
        wait no NetTips
        # Some days begin with a gift.
        wait 5
        key Escape
        wait 1
        click TabSocial
        click TabFound
        type ClanName "Otters"
        click BtnFound
        wait PimmFightTeamDetail
        wait 1
        key Escape

        """;

    private static readonly TimeSpan BetweenLooks = TimeSpan.FromSeconds(1);

    /// <summary>A round takes two or three minutes, and memory comes and goes in each.</summary>
    private static readonly TimeSpan BetweenLines = TimeSpan.FromMinutes(5);

    /// <param name="program">The published one, as people have it.</param>
    public static void Run(string program, int minutes)
    {
        var data = Directory.CreateTempSubdirectory("pimm").FullName;
        try
        {
            RichPlayer.Create(Path.Combine(data, "Pimm"));
            var script = Path.Combine(data, "rounds.txt");
            File.WriteAllText(script, Begin + string.Concat(Enumerable.Repeat(File.ReadAllText(Repository.Find()!.FullPath(Round)), minutes)));
            var start = new ProcessStartInfo(program, ["--script", script, "--quality", "low", "--size", "1280x720"]);
            start.Environment["XDG_DATA_HOME"] = data;
            using var game = Process.Start(start)!;
            Watch(game, TimeSpan.FromMinutes(minutes));
            game.Kill(entireProcessTree: true);
            game.WaitForExit();
        }
        finally
        {
            Directory.Delete(data, recursive: true);
        }
    }

    private static void Watch(Process game, TimeSpan time)
    {
        var (watch, looks) = (Stopwatch.StartNew(), new List<double>());
        for (var next = BetweenLines; next <= time;)
        {
            if (game.WaitForExit(BetweenLooks))
            {
                throw new InvalidOperationException($"The game has ended after {watch.Elapsed.TotalMinutes:0.0} minutes");
            }

            looks.Add(AnonymousMegabytes(game.Id));
            if (watch.Elapsed >= next)
            {
                Console.WriteLine(string.Create(
                    CultureInfo.InvariantCulture,
                    $"after {next.TotalMinutes:0} minutes: {looks[^1]:0} MB; "
                    + $"{looks.Average():0} on average since the line before, {looks.Min():0} to {looks.Max():0}"));
                looks.Clear();
                next += BetweenLines;
            }
        }
    }

    private static double AnonymousMegabytes(int process)
    {
        var line = File.ReadLines($"/proc/{process}/status").First(static line => line.StartsWith("RssAnon:", StringComparison.Ordinal));
        return int.Parse(line.Split((char[]?)null, StringSplitOptions.RemoveEmptyEntries)[1], CultureInfo.InvariantCulture) / 1024.0;
    }
}
