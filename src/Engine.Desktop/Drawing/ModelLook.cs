namespace Pimm.Engine.Desktop;

/// <summary>How a picture shows something that stands among widgets.</summary>
internal readonly struct ModelLook(Renderer renderer, float part)
{
    private readonly Instance _instance = new(renderer.Pose.At(part), renderer.Material, Color.White);
    private readonly (Texture?, Vector2, Color, bool, bool) _material =
        (renderer.Material.Texture, renderer.Material.Offset, renderer.Material.Outline, renderer.Material.SeeThrough, renderer.Material.AddsLight);

    public Renderer Renderer { get; } = renderer;

    public Mesh? Mesh { get; } = (renderer as Model)?.Mesh;

    public Matrix4x4 Pose { get; } = renderer.Pose.At(part);

    /// <summary>Whether nobody can tell the two apart. Of particles and the like, that isn't known.</summary>
    /// <param name="unseen">How far it may have moved, in units of the world.</param>
    public bool IsLike(in ModelLook other, float unseen) =>
        Renderer == other.Renderer && Renderer is Model && Mesh == other.Mesh && _material == other._material && _instance.IsPaintedLike(other._instance)
        && (Pose == other.Pose || Mesh is null || Moved(Pose - other.Pose, Mesh) <= unseen);

    /// <summary>How far the corner that goes farthest has gone, as seen from the front.</summary>
    private static float Moved(in Matrix4x4 difference, Mesh mesh)
    {
        var (half, farthest) = (mesh.Size / 2, 0f);
        var middle = Vector3.Transform(mesh.Middle, difference).AsVector2();
        var (x, y, z) = (Axis(difference.X) * half.X, Axis(difference.Y) * half.Y, Axis(difference.Z) * half.Z);
        foreach (var side in (ReadOnlySpan<Vector2>)[x + y + z, x + y - z, x - y + z, x - y - z])
        {
            farthest = MathF.Max(farthest, MathF.Max((middle + side).LengthSquared(), (middle - side).LengthSquared()));
        }

        return MathF.Sqrt(farthest);

        static Vector2 Axis(Vector4 axis) => new(axis.X, axis.Y);
    }
}
