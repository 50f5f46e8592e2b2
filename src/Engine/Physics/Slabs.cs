namespace Pimm.Engine;

/// <summary>Rays against boxes along the axes.</summary>
internal static class Slabs
{
    /// <summary>One by each part of a direction; for zero a number so large that it decides, yet gives no infinities.</summary>
    public static Vector3 Invert(Vector3 direction) => new(Invert(direction.X), Invert(direction.Y), Invert(direction.Z));

    /// <summary>Where the line of a ray enters and leaves. It misses the box if it would leave before it enters.</summary>
    public static (float Enter, float Leave) Cross(Vector3 start, Vector3 inverse, Vector3 low, Vector3 high)
    {
        var (a, b) = ((low - start) * inverse, (high - start) * inverse);
        var (near, far) = (Vector3.MinNative(a, b), Vector3.MaxNative(a, b));
        return (float.MaxNative(near.X, float.MaxNative(near.Y, near.Z)), float.MinNative(far.X, float.MinNative(far.Y, far.Z)));
    }

    private static float Invert(float part) => MathF.Abs(part) > 1e-12f ? 1 / part : 1e12f;
}
