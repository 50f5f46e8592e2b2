namespace Pimm.Engine;

/// <summary>
/// Angles in degrees about x, y and z. They turn about z first, then x, then y. Wherever battles need an angle, Math finds it: what MathF
/// finds differs from system to system, and the same battle would take another course.
/// </summary>
public static class Angles3
{
    public static Quaternion ToRotation(Vector3 degrees)
    {
        var (sinX, cosX) = SinCos(float.DegreesToRadians(degrees.X) / 2);
        var (sinY, cosY) = SinCos(float.DegreesToRadians(degrees.Y) / 2);
        var (sinZ, cosZ) = SinCos(float.DegreesToRadians(degrees.Z) / 2);
        return new Quaternion(
            cosY * sinX * cosZ + sinY * cosX * sinZ,
            sinY * cosX * cosZ - cosY * sinX * sinZ,
            cosY * cosX * sinZ - sinY * sinX * cosZ,
            cosY * cosX * cosZ + sinY * sinX * sinZ);
    }

    /// <summary>Like MathF.SinCos, but the same on all systems.</summary>
    public static (float Sin, float Cos) SinCos(float radians)
    {
        var (sin, cos) = Math.SinCos(radians);
        return ((float)sin, (float)cos);
    }

    public static Quaternion About(Vector3 axis, float radians)
    {
        var (sin, cos) = SinCos(radians / 2);
        return new Quaternion(axis * sin, cos);
    }

    /// <summary>The angles of a rotation, from 0 to 360.</summary>
    public static Vector3 Of(Quaternion q)
    {
        var sinX = 2 * (q.W * q.X - q.Y * q.Z);
        if (MathF.Abs(sinX) > 0.99999f)
        {
            // Looking straight up or down, y and z turn about the same axis: all of it goes to y.
            return new Vector3(sinX > 0 ? 90 : 270, Degrees(2 * (float)Math.Atan2(q.Y, q.W)), 0);
        }

        return new Vector3(
            Degrees((float)Math.Asin(sinX)),
            Degrees((float)Math.Atan2(2 * (q.W * q.Y + q.X * q.Z), 1 - 2 * (q.X * q.X + q.Y * q.Y))),
            Degrees((float)Math.Atan2(2 * (q.W * q.Z + q.X * q.Y), 1 - 2 * (q.X * q.X + q.Z * q.Z))));
    }

    /// <summary>A direction on the ground as heading h means (cos h, 0, sin h); the yaw that turns a model there is -h.</summary>
    public static Quaternion FromHeading(float radians) => About(Vector3.UnitY, -radians);

    public static float ToHeading(Vector3 direction) => (float)Math.Atan2(direction.Z, direction.X);

    private static float Degrees(float radians)
    {
        var degrees = float.RadiansToDegrees(radians) % 360;
        return degrees < 0 ? degrees + 360 : degrees;
    }
}
