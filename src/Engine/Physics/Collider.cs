using Pimm.Engine.Drawing;

namespace Pimm.Engine;

/// <summary>
/// Makes an object findable in its <see cref="PhysicsSpace"/>. It moves, turns and grows with its object and lies on its layer;
/// an object can have several.
/// </summary>
public abstract class Collider : Component
{
    private Vector3 _center;

    /// <summary>From the object's own origin.</summary>
    public Vector3 Center
    {
        get => _center;
        set => Change(ref _center, value);
    }

    /// <summary>The collider's shape where it stands now.</summary>
    public Solid Solid => Place(Object.ExactWorldMatrix);

    public Bounds Bounds => Solid.Bounds;

    /// <summary>Its place in the search tree while it can be found.</summary>
    internal ColliderProxy? Proxy { get; set; }

    /// <summary>Its shape as if the object stood at another place.</summary>
    public Solid SolidAt(Vector3 position) => Solid.MovedBy(position - Object.ExactWorldMatrix.Translation);

    /// <summary>The point of the collider that is nearest to another one; a point inside gives itself.</summary>
    public Vector3 NearestPoint(Vector3 point) => Solid.NearestPoint(point);

    protected internal override void SwitchedOn() => PhysicsSpace.Add(this);

    protected internal override void SwitchedOff() => PhysicsSpace.Remove(this);

    internal abstract Solid Place(in Matrix4x4 world);

    private protected void Change<T>(ref T value, T changed)
    {
        value = changed;
        if (Proxy is not null)
        {
            Object.PoseFollower?.PoseChanged();
        }
    }
}

/// <summary>A box that turns with its object. Without a size of its own it is as large as the object's model.</summary>
public sealed class BoxCollider : Collider
{
    private Vector3? _size;

    public Vector3 Size
    {
        get => _size ?? Vector3.One;
        set => Change(ref _size, value);
    }

    protected internal override void Created()
    {
        if (_size is null && Object.Get<IHasMesh>()?.Mesh is { } mesh)
        {
            (Center, Size) = (mesh.Middle, mesh.Size);
        }
    }

    internal override void ValuesCopied(Component original) => _size = ((BoxCollider)original)._size;

    internal override Solid Place(in Matrix4x4 world)
    {
        var (x, y, z) = (world.X.AsVector3(), world.Y.AsVector3(), world.Z.AsVector3());
        var scale = new Vector3(x.Length(), y.Length(), z.Length());
        var axes = (Axis(x, scale.X, Vector3.UnitX), Axis(y, scale.Y, Vector3.UnitY), Axis(z, scale.Z, Vector3.UnitZ));
        return new Solid(Vector3.Transform(Center, world), axes, Vector3.Abs(Size) * scale / 2);

        static Vector3 Axis(Vector3 scaled, float length, Vector3 without) => length > 0 ? scaled / length : without;
    }
}

public sealed class SphereCollider : Collider
{
    private float _radius = 0.5f;

    public float Radius
    {
        get => _radius;
        set => Change(ref _radius, value);
    }

    internal override Solid Place(in Matrix4x4 world)
    {
        var scale = Math.Max(world.X.AsVector3().Length(), Math.Max(world.Y.AsVector3().Length(), world.Z.AsVector3().Length()));
        return Solid.Sphere(Vector3.Transform(Center, world), _radius * scale);
    }
}

/// <summary>Always stands upright, however its object is turned.</summary>
public sealed class CapsuleCollider : Collider
{
    private float _radius = 0.5f;
    private float _height = 2;

    public float Radius
    {
        get => _radius;
        set => Change(ref _radius, value);
    }

    /// <summary>From top to bottom, round ends included.</summary>
    public float Height
    {
        get => _height;
        set => Change(ref _height, value);
    }

    internal override Solid Place(in Matrix4x4 world)
    {
        var radius = _radius * Math.Max(world.X.AsVector3().Length(), world.Z.AsVector3().Length());
        var halfLine = new Vector3(0, Math.Max(_height * world.Y.AsVector3().Length() / 2 - radius, 0), 0);
        var center = Vector3.Transform(Center, world);
        return Solid.Capsule(center - halfLine, center + halfLine, radius);
    }
}
