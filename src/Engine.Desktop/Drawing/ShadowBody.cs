using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;

namespace Pimm.Engine.Desktop;

/// <summary>A thing as its flat shadow needs it: convex pieces, of which only the corners count.</summary>
internal sealed class ShadowBody
{
    /// <summary>In units. Dents that are less deep don't show in a shadow.</summary>
    private const float Dent = 0.04f;

    /// <summary>What is smaller than this part of its thing throws no shadow of its own.</summary>
    private const float Detail = 0.1f;

    private static readonly ConditionalWeakTable<Mesh, ShadowBody> Known = new();

    private readonly Vector3[] _corners;

    /// <summary>For each corner, that to which the way leads up most steeply. Both belong to the same piece, which begins at 0.</summary>
    private readonly int[] _above;

    /// <summary>Where each piece ends among the corners.</summary>
    private readonly int[] _ends;

    private ShadowBody(Mesh mesh)
    {
        var pieces = new List<Piece>();
        foreach (var triangles in Apart(mesh))
        {
            var piece = new Piece(triangles);
            if (piece.IsConvex)
            {
                pieces.Add(piece);
            }
            else
            {
                pieces.AddRange(triangles.Chunk(3).Select(static triangle => new Piece(triangle)));
            }
        }

        // The largest come first, and what stands inside of them needs no shadow of its own.
        pieces.Sort(static (one, other) => other.Size.CompareTo(one.Size));
        var kept = new List<Piece>();
        foreach (var piece in pieces)
        {
            if (piece.Size > Detail * mesh.Radius * 2 && !kept.Exists(other => other.Holds(piece)))
            {
                kept.Add(piece);
            }
        }

        _corners = [.. kept.SelectMany(static piece => piece.Corners)];
        _above = [.. kept.SelectMany(static piece => piece.Corners.Select(piece.Above))];
        _ends = new int[kept.Count];
        for (var (i, end) = (0, 0); i < _ends.Length; i++)
        {
            end += kept[i].Corners.Length;
            _ends[i] = end;
        }
    }

    public static ShadowBody Of(Mesh mesh) => Known.GetValue(mesh, static mesh => new ShadowBody(mesh));

    /// <summary>Adds the triangles of its shadow: x and z of each corner.</summary>
    /// <param name="fall">How far the shadow of a corner lies from it for each unit of height.</param>
    /// <param name="height">That of the ground.</param>
    public void Fall(in Matrix4x4 place, Vector2 fall, float height, List<Vector2> triangles)
    {
        Span<Vector3> corners = stackalloc Vector3[Piece.MostCorners];
        Span<Vector2> fallen = stackalloc Vector2[Piece.MostCorners];
        Span<Vector2> outline = stackalloc Vector2[Piece.MostCorners + 1];
        var first = 0;
        foreach (var end in _ends)
        {
            var (count, top) = (end - first, new Vector3(0, height, 0));
            for (var i = 0; i < count; i++)
            {
                corners[i] = Vector3.Transform(_corners[first + i], place);
                top = corners[i].Y > top.Y ? corners[i] : top;
            }

            // What lies lower throws no shadow.
            count = top.Y > height ? count : 0;
            for (var i = 0; i < count; i++)
            {
                var corner = corners[i];
                if (corner.Y < height)
                {
                    // Only the part above the ground counts.
                    var above = corners[_above[first + i]];
                    above = above.Y > height ? above : top;
                    corner = Vector3.Lerp(corner, above, (height - corner.Y) / (above.Y - corner.Y));
                }

                fallen[i] = new Vector2(corner.X, corner.Z) + fall * (corner.Y - height);
            }

            first = end;
            count = count > 3 || (count == 3 && FacesSun(fallen)) ? Plain(outline[..Outline(fallen[..count], outline)]) : 0;
            for (var i = 2; i < count; i++)
            {
                triangles.Add(outline[0]);
                triangles.Add(outline[i - 1]);
                triangles.Add(outline[i]);
            }
        }
    }

    /// <summary>Leaves out corners that hardly stand out; answers how many are left.</summary>
    private static int Plain(Span<Vector2> outline)
    {
        const float Bump = 0.015f;
        var count = 0;
        for (var i = 0; i < outline.Length; i++)
        {
            var (before, next) = (count > 0 ? outline[count - 1] : outline[^1], outline[(i + 1) % outline.Length]);
            if (Turn(before, outline[i], next) > Bump * Vector2.Distance(before, next))
            {
                outline[count++] = outline[i];
            }
        }

        return count;
    }

    /// <summary>Whether a single triangle does, one of those that dented things are made of. The others would throw the same shadow once more.</summary>
    private static bool FacesSun(Span<Vector2> corners) => Turn(corners[0], corners[1], corners[2]) < 0;

