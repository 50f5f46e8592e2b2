using Pimm.Room.Framework;
using Pimm.Shared.Protocol;
using static Pimm.Room.Framework.EntityPropDef;

namespace Pimm.Room.Battle.Field;

/// <summary>The bodies of a battle, and what lies where.</summary>
internal sealed class RoomBodies(TankGame game)
{
    /// <summary>What leaves no room for a tank.</summary>
    public static readonly int Obstacles = Layers.Mask(Layers.ColPlayer, Layers.ColBrick, Layers.ColRiverBrick);

    // A shell needs this much room to pass by a wall.
    private const float ShotRadius = 0.34f;

    private static PhysicsSpace Space => Global.g_PhysicRoot!.Space;

    public SceneObject createRigidBody(SceneItem item, SceneObject? body, int iSide)
    {
        body ??= new SceneObject(item.iSceneItemType.ToString(), Global.g_PhysicRoot!);
        body.Layer = LayerOf(item.iSceneItemType);
        body.JumpTo(item.pos.ToVector3(), item.qua.ToQuaternion());
        createCollisionShape(body, item, iSide);
        if (item.iSceneItemType is enSceneItemType.enSceneItem_Brick or enSceneItemType.enSceneItem_Fortress
            or enSceneItemType.enSceneItem_Blocking or enSceneItemType.enSceneItem_Grass)
        {
            game.m_staticList.Add(body);
        }

        return body;
    }

    /// <summary>Gives an entity its body, by which queries find it.</summary>
    public void Link(IEntity entity, SceneObject body)
    {
        entity.setObjectProperty(PROP_ENTITY_RIGIDBODY, body);
        body.Ensure<UserData>().m_data = entity;
    }

    /// <summary>Far away, where it is in nobody's way.</summary>
    public void Park(SceneObject body) =>
        body.JumpTo(new Vector3(TankGame.D_TILE_DESTROY_POX_X, body.Position.Y, TankGame.D_TILE_DESTROY_POX_Z));

    /// <summary>Replaces the shape of a tank or building.</summary>
    public void changeEntityShape(HEntity? hEntity, SceneItem item)
    {
        if (Global.getEntityFromHandle(hEntity) is { } entity && entity.Body() is { } body && body.Exists())
        {
            foreach (var collider in body.Components.OfType<Collider>().ToArray())
            {
                collider.DestroyNow();
            }

            createCollisionShape(body, item, entity.getProperty(PROP_ENTITY_SIDE, -1));
        }
    }

    /// <summary>Whether a body would touch anything if it stood at a place. Its own collider counts, too.</summary>
    public bool OverlapAny(SceneObject body, Vector3 place, int mask) =>
        body.Get<Collider>() is { } collider && Space.OverlapsAny(QueryOf(collider, place), mask);

    /// <summary>The entities that a body touches.</summary>
    public List<IEntity> Touching(SceneObject body, int mask) =>
        [.. Touching(body, body.Position, mask).OfType<IEntity>()];

    /// <summary>What a body would touch at a place: an entity, or null for scenery.</summary>
    public List<IEntity?> Touching(SceneObject body, Vector3 place, int mask) => body.Get<Collider>() is { } own
        ? Space.Overlap(QueryOf(own, place), mask).ConvertAll(static collider => collider.Object.Get<UserData>()?.m_data as IEntity)
        : [];

    /// <summary>Whether an upright capsule has room there, on the map.</summary>
    public bool isPositionValid(Vector3 pos, float radius, float halfHeight, int iMask) =>
        game.m_pblockMap?.isInTileByPos(pos) != false && isPositionValidEx(pos, radius, halfHeight, iMask);

    public bool isPositionValidEx(Vector3 pos, float radius, float halfHeight, int iMask) =>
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
        var heading = float.RadiansToDegrees(Angles3.ToHeading(target - from));
        for (var i = 1; i <= iTryCount; i++)
        {
            var place = target + Vector3.Transform(Vector3.UnitX, Angles3.FromHeading(float.DegreesToRadians(heading - i * offsetDegrees)));
            if (isPositionValid(place, 0.5f, 1, Obstacles))
            {
                return place;
            }
        }

        return target;
    }

    /// <summary>Turns a new entity to the middle of the map, or straight ahead: side 1 looks along -z, the others along +z.</summary>
    public void SetInitRotation(IEntity entity, int bByCenterPos)
    {
        if (entity.Body() is { } body && body.Exists())
        {
            var ahead = entity.getProperty(PROP_ENTITY_SIDE, -1) == 1 ? -Vector3.UnitZ : Vector3.UnitZ;
            body.JumpTo(body.Position, Geometry.Towards(bByCenterPos == 1 ? game.m_MapCenterPos - body.Position : ahead));
        }
    }

    /// <summary>Whether a shot would pass between all bricks.</summary>
    public bool checkRaycastReach(HEntity? hEntity, HEntity? hTarget)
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

        var way = target.Centre() - entity.BodyPosition();
        return !Space.Cast(Solid.Sphere(entity.BodyPosition(), ShotRadius), way, out _, way.Length(), Layers.Mask(Layers.ColBrick));
    }

    public bool isInGrass(IEntity entity) =>
        entity.Body() is { } body && body.Exists() && OverlapAny(body, body.Position, Layers.Mask(Layers.ColGrass));

    private static int LayerOf(enSceneItemType type) => type switch
    {
        enSceneItemType.enSceneItem_Brick or enSceneItemType.enSceneItem_Blocking => Layers.ColBrick,
        enSceneItemType.enSceneItem_RiverBrick => Layers.ColRiverBrick,
        enSceneItemType.enSceneItem_PlayerStart or enSceneItemType.enSceneItem_Turret
            or enSceneItemType.enSceneItem_Crystal or enSceneItemType.enSceneItem_Building => Layers.ColPlayer,
        enSceneItemType.enSceneItem_Bullet => Layers.ColBullet,
        enSceneItemType.enSceneItem_Fortress => Layers.ColFortress,
        enSceneItemType.enSceneItem_CommonEntity => Layers.ColCommEntity,
        enSceneItemType.enSceneItem_Grass => Layers.ColGrass,
        _ => Layers.Default,
    };

    private static void createCollisionShape(SceneObject body, SceneItem item, int iSide)
    {
        switch (item.iShapeType)
        {
            case enShape.enShape_Box when item.boxShape is { } box:
                body.Ensure<BoxCollider>().Size = new Vector3(box.x, box.y, box.z);
                break;

            case enShape.enShape_Sphere when item.sphereShape is { } sphere:
                body.Ensure<SphereCollider>().Radius = sphere.radius;
                break;

            case enShape.enShape_Capsule when item.capsuleShape is { } capsule:
                var collider = body.Ensure<CapsuleCollider>();
                var center = item.centerPos.ToVector3();
                (collider.Radius, collider.Height) = (capsule.radius, capsule.height);
                collider.Center = iSide == 1 ? new Vector3(-center.X, center.Y, -center.Z) : center;
                break;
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
        if (game.m_pblockMap is not { } map)
        {
            return place;
        }

        map.getTileByPos(place, out var tx, out var ty);
        return map.getTilePos(tx, ty);
    }
}
