using Pimm.Core;
using Pimm.Core.Events;
using Pimm.Game.Config;
using Pimm.Room.Ai;
using Pimm.Room.Battle.Field;
using Pimm.Shared.Protocol;

namespace Pimm.Game.Maps;

/// <summary>
/// Shows what stands on a battle map: each tile gets a copy of the template "Block" and its number, and loses it while the
/// brick there is broken. The ground below belongs to the scene's terrain.
/// </summary>
public sealed partial class TileMap : Component
{
    /// <summary>How the table of things on maps calls what bursts.</summary>
    private const int Wall = 2;

    private static readonly Vector3 MiddleOfTile = new(0.5f, 0, 0.5f);

    private readonly Dictionary<int, SceneObject?> _originals = [];
    private BlockMapInfo? _map;

    /// <summary>The name of the map.</summary>
    public string m_mapInfoFile { get; set; } = "";

    protected override void Created()
    {
        this.Listen(OnRecvPackage);
        this.Listen(GlobalEventDef.EVENT_DEL_BROKEN_TILES, (_, _) => DealCachedBrokenTiles());
        _map = CurrentGame.Now.m_strDIYMap is { Length: > 0 } own ? BattleMaps.initDIYBlockMap(own) : BattleMaps.initBlickMap(m_mapInfoFile);
        for (var y = 0; y < _map?.m_MapHeight; y++)
        {
            for (var x = 0; x < _map.m_MapWith; x++)
            {
                CreateBlockAt(x, y, _map.m_MapTiles[y][x]);
            }
        }
    }

    /// <summary>What stands on the tile of a place; null for nothing.</summary>
    public SceneObject? GetBlockObjectByWorldPosition(Vector3 worldPos)
    {
        if (_map is null)
        {
            return null;
        }

        _map.getTileByPos(worldPos + MiddleOfTile, out var x, out var y);
        return Object.Child(NameOf(x, y));
    }

    /// <summary>Does a place belong to the map?</summary>
    public bool Contains(Vector3 worldPos) => _map?.isInTileByPos(worldPos + MiddleOfTile) == true;

    /// <summary>Does a place belong to the map, and stands nothing there?</summary>
    public bool IsFree(Vector3 worldPos) => Contains(worldPos) && GetBlockObjectByWorldPosition(worldPos) is null;

    /// <summary>In a battle with cards: may heroes of a side come in there, behind the one who is farthest from home?</summary>
    public bool MayFollow(RoomSide side, Vector3 place, Vector3 leader)
    {
        if (_map is null)
        {
            return false;
        }

        _map.getTileByPos(place + MiddleOfTile, out var x, out var y);
        _map.getTileByPos(leader + MiddleOfTile, out var leaderX, out var leaderY);
        return CardRules.MayFollow((int)side, (x, y), (leaderX, leaderY), _map.m_MapWith, _map.m_MapHeight);
    }

    /// <summary>Puts another block onto a tile, or none: 0.</summary>
    /// <returns>Whether the tile looks different now.</returns>
    public bool Put(int x, int y, int blockID)
    {
        if (_map is null || _map.m_MapTiles[y][x] == blockID)
        {
            return false;
        }

        _map.m_MapTiles[y][x] = blockID;
        Object.Child(NameOf(x, y))?.DestroyNow();
        CreateBlockAt(x, y, blockID);
        return true;
    }

    /// <summary>The tile of a place, wherever the map lies in the world. It can be beyond the edges.</summary>
    public (int X, int Y) TileAt(Vector3 worldPos)
    {
        var (x, y) = (0, 0);
        _map?.getTileByPos(worldPos - Object.Position + MiddleOfTile, out x, out y);
        return (x, y);
    }

    /// <summary>What the ground shows of the blocks, the farthest row first.</summary>
    public string Signs() =>
        string.Join('\n', _map?.m_MapTiles.Select(row => string.Concat(Enumerable.Reverse(row).Select(SignOf))) ?? []);

    private string SignOf(int id) => id > 0 && _originals.GetValueOrDefault(id)?.Get<SceneBlock>() is { } block ? block.Sign : ".";

    private void CreateBlockAt(int x, int y, int blockID)
    {
        if (blockID <= 0)
        {
            return;
        }

        if (!_originals.TryGetValue(blockID, out var original))
        {
            _originals.Add(blockID, original = Templates.Create($"Block{blockID}", Object));
            original?.Active = false;
            if (original?.Get<SceneBlock>() is { Type: enSceneItemType.enSceneItem_Brick } wall)
            {
                // Shells burst on it, and pieces of wrecks bounce off.
                original.Layer = Layers.ColBrick;
                original.Add<BoxCollider>().Size = wall.Size;
            }
        }

        // What has no model only matters to the judge, or to the ground.
        if (original?.Children.Count > 0)
        {
            var block = original.Clone(Object);
            (block.Name, block.LocalPosition, block.Active) = (NameOf(x, y), _map!.getTilePos(x, y), true);
        }
    }

    /// <summary>Takes away what was broken before the player came.</summary>
    private void DealCachedBrokenTiles() =>
        CurrentGame.Now.m_CachedBrokenTilePosList.ForEach(tile => setBlockState(tile.x, tile.y, isThere: false));

    private void OnRecvPackage(SCMessage msg)
    {
        if (msg is { iCmd: GAMECMD.CMD_NOTIFY_BRICK_STATE, scNotifyBrickState: { } news })
        {
            foreach (var tile in news.tilePosList)
            {
                if (Object.Child(NameOf(tile.x, tile.y)) is { Layer: Layers.ColBrick } wall && wall.Active == news.iDestroyOrCreate)
                {
                    Show(wall.Position, isBack: !news.iDestroyOrCreate);
                }

                setBlockState(tile.x, tile.y, !news.iDestroyOrCreate);
            }
        }
    }

    private static void Show(Vector3 wall, bool isBack)
    {
        if (isBack)
        {
            SceneFactory.GetInstance().PlaySceneElementAppearEffect(Wall, wall);
        }
        else
        {
            SceneFactory.GetInstance().PlaySceneElementDisAppearEffect(Wall, wall);
        }
    }

    private void setBlockState(int x, int y, bool isThere) => Object.Child(NameOf(x, y))?.Active = isThere;
}
