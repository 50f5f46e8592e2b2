using Pimm.Room.Battle;
using Pimm.Room.Framework;
using static Pimm.Room.Framework.EntityPropDef;

namespace Pimm.Room.Tests.Battle;

public class DamageRulesTests : RoomTest
{
    private const int Physical = 1;
    private const int Magic = 2;

    [Theory]
    [InlineData(Physical, 100, 50, 170)]
    [InlineData(Physical, 100, 300, 10)]
    [InlineData(Magic, 100, 50, 0)]
    [InlineData(0, 100, 300, 100)]
    public void Armour_takes_off_what_it_can(int type, int damage, int armour, int expected)
    {
        var (attacker, victim) = (Tank(), Tank());
        Set(attacker, (PROP_ENTITY_ATTACK_PHYSICAL, 200), (PROP_ENTITY_PENETRATE_PHYSICAL, 10));
        Set(victim, (PROP_ENTITY_DEFENSE_PHYSICAL, armour));
        Assert.Equal(0, new DamageRules().getCritDamage(victim.getHandle(), attacker.getHandle(), type, ref damage, out var reason));
        Assert.Equal((expected, enDamageType.enDamageType_Normal), (damage, reason));
    }

    [Theory]
    [InlineData(20000, 0, 0, enDamageType.enDamageType_Dodge)]
    [InlineData(0, 20000, 150, enDamageType.enDamageType_Knock)]
    public void Some_miss_and_some_knock(int dodge, int knock, int expected, enDamageType expectedReason)
    {
        var (attacker, victim, damage) = (Tank(), Tank(), 100);
        Set(attacker, (PROP_ENTITY_KNOCK, knock));
        Set(victim, (PROP_ENTITY_DODGE, dodge));
        new DamageRules().getCritDamage(victim.getHandle(), attacker.getHandle(), 0, ref damage, out var reason);
        Assert.Equal((expected, expectedReason), (damage, reason));
    }

    private static void Set(IEntity entity, params (int Key, int Value)[] values)
    {
        foreach (var (key, value) in values)
        {
            entity.getPropertySet().setInt(key, value);
        }
    }

    private static IEntity Tank() =>
        Global.getComponent<IEntityFactory>(ComponentConstDef.COMPNAME_EntityFactory)!.createObject(ComponentConstDef.CLASSNAME_Npc)!;
}
