namespace Pimm.LocalServer;

/// <summary>
/// The island of a neighbour, who has lived there for as long as his level says: all land that it opens is built on or planted. What
/// stands where, the table has; how far it has come, what grows in which bed and who lives there differs from island to island.
/// </summary>
internal sealed class GrownIsland(GameTables tables, int neighbour, int level)
{
    /// <summary>After so many levels of his the home has risen by one, and plants and creatures by one.</summary>
    private const int LevelsForHome = 4, LevelsForPlants = 10, LevelsForCreatures = 12;

    /// <summary>One of so many plants is young.</summary>
    private const int Old = 8;

    /// <summary>Wells and all that is larger are built, nothing grows into them.</summary>
    private const int FirstBuilding = 1000;

    /// <summary>What can grow in a bed in place of each other, as the table has it: trees and bushes, stones and water.</summary>
    private static readonly Dictionary<int, int> Instead = new() { [201] = 231, [231] = 201, [221] = 382, [382] = 221 };

    private readonly int[] _creatures = [.. tables.Rows<Rows.ElementItem>().Values
        .Where(row => row.mBlockLv == 1 && IslandRules.IsCreature(row.mBlockID)).Select(row => row.mBlockID)];

    private enum Trait
    {
        Bed = 100, Age, Creature,
    }

    public Island Make(int now)
    {
        var island = new Island { CreaturesSaved = now };
        Array.Fill(island.Health, Island.MostHealth);
        var (grown, clouds) = (Tiles.OfTable(tables, row => row.mGrown), Tiles.OfTable(tables, row => row.mClouds));
        var home = Rise(grown.FirstOrDefault(IsHome), level / LevelsForHome, int.MaxValue);
        for (var tile = 0; tile < grown.Length; tile++)
        {
            var element = grown[tile];
            if (element == 0 || clouds[tile] > IslandRules.FirstCloud + level)
            {
                continue;
            }

            if (IslandRules.IsCreature(element))
            {
                Settle(island, tile);
            }
            else if (IsHome(element))
            {
                island.Blocks[tile] = home;
            }
            else if (tables.Find<Rows.BuildingLvUpItem>(element) != null)
            {
                // Not every house is as good as the home allows.
                island.Blocks[tile] = Rise(element, int.MaxValue, home - Choose(4, Trait.Age, tile));
            }
            else
            {
                // Beds under one cloud were planted in one go. Now and then something young stands among the old.
                var plant = Choose(2, Trait.Bed, clouds[tile]) == 0 ? element : Instead.GetValueOrDefault(element, element);
                island.Blocks[tile] = Rise(plant, Choose(Old, Trait.Age, tile) == 0 ? 1 : 1 + level / LevelsForPlants, int.MaxValue);
            }
        }

        return island;
    }

    private int Choose(int below, Trait what, int where) => Fate.Choose(below, neighbour, (int)what, where);

    private bool IsHome(int element) => tables.Find<Rows.BuildingLvUpItem>(element)?.mBuildingType == IslandRules.Home;

    /// <summary>What becomes of an element in so many steps, if a building needs no better home than this for them.</summary>
    private int Rise(int element, int steps, int home)
    {
        for (; steps > 0; steps--)
        {
            var next = tables.Find<Rows.BuildingLvUpItem>(element) is { } building
                ? IsHome(element) || Cells.Int(building.mLevelUpNeed) <= home ? building.mNextBuildingId : 0
                : tables.Find<Rows.ElementItem>(element)?.mNextId ?? 0;
            if (next <= 0 || (next >= FirstBuilding && element < FirstBuilding))
            {
                break;
            }

            element = next;
        }

        return element;
    }

    private void Settle(Island island, int tile)
    {
        if (_creatures.Length == 0)
        {
            return;
        }

        var creature = Rise(_creatures[Choose(_creatures.Length, Trait.Creature, tile)], level / LevelsForCreatures, int.MaxValue);
        island.Creatures.Add(new()
        {
            iUID = island.Creatures.Count + 1,
            iBlockID = creature,
            fPosX = Tiles.Width - 1 - tile % Tiles.Width,
            fPosZ = Tiles.Height - 1 - tile / Tiles.Width,
            iCurEnergy = tables.Find<Rows.ElementItem>(creature)?.mPimmInitEnergy ?? 0,
        });
    }
}
