namespace Pimm.Game.Maps;

/// <summary>What all block maps share: how tiles are named, and the kinds of blocks.</summary>
public sealed partial class TileMap
{
    private const int NamedTiles = 64;

    private static readonly Static<BlockSet> Blocks = new(() => new BlockSet());
    private static readonly Static<eMapMode> Edited = new(() => eMapMode.eMM_DiyChampionship);

    /// <summary>Names of tiles are asked for many times a frame while a block is dragged.</summary>
    [OutlivesGame]
    private static readonly string?[] Names = new string?[NamedTiles * NamedTiles];

    /// <summary>Which map the player builds on, or did last.</summary>
    public static eMapMode EditedMap
    {
        get => Edited.Value;
        set => Edited.Value = value;
    }

    /// <summary>An example of each kind of block.</summary>
    public static BlockSet m_BlockSet => Blocks.Value;

    /// <summary>What an id is the id of, without the amount that it may carry.</summary>
    public static int KindOf(int blockID) => IslandRules.KindOf(blockID);

    /// <summary>The amount that an id carries.</summary>
    public static int AmountOf(int blockID) => IslandRules.AmountOf(blockID);

    /// <summary>How many tiles a block covers; one when nobody knows it.</summary>
    public static void getBlockSize(int blockID, out int sizeX, out int sizeY) =>
        (sizeX, sizeY) = m_BlockSet[KindOf(blockID)] is { } block ? (block.m_blockSizeX, block.m_blockSizeY) : (1, 1);

    /// <summary>The health that a tile of this ground needs; -1 for what is no ground.</summary>
    public static int getBlockRequireHealth(int blockID) => m_BlockSet[blockID]?.m_RequireTreatPoint ?? -1;

    /// <summary>The name of the block that is anchored at a tile.</summary>
    public static string NameOf(int x, int y) =>
        x is >= 0 and < NamedTiles && y is >= 0 and < NamedTiles ? Names[y * NamedTiles + x] ??= $"{x}_{y}" : $"{x}_{y}";

    /// <summary>The tile whose name an object bears; false when it bears another.</summary>
    public static bool TryGetTile(SceneObject block, out int x, out int y)
    {
        var name = block.Name.AsSpan();
        var between = name.IndexOf('_');
        (x, y) = (0, 0);
        return between > 0 && int.TryParse(name[..between], out x) && int.TryParse(name[(between + 1)..], out y);
    }
}
