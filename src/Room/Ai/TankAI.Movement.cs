using Pimm.Room.Framework;
using Pimm.Room.Team;
using Pimm.Shared.Protocol;
using static Pimm.Room.Framework.EntityPropDef;

namespace Pimm.Room.Ai;

/// <summary>How the tank drives: along a way of corners, a step each time that a tree asks for it.</summary>
public sealed partial class TankAI
{
    // Used again for every step: the room keeps nothing of them.
    private readonly List<MoveSave> _moves = [];
    private readonly MoveSave _move = new() { resultPos = new PBVector3() };

    /// <summary>The corners of the way.</summary>
    private readonly List<Vector3> m_pathList = [];

    private int m_posNodeIndex;

    /// <summary>The corners that the tank has yet to pass.</summary>
    public IEnumerable<Vector3> WayAhead => m_pathList.Skip(m_posNodeIndex);

    /// <summary>Steps since the way was found.</summary>
    private int m_iMoveForShootCD;

    /// <summary>Whether the tank gets no farther on its way. The first step only passes the corner at which it stands.</summary>
    private bool IsHeldUp => m_iMoveForShootCD > 1 && !m_IsPositionChanged;

    public bool m_bdangerDirExt;
    public Vector3 m_dangerDir;

    /// <summary>How far tanks dodge.</summary>
    public float m_dogeDistance = 3;

    /// <summary>Tanks stand beside the guard of a point. Where there is none, they stand in its middle.</summary>
    public float m_holdOffsetX = 2.1f;

    public float m_holdOffsetY = 2.1f;

    // Trees call these.

    public void SearchPath() => searchPath(m_hTarget);

    public bool isInDanger()
    {
        m_bdangerDirExt = false;
        return m_pTankGame.isInDanger(m_hEntity);
    }

    /// <summary>Plans to go on a little in the direction in which the tank drives anyway.</summary>
    public void createDogePath()
    {
        if (Self() is not { } tank || !tank.HasBody())
        {
            return;
        }

        var direction = m_dangerDir;
        if (!m_bdangerDirExt)
        {
            m_dangerDir = Vector3.Transform(Vector3.UnitX, tank.Body()!.Rotation);
            var turn = float.DegreesToRadians(((Global.Chance.Range(0, 10) + 1) * 0.1f - 0.5f) * MathF.PI / 3);
            direction = Vector3.Transform(m_dangerDir, Angles3.About(Vector3.UnitY, turn));
        }

        var own = tank.BodyPosition();
        if (Ways()?.IsOpenToTanks(own, own + direction, _bodyRadius) == false)
        {
            // Against a wall nobody gets away.
            direction = -direction;
        }

        DriveTo(tank, own + direction * m_dogeDistance);
    }

    /// <summary>
    /// Dodges until the way is over, or a wall ends it.
    /// Whoever trembles between two walls gets on a little in each step, so time ends it, too.
    /// </summary>
    public BehaviourStatus dogeBullet()
    {
        const int Second = 25;
        return Level.Dodges && !IsHeldUp && m_iMoveForShootCD < Second ? moveAlongPath() : BehaviourStatus.Success;
    }

    /// <summary>Nobody hides.</summary>
    public void findHidePos()
    {
    }

    public BehaviourStatus moveToHidePos() => BehaviourStatus.Success;

    /// <summary>The point of the map that the tank should hold next; -1 for none.</summary>
    public int selectPoint(int current) => m_pTankGame is TeamTankGame room ? room.selectPoint(m_hEntity, current) : -1;

    public void createToPointPath(int point)
    {
        if (point >= 0 && m_pTankGame is TeamTankGame room && Self() is { } tank && tank.HasBody())
        {
            var beside = room.Points.m_fortressMonsterMap.ContainsKey(point) ? new Vector3(m_holdOffsetX, 0, m_holdOffsetY) : Vector3.Zero;
            DriveTo(tank, room.getPointPosition(point) + beside);
        }
    }

    public BehaviourStatus moveAlongPath() => FollowPath(1);

