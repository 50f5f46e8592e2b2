using Pimm.Room.Team;

namespace Pimm.Room.Tests.Ai;

public sealed class WholeBattleTests : BattleTest
{
    /// <summary>Heroes of all jobs.</summary>
    private static readonly int[] Heroes24 = [1, 3, 5, 10, 11, 12, 13, 14, 15, 16, 17, 18, 19, 20, 22, 23, 24, 25, 26, 27, 28, 29, 32, 36];

    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    [InlineData(3)]
    [InlineData(4)]
    [InlineData(5)]
    [InlineData(6)]
    [InlineData(7)]
    [InlineData(8)]
    [InlineData(9)]
    [InlineData(10)]
    [InlineData(11)]
    [InlineData(12)]
    public void Nobody_trembles_stands_about_or_shoots_at_walls(int seed)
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

        Assert.Empty(watcher.Faults);
        Assert.NotNull(Winner);
    }
}
