namespace Pimm.Engine;

/// <summary>
/// Falls, flies and tumbles by itself, for pieces of what has burst and for cars. Everything else in a battle stands
/// where code puts it and needs none. In a skill pause bodies rest.
/// </summary>
[Order(int.MaxValue - 1)]
public sealed class RigidBody : Component
{
    private Vector3 _impulse;
    private Vector3 _spin;
    private bool _isKinematic;

    /// <summary>In kilograms.</summary>
    public float Mass { get; set; } = 1;

    public bool UsesGravity { get; set; } = true;

    /// <summary>Moves only where code puts it. Others still bump into its colliders.</summary>
    public bool IsKinematic
    {
        get => _isKinematic;
        set
        {
            _isKinematic = value;
            if (value)
            {
                Simulation.Now.Remove(this);
            }
        }
    }

    /// <summary>From the object's own origin. Left out, the middle of its colliders.</summary>
    public Vector3? CenterOfMass { get; set; }

    /// <summary>The layers of resting colliders that it bumps into. Moving bodies always bump into each other.</summary>
    public int Mask { get; set; } = Layers.Mask(Layers.Default, Layers.ColBrick);

    /// <summary>From 0 for a stone to 1 for a rubber ball.</summary>
    public float Bounce { get; set; } = 0.3f;

    /// <summary>Units per second.</summary>
    [NotAValue]
    public Vector3 Velocity
    {
        get => Moving?.Velocity ?? Vector3.Zero;
        set => Start().Velocity = value;
    }

    /// <summary>The axis about which it turns, as long as the radians per second.</summary>
    [NotAValue]
    public Vector3 AngularVelocity
    {
        get => Moving?.AngularVelocity ?? Vector3.Zero;
        set => Start().AngularVelocity = value;
    }

    /// <summary>The middle of its mass in the world.</summary>
    public Vector3 Center => Moving?.Center ?? Object.ToWorld(CenterOfMass ?? Vector3.Zero);

    /// <summary>Its part in the simulation, while it has one.</summary>
    internal MovingBody? Moving { get; set; }

    /// <summary>How fast a point of the body moves.</summary>
    public Vector3 VelocityAt(Vector3 point) => Velocity + Vector3.Cross(AngularVelocity, point - Center);

    /// <summary>Pushes during this step, at the middle of its mass or at a point of the world.</summary>
    public void AddForce(Vector3 force, Vector3? at = null)
    {
        _impulse += force * Clock.StepLength;
        if (at is { } point)
        {
            AddTorque(Vector3.Cross(point - Center, force));
        }
    }

    /// <summary>Turns about an axis of the world during this step.</summary>
    public void AddTorque(Vector3 torque) => _spin += torque * Clock.StepLength;

    /// <summary>Pushes away from a point during this step.</summary>
    /// <param name="radius">Beyond it nothing happens, and up to it the force grows less. 0 pushes with full force at any distance.</param>
    /// <param name="upward">Puts the point so much lower, which throws things up.</param>
    public void Explode(float force, Vector3 from, float radius = 0, float upward = 0)
    {
        var nearest = Object.Get<Collider>()?.NearestPoint(from) ?? Center;
        var part = radius <= 0 ? 1 : 1 - (nearest - from).Length() / radius;
        if (part > 0)
        {
            var away = Numbers.Normalize(Center - (from - new Vector3(0, upward, 0)));
            AddForce((away == Vector3.Zero ? Vector3.UnitY : away) * force * part, nearest);
        }
    }

    protected internal override void SwitchedOff() => Simulation.Now.Remove(this);

    protected internal override void EachStep()
    {
        if (!IsKinematic)
        {
            Simulation.Now.Add(this);
        }

        Simulation.Now.Step();
    }

    /// <summary>What has pushed the body since the last step.</summary>
    internal (Vector3 Impulse, Vector3 Spin) TakePushes()
    {
        var pushes = (_impulse, _spin);
        (_impulse, _spin) = (Vector3.Zero, Vector3.Zero);
        return pushes;
    }

    private MovingBody Start()
    {
        Simulation.Now.Add(this);
        return Moving!;
    }
}
