using Pimm.Room.Framework;
using Pimm.Shared.Protocol;
using static Pimm.Room.Framework.EffectPropDef;
using static Pimm.Room.Framework.EntityPropDef;

namespace Pimm.Room.Skills.Effects;

/// <summary>An achievement for whoever was beaten like this.</summary>
internal sealed class SkillEffect_AddArchive() : SkillEffect(EffectDef.en_SkillEffect_AddArchive, "击杀增加成就")
{
    protected override bool Parse(string[] cell, FastPropset2 ctx)
    {
        if (cell is not [_, var kind])
        {
            return false;
        }

        ctx.setInt(PROP_EFFECT_Kill_AddArchvie, SkillCells.Int(kind));
        return true;
    }

    protected override bool Run(FastPropset2 ctx)
    {
        var kind = ctx.getInt(PROP_EFFECT_Kill_AddArchvie, 0);
        if (kind == 0)
        {
            return true;
        }

        if (Target(ctx) is not { } target)
        {
            return false;
        }

        if (target.getProperty(PROP_ENTITY_TYPE, 0) != (int)EntityType.enEntityType_Tank || target.getProperty(PROP_ENTITY_HP, 0) >= 1)
        {
            return true;
        }

        target.Battle()?.notifyBeKilled(target.getProperty(PROP_ENTITY_USERUUID, ""), (ArchiveType)kind);
        return target.Battle() is not null;
    }
}
