namespace Pimm.Engine.Drawing;

/// <summary>A ball or an egg, its middle at its place.</summary>
public sealed class Ball : Shape
{
    /// <summary>Among plainer shapes, anything smaller is a dozen pixels wide at most: flowers, rivets, eyes.</summary>
    private const float Small = 0.25f;

    public Vector3 Size { get; set; } = Vector3.One;

    /// <summary>Only the upper half; the place is then the middle of its flat side.</summary>
    public bool Half { get; set; }

    public int Sides { get; set; }

    public bool Facets { get; set; }

    private protected override void AddTo(MeshBuilder mesh, Paint paint)
    {
        var sides = Sides > 0 ? Sides : Cylinder.SidesFor(Size.X / 2) + 2;
        var isSmall = mesh.IsPlain && !Half && MathF.Max(Size.X, MathF.Max(Size.Y, Size.Z)) < Small;
        var rings = isSmall ? 2 : Math.Max(sides / (Half ? 4 : 2), 2);
        var profile = new Vector2[rings + 1];
        var lowest = Half ? 0 : -MathF.PI / 2;
        for (var i = 0; i <= rings; i++)
        {
            var (sin, cos) = MathF.SinCos(float.Lerp(lowest, MathF.PI / 2, i / (float)rings));
            profile[i] = new Vector2(cos, sin) / 2;
        }

        mesh.Place = Matrix4x4.CreateScale(Size) * mesh.Place;
        mesh.Lathe(profile, paint.Color, sides, Facets);
    }
}
