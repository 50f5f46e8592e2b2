using System.Globalization;
using Pimm.Shared.Protocol;

namespace Pimm.LocalServer;

/// <summary>
/// Each week belongs to a hero: whoever has beaten the most opponents with it wins. Beside it something counts for everybody: goals,
/// bosses, chests, fruits or shooting stars, one after the other.
/// </summary>
internal static class HeroWeeks
{
    private const int Letter = 13, PresentLetter = 18;

    /// <summary>The kind of events for everybody.</summary>
    private const int OfAll = 0;

    /// <summary>How many get the smaller prize.</summary>
    private const int Best = 100;

    /// <summary>The event of a week that is about a hero; null when the table has none.</summary>
    public static Rows.Model_EventItem? EventOf(GameTables tables, Period week) => EventOf(tables, week, KnownNumbers.EventOfHero);

    /// <summary>The events of a week, that of the hero first.</summary>
    public static IEnumerable<Rows.Model_EventItem> All(GameTables tables, Period week) =>
        new[] { EventOf(tables, week), EventOf(tables, week, OfAll) }.OfType<Rows.Model_EventItem>();

    /// <summary>The ranking of an event. One for everybody has the number of its ranking.</summary>
    public static int RankingOf(Rows.Model_EventItem row) => row.mType == KnownNumbers.EventOfHero ? Scores.Hero(row.mID) : row.mID;

    /// <summary>Whether a ranking is that of an event for everybody.</summary>
    public static bool IsForAll(RankType ranking) => ranking
        is RankType.enGoalCount or RankType.enKillBossCount or RankType.enOpenChestCount
        or RankType.enGrabItemCount or RankType.enKillPlayerCountInStarFight;

    /// <summary>Counts what a player has done, whether or not the week is about it: nobody has to know that.</summary>
    public static void Count(Account account, RankType deed, int times, DateTimeOffset now)
    {
        if (times > 0)
        {
            Scores.Set(account, (int)deed, Period.Week(now), Scores.Of(account, (int)deed, Period.Week(now)) + times);
            Show(account, now);
        }
    }

    /// <summary>Shows the counts of this week, which may have just begun.</summary>
    public static void Show(Account account, DateTimeOffset now) => account.Segment.RankRecord = new()
    {
        iGoalCount = Scores.Of(account, (int)RankType.enGoalCount, Period.Week(now)),
        iKillBossCount = Scores.Of(account, (int)RankType.enKillBossCount, Period.Week(now)),
        iGrabItemCount = Scores.Of(account, (int)RankType.enGrabItemCount, Period.Week(now)),
        iKillPlayerCountInStarFight = Scores.Of(account, (int)RankType.enKillPlayerCountInStarFight, Period.Week(now)),
    };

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
    public static bool IsPresentReady(Account account, Period week, Rows.Model_EventItem row) =>
        !PresentsOf(account, row).Contains(week.Id) && Scores.Of(account, RankingOf(row), week) >= row.mScoreValue;

    /// <summary>The weeks whose present of this kind was taken.</summary>
    public static List<int> PresentsOf(Account account, Rows.Model_EventItem row) =>
        row.mType == KnownNumbers.EventOfHero ? account.Presents : account.CommonPresents;

    public static void Close(Services services, Holding holding, Period week)
    {
        foreach (var row in All(services.Tables, week))
        {
            var score = Scores.Of(holding.Account, RankingOf(row), week);
            if (score > 0 && services.Standings.PlaceOf(RankingOf(row), week, score) is <= Best and var place)
            {
                services.SendLetter(holding, Letter, Cells.Awards(place == 1 ? row.mMaxReward : row.mMinReward), place.ToString(CultureInfo.InvariantCulture));
            }

            if (IsPresentReady(holding.Account, week, row))
            {
                // He has earned it, and didn't fetch it in time.
                PresentsOf(holding.Account, row).Add(week.Id);
                services.SendLetter(holding, PresentLetter, Cells.Awards(row.mParticipateReward));
            }
        }
    }

    private static Rows.Model_EventItem? EventOf(GameTables tables, Period week, int kind)
    {
        var events = tables.Rows<Rows.Model_EventItem>().Values.ToLookup(row => row.mType);
        var turn = week.Begin.DayNumber / 7;
        if (kind == OfAll && events[KnownNumbers.EventOfHero].Count() is > 0 and var heroes && heroes % Math.Max(events[kind].Count(), 1) == 0)
        {
            // When all heroes have had their week, each of them meets another event. Otherwise it comes to that by itself.
            turn += turn / heroes;
        }

        return events[kind].Any() ? events[kind].ElementAt(turn % events[kind].Count()) : null;
    }
}
