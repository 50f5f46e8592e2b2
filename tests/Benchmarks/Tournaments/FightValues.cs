using Pimm.Game.Player;
using Pimm.Game.Ui;
using Pimm.Room.Team;

namespace Pimm.Benchmarks.Tournaments;

/// <summary>What heroes are worth, as players are told, and teams that are worth as much as somebody wants.</summary>
internal sealed class FightValues
{
    private const int TopLevel = 150;

    private readonly Dictionary<TrialHero, int> _known = [];

    public int Of(IEnumerable<TrialHero> team) => team.Where(hero => hero.Tank > 0).Sum(Of);

    /// <summary>
    /// The same heroes with as many levels more or less as it takes to be worth so much. All rise together; what is left goes to
    /// the first ones.
    /// </summary>
    public TrialHero[] Raise(TrialHero[] team, double value)
    {
        var lowest = 1 - team.Where(hero => hero.Tank > 0).Min(hero => hero.Level);
        var more = lowest;
        while (more < TopLevel && Of(team.Select(hero => Change(hero, more + 1))) <= value)
        {
            more++;
        }

        var raised = Array.ConvertAll(team, hero => Change(hero, more));
        for (var i = 0; i < raised.Length; i++)
        {
            var before = raised[i];
            raised[i] = Change(before, 1);
            if (Of(raised) > value)
            {
                raised[i] = before;
            }
        }

        return raised;
    }

    private static TrialHero Change(TrialHero hero, int levels) => hero.Tank > 0 ? hero with { Level = hero.Level + levels } : hero;

    private int Of(TrialHero hero)
    {
        if (!_known.TryGetValue(hero, out var value))
        {
            _known[hero] = value = GameTool.RobotFightValue(new TankItemInfo { mTankID = hero.Tank, iCurQuilty = hero.Quality, iHealthLv = hero.Level });
        }

        return value;
    }
}
