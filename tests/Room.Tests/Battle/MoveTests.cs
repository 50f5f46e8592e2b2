using Pimm.Room.Battle.Field;
using Pimm.Room.Buffs;
using Pimm.Room.Framework;
using static Pimm.Room.Framework.EntityPropDef;

namespace Pimm.Room.Tests.Battle;

public sealed class MoveTests : FieldTest
{
    [Theory]
    [InlineData(0.04f, 2f, 0.08f)]
    [InlineData(0.04f, 99f, 0.1f)]
    [InlineData(0.5f, 2f, 0.2f)]
    [InlineData(-1f, 2f, 0f)]
    [InlineData(0.04f, -2f, 0f)]
    [InlineData(0.04f, float.NaN, 0f)]
    public void Nobody_is_faster_than_the_tank(float seconds, float speed, float way)
    {
        var tank = Place(RoomGameRule.enRoomGameRule_Misc, Open)[0];
        tank.setProperty(PROP_ENTITY_MAXSPEED, 2.5f);
        tank.setProperty(PROP_ENTITY_LAST_TIMESTAMP, 10f);
        Move(tank, 10 + seconds, speed, heading: 90, Open);
        Assert.Equal(way, Vector3.Distance(Open, tank.BodyPosition()), 0.001f);
        if (way > 0)
        {
            Assert.Equal(-90, Geometry.quaternion2ClientAngle(tank.Body()!.Rotation), 0.01f);
        }
    }

    [Fact]
    public void Nobody_is_slowed_down_so_much_that_he_drives_backwards()
    {
        var tank = Place(RoomGameRule.enRoomGameRule_Misc, Open)[0];
        tank.changeProperty(PROP_ENTITY_SPEED_ADDP, -12000);
        Assert.Equal(0, tank.getProperty(PROP_ENTITY_MAXSPEED, 1f));
    }

    [Fact]
    public void A_wall_keeps_a_tank_out_and_its_client_hears_where_it_stands()
    {
        // Of the field's edge.
        var tank = Place(RoomGameRule.enRoomGameRule_Misc, new Vector3(1, 0, 8))[0];
        tank.setProperty(PROP_ENTITY_MAXSPEED, 2.5f);
        for (var i = 1; i < 20; i++)
        {
            Move(tank, i * 0.04f, 2.5f, heading: 180, new Vector3(1 - i * 0.1f, 0, 8));
        }

        Assert.Equal(0.9f, tank.BodyPosition().X, 0.02f);
        var answer = Heard.Last(message => message.scMove is not null).scMove!;
        Assert.Equal((false, tank.BodyPosition().X), (answer.bAckGood, answer.serverPos!.x));

        // Whoever stands in it gets out again.
        tank.Body()!.JumpTo(new Vector3(0, 0, 8));
        for (var i = 20; i < 40; i++)
        {
            Move(tank, i * 0.04f, 2.5f, heading: 0, tank.BodyPosition());
        }

        Assert.InRange(tank.BodyPosition().X, 0.9f, 3);
    }

    [Fact]
    public void Good_moves_are_answered_now_and_then()
    {
        var tank = Place(RoomGameRule.enRoomGameRule_Misc, Open)[0];
        for (var i = 1; i <= 100; i++)
        {
            Wait(0.1f);
            Move(tank, i * 0.04f, 0, heading: 0, Open);
            Room.Moves.processAllMoveAck();
        }

        Assert.InRange(Heard.Count(message => message.scMove is { bAckGood: true }), 3, 5);
    }

    [Fact]
    public void A_hit_knocks_a_tank_back_until_it_meets_a_wall()
    {
        var tanks = Place(RoomGameRule.enRoomGameRule_Misc, new Vector3(3, 0, 8), new Vector3(6, 0, 8));
        tanks[1].Body()!.Rotation = Geometry.FromYaw(180);
        var speed = tanks[0].getProperty(PROP_ENTITY_MAXSPEED, 0f);
        Room.doPlayerBeatback(tanks[0].getHandle(), tanks[1].getHandle(), 1.5f);
        Assert.Equal(1.5f, tanks[0].BodyPosition().X, 0.01f);
        Room.doPlayerBeatback(tanks[0].getHandle(), tanks[1].getHandle(), 3);
        Assert.Equal(0.9f, tanks[0].BodyPosition().X, 0.02f);
        Assert.Equal(speed, tanks[0].getProperty(PROP_ENTITY_MAXSPEED, 0f));
        Room.doPlayerBeatback(tanks[0].getHandle(), tanks[0].getHandle(), 3);
        Assert.Equal(0.9f, tanks[0].BodyPosition().X, 0.02f);

        // Nor is it thrown over a wall against which others press it.
        tanks[0].Body()!.JumpTo(new Vector3(0.72f, 0, 8));
        for (var i = 0; i < 5; i++)
        {
            Room.doPlayerBeatback(tanks[0].getHandle(), tanks[1].getHandle(), 3 - i * 0.6f);
            Assert.InRange(tanks[0].BodyPosition().X, 0.5f, 1);
        }
    }

