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
        Target.Limit(area);
        Target.Clear();
        Rlgl.DisableScissorTest();
    }

    private static void Add(List<Area> merged, Area area)
    {
        // What has grown may come near others.
        while (PartnerOf(merged, area) is >= 0 and var nearest)
        {
            area = area.With(merged[nearest]);
            merged.RemoveAt(nearest);
        }

        merged.Add(area);
    }

    /// <summary>What lies over each other would be drawn twice, and glass with it.</summary>
    private static int PartnerOf(List<Area> merged, Area area)
    {
        for (var i = 0; i < merged.Count; i++)
        {
            if (merged[i].Touches(area))
            {
                return i;
            }
        }

        return Nearest(merged, area, Most, Slack);
    }

    /// <summary>Which one an area had better join, as little is drawn for nothing then; -1 for none.</summary>
    /// <param name="most">With so many, it has to join one.</param>
    /// <param name="slack">What may be drawn for nothing before two are better than one.</param>
    public static int Nearest(List<Area> areas, Area area, int most, float slack)
    {
        var (nearest, least) = (-1, areas.Count < most ? slack : float.MaxValue);
        for (var i = 0; i < areas.Count; i++)
        {
            var waste = areas[i].With(area).Size - areas[i].Size - area.Size;
            if (waste < least)
            {
                (nearest, least) = (i, waste);
            }
        }

        return nearest;
    }
}
