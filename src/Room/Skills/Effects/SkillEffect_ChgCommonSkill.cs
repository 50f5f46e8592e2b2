using Pimm.Room.Framework;
using static Pimm.Room.Framework.EffectPropDef;
using static Pimm.Room.Framework.EntityPropDef;
using static Pimm.Room.Skills.SkillCells;

namespace Pimm.Room.Skills.Effects;

/// <summary>Another attack, for as long as a buff lasts.</summary>
internal sealed class SkillEffect_ChgCommonSkill() : SkillEffect(EffectDef.en_SkillEffect_ChgCommonSkill, "修改普攻技能")
{
    protected override bool Parse(string[] cell, FastPropset2 ctx)
    {
        if (cell.Length is not (2 or 3))
        {
            return false;
        }

        ctx.setInt(PROP_EFFECT_CHG_COMMONSKILL_NEW, Int(cell[1]));
        ctx.setInt(PROP_EFFECT_ENTITY_ID_LAST_CHANGESKILL, cell.Length == 3 ? Int(cell[2]) : 0);
        return true;
    }

    protected override bool Run(FastPropset2 ctx)
    {
        if (Target(ctx) is { Skills: { } skills } target)
        {
            target.setProperty(PROP_ENTITY_ID_LAST_CHANGESKILL, ctx.getInt(PROP_EFFECT_ENTITY_ID_LAST_CHANGESKILL, 0));
            skills.replaceCommonSkill(ctx.getInt(PROP_EFFECT_CHG_COMMONSKILL_NEW, 0));
        }

        return true;
    }

    protected override bool Undo(FastPropset2 ctx)
    {
        if (Target(ctx) is { Skills: { } skills } target)
        {
            skills.restoreCommonSkill();
            target.setProperty(PROP_ENTITY_ID_LAST_CHANGESKILL, 0);
        }

        return true;
    }
}
