using Pimm.Room.Framework;
using static Pimm.Room.Framework.EffectPropDef;
using static Pimm.Room.Framework.EntityPropDef;
using static Pimm.Room.Skills.SkillCells;

namespace Pimm.Room.Skills;

/// <summary>Whom a skill reaches. An entity with several colliders can be reached several times.</summary>
internal abstract record SkillTargetSelect_Base
{
    protected static readonly int Tanks = Layers.Mask(Layers.ColPlayer);

    /// <param name="targets">Filled; empty before.</param>
    public abstract void selectTarget(HEntity hMaster, FastPropset2 ctx, List<HEntity> targets);

    public static SkillTargetSelect_Base? parseTargetSelect(string[] cell) => cell switch
    {
        ["指定点区域", var radius, var more] => new SkillTargetSelect_PointRegion(Float(radius), Property(more)),
        ["指定点区域", var radius, ..] => new SkillTargetSelect_PointRegion(Float(radius), 0),
        ["周围区域", var radius] => new SkillTargetSelect_SelfRegion(Float(radius)),
        ["射线", var width, var length, var more] => new SkillTargetSelect_Raycast(Float(width), Float(length), Property(more)),
        ["射线", var width, var length, ..] => new SkillTargetSelect_Raycast(Float(width), Float(length), 0),
        ["自身", ..] => new SkillTargetSelect_Self(),
        _ => null,
    };

    /// <summary>What a property of the caster adds to a measure; nothing without one.</summary>
    protected static float More(IEntity master, int property) => property > 0 ? master.getProperty(property, 0f) : 0;

    protected static Vector3 Aim(IEntity master, FastPropset2 ctx) =>
        new(ctx.getFloat(PROP_EFFECT_XPOS, 0), master.BodyPosition().Y, ctx.getFloat(PROP_EFFECT_ZPOS, 0));
}

internal sealed record SkillTargetSelect_Self : SkillTargetSelect_Base
{
    public override void selectTarget(HEntity hMaster, FastPropset2 ctx, List<HEntity> targets) => targets.Add(hMaster);
}

/// <summary>Everybody around the aim but the caster.</summary>
internal record SkillTargetSelect_PointRegion(float m_fRadius, int m_addRRadiusPropId) : SkillTargetSelect_Base
{
    public override void selectTarget(HEntity hMaster, FastPropset2 ctx, List<HEntity> targets)
    {
        if (Global.getEntityFromHandle(hMaster) is { } master)
        {
            master.Battle()?.selectRegionEntity(getCenterPoint(master, ctx), m_fRadius + More(master, m_addRRadiusPropId), Tanks, targets);
            targets.RemoveAll(target => target == hMaster);
        }
    }

    protected virtual Vector3 getCenterPoint(IEntity master, FastPropset2 ctx) => master.HasBody() ? Aim(master, ctx) : Vector3.Zero;
}

/// <summary>Everybody around the caster.</summary>
internal sealed record SkillTargetSelect_SelfRegion(float m_fRadius) : SkillTargetSelect_PointRegion(m_fRadius, 0)
{
    protected override Vector3 getCenterPoint(IEntity master, FastPropset2 ctx) => master.BodyPosition();
}

/// <summary>Everybody on a line from the caster towards the aim, as long as the skill says, whatever the aim.</summary>
internal sealed record SkillTargetSelect_Raycast(float m_width, float m_fLength, int m_iAddPropId) : SkillTargetSelect_Base
{
    public override void selectTarget(HEntity hMaster, FastPropset2 ctx, List<HEntity> targets)
    {
        if (Global.getEntityFromHandle(hMaster) is { } master)
        {
            var from = master.BodyPosition();
            master.Battle()?.selectRaycastEntity(
                from, Numbers.Normalize(Aim(master, ctx) - from), m_width + More(master, m_iAddPropId), m_fLength, Tanks, targets);
            targets.RemoveAll(target => target == hMaster);
        }
    }
}

/// <summary>Whom of those a skill leaves alone.</summary>
internal abstract record SkillTargetFilter_Base
{
    public abstract void filterTarget(HEntity hMaster, List<HEntity> targets);

    public static SkillTargetFilter_Base? parseTargetFilter(string[] cell) => cell switch
    {
        ["PK关系", var relation] => new SkillTargetFilter_PKRelation(Int(relation)),
        ["无敌", ..] => new SkillTargetFilter_Invincible(),
        _ => null,
    };
}

internal sealed record SkillTargetFilter_Invincible : SkillTargetFilter_Base
{
    public override void filterTarget(HEntity hMaster, List<HEntity> targets) =>
        targets.RemoveAll(static target => Global.getEntityFromHandle(target) is { } entity && entity.getProperty(PROP_ENTITY_INVINCIBLE, 0) != 0);
}

/// <param name="m_iPkRelation">Who stays: 1 friends, 2 enemies, 3 both.</param>
internal sealed record SkillTargetFilter_PKRelation(int m_iPkRelation) : SkillTargetFilter_Base
{
    public override void filterTarget(HEntity hMaster, List<HEntity> targets)
    {
        if (Global.getEntityFromHandle(hMaster)?.Battle() is { } game)
        {
            targets.RemoveAll(target => (game.getPKRelation(hMaster, target) & m_iPkRelation) == 0);
        }
    }
}
