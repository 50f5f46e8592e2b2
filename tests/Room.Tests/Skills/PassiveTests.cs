using Pimm.Core.Events;
using Pimm.Room.Battle;
using Pimm.Room.Battle.Field;
using Pimm.Room.Buffs;
using Pimm.Room.Framework;
using Pimm.Room.Skills;
using Pimm.Room.Tests.Battle;
using Pimm.Shared.Rules;
using static Pimm.Room.Framework.EntityPropDef;

namespace Pimm.Room.Tests.Skills;

/// <summary>What heroes do by themselves was made for line-ups. In other battles it leaves alone what line-ups don't have.</summary>
public sealed class PassiveTests : PlainGameTest
{
    private const int Rusty = 1, Comet = 10, Moss = 13, Thumper = 14, Gruk = 16, Boulder = 17, Hollow = 27, Candlewick = 29;

    /// <summary>Boulder clears away what he touches, and Thumper beats about himself every seven seconds.</summary>
    [Theory]
    [InlineData(Boulder)]
    [InlineData(Thumper)]
    public void Whoever_has_the_ball_keeps_it(int hero)
    {
        var (tank, _) = Meet(RoomGameRule.enRoomGameRule_Soccer, hero, Rusty);
        Put(tank, Things(TankGame.D_SOCCER_ENTITY_ID).Single().BodyPosition(), seconds: 10);
        Assert.Equal((1, true), (tank.getProperty(EVENT_HOLDSOCCER_STATE, 0), tank.Buffs!.getBuffFromBaseID(RoomBuffs.HasTheBall) is not null));
        Assert.Empty(Things(TankGame.D_SOCCER_ENTITY_ID));
    }

    [Fact]
    public void Boulder_gathers_fruits_and_clears_away_the_mines_of_others()
    {
        const int Fruit = 1, Basket = 30, Mine = 24;
        var (boulder, other) = Meet(RoomGameRule.enRoomGameRule_Team, Boulder, Rusty);
        Lay(Fruit, boulder);
        Lay(Mine, boulder, owner: other);
        Pass(0.5f);
        Assert.Equal(
            (1, boulder.getProperty(PROP_ENTITY_MAXHP, 0)),
            (boulder.Buffs!.getBuffFromBaseID(Basket)?.getOverlapCount(), boulder.getProperty(PROP_ENTITY_HP, 0)));
        Assert.Empty(Things(Mine));
    }

    /// <summary>His number is also that of the ball.</summary>
    [Fact]
    public void A_goal_is_not_for_whoever_Comet_has_run_over()
    {
        const int PhotoFinish = 320;
        var (comet, other) = Meet(RoomGameRule.enRoomGameRule_Soccer, Comet, Rusty);
        Put(comet, Things(TankGame.D_SOCCER_ENTITY_ID).Single().BodyPosition());
        comet.AddBuff(PhotoFinish);
        var full = other.getProperty(PROP_ENTITY_HP, 0);
        Put(other, comet.BodyPosition() + new Vector3(1, 0, 0));
        Assert.True(other.getProperty(PROP_ENTITY_HP, 0) < full);
        Assert.Equal(comet.getHandle(), Room.Overlaps.m_hEntityPlayerGoal);
    }

    [Fact]
    public void Whoever_beats_Mr_Hollow_keeps_his_mines()
    {
        Packed[KnownNumbers.Mine] = KnownNumbers.MinesInBattle;
        StartPlain(RoomGameRule.enRoomGameRule_Team, robots: 1, withPlayer: true, hero: Hollow);
        var hollow = PlayerOf("ROBOT1");
        hollow.setProperty(PROP_ENTITY_HP, 0);
        hollow.SetEvent(EntityEventDef.EVENT_ENTITY_DEATH, new EventArgs_Death { hKiller = Player.getHandle() });
        Assert.Equal(KnownNumbers.MinesInBattle, Player.Skills!.getItemCount(KnownNumbers.Mine));
    }

    [Fact]
    public void Friends_heal_beside_whoever_burns_his_enemies()
    {
        var (gruk, enemy) = Meet(RoomGameRule.enRoomGameRule_Team, Gruk, Rusty, Rusty);
        var friend = PlayerOf("ROBOT 3");
        Put(friend, gruk.BodyPosition() + new Vector3(1.2f, 0, 0), seconds: 0);
        Put(enemy, gruk.BodyPosition() - new Vector3(1.2f, 0, 0), seconds: 1);
        Assert.Equal((0, 1), (friend.getProperty(PROP_ENTITY_FIGHTING_STATE, 0), enemy.getProperty(PROP_ENTITY_FIGHTING_STATE, 0)));
    }

