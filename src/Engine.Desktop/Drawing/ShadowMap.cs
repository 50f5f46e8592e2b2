namespace Pimm.Engine.Desktop;

/// <summary>What the sun sees of the part of the world that a camera looks at.</summary>
internal sealed class ShadowMap(int size)
{
    /// <summary>How high things reach that throw shadows into the picture, and how far away they may stand.</summary>
    private const float Tallest = 5;
    private const float Farthest = 60;

    /// <summary>In units: a smaller one lets faces shadow themselves, a larger one lifts shadows off their things.</summary>
    private const float Bias = 0.028f;

    private readonly Target _target = Target.ForDepth(size);

    public uint Texture => _target.Texture;

    /// <summary>The bias as a part of the map's depth.</summary>
    public float DepthBias { get; private set; }

    /// <summary>Looks along the sun's light at everything that can throw a shadow into the camera's picture.</summary>
    public View Look(in Matrix4x4 camera, Vector3 sun)
    {
        Matrix4x4.Invert(camera, out var back);

        // With z upwards, the texels lie along the rows of tiles: straight edges give straight shadows.
        var ahead = -Vector3.Normalize(sun);
        var right = Vector3.Normalize(Vector3.Cross(Vector3.UnitZ, ahead));
        var up = Vector3.Cross(ahead, right);
        var (low, high) = (new Vector3(float.MaxValue), new Vector3(float.MinValue));
        for (var corner = 0; corner < 4; corner++)
        {
            var (x, y) = (corner % 2 * 2 - 1, corner / 2 * 2 - 1);
            var (near, far) = (Unproject(back, x, y, -1), Unproject(back, x, y, 1));
            Include(AtHeight(near, far, 0));
            Include(AtHeight(near, far, Tallest));
        }

        // The map moves in whole texels only, or shadows would crawl while the camera moves.
        var extent = new Vector3(MathF.Ceiling(high.X - low.X) + 1, MathF.Ceiling(high.Y - low.Y) + 1, high.Z - low.Z + 4 * Tallest);
        var texel = extent / size;
        low = new Vector3(MathF.Floor(low.X / texel.X) * texel.X, MathF.Floor(low.Y / texel.Y) * texel.Y, low.Z - 3 * Tallest);
        DepthBias = Bias / extent.Z;

        var scale = new Vector3(2) / extent;
        var start = -Vector3.One - low * scale;
        return new View(new Matrix4x4(
            right.X * scale.X, up.X * scale.Y, ahead.X * scale.Z, 0,
            right.Y * scale.X, up.Y * scale.Y, ahead.Y * scale.Z, 0,
            right.Z * scale.X, up.Z * scale.Y, ahead.Z * scale.Z, 0,
            start.X, start.Y, start.Z, 1));

        void Include(Vector3 point)
        {
            var seen = new Vector3(Vector3.Dot(point, right), Vector3.Dot(point, up), Vector3.Dot(point, ahead));
            (low, high) = (Vector3.Min(low, seen), Vector3.Max(high, seen));
        }
    }

    /// <summary>The parts of the map that some balls cover, in texels.</summary>
    public List<Area> PartsAround(List<(Vector3 Middle, float Radius)> balls, View sun)
    {
        var matrix = sun.Matrix;
        var unit = new Vector2(
            new Vector3(matrix.M11, matrix.M21, matrix.M31).Length(), new Vector3(matrix.M12, matrix.M22, matrix.M32).Length());
        return Areas.Merge(balls.Select(ball =>
        {
            var middle = Vector3.Transform(ball.Middle, matrix).AsVector2() + Vector2.One;
            return new Area((middle - unit * ball.Radius) / 2 * size, (middle + unit * ball.Radius) / 2 * size);
        }), new Vector2(size));
    }

    /// <summary>Begins anew.</summary>
    /// <param name="parts">Only there; null for everywhere.</param>
    public void Begin(List<Area>? parts = null)
    {
        _target.Begin();
        if (parts is null)
        {
            Target.Clear();
        }
        else
        {
            parts.ForEach(Areas.Clear);
        }
    }

    private static Vector3 Unproject(in Matrix4x4 back, float x, float y, float z)
    {
        var point = Vector4.Transform(new Vector4(x, y, z, 1), back);
        return point.AsVector3() / point.W;
    }

    /// <summary>Where a line of sight reaches a height, or its end when it doesn't.</summary>
    private static Vector3 AtHeight(Vector3 near, Vector3 far, float height)
    {
        var way = far - near;
        var part = way.Y == 0 ? 1 : (height - near.Y) / way.Y;
        part = part is < 0 or > 1 ? 1 : part;
        return near + way * MathF.Min(part, Farthest / way.Length());
    }
}
