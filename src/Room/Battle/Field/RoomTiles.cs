using Pimm.Room.Framework;
using Pimm.Shared.Protocol;
using static Pimm.Room.Framework.EntityPropDef;

namespace Pimm.Room.Battle.Field;

/// <summary>The tiles that can be shot away, bricks and grass, and how they come back after a while.</summary>
internal sealed class RoomTiles(TankGame game)
{
    // A brick comes back only where nobody is in its way.
    private const float RoomToReturn = 0.7f;

    private static readonly int Breakable = Layers.Mask(Layers.ColBrick, Layers.ColGrass);
    private static readonly int InTheWay = Layers.Mask(Layers.ColPlayer, Layers.ColCommEntity);

    private readonly List<HEntity> _hit = [];
    private readonly List<stTileObj> m_vecDestroyedTileObj = [];

    /// <summary>Seconds until a destroyed tile comes back.</summary>
    public int m_iReliveTileTime { get; set; } = 60;

    /// <summary>Which tiles are missing, for whoever joins.</summary>
    public IEnumerable<stTilePos> Destroyed => m_vecDestroyedTileObj.Select(static tile => new stTilePos { x = tile.iTileX, y = tile.iTileY });

    /// <summary>Makes the entity that shots hit where a brick or grass stands.</summary>
    public void createSceneEntityForTile(SceneObject body, EntityType type)
    {
        if (Global.getComponent<IEntityFactory>(ComponentConstDef.COMPNAME_EntityFactory)
            ?.createObject(ComponentConstDef.CLASSNAME_SceneEntity) is not { } tile)
        {
            return;
        }

        tile.createEntity(new SceneEntityCtx());
        tile.setInt64Property(PROP_ENTITY_SCENEENTITY_CREATETIME, game.getMillonSecond());
        tile.setProperty(PROP_ENTITY_OWNGAME, game.m_strGameUUID);
        tile.setProperty(PROP_ENTITY_SIDE, -1);
        tile.setProperty(PROP_ENTITY_TYPE, (int)type);
        RoomBodies.Link(tile, body);
    }

    /// <summary>Breaks a tile, or all in a circle.</summary>
    /// <param name="hEntity">The tile when there is no circle, which means a radius below 1.</param>
    public bool destroyTileObj(HEntity? hEntity, float fRadius, Vector3 pos)
    {
        var isCircle = (int)fRadius != 0;
        _hit.Clear();
        if (isCircle)
        {
            game.Queries.selectRegionEntity(pos, fRadius, Breakable, _hit);
        }
        else if (hEntity is not null)
        {
            _hit.Add(hEntity);
        }

        var news = new CMD_NOTIFY_BRICK_STATE_SC { iDestroyOrCreate = true };
        foreach (var handle in _hit)
        {
            if (Global.getEntityFromHandle(handle) is { } tile && tile.Body() is { } body && body.Exists() && Destroy(tile, body) is { } cell)
            {
                news.tilePosList.Add(cell);
            }
        }

        Tell(news);
        return true;
    }

    /// <summary>Puts tiles back whose time has come. Once a second.</summary>
    public void RestoreTiles()
    {
        if (game.IsCommander || m_vecDestroyedTileObj is not [var oldest, ..] || !IsDue(oldest))
        {
            return;
        }

        var news = new CMD_NOTIFY_BRICK_STATE_SC { iDestroyOrCreate = false };
        m_vecDestroyedTileObj.RemoveAll(tile => !tile.m_pActor.Exists() || Restore(tile, news));
        Tell(news);
    }

    /// <returns>Its cell; null when it lies in ruins already or can't break.</returns>
    private stTilePos? Destroy(IEntity tile, SceneObject body)
    {
        var (type, place) = ((EntityType)tile.getProperty(PROP_ENTITY_TYPE, 0), body.Position);
        if (type is not (EntityType.enEntityType_Tile_Grass or EntityType.enEntityType_Tile_Brick or EntityType.enEntityType_Tile_Building)
            || place.X >= TankGame.D_TILE_DESTROY_POX_X || game.Ground.m_pblockMap is not { } map)
        {
            return null;
        }

        // Bricks and grass stand with their middle on the corner of their cell.
        map.getTileByPos(type == EntityType.enEntityType_Tile_Building ? place : place + new Vector3(0.5f, 0, 0.5f), out var tx, out var ty);
        TankGame.Ways.removeObstacle(game.m_strGameUUID, tx, ty);
        RoomBodies.Park(body);
        m_vecDestroyedTileObj.Add(new stTileObj(body, Global.TimeNowS(), tx, ty, place, type));
        return new stTilePos { x = tx, y = ty };
    }

    private bool IsDue(in stTileObj tile) => Global.TimeNowS() - tile.m_tLastTime > m_iReliveTileTime;

    private bool Restore(stTileObj tile, CMD_NOTIFY_BRICK_STATE_SC news)
    {
        var isBrick = tile.iEntityType == EntityType.enEntityType_Tile_Brick;
        if (!IsDue(tile) || (!isBrick && tile.iEntityType != EntityType.enEntityType_Tile_Grass)
            || (isBrick && game.Queries.selectRegionEntity(tile.m_pos, RoomToReturn, InTheWay, _hit)))
        {
            return false;
        }

        if (isBrick)
        {
            TankGame.Ways.addObstacle(game.m_strGameUUID, tile.iTileX, tile.iTileY);
        }

        tile.m_pActor.JumpTo(tile.m_pos);
        news.tilePosList.Add(new stTilePos { x = tile.iTileX, y = tile.iTileY });
        return true;
    }

    private void Tell(CMD_NOTIFY_BRICK_STATE_SC news)
    {
        if (news.tilePosList.Count > 0)
        {
            game.broadcastMsg(new SCMessage { iCmd = GAMECMD.CMD_NOTIFY_BRICK_STATE, scNotifyBrickState = news });
        }
    }

    private readonly record struct stTileObj(SceneObject m_pActor, int m_tLastTime, int iTileX, int iTileY, Vector3 m_pos, EntityType iEntityType);
}