    [Fact]
    public void Nobody_who_is_squeezed_into_a_corner_is_pushed_into_the_wall()
    {
        var tanks = Place(RoomGameRule.enRoomGameRule_Misc, new Vector3(14.23f, 0, 21.21f), new Vector3(12, 0, 19));
        tanks[1].Body()!.Rotation = Geometry.FromYaw(-45);
        for (var i = 0; i < 10; i++)
        {
            Room.doPlayerBeatback(tanks[0].getHandle(), tanks[1].getHandle(), 0.4f);
        }

        Assert.InRange(tanks[0].BodyPosition().X, 14, 14.35f);
    }

    [Fact]
    public void A_dash_takes_as_many_ticks_as_its_way_is_long()
    {
        var tank = Place(RoomGameRule.enRoomGameRule_Misc, Open)[0];
        tank.setProperty(PROP_ENTITY_MAXSPEED, 10f);
        Room.setMoveableOverlap(tank.getHandle(), 0);
        Dash(tank, Open + new Vector3(0, 0, 5), distance: 1.9f);
        Assert.Equal(Open.Z + 2, tank.BodyPosition().Z, 0.001f);
        Assert.Equal(0, tank.getProperty(PROP_ENTITY_TRANSLOCATION_TYPE, 0));
    }

    [Fact]
    public void A_dash_that_somebody_has_stopped_is_over_when_its_time_is()
    {
        const int Rooted = 1, PhotoFinish = 320;
        var tank = Place(RoomGameRule.enRoomGameRule_Misc, Open)[0];
        tank.AddBuff(PhotoFinish);
        tank.setProperty(PROP_ENTITY_BAN_MOVE, Rooted);
        Dash(tank, Open + new Vector3(0, 0, 5), distance: 1.9f);
        tank.Buffs!.delBuffByID(PhotoFinish);
        Host.Frames(3);
        Assert.Equal((Open, 0), (tank.BodyPosition(), tank.getProperty(PROP_ENTITY_TRANSLOCATION_TYPE, 0)));
    }

    /// <summary>Its way is over, or whatever drives the tank has ended before.</summary>
    [Theory]
    [InlineData(10f, 2.9f)]
    [InlineData(7f, 9f)]
    public void A_dash_goes_through_bricks_but_never_ends_in_one(float speed, float distance)
    {
        // A palm stands in the corner.
        var tank = Place(RoomGameRule.enRoomGameRule_Misc, new Vector3(1, 0, 4))[0];
        tank.setProperty(PROP_ENTITY_MAXSPEED, speed);
        Room.setMoveableOverlap(tank.getHandle(), 0);
        Dash(tank, new Vector3(1, 0, 0), distance);
        Room.Forced.EndDash(tank);
        Assert.InRange(tank.BodyPosition().Z, 1.75f, 1.95f);
    }

    [Fact]
    public void A_blink_lands_beside_its_target_but_never_in_a_wall_or_in_water()
    {
        var tank = Place(RoomGameRule.enRoomGameRule_Misc, Open)[0];
        Blink(tank, Open + new Vector3(0, 3, 4));
        Assert.Equal(Open + new Vector3(0, 0, 3), tank.BodyPosition());

        // In the middle of the beach stands a sandcastle.
        Blink(tank, new Vector3(13, 0, 14));
        Assert.Equal(Open + new Vector3(0, 0, 3), tank.BodyPosition());

        var water = (from x in Enumerable.Range(1, 15) from z in Enumerable.Range(1, 23) select new Vector3(x, 0, z))
            .First(place => !RoomQueries.isPositionValidEx(place, 0.2f, 1, Layers.Mask(Layers.ColRiverBrick)));
        Blink(tank, water + Vector3.Normalize(water - tank.BodyPosition()));
        Assert.Equal(Open + new Vector3(0, 0, 3), tank.BodyPosition());
    }

    [Theory]
    [InlineData(2.5f, 4, 2.1f, 0.9f, 3)]
    [InlineData(2.5f, 3, 0f, 0f, 3)]
    [InlineData(2.9f, 2, 2.02f, 0.98f, 2)]
    public void Large_tanks_eat_of_small_ones(float distance, int store, float big, float small, int count)
    {
        var tanks = Place(RoomGameRule.enRoomGameRule_MoveEat, Open, Open + new Vector3(0, 0, distance));
        Room.Bodies.changePlayerShape(tanks[0].getHandle(), 2 - Room.getShapeRadius(tanks[0].Body()));
        Room.Bodies.changePlayerShape(tanks[1].getHandle(), 1 - Room.getShapeRadius(tanks[1].Body()));
        var buffs = tanks[1].Buffs!;
        buffs.delBuffByID(28);
        buffs.addBuff(28, tanks[1].getHandle(), new FastPropset2(), store);
        Wait(1);
        Assert.False(Room.Bites.performMoveEat(tanks[1], tanks[0]));
        Assert.True(Room.Bites.performMoveEat(tanks[0], tanks[1]));
        var bite = Heard.First(message => message.scMoveeatOverlap is not null).scMoveeatOverlap!;
        Assert.Equal((big, small, count), (MathF.Round(bite.fRadiusBig, 3), MathF.Round(bite.fRadiusSmall, 3), bite.iReduceCountSmall));
        Assert.Equal(small > 0 ? 2 : 1, Room.Players.m_playerList.Count);
        Assert.Equal(small > 0, buffs.getBuffFromBaseID(28) is not null);
        Assert.False(Room.Bites.performMoveEat(tanks[0], tanks[1]));
    }

