using Pimm.Room.Framework;
using static Pimm.Room.Framework.EffectPropDef;
using static Pimm.Room.Skills.SkillCells;

namespace Pimm.Room.Skills.Effects;

/// <summary>Lets the giver fire: a shell, a fan of them, or another skill.</summary>
internal sealed class SkillEffect_ShotGun() : SkillEffect(EffectDef.en_SkillEffect_ShotGun, "散弹", "射击", "技能射击")
{
    protected override bool Parse(string[] cell, FastPropset2 ctx)
    {
        switch (cell)
        {
            case ["射击", var more]:
                ctx.setInt(PROP_EFFECT_SHOOT_BULLET, 1);
                ctx.setInt(PROP_EFFECT_SHOOT_DAMAGEADDPOPID, KnownProperty(more));
                return true;

            case ["射击", _, var more, ..]:
                ctx.setInt(PROP_EFFECT_SHOOT_BULLET, 1);
                ctx.setInt(PROP_EFFECT_SHOOT_DAMAGEADDPOPID, KnownProperty(more));
                ctx.setString(PROP_EFFECT_SHOOT_EFFECT, string.Join('#', cell[1..]));
                return true;

            case ["散弹", var shell, .. var count, var more] when count.Length <= 1:
                ctx.setInt(PROP_EFFECT_SHOOT_BULLET_ID, Int(shell));
                ctx.setInt(PROP_EFFECT_SHOOT_BULLET_COUNT, count is [var number] ? Int(number) : 3);
                ctx.setInt(PROP_EFFECT_SHOOT_DAMAGEADDPOPID, KnownProperty(more));
                return true;

            case ["技能射击", var shell, var more]:
                ctx.setInt(PROP_EFFECT_SHOOT_BULLET, 1);
                ctx.setInt(PROP_EFFECT_SHOOT_BULLET_ID, Int(shell));
                ctx.setInt(PROP_EFFECT_SHOOT_DAMAGEADDPOPID, KnownProperty(more));
                return true;

            case ["技能射击", var skill]:
                ctx.setInt(PROP_EFFECT_SKILLID, Int(skill));
                ctx.setInt(PROP_EFFECT_SHOOT_SKILL, Int(skill));
                return true;

            default:
                return cell[0] != "技能射击";
        }
    }

    protected override bool Run(FastPropset2 ctx)
    {
        if (Giver(ctx) is not { } giver || giver.Battle() is not { } game)
        {
            return false;
        }

        // To the room a skill in the context is one to be cast. Whoever fires shells by a skill would cast it again and again.
        ctx.setInt(PROP_EFFECT_SKILLID, ctx.getInt(PROP_EFFECT_SHOOT_SKILL, 0));
        if (ctx.getInt(PROP_EFFECT_SHOOT_BULLET, 0) == 1)
        {
            game.shootBullet(giver.getHandle(), ctx);
        }
        else
        {
            game.shootShotGun(giver.getHandle(), ctx);
        }

        return true;
    }
}
