using Pimm.Room.Framework;
using Pimm.Shared.Protocol;
using static Pimm.Room.Framework.EffectPropDef;
using static Pimm.Room.Framework.EntityPropDef;
using static Pimm.Room.Skills.SkillCells;

namespace Pimm.Room.Skills.Effects;

/// <summary>Anger for big skills.</summary>
internal sealed class SkillEffect_Anger() : SkillEffect(EffectDef.en_SkillEffect_Anger, "怒气增加值")
{
    /// <summary>The amount, as a key of contexts.</summary>
    private const int Amount = PROP_ENTITY_ANGER_SKILL_BULLET_ADD;

    protected override bool Parse(string[] cell, FastPropset2 ctx)
    {
        if (cell is [_, _, var cooldown, var frames])
        {
            ctx.setInt(PROP_EFFECT_DAMAGE_CDPROP, KnownProperty(cooldown));
            ctx.setInt(PROP_EFFECT_DAMAGE_CDFRAME, Global.AdvanceAtoi(frames));
        }
        else if (cell.Length != 2)
        {
            return false;
        }

        ctx.setInt(Amount, Int(cell[1]));
        return true;
    }

    protected override bool Run(FastPropset2 ctx)
    {
        if (Master(ctx) is not { } master || Target(ctx) is not { } target)
        {
            return false;
        }

        if ((EntityType)target.getProperty(PROP_ENTITY_TYPE, 0) is EntityType.enEntityType_Tile_Grass or EntityType.enEntityType_Tile_Brick
            || target.getProperty(PROP_ENTITY_INVINCIBLE, 0) != 0)
        {
            return true;
        }

        if (master.Battle() is not { } game)
        {
            return false;
        }

        var cooldown = ctx.getInt(PROP_EFFECT_DAMAGE_CDPROP, 0);
        if (!IsCoolingDown(target, cooldown, ctx.getInt(PROP_EFFECT_DAMAGE_CDFRAME, 0), game))
        {
            StartCoolingDown(target, cooldown, game);
            game.addAnger(target.getHandle(), ctx.getInt(Amount, 0));
        }

        return true;
    }
}