    public BehaviourStatus moveInPath() => FollowPath(0.5f);

    /// <summary>Drives until the gun reaches the target and points along the field.</summary>
    public BehaviourStatus moveToTargetForShoot()
    {
        if (m_hTarget is null || Self() is not { } tank || tank.getProperty(PROP_ENTITY_HP, 0) < 1 || IsManualUseBigSkill())
        {
            return BehaviourStatus.Success;
        }

        var (reach, way) = (getReadySkillAttackDistance(), getDisnatcne(m_hEntity, m_hTarget));
        if (way.Length() < reach && MathF.Abs(way.X) < reach / 3)
        {
            return BehaviourStatus.Success;
        }

        if (m_pathList.Count == 0 || m_iMoveForShootCD >= 10)
        {
            searchPath(m_hTarget);
        }

        return FollowStep(tank, 1);
    }

    public BehaviourStatus MoveToCurrentTarget() => moveToTargetForShoot();

    public BehaviourStatus moveToMostNearTarget()
    {
        findMostNearTarget();
        return moveToTargetForShoot();
    }

    /// <summary>Drives a step towards the nearest thing to pick up. Only a missing way is a failure.</summary>
    public BehaviourStatus moveToMostNearItem()
    {
        findMonstNearItem();
        if (m_hItemTarget is null || Self() is not { } tank)
        {
            return BehaviourStatus.Success;
        }

        if ((m_pathList.Count == 0 || m_iMoveForShootCD >= 25) && !searchPath(m_hItemTarget))
        {
            return BehaviourStatus.Failure;
        }

        FollowStep(tank, 1);
        return BehaviourStatus.Success;
    }

    /// <summary>Drives straight to a point.</summary>
    public BehaviourStatus moveToTargetPos(float x, float z)
    {
        if (!m_bCanAIMove || Self() is not { } tank || tank.getProperty(PROP_ENTITY_HP, 0) <= 0)
        {
            return BehaviourStatus.Success;
        }

        var goal = new Vector3(x, tank.BodyPosition().Y, z);
        return goal == tank.BodyPosition() || Move(tank, goal, 1, StepSeconds) ? BehaviourStatus.Success : BehaviourStatus.Running;
    }

    private void ClearPath()
    {
        m_pathList.Clear();
        m_posNodeIndex = 0;
    }

    private bool searchPath(HEntity? target)
    {
        if (Self() is not { } tank || Global.getEntityFromHandle(target) is not { } other)
        {
            return false;
        }

        ClearPath();
        m_iMoveForShootCD = 0;
        if (!tank.HasBody() || !other.HasBody())
        {
            return false;
        }

        var (own, end) = (tank.BodyPosition(), other.Centre());
        if (!IsFlying(tank))
        {
            return FindPath(own, end);
        }

        // Flyers come from the side on which they are, level with the target, and stop in front of it.
        var gap = MathF.Min(MathF.Min(getReadySkillAttackDistance(), 2.5f), MathF.Abs(own.Z - end.Z));
        m_pathList.Add(own);
        m_pathList.Add(new Vector3(end.X, 0, end.Z + (end.Z < own.Z ? gap : -gap)));
        m_pathList.Add(end);
        return true;
    }

    private void DriveTo(IEntity tank, Vector3 goal)
    {
        ClearPath();
        m_iMoveForShootCD = 0;
        if (IsFlying(tank))
        {
            m_pathList.Add(tank.BodyPosition());
            m_pathList.Add(goal);
        }
        else
        {
            FindPath(tank.BodyPosition(), goal);
        }
    }

