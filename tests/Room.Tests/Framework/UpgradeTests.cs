using Pimm.Room.Framework;
using static Pimm.Room.Framework.EntityPropDef;

namespace Pimm.Room.Tests.Framework;

public sealed class UpgradeTests : RoomTest
{
    [Fact]
    public void A_tank_takes_an_upgrade_as_often_as_its_limit_allows()
    {
        Load(
            ("PropUpgrade", "mID,mValue,mTipClickID\n1,MAXHP增加值#100,2\n2,MAXHP增加值#0,9\n3,MAXHP增加值#0,9"),
            ("PropertyUpgrade", "mTankID,mPropertyCol\n7,1#1#2#1#3#1"));
        var (tank, upgrades) = Create(7);

        upgrades.chooseAddPropUpgrade(1);
        Assert.Equal(0, tank.getProperty(PROP_ENTITY_MAXHPADDV, 0));

        upgrades.addPropUpgrade(5);
        for (var i = 0; i < 4; i++)
        {
            upgrades.chooseAddPropUpgrade(1);
        }

        Assert.Equal(200, tank.getProperty(PROP_ENTITY_MAXHPADDV, 0));
    }

    /// <summary>Who is frail gets more of each, and would hand a guard as much.</summary>
    [Fact]
    public void The_next_hero_has_as_many_upgrades_of_his_own()
    {
        Load(
            ("PropUpgrade", "mID,mValue,mTipClickID\n1,MAXHP增加值#500,2\n2,Speed#10,2\n3,MAXHP增加值#100,2\n4,暴击等级增加值#1,2\n5,闪避等级增加值#1,2"),
            ("PropertyUpgrade", "mTankID,mPropertyCol\n7,1#1#2#1\n8,3#1#4#1#5#1"),
            ("AILevelUp", "mAITankID,mPropertySelectList\n8,5#4#3"));
        var (_, frail) = Create(7);
        frail.addPropUpgrade(4);
        Array.ForEach([1, 2, 1], frail.chooseAddPropUpgrade);
        Assert.NotEmpty(frail.Offer);

        var (guard, next) = Create(8);
        next.TakeOver(frail);
        Assert.Equal(
            (200, 0, 1),
            (guard.getProperty(PROP_ENTITY_MAXHPADDV, 0), guard.getProperty(PROP_ENTITY_SPEED_ADDP, 0), guard.getProperty(PROP_ENTITY_DODGE_ADDV, 0)));
        Assert.Equal((4, true), (next.Offers, next.Offer.Order().SequenceEqual([4, 5])));
    }

    private static (IEntity Tank, MiscSystem Upgrades) Create(int id)
    {
        var tank = Global.getCompomentObjectManager().createObject("Actor")!;
        tank.setProperty(PROP_ENTITY_BASEID, id);
        var upgrades = (MiscSystem)tank.querySubsystem(ComponentIdDef.IID_IMiscSystem)!;
        upgrades.create(tank, null);
        return (tank, upgrades);
    }
}
