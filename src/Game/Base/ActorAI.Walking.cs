using Pimm.Game.Maps;

namespace Pimm.Game.Base;

/// <summary>Ways of creatures over the base.</summary>
public sealed partial class ActorAI
{
    private const float s_PimmSpeed = 1.25f, s_PimmRushSpeed = 2.5f, s_PimmManualSpeed = 3, s_WaterDropSpeed = 0.35f;

    private const float Near = 0.1f;

    private const int MostDraws = 100;

    /// <summary>Seconds after which somebody on his way looks whether it is still the best.</summary>
    private const float LookAgain = 2;

    private readonly List<Vector3> _corners = [];
    private float _untilLook;

    /// <summary>Where it goes: a place on the map.</summary>
    [NotAValue]
    public Vector3 m_moveTargetPos { get; set; }

    /// <summary>Picks a place some way off, nearer where the land is small. Whoever finds none goes home to the middle of the map.</summary>
    public void FindRandomTarget()
    {
        for (var draw = 0; draw < MostDraws; draw++)
        {
            var (sin, cos) = MathF.SinCos(float.DegreesToRadians(Chance.Range(0, 360)));
            var distance = draw < MostDraws / 2 ? Chance.Range(10, 20) : Chance.Range(2, 10);
            var place = Object.LocalPosition + new Vector3(cos, 0, sin) * distance;
            Map.getTileByPos(place, out var x, out var y);
            if (Map.Contains(x, y) && Map.IsUsable(x, y) && !Map.GetBlockEx(x, y).Exists())
            {
                m_moveTargetPos = place with { Y = 0 };
                return;
            }
        }

        m_moveTargetPos = Map.getTilePos(Map.m_mapWith / 2, Map.m_mapHeight / 2);
    }

    public BehaviourStatus MoveToRandomTarget() => Go(m_moveTargetPos, s_PimmSpeed);

    public BehaviourStatus MoveToDropItemTarget() => Go(m_moveTargetPos, s_PimmSpeed);

    /// <summary>Somebody else may get there first; then there is nothing left to do.</summary>
    public BehaviourStatus MoveToActionTarget() =>
        m_ActionTarget.Exists() && _layer.HasWork(m_ActionTarget) ? GoToWorkAt(m_ActionTarget, s_PimmRushSpeed) : BehaviourStatus.Failure;

    public BehaviourStatus MoveToSleepTarget() => GoTo(m_SleepingTarget, s_PimmSpeed);

    public BehaviourStatus MoveToTarget() => Go(m_moveTargetPos, s_WaterDropSpeed);

    /// <summary>The player sends it to a block, or lets it decide for itself again.</summary>
    public void StartManualOperation(SceneObject? block)
    {
        m_ManualActionTarget = block;
        if (block.Exists())
        {
            IsPaused = false;
        }
    }

    /// <summary>Glides to a place, and from there goes on to its goal. Those in houses are there at once.</summary>
    public void GoAlong(Vector3 place, Vector3 goal)
    {
        m_moveTargetPos = goal;
        if (Object.Active)
        {
            Map.MoveToTarget(Object, place, TileMapEdit.s_BlockMoveDt);
        }
        else
        {
            Object.LocalPosition = place;
        }
    }

    /// <summary>Whoever was put down in the middle of a house stands before its door, not in its walls.</summary>
    public void StepOutside()
    {
        if (_layer.BlockBelow(this) is { } house && house.Get<OrientedBlock>() is { m_blockSizeX: > 1 } size)
        {
            Object.LocalPosition = MiddleOf(house) + new Vector3(0, 0, EdgeOf(size.m_blockSizeY));
        }
    }

    private BehaviourStatus GoTo(SceneObject? block, float speed) =>
        block.Exists() ? Go(MiddleOf(block), speed) : BehaviourStatus.Failure;

    private void GoToWork(SceneObject block)
    {
        if (GoToWorkAt(block, s_PimmManualSpeed) == BehaviourStatus.Running)
        {
            return;
        }

        if (!_layer.DoActionOnCurPostion(this))
        {
            RestartAI();
        }

        m_ManualActionTarget = null;
    }

    /// <summary>Goes to the front edge of a block, where the player sees who works there, and turns to it.</summary>
    private BehaviourStatus GoToWorkAt(SceneObject block, float speed)
    {
        var middle = MiddleOf(block);
        var size = block.Get<OrientedBlock>()!;
        var places = TileMapEdit.GetMaxActionPimmLimit(block);
        var side = places > 1 ? ((float)_layer.PlaceAt(block, this) / (places - 1) - 0.5f) * (size.m_blockSizeX - 0.2f) : 0;
        var status = Go(middle + new Vector3(side, 0, EdgeOf(size.m_blockSizeY)), speed);
        if (status == BehaviourStatus.Success)
        {
            TurnTo(middle - Object.LocalPosition);
        }

        return status;
    }

    private Vector3 MiddleOf(SceneObject block) => TileMapEditorManager.getBlockCenterPos(block) - _layer.Object.Position;

    private static float EdgeOf(int size) => Near + 0.04f - size / 2f;

    private BehaviourStatus Go(Vector3 place, float speed)
    {
        place.Y = 0;
        if (Type != ActorType.ePimm)
        {
            return Step(place, speed);
        }

        if (Vector3.Distance(Object.LocalPosition with { Y = 0 }, place) <= Near)
        {
            return BehaviourStatus.Success;
        }

        // Those who make way for others lose theirs.
        if (_corners.Count == 0 || _corners[^1] != place || _untilLook <= 0)
        {
            _layer.FindWay(Object.LocalPosition, place, _corners);
            _untilLook = LookAgain;
        }

        _untilLook -= Clock.FrameTime;
        SetAnimation("run");
        while (_corners.Count > 1 && Vector3.Distance(Object.LocalPosition with { Y = 0 }, _corners[0]) <= Near)
        {
            _corners.RemoveAt(0);
        }

        Step(_corners[0], speed);
        return BehaviourStatus.Running;
    }

    private BehaviourStatus Step(Vector3 place, float speed)
    {
        var way = (place - Object.LocalPosition) with { Y = 0 };
        var distance = way.Length();
        if (distance <= Near)
        {
            return BehaviourStatus.Success;
        }

        Object.LocalPosition += way / distance * Math.Min(speed * Clock.FrameTime, distance);
        if (Type == ActorType.ePimm)
        {
            TurnTo(way);
        }

        return BehaviourStatus.Running;
    }

    private void TurnTo(Vector3 way) => Object.LocalAngles = new Vector3(0, -float.RadiansToDegrees(Angles3.ToHeading(way)), 0);
}
