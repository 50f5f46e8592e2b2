using Pimm.Room.Framework;
using static Pimm.Room.Framework.EffectPropDef;
using static Pimm.Room.Skills.SkillCells;

namespace Pimm.Room.Skills.Effects;

/// <summary>Adds to a property, for as long as a buff lasts. Some cells add as often as the buff lies there, one adds once a run.</summary>
internal sealed class SkillEffect_AddProperty() : SkillEffect(EffectDef.en_SkillEffect_AddProperty, "修改Int属性", "修改Float属性", "增加Int属性")
{
    public override bool IsOfLayers => true;

    protected override bool Parse(string[] cell, FastPropset2 ctx)
    {
        if (cell is not [var word, var property, var amount])
        {
            return false;
        }

        ctx.setInt(PROP_EFFECT_ADDPROPID, KnownProperty(property));
        ctx.setInt(PROP_EFFECT_ADD_ONCE, word == "增加Int属性" ? 1 : 0);
        if (word == "修改Float属性")
        {
            ctx.setInt(PROP_EFFECT_ISFLOAT, 1);
            ctx.setFloat(PROP_EFFECT_ADDFVALUE, Float(amount));
        }
        else
        {
            ctx.setInt(PROP_EFFECT_ADDIVALUE, Int(amount));
        }

        return true;
    }

    // What adds once a run has run as often as the buff lies there, when it comes to undoing.
    protected override bool Undo(FastPropset2 ctx) =>
        Change(ctx, -(ctx.getInt(PROP_EFFECT_ADD_ONCE, 0) == 1 ? Math.Max(ctx.getInt(PROP_EFFECT_OVERLAP, 0), 1) : ctx.getInt(PROP_EFFECT_OVERLAP, 0)));

    protected override bool Run(FastPropset2 ctx) => Change(ctx, ctx.getInt(PROP_EFFECT_ADD_ONCE, 0) == 1 ? 1 : ctx.getInt(PROP_EFFECT_OVERLAP, 0));

    private static bool Change(FastPropset2 ctx, int times)
    {
        if (Target(ctx) is not { } target)
        {
            return false;
        }

        var property = ctx.getInt(PROP_EFFECT_ADDPROPID, 0);
        if (ctx.getInt(PROP_EFFECT_ISFLOAT, 0) == 1)
        {
            target.setProperty(property, target.getProperty(property, 0f) + ctx.getFloat(PROP_EFFECT_ADDFVALUE, 0) * times);
        }
        else
        {
            target.setProperty(property, target.getProperty(property, 0) + ctx.getInt(PROP_EFFECT_ADDIVALUE, 0) * times);
        }

        return true;
    }
}
