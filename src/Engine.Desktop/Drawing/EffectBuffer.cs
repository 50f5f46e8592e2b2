using Raylib_cs;

namespace Pimm.Engine.Desktop;

/// <summary>The triangles of particles, trails and lines.</summary>
internal sealed class EffectBuffer
{
    private readonly VertexBuffer<MeshVertex> _vertices = new(GpuMesh.SetAttributes);

    public void Upload(List<MeshVertex> vertices) => _vertices.Upload(vertices);

    public void Draw(InstanceBuffer instances, int instance, int first, int count)
    {
        _vertices.Use();
        instances.SetAttributes(instance);

        // The library's call for several copies begins with the first triangle, whatever it is told.
        Rlgl.DrawVertexArray(first, count);
    }
}
