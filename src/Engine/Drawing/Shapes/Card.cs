namespace Pimm.Engine.Drawing;

/// <summary>A picture standing upright, seen from -z: its material brings the texture.</summary>
public sealed class Card : Shape
{
    public Vector2 Size { get; set; } = Vector2.One;

    private protected override void AddTo(MeshBuilder mesh, Paint paint) => mesh.Card(Size, paint.Color);
}
