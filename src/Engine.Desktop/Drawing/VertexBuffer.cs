using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using Raylib_cs;

namespace Pimm.Engine.Desktop;

/// <summary>Takes triangles to the graphics card, anew for every picture.</summary>
/// <param name="describe">Tells the card what a vertex is made of, for the vertex buffer that is bound then.</param>
internal sealed class VertexBuffer<T>(Action describe)
    where T : unmanaged
{
    private readonly uint _array = Rlgl.LoadVertexArray();
    private uint _vertices;
    private int _capacity;

    public unsafe void Upload(List<T> vertices)
    {
        if (vertices.Count > _capacity)
        {
            if (_capacity > 0)
            {
                Rlgl.UnloadVertexBuffer(_vertices);
            }

            _capacity = (int)BitOperations.RoundUpToPowerOf2((uint)vertices.Count + 1023);
            Rlgl.EnableVertexArray(_array);
            _vertices = Rlgl.LoadVertexBuffer(null, _capacity * Unsafe.SizeOf<T>(), true);
            describe();
            Rlgl.DisableVertexArray();
        }

        if (vertices.Count > 0)
        {
            fixed (T* data = CollectionsMarshal.AsSpan(vertices))
            {
                Rlgl.UpdateVertexBuffer(_vertices, data, vertices.Count * Unsafe.SizeOf<T>(), 0);
            }
        }
    }

    /// <summary>What is drawn from here on is made of these.</summary>
    public void Use() => Rlgl.EnableVertexArray(_array);
}
