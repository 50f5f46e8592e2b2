using Pimm.Core.Events;
using Pimm.Engine.Drawing;
using Pimm.Game.Config;

namespace Pimm.Game.Maps;

/// <summary>How a layer is built from its cells.</summary>
public partial class TileMapEdit
{
    /// <summary>How high above the lawn the plane lies that covers it with its paths and beds.</summary>
    private const float AbovePaths = 0.03f;

    /// <summary>Cells with blocks that this version doesn't know. They stay as they are, and nothing else is put there.</summary>
    private readonly List<UneditableZone> _unknown = [];

    private int[][] Fit(int[][] mapInfo)
    {
        var rows = new int[m_mapHeight][];
        for (var y = 0; y < rows.Length; y++)
        {
            rows[y] = new int[m_mapWith];
            if (y < mapInfo.Length)
            {
                mapInfo[y].AsSpan(0, Math.Min(mapInfo[y].Length, m_mapWith)).CopyTo(rows[y]);
            }
        }

        return rows;
    }

    private void InitMap()
    {
        switch (m_layer)
        {
            case KnownNumbers.HealthLayer:
                Ground.IsKnown = true;
                Each((x, y, id) => Ground.m_RequireHealthInfo[y][x] = TileMap.getBlockRequireHealth(id));
                Each((x, y, _) => CreateMark(x, y));
                break;
            case KnownNumbers.CloudLayer:
                Each((x, y, id) => Ground.m_UnlockInfo[y][x] = id);
                Each((x, y, id) => CreateCloud(x, y, id));
                break;
            default:
                InitBlocks();
                break;
        }
    }

    private void InitBlocks()
    {
        // Where the ground has changed since, or another block lies, some have no place any more. They get one when all others stand.
        var homeless = new List<(int Id, int X, int Y)>();
        _unknown.Clear();
        Array.Resize(ref _taken, m_mapWith * m_mapHeight);
        Array.Clear(_taken);
        Each((x, y, id) =>
        {
            TileMap.getBlockSize(id, out var sizeX, out var sizeY);
            if (id >= FirstBlock && Contains(x + sizeX - 1, y + sizeY - 1) && !IsFree(x, y, sizeX, sizeY))
            {
                SaveBlockAt(x, y, 0);
                homeless.Add((id, x, y));
            }
            else if (id > 0 && CreateBlockAt(x, y, id) is not null)
            {
                Take(UneditableZone.Of(x, y, sizeX, sizeY));
            }
            else if (m_mapInfo[y][x] != 0)
            {
                _unknown.Add(UneditableZone.Of(x, y, 1, 1));
            }
            else if (id >= FirstBlock)
            {
                homeless.Add((id, x, y));
            }
        });
        homeless.ForEach(block => FindHome(block.Id, block.X, block.Y));
    }

    private void Each(Action<int, int, int> handle)
    {
        for (var y = 0; y < m_mapHeight; y++)
        {
            for (var x = 0; x < m_mapWith; x++)
            {
                handle(x, y, m_mapInfo[y][x]);
            }
        }
    }

    /// <summary>Puts a block near a tile, or into a bubble when the map is full. Others' maps are only looked at.</summary>
    private void FindHome(int id, int x, int y)
    {
        if (m_TileMapEditorMgr.IsGuest)
        {
            return;
        }

        var place = getTilePos(x, y);
        TileMap.getBlockSize(id, out var sizeX, out var sizeY);
        if (!FindEmptyBlockPredistribution(ref x, ref y, sizeX, sizeY) || CreateBlockAt(x, y, id) is null)
        {
            m_TileMapEditorMgr.CreateElementBubble(id, place);
        }
    }

    private SceneObject? CreateBlock(int x, int y, int blockID)
    {
        if (blockID < FirstBlock)
        {
            SaveBlockAt(x, y, 0);
            return null;
        }

        if (TileMap.m_BlockSet[TileMap.KindOf(blockID)] is not { } example)
        {
            return null;
        }

        if (IsUnusable(UneditableZone.Of(x, y, example.m_blockSizeX, example.m_blockSizeY)))
        {
            if (Ground.IsKnown)
            {
                SaveBlockAt(x, y, 0);
            }

            return null;
        }

        var block = Copy(example, Object);
        var item = block.Object;
        (item.Name, item.LocalPosition, item.LocalRotation) = (TileMap.NameOf(x, y), getTilePos(x, y), Quaternion.Identity);
        block.m_freeNum = TileMap.AmountOf(blockID);
        SaveBlockAt(x, y, blockID);
        if (IsBlockMoveable(item))
        {
            StartBlockOperation(item);
        }
        else
        {
            SetGrey(item, 1);
        }

        item.Active = m_TileMapEditorMgr.m_tileClouds.GetBlock(x, y) is null;
        GlobalEventManager.GetInstance().SetEvent(GlobalEventDef.EVENT_MAP_CREATE_BLOCK, block);
        return item;
    }

    private SceneObject? CreateCloud(int x, int y, int blockID)
    {
        if (m_TileMapEditorMgr.GetBlockUnlockLV() >= blockID - IslandRules.FirstCloud || Templates.Create($"yun_{Chance.Range(1, 5)}", Object) is not { } cloud)
        {
            return null;
        }

        (cloud.Name, cloud.LocalPosition, cloud.LocalAngles) = (TileMap.NameOf(x, y), getTilePos(x, y), QuarterTurns());
        cloud.SetLayerBelow(Layers.Cloud);
        cloud.Ensure<SortingGroup>().SortingLayer = "Cloud";
        return cloud;
    }

    private SceneObject? CreateMark(int x, int y)
    {
        if (Ground.GetNeedHealthPoint(x, y) <= 0)
        {
            return null;
        }

        var mark = new SceneObject(TileMap.NameOf(x, y), Object) { LocalPosition = getTilePos(x, y) };
        if (Templates.Create("grey_plane", mark) is { } plane)
        {
            (plane.LocalPosition, plane.LocalAngles) = (new Vector3(0, AbovePaths, 0), QuarterTurns());
        }

        mark.Active = m_TileMapEditorMgr.m_tileClouds.GetBlock(x, y) is null;
        return mark;
    }

    /// <summary>A copy of an example that knows what the table says of its element.</summary>
    private static OrientedBlock Copy(OrientedBlock example, SceneObject? parent = null)
    {
        var item = example.Object.Clone(parent);
        var block = item.Get<OrientedBlock>()!;
        var elements = ElementFactory.GetInstance();
        block.m_bCancombined = elements.IsCanCombine(example.m_blockID);
        block.m_SleepTime = elements.GetSleepTime(example.m_blockID);
        block.m_NeedActionPoint = elements.GetNeedActionPoint(example.m_blockID);
        block.mIsotopeId = elements.GetIsotopeId(example.m_blockID);
        return block;
    }

    /// <summary>Many of the same don't look it when each is turned another way.</summary>
    private static Vector3 QuarterTurns() => new(0, 90 * Chance.Range(0, 4), 0);

    private static void SetGrey(SceneObject block, float grey)
    {
        foreach (var renderer in block.GetAllBelow<Renderer>(hidden: true))
        {
            renderer.Material.Grey = grey;
        }
    }
}
