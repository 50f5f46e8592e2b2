using Pimm.Room.Framework;
using Pimm.Shared.Protocol;
using static Pimm.Room.Framework.EffectPropDef;
using static Pimm.Room.Framework.EntityPropDef;

namespace Pimm.Room.Battle.Field;

/// <summary>What lies or rolls about on the field: things to pick up, mines, the ball.</summary>
internal sealed class RoomThings(TankGame game)
{
    private const int RingLimit = 20;
    private const int RingSize = 15;
    private const int RingTries = 100;

    private static readonly int Triggers = Layers.Mask(Layers.ColCommEntity);

    private readonly List<Collider> _touched = [];
    private readonly HashSet<HEntity> m_moveSceneEntityList = [];

    /// <summary>All that lies or rolls about, oldest first.</summary>
    public List<HEntity> m_sceneEntityList { get; } = [];

    /// <summary>Makes a thing as the context says. The owner's oldest one of its kind goes when there would be too many.</summary>
    public HEntity? createSceneEntity(int iBaseID, FastPropset2 ctx)
    {
        if (Global.getComponent<IGameFactory>(ComponentConstDef.COMPNAME_GameFactory)?.getSceneEntityDesc(iBaseID) is not { } kind)
        {
            Log.WarnOnce($"There is no scene entity {iBaseID}");
            return null;
        }

        if (Global.getComponent<IEntityFactory>(ComponentConstDef.COMPNAME_EntityFactory)
            ?.createObject(ComponentConstDef.CLASSNAME_SceneEntity) is not { } thing)
        {
            return null;
        }

        var owner = OwnerIn(ctx);
        if (ctx.getInt(PROP_EFFECT_LIMITCNT, 0) is > 0 and var limit)
        {
            var more = ctx.getInt(PROP_EFFECT_ADD_PROP, 0);
            removeSceneByLimit(owner, iBaseID, limit + (more > 0 ? Global.getEntityFromHandle(owner)?.getProperty(more, 0) ?? 0 : 0));
        }

        var place = new Vector3(ctx.getFloat(PROP_EFFECT_XPOS, 0), ctx.getFloat(PROP_EFFECT_YPOS, 0), ctx.getFloat(PROP_EFFECT_ZPOS, 0));
        thing.createEntity(new SceneEntityCtx { iBaseID = iBaseID, xPos = place.X, zPos = place.Z, iMaster = owner });
        thing.setInt64Property(PROP_ENTITY_SCENEENTITY_CREATETIME, game.getMillonSecond());
        thing.setProperty(PROP_ENTITY_OWNGAME, game.m_strGameUUID);
        thing.setProperty(PROP_ENTITY_TANK_ATTACK, ctx.getInt(PROP_EFFECT_TANK_ATTACK, 0));
        thing.setProperty(PROP_ENTITY_TANK_DEFENSE, ctx.getInt(PROP_EFFECT_TANK_DEFENSE, 0));
        thing.setProperty(PROP_ENTITY_ISOVERLAP_SHOUWEI, kind.iIsOverlapWithShouwei);
        thing.setProperty(PROP_ENTITY_PICK_TIME, kind.iPickTime);
        var body = game.Bodies.createRigidBody(ItemOf(kind, place, Geometry.FromYaw(ctx.getFloat(PROP_EFFECT_ROTATION, 0))), thing.Object, -1);
        thing.SetBody(body);
        if (IsBall(thing))
        {
            // Goals look for it.
            RoomBodies.Link(thing, body);
        }

        var handle = thing.getHandle();
        m_sceneEntityList.Add(handle);
        notifySceneEntityAppear(handle);
        if (ctx.getInt(PROP_EFFECT_MOVEABLE, 0) != 0)
        {
            m_moveSceneEntityList.Add(handle);
            game.Overlaps.setMoveableOverlap(handle, Triggers);
            thing.setProperty(PROP_ENTITY_MAXSPEED, ctx.getFloat(PROP_EFFECT_SPEED, 0));
            thing.setProperty(PROP_ENTITY_SCENE_MAXDISTANCE, ctx.getFloat(PROP_EFFECT_MAXDISTANCE, 0));
        }

        return handle;
    }

