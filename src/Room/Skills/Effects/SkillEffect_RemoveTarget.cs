using Pimm.Room.Framework;
using static Pimm.Room.Framework.EntityPropDef;

namespace Pimm.Room.Skills.Effects;

/// <summary>Clears mines away.</summary>
internal sealed class SkillEffect_RemoveTarget() : SkillEffect(EffectDef.en_SkillEffect_DelTarget, "删除Target")
{
    protected override bool Parse(string[] cell, FastPropset2 ctx) => true;

    protected override bool Run(FastPropset2 ctx)
    {
        if (Target(ctx) is not { } target || target.Battle() is not { } game)
        {
            return false;
        }

        game.removeSceneEntity(target.getHandle(), null);
        Giver(ctx)?.changeProperty(PROP_ENTITY_CLEARMINECOUNT, 1);
        return true;
    }
}
