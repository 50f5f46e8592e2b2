namespace Pimm.Engine;

/// <summary>
/// Angles in degrees about x, y and z. They turn about z first, then x, then y. Wherever battles need an angle, Math finds it: what MathF
/// finds differs from system to system, and the same battle would take another course.
/// </summary>
public static class Angles3
{
    public static Quaternion ToRotation(Vector3 degrees) => Quaternion.CreateFromYawPitchRoll(
        float.DegreesToRadians(degrees.Y),
        float.DegreesToRadians(degrees.X),
        float.DegreesToRadians(degrees.Z));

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
    public static Quaternion FromHeading(float radians) => Quaternion.CreateFromAxisAngle(Vector3.UnitY, -radians);

    public static float ToHeading(Vector3 direction) => (float)Math.Atan2(direction.Z, direction.X);

    private static float Degrees(float radians)
    {
        var degrees = float.RadiansToDegrees(radians) % 360;
        return degrees < 0 ? degrees + 360 : degrees;
    }
}
