using System.Globalization;
using System.Text;
using Pimm.Engine;
using Pimm.Engine.Drawing;
using Pimm.Shared.Protocol;

namespace Pimm.Packer;

/// <summary>A map of battles: rows of block numbers, then the place of the last tile. What it says, room and screen both see.</summary>
internal sealed class BattleMap
{
    public const string Folder = "content/maps";

    /// <summary>Every map is there a second time, under its name with this behind it: what was far is near, and the other way round.</summary>
    public const string Turned = "Turned";

    private readonly string _file;
    private readonly int[][] _tiles;
    private readonly string[] _place;
    private readonly IReadOnlyDictionary<int, BattleBlock> _blocks;

    /// <exception cref="ContentException">A row or number that can't be.</exception>
    public BattleMap(string file, string text, IReadOnlyDictionary<int, BattleBlock> blocks)
    {
        (_file, _blocks) = (file, blocks);
        var rows = CsvText.Read(text);
        _tiles = [.. rows.SkipLast(1).Select((row, line) => Array.ConvertAll(row, cell => ReadTile(cell, line + 1)))];
        _place = rows[^1];
        if (_tiles.Length == 0 || Array.Exists(_tiles, row => row.Length != _tiles[0].Length) || rows[^1].Length < 3)
        {
            throw new ContentException(file, 1, "needs rows of one length, then the place of the last tile");
        }
    }

    private int Width => _tiles[0].Length;

    /// <summary>For the ground that is drawn below the blocks, see <see cref="TileText"/>.</summary>
    public byte[] PackGround(bool isTurned = false) => Encoding.UTF8.GetBytes(string.Join('\n', _tiles.Select(
        row => string.Concat((isTurned ? row : row.Reverse()).Select(id => _blocks.TryGetValue(id, out var block) ? block.Sign : '.')))));

    /// <summary>The map itself, <see cref="Turned"/>.</summary>
    public byte[] PackTurned() =>
        Encoding.UTF8.GetBytes(string.Join('\n', _tiles.Select(row => string.Join(',', row.Reverse())).Append(string.Join(',', _place))));

    /// <summary>What makes a battle impossible or unfair.</summary>
    public IEnumerable<string> FindFaults()
    {
        var starts = Tiles().Where(tile => TypeAt(tile.Column, tile.Row) == enSceneItemType.enSceneItem_PlayerStart).ToList();
        if (starts.Count == 0)
        {
            yield return $"{_file}:1: no player can start here";
            yield break;
        }

        var reached = Flood(starts[0]);
        foreach (var (column, row) in Tiles().Where(tile => IsOpen(tile.Column, tile.Row) && !reached.Contains(tile)).Take(1))
        {
            yield return $"{_file}:{row + 1}: no tank can reach tile {column + 1}";
        }

        if (!IsFair((column, row) => (column, _tiles.Length - 1 - row)) && !IsFair((column, row) => (Width - 1 - column, _tiles.Length - 1 - row)))
        {
            yield return $"{_file}:1: isn't the same for both sides";
        }
    }

    private int ReadTile(string cell, int line) => int.TryParse(cell, CultureInfo.InvariantCulture, out var id) && (id == 0 || _blocks.ContainsKey(id))
        ? id
        : throw new ContentException(_file, line, $"there is no block {cell}");

    private IEnumerable<(int Column, int Row)> Tiles() =>
        from row in Enumerable.Range(0, _tiles.Length) from column in Enumerable.Range(0, Width) select (column, row);

    private enSceneItemType TypeAt(int column, int row) =>
        _blocks.GetValueOrDefault(_tiles[row][column])?.Item.iSceneItemType ?? enSceneItemType.enSceneItem_Begin;

    private bool IsOpen(int column, int row) => !(_blocks.TryGetValue(_tiles[row][column], out var block) && block.StopsTanks);

    private HashSet<(int Column, int Row)> Flood((int Column, int Row) start)
    {
        var reached = new HashSet<(int Column, int Row)> { start };
        for (var open = new Stack<(int Column, int Row)>([start]); open.TryPop(out var tile);)
        {
            foreach (var next in new[] { (tile.Column - 1, tile.Row), (tile.Column + 1, tile.Row), (tile.Column, tile.Row - 1), (tile.Column, tile.Row + 1) })
            {
                if (next.Item1 >= 0 && next.Item1 < Width && next.Item2 >= 0
                    && next.Item2 < _tiles.Length && IsOpen(next.Item1, next.Item2) && reached.Add(next))
                {
                    open.Push(next);
                }
            }
        }

        return reached;
    }

    /// <summary>Whether each side has on its tiles what the other has there, whatever it looks like.</summary>
    private bool IsFair(Func<int, int, (int Column, int Row)> other) => Tiles().All(tile =>
        other(tile.Column, tile.Row) is var (column, row) && TypeAt(column, row) == TypeAt(tile.Column, tile.Row));
}