    /// <summary>
    /// A way for the whole model, or where there is none one that only its body can pass. In a narrow place the first can begin beyond the wall.
    /// </summary>
    private bool FindPath(Vector3 own, Vector3 goal)
    {
        var found = Ways()?.FindPath(own, goal, _radius, m_pathList) == true;
        if (found && _bodyRadius < _radius
            && (Vector3.DistanceSquared(m_pathList[^1] with { Y = goal.Y }, goal) > 0.3f * 0.3f || !Ways()!.IsOpenToTanks(own, m_pathList[1], _bodyRadius)))
        {
            m_pathList.Clear();
            found = Ways()?.FindPath(own, goal, _bodyRadius, m_pathList) == true;
        }

        // Whoever stands close to a wall would first back away from it, and again each time that it plans anew.
        if (m_pathList.Count > 2 && Vector3.DistanceSquared(m_pathList[1], m_pathList[0]) < 1 && Ways()!.IsOpenToTanks(own, m_pathList[2], _bodyRadius))
        {
            m_pathList.RemoveAt(1);
        }

        return found;
    }

    /// <summary>In degrees, from +x towards +z. The yaw of a body or gun is the opposite.</summary>
    private static float Heading(Vector3 direction) => float.RadiansToDegrees(Angles3.ToHeading(direction));

    private static bool IsFlying(IEntity tank) => tank.getProperty(PROP_ENTITY_NPC_TYPE, 0) == (int)enNPCType.emNPCAirArmy;

    private BehaviourStatus FollowPath(float speedFactor)
    {
        if (m_pathList.Count == 0 || Self() is not { } tank || !tank.HasBody())
        {
            return BehaviourStatus.Success;
        }

        if (m_iMoveForShootCD > 25)
        {
            DriveTo(tank, m_pathList[^1]);
        }

        return FollowStep(tank, speedFactor);
    }

    /// <summary>A step along the way; a success at its end, or when there is none.</summary>
    /// <param name="aside">How much to turn away from the straight way, against a way of length 1.</param>
    private BehaviourStatus FollowStep(IEntity tank, float speedFactor, Vector3 aside = default)
    {
        if (m_pathList.Count == 0)
        {
            return BehaviourStatus.Success;
        }

        m_iMoveForShootCD++;
        if (!m_bCanAIMove)
        {
            return BehaviourStatus.Running;
        }

        var goal = m_pathList[m_posNodeIndex] with { Y = tank.BodyPosition().Y };
        var way = goal - tank.BodyPosition();
        if (aside != Vector3.Zero)
        {
            Move(tank, tank.BodyPosition() + Vector3.Normalize(Vector3.Normalize(way) + aside) * way.Length(), speedFactor, getDeltaTime());
        }
        else if (way.LengthSquared() < 1e-10f || Move(tank, goal, speedFactor, getDeltaTime()))
        {
            m_posNodeIndex++;
        }

        if (m_posNodeIndex < m_pathList.Count)
        {
            return BehaviourStatus.Running;
        }

        ClearPath();
        return BehaviourStatus.Success;
    }

    /// <summary>Moves the tank for some seconds as a client would. True if it was time enough to get there.</summary>
    private bool Move(IEntity tank, Vector3 goal, float speedFactor, float seconds)
    {
        var (speed, before) = (tank.getProperty(PROP_ENTITY_MAXSPEED, 0f) * speedFactor, tank.getProperty(PROP_ENTITY_LAST_TIMESTAMP, 0f));
        if (speed <= 0)
        {
            return false;
        }

        var way = goal - tank.BodyPosition();
        var length = way.Length();
        var arrives = length <= speed * seconds;
        var end = arrives ? goal : tank.BodyPosition() + way / length * speed * seconds;
        (_move.resultPos!.x, _move.resultPos.y, _move.resultPos.z) = (end.X, end.Y, end.Z);
        _move.speed = speed;
        _move.rotation = Heading(way);
        _move.shootRotation = Target() is { } target
            ? Heading(target.BodyPosition() - tank.BodyPosition())
            : -tank.getProperty(PROP_ENTITY_GUN_ROTATION, 0f);
        _move.timeStamp = before + (arrives ? length / speed : seconds);
        _moves.Clear();
        _moves.Add(_move);
        m_pTankGame.performEntityMove(m_hEntity, _moves, 40);
        m_pTankGame.updatePlayerGrid(m_hEntity, true);
        return arrives;
    }
}
