namespace Pimm.Engine;

/// <summary>Walks to a destination, round the colliders that stand in the way. Its own are no obstacle to it.</summary>
public sealed class Walker : Component
{
    private const int Margin = 8;

    private readonly List<Vector3> _corners = [];
    private int _next;

    public float Speed { get; set; } = 3;

    public float Radius { get; set; } = 0.4f;

    public float Height { get; set; } = 1.6f;

    /// <summary>The layers that stand in the way.</summary>
    public int Mask { get; set; } = Layers.Mask(Layers.Default, Layers.ColBrick);

    public bool IsWalking => _next < _corners.Count;

    /// <summary>The way that is left.</summary>
    public float RemainingDistance
    {
        get
        {
            var (left, from) = (0f, Object.Position);
            for (var i = _next; i < _corners.Count; i++)
            {
                left += (_corners[i] - from).Length();
                from = _corners[i];
            }

            return left;
        }
    }

    /// <summary>False when there is no way there, not even a part of it.</summary>
    public bool WalkTo(Vector3 destination)
    {
        Stop();
        if (!Survey(destination).FindPath(Object.Position, destination, _corners))
        {
            return false;
        }

        _next = 1;
        return true;
    }

    public void Stop()
    {
        _corners.Clear();
        _next = 0;
    }

    protected internal override void EachStep()
    {
        var left = Speed * Clock.FrameTime;
        while (IsWalking && left > 0)
        {
            var way = _corners[_next] - Object.Position;
            var length = way.Length();
            var step = Math.Min(length, left);
            if (length > 1e-3f)
            {
                Object.Position += way / length * step;
                Object.Rotation = Angles3.FromHeading(Angles3.ToHeading(way));
            }

            left -= step;
            _next += step >= length ? 1 : 0;
        }
    }

    /// <summary>A grid of tiles around the way, blocked where colliders stand.</summary>
    private TileGrid Survey(Vector3 destination)
    {
        var from = Object.Position;
        var low = Vector3.Min(from, destination);
        var size = Vector3.Max(from, destination) - low;
        var origin = new Vector3(MathF.Floor(low.X) - Margin, from.Y, MathF.Floor(low.Z) - Margin);
        var grid = new TileGrid((int)size.X + Margin * 2 + 2, (int)size.Z + Margin * 2 + 2, origin) { Radius = Radius };
        var middle = new Vector3(0, Height * 0.6f, 0);
        for (var ty = 0; ty < grid.Height; ty++)
        {
            for (var tx = 0; tx < grid.Width; tx++)
            {
                // Feet don't stumble over the ground.
                var space = Solid.Box(grid.MiddleOf(tx, ty) + middle, new Vector3(1, Height * 0.8f, 1));
                grid.Block(tx, ty, Object.Space.Overlap(space, Mask).Exists(collider => !collider.Object.IsBelow(Object)));
            }
        }

        return grid;
    }
}