    [Fact]
    public void Berries_make_tanks_larger_and_fill_their_store()
    {
        var tank = Place(RoomGameRule.enRoomGameRule_MoveEat, Open)[0];
        var (radius, store) = (Room.getShapeRadius(tank.Body()), Store());
        Room.pickItem(tank.getHandle(), 3);
        Assert.Equal((radius + 0.05f, store + 1), (Room.getShapeRadius(tank.Body()), Store()));

        // Whoever comes back hears whom he had better avoid.
        Heard.Clear();
        Room.Players.TellAll(tank);
        Assert.Equal(radius + 0.05f, Assert.Single(Heard, static message => message.scMoveeatOverlap is not null).scMoveeatOverlap!.fRadiusBig);

        int Store() => tank.Buffs!.getBuffFromBaseID(28)!.getOverlapCount();
    }

    [Fact]
    public void Near_moves_are_told_at_once_and_far_ones_once_a_second()
    {
        var tanks = Place(RoomGameRule.enRoomGameRule_Misc, Open, Open + new Vector3(1, 0, 0), new Vector3(6, 0, 80));
        var told = new List<int>();
        Core.Net.PBNetworkWrapper.mReplicateEvent += record => told.AddRange(record.szMoveList.Take(record.count).Select(move => move.entityHandle));
        for (var tick = 0; tick < 50; tick++)
        {
            Wait(0.04f);
            tanks[1].setProperty(PROP_ENTITY_CONNID, 0);
            tanks[1].setInt64Property(PROP_ENTITY_CONNID, 0);
            tanks[2].setInt64Property(PROP_ENTITY_CONNID, 0);
            Array.ForEach(tanks, tank => Room.Sight.replicateMove(tank, 0.04f));
            Room.Sight.sendReplicateMove();
        }

        Assert.Equal((0, 50, 2), (Count(0), Count(1), Count(2)));

        int Count(int tank) => told.Count(handle => handle == Global.HEntityToInt(tanks[tank].getHandle()));
    }

    [Fact]
    public void Headings_and_yaws_are_the_same_with_another_sign()
    {
        foreach (var (direction, yaw) in new[] { (Vector3.UnitX, 0f), (Vector3.UnitZ, -90f), (-Vector3.UnitZ, 90f), (new Vector3(1, 0, 1), -45f) })
        {
            Assert.Equal(yaw, Geometry.YawOf(direction), 0.001f);
            Assert.Equal(yaw, Geometry.quaternion2ClientAngle(Geometry.FromYaw(yaw)), 0.001f);
            Assert.True(Vector3.Distance(Vector3.Normalize(direction), Geometry.Ahead(yaw)) < 0.001f);
        }
    }

    private void Move(IEntity tank, float time, float speed, float heading, Vector3 result) => Room.performEntityMove(
        tank.getHandle(),
        [new MoveSave { timeStamp = time, speed = speed, rotation = heading, shootRotation = heading, resultPos = result.ToProtocol() }],
        maxFrameTime: 40);

    private void Dash(IEntity tank, Vector3 target, float distance)
    {
        var dash = new FastPropset2();
        Assert.True(Global.getComponent<IEffectFactory>(ComponentConstDef.COMPNAME_EffectFactory)!.parseEffect($"目标方向直线位移#{distance}", dash));
        dash.setFloat(EffectPropDef.PROP_EFFECT_XPOS, target.X);
        dash.setFloat(EffectPropDef.PROP_EFFECT_ZPOS, target.Z);
        Room.doTranslocation(tank.getHandle(), dash);
        for (var tick = 0; tick < 10; tick++)
        {
            Room.Overlaps.tickMoveableOverlap();
        }
    }

    private void Blink(IEntity tank, Vector3 target)
    {
        var blink = new FastPropset2();
        blink.setInt(EffectPropDef.PROP_EFFECT_TRANSLOCATION_TYPE, 1);
        blink.setObject(EffectPropDef.PROP_EFFECT_GIVER, tank.getHandle());
        blink.setFloat(EffectPropDef.PROP_EFFECT_XPOS, target.X);
        blink.setFloat(EffectPropDef.PROP_EFFECT_YPOS, target.Y);
        blink.setFloat(EffectPropDef.PROP_EFFECT_ZPOS, target.Z);
        Room.doTranslocation(tank.getHandle(), blink);
    }
}
