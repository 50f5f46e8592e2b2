using System.Runtime.InteropServices;

namespace Pimm.Engine.Drawing;

/// <param name="Color">RGBA, a byte each. Alpha counts only with see-through materials.</param>
/// <param name="Texel">
/// Place in the material's texture from 0 to 1, from the upper left. Without a texture, how far it moves (x and y) when the
/// material's offset grows by 1: to where the next link of its chain is.
/// </param>
/// <param name="Glow">From 0 to 1, how little the colour depends on the light: lamps and flames have 1.</param>
[StructLayout(LayoutKind.Sequential)]
public readonly record struct MeshVertex(Vector3 Position, Vector3 Normal, uint Color, Vector2 Texel, float Glow);

/// <summary>Triangles that are drawn in one go. It never changes, so any number of models can share it.</summary>
public sealed class Mesh : Asset
{
    private Mesh? _insideOut;

    public Mesh(MeshVertex[] vertices, int[] indices)
    {
        (Vertices, Indices) = (vertices, indices);
        var (low, high) = (new Vector3(float.MaxValue), new Vector3(float.MinValue));
        foreach (var vertex in vertices)
        {
            (low, high) = (Vector3.Min(low, vertex.Position), Vector3.Max(high, vertex.Position));
        }

        if (vertices.Length > 0)
        {
            (Middle, Size) = ((low + high) / 2, high - low);
        }
    }

    public MeshVertex[] Vertices { get; }

    /// <summary>Every three make a triangle, clockwise as seen from its front.</summary>
    public int[] Indices { get; }

    /// <summary>The same body with fewer triangles: shadows don't show cut edges. Null for what lies flat on the ground.</summary>
    public Mesh? Shadow { get; init; }

    /// <summary>
    /// Much the same with a fifth fewer triangles, for computers without a graphics card. It is made when somebody asks for it.
    /// Ground has nothing that could be missed.
    /// </summary>
    public Mesh Plain => Shadow is null || PlainShape is null ? this : PlainShape.Value;

    internal Lazy<Mesh>? PlainShape { get; init; }

    public Vector3 Middle { get; }

    public Vector3 Size { get; }

    /// <summary>The mesh with all triangles the other way round: what a mirrored model needs to keep its outside.</summary>
    public Mesh InsideOut
    {
        get
        {
            // Several threads may want it, and all must get the same.
            return _insideOut ?? Interlocked.CompareExchange(ref _insideOut, Turn(), null) ?? _insideOut;

            Mesh Turn() => new(Vertices, [.. Indices.Chunk(3).SelectMany(static corners => corners.Reverse())])
            {
                Name = Name,
                Shadow = Shadow?.InsideOut,
                PlainShape = PlainShape is null ? null : new Lazy<Mesh>(() => Plain.InsideOut, LazyThreadSafetyMode.PublicationOnly),
            };
        }
    }

    /// <summary>Around <see cref="Middle"/>, everything lies within.</summary>
    public float Radius => Size.Length() / 2;
}
