using Pimm.Room.Framework;
using Pimm.Shared.Protocol;
using static Pimm.Room.Framework.EntityPropDef;

namespace Pimm.Room.Battle.Field;

/// <summary>
/// What lies where, in the room's own space. Whoever asks often hands in a list that it keeps. A body asks with its own
/// collider as if it stood somewhere else, and finds itself, too.
/// </summary>
internal sealed class RoomQueries(TankGame game)
{
    /// <summary>What leaves no room for a tank.</summary>
    public static readonly int Obstacles = Layers.Mask(Layers.ColPlayer, Layers.ColBrick, Layers.ColRiverBrick);

    // A shell needs this much room to pass by a wall.
    private const float ShotRadius = 0.34f;

    private readonly List<Collider> _found = [];
    private readonly List<Hit> _hits = [];

    private static PhysicsSpace Space => Global.Space;

    /// <summary>The entity that a collider stands for; null for scenery.</summary>
    public static IEntity? EntityOf(Collider collider) => collider.Object.Get<UserData>()?.m_data;

    public static bool OverlapAny(Collider collider, Vector3 place, int mask) => Space.OverlapsAny(QueryOf(collider, place), mask);

    /// <param name="found">Is emptied first.</param>
    public static void OverlapAnyMultiple(Collider collider, Vector3 place, int mask, List<Collider> found) =>
        Space.Overlap(QueryOf(collider, place), found, mask);

    /// <summary>The entities that a body touches.</summary>
    public List<IEntity> Touching(SceneObject body, int mask)
    {
        var entities = new List<IEntity>();
        if (body.Get<Collider>() is { } own)
        {
            OverlapAnyMultiple(own, body.Position, mask, _found);
            AddEntities(entities);
        }

        return entities;
    }

    /// <summary>Whether a body would stand free at a place.</summary>
    public bool HasRoom(SceneObject body, Vector3 place, int mask)
    {
        if (body.Get<Collider>() is { } own)
        {
            OverlapAnyMultiple(own, place, mask, _found);
            foreach (var other in _found)
            {
                if (other.Object != body && !other.Object.IsBelow(body))
                {
                    return false;
                }
            }
        }

        return true;
    }

    /// <summary>
    /// The first enemy or tile in the way of a body. Friends of its owner and whoever is invincible or beaten don't count, nor do
    /// bullets that have hit something in this tick, nor scenery that is no entity.
    /// </summary>
    public bool SweepTest(SceneObject body, Vector3 from, HEntity? hOwner, Vector3 direction, out Hit hit, float distance, int mask)
    {
        hit = default;
        if (body.Get<Collider>() is not { } own)
        {
            return false;
        }

        Space.CastAll(QueryOf(own, from), direction, _hits, distance, mask);
        foreach (var candidate in _hits)
        {
            if (candidate.Collider != own && EntityOf(candidate.Collider) is { } entity && game.getPKRelation(hOwner, entity.getHandle()) != TankGame.Friend
                && entity.getProperty(PROP_ENTITY_INVINCIBLE, 0) < 1 && !IsBeaten(entity)
                && (entity.getProperty(PROP_ENTITY_TYPE, 0) != (int)EntityType.enEntityType_Bullet
                    || entity.getProperty(PROP_ENTITY_AlreadyProcBulletOverLap, 0) == 0))
            {
                hit = candidate;
                return true;
            }
        }

        return false;
    }

    /// <summary>Where a player has fallen his tank waits for him, but nobody sees it.</summary>
    private static bool IsBeaten(IEntity entity) =>
        (EntityType)entity.getProperty(PROP_ENTITY_TYPE, 0) is EntityType.enEntityType_Tank or EntityType.enEntityType_Npc
        && entity.getProperty(PROP_ENTITY_HP, 0) < 1;

    /// <summary>Whether an upright capsule has room there, on the map.</summary>
    public bool isPositionValid(Vector3 pos, float radius, float halfHeight, int iMask) =>
        game.Ground.m_pblockMap?.isInTileByPos(pos) != false && isPositionValidEx(pos, radius, halfHeight, iMask);

    public static bool isPositionValidEx(Vector3 pos, float radius, float halfHeight, int iMask) =>
        !Space.OverlapsAny(Solid.Capsule(pos, pos + new Vector3(0, 2 * halfHeight, 0), radius), iMask);

