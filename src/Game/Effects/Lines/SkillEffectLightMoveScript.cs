using Pimm.Engine.Drawing;

namespace Pimm.Game.Effects;

/// <summary>A glow that runs along a line from its end to its beginning, again and again.</summary>
public sealed class SkillEffectLightMoveScript : Component
{
    private const float Near = 0.1f;

    private int iIndex = -1;

    /// <summary>The line, or that of the object above.</summary>
    public Line? mLineRenderer { get; set; }

    public float fSpeed { get; set; } = 10;

    protected override void Created() => mLineRenderer = mLineRenderer.IfExists() ?? Object.Parent.IfExists()?.Get<Line>();

    protected override void EachFrame()
    {
        if (mLineRenderer.IfExists()?.Points is not { Count: > 0 } points)
        {
            return;
        }

        if (iIndex < 0 || iIndex >= points.Count - 1)
        {
            Object.JumpTo(points[^1]);
            iIndex = points.Count - 2;
            return;
        }

        var way = points[iIndex] - Object.Position;
        var step = fSpeed * Clock.FrameTime;
        Object.Position += way.Length() > step ? Numbers.Normalize(way) * step : way;
        if (Vector3.Distance(Object.Position, points[iIndex]) < Near)
        {
            iIndex--;
        }
    }
}
