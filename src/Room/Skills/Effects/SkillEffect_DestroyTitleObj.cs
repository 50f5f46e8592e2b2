using Pimm.Room.Framework;
using static Pimm.Room.Framework.EffectPropDef;
using static Pimm.Room.Skills.SkillCells;

namespace Pimm.Room.Skills.Effects;

/// <summary>Breaks bricks and grass around the aim, or around the giver.</summary>
internal sealed class SkillEffect_DestroyTitleObj() : SkillEffect(EffectDef.en_SkillEffect_DestroyTitleObj, "摧毁建筑")
{
    protected override bool Parse(string[] cell, FastPropset2 ctx)
    {
        if (cell.Length is 2 or 3)
        {
            ctx.setFloat(PROP_EFFECT_DESTROYTILEOBJ_RADIUS, Float(cell[1]));
            ctx.setInt(PROP_EFFECT_DESTROYTILEOBJ_TYPE, cell.Length == 3 ? Int(cell[2]) : 0);
        }

        return true;
    }

    protected override bool Run(FastPropset2 ctx)
    {
        if (Giver(ctx) is not { } giver || giver.Battle() is not { } game)
        {
            return false;
        }

        var centre = ctx.getInt(PROP_EFFECT_DESTROYTILEOBJ_TYPE, 0) == 1
            ? giver.BodyPosition()
            : new Vector3(ctx.getFloat(PROP_EFFECT_XPOS, 0), ctx.getFloat(PROP_EFFECT_YPOS, 0), ctx.getFloat(PROP_EFFECT_ZPOS, 0));
        return game.destroyTileObj(giver.getHandle(), null, ctx.getFloat(PROP_EFFECT_DESTROYTILEOBJ_RADIUS, 0), centre);
    }
}
