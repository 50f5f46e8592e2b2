using System.Diagnostics;
using System.Globalization;
using Pimm.Engine.Testing;
using Pimm.Game.Startup;
using Pimm.Game.Tests.Restless;

namespace Pimm.Benchmarks;

/// <summary>Players without aim, one after the other, each with a new game. Tells what went wrong, and in the end what was touched how often.</summary>
internal static class Restless
{
    private const int TouchesOfPlayer = 5000, TouchesAtTurn = 500;

    /// <param name="first">The seed of the first player: one that went wrong can be seen again.</param>
    /// <param name="turn">Past the ends of such days, weeks or months the clock goes on while they play; null for the usual pace.</param>
    public static void Run(int touches, int first, RankStatPeriod? turn)
    {
        var (watch, counts, faults) = (Stopwatch.StartNew(), new Dictionary<string, int>(), 0);
        for (var (seed, left) = (first, touches); left > 0; seed++, left -= TouchesOfPlayer)
        {
            using var game = new OwnGame(Riches.Create);
            Scenes.Load(UILogo.SceneName);
            new ScriptedPlayer().Play(game.Host, "wait BtnBattle");
            var player = new RestlessPlayer(game.Host, seed);
            try
            {
                var rest = Math.Min(left, TouchesOfPlayer);
                for (var part = turn is null ? rest : TouchesAtTurn; rest > 0; rest -= part)
                {
                    if (turn is { } kind)
                    {
                        OwnGame.SleepUntilEndOf(kind);
                    }

                    player.Play(Math.Min(rest, part));
                }
            }
            catch (InvalidOperationException fault)
            {
                faults++;
                Console.WriteLine($"{fault.Message}\n");
            }

            foreach (var (place, count) in player.Counts)
            {
                counts[place] = counts.GetValueOrDefault(place) + count;
            }
        }

        foreach (var (place, count) in counts.OrderBy(static entry => entry.Key, StringComparer.Ordinal))
        {
            Console.WriteLine($"{count,7} {place}");
        }

        Console.WriteLine(string.Create(CultureInfo.InvariantCulture, $"{faults} faults in {watch.Elapsed.TotalSeconds:0} s"));
    }
}
