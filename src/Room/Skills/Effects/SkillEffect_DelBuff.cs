using Pimm.Room.Buffs;
using Pimm.Room.Framework;
using static Pimm.Room.Framework.EffectPropDef;

namespace Pimm.Room.Skills.Effects;

internal sealed class SkillEffect_DelBuff() : SkillEffect(EffectDef.en_SkillEffect_DelBuff, "删除状态")
{
    protected override bool Parse(string[] cell, FastPropset2 ctx)
    {
        if (cell is not [_, var buff])
        {
            return false;
        }

        ctx.setInt(PROP_EFFECT_BUFFID, SkillCells.Int(buff));
        return true;
    }

    protected override bool Run(FastPropset2 ctx)
    {
        var target = Target(ctx);
        target?.Buffs?.delBuffByID(ctx.getInt(PROP_EFFECT_BUFFID, 0));
        return target is not null;
    }
}
