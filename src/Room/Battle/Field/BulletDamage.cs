using Pimm.Core.Events;
using Pimm.Room.Framework;
using Pimm.Shared.Protocol;
using static Pimm.Room.Framework.EffectPropDef;
using static Pimm.Room.Framework.EntityPropDef;

namespace Pimm.Room.Battle.Field;

/// <summary>What a shell does to the tank that it hits.</summary>
internal sealed class BulletDamage(TankGame game)
{
    private const double Whole = 10000;

    // How clients show a loss of HP.
    private const int ByGrades = 15;
    private const int ForcedKnock = 17;
    private const int Dodged = 18;
    private const int Knock = 19;

    private readonly Dictionary<string, FastPropset2?> _effects = [];

    /// <param name="master">Who has fired it; null when that one has gone.</param>
    public void Apply(IEntity bullet, IEntity target, IEntity? master)
    {
        if (target.getProperty(PROP_ENTITY_HP, 0) < 1)
        {
            return;
        }

        RunEffect(bullet.getProperty(PROP_ENTITY_BULLET_EFFECT, ""), target, master);
        if (!target.Exists() || target.getProperty(PROP_ENTITY_HP, 0) < 1)
        {
            return;
        }

        var (mustKnock, damage) = (bullet.getProperty(PROP_ENTITY_MUST_KNOCK, 0) != 0, DamageOf(bullet, target, master));
        var args = Spare<EventArgs_BeDamage>.Take();
        (args.hGiver, args.iDamageValue) = (bullet.getHandle(), damage);
        target.SetEvent(EntityEventDef.EVENT_ENTITY_PREBEDAMAGE, args);
        damage = args.iDamageValue;

        var extra = game.getCritDamage(target.getHandle(), master?.getHandle(), 0, ref damage, out var reason);
        var hp = Math.Max(0, target.getProperty(PROP_ENTITY_HP, 0) - extra - damage);
        target.setPropertyEx(PROP_ENTITY_HP, hp, reason switch
        {
            enDamageType.enDamageType_Dodge => Dodged,
            _ when mustKnock => ForcedKnock,
            enDamageType.enDamageType_Knock => Knock,
            _ => extra > 0 ? ByGrades : 0,
        });

        args.hGiver = bullet.getHandle();
        target.SetEvent(EntityEventDef.EVENT_ENTITY_BEDAMAGE, args);
        Spare<EventArgs_BeDamage>.Return(args);

        if (target.getProperty(PROP_ENTITY_INVINCIBLE, 0) == 0 && bullet.getProperty(PROP_ENTITY_ANGER_SKILL_BULLET_ADD, 0) is > 0 and var anger)
        {
            game.addAnger(master?.getHandle(), anger);
        }

        if (hp < 1)
        {
            Kill(target, master);
        }
        else
        {
            game.EnterOrLeaveFightingState(target.getHandle(), true);
        }
    }

    private static int DamageOf(IEntity bullet, IEntity target, IEntity? master)
    {
        var damage = master?.getProperty(bullet.getProperty(PROP_ENTITY_BIGSKILL, 0) != 0 ? PROP_ENTITY_SUPER_BASE : PROP_ENTITY_BULLET_DAMAGE, 0) ?? 0;
        if (bullet.getProperty(PROP_ENTITY_DAMAGEADDPROPID, 0) is not 0 and var more)
        {
            damage += master?.getProperty(more, 0) ?? 0;
        }

        damage = bullet.getProperty(PROP_ENTITY_MUST_KNOCK, 0) != 0 ? damage * 2 : damage;
        return Math.Max((int)((1 - target.getProperty(PROP_ENTITY_DOGEDAMAGE_PERCENT, 0) / Whole) * damage), 1);
    }

    private void RunEffect(string cell, IEntity target, IEntity? master)
    {
        if (cell.Length == 0 || Global.getComponent<IEffectFactory>(ComponentConstDef.COMPNAME_EffectFactory) is not { } effects)
        {
            return;
        }

        if (!_effects.TryGetValue(cell, out var parsed))
        {
            var read = new FastPropset2();
            _effects.Add(cell, parsed = effects.parseEffect(cell, read) ? read : null);
        }

        if (parsed is not null)
        {
            var context = Spare<FastPropset2>.Take();
            context.CopyFrom(parsed);
            context.setObject(PROP_EFFECT_ENTITY, target.getHandle());
            context.setObject(PROP_EFFECT_GIVER, master?.getHandle());
            effects.doEffect(context);
            Spare<FastPropset2>.Return(context);
        }
    }

    private void Kill(IEntity target, IEntity? master)
    {
        if (master is not null && (enNPCType)target.getProperty(PROP_ENTITY_NPC_TYPE, 0) is enNPCType.emNPCTypeCrystal or enNPCType.emNPCTypeTurret
            && CounterOfBuildings is > 0 and var counter)
        {
            master.changeProperty(counter, 1);
        }

        var args = Spare<EventArgs_Death>.Take();
        (args.hKiller, args.iSkillID) = (master?.getHandle(), 0);
        target.SetEvent(EntityEventDef.EVENT_ENTITY_DEATH, args);
        Spare<EventArgs_Death>.Return(args);
    }

    private int CounterOfBuildings => (RoomGameRule)game.m_iGameRule switch
    {
        RoomGameRule.enRoomGameRule_Commander => PROP_ENTITY_NUMBERICALRANK_ENDESTROYBUILDINGCOUNTINCOMMANDER,
        RoomGameRule.enRoomGameRule_DIYChampionship => PROP_ENTITY_NUMBERICALRANK_ENDESTROYBUILDINGCOUNTINDIYCHAMPIONSHIP,
        RoomGameRule.enRoomGameRule_Defense => PROP_ENTITY_NUMBERICALRANK_ENDESTROYBUILDINGCOUNTINDEFENSE,
        _ => 0,
    };
}
