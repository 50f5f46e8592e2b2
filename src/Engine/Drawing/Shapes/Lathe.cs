namespace Pimm.Engine.Drawing;

/// <summary>A profile turned about the upright axis: domes, vases, bodies, wheels.</summary>
public sealed class Lathe : Shape
{
    /// <summary>Radius and height of each point, from the bottom to the top.</summary>
    public Vector2[] Profile { get; set; } = [];

    public int Sides { get; set; }

    public bool Facets { get; set; }

    private protected override void AddTo(MeshBuilder mesh, Paint paint)
    {
        var widest = Profile.Length == 0 ? 0 : Profile.Max(point => point.X);
        mesh.Lathe(Profile, paint.Color, Sides > 0 ? Sides : Cylinder.SidesFor(widest) + 4, Facets);
    }
}
