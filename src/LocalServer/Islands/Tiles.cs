using System.Globalization;
using System.Text;
using Pimm.Shared.Wire;

namespace Pimm.LocalServer;

/// <summary>The tiles of a map, row after row. As text, commas stand between them and line feeds between rows.</summary>
internal static class Tiles
{
    /// <summary>The size of an island.</summary>
    public const int Width = 34, Height = 24, Count = Width * Height;

    /// <summary>No layer comes near this, unpacked.</summary>
    private const int LongestText = 64 * 1024;

    public static byte[] Pack(IReadOnlyList<int> tiles, int width = Width) => ZipHelper.ZipString(Text(tiles, width))!;

    public static string Text(IReadOnlyList<int> tiles, int width)
    {
        var text = new StringBuilder();
        for (var i = 0; i < tiles.Count; i++)
        {
            text.Append(i == 0 ? "" : i % width == 0 ? "\n" : ",").Append(CultureInfo.InvariantCulture, $"{tiles[i]}");
        }

        return text.ToString();
    }

    /// <returns>Null when it isn't a layer of that size.</returns>
    public static int[]? Unpack(byte[] packed, int width = Width, int height = Height)
    {
        try
        {
            var rows = Encoding.UTF8.GetString(ZipHelper.Decompress(packed, LongestText)).Split('\n');
            var cells = Array.ConvertAll(rows, row => row.Split(','));
            return rows.Length == height && Array.TrueForAll(cells, row => row.Length == width)
                ? [.. cells.SelectMany(row => row).Select(cell => int.Parse(cell, NumberStyles.None, CultureInfo.InvariantCulture))]
                : null;
        }
        catch (Exception error) when (error is InvalidDataException or FormatException or OverflowException)
        {
            return null;
        }
    }

    /// <summary>A layer of the island that new players get.</summary>
    public static int[] OfTable(GameTables tables, Func<Rows.IslandItem, string> layer)
    {
        var tiles = new int[Count];
        foreach (var row in tables.Rows<Rows.IslandItem>().Values.Where(row => row.mRow is > 0 and <= Height))
        {
            var cells = layer(row).Split(' ', StringSplitOptions.RemoveEmptyEntries);
            for (var x = 0; x < Math.Min(cells.Length, Width); x++)
            {
                tiles[(row.mRow - 1) * Width + x] = Cells.Int(cells[x]);
            }
        }

        return tiles;
    }

    /// <summary>The place of a tile in an island's layer; -1 outside of it.</summary>
    public static int At(int x, int y) => x is >= 0 and < Width && y is >= 0 and < Height ? y * Width + x : -1;
}
