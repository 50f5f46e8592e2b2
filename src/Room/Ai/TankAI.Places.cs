using Pimm.Room.Battle;
using Pimm.Room.Framework;
using static Pimm.Room.Framework.EntityPropDef;

namespace Pimm.Room.Ai;

/// <summary>
/// Whom a hero fights and from where, as its job wants it. It looks for a place, drives there, shoots on the way, and
/// stays while the place is good: so nobody trembles between two places, stands in a friend or shoots at a wall.
/// </summary>
public sealed partial class TankAI
{
    // How much better, in tiles, a new target must be: else tanks would turn their guns to and fro.
    private const float Loyalty = 2;

    // Steps from one look at the place to the next.
    private const int StepsToThink = 12;

    // Steps until a tank looks for another target that is easier to reach.
    private const int StepsToGiveUp = 40;

    private const float ModelRadius = 0.85f;

    private readonly List<Seen> _friends = [];
    private readonly List<Seen> _enemies = [];

    /// <summary>In which step it has found them there.</summary>
    private int _lookedAt;
    private Job _job = Job.Of(0);

    /// <summary>Half the room that the tank takes: its model is larger than the body with which it meets walls.</summary>
    private float _radius = ModelRadius;
    private float _bodyRadius;

    private Wish _wish;

    /// <summary>Towards the side of the field on which the tank has begun.</summary>
    private Vector3 _home;

    private Vector3? _place;
    private Vector3 _lastPosition;
    private int _steps;
    private int _searched;

    /// <summary>Whether it has turned aside for others since it has found its way.</summary>
    private bool _hasTurned;

    /// <summary>Steps that the tank has stood at its place, and after how many it wants another one.</summary>
    private int _stood;
    private int _patience;

    /// <summary>Asked dozens of times in a thought, so it isn't looked for each time.</summary>
    private BehaviourTreeFactory? _ways;

    private BehaviourTreeFactory? Ways() =>
        _ways.Exists() ? _ways : _ways = Global.getComponent<BehaviourTreeFactory>(ComponentConstDef.COMPNAME_BehaviourTreeFactory);

    // Trees call these.

    /// <summary>Chooses the enemy whom a hero of this job wants. False if there is none.</summary>
    public bool FindTargetOfJob()
    {
        var before = m_hTarget;
        m_hTarget = null;
        if (Self() is not { } tank || !tank.HasBody())
        {
            return false;
        }

        _searched = 0;
        LookAround(tank);
        var (own, reach, bestCost) = (tank.BodyPosition(), ShotReach(tank), float.MaxValue);
        foreach (var enemy in _enemies)
        {
            // Whom the gun reaches costs little: there taste decides. To all others it is a long way.
            var distance = Vector3.Distance(enemy.Position, own);
            var cost = distance * 0.25f + MathF.Max(distance - reach, 0) * 2
                + (Ways()?.IsOpenToShots(own, enemy.Position) == false ? 4 : 0)
                + Dislike(enemy) - (enemy.Handle == before ? Loyalty : 0);
            if (cost < bestCost)
            {
                (m_hTarget, bestCost) = (enemy.Handle, cost);
            }
        }

        return m_hTarget is not null;
    }

    /// <summary>Drives until the target can be shot. Fails when there is none any more.</summary>
    public BehaviourStatus ComeIntoRange()
    {
        if (Self() is not { } tank || Target() is not { } target)
        {
            return BehaviourStatus.Failure;
        }

        if (CanShoot(tank.BodyPosition(), target.BodyPosition(), ShotReach(tank)))
        {
            return BehaviourStatus.Success;
        }

        // Now and then it looks whether another target has come nearer.
        DriveOn(tank, target.BodyPosition());
        return ++_searched < StepsToGiveUp ? BehaviourStatus.Running : BehaviourStatus.Failure;
    }

    /// <summary>Uses the time of <see cref="setWaitTimeMs"/> to drive on to a good place, or steps aside.</summary>
    public BehaviourStatus MoveWhileWaiting()
    {
        if (Target() is null)
        {
            // It has fallen. Whoever shoots slowly would stand about until his next shot.
            FindTargetOfJob();
        }

        if (Self() is { } tank)
        {
            if (Target() is { } target)
            {
                DriveOn(tank, target.BodyPosition());
            }
            else if (_wish.Reach > 0)
            {
                LookForTarget(tank);
            }
        }

        return WaitTimeS();
    }

