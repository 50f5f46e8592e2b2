using Raylib_cs;

namespace Pimm.Engine.Desktop;

/// <summary>Rectangles of whole pixels in which something is drawn anew.</summary>
internal static class Areas
{
    private const int Most = 8;

    /// <summary>Pixels that may be drawn for nothing before two rectangles are better than one.</summary>
    private const float Slack = 8000;

    /// <summary>A few rectangles in place of many that lie beside or over each other.</summary>
    public static List<Area> Merge(IEnumerable<Area> areas, Vector2 size)
    {
        var merged = new List<Area>();
        foreach (var area in areas)
        {
            var (low, high) = (Vector2.Max(Whole(area.Low, MathF.Floor), Vector2.Zero), Vector2.Min(Whole(area.High, MathF.Ceiling), size));
            if (low.X < high.X && low.Y < high.Y)
            {
                Add(merged, new Area(low, high));
            }
        }

        return merged;

        static Vector2 Whole(Vector2 place, Func<float, float> round) => new(round(place.X), round(place.Y));
    }

    /// <summary>Clears what is drawn to, only there.</summary>
    public static void Clear(Area area)
    {
        Rlgl.EnableScissorTest();
        Rlgl.Scissor((int)area.Low.X, (int)area.Low.Y, (int)(area.High.X - area.Low.X), (int)(area.High.Y - area.Low.Y));
        Rlgl.ClearScreenBuffers();
        Rlgl.DisableScissorTest();
    }

    private static void Add(List<Area> merged, Area area)
    {
        // What has grown may come near others.
        while (Nearest(merged, area) is >= 0 and var nearest)
        {
            area = area.With(merged[nearest]);
            merged.RemoveAt(nearest);
        }

        merged.Add(area);
    }

    private static int Nearest(List<Area> merged, Area area)
    {
        var (nearest, least) = (-1, merged.Count < Most ? Slack : float.MaxValue);
        for (var i = 0; i < merged.Count; i++)
        {
            // What lies over each other would be drawn twice, and glass with it.
            var waste = merged[i].Touches(area) ? float.MinValue : merged[i].With(area).Size - merged[i].Size - area.Size;
            if (waste < least)
            {
                (nearest, least) = (i, waste);
            }
        }

        return nearest;
    }
}