    [Fact]
    public void A_hedge_stands_before_the_gun_and_leaves_the_tank_its_way()
    {
        const int Hedge = 303;
        const float Gun = 45;
        var (moss, _) = Meet(RoomGameRule.enRoomGameRule_Team, Moss, Rusty);
        var ahead = moss.Body()!.Rotation;
        moss.setProperty(PROP_ENTITY_GUN_ROTATION, Gun);
        moss.AddBuff(Hedge);
        Pass(0.2f);
        var hedge = RoomBodies.GunOf(moss)!.GetBelow<BoxCollider>()!.Object;
        Assert.Equal(ahead, moss.Body()!.Rotation);
        Assert.Equal(1, Vector3.Dot(Vector3.Normalize(hedge.Position - moss.BodyPosition()), Geometry.Ahead(Gun)), 0.01f);
    }

    [Fact]
    public void A_better_hedge_outlasts_the_one_that_stood_there_before()
    {
        const int Hedge = 303, Better = 317;
        var (moss, _) = Meet(RoomGameRule.enRoomGameRule_Team, Moss, Rusty);
        moss.AddBuff(Hedge);
        Pass(3);
        moss.AddBuff(Better);
        Pass(3);
        Assert.Equal((true, 3), Shield());
        Pass(3);
        Assert.Equal((false, 0), Shield());

        (bool Stands, int Hits) Shield() => (RoomBodies.GunOf(moss)!.GetBelow<BoxCollider>().Exists(), moss.getProperty(PROP_ENTITY_SHIELD_DMGCNT, 0));
    }

    [Fact]
    public void A_hedge_goes_with_the_little_turret_that_stood_behind_it()
    {
        const int Hedge = 303, Turret = 72;
        var (moss, _) = Meet(RoomGameRule.enRoomGameRule_Team, Moss, Rusty);
        var place = new FastPropset2();
        place.setFloat(EffectPropDef.PROP_EFFECT_XPOS, moss.BodyPosition().X + 2);
        place.setFloat(EffectPropDef.PROP_EFFECT_ZPOS, moss.BodyPosition().Z);
        var turret = Global.getEntityFromHandle(Room.createNPCEx(Turret, place, moss.getProperty(PROP_ENTITY_SIDE, -1), "", "", null))!;
        var stood = turret.BodyPosition();
        turret.AddBuff(Hedge);
        Pass(0.2f);
        Assert.False(IsFree());
        Room.removeNpcInternal(turret.getHandle(), null);
        Assert.True(IsFree());

        bool IsFree() => RoomQueries.isPositionValidEx(stood, 2, 1, Layers.Mask(Layers.ColFaceShield));
    }

    [Fact]
    public void Candlewicks_wax_burns_hotter_after_twenty_seconds_until_he_is_beaten()
    {
        const int DropOfWax = 1593;
        var (candle, _) = Meet(RoomGameRule.enRoomGameRule_Team, Candlewick, Rusty);
        var first = candle.Skills!.getCurCommonSkillID();
        Pass(15);
        Assert.Equal(DropOfWax, candle.Skills!.getCurCommonSkillID());
        candle.setProperty(PROP_ENTITY_HP, 0);
        candle.SetEvent(EntityEventDef.EVENT_ENTITY_DEATH, new EventArgs_Death());
        Pass(0.2f);
        Assert.Equal(first, candle.Skills!.getCurCommonSkillID());
    }

    [Fact]
    public void Where_all_shoot_one_shell_Candlewick_does_too()
    {
        var (candle, other) = Meet(RoomGameRule.enRoomGameRule_StarFight, Candlewick, Rusty);
        Pass(22);
        Assert.Equal(other.Skills!.getCurCommonSkillID(), candle.Skills!.getCurCommonSkillID());
    }

    /// <summary>The first and the second one are enemies, the third one is with the first. Nobody thinks, and all can be hurt.</summary>
    private (IEntity First, IEntity Second) Meet(RoomGameRule rule, params int[] heroes)
    {
        Start(rule, heroes);
        StopMinds();
        Pass(7);
        return (PlayerOf("ROBOT 1"), PlayerOf("ROBOT 2"));
    }

    private void Lay(int thing, IEntity under, IEntity? owner = null)
    {
        var place = new FastPropset2();
        place.setFloat(EffectPropDef.PROP_EFFECT_XPOS, under.BodyPosition().X);
        place.setFloat(EffectPropDef.PROP_EFFECT_ZPOS, under.BodyPosition().Z);
        place.setObject(EffectPropDef.PROP_EFFECT_ENTITY, owner?.getHandle());
        Room.createSceneEntity(thing, place);
    }

    private List<IEntity> Things(int id) =>
        [.. Room.Things.m_sceneEntityList.Select(Global.getEntityFromHandle).OfType<IEntity>().Where(thing => thing.getProperty(PROP_ENTITY_BASEID, 0) == id)];
}
