using Pimm.Room.Battle;
using Pimm.Room.Battle.Field;
using Pimm.Room.Framework;
using static Pimm.Room.Framework.EntityPropDef;

namespace Pimm.Room.Ai;

/// <summary>How the tank plays when there is a ball: whoever is nearest fetches it, carries it to the goal and kicks it in.</summary>
public sealed partial class TankAI
{
    /// <summary>From farther away the ball wouldn't roll into the goal.</summary>
    private const float KickReach = 6.5f;

    private const float AtHand = 2;

    /// <summary>How much nearer a friend must be, in tiles, until the tank leaves the ball to him: else both would turn to and fro.</summary>
    private const float Keenness = 1;

    // Trees call these.

    public bool HasBall() => HasBall(Self());

    /// <summary>Whether the ball lies about, and the tank is the one of its side to fetch it.</summary>
    public bool IsNextToBall()
    {
        if (Self() is not { } tank || !tank.HasBody()
            || Find(static thing => thing.getProperty(PROP_ENTITY_BASEID, 0) == TankGame.D_SOCCER_ENTITY_ID) is not { } ball)
        {
            m_hItemTarget = null;
            return false;
        }

        m_hItemTarget = ball.getHandle();
        var (place, side) = (ball.BodyPosition(), tank.getProperty(PROP_ENTITY_SIDE, -1));
        var own = Vector3.Distance(tank.BodyPosition(), place);
        foreach (var handle in m_pTankGame.Players.m_playerList.Values)
        {
            if (handle != m_hEntity && Global.getEntityFromHandle(handle) is { } friend && friend.HasBody() && friend.getProperty(PROP_ENTITY_SIDE, -1) == side
                && friend.getProperty(PROP_ENTITY_HP, 0) > 0 && Vector3.Distance(friend.BodyPosition(), place) < own - Keenness)
            {
                return false;
            }
        }

        return true;
    }

    /// <summary>Drives a step towards the ball, wherever it rolls.</summary>
    public void FetchBall() => StepTo(m_hItemTarget, StepsToThink);

    /// <summary>Aims at the goal of the others.</summary>
    public bool FindGoal()
    {
        var side = Self()?.getProperty(PROP_ENTITY_SIDE, -1);
        m_hTarget = Find(thing => thing.getProperty(PROP_ENTITY_BASEID, 0) is RoomOverlaps.Goal65 or RoomOverlaps.Goal66
            && thing.getProperty(PROP_ENTITY_SIDE, -1) != side)?.getHandle();
        return m_hTarget is not null;
    }

    /// <summary>Whether the ball would roll into the goal if the tank kicked it now.</summary>
    public bool CanHitGoal() =>
        Self() is { } tank && Global.getEntityFromHandle(m_hTarget) is { } goal && CanShoot(tank.BodyPosition(), goal.BodyPosition(), KickReach);

    /// <summary>Drives a step towards the goal at which it aims.</summary>
    public void RunToGoal() => StepTo(m_hTarget, StepsToGiveUp);

    /// <summary>Aims at the enemy who has the ball.</summary>
    public bool FindCarrier()
    {
        foreach (var handle in m_pTankGame.Players.m_playerList.Values)
        {
            if (HasBall(Global.getEntityFromHandle(handle)) && m_pTankGame.getPKRelation(m_hEntity, handle) == TankGame.Enemy)
            {
                m_hTarget = handle;
                return Target() is not null;
            }
        }

        return false;
    }

    private void StepTo(HEntity? thing, int stepsToThink)
    {
        if (Self() is not { } tank || Global.getEntityFromHandle(thing) is not { } goal)
        {
            return;
        }

        if (Vector3.DistanceSquared(tank.BodyPosition(), goal.BodyPosition()) < AtHand * AtHand)
        {
            // Ways keep away from walls, but a ball can lie at one.
            ClearPath();
            Move(tank, goal.BodyPosition() with { Y = tank.BodyPosition().Y }, 1, getDeltaTime());
            return;
        }

        if (m_pathList.Count == 0 || m_iMoveForShootCD >= stepsToThink)
        {
            DriveTo(tank, goal.BodyPosition());
        }

        FollowStep(tank, 1);
    }

    private static bool HasBall(IEntity? tank) => tank?.getProperty(EVENT_HOLDSOCCER_STATE, 0) == 1;

    private IEntity? Find(Func<IEntity, bool> isMeant)
    {
        foreach (var handle in m_pTankGame.Things.m_sceneEntityList)
        {
            if (Global.getEntityFromHandle(handle) is { } thing && isMeant(thing))
            {
                return thing;
            }
        }

        return null;
    }
}
