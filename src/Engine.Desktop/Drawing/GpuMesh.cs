using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using Raylib_cs;

namespace Pimm.Engine.Desktop;

/// <summary>The graphics card's copy of a mesh, which lives as long as the mesh.</summary>
internal sealed class GpuMesh
{
    private static readonly int VertexSize = Marshal.SizeOf<MeshVertex>();
    private static readonly ConditionalWeakTable<Mesh, GpuMesh> Known = new();

    private readonly uint _array;
    private readonly uint _vertices;
    private readonly uint _indices;
    private readonly int _count;

    private unsafe GpuMesh(Mesh mesh)
    {
        // The library draws with indices of two bytes only.
        var vertices = mesh.Vertices.Length <= ushort.MaxValue ? mesh.Vertices : Array.ConvertAll(mesh.Indices, index => mesh.Vertices[index]);
        _count = mesh.Indices.Length;
        _array = Rlgl.LoadVertexArray();
        Rlgl.EnableVertexArray(_array);
        fixed (MeshVertex* data = vertices)
        {
            _vertices = Rlgl.LoadVertexBuffer(data, vertices.Length * VertexSize, false);
        }

        SetAttributes();
        if (vertices == mesh.Vertices)
        {
            fixed (ushort* data = Array.ConvertAll(mesh.Indices, index => (ushort)index))
            {
                _indices = Rlgl.LoadVertexBufferElement(data, _count * sizeof(ushort), false);
            }
        }

        Rlgl.DisableVertexArray();
    }

    ~GpuMesh() => Released.Enqueue(() =>
    {
        Rlgl.UnloadVertexArray(_array);
        Rlgl.UnloadVertexBuffer(_vertices);
        if (_indices != 0)
        {
            Rlgl.UnloadVertexBuffer(_indices);
        }
    });

    public static GpuMesh Of(Mesh mesh) => Known.GetValue(mesh, static mesh => new GpuMesh(mesh));

    /// <summary>Describes <see cref="MeshVertex"/> for the vertex buffer that is bound now.</summary>
    public static void SetAttributes()
    {
        Rlgl.SetVertexAttribute(0, 3, Rlgl.FLOAT, false, VertexSize, 0);
        Rlgl.SetVertexAttribute(1, 3, Rlgl.FLOAT, false, VertexSize, 12);
        Rlgl.SetVertexAttribute(2, 4, Rlgl.UNSIGNED_BYTE, true, VertexSize, 24);
        Rlgl.SetVertexAttribute(3, 3, Rlgl.FLOAT, false, VertexSize, 28);
        for (var i = 0u; i < 4; i++)
        {
            Rlgl.EnableVertexAttribute(i);
        }
    }

    /// <summary>Draws the triangles that somebody else has chosen, once; for meshes without any of their own.</summary>
    public unsafe void Draw(InstanceBuffer instances, int instance, IndexBuffer indices, int first, int count)
    {
        Rlgl.EnableVertexArray(_array);
        instances.SetAttributes(instance);
        indices.Use();
        Rlgl.DrawVertexArrayElements(first, count, null);
    }

    public unsafe void Draw(InstanceBuffer instances, int first, int count)
    {
        Rlgl.EnableVertexArray(_array);
        instances.SetAttributes(first);
        if (_indices != 0)
        {
            Rlgl.DrawVertexArrayElementsInstanced(0, _count, null, count);
        }
        else
        {
            Rlgl.DrawVertexArrayInstanced(0, _count, count);
        }
    }
}
