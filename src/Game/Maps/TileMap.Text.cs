using System.Globalization;
using System.Text;

namespace Pimm.Game.Maps;

/// <summary>Maps as text, which is how they are stored and travel: a line a row, commas between the cells.</summary>
public sealed partial class TileMap
{
    /// <summary>The rows of a text. What is no number counts as 0: texts may come from other players.</summary>
    public static int[][] DecodeStringToMapInfo(string strMapInfo)
    {
        var broken = 0;
        var rows = Array.ConvertAll(strMapInfo.TrimEnd('\n').Split('\n'), row => Array.ConvertAll(row.TrimEnd(',').Split(','), Read));
        if (broken > 0)
        {
            Log.Warning($"A map has {broken} cells that are no numbers");
        }

        return rows;

        int Read(string cell)
        {
            if (int.TryParse(cell, NumberStyles.Integer, CultureInfo.InvariantCulture, out var id))
            {
                return id;
            }

            broken++;
            return 0;
        }
    }

    public static string EncodeMapInfoToString(int[][]? mapInfo)
    {
        var text = new StringBuilder();
        foreach (var row in mapInfo ?? [])
        {
            text.Append(text.Length == 0 ? "" : "\n").AppendJoin(',', row);
        }

        return text.ToString();
    }
}
