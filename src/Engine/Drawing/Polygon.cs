namespace Pimm.Engine.Drawing;

/// <summary>Closed flat shapes as lists of points, which may have dents.</summary>
internal static class Polygon
{
    /// <summary>The same points, counter-clockwise.</summary>
    public static Vector2[] Clean(ReadOnlySpan<Vector2> outline)
    {
        var points = outline.ToArray();
        if (Area(points) < 0)
        {
            Array.Reverse(points);
        }

        return points;
    }

    /// <summary>Moves every edge inwards.</summary>
    public static Vector2[] Inset(Vector2[] points, float by)
    {
        var inner = new Vector2[points.Length];
        for (var i = 0; i < points.Length; i++)
        {
            var before = Inward(points[(i + points.Length - 1) % points.Length], points[i]);
            var after = Inward(points[i], points[(i + 1) % points.Length]);

            // Sharp corners would run far inside.
            var part = Math.Max(1 + Vector2.Dot(before, after), 0.35f);
            inner[i] = points[i] + (before + after) / part * by;
        }

        return inner;

        static Vector2 Inward(Vector2 from, Vector2 to)
        {
            var way = to - from;
            return way == Vector2.Zero ? way : Vector2.Normalize(new Vector2(-way.Y, way.X));
        }
    }

    /// <summary>Cuts off one corner after the other that holds no other point.</summary>
    public static List<(int A, int B, int C)> Triangles(Vector2[] points)
    {
        var triangles = new List<(int, int, int)>();
        var left = Enumerable.Range(0, points.Length).ToList();
        while (left.Count > 3)
        {
            var ear = left.FindIndex(IsEar);
            ear = ear < 0 ? 0 : ear;
            triangles.Add(CornerAt(ear));
            left.RemoveAt(ear);
        }

        if (left.Count == 3)
        {
            triangles.Add((left[0], left[1], left[2]));
        }

        return triangles;

        (int A, int B, int C) CornerAt(int place) =>
            (left[(place + left.Count - 1) % left.Count], left[place], left[(place + 1) % left.Count]);

        bool IsEar(int corner)
        {
            var (a, b, c) = CornerAt(left.IndexOf(corner));
            return Turn(points[a], points[b], points[c]) > 0
                && !left.Exists(other => other != a && other != b && other != c && IsInside(points[other], points[a], points[b], points[c]));
        }
    }

    /// <summary>Cuts a polygon without dents in two along a line; either part may be empty.</summary>
    public static (Vector2[] Below, Vector2[] Above) Cut(Vector2[] points, Vector2 axis, float at)
    {
        var (below, above) = (new List<Vector2>(), new List<Vector2>());
        for (var i = 0; i < points.Length; i++)
        {
            var (from, to) = (points[i], points[(i + 1) % points.Length]);
            var (here, there) = (Vector2.Dot(from, axis) - at, Vector2.Dot(to, axis) - at);
            if (here <= 0)
            {
                below.Add(from);
            }

            if (here >= 0)
            {
                above.Add(from);
            }

            if (here * there < 0)
            {
                // Neighbours have the same edge the other way round and must meet in exactly this point.
                var point = here < 0 ? Vector2.Lerp(from, to, here / (here - there)) : Vector2.Lerp(to, from, there / (there - here));
                below.Add(point);
                above.Add(point);
            }
        }

        return ([.. below], [.. above]);
    }

    private static bool IsInside(Vector2 point, Vector2 a, Vector2 b, Vector2 c) =>
        Turn(a, b, point) >= 0 && Turn(b, c, point) >= 0 && Turn(c, a, point) >= 0;

    private static float Turn(Vector2 a, Vector2 b, Vector2 c) => (b.X - a.X) * (c.Y - a.Y) - (b.Y - a.Y) * (c.X - a.X);

    private static float Area(Vector2[] points)
    {
        var area = 0f;
        for (var i = 0; i < points.Length; i++)
        {
            var (a, b) = (points[i], points[(i + 1) % points.Length]);
            area += a.X * b.Y - b.X * a.Y;
        }

        return area / 2;
    }
}
