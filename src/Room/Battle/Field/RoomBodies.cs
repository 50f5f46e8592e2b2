using Pimm.Room.Framework;
using Pimm.Shared.Protocol;
using static Pimm.Room.Framework.EntityPropDef;

namespace Pimm.Room.Battle.Field;

/// <summary>The bodies of a battle: how they are made, and how they change their shape. What lies where is for <see cref="RoomQueries"/>.</summary>
internal sealed class RoomBodies(TankGame game)
{
    private const float ShapeHeight = 2;

    /// <summary>Bodies of bricks, hold points, grass and barriers.</summary>
    public List<SceneObject> m_staticList { get; } = [];

    public SceneObject createRigidBody(SceneItem item, SceneObject? body, int iSide)
    {
        body ??= new SceneObject(item.iSceneItemType.ToString(), Global.g_PhysicRoot!);
        body.Layer = LayerOf(item.iSceneItemType);
        body.JumpTo(item.pos.ToVector3(), item.qua.ToQuaternion());
        createCollisionShape(body, item, iSide);
        if (item.iSceneItemType is enSceneItemType.enSceneItem_Brick or enSceneItemType.enSceneItem_Fortress
            or enSceneItemType.enSceneItem_Blocking or enSceneItemType.enSceneItem_Grass)
        {
            m_staticList.Add(body);
        }

        return body;
    }

    /// <summary>Gives an entity its body, by which queries find it.</summary>
    public static void Link(IEntity entity, SceneObject body)
    {
        entity.SetBody(body);
        body.Ensure<UserData>().m_data = entity;
    }

    /// <summary>Far away, where it is in nobody's way.</summary>
    public static void Park(SceneObject body) =>
        body.JumpTo(new Vector3(TankGame.D_TILE_DESTROY_POX_X, body.Position.Y, TankGame.D_TILE_DESTROY_POX_Z));

    /// <summary>Replaces the shape of a building by that of its tile.</summary>
    public void changeEntityShape(HEntity? hEntity, SceneItem item)
    {
        if (Global.getEntityFromHandle(hEntity) is { } entity && entity.HasBody())
        {
            detachShape(hEntity, Layers.Mask(Layers.ColPlayer));
            createCollisionShape(entity.Body()!, item, entity.getProperty(PROP_ENTITY_SIDE, -1));
        }
    }

    /// <summary>Adds a box to a body. The first shape of a body is its own, others hang on it.</summary>
    /// <param name="offset">Along the axes of the world.</param>
    public void attachBoxShape(HEntity? hEntity, BoxShape box, Vector3 offset, int layer)
    {
        if (Carrier(hEntity, offset, layer) is { } carrier)
        {
            carrier.Ensure<BoxCollider>().Size = new Vector3(box.x, box.y, box.z);
        }
    }

    /// <inheritdoc cref="attachBoxShape"/>
    public void attachCapsuleShape(HEntity? hEntity, float radius, int layer)
    {
        if (Carrier(hEntity, Vector3.Zero, layer)?.Ensure<CapsuleCollider>() is { } capsule)
        {
            (capsule.Radius, capsule.Height) = (radius, ShapeHeight);
        }
    }

    /// <summary>Takes off the shapes that lie on some layers.</summary>
    public void detachShape(HEntity? hEntity, int mask)
    {
        if (Global.getEntityFromHandle(hEntity)?.Body() is not { } body || !body.Exists())
        {
            return;
        }

        if (Layers.Contains(mask, body.Layer))
        {
            RemoveColliders(body);
        }

        foreach (var child in body.Children)
        {
            if (Layers.Contains(mask, child.Layer) && child.Get<Collider>().Exists())
            {
                child.DestroyNow();
            }
        }
    }

