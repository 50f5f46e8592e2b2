using Pimm.Room.Framework;
using static Pimm.Room.Framework.EffectPropDef;

namespace Pimm.Room.Skills.Effects;

/// <summary>A jump to the aim, or a dash towards it.</summary>
internal sealed class SkillEffect_Tanslocation() : SkillEffect(EffectDef.en_SkillEffect_Tanslocation, "抛物线位移至目标区域", "目标方向直线位移")
{
    private const int Jump = 1;
    private const int Dash = 2;

    protected override bool Parse(string[] cell, FastPropset2 ctx)
    {
        switch (cell)
        {
            case ["抛物线位移至目标区域"]:
                ctx.setInt(PROP_EFFECT_TRANSLOCATION_TYPE, Jump);
                return true;

            case ["目标方向直线位移", var distance]:
                ctx.setInt(PROP_EFFECT_TRANSLOCATION_TYPE, Dash);
                ctx.setFloat(PROP_EFFECT_TRANSLOCATION_DISLIMIT, SkillCells.Float(distance));
                return true;

            default:
                return false;
        }
    }

    protected override bool Run(FastPropset2 ctx)
    {
        if (Target(ctx) is not { } target || target.Battle() is not { } game)
        {
            return false;
        }

        game.doTranslocation(target.getHandle(), ctx);
        return true;
    }
}
