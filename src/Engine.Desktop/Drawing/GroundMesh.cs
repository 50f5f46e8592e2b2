using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;

namespace Pimm.Engine.Desktop;

/// <summary>
/// A large piece of ground, cut into cells. A picture draws only those in sight, and looks for shadows only where some may be.
/// </summary>
internal sealed class GroundMesh
{
    /// <summary>Smaller things are drawn as a whole.</summary>
    private const float Smallest = 4;

    /// <summary>No triangle reaches further than this, or a single shadow would spoil it all.</summary>
    private const float LongestSide = 4;

    /// <summary>What only touches a line isn't cut.</summary>
    private const float Hair = 0.001f;

    /// <summary>Shadows are noted this finely.</summary>
    private const float Fine = 0.5f;

    private static readonly ConditionalWeakTable<Mesh, Task<GroundMesh>> Known = new();

    private readonly Piece[] _pieces;
    private readonly ushort[] _indices;
    private readonly Vector3 _low;
    private readonly Vector3 _high;
    private readonly int _width;
    private readonly bool[] _shady;
    private readonly Vector3[] _middles;
    private Matrix4x4 _place;

    /// <summary>Triangles beside each other: the first index, how many there are, and the fine cells that they touch.</summary>
    private readonly record struct Piece(int First, int Count, Vector3 Middle, float Radius, int Left, int Near, int Right, int Far);

    public GroundMesh(Mesh mesh)
    {
        (_low, _high) = (mesh.Middle - mesh.Size / 2, mesh.Middle + mesh.Size / 2);
        _width = (int)(mesh.Size.X / Fine) + 1;
        _shady = new bool[_width * ((int)(mesh.Size.Z / Fine) + 1)];
        var vertices = new Vertices();
        var (across, along) = (FirstLine(mesh, 0), FirstLine(mesh, 2));
        var (strips, pieces) = (new List<MeshVertex[]>(), new List<MeshVertex[]>());
        for (var i = 0; i < mesh.Indices.Length; i += 3)
        {
            Cut([mesh.Vertices[mesh.Indices[i]], mesh.Vertices[mesh.Indices[i + 1]], mesh.Vertices[mesh.Indices[i + 2]]], 0, across, strips);
        }

        strips.ForEach(strip => Cut(strip, 2, along, pieces));
        var (found, indices) = (new List<Piece>(), new List<ushort>());
        foreach (var cell in pieces.GroupBy(CellOf))
        {
            var first = indices.Count;
            var (low, high) = (new Vector3(float.MaxValue), new Vector3(float.MinValue));
            foreach (var piece in cell)
            {
                for (var i = 2; i < piece.Length; i++)
                {
                    indices.AddRange([vertices.IndexOf(piece[0]), vertices.IndexOf(piece[i - 1]), vertices.IndexOf(piece[i])]);
                }

                foreach (var corner in piece)
                {
                    (low, high) = (Vector3.Min(low, corner.Position), Vector3.Max(high, corner.Position));
                }
            }

            var (left, near) = FineCellAt(low + new Vector3(Hair));
            var (right, far) = FineCellAt(high - new Vector3(Hair));
            found.Add(new Piece(first, indices.Count - first, (low + high) / 2, (high - low).Length() / 2, left, near, right, far));
        }

        (_pieces, _indices, _middles) = ([.. found], [.. indices], new Vector3[found.Count]);
        Mesh = new Mesh([.. vertices.All], []) { Name = mesh.Name };

        static (float, float) CellOf(MeshVertex[] piece)
        {
            var middle = Vector3.Zero;
            foreach (ref readonly var corner in piece.AsSpan())
            {
                middle += corner.Position / piece.Length;
            }

            return (MathF.Floor(middle.X), MathF.Floor(middle.Z));
        }
    }

    /// <summary>The corners of all pieces.</summary>
    public Mesh Mesh { get; }

