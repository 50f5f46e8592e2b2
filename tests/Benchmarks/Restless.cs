using System.Diagnostics;
using System.Globalization;
using Pimm.Engine;
using Pimm.Engine.Testing;
using Pimm.Game.Startup;
using Pimm.Game.Tests.Restless;

namespace Pimm.Benchmarks;

/// <summary>Players without aim, one after the other, each with a new game. Tells what went wrong, and in the end what was touched how often.</summary>
internal static class Restless
{
    private const int TouchesOfPlayer = 5000;

    /// <param name="first">The seed of the first player: one that went wrong can be seen again.</param>
    public static void Run(int touches, int first)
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
                player.Play(Math.Min(left, TouchesOfPlayer));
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
