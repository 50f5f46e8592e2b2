using Pimm.Core.Events;
using Pimm.Shared.Protocol;

namespace Pimm.Game.Actors;

/// <summary>The smoke around all who are left. The room says how small it becomes, and in how many seconds.</summary>
public sealed class SmokeRing : Component
{
    private const int Puffs = 44;

    /// <summary>Radians a second.</summary>
    private const float Drift = 0.04f;

    private readonly List<SceneObject> _puffs = [];
    private float _goal;
    private float _speed;

    /// <summary>One of those that make up the ring, its inner side to -x.</summary>
    public SceneObject? mPuff;

    /// <summary>From the middle to the smoke.</summary>
    public float Radius { get; set; } = 16;

    protected override void Created()
    {
        _goal = Radius;
        for (var i = 0; mPuff.Exists() && i < Puffs; i++)
        {
            var puff = mPuff.Clone(Object);
            puff.Active = true;
            _puffs.Add(puff);
        }

        this.Listen(OnRecvPackage);
        Place();
    }

    protected override void EachFrame()
    {
        Radius = Math.Max(_goal, Radius - _speed * Clock.FrameTime);
        Place();
    }

    private void OnRecvPackage(SCMessage msg)
    {
        if (msg is not { iCmd: GAMECMD.CMD_RECEIVE_SHRINK_CIRCLE, scReceiveShrinkCircle: { } circle })
        {
            return;
        }

        var closes = circle.iState == enShinkCircleState.enReduceShinkState_Begin;
        Radius = circle.iState == enShinkCircleState.enReduceShinkState_End ? circle.fRadiusDst : circle.fRadiusSrc;
        (_goal, _speed) = closes ? (circle.fRadiusDst, (circle.fRadiusSrc - circle.fRadiusDst) / Math.Max(circle.iReduceTime, 1)) : (Radius, 0);
    }

    private void Place()
    {
        const float Wide = 14, Breath = 0.1f;
        var size = Math.Clamp(Radius / Wide, 0.4f, 1);
        foreach (var (i, puff) in _puffs.Index())
        {
            // No two neighbours are alike, and each breathes in its own time.
            var (own, breath) = (i * 0.618f % 1, MathF.Sin((float)Clock.Now + i * 2.4f));
            var angle = (float)(Clock.Now * Drift) + (i + own * 0.5f) * MathF.Tau / Puffs;
            puff.LocalPosition = new Vector3(MathF.Cos(angle), 0, MathF.Sin(angle)) * (Radius + own * size);
            puff.LocalScale = new Vector3(size * (0.8f + own * 0.6f + breath * Breath));
            puff.LocalAngles = new Vector3(0, own * 90 - float.RadiansToDegrees(angle) - 45, 0);
        }
    }
}
