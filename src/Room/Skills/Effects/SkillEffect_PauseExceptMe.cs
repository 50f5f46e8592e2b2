using Pimm.Room.Framework;
using static Pimm.Room.Framework.EffectPropDef;
using static Pimm.Room.Framework.EntityPropDef;

namespace Pimm.Room.Skills.Effects;

/// <summary>Lets everything stand still but the giver. Not for robots, whose players would only wait.</summary>
internal sealed class SkillEffect_PauseExceptMe() : SkillEffect(EffectDef.en_SkillEffect_PauseExceptMe, "时间暂停")
{
    protected override bool Parse(string[] cell, FastPropset2 ctx) => cell.Length == 1;

    protected override bool Run(FastPropset2 ctx)
    {
        if (Giver(ctx) is not { } giver || giver.Battle() is not { } game || game.isRobotPlayer(giver.getProperty(PROP_ENTITY_SIDE, -1)))
        {
            return false;
        }

        game.StartSkillPause(giver.getHandle(), ctx.getInt(PROP_EFFECT_SKILL_TIME, 1) * 0.001f);
        return true;
    }
}
