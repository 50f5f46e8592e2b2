using Pimm.Room.Framework;
using static Pimm.Room.Framework.EffectPropDef;

namespace Pimm.Room.Skills.Effects;

/// <summary>Uses up one of the items that the giver has packed.</summary>
internal sealed class SkillEffect_RemoveItem() : SkillEffect(EffectDef.en_SkillEffect_RemoveItem, "删除Giver物品")
{
    protected override bool Parse(string[] cell, FastPropset2 ctx)
    {
        if (cell is not [_, var item])
        {
            return false;
        }

        ctx.setInt(PROP_EFFECT_REMOVE_GIVER_ITEM, 1);
        ctx.setInt(PROP_EFFECT_REMOVE_ITEM_ID, SkillCells.Int(item));
        return true;
    }

    protected override bool Run(FastPropset2 ctx)
    {
        if ((ctx.getInt(PROP_EFFECT_REMOVE_GIVER_ITEM, 0) == 1 ? Giver(ctx) : Target(ctx))?.Skills is not { } skills)
        {
            return false;
        }

        skills.decItemCount(ctx.getInt(PROP_EFFECT_REMOVE_ITEM_ID, 0));
        return true;
    }
}
