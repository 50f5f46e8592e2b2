using Microsoft.Data.Sqlite;

namespace Pimm.LocalServer;

/// <summary>
/// Rankings of players and neighbours. The scores of players stand in a table beside the accounts, as it takes too long to read those.
/// </summary>
internal sealed class Standings(Accounts accounts, NeighbourScores neighbours)
{
    /// <summary>The best ones, the first one first. Players go before neighbours who have as much.</summary>
    public IEnumerable<(string Id, int Value)> Best(int ranking, Period period, int count) =>
        accounts.Select(
            "SELECT account, value FROM standings WHERE ranking = $ranking AND period = $period ORDER BY value DESC LIMIT $count",
            Read, ("$ranking", ranking), ("$period", period.Id), ("$count", count))
            .Concat(neighbours.All(ranking, period).Take(count).Select(entry => (Neighbours.IdOf(entry.Number), entry.Value)))
            .OrderByDescending(entry => entry.Item2)
            .Take(count);

    /// <summary>The place that goes with a value.</summary>
    public int PlaceOf(int ranking, Period period, int value)
    {
        var better = accounts.Select(
            "SELECT COUNT(*) FROM standings WHERE ranking = $ranking AND period = $period AND value > $value",
            row => row.GetInt32(0), ("$ranking", ranking), ("$period", period.Id), ("$value", value))[0];
        return 1 + better + neighbours.All(ranking, period).TakeWhile(entry => entry.Value > value).Count();
    }

    /// <summary>Players who have about as much, as chance brings them.</summary>
    public List<(string Id, int Value)> Near(int ranking, int value, int distance, int count) => accounts.Select(
        "SELECT account, value FROM standings WHERE ranking = $ranking AND period = $period AND value BETWEEN $from AND $to ORDER BY RANDOM() LIMIT $count",
        Read, ("$ranking", ranking), ("$period", Period.Forever.Id), ("$from", value - distance), ("$to", value + distance), ("$count", count));

    private static (string, int) Read(SqliteDataReader row) => (row.GetString(0), row.GetInt32(1));
}
