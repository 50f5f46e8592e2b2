using Pimm.Room.Framework;
using static Pimm.Room.Framework.EntityPropDef;

namespace Pimm.Room.Ai;

/// <summary>What matters where one life is all: to leave the smoke, to eat, and not to be eaten.</summary>
public sealed partial class TankAI
{
    /// <summary>Tiles between two hulls from which on a small tank runs from a large one.</summary>
    private const float Scare = 3.5f;

    /// <summary>How far a large tank looks for a smaller one.</summary>
    private const float Appetite = 7;

    /// <summary>Seconds after which all want to see the end: nobody gathers or runs any more, and the whole field is near.</summary>
    private const int Bold = 80;

    /// <summary>By how much its radius must be smaller: after a single berry nobody is worth the way.</summary>
    private const float Lead = 0.12f;

    /// <summary>Steps after which a tank plans its way anew when others move, too.</summary>
    private const int StepsToLookAgain = 8;

    private const int StepsBetweenShots = 5;

    private HEntity? _meal;
    private int _chased;
    private float _untilShot;

    // Trees call these.

    /// <summary>Whether the tank stands where smoke is, or soon will be.</summary>
    public bool IsInSmoke() => Self() is { } tank && m_pTankGame.Circle.DepthOf(tank.BodyPosition()) > 0;

    /// <summary>Drives to where the air stays clear, and shoots on the way.</summary>
    public BehaviourStatus LeaveSmoke()
    {
        if (Self() is not { } tank || !IsInSmoke())
        {
            return BehaviourStatus.Success;
        }

        if (m_pathList.Count == 0 || m_iMoveForShootCD >= 25)
        {
            DriveTo(tank, m_pTankGame.Circle.NearestOutside(tank.BodyPosition()));
        }

        return DriveAndShoot(tank);
    }

    /// <summary>Whether the battle has lasted so long that only fighting is left.</summary>
    public bool IsBold() => Global.TimeNowS() - m_pTankGame.m_gameBeginTime > Bold;

    /// <summary>Whether somebody is near who could eat the tank.</summary>
    public bool IsHunted() => !IsBold() && Self() is { } tank && NearestHunter(tank) is not null;

    /// <summary>Runs from whoever could eat it, to where there is the most room.</summary>
    public BehaviourStatus RunAway()
    {
        if (Self() is not { } tank || NearestHunter(tank) is not { } hunter)
        {
            return BehaviourStatus.Success;
        }

        if (m_pathList.Count == 0 || m_iMoveForShootCD >= StepsToLookAgain)
        {
            DriveTo(tank, WayOut(tank.BodyPosition(), hunter.BodyPosition()));
        }

        return DriveAndShoot(tank);
    }

    /// <summary>Chooses the nearest tank that this one could eat. False if there is none near.</summary>
    public bool FindMeal()
    {
        _meal = null;
        _chased = 0;
        if (Self() is not { } tank || !tank.HasBody())
        {
            return false;
        }

        var (size, nearest) = (SizeOf(tank), IsBold() ? float.MaxValue : Appetite);
        foreach (var handle in m_pTankGame.Players.m_playerList.Values)
        {
            if (handle != m_hEntity && Global.getEntityFromHandle(handle) is { } other && CanBeTarget(other) && other.HasBody() && SizeOf(other) < size - Lead
                && Vector3.Distance(other.BodyPosition(), tank.BodyPosition()) is var distance && distance < nearest)
            {
                (_meal, nearest) = (handle, distance);
            }
        }

        return _meal is not null;
    }

    /// <summary>Hunts what it has found. Fails when that takes too long.</summary>
    public BehaviourStatus Hunt()
    {
        if (Self() is not { } tank || Global.getEntityFromHandle(_meal) is not { } meal || !CanBeTarget(meal))
        {
            return BehaviourStatus.Success;
        }

        if (m_pathList.Count == 0 || m_iMoveForShootCD >= StepsToLookAgain)
        {
            DriveTo(tank, meal.BodyPosition());
        }

        DriveAndShoot(tank);
        return ++_chased < StepsToGiveUp * 2 ? BehaviourStatus.Running : BehaviourStatus.Failure;
    }

    /// <summary>Gathers, and shoots on the way.</summary>
    public BehaviourStatus Graze()
    {
        ShootOnTheWay();
        return DriveToPrize();
    }

    /// <summary>
    /// Drives about the field, to another place whenever it gets no farther. Grass hides others from whoever stands outside, and a tank that
    /// waits for them is only shot. Once a second there may be something better to do.
    /// </summary>
    public BehaviourStatus SearchField()
    {
        const int Width = 6, Depth = 9, Second = 25;
        if (Self() is not { } tank || !tank.HasBody())
        {
            return BehaviourStatus.Failure;
        }

        if (m_pathList.Count == 0 || IsHeldUp)
        {
            DriveTo(tank, m_pTankGame.Ground.m_MapCenterPos + new Vector3(Global.Chance.Range(-Width, Width + 1), 0, Global.Chance.Range(-Depth, Depth + 1)));
        }

        _place = null;
        FollowPath(1);
        return m_iMoveForShootCD < Second ? BehaviourStatus.Running : BehaviourStatus.Success;
    }

    private float SizeOf(IEntity tank) => m_pTankGame.getShapeRadius(tank.Body());

    private IEntity? NearestHunter(IEntity tank)
    {
        if (!tank.HasBody())
        {
            return null;
        }

        var (hunter, size, nearest) = ((IEntity?)null, SizeOf(tank), Scare);
        foreach (var handle in m_pTankGame.Players.m_playerList.Values)
        {
            if (handle != m_hEntity && Global.getEntityFromHandle(handle) is { } other && other.getProperty(PROP_ENTITY_HP, 0) > 0 && other.HasBody()
                && SizeOf(other) is var theirs && theirs > size
                && Vector3.Distance(other.BodyPosition(), tank.BodyPosition()) - theirs - size is var gap && gap < nearest)
            {
                (hunter, nearest) = (other, gap);
            }
        }

        return hunter;
    }

    /// <summary>The place around that is farthest from the hunter, and not in a corner.</summary>
    private Vector3 WayOut(Vector3 own, Vector3 hunter)
    {
        const float Far = 4;
        var (best, most) = (own, float.MinValue);
        for (var turn = 0; turn < 12; turn++)
        {
            var (sin, cos) = Angles3.SinCos(turn * MathF.Tau / 12);
            var place = own + new Vector3(cos, 0, sin) * Far;
            if (Ways()?.HasRoom(place, _radius) == false)
            {
                continue;
            }

            var worth = Vector3.Distance(place, hunter) - Vector3.Distance(place, m_pTankGame.Ground.m_MapCenterPos) * 0.25f;
            if (worth > most)
            {
                (best, most) = (place, worth);
            }
        }

        return best;
    }

    private BehaviourStatus DriveAndShoot(IEntity tank)
    {
        ShootOnTheWay();
        _place = null;
        if (m_pathList.Count > 0)
        {
            FollowStep(tank, 1);
        }

        return BehaviourStatus.Running;
    }

    /// <summary>Shoots at whoever is in range, as often as the gun can.</summary>
    private void ShootOnTheWay()
    {
        _untilShot -= getDeltaTime();
        if (_untilShot > 0 || Self() is not { } tank)
        {
            return;
        }

        LookAround(tank);
        _untilShot = findMinHPBulletRange() && Attack() ? getAttackWaitTime() * 0.001f : StepsBetweenShots * StepSeconds;
    }
}
