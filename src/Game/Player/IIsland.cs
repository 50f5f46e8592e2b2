using Pimm.Game.Maps;

namespace Pimm.Game.Player;

/// <summary>What the player's island tells those who know no island.</summary>
public interface IIsland
{
    /// <summary>Whether it is known what may be built.</summary>
    bool IsLoaded { get; }

    /// <summary>The home at its present level; null before it stands.</summary>
    int? Home { get; }

    /// <summary>What stands there, by element.</summary>
    IReadOnlyDictionary<int, TileMapCell> Blocks { get; }

    /// <summary>The elements that wait in bubbles.</summary>
    IEnumerable<int> Bubbles { get; }

    IEnumerable<ICreature> Creatures { get; }

    ICreature? FindCreature(int uid);
}

/// <summary>A creature of the island, which a hero may carry.</summary>
public interface ICreature
{
    int UID { get; }

    int Element { get; }

    bool IsEquipped();

    int GetEquippedHeroUid();

    /// <summary>False when another hero carries it.</summary>
    bool Equip(int heroID);

    void Unequip();
}

/// <summary>The way to the island, which makes itself known here.</summary>
public static class PlayerIsland
{
    private static readonly Static<IIsland?> Current = new(() => null);

    /// <summary>Null while none is open.</summary>
    public static IIsland? Now
    {
        get => (Current.Value as Component).Exists() ? Current.Value : null;
        set => Current.Value = value;
    }
}