    /// <summary>
    /// Null unless the mesh is ground: large, and without a shadow of its own. Cutting takes longer than a picture, so it is also
    /// null until another thread has done that. The library draws with indices of two bytes only.
    /// </summary>
    public static GroundMesh? Of(Mesh mesh)
    {
        var isGround = mesh.Shadow is null && mesh.Radius > Smallest;
        var cut = isGround ? Known.GetValue(mesh, static mesh => Task.Run(() => new GroundMesh(mesh))) : null;
        return cut is { IsCompletedSuccessfully: true, Result: { Mesh.Vertices.Length: <= ushort.MaxValue } ground } ? ground : null;
    }

    /// <summary>Finds the triangles in sight.</summary>
    /// <param name="shades">Where shadows may lie, on level ground.</param>
    /// <param name="fall">How far a shadow moves for each unit that the ground lies lower.</param>
    public void Choose(in Matrix4x4 place, View[] views, List<Area> shades, Vector2 fall, List<ushort> sunny, List<ushort> shady)
    {
        if (!Matrix4x4.Invert(place, out var back))
        {
            return;
        }

        if (_place != place)
        {
            _place = place;
            for (var i = 0; i < _pieces.Length; i++)
            {
                _middles[i] = Vector3.Transform(_pieces[i].Middle, place);
            }
        }

        Array.Clear(_shady);
        var sunk = fall * MathF.Max(-Vector3.Transform(_low, place).Y, 0);
        foreach (ref readonly var shade in CollectionsMarshal.AsSpan(shades))
        {
            Mark(Vector2.Min(shade.Low + sunk, shade.Low), Vector2.Max(shade.High + sunk, shade.High), back);
        }

        var size = MathF.Max(place.X.Length(), MathF.Max(place.Y.Length(), place.Z.Length()));
        for (var i = 0; i < _pieces.Length; i++)
        {
            ref readonly var piece = ref _pieces[i];
            if (View.AnySees(views, _middles[i], piece.Radius * size))
            {
                (IsShady(piece) ? shady : sunny).AddRange(_indices.AsSpan(piece.First, piece.Count));
            }
        }
    }

    /// <summary>Balls around the pieces in sight.</summary>
    public IEnumerable<(Vector3 Middle, float Radius)> BallsInSight(Matrix4x4 place, View view)
    {
        var size = MathF.Max(place.X.Length(), MathF.Max(place.Y.Length(), place.Z.Length()));
        return _pieces.Select(piece => (Middle: Vector3.Transform(piece.Middle, place), Radius: piece.Radius * size))
            .Where(ball => view.Sees(ball.Middle, ball.Radius));
    }

    private bool IsShady(in Piece piece)
    {
        for (var row = piece.Near; row <= piece.Far; row++)
        {
            for (var column = piece.Left; column <= piece.Right; column++)
            {
                if (_shady[row * _width + column])
                {
                    return true;
                }
            }
        }

        return false;
    }

    private void Mark(Vector2 low, Vector2 high, in Matrix4x4 back)
    {
        // The rectangle around a turned one.
        var half = new Vector3(high.X - low.X, 0, high.Y - low.Y) / 2;
        var middle = Vector3.Transform(new Vector3(low.X, 0, low.Y) + half, back);
        var reach = Vector3.Abs(back.X.AsVector3()) * half.X + Vector3.Abs(back.Z.AsVector3()) * half.Z;
        var (from, to) = (middle - reach, middle + reach);
        if (to.X < _low.X || from.X > _high.X || to.Z < _low.Z || from.Z > _high.Z)
        {
            return;
        }

        var (left, near) = FineCellAt(from);
        var (right, far) = FineCellAt(to);
        for (var row = near; row <= far; row++)
        {
            _shady.AsSpan(row * _width + left, right - left + 1).Fill(true);
        }
    }

    private (int Column, int Row) FineCellAt(Vector3 place)
    {
        var cell = (Vector3.Clamp(place, _low, _high) - _low) / Fine;
        return ((int)cell.X, (int)cell.Z);
    }

