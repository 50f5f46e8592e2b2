using Pimm.Core.Events;
using Pimm.Room.Framework;
using static Pimm.Room.Framework.EntityPropDef;

namespace Pimm.Room.Tests.Framework;

public sealed class EntityTests : RoomTest
{
    private readonly IEntity _tank;

    public EntityTests() => _tank = Global.getCompomentObjectManager().createObject("Npc")!;

    [Fact]
    public void Lost_hp_becomes_anger_once()
    {
        _tank.setProperty(PROP_ENTITY_MAXHP, 1000);
        foreach (var (hp, anger) in new[] { (1000, 0), (700, 30), (800, 30), (650, 35) })
        {
            _tank.setProperty(PROP_ENTITY_HP, hp);
            Assert.Equal((hp, anger), (_tank.getProperty(PROP_ENTITY_HP, 0), _tank.getProperty(PROP_ENTITY_ANGER, 0)));
        }

        _tank.setProperty(PROP_ENTITY_HP, 0);
        Assert.InRange(_tank.getProperty(PROP_ENTITY_ANGER, 0), 100, 109);
    }

    [Fact]
    public void Every_int_write_is_told_but_only_changed_floats()
    {
        var heard = new List<string>();
        EventNotify listener = (id, args) =>
        {
            var change = (EventArgs_FightPropChange)args!;
            Assert.Same(_tank.getHandle(), change.hEntity);
            heard.Add($"{id}: {change.iPropID} " + (change.iType == PropType.Int
                ? $"{change.iOldValue}>{change.iValue}"
                : $"{change.fOldValue:0.0}>{change.fValue:0.0}"));
        };
        _tank.SubscribeEvent(EntityEventDef.EVENT_ENTITY_FIGHTPROPCHG, listener);
        GlobalEventManager.GetInstance().SubscribeEvent(EntityEventDef.EVENT_ENTITY_FIGHTPROPCHG_CLIENT, listener);

        _tank.setPropertyEx(PROP_ENTITY_HP, 500, nDamageType: 17);
        _tank.setProperty(PROP_ENTITY_HP, 500);
        _tank.setProperty(PROP_ENTITY_RADIUS, 0.5f);
        _tank.setProperty(PROP_ENTITY_RADIUS, 0.5f);
        _tank.setProperty(PROP_ENTITY_LAST_TIMESTAMP, 3f);

        Assert.Equal(
        [
            "279: 4 499>500", "296: 17 499>500", "279: 4 500>500", "296: 4 500>500", "279: 125 0.0>0.5", "296: 125 0.0>0.5",
        ], heard);
        Assert.Equal(3, _tank.getProperty(PROP_ENTITY_LAST_TIMESTAMP, 0f));
    }

    [Fact]
    public void Handles_are_numbered_as_they_are_mentioned()
    {
        var other = Global.getCompomentObjectManager().createObject("Bullet")!;
        Assert.Equal([1, 2, 1, 0], new[] { other, _tank, other, null }.Select(entity => Global.HEntityToInt(entity?.getHandle())));
        Assert.Same(_tank.getHandle(), Global.IntToHEntity(2));
        Assert.Null(Global.IntToHEntity(0) ?? Global.IntToHEntity(3));

        other.setObjectProperty(PROP_ENTITY_MASTER, _tank.getHandle());
        Assert.Same(_tank, Global.getTopMasterIEntity(other.getHandle()));
        _tank.Object.Destroy();
        Assert.Null(Global.getEntityFromHandle(_tank.getHandle()));
        Assert.Same(other, Global.getTopMasterIEntity(other.getHandle()));
    }

    [Fact]
    public void A_bullet_flies_again_as_another_one()
    {
        var factory = Global.getComponent<IEntityFactory>("EntityFactory")!;
        var bullet = factory.createObject("Bullet")!;
        var first = bullet.getHandle();
        bullet.setProperty(PROP_ENTITY_HP, 5);
        bullet.m_side = 1;
        bullet.SubscribeEvent(EntityEventDef.EVENT_ENTITY_MOVE, (_, _) => Assert.Fail("This was another bullet"));
        bullet.Release();
        bullet.Release();

        var again = factory.createObject("Bullet")!;
        Assert.Same(bullet, again);
        Assert.NotSame(bullet, factory.createObject("Bullet"));
        Assert.Null(Global.getEntityFromHandle(first));
        Assert.Same(again, Global.getEntityFromHandle(again.getHandle()));
        Assert.Equal((0, IEntity.UnknownSide), (again.getProperty(PROP_ENTITY_HP, 0), again.m_side));
        again.SetEvent<EventArgs_Move>(EntityEventDef.EVENT_ENTITY_MOVE);
    }
}
