using Pimm.Core.Events;
using Pimm.Room.Framework;
using Pimm.Shared.Protocol;
using static Pimm.Room.Framework.EffectPropDef;
using static Pimm.Room.Framework.EntityPropDef;

namespace Pimm.Room.Battle.Field;

/// <summary>Moves tanks against or beyond their will: knock-backs, dashes, blinks and single steps.</summary>
internal sealed class ForcedMoves(TankGame game)
{
    // Values of PROP_ENTITY_TRANSLOCATION_TYPE.
    public const int Blink = 1;
    public const int Dash = 2;

    private const float FrameTime = RoomMoves.StepTime * 1000;

    private const float LongestWayBack = 6;

    private static readonly int Walls = Layers.Mask(Layers.ColBrick, Layers.ColRiverBrick);

    private readonly List<Collider> _touched = [];
    private readonly MoveSave[] _step = [new MoveSave { resultPos = new PBVector3() }];

    /// <summary>Pushes a tank that an enemy has hit, along the way of the shot.</summary>
    public void doPlayerBeatback(HEntity? hEntity, HEntity? hGiver, float distance)
    {
        if (distance <= 0 || Global.getEntityFromHandle(hEntity) is not { } entity || Global.getEntityFromHandle(hGiver) is not { } giver || !giver.HasBody()
            || game.CardField.IsRooted(entity) || Global.getTopMaster(hGiver) == hEntity
            || game.getPKRelation(hEntity, Global.getTopMaster(hGiver)) != TankGame.Enemy)
        {
            return;
        }

        Push(entity, giver.Body()!.Front(), distance, stopsAtWalls: true);
        entity.SetEvent<EventArgs_Move>(EntityEventDef.EVENT_ENTITY_MOVE);
    }

    /// <summary>Begins a dash, or does a blink.</summary>
    public void doTranslocation(HEntity? hEntity, FastPropset2 effectContext)
    {
        if (Global.getEntityFromHandle(hEntity) is not { } entity)
        {
            return;
        }

        var kind = effectContext.getInt(PROP_EFFECT_TRANSLOCATION_TYPE, 0);
        entity.setProperty(PROP_ENTITY_TRANSLOCATION_TYPE, kind);
        if (entity.Body() is not { } body || !body.Exists())
        {
            return;
        }

        var target = new Vector3(
            effectContext.getFloat(PROP_EFFECT_XPOS, 0), effectContext.getFloat(PROP_EFFECT_YPOS, 0), effectContext.getFloat(PROP_EFFECT_ZPOS, 0));
        if (kind == Dash)
        {
            entity.setProperty(PROP_ENTITY_TRANSLOCATION_ROTATION, Geometry.YawOf(target - body.Position));
            entity.setProperty(PROP_ENTITY_TRANSLOCATION_DISLIMIT, effectContext.getFloat(PROP_EFFECT_TRANSLOCATION_DISLIMIT, 0));
        }
        else if (kind == Blink)
        {
            var giver = effectContext.getObject(PROP_EFFECT_GIVER) switch
            {
                HEntity handle => Global.getEntityFromHandle(handle),
                IEntity direct => direct,
                _ => null,
            };
            target.Y = 0;
            var landing = target - Geometry.OnGround(target - (giver?.BodyPosition() ?? Vector3.Zero));
            if (game.Queries.isPositionValid(landing, 0.4f, 1, Walls))
            {
                body.JumpTo(landing);
                game.Crowds.Follow(entity, landing, Vector3.Zero);
                game.Sight.replicateMove(entity, 0);
            }
        }
    }

    /// <summary>A tick of a dash. False when a wall ends it.</summary>
    public bool performPlayerAutoMove(IEntity entity, float yaw, float speed)
    {
        if (entity.getProperty(PROP_ENTITY_BAN_MOVE, 0) != 0 || entity.Body() is not { } body || !body.Exists())
        {
            return false;
        }

        body.Rotation = Geometry.FromYaw(yaw);
        var end = body.Position + Geometry.Ahead(yaw) * RoomMoves.StepTime * speed;
        var tiles = Spare<List<HEntity>>.Take();
        var isFree = FindTiles(body, end, tiles);
        var left = entity.getProperty(PROP_ENTITY_TRANSLOCATION_DISLIMIT, 0f) - speed * RoomMoves.StepTime;
        if (isFree)
        {
            body.Position = end;
            game.Crowds.Follow(entity, end, Geometry.Ahead(yaw));
            entity.setProperty(PROP_ENTITY_TRANSLOCATION_DISLIMIT, left);
        }

        // What is left of five steps may be a hair more than nothing.
        if (!isFree || left <= TankGame.EPSILON)
        {
            entity.setProperty(PROP_ENTITY_TRANSLOCATION_TYPE, 0);
        }

        entity.setProperty(PROP_ENTITY_LAST_TIMESTAMP, entity.getProperty(PROP_ENTITY_LAST_TIMESTAMP, 0f) + RoomMoves.StepTime);
        game.Sight.replicateMove(entity, RoomMoves.StepTime);
        entity.SetEvent<EventArgs_Move>(EntityEventDef.EVENT_ENTITY_MOVE);
        if (tiles.Count > 0)
        {
            game.Overlaps.triggerOverlapEvent(entity.getHandle(), tiles, Walls);
        }

        if (entity.getProperty(PROP_ENTITY_TRANSLOCATION_TYPE, 0) != Dash)
        {
            LeaveTiles(entity);
        }

        tiles.Clear();
        Spare<List<HEntity>>.Return(tiles);
        return isFree;
    }

