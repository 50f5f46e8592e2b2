using Pimm.Room.Battle.Field;
using Pimm.Room.Framework;
using static Pimm.Room.Framework.EntityPropDef;
using HEntity = Pimm.Core.Handle<Pimm.Room.Framework.IEntity>;

namespace Pimm.Room.Tests.Battle;

public sealed class ShotTests : FieldTest
{
    private readonly List<(int Bullet, int Target, bool Hit)> _hits = [];
    private int _shots;

    public ShotTests()
    {
        Core.Net.PBNetworkWrapper.mBulletAppearEvent += record => _shots += record.count;
        Core.Net.PBNetworkWrapper.mBulletDisappearEvent += record =>
            _hits.AddRange(record.dataList.Take(record.count).Select(hit => (hit.entityHandle, hit.targetHandle, hit.bHit)));
    }

    [Theory]
    [InlineData(1, 1)]
    [InlineData(2, 1)]
    [InlineData(4, 3)]
    [InlineData(5, 5)]
    public void A_spread_is_a_fan_of_pairs(int count, int shells)
    {
        var tank = Shooter(Open);
        var context = new FastPropset2();
        context.setInt(EffectPropDef.PROP_EFFECT_SHOOT_BULLET_COUNT, count);
        Assert.True(Room.shootShotGun(tank.getHandle(), context));
        var yaws = Bullets.Select(bullet => Geometry.quaternion2ClientAngle(bullet.Body()!.Rotation)).Order().ToList();
        Assert.Equal((shells, shells), (_shots, yaws.Count));
        Assert.Equal((shells - 1) / 2 * 5.5f, yaws[^1], 0.01f);
    }

    [Fact]
    public void A_shell_hurts_whom_it_meets_and_flies_out_of_grass()
    {
        var tanks = Place(RoomGameRule.enRoomGameRule_Misc, Open, Open + new Vector3(3, 0, 0));
        Arm(tanks[0]);
        Grow(Open + new Vector3(1, 0, 0));
        Fire(tanks[0]);
        Fly();
        Assert.Equal([(Global.HEntityToInt(tanks[1].getHandle()), true)], _hits.Select(hit => (hit.Target, hit.Hit)).Distinct());
        Assert.InRange(tanks[1].getProperty(PROP_ENTITY_HP, 0), 800, 999);
        Assert.Empty(Bullets);
        Assert.True(Room.isInGrass(Ghost(Open + new Vector3(1, 0, 0))));
    }

    [Fact]
    public void A_shell_flies_past_whoever_is_beaten()
    {
        var tanks = Place(RoomGameRule.enRoomGameRule_Misc, Open, Open + new Vector3(2, 0, 0), Open + new Vector3(4, 0, 0));
        Arm(tanks[0]);
        tanks[1].setProperty(PROP_ENTITY_HP, 0);
        Fire(tanks[0]);
        Fly();
        Assert.Equal(Global.HEntityToInt(tanks[2].getHandle()), Assert.Single(_hits.Distinct()).Target);
    }

    [Fact]
    public void A_shell_ends_where_its_range_does()
    {
        var tank = Shooter(Open);
        Fire(tank);
        var shell = Global.HEntityToInt(Bullets.Single().getHandle());
        while (Bullets.Count > 0)
        {
            Room.Bullets.performBulletMove2();
        }

        Assert.Equal([(shell, 0, false)], _hits);
    }

    [Fact]
    public void A_shell_bounces_off_a_brick_and_breaks_the_next_which_comes_back_once_nobody_stands_there()
    {
        var tank = Shooter(new Vector3(2, 0, 8));
        var (near, far) = (Brick(new Vector3(5, 0, 8)), Brick(new Vector3(0, 0, 8)));
        Fire(tank, breaksTiles: true);
        Fly();
        Assert.Equal((new Vector3(5, 0, 8), 1000f), (near.Position, far.Position.X));
        Assert.True(Heard.First(message => message.scNotifyBrickState is not null).scNotifyBrickState!.iDestroyOrCreate);

        tank.Body()!.JumpTo(new Vector3(0, 0, 8.5f));
        Wait(61);
        Room.Relive.checkRelive();
        Assert.Equal(1000, far.Position.X);
        tank.Body()!.JumpTo(Open);
        Room.Relive.checkRelive();
        Assert.Equal(new Vector3(0, 0, 8), far.Position);
        Assert.False(Heard.Last(message => message.scNotifyBrickState is not null).scNotifyBrickState!.iDestroyOrCreate);
    }

