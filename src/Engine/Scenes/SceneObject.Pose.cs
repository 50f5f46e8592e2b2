namespace Pimm.Engine;

public sealed partial class SceneObject
{
    // What is known of the place in the world. Whatever is above a fresh object is fresh too, and whatever is
    // below a stale one is at least as stale.
    private const int Fresh = 0;
    private const int MovedForPicture = 1;
    private const int Moved = 2;

    private Vector3 _localPosition;
    private Quaternion _localRotation = Quaternion.Identity;
    private Vector3 _localScale = Vector3.One;
    private Matrix4x4 _world = Matrix4x4.Identity;
    private int _staleness = Moved;

    public Vector3 LocalPosition
    {
        get => _localPosition;
        set
        {
            if (_localPosition != value)
            {
                StepPoses.BeforeMove(this);
                _localPosition = value;
                Stale(Moved);
            }
        }
    }

    public Quaternion LocalRotation
    {
        get => _localRotation;
        set
        {
            if (_localRotation != value)
            {
                StepPoses.BeforeMove(this);
                _localRotation = value;
                Stale(Moved);
            }
        }
    }

    public Vector3 LocalScale
    {
        get => _localScale;
        set
        {
            if (_localScale != value)
            {
                _localScale = value;
                Stale(Moved);
            }
        }
    }

    /// <summary>Degrees, turned about z, then x, then y; they read back as 0 to 360.</summary>
    public Vector3 LocalAngles
    {
        get => Angles3.Of(_localRotation);
        set => LocalRotation = Angles3.ToRotation(value);
    }

    public Vector3 Position
    {
        get => InWorld.Translation;
        set => LocalPosition = Parent is { } parent ? parent.ToLocal(value) : value;
    }

    public Quaternion Rotation
    {
        get
        {
            var rotation = _localRotation;
            for (var above = Parent; above is not null; above = above.Parent)
            {
                rotation = above._localRotation * rotation;
            }

            return rotation;
        }

        set => LocalRotation = Parent is { } parent ? Quaternion.Normalize(Quaternion.Inverse(parent.Rotation) * value) : value;
    }

    /// <summary>The world's angles in degrees.</summary>
    public Vector3 Angles
    {
        get => Angles3.Of(Rotation);
        set => Rotation = Angles3.ToRotation(value);
    }

    /// <summary>The scales from the root down to here, multiplied.</summary>
    public Vector3 Scale
    {
        get
        {
            var scale = _localScale;
            for (var above = Parent; above is not null; above = above.Parent)
            {
                scale *= above._localScale;
            }

            return scale;
        }
    }

    /// <summary>Where a tank, a gun or any other model looks: its own +x.</summary>
    public Vector3 Front => AxisX;

    public Vector3 AxisX
    {
        get => Vector3.Transform(Vector3.UnitX, Rotation);
        set => Rotation = Numbers.Turn(Vector3.UnitX, value);
    }

    public Vector3 AxisY => Vector3.Transform(Vector3.UnitY, Rotation);

    public Vector3 AxisZ => Vector3.Transform(Vector3.UnitZ, Rotation);

    /// <summary>From local space to the world, for row vectors.</summary>
    public Matrix4x4 WorldMatrix => InWorld;

    /// <summary>Where the object stands for steps and physics, also while frame code sees it on its way there.</summary>
    internal Matrix4x4 ExactWorldMatrix
    {
        get
        {
            if (!StepPoses.AreBlended)
            {
                return WorldMatrix;
            }

            var local = StepPose is { } pose ? Compose(pose.ExactPosition, pose.ExactRotation, _localScale) : LocalMatrix;
            return Parent is { } parent ? local * parent.ExactWorldMatrix : local;
        }
    }

    /// <summary>Answers what lies where around the object: among all that stands in the same space as it does.</summary>
    public PhysicsSpace Space => GetAbove<OwnSpace>()?.Space ?? PhysicsSpace.Shared;

    /// <summary>Set while physics steps move the object.</summary>
    internal StepPose? StepPose { get; set; }

