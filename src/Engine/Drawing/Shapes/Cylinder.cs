namespace Pimm.Engine.Drawing;

/// <summary>A cylinder, cone or stump from its place upwards, or to another point.</summary>
public sealed class Cylinder : Shape
{
    public float Height { get; set; } = 1;

    /// <summary>The other end, in the space in which <see cref="Shape.At"/> is given; replaces the height.</summary>
    public Vector3? To { get; set; }

    /// <summary>One number, or that of the near and that of the far end.</summary>
    public Vector2 Radius { get; set; } = new(0.5f);

    public int Sides { get; set; }

    public bool Facets { get; set; }

    /// <summary>False leaves out the ends, for what nobody sees from below or above.</summary>
    public bool Lids { get; set; } = true;

    /// <summary>Enough for a round look: more for wide things, few for thin ones.</summary>
    internal static int SidesFor(float radius) => (int)(5 + 15 * MathF.Sqrt(MathF.Abs(radius)));

    private protected override void AddTo(MeshBuilder mesh, Paint paint)
    {
        var height = Height;
        if (To is { } to)
        {
            var way = to - At;
            height = way.Length();
            mesh.Place = Matrix4x4.CreateFromQuaternion(Numbers.Turn(Vector3.UnitY, way)) * mesh.Place;
        }

        ReadOnlySpan<Vector2> wall = [new(Radius.X, 0), new(Radius.Y, height)];
        ReadOnlySpan<Vector2> closed = [new(0, 0), new(Radius.X, 0), new(Radius.Y, height), new(0, height)];
        mesh.Lathe(Lids ? closed : wall, paint.Color, Sides > 0 ? Sides : SidesFor(MathF.Max(Radius.X, Radius.Y)), Facets);
    }
}
