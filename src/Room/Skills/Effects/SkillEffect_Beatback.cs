using Pimm.Room.Framework;
using static Pimm.Room.Framework.EffectPropDef;
using static Pimm.Room.Framework.EntityPropDef;

namespace Pimm.Room.Skills.Effects;

/// <summary>Knocks enemies back.</summary>
internal sealed class SkillEffect_Beatback() : SkillEffect(EffectDef.en_SkillEffect_Beatback, "击退")
{
    protected override bool Parse(string[] cell, FastPropset2 ctx)
    {
        if (cell is not [_, var distance])
        {
            return false;
        }

        ctx.setFloat(PROP_EFFECT_BEATBACK, SkillCells.Float(distance));
        return true;
    }

    protected override bool Run(FastPropset2 ctx)
    {
        if (Giver(ctx) is not { } giver || Target(ctx) is not { } target || target.Battle() is not { } game)
        {
            return false;
        }

        if (target.getProperty(PROP_ENTITY_HP, 0) > 0 && ctx.getFloat(PROP_EFFECT_BEATBACK, 0) is > 0 and var distance)
        {
            game.doPlayerBeatback(target.getHandle(), giver.getHandle(), distance);
        }

        return true;
    }
}
