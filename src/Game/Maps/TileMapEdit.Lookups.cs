using Pimm.Game.Config;

namespace Pimm.Game.Maps;

/// <summary>What stands where, and how much of it. Blocks that are merging aren't there any more.</summary>
public partial class TileMapEdit
{
    /// <summary>The egg and the gems that the book of merges has, in its order.</summary>
    public static IReadOnlyList<int> BookKinds { get; } = [561, 581, 582, 583, 584, 585, 586];

    /// <summary>How many there are of what the book merges. Counted anew every few seconds.</summary>
    private readonly Dictionary<int, int> m_UICombineMap = [];

    /// <summary>The block that covers a tile: no block is larger than two tiles by two.</summary>
    public SceneObject? GetBlockEx(int tx, int ty)
    {
        for (var y = 0; y < 2; y++)
        {
            for (var x = 0; x < 2; x++)
            {
                if (GetBlock(tx - x, ty - y) is { } block
                    && (block.Get<OrientedBlock>() is { } size ? size.m_blockSizeX > x && size.m_blockSizeY > y : x + y == 0))
                {
                    return block;
                }
            }
        }

        return null;
    }

    /// <summary>The ids on the layer in the order in which they come.</summary>
    public List<int> GetBlockTypes() => [.. m_mapInfo.SelectMany(static row => row).Where(static id => id > 0).Distinct()];

    /// <summary>The first block of an id, wherever it stands.</summary>
    public SceneObject? FindBlockByBlockID(int id) => GetBlocksInMap(id) is [var (x, y), ..] ? GetBlock(x, y) : null;

    /// <summary>The first block of an id that can be used.</summary>
    public SceneObject? FindBlockInMap(int id) => FindBlocksByBlockID(id, 1) is [var block] ? block.Object : null;

    /// <summary>The tiles whose cells hold an id, row by row.</summary>
    public List<(int X, int Y)> GetBlocksInMap(int blockID)
    {
        var tiles = new List<(int, int)>();
        for (var y = 0; blockID > 0 && y < m_mapHeight; y++)
        {
            for (var x = 0; x < m_mapWith; x++)
            {
                if (m_mapInfo[y][x] == blockID)
                {
                    tiles.Add((x, y));
                }
            }
        }

        return tiles;
    }

    /// <summary>Those of them where blocks can be used.</summary>
    public List<(int X, int Y)> GetBlocksInOpenMap(int id)
    {
        var tiles = GetBlocksInMap(id);
        tiles.RemoveAll(tile => !IsUsable(tile.X, tile.Y));
        return tiles;
    }

    /// <summary>The nearest of them. False when there is none.</summary>
    public bool GetNearestValidBlocksInMap(int id, int tx, int ty, out (int X, int Y) nearest)
    {
        var tiles = GetBlocksInOpenMap(id);
        nearest = tiles.Count == 0 ? default : tiles.MinBy(tile => (tile.X - tx) * (tile.X - tx) + (tile.Y - ty) * (tile.Y - ty));
        return tiles.Count > 0;
    }

    public int GetBlockNumInMap(int blockId) => FindBlocksByBlockID(blockId, int.MaxValue).Count;

    /// <summary>Some blocks of an id that can be used, row by row.</summary>
    public List<OrientedBlock> FindBlocksByBlockID(int blockId, int num) =>
    [
        .. GetBlocksInOpenMap(blockId).Select(tile => GetBlock(tile.X, tile.Y)?.Get<OrientedBlock>()).OfType<OrientedBlock>()
            .Where(static block => !block.IsMerging).Take(num),
    ];

    /// <summary>How many merges the book could start: threes of what it has, wherever they stand.</summary>
    public int CheckUICombine()
    {
        m_UICombineMap.Clear();
        for (var y = 0; y < m_mapHeight; y++)
        {
            for (var x = 0; x < m_mapWith; x++)
            {
                if (m_mapInfo[y][x] is > 0 and var id && IsUsable(x, y) && BookKinds.Contains(id))
                {
                    m_UICombineMap[id] = m_UICombineMap.GetValueOrDefault(id) + 1;
                }
            }
        }

        var merges = 0;
        foreach (var count in m_UICombineMap.Values)
        {
            merges += count / SmallestMerge;
        }

        return merges;
    }