    private void BindPlace(IEntity tank)
    {
        var table = Global.getCompomentObjectManager().findTable(m_strTABLENAME_Tank);
        var row = table?.findRecord(tank.getProperty(PROP_ENTITY_BASEID, 0)) ?? -1;
        _job = m_pTankGame.Players.HaveOneShell ? Job.OfPlainShells : Job.Of(row >= 0 ? table!.getInt(row, "展示定位", 0) : 0);
        _bodyRadius = m_pTankGame.getShapeRadius(tank.Body());
        _radius = MathF.Max(_bodyRadius, ModelRadius);
        _home = tank.HasBody() && m_pblockMap is { } map ? AlongAxis(tank.BodyPosition() - map.getTileMapCenterPos()) : Vector3.Zero;
    }

    private static Vector3 AlongAxis(Vector3 way) =>
        MathF.Abs(way.X) > MathF.Abs(way.Z) ? new Vector3(MathF.Sign(way.X), 0, 0) : new Vector3(0, 0, MathF.Sign(way.Z));

    private IEntity? Target() => Global.getEntityFromHandle(m_hTarget) is { } target && CanBeTarget(target) && target.HasBody() ? target : null;

    /// <summary>How far the normal attack reaches.</summary>
    private float ShotReach(IEntity tank) =>
        GetSkillBrief(tank.getProperty(PROP_ENTITY_CUR_COMMON_SKILLID, 0))?.m_maxDistance is > 0 and var reach ? reach : GunReach(tank);

    /// <summary>How far the skill reaches that the tank would like to use next, if it has to come nearer for it; else 0.</summary>
    private float SpecialReach(IEntity tank)
    {
        var skill = IsBigSkillReady() && (m_bManualUseBigSkill || IsAutoUseBigSkill()) ? BigSkill(tank)
            : _job.KeepsAway ? null
            : GetSkillBrief(getReadySkillID());
        return skill is { m_targetSide: not 0 } && skill.m_maxDistance < ShotReach(tank) * 0.9f ? skill.m_maxDistance : 0;
    }

    private bool CanShoot(Vector3 from, Vector3 target, float reach) =>
        Vector3.DistanceSquared(from, target) <= reach * reach && Ways()?.IsOpenToShots(from, target) != false;

    private void LookAround(IEntity tank)
    {
        _lookedAt = getCurFrame();
        _friends.Clear();
        _enemies.Clear();
        if (!m_pTankGame.IsCommander)
        {
            foreach (var player in m_pTankGame.Players.m_playerList.Values)
            {
                See(tank, player);
            }
        }

        foreach (var npc in m_pTankGame.Npcs.m_npcList)
        {
            See(tank, npc);
        }
    }

    private void See(IEntity tank, HEntity handle)
    {
        if (handle == m_hEntity || Global.getEntityFromHandle(handle) is not { } other || !CanBeTarget(other) || !other.HasBody())
        {
            return;
        }

        var mind = m_pTankGame.Minds.m_tankAIMap.GetValueOrDefault(handle);
        var seen = new Seen(handle, other.Body()!, other.BodyPosition(), mind?._place ?? other.BodyPosition(), mind?._job.KeepsAway == true, Health(other));
        if (m_pTankGame.getPKRelation(m_hEntity, handle) == TankGame.Friend)
        {
            _friends.Add(seen);
        }
        else if (m_pTankGame.checkTarget(tank, other))
        {
            _enemies.Add(seen);
        }
    }

    private static float Health(IEntity tank) => tank.getProperty(PROP_ENTITY_HP, 0) / (float)Math.Max(tank.getProperty(PROP_ENTITY_MAXHP, 1), 1);

    /// <summary>What taste adds to the cost of a target, in tiles.</summary>
    private float Dislike(in Seen enemy)
    {
        switch (_job.Likes)
        {
            case Job.Prey.Soft:
                // Where everybody fights for himself, nobody stands in front of them, and all fighters would go for the same few.
                return enemy.KeepsAway || m_pTankGame.IsEachAlone ? 0 : 2;

            case Job.Prey.Weakest:
                return enemy.Health * 4;

            case Job.Prey.Crowd:
                var others = 0;
                foreach (var other in _enemies)
                {
                    others += Vector3.DistanceSquared(other.Position, enemy.Position) < 3 * 3 ? 1 : 0;
                }

                return -1.5f * others;

            default:
                return 0;
        }
    }

