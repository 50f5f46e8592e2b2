namespace Pimm.Engine.Drawing;

/// <summary>A flat outline (x and y of each point) pulled along z, half to each side, with cut rims: hulls, tracks, stars.</summary>
public sealed class Extrude : Shape
{
    public Vector2[] Outline { get; set; } = [];

    public float Depth { get; set; } = 1;

    public float Bevel { get; set; } = 0.05f;

    private protected override void AddTo(MeshBuilder mesh, Paint paint)
    {
        if (Outline.Length > 2)
        {
            mesh.Extrude(Outline, Depth, paint.Color, MathF.Min(Bevel, Depth * 0.3f));
        }
    }
}
