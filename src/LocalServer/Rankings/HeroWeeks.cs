using System.Globalization;
using Pimm.Shared.Protocol;

namespace Pimm.LocalServer;

/// <summary>Each week belongs to a hero: whoever has beaten the most opponents with it wins.</summary>
internal static class HeroWeeks
{
    private const int Letter = 13;

    /// <summary>The kind of an event that is about a hero.</summary>
    private const int OfHero = 1;

    /// <summary>So many get the smaller prize.</summary>
    private const int Best = 100;

    /// <summary>The event of a week; null when the table has none.</summary>
    public static Rows.Model_EventItem? EventOf(GameTables tables, Period week)
    {
        var events = tables.Rows<Rows.Model_EventItem>().Values.Where(row => row.mType == OfHero).ToList();
        return events.Count == 0 ? null : events[week.Begin.DayNumber / 7 % events.Count];
    }

    /// <summary>Counts the opponents that a line-up has beaten, for each of its heroes.</summary>
    public static void Count(Account account, IEnumerable<TankInfoCommander> lineUp, int beaten, DateTimeOffset now)
    {
        var week = Period.Week(now);
        foreach (var ranking in lineUp.Where(position => position.iTankID > 0 && beaten > 0).Select(position => Scores.Hero(position.iTankID)).Distinct())
        {
            Scores.Set(account, ranking, week, Scores.Of(account, ranking, week) + beaten);
        }
    }

    /// <summary>Whether the player has enough points for the present that everybody can get once.</summary>
    public static bool IsPresentReady(GameTables tables, Account account, Period week) =>
        EventOf(tables, week) is { } row && !account.Presents.Contains(week.Id) && Scores.Of(account, Scores.Hero(row.mID), week) >= row.mScoreValue;

    public static void Close(Services services, Holding holding, Period week)
    {
        if (EventOf(services.Tables, week) is not { } row || Scores.Of(holding.Account, Scores.Hero(row.mID), week) is not (> 0 and var beaten))
        {
            return;
        }
        var place = services.Standings.PlaceOf(Scores.Hero(row.mID), week, beaten);
        if (place <= Best)
        {
            services.SendLetter(holding, Letter, Cells.Awards(place == 1 ? row.mMaxReward : row.mMinReward), place.ToString(CultureInfo.InvariantCulture));
        }
    }
}
