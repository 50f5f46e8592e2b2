using Pimm.Room.Framework;
using static Pimm.Room.Framework.EntityPropDef;

namespace Pimm.Room.Skills.Effects;

/// <summary>The target has picked up the giver.</summary>
internal sealed class SkillEffect_RecordLoot() : SkillEffect(EffectDef.en_SkillEffect_RecordLoot, "拾取物品")
{
    protected override bool Parse(string[] cell, FastPropset2 ctx) => true;

    protected override bool Run(FastPropset2 ctx)
    {
        if (Target(ctx) is not { } target || Giver(ctx) is not { } giver || target.Battle() is not { } game)
        {
            return false;
        }

        game.recordLoot(target.getHandle(), giver.getProperty(PROP_ENTITY_BASEID, 0));
        return true;
    }

    protected override bool Undo(FastPropset2 ctx) => true;
}
