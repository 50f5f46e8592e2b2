using Pimm.Core.Events;
using Pimm.Room.Framework;
using Pimm.Shared.Protocol;
using static Pimm.Room.Framework.EffectPropDef;
using static Pimm.Room.Framework.EntityPropDef;
using static Pimm.Room.Skills.SkillCells;

namespace Pimm.Room.Skills.Effects;

/// <summary>Gives HP back, up to what a tank can have. Buildings and the dead get none.</summary>
internal sealed class SkillEffect_Cure() : SkillEffect(EffectDef.en_SkillEffect_Cure, "治疗", "治疗2", "万分比治疗", "纯万分比治疗")
{
    private const double Whole = 10000;

    // As a key of contexts.
    private const int PROP_EFFECT_CURE_PROP = 97;

    protected override bool Parse(string[] cell, FastPropset2 ctx)
    {
        switch (cell)
        {
            case ["治疗", var amount]:
                ctx.setInt(PROP_EFFECT_CURE, Global.AdvanceAtoi(amount));
                return true;

            case ["治疗", var amount, var cooldown, var frames, .. var rest] when rest.Length <= 1:
                ctx.setInt(PROP_EFFECT_CURE, Global.AdvanceAtoi(amount));
                SetCooldown(ctx, cooldown, Global.AdvanceAtoi(frames));
                if (rest is [var more])
                {
                    ctx.setInt(PROP_EFFECT_ZILIAO_ADDPROP, KnownProperty(more));
                }

                return true;

            case ["治疗2", var amount, .. var rest, var factor] when rest.Length is 0 or 2 or 3:
                ctx.setInt(PROP_EFFECT_CURE, Int(amount));
                ctx.setInt(PROP_EFFECT_DEPEND_PROP, KnownProperty(factor));
                if (rest.Length > 0)
                {
                    SetCooldown(ctx, rest[0], Int(rest[1]));
                }

                if (rest is [_, _, var addition])
                {
                    ctx.setInt(PROP_EFFECT_ZILIAO_ADDPROP, KnownProperty(addition));
                }

                return true;

            case ["万分比治疗", var share, var cooldown, var frames]:
                ctx.setInt(PROP_EFFECT_CURE_PERCENT, Global.AdvanceAtoi(share));
                SetCooldown(ctx, cooldown, Global.AdvanceAtoi(frames));
                return true;

            case ["纯万分比治疗", var share]:
                ctx.setInt(PROP_EFFECT_CURE_PERCENT, Global.AdvanceAtoi(share));
                ctx.setInt(PROP_EFFECT_ONLY_CURE_PERCENT, 1);
                return true;

            default:
                return false;
        }
    }

    protected override bool Run(FastPropset2 ctx)
    {
        if (Target(ctx) is not { } target || IsBuilding((enNPCType)target.getProperty(PROP_ENTITY_NPC_TYPE, 0)) || target.Battle() is not { } game)
        {
            return false;
        }

        var cooldown = ctx.getInt(PROP_EFFECT_CURE_PROP, 0);
        var (hp, most) = (target.getProperty(PROP_ENTITY_HP, 0), target.getProperty(PROP_ENTITY_MAXHP, 0));
        if (hp <= 0 || IsCoolingDown(target, cooldown, ctx.getInt(PROP_EFFECT_CURE_CDFRAME, 0), game))
        {
            return true;
        }

        if (Master(ctx) is not { } master)
        {
            return false;
        }

        var args = Spare<EventArgs_BeCure>.Take();
        args.iAddHpVal = CureOf(ctx, master, most);
        args.iNowHpVal = Math.Min(most, hp + args.iAddHpVal);
        args.hGiver = ctx.getObject(PROP_EFFECT_GIVER) as HEntity;
        target.setProperty(PROP_ENTITY_HP, args.iNowHpVal);
        StartCoolingDown(target, cooldown, game);
        target.SetEvent(EntityEventDef.EVENT_ENTITY_BECURE, args);
        Spare<EventArgs_BeCure>.Return(args);
        return true;
    }

    private static int CureOf(FastPropset2 ctx, IEntity master, int most)
    {
        var cure = ctx.getInt(PROP_EFFECT_CURE, 0);
        if (master.getProperty(PROP_ENTITY_ISBOSS, 0) == 1)
        {
            cure = (int)(cure * SkillEffect_Damage.BossFactor(ctx, master));
        }

        cure += ctx.getInt(PROP_EFFECT_ZILIAO_ADDPROP, 0) is >= 1 and var more ? master.getProperty(more, 0) : 0;
        cure += ctx.getInt(PROP_EFFECT_ONLY_CURE_PERCENT, 0) == 0 ? SkillEffect_Damage.ByLevel(master) : 0;
        cure += (int)((double)ctx.getInt(PROP_EFFECT_CURE_PERCENT, 0) * most / Whole);
        return ctx.getInt(PROP_EFFECT_DEPEND_PROP, 0) is >= 1 and var factor ? (int)((long)cure * master.getProperty(factor, 0) / 100) : cure;
    }

    private static void SetCooldown(FastPropset2 ctx, string property, int frames)
    {
        ctx.setInt(PROP_EFFECT_CURE_PROP, KnownProperty(property));
        ctx.setInt(PROP_EFFECT_CURE_CDFRAME, frames);
    }

    private static bool IsBuilding(enNPCType type) => type is enNPCType.emNPCTypeTurret or enNPCType.emNPCTypeCrystal
        or enNPCType.emNPCResourceBuilding or enNPCType.emNPCSupportBuilding or enNPCType.emNPCDecorationBuilding or enNPCType.emNPCBattleBuilding;
}
