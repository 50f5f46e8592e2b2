namespace Pimm.Engine.Drawing;

/// <summary>
/// Looks along its object's own +z. Several draw one after the other; hiding the object stops the camera. Points on the
/// screen count pixels from the lower left, their z is the distance in front of the camera.
/// </summary>
public sealed class Camera : Component, IHasViewSize
{
    public bool Orthographic { get; set; } = true;

    /// <summary>Half the visible height in units, without perspective.</summary>
    public float OrthographicSize { get; set; } = 5;

    /// <summary>In a picture still narrower than this the camera shows more height, not less width.</summary>
    public float NarrowestAspect { get; set; }

    /// <summary>The visible height in degrees, with perspective.</summary>
    public float FieldOfView { get; set; } = 60;

    public float Near { get; set; } = 0.3f;

    public float Far { get; set; } = 100;

    /// <summary>The mask of the layers that it sees. The interface draws its own.</summary>
    public int Mask { get; set; } = Layers.All & ~Layers.Mask(Layers.UI);

    /// <summary>Cameras with a higher number draw later, over the others.</summary>
    public int Depth { get; set; }

    /// <summary>What it shows where nothing is; clear leaves what cameras before it have drawn.</summary>
    public Color Background { get; set; } = Color.FromBytes(0xb8, 0xd6, 0xf2);

    /// <summary>The layers that it sees, by name.</summary>
    public string[] Sees
    {
        get => [.. Enumerable.Range(0, 32).Where(layer => Layers.Contains(Mask, layer)).Select(Layers.Name).Where(name => name.Length > 0)];
        set => Mask = Layers.Mask(value);
    }

    /// <summary>Width of the picture by its height.</summary>
    public static float Aspect => Screen.Width / (float)Screen.Height;

    /// <summary>Where pictures look from.</summary>
    public DrawnPose Pose { get; } = new();

    /// <summary>What lies at a point of the world: x and y from 0 to 1 from the lower left, z the distance in front of the camera.</summary>
    public Vector3 WorldToViewport(Vector3 point)
    {
        var seen = Vector3.Transform(point - Object.Position, Quaternion.Inverse(Object.Rotation));
        var half = HalfHeightAt(seen.Z);
        return half == 0 ? new Vector3(0.5f, 0.5f, 0) : new Vector3(0.5f + seen.X / (half * Aspect * 2), 0.5f + seen.Y / (half * 2), seen.Z);
    }

    public Vector3 ViewportToWorld(Vector3 point)
    {
        var half = HalfHeightAt(point.Z);
        var seen = new Vector3((point.X * 2 - 1) * half * Aspect, (point.Y * 2 - 1) * half, point.Z);
        return Object.Position + Vector3.Transform(seen, Object.Rotation);
    }

    public Vector3 WorldToScreen(Vector3 point) => WorldToViewport(point) * new Vector3(Screen.Width, Screen.Height, 1);

    public Vector3 ScreenToWorld(Vector3 point) => ViewportToWorld(point / new Vector3(Screen.Width, Screen.Height, 1));

    /// <summary>The line of everything that lies at a point of the screen.</summary>
    public Ray ScreenToRay(Vector2 point)
    {
        var start = ScreenToWorld(new Vector3(point, Near));
        var further = ScreenToWorld(new Vector3(point, Near + 1));
        return new Ray(start, Numbers.Normalize(further - start));
    }

    /// <summary>From the world to the picture's clip space, for row vectors. Depth runs from -1 at the near to 1 at the far end.</summary>
    public Matrix4x4 ViewProjection(Matrix4x4 pose, float aspect)
    {
        var (x, y, z) = (Numbers.Normalize(pose.X.AsVector3()), Numbers.Normalize(pose.Y.AsVector3()), Numbers.Normalize(pose.Z.AsVector3()));
        var at = pose.Translation;
        var view = new Matrix4x4(
            x.X, y.X, z.X, 0,
            x.Y, y.Y, z.Y, 0,
            x.Z, y.Z, z.Z, 0,
            -Vector3.Dot(x, at), -Vector3.Dot(y, at), -Vector3.Dot(z, at), 1);
        var (up, depth) = (1 / HalfHeightAt(1), Far - Near);
        var projection = Orthographic
            ? new Matrix4x4(up / aspect, 0, 0, 0, 0, up, 0, 0, 0, 0, 2 / depth, 0, 0, 0, -(Far + Near) / depth, 1)
            : new Matrix4x4(up / aspect, 0, 0, 0, 0, up, 0, 0, 0, 0, (Far + Near) / depth, 1, 0, 0, -2 * Far * Near / depth, 0);
        return view * projection;
    }

    protected internal override void SwitchedOn() => Stage.AllCameras.Add(this);

    protected internal override void SwitchedOff() => Stage.AllCameras.Remove(this);

    private float HalfHeightAt(float distance) =>
        Orthographic ? OrthographicSize * Math.Max(1, NarrowestAspect / Aspect) : MathF.Tan(float.DegreesToRadians(FieldOfView) / 2) * distance;
}
