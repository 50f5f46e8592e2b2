namespace Pimm.LocalServer;

/// <summary>Whoever finds a new element gets a reward, which is a row of the shop table. Several elements share one.</summary>
internal static class Discoveries
{
    private const int BitsPerWord = 32;

    public static bool IsReward(GameTables tables, int row) => tables.Rows<Rows.ElementItem>().Values.Any(element => element.mClickShopId == row);

    /// <summary>How often the player has earned a reward: once for each element that is found and wasn't on the island from the beginning.</summary>
    public static int Earned(Holding holding, GameTables tables, int row)
    {
        var start = Cells.Triples(tables.Global(IslandRules.Start)).Select(gift => gift.Id).ToHashSet();
        return tables.Rows<Rows.ElementItem>().Values.Count(element =>
            element.mClickShopId == row && !start.Contains(element.mBlockID) && IsFound(holding.Island.Stored, element.mBlockID));
    }

    /// <summary>Whether the reward for an element was given before, when the answer didn't reach the player.</summary>
    public static bool IsPaid(Holding holding, GameTables tables, int row, int element)
    {
        return tables.Find<Rows.ElementItem>(element)?.mClickShopId == row && IsFound(holding.Island.Stored, element)
            && holding.Bought(row) >= Earned(holding, tables, row);
    }

    public static bool IsFound(Island island, int element)
    {
        return (island.Found.ElementAtOrDefault(element / BitsPerWord) & (1u << (element % BitsPerWord))) != 0;
    }
}