    /// <summary>A free tile near another one, which isn't tried itself: to the right, up, left and down in turn, then farther away.</summary>
    public Vector3 getValidPos(Vector3 target, int iTryCount, Vector3 def)
    {
        var tile = Snap(target);
        for (var i = 0; i <= iTryCount; i++)
        {
            var way = (i / 4 + 1) * (i % 4) switch
            {
                0 => Vector3.UnitX,
                1 => Vector3.UnitZ,
                2 => -Vector3.UnitX,
                _ => -Vector3.UnitZ,
            };
            if (isPositionValid(tile + way, 0.5f, 1, Obstacles))
            {
                return tile + way;
            }
        }

        return Snap(def);
    }

    /// <summary>A free place one unit from another one, found by turning about it in steps of an angle.</summary>
    /// <param name="from">Where the turning begins to count.</param>
    public Vector3 getValidPos(float offsetDegrees, Vector3 from, Vector3 target, int iTryCount)
    {
        var yaw = Geometry.YawOf(target - from);
        for (var i = 1; i <= iTryCount; i++)
        {
            var place = target + Geometry.Ahead(yaw + i * offsetDegrees);
            if (isPositionValid(place, 0.5f, 1, Obstacles))
            {
                return place;
            }
        }

        return target;
    }

    /// <summary>Whether a shot would pass between all bricks.</summary>
    public static bool checkRaycastReach(HEntity? hEntity, HEntity? hTarget)
    {
        if (Global.getEntityFromHandle(hEntity) is not { } entity)
        {
            return false;
        }

        if (entity.getProperty(PROP_ENTITY_IS_CROSS_BRICK, 0) == 1)
        {
            return true;
        }

        if (!entity.HasBody() || Global.getEntityFromHandle(hTarget) is not { } target || !target.HasBody())
        {
            return false;
        }

        var from = entity.BodyPosition();
        var way = target.Centre() - from;
        return !Space.Cast(Solid.Sphere(from, ShotRadius), way, out _, way.Length(), Layers.Mask(Layers.ColBrick));
    }

    public static bool isInGrass(IEntity entity) =>
        entity.Body() is { } body && body.Exists() && body.Get<Collider>() is { } own && OverlapAny(own, body.Position, Layers.Mask(Layers.ColGrass));

    /// <summary>The entities in a sphere, one of several colliders as often as it has them there.</summary>
    /// <param name="entityList">Is emptied first.</param>
    /// <returns>True when there is anything, also scenery alone.</returns>
    public bool selectRegionEntity(Vector3 pos, float radius, int iMask, List<HEntity> entityList) =>
        Select(Solid.Sphere(pos, radius), iMask, entityList);

    /// <summary>The entities along a line, one of several colliders as often as it has them there.</summary>
    /// <param name="dir">Of length 1.</param>
    public bool selectRaycastEntity(Vector3 pos, Vector3 dir, float width, float length, int iMask, List<HEntity> entityList) =>
        Select(Solid.Capsule(pos, pos + dir * length, width / 2), iMask, entityList);

    private bool Select(in Solid solid, int mask, List<HEntity> entityList)
    {
        entityList.Clear();
        Space.Overlap(solid, _found, mask);
        foreach (var collider in _found)
        {
            if (EntityOf(collider) is { } entity)
            {
                entityList.Add(entity.getHandle());
            }
        }

        return _found.Count > 0;
    }

    private void AddEntities(List<IEntity> entities)
    {
        foreach (var collider in _found)
        {
            if (EntityOf(collider) is { } entity)
            {
                entities.Add(entity);
            }
        }
    }

    /// <summary>The shape with which a body asks: a capsule stands on its middle and reaches up.</summary>
    private static Solid QueryOf(Collider collider, Vector3 place)
    {
        var center = place + collider.Center;
        return collider switch
        {
            CapsuleCollider capsule => Solid.Capsule(center, center + new Vector3(0, capsule.Height, 0), capsule.Radius),
            BoxCollider box => Solid.Box(center, box.Size, collider.Object.Rotation),
            SphereCollider sphere => Solid.Sphere(center, sphere.Radius),
            _ => collider.SolidAt(place),
        };
    }

    private Vector3 Snap(Vector3 place)
    {
        if (game.Ground.m_pblockMap is not { } map)
        {
            return place;
        }

        map.getTileByPos(place, out var tx, out var ty);
        return map.getTilePos(tx, ty);
    }
}
