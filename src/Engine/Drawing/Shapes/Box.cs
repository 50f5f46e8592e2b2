namespace Pimm.Engine.Drawing;

/// <summary>A box with cut edges, its middle at its place.</summary>
public sealed class Box : Shape
{
    public Vector3 Size { get; set; } = Vector3.One;

    public float Bevel { get; set; } = 0.05f;

    /// <summary>Width and depth of the top relative to the bottom: "0.8" for a plinth, "1 0" for a gable.</summary>
    public Vector2 Taper { get; set; } = Vector2.One;

    private protected override void AddTo(MeshBuilder mesh, Paint paint)
    {
        var thinnest = MathF.Min(Size.X, MathF.Min(Size.Y, Size.Z));
        mesh.Box(Vector3.Zero, Size, paint.Color, MathF.Min(Bevel, thinnest * 0.3f), Taper);
    }
}
