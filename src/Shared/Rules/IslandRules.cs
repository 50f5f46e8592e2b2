using Pimm.Shared.Tables;

namespace Pimm.Shared.Rules;

/// <summary>What client, server and tools know of islands.</summary>
public static class IslandRules
{
    /// <summary>The cell that lists the blocks and creatures of a new island.</summary>
    public const enGlobal Start = (enGlobal)390;

    /// <summary>The home among the kinds of buildings (<see cref="BuildingLvUpItem.mBuildingType"/>).</summary>
    public const int Home = 7;

    /// <summary>A cloud's cell is this and the player's level that drives it away.</summary>
    public const int FirstCloud = 100;

    /// <summary>With so many bubbles, gifts wait until some are gone: nobody finds anything among thousands, and they don't fit into an answer.</summary>
    public const int ManyBubbles = 200;

    /// <summary>Creatures stand on no tile. Their numbers tell them from blocks, also those that the tables lack.</summary>
    public static bool IsCreature(int element) => element is >= KnownNumbers.FirstCreature and < KnownNumbers.FirstPile;

    /// <summary>What an element is, without the amount that it may carry.</summary>
    public static int KindOf(int element) => element - AmountOf(element);

    /// <summary>The amount that an element carries.</summary>
    public static int AmountOf(int element) => element >= KnownNumbers.FirstPile ? element % KnownNumbers.FirstPile : 0;
}
