using System.Runtime.InteropServices;

namespace Pimm.Engine.Drawing;

/// <summary>A line through points that are set from outside: beams, lightning, the way of a throw.</summary>
[Element]
public sealed class Line : EffectRenderer
{
    private readonly List<RibbonPoint> _ribbon = [];

    public List<Vector3> Points { get; set; } = [];

    /// <summary>The points are places in the world. Otherwise they move with the object.</summary>
    public bool World { get; set; } = true;

    /// <summary>One number, or that of the first and that of the last point.</summary>
    public Vector2 Width { get; set; } = new(0.1f);

    public Color From { get; set; } = Color.White;

    public Color To { get; set; } = Color.White;

    public override void Build(EffectMesh mesh, float part)
    {
        var pose = World ? Matrix4x4.Identity : Pose.At(part);
        _ribbon.Clear();
        for (var i = 0; i < Points.Count; i++)
        {
            var t = Points.Count == 1 ? 0 : i / (float)(Points.Count - 1);
            _ribbon.Add(new RibbonPoint(Vector3.Transform(Points[i], pose), float.Lerp(Width.X, Width.Y, t), Color.Blend(From, To, t)));
        }

        mesh.Ribbon(CollectionsMarshal.AsSpan(_ribbon));
    }
}