    /// <summary>A step towards the place from which the tank wants to fight.</summary>
    private void DriveOn(IEntity tank, Vector3 target)
    {
        if (tank.getProperty(PROP_ENTITY_BAN_MOVE, 0) != 0)
        {
            (_steps, _lastPosition) = (0, tank.BodyPosition());
            return;
        }

        if (_place is null || ++_steps >= StepsToThink)
        {
            Think(tank, target);
            (_steps, _lastPosition) = (0, tank.BodyPosition());
        }

        _stood = m_pathList.Count == 0 ? _stood + 1 : 0;
        FollowRound(tank);
    }

    /// <summary>Nobody is to be seen, as some can hide for a moment: the tank goes to where its last target was.</summary>
    private void LookForTarget(IEntity tank)
    {
        if (_place is not null)
        {
            DriveTo(tank, _wish.Target);
            _place = null;
        }

        FollowRound(tank);
    }

    /// <summary>A step along the way, round others.</summary>
    private void FollowRound(IEntity tank)
    {
        if (m_pathList.Count == 0)
        {
            return;
        }

        var own = tank.BodyPosition();
        if (_hasTurned && Ways()?.IsOpenToTanks(own, m_pathList[m_posNodeIndex], _bodyRadius) == false)
        {
            // Others have driven it off its way, behind a wall.
            DriveTo(tank, m_pathList[^1]);
            _hasTurned = false;
        }

        if (m_pathList.Count > 0)
        {
            var aside = GiveWay(own, m_pathList[m_posNodeIndex]);
            _hasTurned |= aside != Vector3.Zero;
            FollowStep(tank, 1, aside);
        }
    }

    /// <summary>Where to turn so that the tank drives round others, not through them.</summary>
    private Vector3 GiveWay(Vector3 own, Vector3 goal)
    {
        var way = (goal - own) with { Y = 0 };
        if (way.LengthSquared() < _radius * _radius)
        {
            return Vector3.Zero;
        }

        var direction = Vector3.Normalize(way);
        var aside = Aside(_friends, own, direction) + Aside(_enemies, own, direction);
        return aside == Vector3.Zero || Ways()?.IsOpenToTanks(own, own + Vector3.Normalize(direction + aside) * 0.5f, _bodyRadius) != false
            ? aside
            : Vector3.Zero;
    }

    private Vector3 Aside(List<Seen> tanks, Vector3 own, Vector3 direction)
    {
        var (aside, reach) = (Vector3.Zero, 2 * _radius + 0.5f);
        foreach (var other in tanks)
        {
            var to = (other.Body.Position - own) with { Y = 0 };
            var distance = to.Length();
            if (distance < reach && Vector3.Dot(to, direction) > 0)
            {
                // Past it on the side on which there is less of it; of two that meet head-on each keeps to its right.
                var right = new Vector3(direction.Z, 0, -direction.X);
                aside += right * ((Vector3.Dot(to, right) > 0.05f ? -1 : 1) * 2 * (1 - distance / reach));
            }
        }

        return aside;
    }

    private void Think(IEntity tank, Vector3 target)
    {
        var own = tank.BodyPosition();
        var expected = tank.getProperty(PROP_ENTITY_MAXSPEED, 0f) * StepSeconds * _steps;
        var isStuck = _place is not null && m_pathList.Count > 0 && Vector3.Distance(own, _lastPosition) < expected * 0.3f;
        LookAround(tank);

        // It goes where the target goes, too, but doesn't wait for it for long.
        Want(tank, (_stood == 0 ? m_pTankGame.Minds.m_tankAIMap.GetValueOrDefault(m_hTarget!)?._place : null) ?? target);
        if (_place is { } place && !isStuck && _stood < _patience && IsGood(place))
        {
            return;
        }

        (_wish.Tired, _wish.Closed) = (_stood < _patience ? null : own, isStuck ? _place : null);
        (_stood, _patience) = (0, Global.Chance.Range(60, 140));
        var best = ChoosePlace(own);
        if (!CanShoot(best, _wish.Target, _wish.Reach))
        {
            // Nothing near is any good: the way to the target leads to better places.
            best = _wish.Target;
        }

        if (best == own)
        {
            _place = own;
            ClearPath();
            return;
        }

        DriveTo(tank, best);
        _place = m_pathList.Count > 0 ? m_pathList[^1] : own;
    }

    private void Want(IEntity tank, Vector3 target)
    {
        var (reach, special) = (ShotReach(tank), SpecialReach(tank));
        _wish = special > 0
            ? new Wish { Target = target, Reach = special, Distance = special * 0.8f, Fear = 2 * _radius + 0.5f }
            : new Wish { Target = target, Reach = reach, Distance = reach * _job.Distance, Fear = MathF.Max(reach * _job.Fear, 2 * _radius + 0.5f) };
    }

