using Pimm.Room.Framework;

namespace Pimm.Room.Skills.Effects;

/// <summary>One point of energy for cards, whatever the cell says.</summary>
internal sealed class SkillEffect_Energy() : SkillEffect(EffectDef.en_SkillEffect_Energy, "能量增加值")
{
    protected override bool Parse(string[] cell, FastPropset2 ctx) => cell is [_, var amount] && SkillCells.Int(amount) is var _;

    protected override bool Run(FastPropset2 ctx)
    {
        if (Target(ctx) is not { } target || target.Battle() is not { } game)
        {
            return false;
        }

        game.addEnergy(target.getHandle(), 1);
        return true;
    }
}
