namespace Pimm.Engine.Desktop;

/// <summary>What low quality draws of a mesh takes a while to make: many that are new in one picture would make it wait.</summary>
public static class MeshesAhead
{
    /// <summary>Makes it now. Any thread may call this, while the main thread draws the same mesh.</summary>
    public static void Prepare(Mesh mesh)
    {
        _ = mesh.Plain;
        if (mesh.Shadow is { } shadow)
        {
            ShadowBody.Of(shadow);
        }
    }
}
