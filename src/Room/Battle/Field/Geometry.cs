using Pimm.Room.Framework;
using Pimm.Shared.Protocol;

namespace Pimm.Room.Battle.Field;

/// <summary>
/// Places and turns as messages and map items write them. Of a direction on the ground there are two angles, both in degrees:
/// its heading h, with which moves come, means (cos h, 0, sin h); its yaw is what turns a front, +x, there, and is the same
/// with the other sign. Guns, dashes and clients have yaws.
/// </summary>
public static class Geometry
{
    public static Vector3 ToVector3(this PBVector3? place) => place is null ? Vector3.Zero : new Vector3(place.x, place.y, place.z);

    public static PBVector3 ToProtocol(this Vector3 place) => new() { x = place.X, y = place.Y, z = place.Z };

    public static Quaternion ToQuaternion(this PBQuat? turn) =>
        turn is null or { x: 0, y: 0, z: 0, w: 0 } ? Quaternion.Identity : new Quaternion(turn.x, turn.y, turn.z, turn.w);

    public static PBQuat ToProtocol(this Quaternion turn) => new() { x = turn.X, y = turn.Y, z = turn.Z, w = turn.W };

    /// <summary>The turn about the vertical axis that lets a front, +x, look along a direction.</summary>
    public static Quaternion Towards(Vector3 direction) => Angles3.FromHeading(Angles3.ToHeading(direction));

    public static Quaternion FromYaw(float yaw) => Angles3.FromHeading(-float.DegreesToRadians(yaw));

    public static float YawOf(Vector3 direction) => float.RadiansToDegrees(-Angles3.ToHeading(direction));

    /// <summary>Where a yaw looks.</summary>
    public static Vector3 Ahead(float yaw)
    {
        var (sin, cos) = Angles3.SinCos(float.DegreesToRadians(yaw));
        return new Vector3(cos, 0, -sin);
    }

    /// <summary>Where a turned body looks.</summary>
    public static Vector3 Front(this SceneObject body) => Vector3.Transform(Vector3.UnitX, body.Rotation);

    /// <summary>The yaw of a body, as clients are told: 90 looks along -z.</summary>
    public static float quaternion2ClientAngle(Quaternion turn) => YawOf(Vector3.Transform(Vector3.UnitX, turn));

    /// <summary>The yaw of an entity's body, as clients are told; 0 without one.</summary>
    public static float BodyYaw(this IEntity entity) => entity.Body() is { } body && body.Exists() ? quaternion2ClientAngle(body.Rotation) : 0;

    /// <summary>A way over the ground of length 1; none stays none.</summary>
    public static Vector3 OnGround(Vector3 way) => Numbers.Normalize(way with { Y = 0 });
}
