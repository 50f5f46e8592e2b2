using Pimm.Room.Framework;
using static Pimm.Room.Framework.EffectPropDef;
using static Pimm.Room.Skills.SkillCells;

namespace Pimm.Room.Skills.Effects;

/// <summary>Gives a property a value; or, where the cell names a second property of the giver, adds a share of that.</summary>
internal sealed class SkillEffect_SetProperty() : SkillEffect(EffectDef.en_SkillEffect_SetProperty, "设置Int属性", "设置Float属性", "属性改变")
{
    private const int Whole = 10000;

    protected override bool Parse(string[] cell, FastPropset2 ctx)
    {
        switch (cell)
        {
            case ["设置Int属性", _, var value]:
                ctx.setInt(PROP_EFFECT_SETIVALUE, Int(value));
                break;
            case ["设置Float属性", _, var value]:
                ctx.setInt(PROP_EFFECT_ISFLOAT, 1);
                ctx.setFloat(PROP_EFFECT_SETFVALUE, Float(value));
                break;
            case ["属性改变", _, var value, var share]:
                ctx.setInt(PROP_EFFECT_SETIVALUE, Int(value));
                ctx.setInt(PROP_EFFECT_DEPEND_PROP, KnownProperty(share));
                break;
            default:
                return false;
        }

        ctx.setInt(PROP_EFFECT_SETPROPID, KnownProperty(cell[1]));
        return true;
    }

    protected override bool Run(FastPropset2 ctx)
    {
        if (Target(ctx) is not { } target)
        {
            return false;
        }

        var property = ctx.getInt(PROP_EFFECT_SETPROPID, 0);
        var value = ctx.getInt(PROP_EFFECT_SETIVALUE, 0);
        if (ctx.getInt(PROP_EFFECT_ISFLOAT, 0) == 1)
        {
            target.setProperty(property, ctx.getFloat(PROP_EFFECT_SETFVALUE, 0));
        }
        else if (ctx.getInt(PROP_EFFECT_DEPEND_PROP, 0) is var share && share < 1)
        {
            target.setProperty(property, value);
        }
        else if (Master(ctx) is { } master)
        {
            // Kept for the end: by then the giver may be worth more, or gone.
            var bonus = (int)((long)value * master.getProperty(share, 0) / Whole);
            target.changeProperty(PropCalc.FlatBonusOf(property), bonus);
            ctx.setInt(PROP_EFFECT_ADDIVALUE, ctx.getInt(PROP_EFFECT_ADDIVALUE, 0) + bonus);
        }

        return true;
    }

    protected override bool Undo(FastPropset2 ctx)
    {
        if (Target(ctx) is not { } target)
        {
            return false;
        }

        var property = ctx.getInt(PROP_EFFECT_SETPROPID, 0);
        if (ctx.getInt(PROP_EFFECT_ISFLOAT, 0) == 1)
        {
            target.setProperty(property, 0f);
        }
        else if (ctx.getInt(PROP_EFFECT_DEPEND_PROP, 0) >= 1)
        {
            target.changeProperty(PropCalc.FlatBonusOf(property), -ctx.getInt(PROP_EFFECT_ADDIVALUE, 0));
        }
        else
        {
            target.setProperty(property, 0);
        }

        return true;
    }
}
