using Pimm.Room.Framework;
using static Pimm.Room.Framework.EntityPropDef;

namespace Pimm.Room.Tests.Framework;

public sealed class ActorCreationTests : RoomTest
{
    [Fact]
    public void A_tank_gets_its_values_from_the_tables()
    {
        Load(
            ("Tank", """
                mID,mHp,mAttackDamage,mSpeed,mSpeedCeiling,mHitArea,mInitBullet,mBulletCeiling,mTankDefaultShellID,mGunPoint,mAttackFilter,mLifeUp,mTendency,mPower,mAgile,mIntelligence,mPowerUp,mAgileUp,mIntelligenceUp,mAdvancedUp,mQuilty,mArmor,mLifeUp2
                7,1000,50,3,4,6,12,10,5,0.8#0.2,1#4#33,20#30#40,1,10,2,4,0,0,0,0#0#0,1,8,5
                """),
            ("TankShell", "mID,mProperty\n5,MAXHP增加万分比#1000#nobody knows this#7#odd"));
        var tank = Create(new GameTankData { iTankID = 7, iHealthLv = 3, iCommonAttackLv = 2 }, context =>
        {
            context.intPropList[PROP_ENTITY_SIDE] = 1;
            context.intPropList[PROP_ENTITY_LEVEL] = 9;
            context.objectPropList[PROP_ENTITY_MASTER] = context;
        });

        // 1000 and 20 + 30 + 40 * strength more, a tenth on top, and the bonus of the level.
        const int MaxHp = (int)((1000 + 20 + 30 + 400) * 1.1f) + 5;
        Assert.Equal((MaxHp, MaxHp), (Int(tank, PROP_ENTITY_MAXHP), Int(tank, PROP_ENTITY_HP)));
        Assert.Equal((3f, 6f), (tank.getProperty(PROP_ENTITY_MAXSPEED, 0f), tank.getProperty(PROP_ENTITY_BULLET_DISLIMIT, 0f)));
        Assert.Equal((0.8f, 0.2f), (tank.getProperty(PROP_ENTITY_GUN_X, 0f), tank.getProperty(PROP_ENTITY_GUN_Y, 0f)));
        Assert.Equal((0x12, 5), (Int(tank, PROP_ENTITY_ATTACKNPC_VALUE), Int(tank, PROP_ENTITY_BULLET_BASEID)));
        Assert.Equal((50, 10), (Int(tank, PROP_ENTITY_BULLET_DAMAGE), Int(tank, PROP_ENTITY_BULLETCOUNT)));
        Assert.Equal((10, 10), (Int(tank, PROP_ENTITY_STR), Int(tank, PROP_ENTITY_DEFENSE_PHYSICAL)));
        Assert.Equal((1, 2, 1), (Int(tank, PROP_ENTITY_SIDE), Int(tank, PROP_ENTITY_LEVEL), Int(tank, PROP_ENTITY_ACTOR_CREATEFINISH)));
        Assert.NotNull(tank.getObjectProperty(PROP_ENTITY_MASTER));
        Assert.Same(tank.getHandle(), Global.getComponent<IEntityFactory>("EntityFactory")!.getHandleFromUUID("me"));
        Assert.Empty(Faults);
    }

    [Theory]
    [InlineData(7, true, "2#1.5#3", 2000, 90, 1)]
    [InlineData(7, true, "2#1.5", 1000, 60, 1)]
    [InlineData(7, false, "2#1.5#3", 1000, 60, 0)]
    [InlineData(10, false, "2#1.5#3", 3000, 120, 0)]
    public void Bosses_and_commanders_fight_with_values_of_their_own(int rule, bool isBoss, string factors, int hp, int damage, int boss)
    {
        Load(
            ("Tank", $"mID,mHp,mAttackDamage,mTankDefaultSkinID,mBossUpCoefficient,mCommanderUpCoefficient\n7,1000,100,9,{factors},3#2#1"),
            ("TankSkin", "mID,mAttackSkillID\n9,5"),
            ("Skill", "mID,mBulletDamage\n5,-40"));
        var tank = Create(new GameTankData { iTankID = 7 }, context => (context.iGameRule, context.playerRecord.bBoss) = (rule, isBoss));
        Assert.Equal((hp, damage, boss), (Int(tank, PROP_ENTITY_MAXHP), Int(tank, PROP_ENTITY_BULLET_DAMAGE), Int(tank, PROP_ENTITY_ISBOSS)));
    }

    [Fact]
    public void A_tank_that_no_table_knows_has_only_its_name()
    {
        var tank = Create(new GameTankData { iTankID = 987_654 });
        Assert.Equal(("me", 0), (tank.getProperty(PROP_ENTITY_USERUUID, ""), Int(tank, PROP_ENTITY_ACTOR_CREATEFINISH)));
        Assert.Null(Global.getComponent<IEntityFactory>("EntityFactory")!.getHandleFromUUID("me"));
    }

    [Fact]
    public void Fight_values_follow_what_they_are_made_of()
    {
        Load(("Tank", "mID,mHp,mSpeed,mSpeedCeiling\n7,1000,5,8"));
        var tank = Create(new GameTankData { iTankID = 7 });

        tank.setProperty(PROP_ENTITY_HP, 800);
        tank.changeProperty(PROP_ENTITY_MAXHPADDV, 200);
        Assert.Equal((1200, 1000), (Int(tank, PROP_ENTITY_MAXHP), Int(tank, PROP_ENTITY_HP)));
        tank.changeProperty(PROP_ENTITY_MAXHPADDV, -200);
        Assert.Equal((1000, 1000), (Int(tank, PROP_ENTITY_MAXHP), Int(tank, PROP_ENTITY_HP)));

        tank.changeProperty(PROP_ENTITY_SPEED_ADDV, 1);
        tank.setProperty(PROP_ENTITY_SPEED_ADDP, 2000);
        Assert.Equal(7, tank.getProperty(PROP_ENTITY_MAXSPEED, 0f));
        tank.setProperty(PROP_ENTITY_SPEED_ADDP, 9000);
        Assert.Equal(8, tank.getProperty(PROP_ENTITY_MAXSPEED, 0f));

        tank.setProperty(PROP_ENTITY_COMMONATT_PARAM, 20);
        tank.setProperty(PROP_ENTITY_COMMONATT_ADP, 5000);
        tank.setProperty(PROP_ENTITY_COMMONATT_BASE, 100);
        Assert.Equal(70, Int(tank, PROP_ENTITY_COMMONATT_ADD));
    }

    private static int Int(IEntity entity, int key) => entity.getProperty(key, 0);

    private static IEntity Create(GameTankData tank, Action<ActorCreateCtx>? fill = null)
    {
        var context = new ActorCreateCtx { strUserUUID = "me", playerRecord = new GamePlayerRecord { strUUID = "me", useTank = tank } };
        fill?.Invoke(context);
        return Global.getComponent<IEntityFactory>("EntityFactory")!.createActor(context)!;
    }
}