    /// <summary>What all usable blocks of a kind are worth in blocks of the first level, three of which make one of the next.</summary>
    public int GetSameTypeBlocksSumLvInMap(int id)
    {
        var elements = ElementFactory.GetInstance();
        return id < 0 ? 0 : GetBlockTypes().Select(elements.ElementItem).OfType<Rows.ElementItem>().Where(row => row.mTypeId == elements.GetTypeId(id))
            .Sum(row => GetBlocksInOpenMap(row.mBlockID).Count * (int)MathF.Pow(3, row.mBlockLv - 1));
    }

    /// <summary>How many creatures may work at a block at once.</summary>
    public static int GetMaxActionPimmLimit(SceneObject? block) => RowOf(block)?.mActionPimmsLimit ?? 0;

    public static int GetmNeedActionPoint(SceneObject? block) => RowOf(block)?.mNeedActionPoint ?? 0;

    public static bool IsTempleBlock(SceneObject? block) => IsTempleBlockID(GetBlockId(block));

    /// <summary>Temples grow for a price, which they show when they are tapped.</summary>
    public static bool IsTempleBlockID(int id) => ElementFactory.GetInstance().ElementItem(id) is { mTypeId: 15, mElementAfterClick: > 0 };

    /// <summary>The model of a block for windows, without the block; null when there is none.</summary>
    public static SceneObject? BlockIcon(int id, SceneObject parent)
    {
        if (TileMap.m_BlockSet[TileMap.KindOf(id)]?.Centre_Alone is not { } model)
        {
            return null;
        }

        var icon = model.Clone(parent);
        icon.SetLayerBelow(Layers.UI);
        return icon;
    }

    /// <summary>Lets a new block fly out of another one, onto a tile that touches it. False without room.</summary>
    public bool CreateBlockAround3X3(int id, int tx, int ty, SceneObject source)
    {
        TileMap.getBlockSize(id, out var sizeX, out var sizeY);
        return FindEmptyBlockPredistribution3X3(ref tx, ref ty, sizeX, sizeY) && FlyOutOf(source, id, tx, ty) is not null;
    }

    /// <summary>Lets new blocks fly out of another one, onto the nearest free tiles. All or none: false when not all have room.</summary>
    public bool CreateBlocksAround(IReadOnlyList<int> ids, int tx, int ty, SceneObject source)
    {
        var promised = new List<UneditableZone>();
        foreach (var id in ids)
        {
            if (TileMap.m_BlockSet[TileMap.KindOf(id)] is null)
            {
                return false;
            }

            var (x, y) = (tx, ty);
            TileMap.getBlockSize(id, out var sizeX, out var sizeY);
            if (!FindEmptyBlockPredistribution(ref x, ref y, sizeX, sizeY, null, promised))
            {
                return false;
            }

            promised.Add(UneditableZone.Of(x, y, sizeX, sizeY));
        }

        for (var i = 0; i < ids.Count; i++)
        {
            if (FlyOutOf(source, ids[i], promised[i].m_txMin, promised[i].m_tyMin) is { } block)
            {
                m_TileMapEditorMgr.AddBornEffect(block);
            }
        }

        return true;
    }

    private static Rows.ElementItem? RowOf(SceneObject? block) => ElementFactory.GetInstance().ElementItem(GetBlockId(block));

    private SceneObject? FlyOutOf(SceneObject source, int id, int x, int y)
    {
        if (CreateBlockAt(x, y, id) is not { } block)
        {
            return null;
        }

        block.LocalPosition = source.LocalPosition;
        MoveToTarget(block, x, y, s_CreateBlockFlyTime);
        m_TileMapEditorMgr.CheckFindNewElement(id);
        SaveMap();
        return block;
    }
}
