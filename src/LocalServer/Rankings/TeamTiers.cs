using Pimm.Shared.Protocol;

namespace Pimm.LocalServer;

/// <summary>The points of battles between teams that players have arranged, and the tiers that go with them.</summary>
internal static class TeamTiers
{
    private const int Won = 20, Lost = 10;

    /// <summary>How many battles of a day count, whoever they were with: a second account costs nothing.</summary>
    private const int CountedADay = 10;

    /// <summary>Books a battle. Nobody falls below the beginning of his tier.</summary>
    /// <returns>Whether it has led into a higher tier.</returns>
    public static bool Book(Account account, GameTables tables, bool isWin)
    {
        if (account.TeamBattles >= CountedADay)
        {
            return false;
        }

        account.TeamBattles++;
        var player = account.Segment;
        var before = player.iTeamSegment;
        var lowest = tables.Find<Rows.TeamSegmentItem>(before)?.mInitScore ?? 0;
        SetPoints(player, tables, isWin ? player.iTeamStar + Won : Math.Max(player.iTeamStar - Lost, lowest));
        return player.iTeamSegment > before;
    }

    /// <summary>A new season begins lower, as the tier of the last one says.</summary>
    public static void BeginSeason(AccountSegment player, GameTables tables) =>
        SetPoints(player, tables, tables.Find<Rows.TeamSegmentItem>(player.iTeamSegment)?.mNewSeasonRankScore ?? 0);

    public static void SetPoints(AccountSegment player, GameTables tables, int points)
    {
        player.iTeamStar = points;
        player.iTeamSegment = TierAt(tables, points);
        player.iHistoryMaxTeamSegment = Math.Max(player.iHistoryMaxTeamSegment, player.iTeamSegment);
    }

    public static int TierAt(GameTables tables, int points) =>
        tables.Rows<Rows.TeamSegmentItem>().Values.Where(tier => tier.mInitScore <= points).Select(tier => tier.mID).DefaultIfEmpty(1).Max();
}
