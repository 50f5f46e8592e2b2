using Pimm.Room.Framework;
using static Pimm.Room.Framework.EntityPropDef;

namespace Pimm.Room.Ai;

/// <summary>Whom the tank shoots at, and what it picks up.</summary>
public sealed partial class TankAI
{
    private const float NoDistance = float.MaxValue;

    public HEntity? m_hTarget;

    public HEntity? m_hItemTarget;

    // Trees call these.

    public void findMostNearTarget()
    {
        if (Level.SeeksTargets)
        {
            m_hTarget = m_pTankGame.findMostNearTarget(m_hEntity);
        }
    }

    /// <summary>The target that the next skill is made for; the nearest for skills that nothing is known of.</summary>
    public void FindTargetInRangeOrBase()
    {
        if (GetSkillBrief(getReadySkillID()) is { } brief)
        {
            FindTarget(brief.m_targetSide, brief.m_targetType);
        }
        else
        {
            findMostNearTarget();
        }
    }

    public void findMinHPTargetRange(float distance) => m_hTarget = m_pTankGame.findMinHPTargetRange(m_hEntity, distance);

    /// <summary>The weakest that the gun reaches.</summary>
    public bool findMinHPBulletRange()
    {
        findMinHPTargetRange(GunReach(Self()));
        return m_hTarget is not null;
    }

    public void findMonstNearItem()
    {
        if (Level.SeeksItems)
        {
            var distance = NoDistance;
            m_hItemTarget = m_pTankGame.findMostNearItemTarget(m_hEntity, ref distance, m_iAILevel);
        }
    }

    /// <summary>True: there is more to shoot at than to pick up.</summary>
    public bool isHaveTargetCanShoot()
    {
        if (Level.SeeksTargets)
        {
            m_hTarget = m_pTankGame.findMiscMostNearTarget(m_hEntity, 0);
        }

        if (!Level.SeeksItems)
        {
            return true;
        }

        var distance = 0f;
        m_hItemTarget = m_pTankGame.findMostNearItemTarget(m_hEntity, ref distance, m_iAILevel);
        return Level.SeeksTargets && (MathF.Abs(distance) <= 1e-7f || distance >= NoDistance);
    }

    public bool isTargetInShootArena() => isTargetInShootArenaImp(m_hTarget);

    public bool isItemInShootArena() => isTargetInShootArenaImp(m_hItemTarget);

    private static float GunReach(IEntity? tank) => tank?.getProperty(PROP_ENTITY_BULLET_DISLIMIT, 0f) ?? 0;

    private static bool CanBeTarget(IEntity target) =>
        target.getProperty(PROP_ENTITY_HP, 0) >= 1
        && target.getProperty(PROP_ENTITY_INVINCIBLE, 0) == 0
        && target.getProperty(PROP_ENTITY_INVISIBLE, 0) == 0;

    /// <summary>How much a target of this kind is wanted; the highest wins, and of equal ones the first.</summary>
    private static double Worth(IEntity target, int type, Vector3 from) => type switch
    {
        0 or 3 => -(target.BodyPosition() - from).LengthSquared(),
        1 => -target.getProperty(PROP_ENTITY_HP, 0) / (double)Math.Max(target.getProperty(PROP_ENTITY_MAXHP, 1), 1),
        2 => (target.BodyPosition() - from).LengthSquared(),
        4 => target.getProperty(PROP_ENTITY_ATTACK_PHYSICAL, 0),
        _ => target.getProperty(PROP_ENTITY_ATTACK_MAGIC, 0),
    };

    /// <param name="side">0 for the tank's own side.</param>
    /// <param name="type">As in <see cref="SkillBrief.m_targetType"/>; no other finds anybody.</param>
    private void FindTarget(int side, int type, float reach = float.MaxValue)
    {
        if (Self() is not { } tank || m_pTankGame.getSide(m_hEntity) is not (not -1 and var own))
        {
            return;
        }

        var (best, bestWorth) = ((HEntity?)null, double.NegativeInfinity);
        var isSideOne = side == 0 ? own != 0 : own == 0;
        foreach (var handle in m_pTankGame.Npcs.m_npcListBySide[isSideOne ? 1 : 0])
        {
            if (type is < 0 or > 5 || Global.getEntityFromHandle(handle) is not { } target || !CanBeTarget(target)
                || Vector3.DistanceSquared(target.BodyPosition(), tank.BodyPosition()) > reach * reach)
            {
                continue;
            }

            var worth = Worth(target, type, tank.BodyPosition());
            if (worth > bestWorth)
            {
                (best, bestWorth) = (handle, worth);
            }
        }

        m_hTarget = best;
    }

    /// <summary>From one middle to the other.</summary>
    private static Vector3 getDisnatcne(HEntity? first, HEntity? second)
    {
        if (first == second)
        {
            return Vector3.Zero;
        }

        return Global.getEntityFromHandle(first) is { } a && Global.getEntityFromHandle(second) is { } b && a.HasBody() && b.HasBody()
            ? a.Centre() - b.Centre()
            : new Vector3(10000);
    }

    private bool isTargetInShootArenaImp(HEntity? target) =>
        Self() is { } tank && Global.getEntityFromHandle(target) is not null
        && getDisnatcne(target, m_hEntity).Length() <= GunReach(tank)
        && (tank.getProperty(PROP_ENTITY_IS_CROSS_BRICK, 0) == 1 || m_pTankGame.checkRaycastReach(m_hEntity, target));
}
