namespace Pimm.Engine.Drawing;

/// <summary>
/// A piece of ground inside a smooth line: islands, lawns, ponds, carpets. Several with the same outline and growing
/// size make a shore.
/// </summary>
public sealed class Patch : Shape
{
    private const int StepsPerPart = 10;

    /// <summary>x and z of each point.</summary>
    public Vector2[] Outline { get; set; } = [];

    /// <summary>Straight lines between the points.</summary>
    public bool Corners { get; set; }

    /// <summary>How far it reaches beyond the outline.</summary>
    public float Grow { get; set; }

    /// <summary>The width of a border outside of that, whose colour changes to <see cref="Rim"/>.</summary>
    public float Border { get; set; }

    public Color? Rim { get; set; }

    /// <summary>How deep the border falls.</summary>
    public float Drop { get; set; }

    /// <summary>Only the border is made: something else covers the middle.</summary>
    public bool Hollow { get; set; }

    /// <summary>Rectangles (x and z of two corners, the lower ones first) that something else covers, so the middle leaves them out.</summary>
    public Vector4[] Covered { get; set; } = [];

    private protected override void AddTo(MeshBuilder mesh, Paint paint)
    {
        if (Outline.Length < 3)
        {
            return;
        }

        var line = Polygon.Clean(Corners ? Outline : Curve());
        var edge = Polygon.Inset(line, -Grow);
        foreach (var (a, b, c) in Hollow ? [] : Polygon.Triangles(edge))
        {
            foreach (var piece in Uncovered([edge[a], edge[b], edge[c]]))
            {
                for (var i = 2; i < piece.Length; i++)
                {
                    mesh.Ground(On(piece[0], 0), On(piece[i - 1], 0), On(piece[i], 0), paint.Color, paint.Color, paint.Color);
                }
            }
        }

        if (Border <= 0)
        {
            return;
        }

        var outer = Polygon.Inset(line, -Grow - Border);
        var rim = Rim ?? paint.Color;
        for (var i = 0; i < edge.Length; i++)
        {
            var next = (i + 1) % edge.Length;
            var (a, b, c, d) = (On(edge[i], 0), On(edge[next], 0), On(outer[next], -Drop), On(outer[i], -Drop));
            mesh.Ground(a, b, c, paint.Color, paint.Color, rim);
            mesh.Ground(a, c, d, paint.Color, rim, rim);
        }

        static Vector3 On(Vector2 point, float height) => new(point.X, height, point.Y);
    }

    /// <summary>What is left of a triangle outside of all covered rectangles.</summary>
    private List<Vector2[]> Uncovered(Vector2[] triangle)
    {
        List<Vector2[]> pieces = [triangle];
        foreach (var area in Covered)
        {
            var outside = new List<Vector2[]>();
            foreach (var piece in pieces)
            {
                // One side after the other is cut off; the rest is covered.
                var (left, rest) = Polygon.Cut(piece, Vector2.UnitX, area.X);
                (rest, var right) = Polygon.Cut(rest, Vector2.UnitX, area.Z);
                (var near, rest) = Polygon.Cut(rest, Vector2.UnitY, area.Y);
                (_, var far) = Polygon.Cut(rest, Vector2.UnitY, area.W);
                outside.AddRange([left, right, near, far]);
            }

            pieces = outside.FindAll(static piece => piece.Length > 2);
        }

        return pieces;
    }

    /// <summary>A closed curve through all points.</summary>
    private Vector2[] Curve()
    {
        var curve = new Vector2[Outline.Length * StepsPerPart];
        for (var i = 0; i < curve.Length; i++)
        {
            var part = i / StepsPerPart;
            curve[i] = Curves.Between(At(part - 1), At(part), At(part + 1), At(part + 2), i % StepsPerPart / (float)StepsPerPart);
        }

        return curve;

        Vector2 At(int point) => Outline[(point + Outline.Length) % Outline.Length];
    }
}
