using System.Buffers.Binary;
using System.Text;
using Pimm.Room.Ai;
using Pimm.Shared.Protocol;
using ProtoBuf;

namespace Pimm.Room.Battle.Field;

/// <summary>The maps of battle fields, and what their numbers stand for.</summary>
public static class BattleMaps
{
    private const string Folder = "maps";
    private const string Tiles = "blocks";
    private const int LargestSide = 256;

    private static readonly Static<Dictionary<int, SceneItem>?> m_Blcoks = new(() => null);

    /// <summary>What stands on a tile, by the number in the map.</summary>
    public static IReadOnlyDictionary<int, SceneItem> getTileBlcoks() => m_Blcoks.Value ??= ReadTiles();

    /// <summary>Reads a map: rows of tiles, then the place of its last tile. Null when there is none, or none that can be read.</summary>
    public static BlockMapInfo? initBlickMap(string name) => ReadRows(name) is { Count: > 1 } rows
        ? Map([.. rows.SkipLast(1)], rows[^1] is [var x, var y, var z, ..] ? new Vector3(Cells.Float(x), Cells.Float(y), Cells.Float(z)) : Vector3.Zero)
        : null;

    /// <summary>Reads a map that travels as text, without a place. Others have written it: null when it is larger than any map.</summary>
    public static BlockMapInfo? initDIYBlockMap(string text)
    {
        string[][] rows = [.. text.TrimEnd('\n').Split('\n').Select(row => row.TrimEnd(',').Split(','))];
        return text.Length > 0 && rows.Length <= LargestSide && Array.TrueForAll(rows, row => row.Length <= LargestSide) ? Map(rows, Vector3.Zero) : null;
    }

    /// <summary>A map as text, for games on maps that players have built.</summary>
    /// <param name="drawing">What a player has drawn, which lies in the middle of the map; nothing for the map as it is.</param>
    public static string MergeBlockMap(string name, string drawing = "")
    {
        if (ReadRows(name) is not { Count: > 1 } read)
        {
            return "";
        }

        var rows = read.SkipLast(1).ToArray();
        if (initDIYBlockMap(drawing) is { } drawn && drawn.m_MapWith <= rows[0].Length && drawn.m_MapHeight <= rows.Length)
        {
            var (left, top) = ((rows[0].Length - drawn.m_MapWith) / 2, (rows.Length - drawn.m_MapHeight) / 2);
            for (var row = 0; row < drawn.m_MapHeight; row++)
            {
                for (var cell = 0; cell < drawn.m_MapWith; cell++)
                {
                    rows[top + row][left + cell] = $"{drawn.m_MapTiles[row][cell]}";
                }
            }
        }

        return string.Join('\n', rows.Select(row => string.Join(',', row)));
    }

    /// <summary>A tile's item at a place of its own.</summary>
    public static SceneItem CopyAt(SceneItem item, Vector3 place)
    {
        var copy = Serializer.DeepClone(item);
        copy.pos = place.ToProtocol();
        return copy;
    }

    private static List<string[]>? ReadRows(string name)
    {
        if (Assets.Data(Folder, name) is { } data)
        {
            return CsvText.Read(Encoding.UTF8.GetString(data.Span));
        }

        Log.Error($"There is no battle map {name}");
        return null;
    }

    private static BlockMapInfo Map(string[][] rows, Vector3 offset)
    {
        var width = rows[0].Length;
        return new BlockMapInfo
        {
            m_MapWith = width,
            m_MapHeight = rows.Length,
            m_MapTiles = [.. rows.Select(row => Enumerable.Range(0, width).Select(cell => Cells.Int(row.ElementAtOrDefault(cell))).ToList())],
            m_MapOffset = offset,
        };
    }

    private static Dictionary<int, SceneItem> ReadTiles()
    {
        var tiles = new Dictionary<int, SceneItem>();
        if (Assets.Data(Folder, Tiles) is not { Length: > 1 } data)
        {
            Log.Error("There is no table of map tiles");
            return tiles;
        }

        var left = data[2..];
        for (var count = BinaryPrimitives.ReadInt16LittleEndian(data.Span); count > 0; count--)
        {
            if (left.Length < 6 || BinaryPrimitives.ReadInt32LittleEndian(left.Span[2..]) is var length && (length < 0 || length > left.Length - 6))
            {
                Log.Error("The table of map tiles is damaged");
                return [];
            }

            tiles[BinaryPrimitives.ReadInt16LittleEndian(left.Span)] = Serializer.Deserialize<SceneItem>(left.Slice(6, length));
            left = left[(6 + length)..];
        }

        return tiles;
    }
}
