using Pimm.Shared.Protocol;

namespace Pimm.Room.Battle;

/// <summary>What a player's record says of his games.</summary>
internal static class FightRecords
{
    private const int LongestStreak = 11;

    public static void setActorFightRecord(AccountSegment segment, int rule, bool bWin, bool bMvp, int iRank)
    {
        addMatchPointScore(segment, bWin);
        if (segment.szActorFightRecord.Find(entry => entry.iModeId == rule) is not { } record)
        {
            segment.szActorFightRecord.Add(record = new ActorFightRecord { iModeId = rule });
        }

        record.iBattleCount++;
        record.iWinFirstCnt += iRank == 1 ? 1 : 0;
        record.iWinCount += bWin ? 1 : 0;
        record.iMVPCount += bMvp ? 1 : 0;
    }

    /// <summary>
    /// The high 16 bits are points, of which a defeat takes half; the low ones have a bit for each win in a row. Each win is
    /// worth one more than the one before.
    /// </summary>
    public static void addMatchPointScore(AccountSegment segment, bool bWin)
    {
        var (points, streak) = (segment.iMatchPoint >> 16, segment.iMatchPoint & 0xFFFF);
        var wins = Math.Min(BitOperations.PopCount((uint)streak), LongestStreak);
        segment.iMatchPoint = bWin ? points + wins + 2 << 16 | streak | 1 << wins : points / 2 << 16;
    }
}
