namespace Pimm.Engine.Drawing;

/// <summary>
/// Shows a mesh. Templates don't name it: an object with shapes inside gets one, whose mesh all copies of the template share.
/// </summary>
[Element]
public sealed class Model : Renderer, IHasMesh
{
    public Mesh? Mesh { get; set; }
}

/// <summary>A component that takes the shapes inside its object as a mesh.</summary>
public interface IHasMesh
{
    Mesh? Mesh { get; set; }
}
