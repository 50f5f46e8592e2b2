using Pimm.Shared.Protocol;

namespace Pimm.Room.Battle.Field;

/// <summary>Places and turns as messages and map items write them, and headings in degrees.</summary>
public static class Geometry
{
    public static Vector3 ToVector3(this PBVector3? place) => place is null ? Vector3.Zero : new Vector3(place.x, place.y, place.z);

    public static PBVector3 ToProtocol(this Vector3 place) => new() { x = place.X, y = place.Y, z = place.Z };

    public static Quaternion ToQuaternion(this PBQuat? turn) =>
        turn is null or { x: 0, y: 0, z: 0, w: 0 } ? Quaternion.Identity : new Quaternion(turn.x, turn.y, turn.z, turn.w);

    public static PBQuat ToProtocol(this Quaternion turn) => new() { x = turn.X, y = turn.Y, z = turn.Z, w = turn.W };

    /// <summary>The turn about the vertical axis that lets a front, +x, look along a direction.</summary>
    public static Quaternion Towards(Vector3 direction) => Angles3.FromHeading(Angles3.ToHeading(direction));

    /// <summary>The heading that clients are told, in degrees: 90 looks along -z.</summary>
    public static float quaternion2ClientAngle(Quaternion turn)
    {
        var front = Vector3.Transform(Vector3.UnitX, turn);
        return float.RadiansToDegrees(-Angles3.ToHeading(front));
    }
}
