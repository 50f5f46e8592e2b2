namespace Pimm.Engine;

/// <summary>
/// A wheel of a car: a ray down to the ground, a spring, and a tyre that rolls along the object's front and grips to the
/// side. The car is the <see cref="RigidBody"/> above it.
/// </summary>
[Order(int.MaxValue - 2)]
public sealed class WheelCollider : Component
{
    private Hit _ground;

    public Vector3 Center { get; set; }

    public float Radius { get; set; } = 0.35f;

    /// <summary>How far the wheel can sink from where it hangs free.</summary>
    public float SuspensionDistance { get; set; } = 0.3f;

    /// <summary>Newtons for a unit of the way.</summary>
    public float Spring { get; set; } = 35_000;

    /// <summary>Newtons for a unit a second.</summary>
    public float Damper { get; set; } = 4_500;

    /// <summary>How much of its load the tyre can hold against a push.</summary>
    public float Grip { get; set; } = 1.4f;

    /// <summary>Drives forwards, or backwards below zero.</summary>
    public float MotorTorque { get; set; }

    public float BrakeTorque { get; set; }

    /// <summary>Degrees to the right.</summary>
    public float SteerAngle { get; set; }

    public int Mask { get; set; } = Layers.Mask(Layers.Default, Layers.ColBrick);

    public bool IsGrounded { get; private set; }

    /// <summary>Where the wheel stands; false in the air.</summary>
    public bool GetGround(out Hit hit)
    {
        hit = _ground;
        return IsGrounded;
    }

    protected internal override void EachStep()
    {
        if (Object.GetAbove<RigidBody>() is not { IsKinematic: false } car)
        {
            IsGrounded = false;
            return;
        }

        var (top, up, reach) = (Object.ToWorld(Center), Object.AxisY, Radius + SuspensionDistance);
        _ground = Object.Space.CastAll(new Ray(top, -up), reach, Mask).Find(hit => !hit.Collider.Object.IsBelow(car.Object));
        IsGrounded = _ground.Collider is not null;
        if (!IsGrounded)
        {
            return;
        }

        var speed = car.VelocityAt(_ground.Point);
        var load = Math.Max((reach - _ground.Distance) * Spring - Vector3.Dot(speed, up) * Damper, 0);
        var steered = Vector3.Transform(Object.Front, Quaternion.CreateFromAxisAngle(up, float.DegreesToRadians(SteerAngle)));
        var side = Numbers.Normalize(Vector3.Cross(steered, _ground.Normal));
        var ahead = Vector3.Cross(_ground.Normal, side);

        // What would stop the wheel's share of the car within this step is the most that brake and tyre can do.
        var share = car.Mass / Math.Max(car.Object.GetAllBelow<WheelCollider>().Count, 1) / Clock.StepLength;
        var along = Vector3.Dot(speed, ahead) * share;
        var brake = Math.Min(BrakeTorque / Radius, MathF.Abs(along));
        var push = ahead * (MotorTorque / Radius - MathF.CopySign(brake, along)) - side * (Vector3.Dot(speed, side) * share);
        var most = load * Grip;
        car.AddForce(up * load + (push.Length() > most ? Numbers.Normalize(push) * most : push), _ground.Point);
    }
}
