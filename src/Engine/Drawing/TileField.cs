namespace Pimm.Engine.Drawing;

/// <summary>
/// Fills a map drawn as text, the farthest row first, with copies of its children: each stands where the map has the
/// character that is its name. Several children of one name take turns, as on a chessboard.
/// </summary>
[Element]
public sealed class TileField : Component
{
    /// <summary>The rows with blanks or line breaks between them.</summary>
    public string Rows { get; set; } = "";

    /// <summary>Takes the rows from a map, in place of writing them down.</summary>
    public TileText? Map { get; set; }

    protected internal override void Created()
    {
        // The same map always looks the same.
        var random = new Random(7);
        var originals = Object.Children.ToArray().ToLookup(child => child.Name);
        var rows = (Map?.Rows ?? Rows).Split((char[]?)null, StringSplitOptions.RemoveEmptyEntries);
        var columns = rows.Length == 0 ? 0 : rows.Max(row => row.Length);
        for (var row = 0; row < rows.Length; row++)
        {
            for (var column = 0; column < rows[row].Length; column++)
            {
                var place = new Vector3(column - (columns - 1) / 2f, 0, (rows.Length - 1) / 2f - row);
                Fill(originals[rows[row][column].ToString()].ToArray(), (column + row) & 1, place, random);
            }
        }
    }

    private static void Fill(SceneObject[] originals, int turn, Vector3 place, Random random)
    {
        var always = originals.Where(original => original.Get<Scatter>() is null).ToArray();
        if (always.Length > 0)
        {
            Put(always[turn % always.Length], place);
        }

        foreach (var original in originals)
        {
            if (original.Has<Scatter>(out var scatter) && random.NextSingle() < scatter.Chance)
            {
                var copy = Put(original, place + new Vector3(Side(), 0, Side()) * scatter.Reach);
                copy.LocalAngles = new Vector3(0, random.NextSingle() * 360, 0);
                copy.LocalScale *= float.Lerp(scatter.Size.X, scatter.Size.Y, random.NextSingle());
                break;
            }
        }

        float Side() => random.NextSingle() * 2 - 1;
    }

    private static SceneObject Put(SceneObject original, Vector3 place)
    {
        var copy = original.Clone();
        copy.LocalPosition = place;
        copy.Active = true;
        return copy;
    }
}

/// <summary>Lets a <see cref="TileField"/> put copies down by chance, turned at random.</summary>
public sealed class Scatter : Component
{
    /// <summary>From 0 to 1, how many of the tiles get one.</summary>
    public float Chance { get; set; } = 1;

    /// <summary>How far from the middle of the tile it may stand.</summary>
    public float Reach { get; set; }

    /// <summary>The smallest and the largest scale.</summary>
    public Vector2 Size { get; set; } = Vector2.One;
}
