namespace Pimm.Engine.Drawing;

/// <summary>
/// Shows a mesh. Templates don't name it: an object with shapes inside gets one, whose mesh all copies of the template share.
/// </summary>
[Element]
public sealed class Model : Renderer
{
    public Mesh? Mesh { get; set; }
}