    /// <summary>Several at once: one, three in a fan, or a ring.</summary>
    /// <returns>The last one of a fan, none of a ring.</returns>
    public HEntity? createSceneEntity(int iBaseID, FastPropset2 ctx, int iCount, HEntity? hOwner)
    {
        if (iCount == 1)
        {
            return game.createSceneEntity(iBaseID, ctx);
        }

        if (Global.getEntityFromHandle(hOwner) is not { } owner || !owner.HasBody())
        {
            return null;
        }

        var (from, target) =
            (owner.BodyPosition(), new Vector3(ctx.getFloat(PROP_EFFECT_XPOS, 0), ctx.getFloat(PROP_EFFECT_YPOS, 0), ctx.getFloat(PROP_EFFECT_ZPOS, 0)));
        switch (iCount)
        {
            case 3:
                game.createSceneEntity(iBaseID, ctx);
                CreateAt(game.Queries.getValidPos(30, from, target, 5));
                return CreateAt(game.Queries.getValidPos(-30, from, target, 5));

            case 10:
                ctx.setInt(PROP_EFFECT_LIMITCNT, RingLimit);
                CreateRings(Geometry.YawOf(target - from), target, place => CreateAt(place));
                return null;

            default:
                return null;
        }

        HEntity? CreateAt(Vector3 place)
        {
            ctx.setFloat(PROP_EFFECT_XPOS, place.X);
            ctx.setFloat(PROP_EFFECT_YPOS, place.Y);
            ctx.setFloat(PROP_EFFECT_ZPOS, place.Z);
            return game.createSceneEntity(iBaseID, ctx);
        }
    }

    public void removeSceneEntity(HEntity? hEntity, HEntity? hOwner)
    {
        if (Global.getEntityFromHandle(hEntity) is not { } thing || thing.getProperty(PROP_ENTITY_TYPE, 0) != (int)EntityType.enEntityType_SceneEntity)
        {
            return;
        }

        m_sceneEntityList.Remove(hEntity!);
        m_moveSceneEntityList.Remove(hEntity!);
        game.Overlaps.Forget(hEntity!);
        notifySceneEntityDisApp(thing, hOwner);
        thing.triggerEntityReleaseEvent();
        thing.Object.Destroy();
    }

    /// <summary>Lets what moves by itself go on, until its way is over. Of all these only the ball really rolls here.</summary>
    public void tickMoveSceneEntity()
    {
        if (m_moveSceneEntityList.Count == 0 || Clock.Scale == 0)
        {
            return;
        }

        var moving = Spare<List<HEntity>>.Take();
        moving.AddRange(m_moveSceneEntityList);
        foreach (var handle in moving)
        {
            if (Global.getEntityFromHandle(handle) is not { } thing || thing.Body() is not { } body || !body.Exists())
            {
                m_moveSceneEntityList.Remove(handle);
                continue;
            }

            var (speed, isBall) = (thing.getProperty(PROP_ENTITY_MAXSPEED, 0f), IsBall(thing));
            if (isBall && !RoomMoves.performEntityMoveEx(thing, body.Front(), RoomMoves.StepTime, speed, _touched))
            {
                m_moveSceneEntityList.Remove(handle);
                continue;
            }

            var way = thing.getProperty(PROP_ENTITY_SCENEENTITY_DISTANCE, 0f) + speed * RoomMoves.StepTime;
            thing.setProperty(PROP_ENTITY_SCENEENTITY_DISTANCE, way);
            if (way + TankGame.EPSILON < thing.getProperty(PROP_ENTITY_SCENE_MAXDISTANCE, 0f))
            {
                continue;
            }

            m_moveSceneEntityList.Remove(handle);
            if (!isBall)
            {
                game.removeSceneEntity(handle, null);
            }
        }

        moving.Clear();
        Spare<List<HEntity>>.Return(moving);
        syncEntityMove();
    }

