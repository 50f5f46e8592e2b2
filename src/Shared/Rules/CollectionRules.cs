using Pimm.Shared.Protocol;
using Pimm.Shared.Tables;

namespace Pimm.Shared.Rules;

/// <summary>The heroes that belong to a level of the island, and what there is for having them all.</summary>
public sealed record HeroCollection(BuildingLvUpItem Level, Tables.AchievementItem Reward, int[] Top, int[] Bottom)
{
    public IEnumerable<int> Heroes => Top.Concat(Bottom);
}

/// <summary>Collections of heroes, for client and server alike.</summary>
public static class CollectionRules
{
    /// <summary>The first level goes with the first reward, and so on. What has no other half is left out.</summary>
    public static IEnumerable<HeroCollection> All(GameTables tables)
    {
        var levels = tables.Rows<BuildingLvUpItem>().Values.Where(row => row.mBuildingType == IslandRules.Home && row.mTotalCards.Length > 0);
        var rewards = tables.Rows<Tables.AchievementItem>().Values
            .Where(row => row.mAchievementKind == (int)enAchievementItemType.enAchievementItemType_BuildingRoad);
        return levels.Zip(rewards, (level, reward) =>
        {
            var rows = Cells.Groups(level.mTotalCards);
            return new HeroCollection(level, reward, Row(0), Row(1));

            int[] Row(int place) => Cells.Ints(rows.ElementAtOrDefault(place) ?? "");
        });
    }
}
