using Pimm.Engine.Drawing;

namespace Pimm.Game.Hud;

/// <summary>A high arc from an object to its target: where a shell will land.</summary>
public sealed class DraskBattleParabolicScript : Component
{
    private const float Height = 5, SizeOfTarget = 0.1f;

    /// <summary>The points of the line.</summary>
    public int maxLength = 100;

    /// <summary>The target.</summary>
    public SceneObject? mPos;

    public Line? mLineRenderer;

    /// <summary>Bends towards the middle point without touching it.</summary>
    public static Vector3 CalculateCubicBezierPoint(float t, Vector3 p0, Vector3 p1, Vector3 p2) =>
        ((1 - t) * (1 - t) * p0) + (2 * (1 - t) * t * p1) + (t * t * p2);

    /// <summary>Moves the target, at its height.</summary>
    public void SetTargetPosition(Vector3 place)
    {
        if (mPos.Exists())
        {
            mPos.Position = place with { Y = mPos.Position.Y };
        }
    }

    public void SetTargetScale(float size) => mPos.IfExists()?.LocalScale = new Vector3(size * SizeOfTarget);

    protected override void FrameEnd()
    {
        if (!mLineRenderer.Exists() || !mPos.Exists())
        {
            return;
        }

        var (start, goal) = (Object.Position, mPos.Position);
        var top = Vector3.Lerp(start, goal, 0.5f) + new Vector3(0, Height, 0);
        mLineRenderer.Points.Clear();
        for (var i = 0; i < maxLength; i++)
        {
            mLineRenderer.Points.Add(CalculateCubicBezierPoint(i / (float)maxLength, start, top, goal));
        }
    }
}