    public void fillScSceneEntity(HEntity? hSceneEntity, SceneEntityBase pSceneEntityBase)
    {
        if (Global.getEntityFromHandle(hSceneEntity) is { } thing && thing.Body() is { } body && body.Exists())
        {
            pSceneEntityBase.iBaseID = thing.getProperty(PROP_ENTITY_BASEID, 0);
            pSceneEntityBase.iHandle = Global.HEntityToInt(hSceneEntity);
            pSceneEntityBase.pos = body.Position.ToProtocol();
            pSceneEntityBase.rotation = float.DegreesToRadians(Geometry.quaternion2ClientAngle(body.Rotation));
            pSceneEntityBase.iMasterHandle = Global.HEntityToInt(thing.getObjectProperty(PROP_ENTITY_MASTER) as HEntity);
        }
    }

    private static bool IsBall(IEntity thing) => thing.getProperty(PROP_ENTITY_BASEID, 0) == TankGame.D_SOCCER_ENTITY_ID;

    private static HEntity? OwnerIn(FastPropset2 ctx) => ctx.getObject(PROP_EFFECT_ENTITY) switch
    {
        HEntity handle => handle,
        IEntity direct => direct.getHandle(),
        _ => null,
    };

    private static SceneItem ItemOf(SceneEntityCfg kind, Vector3 place, Quaternion turn) => new()
    {
        iSceneItemType = enSceneItemType.enSceneItem_CommonEntity,
        pos = place.ToProtocol(),
        qua = turn.ToProtocol(),
        iShapeType = kind.iShape,
        boxShape = kind.boxShape,
        sphereShape = kind.sphereShape,
        capsuleShape = kind.capusleShape,
    };

    /// <summary>Places around a target, farther away the longer it takes to find free ones.</summary>
    private static void CreateRings(float yaw, Vector3 target, Action<Vector3> create)
    {
        for (int tried = 0, made = 0; tried < RingTries && made < RingSize;)
        {
            var radius = tried < 7 ? 1 : tried < 15 ? 2 : tried < 18 ? 3 : 4;
            var turn = 1;
            for (; turn <= 5; turn++)
            {
                var place = target + Geometry.Ahead(yaw + turn * (tried + 1) * 60) * 0.8f * radius;
                if (RoomQueries.isPositionValidEx(place, 0.5f, 1, Layers.Mask(Layers.ColBrick)))
                {
                    create(place);
                    made++;
                    break;
                }
            }

            tried += turn;
        }
    }

    /// <summary>Makes room for one more.</summary>
    private void removeSceneByLimit(HEntity? hOwner, int iBaseID, int iLimitCnt)
    {
        var owned = m_sceneEntityList.FindAll(handle => Global.getEntityFromHandle(handle) is { } thing
            && thing.getProperty(PROP_ENTITY_BASEID, 0) == iBaseID && thing.getObjectProperty(PROP_ENTITY_MASTER) == hOwner);
        for (var i = 0; i <= owned.Count - Math.Max(iLimitCnt, 1); i++)
        {
            game.removeSceneEntity(owned[i], null);
        }
    }

    private void notifySceneEntityAppear(HEntity hEntity)
    {
        var (record, news) = (new SceneEntityBase(), new CMD_SCENEENTITY_APPEAR_SC());
        fillScSceneEntity(hEntity, record);
        news.szSceneEntityList.Add(record);
        game.broadcastMsg(new SCMessage { iCmd = GAMECMD.CMD_SCENEENTITY_APPEAR, scSceneEntityApp = news });
    }

    private void notifySceneEntityDisApp(IEntity thing, HEntity? hOwner)
    {
        var (record, news) = (new SceneEntityBase(), new CMD_SCENEENTITY_DISAPPEAR_SC());
        fillScSceneEntity(thing.getHandle(), record);
        record.iOwnerHandle = Global.HEntityToInt(hOwner);
        news.delEntityList.Add(record.iHandle);
        news.delList.Add(record);
        game.broadcastMsg(new SCMessage { iCmd = GAMECMD.CMD_SCENEENTITY_DISAPPEAR, scSceneEntityDisApp = news });
    }

    private void syncEntityMove()
    {
        game.Records.Begin((int)GAMECMD.CMD_REPLICATE_MOVE, null);
        foreach (var handle in m_moveSceneEntityList)
        {
            if (Global.getEntityFromHandle(handle) is { } thing && IsBall(thing))
            {
                game.Sight.fillReceiveMove(thing, 0.001f);
            }
        }

        game.Records.End();
    }
}
