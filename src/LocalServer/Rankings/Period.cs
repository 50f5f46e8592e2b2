using Pimm.Shared.Protocol;

namespace Pimm.LocalServer;

/// <summary>A time in which players are compared, by the server's clock. Weeks begin on Monday, and a month is a season.</summary>
/// <param name="Begin">Its first day; the first of all days for all time.</param>
/// <param name="End">The first day that no longer belongs to it.</param>
internal readonly record struct Period(RankStatPeriod Kind, DateOnly Begin, DateOnly End)
{
    private const int Kinds = 10;

    public static Period Forever { get; } = new(RankStatPeriod.enRankStatPeriod_forever, DateOnly.MinValue, DateOnly.MaxValue);

    /// <summary>Under this number it is stored. Later periods of a kind have higher ones.</summary>
    public int Id => Begin.DayNumber * Kinds + (int)Kind;

    public Period Before => Of(Kind, Begin.AddDays(-1));

    public static Period Of(RankStatPeriod kind, DateTimeOffset now) => Of(kind, DateOnly.FromDateTime(now.DateTime));

    public static Period Day(DateTimeOffset now) => Of(RankStatPeriod.enRankStatPeriod_Day, now);

    public static Period Week(DateTimeOffset now) => Of(RankStatPeriod.enRankStatPeriod_week, now);

    public static Period Season(DateTimeOffset now) => Of(RankStatPeriod.enRankStatPeriod_month, now);

    /// <summary>Whether a stored number means a period of this kind that was over before the last one began.</summary>
    public bool HasOutlived(int id) => Kind != RankStatPeriod.enRankStatPeriod_forever && id % Kinds == (int)Kind && id < Before.Id;

    public TimeSpan Left(DateTimeOffset now) => End.ToDateTime(TimeOnly.MinValue) - now.DateTime;

    /// <summary>How much of it is over, from 0 to 1.</summary>
    public double Passed(DateTimeOffset now) =>
        Kind == RankStatPeriod.enRankStatPeriod_forever ? 1 : Math.Clamp(1 - Left(now) / TimeSpan.FromDays(End.DayNumber - Begin.DayNumber), 0, 1);

    private static Period Of(RankStatPeriod kind, DateOnly day)
    {
        var monday = day.AddDays(-(((int)day.DayOfWeek + 6) % 7));
        var first = new DateOnly(day.Year, day.Month, 1);
        return kind switch
        {
            RankStatPeriod.enRankStatPeriod_Day => new(kind, day, day.AddDays(1)),
            RankStatPeriod.enRankStatPeriod_week => new(kind, monday, monday.AddDays(7)),
            RankStatPeriod.enRankStatPeriod_month => new(kind, first, first.AddMonths(1)),
            _ => Forever,
        };
    }
}
