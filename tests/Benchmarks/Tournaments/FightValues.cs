using Pimm.Game.Player;
using Pimm.Game.Ui;
using Pimm.Room.Team;

namespace Pimm.Benchmarks.Tournaments;

/// <summary>What heroes are worth, as players are told, and teams that are worth as much as somebody wants.</summary>
internal sealed class FightValues
{
    private const int TopLevel = 100;
    private const int TopQuality = 13;

    private readonly Dictionary<TrialHero, int> _known = [];

    public int Of(IEnumerable<TrialHero> team) => team.Where(hero => hero.Tank > 0).Sum(Of);

    /// <summary>
    /// The same heroes with the level at which they are worth so much together, and with a better quality if no level is enough.
    /// What is left goes to the first ones.
    /// </summary>
    public TrialHero[] Raise(TrialHero[] team, double value)
    {
        while (team[0].Quality < TopQuality && Of(At(team, TopLevel)) < value)
        {
            team = Array.ConvertAll(team, hero => hero with { Quality = hero.Quality + 1 });
        }

        var level = 1;
        while (level < TopLevel && Of(At(team, level + 1)) <= value)
        {
            level++;
        }

        var raised = At(team, level).ToArray();
        for (var i = 0; i < raised.Length && level < TopLevel; i++)
        {
            raised[i] = raised[i] with { Level = level + 1 };
            if (Of(raised) > value)
            {
                raised[i] = raised[i] with { Level = level };
            }
        }

        return raised;
    }

    private static IEnumerable<TrialHero> At(TrialHero[] team, int level) => team.Select(hero => hero with { Level = level });

    private int Of(TrialHero hero)
    {
        if (!_known.TryGetValue(hero, out var value))
        {
            _known[hero] = value = GameTool.RobotFightValue(new TankItemInfo { mTankID = hero.Tank, iCurQuilty = hero.Quality, iHealthLv = hero.Level });
        }

        return value;
    }
}
