using Pimm.Game.Maps;

namespace Pimm.Game.Base;

/// <summary>Ways of creatures over the base.</summary>
public sealed partial class ActorAI
{
    private const float s_PimmSpeed = 1.25f, s_PimmRushSpeed = 2.5f, s_PimmManualSpeed = 3, s_WaterDropSpeed = 0.35f;

    private const float Near = 0.1f;

    private const int MostDraws = 100;

    /// <summary>Where it goes: a place on the map.</summary>
    [NotAValue]
    public Vector3 m_moveTargetPos { get; set; }

    /// <summary>Picks a place some way off. Whoever finds none goes home to the middle of the map.</summary>
    public void FindRandomTarget()
    {
        for (var i = 0; i < MostDraws; i++)
        {
            var (sin, cos) = MathF.SinCos(Chance.Range(0f, MathF.Tau));
            var place = Object.LocalPosition + new Vector3(cos, 0, sin) * Chance.Range(2f, 6f);
            Map.getTileByPos(place, out var x, out var y);
            if (Map.Contains(x, y) && Map.IsUsable(x, y))
            {
                m_moveTargetPos = place with { Y = 0 };
                return;
            }
        }

        m_moveTargetPos = Map.getTilePos(Map.m_mapWith / 2, Map.m_mapHeight / 2);
    }

    public BehaviourStatus MoveToRandomTarget() => Go(m_moveTargetPos, s_PimmSpeed);

    public BehaviourStatus MoveToDropItemTarget() => Go(m_moveTargetPos, s_PimmSpeed);

    public BehaviourStatus MoveToActionTarget() => GoTo(m_ActionTarget, s_PimmRushSpeed);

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

    private BehaviourStatus GoTo(SceneObject? block, float speed) =>
        block.Exists() ? Go(TileMapEditorManager.getBlockCenterPos(block) - _layer.Object.Position, speed) : BehaviourStatus.Failure;

    private void GoToWork(SceneObject block)
    {
        if (GoTo(block, s_PimmManualSpeed) == BehaviourStatus.Running)
        {
            return;
        }

        if (!_layer.DoActionOnCurPostion(this))
        {
            RestartAI();
        }

        m_ManualActionTarget = null;
    }

    private BehaviourStatus Go(Vector3 place, float speed)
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
            SetAnimation("run");
            Object.LocalAngles = new Vector3(0, -float.RadiansToDegrees(Angles3.ToHeading(way)), 0);
        }

        return BehaviourStatus.Running;
    }
}
