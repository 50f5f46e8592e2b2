using System.Runtime.InteropServices;
using Raylib_cs;

namespace Pimm.Engine.Desktop;

/// <summary>Takes the triangles that a picture chooses among those of its meshes to the graphics card.</summary>
internal sealed class IndexBuffer
{
    private uint _buffer;
    private int _capacity;

    public unsafe void Upload(List<ushort> indices)
    {
        if (indices.Count > _capacity)
        {
            if (_capacity > 0)
            {
                Rlgl.UnloadVertexBuffer(_buffer);
            }

            _capacity = (int)BitOperations.RoundUpToPowerOf2((uint)indices.Count + 1023);
            _buffer = Rlgl.LoadVertexBufferElement(null, _capacity * sizeof(ushort), true);
        }

        fixed (ushort* data = CollectionsMarshal.AsSpan(indices))
        {
            Rlgl.UpdateVertexBufferElements(_buffer, data, indices.Count * sizeof(ushort), 0);
        }
    }

    /// <summary>Lets the vertex array that is bound now read its triangles from here.</summary>
    public void Use() => Rlgl.EnableVertexBufferElement(_buffer);
}
