using Pimm.Shared.Protocol;

namespace Pimm.LocalServer;

/// <summary>
/// What players have achieved, apart from collections and expeditions: series of goals, levels, and the track of the season. All of it is
/// reckoned from the account, never told by a client.
/// </summary>
internal static class Feats
{
    private const enAchievementItemType Series = enAchievementItemType.enAchievementItemType_Normal;
    private const enAchievementItemType Levels = enAchievementItemType.enAchievementItemType_LevelLine;
    private const enAchievementItemType Track = enAchievementItemType.enAchievementItemType_TokenChest;

    /// <summary>Series of goals, by <see cref="Rows.AchievementItem.mAchievementType"/>.</summary>
    private const int Heroes = 1, Wins = 2, Merges = 3, Home = 4, Creatures = 5, Matches = 6, Victories = 7, FirstBeaten = 8, Trees = 9;

    /// <summary>Victories in battles with others, as their rooms tell them by kind.</summary>
    private static readonly ArchiveType[] Won =
    [
        ArchiveType.en_ArchiveType_TotalTeamWins, ArchiveType.en_ArchiveType_TotalSurviveWins, ArchiveType.en_ArchiveType_TotalDefenseWins,
        ArchiveType.en_ArchiveType_TotalStarFightWins, ArchiveType.en_ArchiveType_TotalDIYChampionshipWins, ArchiveType.en_ArchiveType_TotalCommandershipWins,
        ArchiveType.en_ArchiveType_TotalMoveEatWins, ArchiveType.en_ArchiveType_TotalWarOfDeathWins, ArchiveType.en_ArchiveType_Total1V1Wins,
        ArchiveType.en_ArchiveType_RankFirstInMiscBattle,
    ];

    /// <summary>The goals of a kind. Of a series there is only the one that the player has come to.</summary>
    /// <param name="holding">Looking may open its island, so it must not be that of a stored account.</param>
    public static IEnumerable<AchievementItem> All(Holding holding, GameTables tables, enAchievementItemType kind)
    {
        var rows = tables.Rows<Rows.AchievementItem>().Values.Where(row => row.mAchievementKind == (int)kind);
        if (kind == Series)
        {
            rows = rows.GroupBy(row => row.mAchievementType)
                .Select(series => series.FirstOrDefault(row => !holding.Account.Achievements.Contains(row.mAchievementID)) ?? series.Last());
        }

        return from row in rows
               let reached = Reached(holding, tables, kind, row.mAchievementType)
               where reached != null
               select new AchievementItem
               {
                   iAchievementID = row.mAchievementID,
                   iAchievementItemType = kind,
                   iAchievementType = row.mAchievementType,
                   iMaxProgress = row.mMaxProgress,
                   iCurProgress = Math.Min(reached.Value, row.mMaxProgress),
                   bGetReward = holding.Account.Achievements.Contains(row.mAchievementID),
                   bTokenChest = holding.Account.TokenRewards.Contains(row.mAchievementID),
               };
    }

    public static bool IsAnyReady(Holding holding, GameTables tables, enAchievementItemType kind) =>
        All(holding, tables, kind).Any(goal => IsReady(holding, goal, ofToken: false) || IsReady(holding, goal, ofToken: true));

    /// <param name="ofToken">Take the half that is for players with the season token.</param>
    public static bool Take(Holding holding, GameTables tables, int id, bool ofToken)
    {
        if (tables.Find<Rows.AchievementItem>(id) is not { } row
            || All(holding, tables, (enAchievementItemType)row.mAchievementKind).FirstOrDefault(goal => goal.iAchievementID == id) is not { } goal
            || !IsReady(holding, goal, ofToken))
        {
            return false;
        }

        (ofToken ? holding.Account.TokenRewards : holding.Account.Achievements).Add(id);
        holding.Give(Goods.Unpack(tables, Cells.Awards(ofToken ? row.mTokenReward : row.mReward)));
        return true;
    }

    private static bool IsReady(Holding holding, AchievementItem goal, bool ofToken) =>
        goal.iCurProgress >= goal.iMaxProgress
        && (ofToken ? goal is { iAchievementItemType: Track, bTokenChest: false } && holding.Assets.bTokenChestEnable : !goal.bGetReward);

    /// <summary>How far the player has come; null for what isn't counted here.</summary>
    private static int? Reached(Holding holding, GameTables tables, enAchievementItemType kind, int series) => (kind, series) switch
    {
        (Levels, _) => holding.Account.Segment.iPlayerLevel,
        (Track, _) => holding.Assets.iTokenChestLevel,
        (Series, Heroes) => holding.Assets.playerAction?.lstGotTank.Count ?? 0,
        (Series, Wins) => FightRecords.WinsOfLevels(holding.Account.Segment),
        (Series, Merges) => holding.Account.Counts.GetValueOrDefault((int)DayTaskType.en_DayTaskType_Compose_Element),
        (Series, Home) => holding.LevelOf(IslandRules.Home),
        (Series, Creatures) => holding.Island.Stored.Creatures.CountBy(creature => creature.iBlockID)
            .Where(same => holding.Island.Has(same.Key, same.Value)).Sum(same => same.Value),
        (Series, Matches) => holding.Account.Counts.GetValueOrDefault((int)ArchiveType.en_ArchiveType_PlayCustonRoom),
        (Series, Victories) => Won.Sum(kind => holding.Account.Counts.GetValueOrDefault((int)kind)),
        (Series, FirstBeaten) => holding.Account.Counts.GetValueOrDefault((int)ArchiveType.en_ArchiveType_FirstBlood),
        (Series, Trees) => BestFound(holding, tables, ArchiveType.en_ArchiveType_getElement_FruitTree),
        // The best that there ever was, or a lost fight would take goals back.
        (Series, KnownNumbers.ArenaLadder) => holding.Account.Counts.GetValueOrDefault((int)ArchiveType.en_ArchiveType_Valiant),
        _ => null,
    };

    /// <summary>The highest level of a kind of element that the player has ever had.</summary>
    private static int BestFound(Holding holding, GameTables tables, ArchiveType kind) => tables.Rows<Rows.ElementItem>().Values
        .Where(element => element.mCombineArchiveType == (int)kind && Discoveries.IsFound(holding.Island.Stored, element.mBlockID))
        .Select(element => element.mBlockLv).DefaultIfEmpty().Max();
}