    [Fact]
    public void Whoever_touches_a_thing_hears_it_begin_last_and_end()
    {
        var tanks = Place(RoomGameRule.enRoomGameRule_Misc, Open, Open + new Vector3(0, 0, 6));
        var thing = PutThing(Open);
        List<string> heard = [];
        foreach (var what in new[]
        {
            Core.Events.EntityEventDef.EVENT_ENTER_OVERLAPPED,
            Core.Events.EntityEventDef.EVENT_KEEP_OVERLAPPED,
            Core.Events.EntityEventDef.EVENT_LEAVE_OVERLAPPED,
        })
        {
            tanks[0].SubscribeEvent(what, (_, _) => heard.Add(what.ToString()[6..11]));
        }

        Room.Overlaps.updateCommOverlap();
        Room.Overlaps.updateCommOverlap();
        (tanks[0].Body()!.Position, tanks[1].Body()!.Position) = (tanks[1].BodyPosition(), tanks[0].BodyPosition());
        Room.Overlaps.updateCommOverlap();
        Assert.Equal(["ENTER", "KEEP_", "LEAVE"], heard);
        Room.removeSceneEntity(thing, null);
        Assert.Null(Global.getEntityFromHandle(thing));
    }

    [Fact]
    public void Who_waited_first_gets_what_takes_time_to_pick_up()
    {
        var tanks = Place(RoomGameRule.enRoomGameRule_Misc, Open, Open + new Vector3(0, 0, 6));
        var thing = PutThing(Open);
        thing.getHandle()!.setProperty(PROP_ENTITY_PICK_TIME, 1000);
        HEntity? winner = null;
        thing.getHandle()!.SubscribeEvent(
            Core.Events.EntityEventDef.EVENT_ENTER_OVERLAPPED, (_, args) => winner = ((EventArgs_EnterOverlapped)args!).hEnterOverlapped);
        Room.Overlaps.updateCommOverlap();
        Wait(0.6f);
        tanks[1].Body()!.Position = Open + new Vector3(0.3f, 0, 0);
        Room.Overlaps.updateCommOverlap();
        Wait(0.4f);
        Room.Overlaps.updateCommOverlap();
        Assert.Null(winner);
        Wait(0.2f);
        Room.Overlaps.updateCommOverlap();
        Assert.Same(tanks[0].getHandle(), winner);
        Assert.Equal([enPickItemState.enPickItemState_Begin, enPickItemState.enPickItemState_Begin, enPickItemState.enPickItemState_End],
            Heard.Where(message => message.scPickitemState is not null).Select(message => message.scPickitemState!.iState));
    }

    [Fact]
    public void A_little_turret_takes_no_repair_kit_from_those_who_need_it()
    {
        var turret = Place(RoomGameRule.enRoomGameRule_Misc, Open)[0];
        turret.setProperty(PROP_ENTITY_NPC_TYPE, (int)enNPCType.emNPCTypeTurret);
        var thing = PutThing(Open);
        thing.getHandle()!.setProperty(PROP_ENTITY_PICK_TIME, 1000);
        var isTaken = false;
        thing.getHandle()!.SubscribeEvent(Core.Events.EntityEventDef.EVENT_ENTER_OVERLAPPED, (_, _) => isTaken = true);
        Room.Overlaps.updateCommOverlap();
        Wait(1.2f);
        Room.Overlaps.updateCommOverlap();
        Assert.False(isTaken);
    }

