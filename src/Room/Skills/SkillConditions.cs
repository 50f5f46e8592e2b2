using Pimm.Room.Framework;
using static Pimm.Room.Framework.EffectPropDef;
using static Pimm.Room.Framework.EntityPropDef;
using static Pimm.Room.Skills.SkillCells;

namespace Pimm.Room.Skills;

/// <summary>What must be so for a cast.</summary>
internal abstract record SkillCondition_Base
{
    public abstract bool checkCondition(IEntity master, FastPropset2 ctx);

    public static SkillCondition_Base? parseCondition(string[] cell) => cell switch
    {
        ["需要物品", var item] => new SkillCondition_ItemCount(Int(item)),
        ["需要空间", var radius, var halfHeight] => new SkillCondition_NotInBrick(Float(radius), Float(halfHeight)),
        ["需要子弹", ..] => new SkillCondition_Bullet(),
        ["需要怒气", var anger] => new SkillCondition_Anger(Int(anger)),
        _ => null,
    };
}

internal sealed record SkillCondition_Anger(int m_iAnger) : SkillCondition_Base
{
    public override bool checkCondition(IEntity master, FastPropset2 ctx) => master.getProperty(PROP_ENTITY_ANGER, 0) >= m_iAnger;
}

internal sealed record SkillCondition_Bullet : SkillCondition_Base
{
    public override bool checkCondition(IEntity master, FastPropset2 ctx) => master.getProperty(PROP_ENTITY_BULLETCOUNT, 0) > 0;
}

internal sealed record SkillCondition_ItemCount(int m_iItemID) : SkillCondition_Base
{
    public override bool checkCondition(IEntity master, FastPropset2 ctx) => master.Skills?.getItemCount(m_iItemID) > 0;
}

/// <summary>The aim must be near enough. Height counts too.</summary>
internal sealed record SkillCondition_Distance(float m_fDistance) : SkillCondition_Base
{
    private const float Tolerance = 0.2f;

    public override bool checkCondition(IEntity master, FastPropset2 ctx) =>
        Vector3.Distance(master.BodyPosition(), new Vector3(ctx.getFloat(PROP_EFFECT_XPOS, 0), 0, ctx.getFloat(PROP_EFFECT_ZPOS, 0)))
            <= m_fDistance + Tolerance;
}

/// <summary>There must be room where the skill aims. Near by is good enough, and then the skill aims there.</summary>
internal sealed record SkillCondition_NotInBrick(float m_radius, float m_halfHeight) : SkillCondition_Base
{
    private const int Tries = 5;
    private const float Step = 0.5f;

    private static readonly int Bricks = Layers.Mask(Layers.ColBrick);

    public override bool checkCondition(IEntity master, FastPropset2 ctx)
    {
        if (master.Battle() is not { } game)
        {
            return false;
        }

        var aim = new Vector3(ctx.getFloat(PROP_EFFECT_XPOS, 0), master.BodyPosition().Y, ctx.getFloat(PROP_EFFECT_ZPOS, 0));
        if (HasRoom(aim))
        {
            return true;
        }

        for (var i = 1; i <= Tries; i++)
        {
            if (HasRoom(aim + new Vector3(i * Step, 0, 0)))
            {
                ctx.setFloat(PROP_EFFECT_XPOS, aim.X + i * Step);
                return true;
            }
        }

        for (var i = 1; i <= Tries; i++)
        {
            if (HasRoom(aim + new Vector3(0, 0, i * Step)))
            {
                ctx.setFloat(PROP_EFFECT_ZPOS, aim.Z + i * Step);
                return true;
            }
        }

        return false;

        bool HasRoom(Vector3 place) => game.isPositionValid(place, m_radius, m_halfHeight, Bricks);
    }
}
