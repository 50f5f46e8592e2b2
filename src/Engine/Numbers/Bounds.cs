namespace Pimm.Engine;

/// <summary>The box along the axes of the world that holds something.</summary>
public readonly record struct Bounds(Vector3 Low, Vector3 High)
{
    public Vector3 Center => (Low + High) / 2;

    public Vector3 Size => High - Low;

    public static Bounds Around(Vector3 center, Vector3 size) => new(center - size / 2, center + size / 2);

    public bool Contains(Vector3 point) => point == Vector3.Clamp(point, Low, High);

    public bool Overlaps(Bounds other) => Vector3.Max(Low, other.Low) is var low && low == Vector3.Min(low, Vector3.Min(High, other.High));

    public Bounds With(Bounds other) => new(Vector3.Min(Low, other.Low), Vector3.Max(High, other.High));

    /// <summary>Where a ray enters, 0 if it starts inside; null if it passes.</summary>
    public float? EntryOf(Ray ray)
    {
        var (enter, leave) = Slabs.Cross(ray.Start, Slabs.Invert(ray.Direction), Low, High);
        return enter <= leave && leave >= 0 ? Math.Max(enter, 0) : null;
    }
}
