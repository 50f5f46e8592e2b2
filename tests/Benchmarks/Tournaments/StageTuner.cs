using System.Globalization;
using Pimm.Shared.Tables;

namespace Pimm.Benchmarks.Tournaments;

/// <summary>
/// Reckons from battles how much HP the opponents of each stage need, so that equals win as often as they should. More HP cost
/// wins in the same way on all stages; what differs is how good the opponents are together.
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
    private double _slope = 2;

    public StageTuner(IEnumerable<BattleOutcome> outcomes)
    {
        _fights = outcomes.GroupBy(outcome => outcome.Stage).ToDictionary(group => group.Key, group => group.ToArray());
        _ease = _fights.Keys.ToDictionary(stage => stage, _ => 0.0);
        for (var round = 0; round < Rounds; round++)
        {
            Improve();
        }
    }

    /// <summary>Writes into the table what the HP of all opponents differ by, and what they are worth.</summary>
    /// <param name="first">The first stage whose opponents are reckoned; those before are made for newcomers.</param>
    public void Write(string path, FightValues values, int first)
    {
        var lines = File.ReadAllLines(path);
        var columns = lines[0].Split(',');
        for (var i = 1; i < lines.Length; i++)
        {
            var cells = lines[i].Split(',');
            if (int.Parse(cells[0], CultureInfo.InvariantCulture) is var stage && stage >= first && _ease.TryGetValue(stage, out var ease))
            {
                Set(nameof(PvELevelItem.mOpponentHp), (int)Math.Round((ease - Math.Log(Aim / (1 - Aim))) / _slope * 100) * 100);
            }

            if (_ease.ContainsKey(stage))
            {
                Set(nameof(PvELevelItem.mLevelFightValue), values.Of(StageArena.TeamOf(cells[Array.IndexOf(columns, nameof(PvELevelItem.mCards))])));
            }

            lines[i] = string.Join(',', cells);

            void Set(string column, int value) => cells[Array.IndexOf(columns, column)] = value.ToString(CultureInfo.InvariantCulture);
        }

        File.WriteAllText(path, string.Join('\n', lines) + '\n');
    }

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
                var chance = 1 / (1 + Math.Exp(_slope * fight.Hp - _ease[stage]));
                var surprise = (fight.Winner == 1 ? 1 : 0) - chance;
                ease += surprise;
                weight += chance * (1 - chance);
                slope -= surprise * fight.Hp;
                bend += chance * (1 - chance) * fight.Hp * fight.Hp;
            }

            _ease[stage] += ease / weight;
        }

        _slope += slope / bend;
    }
}
