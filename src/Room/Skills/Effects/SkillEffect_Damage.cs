using Pimm.Core.Events;
using Pimm.Room.Framework;
using Pimm.Shared.Protocol;
using static Pimm.Room.Framework.EffectPropDef;
using static Pimm.Room.Framework.EntityPropDef;
using static Pimm.Room.Skills.SkillCells;

namespace Pimm.Room.Skills.Effects;

/// <summary>Takes HP, and tells of a death.</summary>
internal sealed class SkillEffect_Damage() : SkillEffect(EffectDef.en_SkillEffect_Damage, "伤害", "自身伤害", "地面伤害", "伤害万分比", "物理伤害", "魔法伤害")
{
    private const double Whole = 10000;

    protected override bool Parse(string[] cell, FastPropset2 ctx)
    {
        if (cell[0] == "伤害万分比")
        {
            if (cell is not [_, var share])
            {
                return false;
            }

            ctx.setInt(PROP_EFFECT_DAMAGE_IS_PRECENT, 1);
            ctx.setInt(PROP_EFFECT_DAMAGE_PRECENT, Global.AdvanceAtoi(share));
            return true;
        }

        switch (cell)
        {
            case [_, _]:
                break;
            case [_, _, var more]:
                ctx.setInt(PROP_EFFECT_ADD_PROP, KnownProperty(more));
                break;
            case [_, _, var cooldown, var frames, .. var rest] when rest.Length <= 1:
                ctx.setInt(PROP_EFFECT_DAMAGE_CDPROP, KnownProperty(cooldown));
                ctx.setInt(PROP_EFFECT_DAMAGE_CDFRAME, Global.AdvanceAtoi(frames));
                if (rest is [var addition])
                {
                    ctx.setInt(PROP_EFFECT_ADD_PROP, KnownProperty(addition));
                }

                break;
            default:
                return false;
        }

        ctx.setInt(PROP_EFFECT_DAMAGE, Global.AdvanceAtoi(cell[1]));
        switch (cell[0])
        {
            case "自身伤害":
                ctx.setInt(PROP_EFFECT_SELF_DAMAGE, 1);
                break;
            case "地面伤害":
                ctx.setInt(PROP_EFFECT_GROUND_DAMAGE, 1);
                break;
            case "物理伤害":
                ctx.setInt(PROP_EFFECT_TYPE_DAMAGE, (int)emDamageType.em_Damage_physical);
                break;
            case "魔法伤害":
                ctx.setInt(PROP_EFFECT_TYPE_DAMAGE, (int)emDamageType.em_Damage_magic);
                break;
        }

        return true;
    }

    protected override bool Run(FastPropset2 ctx)
    {
        if (Target(ctx) is not { } target || Giver(ctx) is not { } giver || target.Battle() is not { } game)
        {
            return false;
        }

        game.EnterOrLeaveFightingState(target.getHandle(), true);
        var cooldown = ctx.getInt(PROP_EFFECT_DAMAGE_CDPROP, 0);
        var hp = target.getProperty(PROP_ENTITY_HP, 0);
        if (hp <= 0 || target.getProperty(PROP_ENTITY_INVINCIBLE, 0) != 0
            || IsCoolingDown(target, cooldown, ctx.getInt(PROP_EFFECT_DAMAGE_CDFRAME, 0), game)
            || (ctx.getInt(PROP_EFFECT_GROUND_DAMAGE, 0) == 1 && target.getProperty(PROP_ENTITY_NPC_TYPE, 0) == (int)enNPCType.emNPCAirArmy))
        {
            return true;
        }

        var damage = Reduced(target, DamageOf(ctx, hp, giver));
        var extra = game.getCritDamage(target.getHandle(), giver.getHandle(), ctx.getInt(PROP_EFFECT_TYPE_DAMAGE, 0), ref damage, out var reason);
        var args = Spare<EventArgs_BeDamage>.Take();
        (args.hGiver, args.iDamageValue) = (giver.getHandle(), damage);
        target.SetEvent(EntityEventDef.EVENT_ENTITY_PREBEDAMAGE, args);

        // A shield that has taken all of it lets nothing through.
        extra = damage > 0 && args.iDamageValue == 0 ? 0 : extra;
        var left = Math.Max(0, hp - extra - args.iDamageValue);
        target.setPropertyEx(PROP_ENTITY_HP, left, (int)Shown(ctx, reason, extra));
        target.SetEvent(EntityEventDef.EVENT_ENTITY_BEDAMAGE, args);
        Spare<EventArgs_BeDamage>.Return(args);

        StartCoolingDown(target, cooldown, game);
        if (left == 0)
        {
            Count(target, giver, (RoomGameRule)game.m_iGameRule);
            var death = Spare<EventArgs_Death>.Take();
            (death.hKiller, death.iSkillID) = (giver.getHandle(), ctx.getInt(PROP_EFFECT_SKILLID, 0));
            target.SetEvent(EntityEventDef.EVENT_ENTITY_DEATH, death);
            Spare<EventArgs_Death>.Return(death);
        }

        return true;
    }

