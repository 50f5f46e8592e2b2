using System.Runtime.InteropServices;
using Raylib_cs;

namespace Pimm.Engine.Desktop;

/// <summary>Takes the triangles of particles, trails and lines to the graphics card, anew for every picture.</summary>
internal sealed class EffectBuffer
{
    private static readonly int VertexSize = Marshal.SizeOf<MeshVertex>();

    private readonly uint _array = Rlgl.LoadVertexArray();
    private uint _vertices;
    private int _capacity;

    public unsafe void Upload(List<MeshVertex> vertices)
    {
        if (vertices.Count > _capacity)
        {
            if (_capacity > 0)
            {
                Rlgl.UnloadVertexBuffer(_vertices);
            }

            _capacity = (int)BitOperations.RoundUpToPowerOf2((uint)vertices.Count + 1023);
            Rlgl.EnableVertexArray(_array);
            _vertices = Rlgl.LoadVertexBuffer(null, _capacity * VertexSize, true);
            GpuMesh.SetAttributes();
            Rlgl.DisableVertexArray();
        }

        if (vertices.Count > 0)
        {
            fixed (MeshVertex* data = CollectionsMarshal.AsSpan(vertices))
            {
                Rlgl.UpdateVertexBuffer(_vertices, data, vertices.Count * VertexSize, 0);
            }
        }
    }

    public void Draw(InstanceBuffer instances, int instance, int first, int count)
    {
        Rlgl.EnableVertexArray(_array);
        instances.SetAttributes(instance);

        // The library's call for several copies begins with the first triangle, whatever it is told.
        Rlgl.DrawVertexArray(first, count);
    }
}
