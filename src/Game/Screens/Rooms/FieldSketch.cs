namespace Pimm.Game.Screens.Rooms;

/// <summary>A battle field while its player draws on it, and as the server knows it.</summary>
internal sealed class FieldSketch(IReadOnlyDictionary<int, Rows.FieldItem> pieces)
{
    private readonly int[] _tiles = new int[FieldRules.TileCount];
    private int[] _saved = new int[FieldRules.TileCount];

    public int[] Copy => [.. _tiles];

    public bool IsSaved => _tiles.AsSpan().SequenceEqual(_saved);

    public bool IsLawn => !_tiles.AsSpan().ContainsAnyExcept(0);

    public bool HasWay => FieldRules.HasWay(_tiles, pieces);

    public int this[int column, int row] => _tiles[row * FieldRules.Size + column];

    /// <summary>How many more of a piece there can be. Of an old field there may be too many.</summary>
    public int LeftOf(int piece) => Math.Max((pieces.GetValueOrDefault(piece)?.mMost ?? 0) - _tiles.AsSpan().Count(piece), 0);

    /// <summary>Puts a piece onto a tile and onto the one opposite, or takes away what is there: 0.</summary>
    public void Put(int column, int row, int piece)
    {
        var tile = row * FieldRules.Size + column;
        if (column is >= 0 and < FieldRules.Size && row is >= 0 and < FieldRules.Size && _tiles[tile] != piece && (piece == 0 || LeftOf(piece) >= 2))
        {
            _tiles[tile] = _tiles[FieldRules.Opposite(tile)] = piece;
        }
    }

    public void Clear() => Array.Clear(_tiles);

    /// <summary>Forgets what has changed since the last save.</summary>
    public void GoBack() => _saved.CopyTo(_tiles, 0);

    /// <summary>The server has this now.</summary>
    public void Keep(int[] saved) => _saved = saved;
}
