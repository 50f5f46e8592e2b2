using Pimm.Core.Events;
using Pimm.Room.Framework;
using Pimm.Shared.Protocol;
using static Pimm.Room.Framework.EntityPropDef;

namespace Pimm.Room.Skills.Effects;

/// <summary>Removes whoever has done this: a mine that has gone off, an NPC that blows itself up.</summary>
internal sealed class SkillEffect_RemoveGiver() : SkillEffect(EffectDef.en_SkillEffect_DelGiver, "删除Giver", "删除GiverNPC")
{
    protected override bool Parse(string[] cell, FastPropset2 ctx) => true;

    protected override bool Run(FastPropset2 ctx)
    {
        if (Giver(ctx) is not { } giver || giver.Battle() is not { } game)
        {
            return false;
        }

        if (giver.getProperty(PROP_ENTITY_TYPE, 0) == (int)EntityType.enEntityType_Npc)
        {
            var death = Spare<EventArgs_Death>.Take();
            (death.hKiller, death.iSkillID) = (giver.getHandle(), 0);
            giver.SetEvent(EntityEventDef.EVENT_ENTITY_DEATH, death);
            Spare<EventArgs_Death>.Return(death);
        }
        else
        {
            game.removeSceneEntity(giver.getHandle(), null);
        }

        return true;
    }
}
