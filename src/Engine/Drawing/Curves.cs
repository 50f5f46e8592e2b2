namespace Pimm.Engine.Drawing;

internal static class Curves
{
    /// <summary>A place on the smooth curve through four points, between the middle two.</summary>
    public static Vector3 Between(Vector3 before, Vector3 a, Vector3 b, Vector3 after, float t) =>
        a + (b - before + (before * 2 - a * 5 + b * 4 - after + ((a - b) * 3 + after - before) * t) * t) * (t * 0.5f);

    public static Vector2 Between(Vector2 before, Vector2 a, Vector2 b, Vector2 after, float t) =>
        Between(new Vector3(before, 0), new Vector3(a, 0), new Vector3(b, 0), new Vector3(after, 0), t).AsVector2();
}
