namespace Pimm.Engine;

/// <summary>Small calculations on vectors and rotations that the game's rules use, in single precision.</summary>
public static class Numbers
{
    /// <summary>The angle between two directions in degrees, from 0 to 180.</summary>
    public static float Angle(Vector3 a, Vector3 b)
    {
        var lengths = MathF.Sqrt(a.LengthSquared() * b.LengthSquared());
        return lengths < 1e-15f ? 0 : float.RadiansToDegrees((float)Math.Acos(Math.Clamp(Vector3.Dot(a, b) / lengths, -1, 1)));
    }

    public static float Angle(Quaternion a, Quaternion b) =>
        float.RadiansToDegrees(2 * (float)Math.Acos(Math.Min(MathF.Abs(Quaternion.Dot(a, b)), 1)));

    /// <summary>The shortest turn from one direction to another.</summary>
    public static Quaternion Turn(Vector3 from, Vector3 to)
    {
        (from, to) = (Normalize(from), Normalize(to));
        var dot = Vector3.Dot(from, to);
        if (dot < -0.99999f)
        {
            var axis = Vector3.Cross(MathF.Abs(from.Y) < 0.9f ? Vector3.UnitY : Vector3.UnitX, from);
            return new Quaternion(Normalize(axis), 0);
        }

        return Quaternion.Normalize(new Quaternion(Vector3.Cross(from, to), 1 + dot));
    }

    /// <summary>Leaves zero at zero.</summary>
    public static Vector3 Normalize(Vector3 v)
    {
        var length = v.Length();
        return length > 1e-5f ? v / length : Vector3.Zero;
    }

    /// <summary>Blends two values; t counts as 0 below 0 and as 1 above 1.</summary>
    public static float Blend(float a, float b, float t) => a + (b - a) * Math.Clamp(t, 0, 1);

    public static Vector3 Blend(Vector3 a, Vector3 b, float t) => a + (b - a) * Math.Clamp(t, 0, 1);

    /// <summary>Where a ray meets a plane; null when it runs along it or away from it.</summary>
    public static float? RayToPlane(Vector3 start, Vector3 direction, Vector3 onPlane, Vector3 normal)
    {
        var speed = Vector3.Dot(direction, normal);
        var distance = MathF.Abs(speed) < 1e-6f ? -1 : Vector3.Dot(onPlane - start, normal) / speed;
        return distance < 0 ? null : distance;
    }
}
