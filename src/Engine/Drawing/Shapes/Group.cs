namespace Pimm.Engine.Drawing;

/// <summary>Shapes that are built, coloured, moved and repeated together.</summary>
public class Group : Shape
{
    /// <summary>False for what flies or floats: it gets no dark feet.</summary>
    public bool Grounded { get; set; } = true;

    [NotAValue]
    public List<Shape> Shapes { get; } = [];

    private protected override void AddTo(MeshBuilder mesh, Paint paint)
    {
        var darkFeet = mesh.DarkFeet;
        mesh.DarkFeet &= Grounded;
        foreach (var shape in Shapes)
        {
            shape.Build(mesh, paint);
        }

        mesh.DarkFeet = darkFeet;
    }
}
