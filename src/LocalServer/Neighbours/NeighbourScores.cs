using Pimm.Shared.Protocol;

namespace Pimm.LocalServer;

/// <summary>How neighbours do in each ranking. What is counted by week or season grows with its hours.</summary>
internal sealed class NeighbourScores(Neighbours neighbours, TimeProvider time)
{
    /// <summary>The most that anybody reaches until the end of a period.</summary>
    private const int CupsOfWeek = 300, CupsOfSeason = 1200, BeatenInWeek = 300, DoneInWeek = 40;

    /// <summary>Of the cups of a neighbour, a share was won with each hero, in per cent.</summary>
    private const int Shares = 100;

    private readonly Dictionary<(int Ranking, Period Period), (int Number, int Value)[]> _known = [];
    private DateOnly _day;

    /// <summary>All neighbours with what they have now, the best first.</summary>
    public IEnumerable<(int Number, int Value)> All(int ranking, Period period)
    {
        var now = time.GetLocalNow();
        var today = DateOnly.FromDateTime(now.DateTime);
        if (_day != today)
        {
            _day = today;
            _known.Clear();
        }

        if (!_known.TryGetValue((ranking, period), out var all))
        {
            all = [.. Enumerable.Range(1, neighbours.Count).Select(number => (number, AtEnd(number, ranking, period))).OrderByDescending(entry => entry.Item2)];
            _known.Add((ranking, period), all);
        }

        var part = ranking is Scores.Points or Scores.Followers or Scores.TeamPoints ? 1 : period.Passed(now);
        return all.Select(entry => (entry.Number, (int)(entry.Value * part)));
    }

    /// <summary>What one of them has won in a season, if that has begun.</summary>
    public int CupsOf(int number, Period season) => (int)(AtEnd(number, Scores.Cups, season) * season.Passed(time.GetLocalNow()));

    private int AtEnd(int number, int ranking, Period period) => (ranking, period.Kind) switch
    {
        (Scores.Points, RankStatPeriod.enRankStatPeriod_forever) => neighbours.PointsOf(number),
        (Scores.Points, _) when period.End > _day => neighbours.PointsOf(number),
        (Scores.Points, _) => neighbours.PointsOf(number, period.End.AddDays(-1)),
        (Scores.TeamPoints, _) => neighbours.TeamPointsOf(number),
        (Scores.Followers, _) => neighbours.FollowersOf(number),
        (Scores.Cups, RankStatPeriod.enRankStatPeriod_forever) => neighbours.CupsOf(number),
        (Scores.Cups, RankStatPeriod.enRankStatPeriod_week) => Luck(CupsOfWeek, number, ranking, period),
        (Scores.Cups, _) => Luck(CupsOfSeason, number, ranking, period),
        _ when Scores.IsHeroCups(ranking) => AtEnd(number, Scores.Cups, period) * Fate.Choose(Shares, number, ranking) / Shares,
        ((int)RankType.enKillPlayerCountInStarFight, _) => Luck(BeatenInWeek, number, ranking, period),
        _ when HeroWeeks.IsForAll((RankType)ranking) => Luck(DoneInWeek, number, ranking, period),
        _ => Luck(BeatenInWeek, number, ranking, period),
    };

    /// <summary>Few do very well, so that a busy player finds a place among them.</summary>
    private int Luck(int most, int number, int ranking, Period period) =>
        (int)(most * (1 - Math.Log(1 + Fate.Choose(neighbours.Count, number, ranking, period.Id)) / Math.Log(neighbours.Count + 1)));
}
