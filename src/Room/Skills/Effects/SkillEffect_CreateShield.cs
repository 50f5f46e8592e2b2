using Pimm.Room.Buffs;
using Pimm.Room.Framework;
using Pimm.Shared.Protocol;
using static Pimm.Room.Framework.EffectPropDef;
using static Pimm.Room.Framework.EntityPropDef;
using static Pimm.Room.Skills.SkillCells;

namespace Pimm.Room.Skills.Effects;

/// <summary>Mounts something on a tank: a shield, a flame, or a shape that feels whom the tank touches.</summary>
internal sealed class SkillEffect_CreateShield() : SkillEffect(EffectDef.en_SkillEffect_Shield, "举盾", "移动触发器", "喷火普攻")
{
    private const float ShieldThickness = 0.1f;
    private const int Box = 2;

    protected override bool Parse(string[] cell, FastPropset2 ctx)
    {
        switch (cell)
        {
            case ["举盾", var offset, var width, var hits, .. var rest]:
                ctx.setFloat(PROP_EFFECT_SHIELD_OFFSET, Float(offset));
                ctx.setFloat(PROP_EFFECT_SHIELD_WIDTH, Float(width));
                ctx.setInt(PROP_EFFECT_SHIELD_DMGCOUNT, Int(hits));
                ctx.setInt(PROP_EFFECT_ADD_DMGCOUNT_PROPID, rest is [var more] ? Property(more) : 0);
                return true;

            case ["移动触发器", .. var shape, var radius] when shape.Length <= 1:
                ctx.setInt(PROP_EFFECT_IS_MOVEABLE_TRIGGER, 1);
                ctx.setFloat(PROP_EFFECT_MOVEABLE_TRIGGER_RADIUS, Float(radius));
                ctx.setInt(PROP_EFFECT_MOVEABLE_TRIGGER_SHAPE, shape is [var number] ? Int(number) : 0);
                return true;

            case ["喷火普攻", var width, var length]:
                ctx.setInt(PROP_EFFECT_IS_DAMAGESHAPE, 1);
                ctx.setInt(PROP_EFFECT_COL_MASK, Layers.ColNormalSkill);
                ctx.setFloat(PROP_EFFECT_SHAPE_BOX_WIDTH, Float(width));
                ctx.setFloat(PROP_EFFECT_SHAPE_BOX_LENGTH, Float(length));
                return true;

            default:
                return false;
        }
    }

    protected override bool Run(FastPropset2 ctx)
    {
        if (Target(ctx) is not { } target || target.Battle() is not { } game)
        {
            return false;
        }

        var hTarget = target.getHandle();
        if (ctx.getInt(PROP_EFFECT_IS_MOVEABLE_TRIGGER, 0) == 1)
        {
            var (radius, shape) = (ctx.getFloat(PROP_EFFECT_MOVEABLE_TRIGGER_RADIUS, 0), ctx.getInt(PROP_EFFECT_MOVEABLE_TRIGGER_SHAPE, 0));
            if (shape < Box)
            {
                game.attachCapsuleShape(hTarget, radius, Layers.ColMoveableTrigger);
            }
            else if (shape == Box)
            {
                game.attachBoxShape(hTarget, new BoxShape { x = 2 * radius, y = 4, z = 2 * radius }, Vector3.Zero, Layers.ColMoveableTrigger);
            }

            game.setMoveableOverlap(hTarget, Layers.Mask(Layers.ColMoveableTrigger));
            return true;
        }

        if (IsFlame(ctx))
        {
            // As long as the hero's own shots. A shell that all have makes no flame longer.
            var shots = game.Players.HaveOneShell ? 0 : target.getProperty(PROP_ENTITY_BULLET_DISLIMIT, 0f);
            var length = Math.Max(ctx.getFloat(PROP_EFFECT_SHAPE_BOX_LENGTH, 0), shots);
            Mount(length, ctx.getFloat(PROP_EFFECT_SHAPE_BOX_WIDTH, 0), length * 0.5f + 0.5f);
            game.setMoveableOverlap(hTarget, Layers.Mask(LayerOf(ctx)));
        }
        else
        {
            var more = ctx.getInt(PROP_EFFECT_ADD_DMGCOUNT_PROPID, 0) is > 0 and var property ? target.getProperty(property, 0) : 0;
            Mount(ShieldThickness, ctx.getFloat(PROP_EFFECT_SHIELD_WIDTH, 0), ctx.getFloat(PROP_EFFECT_SHIELD_OFFSET, 0));
            target.setProperty(PROP_ENTITY_SHIELD_DMGCNT, ctx.getInt(PROP_EFFECT_SHIELD_DMGCOUNT, 0) + more);
        }

        return true;

        void Mount(float length, float width, float offset) =>
            game.attachBoxShapeToGun(hTarget, new BoxShape { x = length, y = 2, z = width }, new Vector3(offset, 0, 0), LayerOf(ctx));
    }

    protected override bool Undo(FastPropset2 ctx)
    {
        if (Target(ctx) is not { } target || target.Battle() is not { } game)
        {
            return false;
        }

        if (ctx.getInt(PROP_EFFECT_IS_MOVEABLE_TRIGGER, 0) == 1)
        {
            game.detachShape(target.getHandle(), Layers.Mask(Layers.ColMoveableTrigger));
            StopFeeling();
            return true;
        }

        // A better hedge, say, that has come since. It took the place of this one.
        if (target.Buffs?.HasLasting(other => IsOnGun(other) && LayerOf(other) == LayerOf(ctx)) == true)
        {
            return true;
        }

        game.detachGunShape(target.getHandle(), LayerOf(ctx));
        if (IsFlame(ctx))
        {
            StopFeeling();
        }
        else
        {
            target.setProperty(PROP_ENTITY_SHIELD_DMGCNT, 0);
        }

        return true;

        // A tank that feels whom it touches is driven on in a dash.
        void StopFeeling()
        {
            game.removeMoveableOverlap(target.getHandle());
            game.Forced.EndDash(target);
        }
    }

    private static bool IsOnGun(FastPropset2 ctx) =>
        ctx.getInt(PROP_EFFECT_TYPE, 0) == (int)EffectDef.en_SkillEffect_Shield && ctx.getInt(PROP_EFFECT_IS_MOVEABLE_TRIGGER, 0) != 1;

    private static bool IsFlame(FastPropset2 ctx) => ctx.getInt(PROP_EFFECT_IS_DAMAGESHAPE, 0) == 1;

    private static int LayerOf(FastPropset2 ctx) => IsFlame(ctx) ? ctx.getInt(PROP_EFFECT_COL_MASK, 0) : Layers.ColFaceShield;
}