    [Fact]
    public void An_owner_has_so_many_things_of_a_kind_and_a_ring_of_them_lies_around_the_target()
    {
        var tank = Place(RoomGameRule.enRoomGameRule_Misc, Open)[0];
        var context = Context(tank, Open + new Vector3(0, 0, 4));
        context.setInt(EffectPropDef.PROP_EFFECT_LIMITCNT, 3);
        var first = Room.createSceneEntity(1, context);
        Array.ForEach([1, 2, 3], _ => Room.createSceneEntity(1, context));
        Assert.Equal(3, Room.Things.m_sceneEntityList.Count);
        Assert.Null(Global.getEntityFromHandle(first));

        Room.createSceneEntity(3, Context(tank, Open + new Vector3(0, 0, 4)), 10, tank.getHandle());
        var ring = Room.Things.m_sceneEntityList.Select(Global.getEntityFromHandle)
            .OfType<IEntity>().Where(thing => thing.getProperty(PROP_ENTITY_BASEID, 0) == 3)
            .Select(thing => thing.BodyPosition()).ToList();
        Assert.InRange(ring.Distinct().Count(), 6, 15);
        Assert.All(ring, place => Assert.InRange(Vector3.Distance(place, Open + new Vector3(0, 0, 4)), 0.7f, 3.3f));
    }

    private List<IEntity> Bullets => [.. Room.Bullets.m_bulletEntityList.Select(Global.getEntityFromHandle).OfType<IEntity>()];

    private static FastPropset2 Context(IEntity owner, Vector3 place)
    {
        var context = new FastPropset2();
        context.setObject(EffectPropDef.PROP_EFFECT_ENTITY, owner.getHandle());
        context.setFloat(EffectPropDef.PROP_EFFECT_XPOS, place.X);
        context.setFloat(EffectPropDef.PROP_EFFECT_ZPOS, place.Z);
        return context;
    }

    private IEntity Shooter(Vector3 place)
    {
        var tank = Place(RoomGameRule.enRoomGameRule_Misc, place)[0];
        Arm(tank);
        return tank;
    }

    private static void Arm(IEntity tank)
    {
        tank.setProperty(PROP_ENTITY_GUN_ROTATION, 0f);
        tank.setProperty(PROP_ENTITY_BULLET_SPEED, 10f);
        tank.setProperty(PROP_ENTITY_BULLET_DISLIMIT, 7f);
        tank.setProperty(PROP_ENTITY_BULLET_DAMAGE, 100);
    }

    private void Fire(IEntity tank, bool breaksTiles = false)
    {
        var context = new FastPropset2();
        context.setInt(EffectPropDef.PROP_EFFECT_SHOOT_BULLET_ID, breaksTiles ? 1 : 0);
        Room.shootBullet(tank.getHandle(), context);
        Assert.Single(Bullets);
    }

    private void Fly()
    {
        for (var tick = 0; tick < 60; tick++)
        {
            Room.Bullets.performBulletMove2();
        }
    }

    /// <summary>A thing that does nothing to those who touch it.</summary>
    private HEntity PutThing(Vector3 place) => Room.createSceneEntity(65, Context(Room.LivingPlayers.First(), place))!;

    private Engine.SceneObject Brick(Vector3 place) => Tile(enSceneItemType.enSceneItem_Brick, place);

    private void Grow(Vector3 place) => Tile(enSceneItemType.enSceneItem_Grass, place);

    private Engine.SceneObject Tile(enSceneItemType type, Vector3 place)
    {
        var body = Room.Bodies.createRigidBody(
            new SceneItem
            {
                iSceneItemType = type,
                pos = place.ToProtocol(),
                iShapeType = enShape.enShape_Box,
                boxShape = new BoxShape { x = 1, y = 2, z = 1 },
            }, null, -1);
        Room.Tiles.createSceneEntityForTile(
            body, type == enSceneItemType.enSceneItem_Grass ? EntityType.enEntityType_Tile_Grass : EntityType.enEntityType_Tile_Brick);
        return body;
    }

    /// <summary>The first tank, at another place.</summary>
    private HEntity Ghost(Vector3 place)
    {
        var tank = Room.LivingPlayers.First();
        tank.Body()!.Position = place;
        return tank.getHandle();
    }
}