    private static int DamageOf(FastPropset2 ctx, int hp, IEntity giver)
    {
        if (ctx.getInt(PROP_EFFECT_DAMAGE_IS_PRECENT, 0) != 0)
        {
            return (int)(hp * (ctx.getInt(PROP_EFFECT_DAMAGE_PRECENT, 0) / Whole));
        }

        var damage = ctx.getInt(PROP_EFFECT_DAMAGE, 0);
        if (giver.getProperty(PROP_ENTITY_ISBOSS, 0) == 1)
        {
            damage = (int)(damage * BossFactor(ctx, giver));
        }

        if (Global.getTopMasterIEntity(giver.getHandle()) is { } master)
        {
            damage = (int)(damage * (master.getProperty(PROP_ENTITY_SKILL_DAMAGE_ADD, 0) / (float)Whole + 1));
            damage += ctx.getInt(PROP_EFFECT_ADD_PROP, 0) is >= 1 and var more ? master.getProperty(more, 0) : 0;
            damage += ByLevel(master);
        }

        return damage;
    }

    /// <summary>What a boss's attacks and cures are worth.</summary>
    public static float BossFactor(FastPropset2 ctx, IEntity boss) =>
        boss.getProperty(ctx.getInt(PROP_EFFECT_BIGSKILL, 0) != 0 ? PROP_ENTITY_ADVANCE_RATIO_BIG_ATT : PROP_ENTITY_ADVANCE_RATIO_COMMOM_ATT, 1f);

    public static int ByLevel(IEntity master) => master.getProperty(PROP_ENTITY_DAMAGE_PARAM, 0) * (master.getProperty(PROP_ENTITY_LEVEL, 0) - 1);

    private static int Reduced(IEntity target, int damage) => Math.Max((int)(damage * (1 - target.getProperty(PROP_ENTITY_DOGEDAMAGE_PERCENT, 0) / Whole)), 1);

    private static enClientAtt Shown(FastPropset2 ctx, enDamageType reason, int extra) => reason switch
    {
        enDamageType.enDamageType_Dodge => enClientAtt.enClientAtt_HP_Damage_Dodge,
        enDamageType.enDamageType_Knock => enClientAtt.enClientAtt_HP_Damage_KNOCK,
        _ when ctx.getInt(PROP_EFFECT_SELF_DAMAGE, 0) != 0 => enClientAtt.enClientAtt_HP_Damage_Self,
        _ => extra >= 1 ? enClientAtt.enClientAtt_HP_Damage_Crit : enClientAtt.enClientAtt_Begin,
    };

    private static void Count(IEntity target, IEntity giver, RoomGameRule rule)
    {
        var isBuilding = (enNPCType)target.getProperty(PROP_ENTITY_NPC_TYPE, 0) is enNPCType.emNPCTypeTurret or enNPCType.emNPCTypeCrystal;
        var counter = rule switch
        {
            RoomGameRule.enRoomGameRule_Defense when isBuilding => PROP_ENTITY_NUMBERICALRANK_ENDESTROYBUILDINGCOUNTINDEFENSE,
            RoomGameRule.enRoomGameRule_DIYChampionship when isBuilding => PROP_ENTITY_NUMBERICALRANK_ENDESTROYBUILDINGCOUNTINDIYCHAMPIONSHIP,
            RoomGameRule.enRoomGameRule_Commander when !isBuilding => PROP_ENTITY_NUMBERICALRANK_ENDESTROYBUILDINGCOUNTINCOMMANDER,
            _ => 0,
        };
        if (counter > 0)
        {
            giver.setProperty(counter, giver.getProperty(counter, 0) + 1);
        }
    }
}
