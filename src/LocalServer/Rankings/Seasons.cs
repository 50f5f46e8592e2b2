using System.Globalization;
using Pimm.Shared.Protocol;

namespace Pimm.LocalServer;

/// <summary>
/// What ends with a day, a week or a month in the arena. It is closed when a player comes back, in the same step that begins his new day.
/// </summary>
internal static class Seasons
{
    private const int ArenaLetter = 11;

    /// <summary>Seasons are counted from the one that began here.</summary>
    private const int FirstYear = 2026;

    private const int Months = 12;

    /// <summary>The number by which players know the season of a day.</summary>
    public static int NumberOf(DateTime day) => (day.Year - FirstYear) * Months + day.Month;

    /// <param name="last">The day that ends. The counts of what was done on it must still be there.</param>
    /// <param name="things">What is to be handed over.</param>
    public static void BeginDay(Services services, Holding holding, DateTime last, List<Award> things)
    {
        var account = holding.Account;
        var (before, now) = (new DateTimeOffset(last), services.Time.GetLocalNow());
        if (account.DayCounts.ContainsKey((int)DayTaskType.en_DayTaskType_Play_PVEArena)
            && SeasonRules.PointsAtEnd(services.Tables, account.Segment.iValiantPoint, last.Day) is var points
            && SeasonRules.BandAt(services.Tables, points) is { } band)
        {
            var place = band.PlaceAt(points).ToString(CultureInfo.InvariantCulture);
            services.SendLetter(holding, ArenaLetter, Cells.Awards(band.Level.mDayReward), place);
        }

        if (Period.Week(before) != Period.Week(now) && account.Enter(Period.Week(before)))
        {
            HeroWeeks.Close(services, holding, Period.Week(before));
        }

        if (Period.Season(before) != Period.Season(now))
        {
            things.AddRange(Close(services, holding, Period.Season(before)));
        }

        Show(account, now);
    }

    /// <summary>Shows the season, and the cups of a time that may have just begun.</summary>
    public static void Show(Account account, DateTimeOffset now)
    {
        account.Segment.iCurSeason = NumberOf(now.DateTime);
        Scores.CountCups(account, now);
        HeroWeeks.Show(account, now);
    }

    /// <summary>How long the season still lasts, in seconds.</summary>
    public static int Left(DateTimeOffset now) => (int)Period.Season(now).Left(now).TotalSeconds;

    /// <summary>
    /// Pays those who fought for the level that they have reached in the arena, once for each season, and for what was left to take on its
    /// track. Who has reached much begins lower again, as all others do.
    /// </summary>
    private static List<Award> Close(Services services, Holding holding, Period season)
    {
        var player = holding.Account.Segment;
        var end = new CMD_SEASON_FINISH_SC
        {
            iCurSeason = player.iCurSeason,
            iSegment = player.iSegment,
            iTeamSegment = player.iTeamSegment,
            iCupBeforeSeason = player.iValiantPoint,
        };
        var prize = TokenTrack.Close(services.Tables, holding.Account);
        if (holding.Account.Enter(season))
        {
            if (holding.Account.Scores.Exists(score => score.Ranking == Scores.Points && score.Period == season.Id)
                && SeasonRules.BandAt(services.Tables, player.iValiantPoint) is { } band)
            {
                prize.AddRange(Cells.Awards(band.Level.mSeasonReward));
            }

            TeamTiers.BeginSeason(player, services.Tables);
            BeginLower(player, services.Tables);
        }

        if (prize.Count > 0)
        {
            end.iCup = player.iValiantPoint;
            end.awardList.AddRange(Goods.Show(prize));
            holding.Account.SeasonEnd = end;
        }

        return prize;
    }

    private static void BeginLower(AccountSegment player, GameTables tables)
    {
        var levels = SeasonRules.Bands(tables).Select(band => band.Level).ToList();
        var reached = levels.FindLastIndex(level => level.mSeasonPointNum <= player.iValiantPoint);
        if (reached >= 0 && levels[reached].mNewSeasonReduce is > 0 and var lost)
        {
            player.iValiantPoint = Math.Max(levels[Math.Max(reached - lost, 0)].mSeasonPointNum, SeasonRules.FirstPoints);
            Scores.ShowTier(player, tables);
        }
    }
}
