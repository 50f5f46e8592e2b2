using Pimm.Engine.Drawing;
using Pimm.Game.Config;

namespace Pimm.Game.Maps;

/// <summary>
/// One layer of a map that can be edited: the blocks, the clouds over closed areas, or the marks on ground that isn't well.
/// Tile (x, y) lies at (width - 1 - x, 0, height - 1 - y). A block is a child that bears the name of its first tile; its id
/// stands in the cell of that tile, and the cells are what is saved.
/// </summary>
public partial class TileMapEdit : Component
{
    /// <summary>How long a block flies to its tile.</summary>
    public const float s_BlockMoveDt = 0.5f;

    /// <summary>How long a block flies that comes out of another one.</summary>
    public const float s_CreateBlockFlyTime = 0.3f;

    /// <summary>Blocks on the block layer begin here; smaller numbers are ground.</summary>
    internal const int FirstBlock = 200;

    [NotAValue]
    public ITileMapEditor m_TileMapEditorMgr { get; set; } = null!;

    [NotAValue]
    public eMapMode m_MapMode { get; set; }

    [NotAValue]
    public int m_layer { get; set; }

    public int m_mapWith => SizeOf(m_MapMode).Width;

    public int m_mapHeight => SizeOf(m_MapMode).Height;

    /// <summary>The ids of the blocks by row and column, each in the cell of its first tile; 0 for none.</summary>
    [NotAValue]
    public int[][] m_mapInfo { get; private set; } = [];

    protected TileGround Ground => m_TileMapEditorMgr.Ground;

    public static (int Width, int Height) SizeOf(eMapMode mode) => mode == eMapMode.eBMD_Commander ? (34, 24) : (18, 18);

    /// <summary>Makes a layer below another object, with nothing on it.</summary>
    public static T Create<T>(string name, SceneObject parent, ITileMapEditor editor, eMapMode mode, int layer)
        where T : TileMapEdit, new()
    {
        var map = new SceneObject(name, parent).Add<T>();
        (map.m_TileMapEditorMgr, map.m_MapMode, map.m_layer) = (editor, mode, layer);
        map.InitMapInfo();
        return map;
    }

    /// <summary>Empties all cells.</summary>
    public void InitMapInfo() => m_mapInfo = Fit([]);

    /// <summary>Is the text of a layer no larger than the map? Others are refused as a whole.</summary>
    public bool CanHold(int[][] mapInfo) => mapInfo.Length <= m_mapHeight && Array.TrueForAll(mapInfo, row => row.Length <= m_mapWith);

    /// <summary>Replaces all that stands on the layer. Ground and clouds have to come before the blocks.</summary>
    public void setMapInfo(int[][] mapInfo)
    {
        RemoveAllBlocks();
        m_mapInfo = Fit(mapInfo);
        InitMap();
    }

    public void RemoveAllBlocks()
    {
        _merges.Clear();
        foreach (var child in Object.Children.ToArray())
        {
            child.DestroyNow();
        }

        InitMapInfo();
    }

    public void getTileByPos(Vector3 pos, out int tx, out int ty) =>
        (tx, ty) = (m_mapWith - (int)MathF.Floor(pos.X + 0.5f) - 1, m_mapHeight - (int)MathF.Floor(pos.Z + 0.5f) - 1);

    public Vector3 getTilePos(int tx, int ty, bool bSelected = false) => new(m_mapWith - tx - 1, bSelected ? 0.2f : 0, m_mapHeight - ty - 1);

    /// <summary>The middle of the tile below a place.</summary>
    public Vector3 getBlockCenterPos(Vector3 pos)
    {
        getTileByPos(pos, out var tx, out var ty);
        return getTilePos(tx, ty);
    }

    public bool Contains(int tx, int ty) => tx >= 0 && tx < m_mapWith && ty >= 0 && ty < m_mapHeight;

    /// <summary>The block whose first tile this is.</summary>
    public SceneObject? GetBlock(int tx, int ty) => Object.Child(TileMap.NameOf(tx, ty));

    /// <summary>The id of a block with its amount; 0 for what is none.</summary>
    public static int GetBlockId(SceneObject? block) => block.IfExists()?.Get<OrientedBlock>()?.BlockId ?? 0;

    /// <summary>Of a building its kind, 7 for the base itself; -1 for everything else.</summary>
    public static int GetBlockType(int blockId) => BuildingLvUpFactory.GetInstance().BuildingLvUpItem(blockId)?.mBuildingType ?? -1;

    public static int GetBlockType(SceneObject? block) => GetBlockType(GetBlockId(block));

    public static int GetBlockNeedActionPoint(SceneObject? block) => block.IfExists()?.Get<OrientedBlock>()?.m_NeedActionPoint ?? 0;

    /// <summary>Seconds.</summary>
    public static float GetHouseBlockSleep(SceneObject? block) => block.IfExists()?.Get<OrientedBlock>()?.m_SleepTime ?? 0;

    /// <summary>Writes a block into its cell. Creatures are saved elsewhere and leave the cell as it is.</summary>
    public void SaveBlockAt(int x, int y, int blockID)
    {
        if (Contains(x, y) && !IslandRules.IsCreature(blockID))
        {
            m_mapInfo[y][x] = blockID;
        }
    }

    /// <summary>Takes away the block whose first tile this is.</summary>
    public void RemoveBlockAt(int x, int y)
    {
        if (Contains(x, y))
        {
            GetBlock(x, y)?.DestroyNow();
            SaveBlockAt(x, y, 0);
        }
    }

    /// <summary>Wants the layer to be saved.</summary>
    public void SaveMap() => m_TileMapEditorMgr.SaveMap((SaveMapFlags)(1 << m_layer));

    /// <summary>
    /// Makes a block and writes it into its cell. On the layers of clouds and ground it is the cloud or the mark of the tile.
    /// Null when nothing of this id can stand there.
    /// </summary>
    public virtual SceneObject? CreateBlockAt(int x, int y, int blockID, int layer = KnownNumbers.BlockLayer) => layer switch
    {
        KnownNumbers.HealthLayer => CreateMark(x, y),
        KnownNumbers.CloudLayer => CreateCloud(x, y, blockID),
        _ => CreateBlock(x, y, blockID),
    };

    /// <summary>Makes a block that stands on no tile: for bubbles, and for hands that carry it.</summary>
    public SceneObject? createBlock(int blockID) => TileMap.m_BlockSet[TileMap.KindOf(blockID)] is { } example ? Copy(example).Object : null;

    /// <summary>The marker on the ground below a block.</summary>
    public virtual SceneObject? InitEditPlane(OrientedBlock block) => AddPlane("xuanzhong_2", block);

    /// <summary>Lets a block do what its element can, unless it belongs to somebody else.</summary>
    public void StartBlockOperation(SceneObject block)
    {
        if (!m_TileMapEditorMgr.IsGuest)
        {
            m_TileMapEditorMgr.StartOperations(block, this);
        }
    }

    public void StopBlockOperation(SceneObject block)
    {
        foreach (var operation in block.Components.OfType<ElementOperation>().ToArray())
        {
            operation.DestroyNow();
        }
    }

    protected SceneObject? AddPlane(string template, OrientedBlock block)
    {
        if (Templates.Create(template, block.Object) is not { } plane)
        {
            return null;
        }

        (plane.Name, plane.LocalScale) = ("edit_plane", new Vector3(block.m_blockSizeX, 1, block.m_blockSizeY));
        plane.Ensure<SortingGroup>().SortingLayer = "Selected";
        return plane;
    }
}
