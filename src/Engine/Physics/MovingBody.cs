using Jitter2.Collision.Shapes;
using Jitter2.Dynamics;
using Jitter2.LinearMath;

namespace Pimm.Engine;

/// <summary>A body as the physics library knows it: its origin is the middle of its mass.</summary>
internal sealed class MovingBody
{
    private readonly Jitter2.Dynamics.RigidBody _body;
    private readonly RigidBody _owner;
    private readonly Vector3 _center;
    private Vector3 _shownPosition;
    private Quaternion _shownRotation;
    private (Vector3 Impulse, Vector3 Spin) _pushes;

    public MovingBody(Jitter2.World world, RigidBody owner)
    {
        _owner = owner;
        _body = world.CreateRigidBody();
        var item = owner.Object;
        var (rotation, colliders) = (item.Rotation, Bodies.CollidersOf(owner));
        var solids = colliders.ConvertAll(static collider => collider.Solid);
        var center = owner.CenterOfMass is { } own ? item.ToWorld(own)
            : solids.Count == 0 ? item.Position
            : solids.Aggregate(Vector3.Zero, static (sum, solid) => sum + solid.Middle) / solids.Count;
        _center = Vector3.Transform(center - item.Position, Quaternion.Inverse(rotation));
        foreach (var solid in solids)
        {
            _body.AddShape(Bodies.ShapeOf(solid, center, rotation), MassInertiaUpdateMode.Preserve);
        }

        _body.SetMassInertia(Math.Max(owner.Mass, 0.001f));
        _body.Friction = 0.6f;
        Place();
    }

    public Vector3 Center => Bodies.Vector(_body.Position);

    public Vector3 Velocity
    {
        get => Bodies.Vector(_body.Velocity);
        set => _body.Velocity = Bodies.Vector(value);
    }

    public Vector3 AngularVelocity
    {
        get => Bodies.Vector(_body.AngularVelocity);
        set => _body.AngularVelocity = Bodies.Vector(value);
    }

    public Bounds Bounds
    {
        get
        {
            var bounds = new Bounds(Center, Center);
            foreach (var shape in _body.Shapes)
            {
                var box = shape.WorldBoundingBox;
                bounds = bounds.With(new Bounds(Bodies.Vector(box.Min), Bodies.Vector(box.Max)));
            }

            return bounds;
        }
    }

    public void Leave(Jitter2.World world) => world.Remove(_body);

    /// <summary>Before a step: where code has put the object, and what has pushed it.</summary>
    public void TakeOver()
    {
        var item = _owner.Object;
        if (item.Position != _shownPosition || item.Rotation != _shownRotation)
        {
            Place();
        }

        _body.AffectedByGravity = _owner.UsesGravity;
        _body.Restitution = Math.Clamp(_owner.Bounce, 0, 1);
        _pushes = _owner.TakePushes();
    }

    /// <summary>Each part of a step gets its share of the pushes, or a car would bob on its springs.</summary>
    public void Push(float share)
    {
        var (impulse, spin) = (_pushes.Impulse * share, _pushes.Spin * share);
        if (impulse != Vector3.Zero)
        {
            _body.ApplyImpulse(Bodies.Vector(impulse));
        }

        if (spin != Vector3.Zero)
        {
            var own = JVector.ConjugatedTransform(Bodies.Vector(spin), _body.Orientation);
            _body.AngularVelocity += JVector.Transform(JVector.Transform(own, _body.InverseInertia), _body.Orientation);
        }
    }

    /// <summary>After a step: the object goes where the body is.</summary>
    public void Show()
    {
        if (!_body.IsActive)
        {
            return;
        }

        var item = _owner.Object;
        var rotation = Bodies.Turn(_body.Orientation);
        item.Rotation = rotation;
        item.Position = Center - Vector3.Transform(_center, rotation);
        (_shownPosition, _shownRotation) = (item.Position, item.Rotation);
    }

    private void Place()
    {
        var item = _owner.Object;
        (_shownPosition, _shownRotation) = (item.Position, item.Rotation);
        _body.Orientation = Bodies.Turn(_shownRotation);
        _body.Position = Bodies.Vector(_shownPosition + Vector3.Transform(_center, _shownRotation));
    }
}

/// <summary>Between the engine's shapes and numbers and those of the physics library.</summary>
internal static class Bodies
{
    private const float Thinnest = 0.01f;

    public static JVector Vector(Vector3 vector) => new(vector.X, vector.Y, vector.Z);

    public static Vector3 Vector(JVector vector) => new(vector.X, vector.Y, vector.Z);

    public static JBoundingBox Box(Bounds bounds) => new(Vector(bounds.Low), Vector(bounds.High));

    public static Quaternion Turn(JQuaternion turn) => new(turn.X, turn.Y, turn.Z, turn.W);

    public static JQuaternion Turn(Quaternion turn) => new(turn.X, turn.Y, turn.Z, turn.W);

    /// <summary>The colliders on a body's object and below it, without those of other bodies.</summary>
    public static List<Collider> CollidersOf(RigidBody body) =>
        body.Object.GetAllBelow<Collider>().FindAll(collider => collider.Enabled && collider.Object.GetAbove<RigidBody>() == body);

    /// <param name="center">Where the body's own origin is in the world, and how it is turned.</param>
    public static RigidBodyShape ShapeOf(in Solid solid, Vector3 center, Quaternion rotation)
    {
        var (turn, shape) = solid.IsBox
            ? (TurnOf(solid.AxisX, solid.AxisY), (RigidBodyShape)new BoxShape(Vector(Vector3.Max(solid.HalfSize * 2, new Vector3(Thinnest)))))
            : (Numbers.Turn(Vector3.UnitY, solid.HalfLine), solid.HalfLine == Vector3.Zero
                ? new SphereShape(Math.Max(solid.Radius, Thinnest))
                : new CapsuleShape(Math.Max(solid.Radius, Thinnest), solid.HalfLine.Length() * 2));
        var back = Quaternion.Inverse(rotation);
        return new TransformedShape(
            shape,
            Vector(Vector3.Transform(solid.Middle - center, back)),
            JMatrix.CreateFromQuaternion(Turn(Quaternion.Normalize(back * turn))));
    }

    private static Quaternion TurnOf(Vector3 axisX, Vector3 axisY)
    {
        // Mirrored boxes look the same as others, so the third axis follows from the first two.
        var axisZ = Vector3.Cross(axisX, axisY);
        return Quaternion.CreateFromRotationMatrix(new Matrix4x4(
            axisX.X, axisX.Y, axisX.Z, 0,
            axisY.X, axisY.Y, axisY.Z, 0,
            axisZ.X, axisZ.Y, axisZ.Z, 0,
            0, 0, 0, 1));
    }
}
