using Pimm.Room.Framework;
using static Pimm.Room.Framework.EffectPropDef;

namespace Pimm.Room.Skills.Effects;

/// <summary>A skill to be used once. Whoever has two already loses the older one.</summary>
internal sealed class SkillEffect_AddTmpSkill() : SkillEffect(EffectDef.en_SkillEffect_AddTmpSkill, "添加临时技能")
{
    protected override bool Parse(string[] cell, FastPropset2 ctx)
    {
        if (cell is not [_, var skill])
        {
            return false;
        }

        ctx.setInt(PROP_EFFECT_TMPSKILL, SkillCells.Int(skill));
        return true;
    }

    protected override bool Run(FastPropset2 ctx)
    {
        if (Target(ctx)?.Skills is not { } skills)
        {
            return true;
        }

        var skill = ctx.getInt(PROP_EFFECT_TMPSKILL, 0);
        if (skills.getTmpSkillList() is [not 0 and var first, var second])
        {
            if (second == 0)
            {
                skills.setTempSkill(1, skill);
                return true;
            }

            skills.setTempSkill(1, first);
        }

        skills.setTempSkill(0, skill);
        return true;
    }
}
