using Pimm.Engine.Ui;

namespace Pimm.Engine.Testing;

/// <summary>
/// Finds what nobody can read or reach in the window as it is: letters that have become too small, broken words, texts, windows and buttons
/// beyond its edges.
/// </summary>
public static class Misfits
{
    /// <summary>Pixels; smaller letters aren't read, but guessed.</summary>
    private const float SmallestLetters = 10;

    private const float Tolerance = 2, Visible = 0.1f;

    /// <summary>
    /// A line for each. What moves is given a second to arrive; another of its kind that has set out meanwhile isn't taken for it.
    /// </summary>
    public static IReadOnlyList<string> Find(Host host)
    {
        var found = FindNow().ToList();
        if (found.Count > 0)
        {
            host.Frames(Clock.FramesPerSecond);
            found = [.. found.Intersect(FindNow())];
        }

        return [.. found.Select(misfit => misfit.Complaint)];
    }

    private static IEnumerable<(SceneObject Object, string Complaint)> FindNow()
    {
        Interface.Draw();
        foreach (var node in Interface.Tree)
        {
            if (node.Alpha < Visible || node.Place.M22 == 0)
            {
                continue;
            }

            if (node.Widget is Label { Text: { Length: > 0 } text } label)
            {
                var (low, high, size) = label.Lettering;
                size *= MathF.Abs(node.Place.M22) * Interface.PixelsPerUnit;
                if (MathF.Round(size, 1) < SmallestLetters)
                {
                    yield return (node.Object, FormattableString.Invariant($"{node.Object.Path}: \"{text}\" has letters of {size:0.0} pixels"));
                }

                if (label.Tags && label.BreaksWord)
                {
                    yield return (node.Object, $"{node.Object.Path}: \"{text}\" breaks a word");
                }

                if (Beyond(node, low, high) is { } edge)
                {
                    yield return (node.Object, $"{node.Object.Path}: \"{text}\" goes beyond {edge}");
                }
            }

            if (node is { Area: not null, Widget: { } touched and not ScrollView } && Beyond(node, touched.Corner, touched.Corner + touched.Extent) is { } side)
            {
                yield return (node.Object, $"{node.Object.Path} goes beyond {side}");
            }
        }
    }

    private static string? Beyond(DrawingOrder.Node node, Vector2 low, Vector2 high)
    {
        var (a, b) = (Vector2.Transform(low, node.Place), Vector2.Transform(high, node.Place));
        (low, high) = (Vector2.Min(a, b), Vector2.Max(a, b));
        var edge = new Vector2(Interface.Width, Interface.Height) / 2;
        if (low.X <= -edge.X && high.X >= edge.X && low.Y <= -edge.Y && high.Y >= edge.Y)
        {
            // Shades cover more than the window, and are meant to.
            return null;
        }

        var (lowest, highest) = (-edge, edge);
        for (var item = node.Object; item is not null; item = item.Parent)
        {
            if (item.Get<IFollowsWorld>() is not null)
            {
                return null;
            }

            if (item.Widget is ScrollView list && item != node.Object && node.Clip is { } clip)
            {
                // What lies beyond the ends of a list comes when it is scrolled; beyond its sides nobody ever sees it.
                (lowest, highest) = list.Horizontal
                    ? (new Vector2(float.NegativeInfinity, clip.Low.Y), new Vector2(float.PositiveInfinity, clip.High.Y))
                    : (new Vector2(clip.Low.X, float.NegativeInfinity), new Vector2(clip.High.X, float.PositiveInfinity));
                break;
            }
        }

        return low.X < lowest.X - Tolerance ? "the left edge"
            : high.X > highest.X + Tolerance ? "the right edge"
            : low.Y < lowest.Y - Tolerance ? "the lower edge"
            : high.Y > highest.Y + Tolerance ? "the upper edge"
            : null;
    }
}
