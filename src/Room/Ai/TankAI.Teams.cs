using Pimm.Room.Framework;
using static Pimm.Room.Framework.EntityPropDef;

namespace Pimm.Room.Ai;

/// <summary>What a battle of teams is about: gathering what scores, and staying together.</summary>
public sealed partial class TankAI
{
    /// <summary>How near to the middle of a thing a tank touches it for sure.</summary>
    private const float AtThing = 0.5f;

    /// <summary>Farther from all friends than this, a tank looks for them before it looks for a fight.</summary>
    private const float Lonely = 5;

    /// <summary>What the tank is after, and where it lies.</summary>
    private HEntity? _prize;

    // Trees call these.

    /// <summary>
    /// Chooses the nearest thing that scores, or where nothing does one that helps. What lies nearer to a friend is left to him. False
    /// if there is none.
    /// </summary>
    public bool FindPrize()
    {
        var before = _prize;
        (_prize, _searched) = (null, 0);
        if (m_pTankGame.Things.m_sceneEntityList.Count == 0 || Self() is not { } tank || !tank.HasBody())
        {
            return false;
        }

        LookAround(tank);
        var (own, nearest) = (tank.BodyPosition(), float.MaxValue);
        foreach (var handle in m_pTankGame.Things.m_sceneEntityList)
        {
            if (Global.getEntityFromHandle(handle) is { } thing && IsPrize(thing.getProperty(PROP_ENTITY_BASEID, 0), tank)
                && thing.BodyPosition() is var place && Vector3.Distance(own, place) is var distance && distance < nearest
                && !IsAnyNear(_friends, place, distance - (handle == before ? Loyalty : 0)))
            {
                (_prize, nearest) = (handle, distance);
            }
        }

        if (_prize != before)
        {
            ClearPath();
        }

        return _prize is not null;
    }

    /// <summary>Nobody needs a repair kit before he is hurt, and where fruits count, before he is hurt badly.</summary>
    private bool IsPrize(int thing, IEntity tank)
    {
        const int RepairKit = 2;
        var score = m_pTankGame.Score;
        return thing == RepairKit ? Health(tank) < (score.m_iScoreGrabItem > 0 ? 0.4f : 0.7f) && m_pTankGame.Targets.IsWanted(thing)
            : score.m_iScoreGrabItem > 0 ? score.m_mapScoreGrabItems.ContainsKey(thing)
            : m_pTankGame.Targets.IsWanted(thing);
    }

    /// <summary>Drives towards what it has found, until it is taken, by whomever. Now and then it looks whether something else lies nearer.</summary>
    public BehaviourStatus DriveToPrize()
    {
        if (Self() is not { } tank || Global.getEntityFromHandle(_prize) is not { } thing)
        {
            return BehaviourStatus.Success;
        }

        if (thing.getProperty(PROP_ENTITY_PICK_TIME, 0) > 0 && Vector3.Distance(tank.BodyPosition(), thing.BodyPosition()) < AtThing)
        {
            // It takes a moment.
            return ++_searched < StepsToGiveUp ? BehaviourStatus.Running : BehaviourStatus.Success;
        }

        if (m_pathList.Count == 0 || m_iMoveForShootCD >= 25)
        {
            DriveTo(tank, thing.BodyPosition());
            if (m_pathList.Count == 0)
            {
                return BehaviourStatus.Failure;
            }
        }

        // Where it will fight from is another question afterwards.
        _place = null;
        FollowStep(tank, 1, GiveWay(tank.BodyPosition(), m_pathList[m_posNodeIndex]));
        return ++_searched < StepsToGiveUp ? BehaviourStatus.Running : BehaviourStatus.Success;
    }

    /// <summary>The time between two shots is time to gather.</summary>
    public BehaviourStatus GatherWhileWaiting()
    {
        DriveToPrize();
        return WaitTimeS();
    }

    /// <summary>Whether all friends are far away. A tank without friends isn't lonely.</summary>
    public bool IsLonely() => Self() is { } tank && _friends.Count > 0 && !IsAnyNear(_friends, tank.BodyPosition(), Lonely);

    /// <summary>Drives towards the nearest friend for a moment.</summary>
    public BehaviourStatus JoinFriends()
    {
        if (Self() is not { } tank || _friends.Count == 0)
        {
            return BehaviourStatus.Failure;
        }

        if (m_pathList.Count == 0 || m_iMoveForShootCD >= 25)
        {
            LookAround(tank);
            DriveTo(tank, _friends.Select(friend => friend.Position).DefaultIfEmpty(tank.BodyPosition())
                .MinBy(place => Vector3.Distance(place, tank.BodyPosition())));
        }

        _place = null;
        FollowStep(tank, 1);
        return IsLonely() ? BehaviourStatus.Running : BehaviourStatus.Success;
    }
}
