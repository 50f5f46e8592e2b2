namespace Pimm.Engine.Drawing;

/// <summary>A thin disc or ring on the ground, with its middle at its place.</summary>
public sealed class Disc : Shape
{
    public float Radius { get; set; } = 0.5f;

    /// <summary>The radius of the hole.</summary>
    public float Inner { get; set; }

    /// <summary>The alpha at the rim, for see-through materials: 0 lets a glow fade out.</summary>
    public float Rim { get; set; } = 1;

    public int Sides { get; set; }

    private protected override void AddTo(MeshBuilder mesh, Paint paint)
    {
        var sides = Sides > 0 ? Sides : Cylinder.SidesFor(Radius) * 2;
        var rim = paint.Color.WithAlpha(paint.Color.A * Rim);
        for (var i = 0; i < sides; i++)
        {
            var (from, to) = (Around(i), Around(i + 1));
            mesh.Ground(from * Inner, from * Radius, to * Radius, paint.Color, rim, rim);
            mesh.Ground(from * Inner, to * Radius, to * Inner, paint.Color, rim, paint.Color);
        }

        Vector3 Around(int step)
        {
            var (sin, cos) = MathF.SinCos(step % sides * MathF.Tau / sides);
            return new Vector3(cos, 0, sin);
        }
    }
}
