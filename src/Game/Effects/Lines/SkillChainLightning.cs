using Pimm.Engine.Drawing;

namespace Pimm.Game.Effects;

/// <summary>A bolt that jumps from one tank to another: first its head, then its tail follows.</summary>
public sealed class SkillChainLightning : Component
{
    private const float Height = 1;
    private const float Near = 0.5f;
    private const float HeadSpeed = 10, TailSpeed = 100;
    private const float Jitter = 0.22f;

    private readonly List<Line> _lines = [];
    private Vector3 _head;
    private Vector3 _tail;
    private SceneObject? mEndTra;
    private bool _flies;
    private SkillChainEvent? mChainStartEvent;
    private SkillChainEvent? mChainEndEvent;

    /// <param name="chainStartEvent">Called when the head has arrived.</param>
    /// <param name="chainEndEvent">Called when all of it has arrived, or its target has gone.</param>
    public void PlaySkillAnimation(SceneObject start, SceneObject traget, SkillChainEvent? chainStartEvent, SkillChainEvent? chainEndEvent)
    {
        _head = _tail = start.Position;
        (mEndTra, mChainStartEvent, mChainEndEvent, _flies) = (traget, chainStartEvent, chainEndEvent, true);
        Draw();
    }

    protected override void Created() => _lines.AddRange(Object.GetAllBelow<Line>());

    protected override void EachFrame()
    {
        if (!_flies)
        {
            return;
        }

        var goal = mEndTra.Exists() ? mEndTra.Position with { Y = Height } : _head;
        if (Vector3.Distance(_head, goal) > Near)
        {
            _head = Approach(_head, goal, HeadSpeed);
        }
        else if (mChainStartEvent is { } arrived)
        {
            mChainStartEvent = null;
            arrived(Object);
        }
        else if (Vector3.Distance(_tail, goal) > Near)
        {
            _tail = Approach(_tail, goal, TailSpeed);
        }
        else
        {
            var over = mChainEndEvent;
            (mEndTra, mChainEndEvent, _flies) = (null, null, false);
            over?.Invoke(Object);
        }

        Draw();
    }

    protected override void SwitchedOff() => (mEndTra, mChainStartEvent, mChainEndEvent, _flies) = (null, null, null, false);

    private static Vector3 Approach(Vector3 from, Vector3 to, float speed)
    {
        var way = to - from;
        return from + way * MathF.Min(speed * Clock.FrameTime / way.Length(), 1);
    }

    private void Draw()
    {
        Object.Position = _head;
        foreach (var line in _lines)
        {
            LineShape.Stretch(line, _tail, _head, Jitter);
        }
    }
}

/// <summary>Tells of a moment of a bolt.</summary>
/// <param name="bolt">The effect itself.</param>
public delegate void SkillChainEvent(SceneObject bolt);
