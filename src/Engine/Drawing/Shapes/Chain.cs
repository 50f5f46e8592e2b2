namespace Pimm.Engine.Drawing;

/// <summary>
/// Links around an outline (x and y of each point): what runs over the wheels of a tank. The material's offset moves them along,
/// each to the place of the next one when it grows by 1, as if the tank drove forwards.
/// </summary>
public sealed class Chain : Shape
{
    public Vector2[] Outline { get; set; } = [];

    public int Links { get; set; } = 16;

    /// <summary>Of a link: along the outline, away from it, and from side to side.</summary>
    public Vector3 Size { get; set; } = new(0.12f, 0.05f, 0.4f);

    /// <summary>How deep they lie inside the outline, so that their ends are seen from the side.</summary>
    public float Sunk { get; set; }

    /// <summary>Higher links are covered and left out.</summary>
    public float Below { get; set; } = float.MaxValue;

    private protected override void AddTo(MeshBuilder mesh, Paint paint)
    {
        if (Outline.Length < 3)
        {
            return;
        }

        // Clockwise: the upper side runs ahead.
        var ring = Polygon.Clean(Outline);
        Array.Reverse(ring);
        var length = ring.Select((point, i) => (ring[(i + 1) % ring.Length] - point).Length()).Sum();
        var spacing = length / Links;
        for (var i = 0; i < Links; i++)
        {
            var (here, next) = (CornersAt(i * spacing), CornersAt((i + 1) * spacing));
            if (MathF.Min(here[0].Y, next[1].Y) < Below)
            {
                mesh.Link(here, next, Size.Z, paint.Color);
            }
        }

        // Lies across the corners of the outline, so that they look round.
        Vector2[] CornersAt(float way)
        {
            var (foot, end) = (PointAt(way + length - Size.X / 2), PointAt(way + Size.X / 2));
            var along = end - foot;
            var outward = Vector2.Normalize(new Vector2(-along.Y, along.X));
            (foot, end) = (foot - outward * Sunk, end - outward * Sunk);
            return [foot, end, end - along * 0.12f + outward * (Sunk + Size.Y), foot + along * 0.12f + outward * (Sunk + Size.Y)];
        }

        Vector2 PointAt(float way)
        {
            way %= length;
            for (var i = 0; ; i = (i + 1) % ring.Length)
            {
                var side = ring[(i + 1) % ring.Length] - ring[i];
                if (way <= side.Length())
                {
                    return ring[i] + Vector2.Normalize(side) * way;
                }

                way -= side.Length();
            }
        }
    }
}
