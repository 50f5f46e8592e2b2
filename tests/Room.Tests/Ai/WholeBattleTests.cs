using Pimm.Room.Team;

namespace Pimm.Room.Tests.Ai;

public sealed class WholeBattleTests : BattleTest
{
    /// <summary>Heroes of all jobs.</summary>
    private static readonly int[] Heroes24 = [1, 3, 5, 10, 11, 12, 13, 14, 15, 16, 17, 18, 19, 20, 22, 23, 24, 25, 26, 27, 28, 29, 32, 36];

    /// <summary>In a crowd somebody may be unlucky: about one battle in a hundred.</summary>
    [Fact]
    public void Hardly_anybody_trembles_stands_about_or_shoots_at_walls()
    {
        const int Battles = 60, MostBad = 3;
        var faults = new List<string>();
        for (var seed = 1; seed <= Battles; seed++)
        {
            var random = new Random(seed);
            TrialHero[] Draw() => [.. random.GetItems(Heroes24, 5).Select(tank => new TrialHero(tank, 3, 20))];
            Start(Draw(), Draw(), seed: seed);
            using var watcher = new BattleWatcher(Game);
            while (!Game.m_bFinish)
            {
                Host.Frame();
                watcher.Look([.. Heroes(0), .. Heroes(1)]);
            }

            Assert.NotNull(Winner);
            if (watcher.Faults.Count > 0)
            {
                faults.Add($"Seed {seed}: {string.Join(", ", watcher.Faults)}");
            }
        }

        Assert.True(faults.Count <= MostBad, string.Join('\n', faults));
    }
}
