using System.Runtime.CompilerServices;
using Raylib_cs;

namespace Pimm.Engine.Desktop;

/// <summary>
/// The ground of one picture. Most of it lies in plain sunlight: without a graphics card, looking for shadows at each of its
/// pixels takes as long as all else.
/// </summary>
internal sealed class Ground
{
    /// <summary>Soft borders reach a little further.</summary>
    private const float Blur = 0.06f;

    private static readonly ConditionalWeakTable<Mesh, List<(Vector3 Middle, Vector3 Size)>> Bodies = new();

    private readonly List<Piece> _pieces = [];
    private readonly List<Area> _shades = [];
    private readonly List<ushort> _sunny = [];
    private readonly List<ushort> _shady = [];
    private readonly IndexBuffer _indices = new();
    private readonly uint _array = Rlgl.LoadVertexArray();

    /// <param name="Instance">Its place among those of the picture.</param>
    private readonly record struct Piece(GroundMesh Mesh, Matrix4x4 Place, Material Material, int Instance = 0, Range Sunny = default, Range Shady = default);

    public void Clear()
    {
        _pieces.Clear();
        _shades.Clear();
        _sunny.Clear();
        _shady.Clear();
    }

    public void Add(GroundMesh mesh, in Matrix4x4 place, Material material) => _pieces.Add(new Piece(mesh, place, material));

    /// <summary>Something throws a shadow: notes where it falls on level ground.</summary>
    public void AddShadow(Mesh mesh, in Matrix4x4 place, Vector3 sun)
    {
        foreach (var (middle, size) in Bodies.GetValue(mesh, BodiesOf))
        {
            AddShadow(middle, size, place, FallOf(sun));
        }
    }

    private void AddShadow(Vector3 middle, Vector3 size, in Matrix4x4 place, Vector2 fall)
    {
        var around = Vector3.Transform(middle, place);
        var reach = (Vector3.Abs(place.X.AsVector3()) * size.X + Vector3.Abs(place.Y.AsVector3()) * size.Y + Vector3.Abs(place.Z.AsVector3()) * size.Z) / 2;
        var (low, high) = (around - reach, around + reach);

        // In slices, as a single rectangle around a slanting shadow would be much too large.
        const float Slice = 0.5f;
        var (from, to) = (MathF.Max(low.Y, 0), MathF.Max(high.Y, 0));
        var slices = Math.Max((int)MathF.Ceiling((to - from) / Slice), 1);
        for (var i = 0; i < slices; i++)
        {
            var (near, far) = (fall * float.Lerp(from, to, i / (float)slices), fall * float.Lerp(from, to, (i + 1f) / slices));
            _shades.Add(new Area(
                new Vector2(low.X, low.Z) + Vector2.Min(near, far) - new Vector2(Blur),
                new Vector2(high.X, high.Z) + Vector2.Max(near, far) + new Vector2(Blur)));
        }
    }

    /// <summary>Boxes around all parts of a thing. Around roads and walls a single one would be much too large.</summary>
    private static List<(Vector3 Middle, Vector3 Size)> BodiesOf(Mesh mesh)
    {
        const float Large = 3;
        if (mesh.Radius < Large)
        {
            return [(mesh.Middle, mesh.Size)];
        }

        var cells = new Dictionary<(float, float), (Vector3 Low, Vector3 High)>();
        foreach (var corners in mesh.Indices.Chunk(3))
        {
            var (a, b, c) = (mesh.Vertices[corners[0]].Position, mesh.Vertices[corners[1]].Position, mesh.Vertices[corners[2]].Position);
            var (low, high, middle) = (Vector3.Min(Vector3.Min(a, b), c), Vector3.Max(Vector3.Max(a, b), c), (a + b + c) / 3);
            var cell = (MathF.Floor(middle.X), MathF.Floor(middle.Z));
            var known = cells.GetValueOrDefault(cell, (Low: low, High: high));
            cells[cell] = (Vector3.Min(known.Low, low), Vector3.Max(known.High, high));
        }

        return [.. cells.Values.Select(static cell => ((cell.Low + cell.High) / 2, cell.High - cell.Low))];
    }

    /// <summary>Chooses what is in sight.</summary>
    public void Choose(in Sight sight, InstanceBuffer instances)
    {
        // Smaller ones lie on top, so what they hide costs little.
        _pieces.Sort(static (a, b) => a.Mesh.Mesh.Radius.CompareTo(b.Mesh.Mesh.Radius));
        for (var i = 0; i < _pieces.Count; i++)
        {
            var (piece, sunny, shady) = (_pieces[i], _sunny.Count, _shady.Count);
            piece.Mesh.Choose(piece.Place, sight.Parts, _shades, FallOf(sight.Light.Sun), _sunny, _shady);
            _pieces[i] = piece with { Instance = instances.Count, Sunny = sunny.._sunny.Count, Shady = shady.._shady.Count };
            instances.Add(new Instance(piece.Place, piece.Material, Color.White));
        }
    }

    public void Upload()
    {
        if (_sunny.Count + _shady.Count > 0)
        {
            Rlgl.EnableVertexArray(_array);
            _sunny.AddRange(_shady);
            _indices.Upload(_sunny);
            Rlgl.DisableVertexArray();
        }
    }

    /// <summary>Draws the ground on which no shadow can fall.</summary>
    /// <param name="prepare">Chooses the program, if there is any such ground.</param>
    public void DrawSunny(InstanceBuffer instances, Action prepare) => Draw(instances, prepare, 0, static piece => piece.Sunny);

    /// <summary>Draws the rest. Its triangles are flat, so light on their corners looks like light on every pixel.</summary>
    /// <param name="prepare">Chooses the program, if there is any such ground.</param>
    public void DrawShady(InstanceBuffer instances, Action prepare) => Draw(instances, prepare, _sunny.Count - _shady.Count, static piece => piece.Shady);

    private void Draw(InstanceBuffer instances, Action prepare, int start, Func<Piece, Range> part)
    {
        var isPrepared = false;
        foreach (var piece in _pieces)
        {
            if (part(piece).GetOffsetAndLength(_sunny.Count) is (var first, > 0 and var count))
            {
                if (!isPrepared)
                {
                    prepare();
                    isPrepared = true;
                }

                GpuMesh.Of(piece.Mesh.Mesh).Draw(instances, piece.Instance, _indices, start + first, count);
            }
        }
    }

    /// <summary>How far a shadow lies from its thing for each unit of height.</summary>
    private static Vector2 FallOf(Vector3 sun) => new Vector2(-sun.X, -sun.Z) / MathF.Max(sun.Y, 0.01f);
}
