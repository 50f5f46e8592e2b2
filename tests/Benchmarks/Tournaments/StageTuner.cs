using System.Globalization;
using Pimm.Packer;
using Pimm.Shared.Tables;

namespace Pimm.Benchmarks.Tournaments;

/// <summary>
/// Reckons from battles how strong the opponents of each stage must be, so that equals win as often as they should. The more
/// an opponent is worth, the fewer win, and that in the same way on all stages; what differs is how good its heroes are together.
/// </summary>
internal sealed class StageTuner
{
    /// <summary>How often equals should win.</summary>
    private const double Aim = 0.71;

    /// <summary>How far stages lie apart, as far as is known before: keeps chance out of the results.</summary>
    private const double Difference = 0.7;

    private const int Rounds = 30;

    private readonly Dictionary<int, BattleOutcome[]> _fights;
    private readonly Dictionary<int, double> _ease;
    private double _slope = 5;

    public StageTuner(IEnumerable<BattleOutcome> outcomes)
    {
        _fights = outcomes.GroupBy(outcome => outcome.Stage).ToDictionary(group => group.Key, group => group.ToArray());
        _ease = _fights.Keys.ToDictionary(stage => stage, _ => Logit(Aim));
        for (var round = 0; round < Rounds; round++)
        {
            Improve();
        }
    }

    /// <summary>Writes the levels of all opponents into the table.</summary>
    /// <param name="first">The first stage whose opponents are reckoned; those before are made for newcomers.</param>
    public void Write(Repository repository, FightValues values, int first)
    {
        var path = repository.FullPath("content/tables/PvELevel.csv");
        var text = File.ReadAllText(path);
        foreach (var stage in StageArena.Campaign(GameTables.FromCsv(repository.FullPath("content/tables"), Console.WriteLine).Rows<PvELevelItem>().Values))
        {
            if (stage.mID >= first && _ease.TryGetValue(stage.mID, out var ease))
            {
                var strength = (ease - Logit(Aim)) / _slope;
                var team = values.Raise(StageArena.TeamOf(stage), stage.mLevelFightValue * Math.Exp(strength));
                var cards = string.Join('#', team.Select(hero => string.Create(CultureInfo.InvariantCulture, $"{hero.Tank}#{hero.Quality}#{hero.Level}")));
                text = text.Replace($",{stage.mCards},", $",{cards},");
                Console.WriteLine($"{stage.mID,3}  {Math.Exp(strength):0%} of the fight value: {cards}");
            }
        }

        File.WriteAllText(path, text);
    }

    private static double Logit(double part) => Math.Log(part / (1 - part));

    /// <summary>A step of Newton's towards the most likely values.</summary>
    private void Improve()
    {
        var average = _ease.Values.Average();
        var (slope, bend) = (0.0, 0.0);
        foreach (var (stage, fights) in _fights)
        {
            var (ease, weight) = ((average - _ease[stage]) / (Difference * Difference), 1 / (Difference * Difference));
            foreach (var fight in fights)
            {
                var chance = 1 / (1 + Math.Exp(_slope * fight.Strength - _ease[stage]));
                var surprise = (fight.Winner == 1 ? 1 : 0) - chance;
                ease += surprise;
                weight += chance * (1 - chance);
                slope -= surprise * fight.Strength;
                bend += chance * (1 - chance) * fight.Strength * fight.Strength;
            }

            _ease[stage] += ease / weight;
        }

        _slope += slope / bend;
    }
}