    /// <summary>For whatever has driven a dash and ends. One that something has held up would never be over, and its player couldn't drive.</summary>
    public void EndDash(IEntity entity)
    {
        if (entity.getProperty(PROP_ENTITY_TRANSLOCATION_TYPE, 0) == Dash)
        {
            entity.setProperty(PROP_ENTITY_TRANSLOCATION_TYPE, 0);
            LeaveTiles(entity);
        }
    }

    /// <summary>A tick of a walk, for walls of gas: no brick holds them up. True when the entity is there already.</summary>
    public bool moveToTargetPos(HEntity? hEntity, float xPos, float zPos)
    {
        if (Global.getEntityFromHandle(hEntity) is not { } entity || !entity.HasBody() || entity.getProperty(PROP_ENTITY_HP, 0) < 1)
        {
            return false;
        }

        var way = new Vector3(xPos, 0, zPos) - entity.BodyPosition();
        return Geometry.OnGround(way) == Vector3.Zero
            || !Push(entity, way, entity.getProperty(PROP_ENTITY_MAXSPEED, 0f) * RoomMoves.StepTime, stopsAtWalls: false);
    }

    /// <summary>Moves a living entity within one tick.</summary>
    private bool Push(IEntity entity, Vector3 direction, float distance, bool stopsAtWalls)
    {
        var ahead = Geometry.OnGround(direction);
        if (entity.getProperty(PROP_ENTITY_HP, 0) < 1 || entity.Body() is not { } body || !body.Exists() || ahead == Vector3.Zero)
        {
            return false;
        }

        if (stopsAtWalls && body.Get<Collider>() is { } own && body.Space.Cast(own.Solid, ahead, out var hit, distance, Walls))
        {
            distance = hit.Distance;
        }

        // Walls that it touches already are left out by a cast, and a strong push would throw it over them.
        const float Step = 0.4f;
        for (var way = Step; stopsAtWalls && way < distance; way += Step)
        {
            if (!RoomQueries.isPositionValidEx(body.Position + ahead * way, RoomMoves.Core, 1, Walls))
            {
                distance = way - Step;
            }
        }

        var (move, end) = (_step[0], body.Position + ahead * distance);
        move.rotation = -Geometry.YawOf(ahead);
        move.shootRotation = -entity.getProperty(PROP_ENTITY_GUN_ROTATION, 0f);
        move.timeStamp = entity.getProperty(PROP_ENTITY_LAST_TIMESTAMP, 0f) + RoomMoves.StepTime;
        move.speed = distance / RoomMoves.StepTime;
        (move.resultPos!.x, move.resultPos.y, move.resultPos.z) = (end.X, end.Y, end.Z);
        game.Moves.performEntityMove(entity.getHandle(), _step, FrameTime, maxSpeed: move.speed);
        game.Sight.updatePlayerGrid(entity.getHandle(), true);
        return true;
    }

    /// <summary>A dash may end in a brick that nothing has broken. There nobody could shoot the tank, so it draws back.</summary>
    private void LeaveTiles(IEntity entity)
    {
        if (entity.Body() is not { } body || !body.Exists() || !RoomMoves.IsInWall(body.Position))
        {
            return;
        }

        const float Step = 0.1f;
        var ahead = Geometry.Ahead(entity.getProperty(PROP_ENTITY_TRANSLOCATION_ROTATION, 0f));
        var (place, radius) = (body.Position, game.getShapeRadius(body) - Step);
        for (var way = 0f; way < LongestWayBack && !RoomQueries.isPositionValidEx(place, radius, 1, Walls); way += Step)
        {
            place -= ahead * Step;
        }

        if (RoomQueries.isPositionValidEx(place, radius, 1, Walls))
        {
            body.Position = place;
            game.Crowds.Follow(entity, place, Vector3.Zero);
        }
    }

    /// <summary>False when a wall is there. Tiles that can break don't stop a dash; they are listed.</summary>
    private bool FindTiles(SceneObject body, Vector3 place, List<HEntity> tiles)
    {
        if (body.Get<Collider>() is not { } own)
        {
            return true;
        }

        RoomQueries.OverlapAnyMultiple(own, place, Walls, _touched);
        foreach (var collider in _touched)
        {
            if (RoomQueries.EntityOf(collider) is not { } tile)
            {
                return false;
            }

            if ((EntityType)tile.getProperty(PROP_ENTITY_TYPE, 0) is EntityType.enEntityType_Tile_Grass or EntityType.enEntityType_Tile_Brick)
            {
                tiles.Add(tile.getHandle());
            }
        }

        return true;
    }
}
