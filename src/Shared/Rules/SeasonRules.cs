using Pimm.Shared.Tables;

namespace Pimm.Shared.Rules;

/// <summary>A level of the season, and the places of the arena's ranking that belong to its points.</summary>
/// <param name="First">The place of who has nearly reached the next level.</param>
/// <param name="Last">The place of who has just reached this one.</param>
/// <param name="From">The points with which it begins.</param>
/// <param name="To">The points with which the next one begins.</param>
public sealed record SeasonBand(SeasonPointlevelItem Level, int First, int Last, int From, int To)
{
    private int Places => Last - First + 1;

    public int PlaceAt(int points) =>
        Last - Math.Clamp((int)((long)(points - From) * Places / Math.Max(To - From, 1)), 0, Places - 1);

    public int PointsAt(int place) => From + (int)Math.Ceiling((Last - place) * (double)(To - From) / Places);
}

/// <summary>What points in the arena mean, for client and server alike.</summary>
public static class SeasonRules
{
    /// <summary>With these points everybody begins, and nobody falls below them.</summary>
    public const int FirstPoints = 600;

    /// <summary>How many days of a season pass until everybody has again what he had at the end of the last one.</summary>
    private const int DaysOfClimb = 20;

    /// <summary>With this part of what they had beyond the points that nobody loses neighbours begin a season. Players have no more left.</summary>
    private const double PartAtFirst = 0.5;

    /// <summary>From this level on players fight in the arena.</summary>
    public static int OpenLevel(GameTables tables) => OpeningRules.Level(tables, (int)enFunctionOpen.KEY_FUNCTION_ARENA);

    /// <summary>All levels, the lowest first.</summary>
    public static IEnumerable<SeasonBand> Bands(GameTables tables)
    {
        var levels = tables.Rows<SeasonPointlevelItem>().Values.OrderBy(level => level.mSeasonPointNum).ToList();
        return levels.Select((level, i) =>
        {
            var places = Cells.Ints(level.mSeasonRankNum);
            var next = levels.ElementAtOrDefault(i + 1)?.mSeasonPointNum;
            var from = next is { } end ? Math.Clamp(FirstPoints, level.mSeasonPointNum, end) : level.mSeasonPointNum;
            return new SeasonBand(level, places.FirstOrDefault(), places.LastOrDefault(), from, next ?? from);
        });
    }

    /// <summary>The level that so many points have reached, or null.</summary>
    public static SeasonBand? BandAt(GameTables tables, int points) => Bands(tables).LastOrDefault(band => band.Level.mSeasonPointNum <= points);

    /// <summary>The place in the ranking that goes with so many points on a day of the season; 0 for points without one.</summary>
    public static int PlaceAt(GameTables tables, int points, int day) =>
        PointsAtEnd(tables, points, day) is var atEnd && BandAt(tables, atEnd) is { } band ? band.PlaceAt(atEnd) : 0;

    /// <summary>
    /// What a neighbour has on a day of the season who has so many points at its end: he falls and climbs again, as players do. On the
    /// lowest levels players keep their points, and so do neighbours, or newcomers would meet stronger ones overnight.
    /// </summary>
    /// <param name="day">That of the month, from 1.</param>
    public static int PointsOn(GameTables tables, int day, int atEnd) => Move(tables, atEnd, PartOn(day));

    /// <summary>The points that have the same place at the end of a season as these have on one of its days.</summary>
    public static int PointsAtEnd(GameTables tables, int points, int day) => Move(tables, points, 1 / PartOn(day));

    /// <param name="part">What becomes of the points beyond those that nobody loses with a new season.</param>
    private static int Move(GameTables tables, int points, double part)
    {
        var kept = tables.Rows<SeasonPointlevelItem>().Values.Where(level => level.mNewSeasonReduce > 0)
            .Select(level => level.mSeasonPointNum).DefaultIfEmpty(int.MaxValue).Min();
        return points <= kept ? points : kept + (int)Math.Round((points - kept) * part);
    }

    private static double PartOn(int day) => Math.Min(1, PartAtFirst + (1 - PartAtFirst) * (day - 1) / DaysOfClimb);

    /// <summary>The tier of so many points, which has the same icon as their level.</summary>
    public static SegmentItem? TierAt(GameTables tables, int points) =>
        BandAt(tables, points) is { } band ? tables.Rows<SegmentItem>().Values.FirstOrDefault(tier => tier.mSegmentIcon == band.Level.mSeasonIcon) : null;
}
