using Pimm.Room.Framework;
using static Pimm.Room.Framework.EntityPropDef;

namespace Pimm.Room.Skills.Effects;

/// <summary>What the target learns from the thing that it has picked up.</summary>
internal sealed class SkillEffect_AddLootExp() : SkillEffect(EffectDef.en_SkillEffect_AddLootExp, "添加拾取经验")
{
    protected override bool Parse(string[] cell, FastPropset2 ctx) => true;

    protected override bool Run(FastPropset2 ctx)
    {
        if (Target(ctx) is not { } target || Giver(ctx) is not { } giver)
        {
            return false;
        }

        if (Global.getComponent<IGameFactory>(ComponentConstDef.COMPNAME_GameFactory)
            ?.getSceneEntityDesc(giver.getProperty(PROP_ENTITY_BASEID, 0)) is { } thing)
        {
            target.addExp(thing.iLootExp);
        }

        return true;
    }
}