    /// <summary>Whether nothing speaks against a place that was once chosen.</summary>
    private bool IsGood(Vector3 place)
    {
        if (!CanShoot(place, _wish.Target, _wish.Reach)
            || Vector3.Distance(place, _wish.Target) > _wish.Distance + 1.5f || m_pTankGame.Circle.DepthOf(place) > 0)
        {
            return false;
        }

        foreach (var friend in _friends)
        {
            if (Vector3.DistanceSquared(friend.Place, place) < 4 * _radius * _radius)
            {
                return false;
            }
        }

        return !IsAnyNear(_enemies, place, _wish.Fear * 0.85f);
    }

    /// <summary>The best of some places around the target, the tank's own included.</summary>
    private Vector3 ChoosePlace(Vector3 own)
    {
        var target = _wish.Target;
        var bearing = (float)Math.Atan2(own.Z - target.Z, own.X - target.X);

        // Where it stands, it stands: another place must be worth the way.
        var (best, bestCost) = (own, Cost(own, own, float.MaxValue) - 0.5f);
        for (var ring = -1; ring <= 1; ring++)
        {
            var distance = MathF.Min(_wish.Distance + ring, _wish.Reach * 0.97f);
            for (var turn = -5; turn <= 5; turn++)
            {
                var (sin, cos) = Angles3.SinCos(bearing + turn * 0.3f);
                var place = new Vector3(target.X + cos * distance, own.Y, target.Z + sin * distance);
                var cost = Cost(place, own, bestCost);
                if (cost < bestCost)
                {
                    (best, bestCost) = (place, cost);
                }
            }
        }

        return best;
    }

    /// <summary>What speaks against a place, in tiles of detour that the tank would take to avoid it.</summary>
    /// <param name="limit">From here on the place is out of the question, and nothing more is looked at.</param>
    private float Cost(Vector3 place, Vector3 own, float limit)
    {
        var distance = Vector3.Distance(place, _wish.Target);
        var cost = Vector3.Distance(place, own) * 0.4f + MathF.Abs(distance - _wish.Distance);
        if (cost >= limit || Ways()?.HasRoom(place, _radius) == false)
        {
            return float.MaxValue;
        }

        cost = cost
            + (CanShoot(place, _wish.Target, _wish.Reach) ? 0 : 20)
            + MathF.Max(Vector3.Dot(_wish.Target - place, _home), 0)
            + Near(place, _wish.Tired, 1.2f, 3)
            + Near(place, _wish.Closed, 1.5f, 10)
            + m_pTankGame.Circle.DepthOf(place) * 5;
        if (cost >= limit)
        {
            return cost;
        }

        var front = distance;
        foreach (var friend in _friends)
        {
            cost += Near(place, friend.Place, 2 * _radius + 0.6f, 16);
            front = MathF.Min(front, Vector3.Distance(friend.Place, _wish.Target));
        }

        foreach (var enemy in _enemies)
        {
            cost += Near(place, enemy.Place, _wish.Fear + 0.5f, 5);
        }

        // Who likes to stay behind the others shouldn't be the one in front.
        return cost + (_job.Behind == 0 || _friends.Count == 0 ? 0 : MathF.Max(front + _job.Behind - distance, 0));
    }

    /// <summary>A cost that grows from 0 at some distance from a point to the most at the point itself.</summary>
    private static float Near(Vector3 place, Vector3? point, float distance, float most) =>
        point is { } near ? MathF.Max(1 - Vector3.Distance(place, near) / distance, 0) * most : 0;

    /// <summary>What the tank wants of its next place.</summary>
    private struct Wish
    {
        public Vector3 Target;

        /// <summary>No farther from the target than this, and best at that distance.</summary>
        public float Reach;
        public float Distance;

        /// <summary>No enemy nearer than this.</summary>
        public float Fear;

        /// <summary>Where it has stood for long enough.</summary>
        public Vector3? Tired;

        /// <summary>Where it couldn't get to.</summary>
        public Vector3? Closed;
    }

    /// <param name="Position">Where it was when the tank last looked around.</param>
    /// <param name="Place">Where it drives to, or stands.</param>
    /// <param name="KeepsAway">Fights from afar.</param>
    private readonly record struct Seen(HEntity Handle, SceneObject Body, Vector3 Position, Vector3 Place, bool KeepsAway, float Health);
}
