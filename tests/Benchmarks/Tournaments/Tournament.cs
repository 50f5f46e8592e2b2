using System.Diagnostics;
using System.Globalization;
using System.Text.Json;
using Pimm.Packer;

namespace Pimm.Benchmarks.Tournaments;

/// <summary>Lets line-ups fight on all cores, one world a process, and says who wins, how fast, and with what.</summary>
internal static class Tournament
{
    public static void Run(int battles)
    {
        var watch = Stopwatch.StartNew();
        Report.Write(FightAll<BattleOutcome>("arena", battles));
        Console.WriteLine($"{battles} battles in {watch.Elapsed.TotalSeconds:0} s");
    }

    /// <summary>The stages of the campaign, each against teams like its own, against weaker ones and, at the beginning, against newcomers.</summary>
    /// <param name="only">The stages to play, or none for all of them.</param>
    public static void RunStages(int battles, string[] only) => StageReport.Write(FightAll<BattleOutcome>("stages", battles, only));

    /// <summary>What science and runes are worth to one of two equal teams.</summary>
    public static void RunStrengthened(int battles) => Strengths.Write(FightAll<BattleOutcome>("strengthened", battles));

    /// <summary>Three against three, as friends fight.</summary>
    public static void RunTeams(int battles) => TeamArena.Write(FightAll<TeamOutcome>("teams", battles));

    /// <summary>Each kind of battle among friends so many times.</summary>
    /// <param name="rule">Only the kind of this rule, and behind it the level of the heroes.</param>
    public static void RunFriends(int battles, string[] rule) => FriendsArena.Write(
        FightAll<FriendsOutcome>("friends", rule.Length == 0 ? battles * FriendsArena.Kinds : battles, rule));

    /// <summary>New players among neighbours, in each kind of such battles and at each level so many times.</summary>
    public static void RunGuests(int battles) => GuestArena.Write(FightAll<GuestOutcome>("guests", battles * GuestArena.Kinds));

    /// <summary>Robots with hands of cards against each other.</summary>
    /// <param name="kind">"lesson" for players against the opponent of the lesson.</param>
    public static void RunCards(int battles, string[] kind) => CardArena.Write(FightAll<CardOutcome>("cards", battles, kind));

    /// <summary>Gives the opponents of the stages the HP that they need, as far as so many battles tell.</summary>
    /// <param name="only">The stages to change, or none for all of them.</param>
    public static void TuneStages(int battles, string[] only)
    {
        var tuner = new StageTuner(FightAll<BattleOutcome>("trials", battles, only));
        using var tables = new StageArena(Repository.Find()!.Packed);
        tuner.Write(Repository.Find()!.FullPath("content/tables/PvELevel.csv"), tables.Values, StageArena.FirstForAll);
    }

    /// <param name="arena">What the processes do, as Program knows it.</param>
    /// <param name="more">What else they have to know.</param>
    private static T[] FightAll<T>(string arena, int battles, params string[] more)
    {
        var repository = Repository.Find()!;
        new ContentPacker(repository).Pack();
        var workers = Math.Min(Environment.ProcessorCount, battles);
        return
        [
            .. Enumerable.Range(0, workers)
                .Select(worker => (First: battles * worker / workers, End: battles * (worker + 1) / workers))
                .Select(part => Task.Run(() => Fight<T>(arena, repository.Packed, part.First, part.End - part.First, more)))
                .ToArray()
                .SelectMany(work => work.Result),
        ];
    }

    private static List<T> Fight<T>(string arena, string content, int first, int count, string[] more)
    {
        string[] arguments = [arena, content, first.ToString(CultureInfo.InvariantCulture), count.ToString(CultureInfo.InvariantCulture), .. more];
        using var process = Process.Start(new ProcessStartInfo(Environment.ProcessPath!, arguments) { RedirectStandardOutput = true })!;
        var outcomes = new List<T>();
        while (process.StandardOutput.ReadLine() is { } line)
        {
            if (line.StartsWith('{'))
            {
                outcomes.Add(JsonSerializer.Deserialize<T>(line)!);
            }
        }

        process.WaitForExit();
        return outcomes;
    }
}
