namespace Pimm.Engine.Drawing;

/// <summary>Its triangles are made anew for every picture: particles, trails, lines.</summary>
public abstract class EffectRenderer : Renderer
{
    protected EffectRenderer()
    {
        CastsShadow = false;
        (Material.SeeThrough, Material.Unlit) = (true, true);
    }

    /// <summary>Adds what is to be seen in a picture.</summary>
    /// <param name="part">How far the picture lies between the last two frames.</param>
    public abstract void Build(EffectMesh mesh, float part);
}

/// <summary>Triangles in the world for one picture of one camera.</summary>
/// <param name="right">The right of the picture.</param>
/// <param name="up">The upper side of the picture.</param>
public sealed class EffectMesh(Vector3 right, Vector3 up)
{
    public List<MeshVertex> Vertices { get; } = [];

    public Vector3 Right { get; } = right;

    public Vector3 Up { get; } = up;

    public Vector3 TowardsViewer { get; } = Vector3.Cross(up, right);

    /// <summary>A flat piece whose corners go round; the texture's upper left is at the first.</summary>
    public void Quad(Vector3 a, Vector3 b, Vector3 c, Vector3 d, Color from, Color to, float texelFrom = 0, float texelTo = 1)
    {
        var (near, far) = (from.ToBytes(), to.ToBytes());
        var first = new MeshVertex(a, TowardsViewer, near, new Vector2(texelFrom, 0), 1);
        var third = new MeshVertex(c, TowardsViewer, far, new Vector2(texelTo, 1), 1);
        Vertices.Add(first);
        Vertices.Add(new MeshVertex(b, TowardsViewer, far, new Vector2(texelTo, 0), 1));
        Vertices.Add(third);
        Vertices.Add(first);
        Vertices.Add(third);
        Vertices.Add(new MeshVertex(d, TowardsViewer, near, new Vector2(texelFrom, 1), 1));
    }
}