    /// <summary>Told when the place in the world changes: the object's colliders.</summary>
    internal IPoseFollower? PoseFollower { get; set; }

    /// <summary>The frame in which the object was last shown, given a parent or placed anew: pictures don't blend across it.</summary>
    internal long JumpedInFrame { get; private set; }

    /// <summary>Counts these times, for whoever looks in between frames.</summary>
    internal int Jumps { get; private set; }

    private Matrix4x4 LocalMatrix => Compose(_localPosition, _localRotation, _localScale);

    /// <summary>Battles ask for places more often than for anything else, so nobody copies the matrix for it.</summary>
    private ref readonly Matrix4x4 InWorld
    {
        get
        {
            if (_staleness != Fresh)
            {
                FindPlace();
            }

            return ref _world;
        }
    }

    public Vector3 ToWorld(Vector3 localPoint) => Vector3.Transform(localPoint, InWorld);

    /// <summary>Most roots stand at the origin. Adding nothing makes -0 a 0 there, as elsewhere.</summary>
    public Vector3 ToLocal(Vector3 worldPoint) =>
        InWorld.IsIdentity ? worldPoint + Vector3.Zero
        : Matrix4x4.Invert(InWorld, out var inverse) ? Vector3.Transform(worldPoint, inverse) : Vector3.Zero;

    public Vector3 DirectionToWorld(Vector3 direction) => Vector3.Transform(direction, Rotation);

    public Vector3 DirectionToLocal(Vector3 direction) => Vector3.Transform(direction, Quaternion.Inverse(Rotation));

    /// <summary>Turns about the object's own axes.</summary>
    public void Turn(Vector3 angles) => LocalRotation = Quaternion.Normalize(_localRotation * Angles3.ToRotation(angles));

    /// <summary>Places the object anew. Pictures show it there at once instead of gliding over.</summary>
    public void JumpTo(Vector3 position, Quaternion? rotation = null)
    {
        Position = position;
        if (rotation is { } turned)
        {
            Rotation = turned;
        }

        StepPose?.Jump();
        ForgetLastPicture();
    }

    internal void ForgetLastPicture()
    {
        JumpedInFrame = Clock.Frame;
        Jumps++;
        foreach (var child in _children.Items)
        {
            child.ForgetLastPicture();
        }
    }

    /// <summary>Sets the pose for frame code only; colliders keep the exact one.</summary>
    internal void ShowPose(Vector3 localPosition, Quaternion localRotation)
    {
        if (_localPosition != localPosition || _localRotation != localRotation)
        {
            _localPosition = localPosition;
            _localRotation = localRotation;
            Stale(MovedForPicture);
        }
    }

    internal void ParentChanged() => Stale(Moved, parentChanged: true);

    private static Matrix4x4 Compose(Vector3 position, Quaternion rotation, Vector3 scale)
    {
        var matrix = Matrix4x4.CreateFromQuaternion(rotation);
        return new Matrix4x4(
            matrix.M11 * scale.X, matrix.M12 * scale.X, matrix.M13 * scale.X, 0,
            matrix.M21 * scale.Y, matrix.M22 * scale.Y, matrix.M23 * scale.Y, 0,
            matrix.M31 * scale.Z, matrix.M32 * scale.Z, matrix.M33 * scale.Z, 0,
            position.X, position.Y, position.Z, 1);
    }

    private void FindPlace()
    {
        _world = Parent is { } parent ? LocalMatrix * parent.InWorld : LocalMatrix;
        _staleness = Fresh;
    }

    private void Stale(int how, bool parentChanged = false)
    {
        if (_staleness >= how && !parentChanged)
        {
            return;
        }

        _staleness = how;
        if (parentChanged)
        {
            PoseFollower?.ParentChanged();
        }
        else if (how == Moved)
        {
            PoseFollower?.PoseChanged();
        }

        foreach (var child in _children.Items)
        {
            child.Stale(how, parentChanged);
        }
    }
}

internal interface IPoseFollower
{
    void PoseChanged();

    /// <summary>The object or something above it has another parent.</summary>
    void ParentChanged();
}
