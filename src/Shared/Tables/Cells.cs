using System.Globalization;

namespace Pimm.Shared.Tables;

/// <summary>Reads the small formats inside table cells: '#' stands between values, '|' between groups. Nothing here throws.</summary>
public static class Cells
{
    public static int Int(ReadOnlySpan<char> text, int fallback = 0)
    {
        return int.TryParse(text, NumberStyles.Integer, CultureInfo.InvariantCulture, out var value) ? value : fallback;
    }

    public static float Float(ReadOnlySpan<char> text, float fallback = 0)
    {
        return float.TryParse(text, NumberStyles.Float, CultureInfo.InvariantCulture, out var value) && float.IsFinite(value)
            ? value
            : fallback;
    }

    /// <summary>The values of a cell; none for an empty cell.</summary>
    public static string[] List(string cell)
    {
        return cell.Length == 0 ? [] : cell.Split('#');
    }

    /// <summary>The values of a cell as numbers; an unreadable one is 0.</summary>
    public static int[] Ints(string cell)
    {
        return Array.ConvertAll(List(cell), text => Int(text));
    }

    /// <summary>The groups of a cell; none for an empty cell.</summary>
    public static string[] Groups(string cell)
    {
        return cell.Length == 0 ? [] : cell.Split('|');
    }

    /// <summary>The type#id#count triples of an award string. Incomplete and unreadable ones are left out.</summary>
    public static IEnumerable<Award> Triples(string cell)
    {
        foreach (var triple in List(cell).Chunk(3))
        {
            if (triple.Length == 3 && int.TryParse(triple[0], CultureInfo.InvariantCulture, out var type)
                && int.TryParse(triple[1], CultureInfo.InvariantCulture, out var id)
                && int.TryParse(triple[2], CultureInfo.InvariantCulture, out var count))
            {
                yield return new Award(type, id, count);
            }
        }
    }

    /// <summary>The triples of an award string, each type and id once with the counts added up.</summary>
    public static List<Award> Awards(string cell)
    {
        var awards = new List<Award>();
        foreach (var triple in Triples(cell))
        {
            var known = awards.FindIndex(award => award.Type == triple.Type && award.Id == triple.Id);
            if (known < 0)
            {
                awards.Add(triple);
            }
            else
            {
                awards[known] = awards[known] with { Count = awards[known].Count + triple.Count };
            }
        }

        return awards;
    }
}