    /// <summary>The line around some points, begun at the leftmost one; answers how many of them lie on it.</summary>
    internal static int Outline(Span<Vector2> points, Span<Vector2> outline)
    {
        Sort(points);
        var count = 0;
        for (var i = 0; i < points.Length; i++)
        {
            Add(points[i], 1, outline);
        }

        var far = count;
        for (var i = points.Length - 2; i >= 0; i--)
        {
            Add(points[i], far, outline);
        }

        return count - 1;

        // Takes back those that lie inside now.
        void Add(Vector2 point, int least, Span<Vector2> outline)
        {
            while (count > least && Turn(outline[count - 2], outline[count - 1], point) <= 0)
            {
                count--;
            }

            outline[count++] = point;
        }
    }

    private static float Turn(Vector2 a, Vector2 b, Vector2 c) => (b.X - a.X) * (c.Y - a.Y) - (b.Y - a.Y) * (c.X - a.X);

    /// <summary>From left to right. So few are sorted fastest by putting one after the other in its place.</summary>
    private static void Sort(Span<Vector2> points)
    {
        for (var i = 1; i < points.Length; i++)
        {
            var (point, place) = (points[i], i);
            for (; place > 0 && (points[place - 1].X > point.X || (points[place - 1].X == point.X && points[place - 1].Y > point.Y)); place--)
            {
                points[place] = points[place - 1];
            }

            points[place] = point;
        }
    }

    /// <summary>The corners of the triangles that hang together, three for each of them.</summary>
    private static IEnumerable<Vector3[]> Apart(Mesh mesh)
    {
        var (groups, known) = (new int[mesh.Indices.Length / 3], new Dictionary<Vector3, int>());
        for (var i = 0; i < groups.Length; i++)
        {
            groups[i] = i;
            for (var corner = 0; corner < 3; corner++)
            {
                ref var neighbour = ref CollectionsMarshal.GetValueRefOrAddDefault(known, mesh.Vertices[mesh.Indices[i * 3 + corner]].Position, out var exists);
                if (exists)
                {
                    groups[GroupOf(neighbour)] = GroupOf(i);
                }

                neighbour = i;
            }
        }

        return Enumerable.Range(0, groups.Length).GroupBy(GroupOf, triangle => mesh.Indices.AsSpan(triangle * 3, 3).ToArray())
            .Select(group => group.SelectMany(static corners => corners).Select(corner => mesh.Vertices[corner].Position).ToArray());

        int GroupOf(int triangle)
        {
            while (groups[triangle] != triangle)
            {
                triangle = groups[triangle] = groups[groups[triangle]];
            }

            return triangle;
        }
    }

    private sealed class Piece
    {
        public const int MostCorners = 24;

        private readonly Plane[] _sides;

        /// <param name="triangles">Three corners for each.</param>
        public Piece(Vector3[] triangles)
        {
            _sides = [.. triangles.Chunk(3).Select(static corners => Plane.CreateFromVertices(corners[0], corners[1], corners[2])).Distinct()];
            Corners = [.. triangles.Distinct()];
            IsConvex = Holds(Corners);
            if (Corners.Length > MostCorners)
            {
                Corners = Outermost(Corners);
            }

            Size = Corners.Max(corner => Vector3.Distance(corner, Corners[0]));
        }

        public Vector3[] Corners { get; }

        public bool IsConvex { get; }

        public float Size { get; }

        /// <summary>Where the way from a corner leads up most steeply.</summary>
        public int Above(Vector3 corner) => Array.IndexOf(Corners, Corners.MaxBy(other => Steepness(other - corner)));

        private static float Steepness(Vector3 way) => way.Y / (0.001f + new Vector2(way.X, way.Z).Length());

        public bool Holds(Piece other) => _sides.Length > 2 && Holds(other.Corners);

        private bool Holds(Vector3[] corners) =>
            Array.TrueForAll(_sides, side => Array.TrueForAll(corners, corner => Plane.DotCoordinate(side, corner) < Dent));

        /// <summary>Of round things, those that reach farthest in many directions.</summary>
        private static Vector3[] Outermost(Vector3[] corners)
        {
            var found = new HashSet<Vector3>();
            for (var i = 0; i < MostCorners; i++)
            {
                // Around a ball on a spiral.
                var (height, turn) = (1 - (2 * i + 1f) / MostCorners, i * 2.4f);
                var (sin, cos) = MathF.SinCos(turn);
                var direction = new Vector3(cos, 0, sin) * MathF.Sqrt(1 - height * height) + Vector3.UnitY * height;
                found.Add(corners.MaxBy(corner => Vector3.Dot(corner, direction)));
            }

            return [.. found];
        }
    }
}
