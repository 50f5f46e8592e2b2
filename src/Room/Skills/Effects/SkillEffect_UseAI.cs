using Pimm.Room.Framework;
using static Pimm.Room.Framework.EffectPropDef;

namespace Pimm.Room.Skills.Effects;

/// <summary>Gives the target a mind.</summary>
internal sealed class SkillEffect_UseAI() : SkillEffect(EffectDef.en_SkillEffect_UseAI, "使用AI")
{
    protected override bool Parse(string[] cell, FastPropset2 ctx)
    {
        if (cell is [_, var tree])
        {
            ctx.setString(PROP_EFFECT_AI, tree);
        }

        return true;
    }

    protected override bool Run(FastPropset2 ctx)
    {
        if (Target(ctx) is not { } target || target.Battle() is not { } game)
        {
            return false;
        }

        game.doUseAI(target.getHandle(), ctx.getString(PROP_EFFECT_AI, ""));
        return true;
    }
}