    /// <summary>Where to begin with cutting: on a whole unit or between two, where fewer triangles are cut. That's the border of tiles.</summary>
    private static float FirstLine(Mesh mesh, int axis)
    {
        Span<float> starts = [0, 0.5f, 1, 1.5f, 2, 2.5f, 3, 3.5f];
        Span<int> cuts = stackalloc int[starts.Length];
        for (var i = 0; i < mesh.Indices.Length; i += 3)
        {
            var (a, b, c) = (
                mesh.Vertices[mesh.Indices[i]].Position[axis],
                mesh.Vertices[mesh.Indices[i + 1]].Position[axis],
                mesh.Vertices[mesh.Indices[i + 2]].Position[axis]);
            var (low, high) = (MathF.Min(MathF.Min(a, b), c), MathF.Max(MathF.Max(a, b), c));
            for (var start = 0; start < starts.Length; start++)
            {
                cuts[start] += LineAfter(low, starts[start]) < high - Hair ? 1 : 0;
            }
        }

        return starts[cuts.IndexOf(cuts.ToArray().Min())];
    }

    private static float LineAfter(float place, float start) => start + (MathF.Floor((place + Hair - start) / LongestSide) + 1) * LongestSide;

    /// <summary>Cuts a convex piece wherever a line crosses it.</summary>
    private static void Cut(MeshVertex[] piece, int axis, float start, List<MeshVertex[]> pieces)
    {
        var (low, high) = (float.MaxValue, float.MinValue);
        foreach (ref readonly var corner in piece.AsSpan())
        {
            (low, high) = (MathF.Min(low, corner.Position[axis]), MathF.Max(high, corner.Position[axis]));
        }

        for (var line = LineAfter(low, start); line < high - Hair; line += LongestSide)
        {
            (var below, piece) = Split(piece, axis, line);
            pieces.Add(below);
        }

        pieces.Add(piece);
    }

    /// <summary>The parts of a convex piece on both sides of a line.</summary>
    private static (MeshVertex[] Below, MeshVertex[] Above) Split(MeshVertex[] piece, int axis, float line)
    {
        var (below, above) = (new List<MeshVertex>(), new List<MeshVertex>());
        for (var i = 0; i < piece.Length; i++)
        {
            var (corner, next) = (piece[i], piece[(i + 1) % piece.Length]);
            var (here, there) = (corner.Position[axis] - line, next.Position[axis] - line);
            if (here <= 0)
            {
                below.Add(corner);
            }

            if (here >= 0)
            {
                above.Add(corner);
            }

            if (here < 0 && there > 0 || here > 0 && there < 0)
            {
                // Always from the same end, or there would be gaps between neighbours.
                var between = here < 0 ? Between(corner, next, here / (here - there)) : Between(next, corner, there / (there - here));
                below.Add(between);
                above.Add(between);
            }
        }

        return ([.. below], [.. above]);
    }

    private static MeshVertex Between(MeshVertex a, MeshVertex b, float part)
    {
        var color = 0u;
        for (var shift = 0; shift < 32; shift += 8)
        {
            color |= (uint)MathF.Round(float.Lerp(a.Color >> shift & 255, b.Color >> shift & 255, part)) << shift;
        }

        return new MeshVertex(
            Vector3.Lerp(a.Position, b.Position, part), a.Normal, color, Vector2.Lerp(a.Texel, b.Texel, part), float.Lerp(a.Glow, b.Glow, part));
    }

    /// <summary>Corners that neighbours share.</summary>
    private sealed class Vertices
    {
        private readonly Dictionary<MeshVertex, ushort> _known = [];

        public List<MeshVertex> All { get; } = [];

        public ushort IndexOf(in MeshVertex vertex)
        {
            ref var index = ref CollectionsMarshal.GetValueRefOrAddDefault(_known, vertex, out var exists);
            if (!exists)
            {
                index = (ushort)All.Count;
                All.Add(vertex);
            }

            return index;
        }
    }
}
