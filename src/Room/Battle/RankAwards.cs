using Pimm.Room.Framework;
using Pimm.Shared.Protocol;
using static Pimm.Room.Framework.EntityPropDef;

namespace Pimm.Room.Battle;

/// <summary>
/// What a rank in a free-for-all is worth: experience, gold, stars and heroes. The server books results, so no game asks for it
/// by itself; it is there for results that a room grants.
/// </summary>
internal sealed class RankAwards(TankGame game)
{
    private bool IsFreeForAll => game.Kind is { HasSides: false, IsDuel: false };

    public int getPlayerFightExp(int iRank) => game.m_bCustomRoom ? 0
        : IsFreeForAll ? TableRow.Find("RankAward", iRank)?.Int("经验") ?? 0
        : game.Kind is { HasSides: false } ? TankGame.Cfg?.getInt($"单挑第{iRank}名经验", 0) ?? 0
        : 0;

    /// <summary>Gold for the longest streak. What is longer than the table is paid like its end.</summary>
    public static int getContinueKillGold(IEntity player)
    {
        var longest = TableRow.All("KillAward").LastOrDefault()?.Int("Kill") ?? 0;
        return TableRow.Find("KillAward", Math.Min(player.getProperty(PROP_ENTITY_MAX_CONTINUE_KILL, 0), longest))?.Int("金币") ?? 0;
    }

    /// <summary>The season level of a player's points. A room inside the client knows of no seasons: everybody has the first one.</summary>
    public static int getValiantLevel(int iValiant) => 1;

    public static void setExternCups(AccountSegment curSegment, int icups)
    {
        curSegment.iCupsWeek = Math.Max(curSegment.iCupsWeek + icups, 0);
        curSegment.iCupsMonth = Math.Max(curSegment.iCupsMonth + icups, 0);
    }

    /// <summary>Books a game in a player's record: kills, stars, and heroes that come with so many games.</summary>
    /// <param name="isegChg">1: a game that moves no star counts as a gain all the same.</param>
    public void processPlayerSegment(IEntity player, int iRank, int isegChg, List<AwardUnit> awards)
    {
        if (!game.Players.m_playerSegmentData.TryGetValue(player.getProperty(PROP_ENTITY_USERUUID, ""), out var segment)
            || TableRow.Find("Segment", segment.iSegment) is not { } tier)
        {
            return;
        }

        if (IsFreeForAll)
        {
            segment.iJoinMiscGamesCount++;
            var gifts = Cells.Ints(TankGame.Cfg?.getString("混战赠送坦克", "1#2#2#6#5#14") ?? "").Chunk(2);
            awards.AddRange(from gift in gifts
                            where gift.Length == 2 && gift[0] == segment.iJoinMiscGamesCount
                            select new AwardUnit { iType = enAwardType.enAwardType_Tank, iId = gift[1], iVal = 1 });
        }

        segment.iKillCount += player.getProperty(PROP_ENTITY_KILLCOUNT, 0);
        segment.iDeathCount += player.getProperty(PROP_ENTITY_DEATHCOUNT, 0);
        FightRecords.setActorFightRecord(segment, game.m_iGameRule, bWin: iRank == 1, bMvp: false, iRank);
        segment.iContinueWinMiscCount = (MoveStar(segment, tier, iRank) ?? isegChg == 1) ? segment.iContinueWinMiscCount + 1 : 0;
    }

    /// <returns>True for a star more, false for one less, null when none moves.</returns>
    private static bool? MoveStar(AccountSegment segment, TableRow tier, int rank)
    {
        var (gain, lose) = (tier.Int("得星名次"), tier.Int("降星名次"));
        if (gain > 0 && rank <= gain)
        {
            if (segment.iStar < tier.Int("最大星阶"))
            {
                segment.iStar++;
                return true;
            }

            return MoveTier(segment, 1, "初始星阶") ? true : null;
        }

        if (lose > 0 && rank >= lose)
        {
            if (segment.iStar > tier.Int("初始星阶"))
            {
                segment.iStar--;
                return false;
            }

            return MoveTier(segment, -1, "最大星阶") ? false : null;
        }

        return null;
    }

    private static bool MoveTier(AccountSegment segment, int step, string star)
    {
        if (TableRow.Find("Segment", segment.iSegment + step) is not { } next)
        {
            return false;
        }

        (segment.iSegment, segment.iStar) = (segment.iSegment + step, next.Int(star));
        return true;
    }
}
