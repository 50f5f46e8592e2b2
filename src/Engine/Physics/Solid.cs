namespace Pimm.Engine;

/// <summary>A shape at a place in the world: what colliders stand for, and what queries ask with.</summary>
public readonly record struct Solid
{
    // Spheres and capsules are a line with a radius around it, boxes have axes. The line may be a point.
    internal readonly Vector3 Middle;
    internal readonly Vector3 HalfLine;
    internal readonly float Radius;
    internal readonly bool IsBox;
    internal readonly Vector3 AxisX;
    internal readonly Vector3 AxisY;
    internal readonly Vector3 AxisZ;
    internal readonly Vector3 HalfSize;

    private Solid(Vector3 middle, Vector3 halfLine, float radius) =>
        (Middle, HalfLine, Radius) = (middle, halfLine, radius);

    /// <param name="axes">Each of length 1.</param>
    internal Solid(Vector3 middle, (Vector3 X, Vector3 Y, Vector3 Z) axes, Vector3 halfSize)
    {
        (Middle, HalfSize, IsBox) = (middle, halfSize, true);
        (AxisX, AxisY, AxisZ) = axes;
    }

    public Bounds Bounds => new(Middle - Reach, Middle + Reach);

    internal bool IsPoint => !IsBox && Radius == 0 && HalfLine == Vector3.Zero;

    /// <summary>Half the size of its bounds.</summary>
    internal Vector3 Reach => IsBox
        ? Vector3.Abs(AxisX) * HalfSize.X + Vector3.Abs(AxisY) * HalfSize.Y + Vector3.Abs(AxisZ) * HalfSize.Z
        : Vector3.Abs(HalfLine) + new Vector3(Radius);

    public static Solid Sphere(Vector3 center, float radius) => new(center, Vector3.Zero, radius);

    /// <summary>The radius goes beyond both ends.</summary>
    public static Solid Capsule(Vector3 end, Vector3 otherEnd, float radius) => new((end + otherEnd) / 2, (otherEnd - end) / 2, radius);

    public static Solid Box(Vector3 center, Vector3 size, Quaternion? rotation = null)
    {
        var turned = rotation ?? Quaternion.Identity;
        var axes = (Vector3.Transform(Vector3.UnitX, turned), Vector3.Transform(Vector3.UnitY, turned), Vector3.Transform(Vector3.UnitZ, turned));
        return new Solid(center, axes, Vector3.Abs(size) / 2);
    }

    public Solid MovedBy(Vector3 way) => IsBox
        ? new Solid(Middle + way, (AxisX, AxisY, AxisZ), HalfSize)
        : new Solid(Middle + way, HalfLine, Radius);

    /// <summary>The point of it that is nearest to another one; a point inside gives itself.</summary>
    public Vector3 NearestPoint(Vector3 point)
    {
        if (IsBox)
        {
            return ToWorld(Vector3.Clamp(ToBox(point), -HalfSize, HalfSize));
        }

        var onLine = Middle + HalfLine * SolidMath.Place(point - Middle, HalfLine);
        var way = point - onLine;
        return way.LengthSquared() <= Radius * Radius ? point : onLine + Vector3.Normalize(way) * Radius;
    }

    /// <summary>A point as the box sees it: from its middle, along its axes.</summary>
    internal Vector3 ToBox(Vector3 point) => DirectionToBox(point - Middle);

    internal Vector3 DirectionToBox(Vector3 way) =>
        new(Vector3.Dot(way, AxisX), Vector3.Dot(way, AxisY), Vector3.Dot(way, AxisZ));

    internal Vector3 ToWorld(Vector3 inBox) => Middle + AxisX * inBox.X + AxisY * inBox.Y + AxisZ * inBox.Z;
}
