using Pimm.Shared.Protocol;

namespace Pimm.LocalServer;

/// <summary>What players are compared by. Each value stands in the account, and once more in a column beside it, where rankings look.</summary>
internal static class Scores
{
    public const int Points = (int)RankType.enRankType_Valiant, Cups = (int)RankType.enRankType_CpuCnt, Followers = (int)RankType.enRankType_Fans,
        TeamPoints = (int)RankType.enRankType_TeamSegment;

    /// <summary>The points of those who can be attacked, as they have saved a defence.</summary>
    public const int Defenders = -1;

    private const int CupsOfHeroes = 1000 * (int)RankType.enRankType_HeroCupCnt;

    /// <summary>The opponents that a hero has beaten.</summary>
    public static int Hero(int hero) => (int)RankType.enHeroKillCount + hero;

    /// <summary>The cups that line-ups with a hero have won.</summary>
    public static int HeroCups(int hero) => CupsOfHeroes + hero;

    /// <summary>Whether a ranking is one of those.</summary>
    public static bool IsHeroCups(int ranking) => ranking > CupsOfHeroes;

    public static int Of(Account account, int ranking, Period period) =>
        account.Scores.Find(score => score.Ranking == ranking && score.Period == period.Id)?.Value ?? 0;

    /// <summary>The period before is kept, too, as players look back on it.</summary>
    public static void Set(Account account, int ranking, Period period, int value)
    {
        account.Scores.RemoveAll(score => score.Ranking == ranking && (score.Period == period.Id || period.HasOutlived(score.Period)));
        account.Scores.Add(new() { Ranking = ranking, Period = period.Id, Value = value });
    }

    /// <summary>Points in the arena, and the tier that goes with them.</summary>
    /// <param name="hasFought">Whoever was only attacked takes no part in the week and the season by that.</param>
    public static void SetPoints(Account account, GameTables tables, int points, DateTimeOffset now, bool hasFought)
    {
        account.Segment.iValiantPoint = points;
        ShowTier(account.Segment, tables);
        foreach (var period in new[] { Period.Week(now), Period.Season(now) })
        {
            if (hasFought || account.Scores.Exists(score => score.Ranking == Points && score.Period == period.Id))
            {
                Set(account, Points, period, points);
            }
        }
    }

    /// <summary>Shows the tier and the stars of the points that a player has in the arena.</summary>
    public static void ShowTier(AccountSegment player, GameTables tables)
    {
        if (SeasonRules.BandAt(tables, player.iValiantPoint) is { } band)
        {
            player.iSegment = SeasonRules.TierAt(tables, player.iValiantPoint)?.mID ?? player.iSegment;
            player.iStar = band.Level.mStarLevel;
        }
    }

    public static int CupsFor(GameTables tables, bool isWin)
    {
        return tables.Find<Rows.CommanderAwardItem>((int)(isWin ? enGameResule.enGameResule_Win : enGameResule.enGameResule_Fail))?.mCup ?? 0;
    }

    /// <summary>What a battle of line-ups brings or costs, as the table says.</summary>
    public static void AddCups(Account account, GameTables tables, bool isWin, DateTimeOffset now, IEnumerable<TankInfoCommander> lineUp) =>
        AddCups(account, CupsFor(tables, isWin), now, lineUp.Select(position => position.iTankID));

    /// <summary>What a battle brings counts for the heroes who have fought, too.</summary>
    public static void AddCups(Account account, int cups, DateTimeOffset now, IEnumerable<int> heroes)
    {
        var before = account.Segment.iCup;
        account.Segment.iCup = Math.Max(before + cups, 0);
        account.Segment.accMaxRecord = Math.Max(account.Segment.accMaxRecord, Math.Max(before, account.Segment.iCup));
        foreach (var period in new[] { Period.Week(now), Period.Season(now) })
        {
            Set(account, Cups, period, Math.Max(Of(account, Cups, period) + cups, 0));
        }

        foreach (var ranking in heroes.Where(hero => hero > 0 && cups > 0).Select(HeroCups).Distinct())
        {
            foreach (var period in new[] { Period.Forever, Period.Week(now), Period.Season(now) })
            {
                Set(account, ranking, period, Of(account, ranking, period) + cups);
            }
        }

        CountCups(account, now);
    }

    /// <summary>Shows the cups of this week and season, which may have just begun.</summary>
    public static void CountCups(Account account, DateTimeOffset now) =>
        (account.Segment.iCupsWeek, account.Segment.iCupsMonth) = (Of(account, Cups, Period.Week(now)), Of(account, Cups, Period.Season(now)));

    /// <summary>All that belongs into the columns. Who has no name yet is in no ranking.</summary>
    public static IEnumerable<Score> All(Account account)
    {
        if (account.Profile is null)
        {
            return [];
        }

        Score points = new() { Ranking = Points, Period = Period.Forever.Id, Value = account.Segment.iValiantPoint };
        var defence = account.Assets.lstDefenseTankListCommander.Exists(position => position.iTankID > 0)
            ? [points with { Ranking = Defenders }]
            : Array.Empty<Score>();
        var team = account.Segment.iTeamStar > 0 ? [points with { Ranking = TeamPoints, Value = account.Segment.iTeamStar }] : Array.Empty<Score>();
        return [points, .. defence, .. team, points with { Ranking = Cups, Value = account.Segment.iCup }, .. account.Scores];
    }
}
