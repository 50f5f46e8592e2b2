namespace Pimm.Engine.Desktop;

/// <summary>From where, by which light and how much of the world a picture shows.</summary>
/// <param name="Mask">The layers that are seen.</param>
/// <param name="Haze">The distance at which haze begins, its growth with the distance, and its most.</param>
internal readonly record struct Sight(
    View View, Vector3 Viewer, Vector3 Right, Vector3 Up, Vector3 Ahead, int Mask, Daylight Light, Vector3 Haze = default)
{
    private static readonly Daylight OverShoulder = new() { Sun = new Vector3(0.45f, 0.75f, -0.6f) };
    private static readonly Daylight ClearDay = new();

    /// <summary>The parts of the view that are drawn.</summary>
    public View[] Parts { get; private init; } = [View];

    /// <summary>From the world to where the ground is level; null where it is so already.</summary>
    public Matrix4x4? ToGround { get; private init; }

    public static Sight Of(Camera camera, float part, float aspect)
    {
        var pose = camera.Pose.At(part);
        var (right, up, ahead) = (Axis(pose.X), Axis(pose.Y), Axis(pose.Z));
        var matrix = camera.ViewProjection(pose, aspect);
        var light = Stage.Light;
        return new Sight(new View(matrix), pose.Translation, right, up, ahead, camera.Mask, light, HazeOf(matrix, pose.Translation, ahead, light));

        static Vector3 Axis(Vector4 axis) => Vector3.Normalize(axis.AsVector3());
    }

    /// <summary>Seen straight from the front, as models among widgets are.</summary>
    public static Sight FromFront(Matrix4x4 matrix) => new(
        new View(matrix), Vector3.Zero, Vector3.UnitX, Vector3.UnitY, Vector3.UnitZ, Layers.All, OverShoulder);

    /// <summary>Seen straight from the front, for models that stand <see cref="Outdoors"/>.</summary>
    /// <param name="ground">Where their ground is.</param>
    public static Sight FromFront(Matrix4x4 matrix, Matrix4x4 ground)
    {
        Matrix4x4.Invert(ground, out var toGround);
        var ahead = Vector3.Normalize(Vector3.TransformNormal(Vector3.UnitZ, toGround));
        return new(new View(ground * matrix), Vector3.Zero, Vector3.UnitX, Vector3.UnitY, ahead, Layers.All, ClearDay) { ToGround = toGround };
    }

    /// <summary>Where something is as this picture reckons.</summary>
    public Matrix4x4 PlaceOf(in Matrix4x4 world) => ToGround is { } toGround ? world * toGround : world;

    /// <summary>The same picture, of which only some parts are drawn.</summary>
    /// <param name="areas">In pixels.</param>
    public Sight Within(List<Area> areas, Vector2 pixels)
    {
        var view = View;
        return this with { Parts = [.. areas.Select(area => view.Part(area, pixels))] };
    }

    /// <summary>Haze grows from the middle of the picture to its upper edge, where the ground is farthest.</summary>
    private static Vector3 HazeOf(in Matrix4x4 matrix, Vector3 viewer, Vector3 ahead, Daylight light)
    {
        if (light.Haze <= 0 || !Matrix4x4.Invert(matrix, out var back))
        {
            return default;
        }

        var (middle, top) = (GroundAt(0), GroundAt(1));
        var from = float.Lerp(middle, top, light.HazeFrom);
        return new Vector3(from, light.Haze / MathF.Max(top - from, 0.01f), light.Haze);

        float GroundAt(float height)
        {
            var (near, far) = (Unproject(height, -1), Unproject(height, 1));
            var part = far.Y < 0 && near.Y > 0 ? near.Y / (near.Y - far.Y) : 1;
            return Vector3.Dot(Vector3.Lerp(near, far, part) - viewer, ahead);
        }

        Vector3 Unproject(float y, float z)
        {
            var point = Vector4.Transform(new Vector4(0, y, z, 1), back);
            return point.AsVector3() / point.W;
        }
    }
}