    /// <summary>Lets a player's tank grow or shrink. False, and nothing changes, when nothing would be left of it.</summary>
    public bool changePlayerShape(HEntity? hEntity, float fAddRadius)
    {
        var radius = game.getShapeRadius(Global.getEntityFromHandle(hEntity)?.Body()) + fAddRadius;
        if (radius < TankGame.EPSILON)
        {
            return false;
        }

        detachShape(hEntity, Layers.Mask(Layers.ColPlayer));
        attachCapsuleShape(hEntity, radius, Layers.ColPlayer);
        return true;
    }

    /// <summary>Mounts a box on the gun, which turns with it: a shield or a flame. Each layer has its own, so that none ends another.</summary>
    /// <param name="offset">From the middle of the tank, x towards the muzzle.</param>
    public void attachBoxShapeToGun(HEntity? hEntity, BoxShape box, Vector3 offset, int layer)
    {
        if (Global.getEntityFromHandle(hEntity) is not { } entity || !entity.HasBody())
        {
            return;
        }

        if (GunOf(entity) is not { } gun)
        {
            gun = new SceneObject("gun", entity.Body()!);
            entity.setObjectProperty(PROP_ENTITY_GUNRIGIDBODY, gun);
        }

        if (MountOf(gun, layer) is not { } mount)
        {
            mount = new SceneObject("mount", gun) { Layer = layer };
            mount.Add<UserData>().m_data = entity;
        }

        Turn(gun, entity);
        mount.LocalPosition = offset;
        mount.Ensure<BoxCollider>().Size = new Vector3(box.x, box.y, box.z);
    }

    public void detachGunShape(HEntity? hEntity, int layer)
    {
        if (GunOf(Global.getEntityFromHandle(hEntity)) is { } gun && MountOf(gun, layer) is { } mount)
        {
            RemoveColliders(mount);
        }
    }

    /// <summary>Moves what is mounted on guns round the tanks with them.</summary>
    public void tickGunRotation()
    {
        foreach (var tank in game.Players.m_playerList.Values.Concat(game.Npcs.m_lstCommanderNPC))
        {
            if (Global.getEntityFromHandle(tank) is { } entity && GunOf(entity) is { } gun)
            {
                Turn(gun, entity);
            }
        }
    }

    /// <summary>Turns a new entity to the middle of the map, or straight ahead: side 1 looks along -z, the others along +z.</summary>
    public void SetInitRotation(IEntity entity, int bByCenterPos)
    {
        if (entity.Body() is { } body && body.Exists())
        {
            var ahead = entity.getProperty(PROP_ENTITY_SIDE, -1) == 1 ? -Vector3.UnitZ : Vector3.UnitZ;
            body.JumpTo(body.Position, Geometry.Towards(bByCenterPos == 1 ? game.Ground.m_MapCenterPos - body.Position : ahead));
        }
    }

    /// <summary>What carries the mounts of an entity's gun; null as long as there was none.</summary>
    public static SceneObject? GunOf(IEntity? entity) => entity?.getObjectProperty(PROP_ENTITY_GUNRIGIDBODY) is SceneObject gun && gun.Exists() ? gun : null;

    private static void Turn(SceneObject gun, IEntity entity) => gun.Rotation = Geometry.FromYaw(entity.getProperty(PROP_ENTITY_GUN_ROTATION, 0f));

    private static SceneObject? MountOf(SceneObject gun, int layer)
    {
        foreach (var mount in gun.Children)
        {
            if (mount.Layer == layer)
            {
                return mount;
            }
        }

        return null;
    }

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

    private static void RemoveColliders(SceneObject body)
    {
        while (body.Get<Collider>() is { } collider && collider.Exists())
        {
            collider.DestroyNow();
        }
    }

    /// <summary>The object for a further shape: the body itself while it has none.</summary>
    private static SceneObject? Carrier(HEntity? hEntity, Vector3 offset, int layer)
    {
        if (Global.getEntityFromHandle(hEntity)?.Body() is not { } body || !body.Exists())
        {
            return null;
        }

        if (body.Get<Collider>().Exists())
        {
            body = new SceneObject("shape", body) { Position = body.Position + offset };
        }

        body.Layer = layer;
        return body;
    }
}
