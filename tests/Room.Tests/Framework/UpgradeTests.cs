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
        var tank = Global.getCompomentObjectManager().createObject("Actor")!;
        tank.setProperty(PROP_ENTITY_BASEID, 7);
        tank.setProperty(PROP_ENTITY_LEVEL, 5);
        var upgrades = (MiscSystem)tank.querySubsystem(ComponentIdDef.IID_IMiscSystem)!;
        upgrades.create(tank, null);

        upgrades.chooseAddPropUpgrade(1);
        Assert.Equal(0, tank.getProperty(PROP_ENTITY_MAXHPADDV, 0));

        upgrades.addPropUpgrade(5);
        for (var i = 0; i < 4; i++)
        {
            upgrades.chooseAddPropUpgrade(1);
        }

        Assert.Equal(200, tank.getProperty(PROP_ENTITY_MAXHPADDV, 0));
    }
}
