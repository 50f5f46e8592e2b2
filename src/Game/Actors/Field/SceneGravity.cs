namespace Pimm.Game.Actors;

/// <summary>The way of something that is thrown and comes down on the ground after a second.</summary>
public sealed class SceneGravity(Vector3 vBeginPos, Vector3 vEndPos)
{
    private const float fG = -9.8f;
    private const float Around = 0.05f;

    private readonly float fV = -0.5f * fG - vBeginPos.Y;

    /// <param name="t">From 0 to 1.</param>
    public Vector3 At(float t) => Vector3.Lerp(vBeginPos, vEndPos, t) with { Y = vBeginPos.Y + fV * t + fG * t * t / 2 };

    /// <summary>Where it flies to at a time.</summary>
    public Vector3 Direction(float t) => At(Math.Min(t + Around, 1)) - At(Math.Max(t - Around, 0));
}
