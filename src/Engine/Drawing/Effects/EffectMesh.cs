namespace Pimm.Engine.Drawing;

/// <summary>Triangles in the world for one picture of one camera.</summary>
/// <param name="right">The right of the picture.</param>
/// <param name="up">The upper side of the picture.</param>
/// <param name="vertices">An empty list that keeps its room from picture to picture; null for a new one.</param>
public sealed class EffectMesh(Vector3 right, Vector3 up, List<MeshVertex>? vertices = null)
{
    public List<MeshVertex> Vertices { get; } = vertices ?? [];

    public Vector3 Right { get; } = right;

    public Vector3 Up { get; } = up;

    public Vector3 TowardsViewer { get; } = Vector3.Cross(up, right);

    public void Triangle(MeshVertex a, MeshVertex b, MeshVertex c)
    {
        Vertices.Add(a);
        Vertices.Add(b);
        Vertices.Add(c);
    }

    /// <summary>A corner that keeps its colour in light and shadow.</summary>
    public MeshVertex Corner(Vector3 position, Color color, Vector2 texel = default) =>
        new(position, TowardsViewer, color.ToBytes(), texel, 1);

    /// <summary>A ribbon along points, seen from the front wherever it runs.</summary>
    /// <param name="flat">Lies on the ground instead: the tracks of a tank.</param>
    public void Ribbon(ReadOnlySpan<RibbonPoint> points, bool flat = false)
    {
        var (lastLeft, lastRight) = (default(MeshVertex), default(MeshVertex));
        for (var i = 0; i < points.Length; i++)
        {
            var way = points[Math.Min(i + 1, points.Length - 1)].Position - points[Math.Max(i - 1, 0)].Position;
            var side = Numbers.Normalize(Vector3.Cross(way, flat ? Vector3.UnitY : TowardsViewer)) * (points[i].Width / 2);
            var along = points.Length == 1 ? 0 : i / (float)(points.Length - 1);
            var left = Corner(points[i].Position - side, points[i].Color, new Vector2(along, 0));
            var right = Corner(points[i].Position + side, points[i].Color, new Vector2(along, 1));
            if (i > 0)
            {
                Triangle(lastLeft, lastRight, right);
                Triangle(lastLeft, right, left);
            }

            (lastLeft, lastRight) = (left, right);
        }
    }
}

public readonly record struct RibbonPoint(Vector3 Position, float Width, Color Color);
