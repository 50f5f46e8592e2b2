namespace Pimm.Game.Maps;

/// <summary>
/// The ground of an editable map, tile by tile: the health that it needs before a block can stand there, what it has been
/// given, and the level that opens it. All layers share it.
/// </summary>
public sealed class TileGround
{
    private const int Unusable = -1;

    public TileGround(eMapMode mode)
    {
        (Width, Height) = TileMapEdit.SizeOf(mode);
        m_RequireHealthInfo = Rows();
        m_CurHealthInfo = Rows();
        m_UnlockInfo = Rows();
        if (mode == eMapMode.eBMD_Commander)
        {
            // Only its ground says where the island ends. Battle maps are the player's own from edge to edge.
            Array.ForEach(m_RequireHealthInfo, static row => Array.Fill(row, Unusable));
        }
        else
        {
            IsKnown = true;
        }
    }

    public int Width { get; }

    public int Height { get; }

    /// <summary>Has the ground been loaded? Until then nobody can say that a block stands where it can't.</summary>
    public bool IsKnown { get; set; }

    /// <summary>What each tile needs, row by row: nothing when 0, and below 0 it is no ground at all.</summary>
    public int[][] m_RequireHealthInfo { get; }

    /// <summary>What each tile has got of that.</summary>
    public int[][] m_CurHealthInfo { get; }

    /// <summary>The clouds: 100 and the level that opens the tile, or 0.</summary>
    public int[][] m_UnlockInfo { get; }

    public bool Contains(int x, int y) => x >= 0 && x < Width && y >= 0 && y < Height;

    /// <summary>Is the tile well, so that blocks there can be moved and used?</summary>
    public bool CheckHealth(int x, int y) => GetNeedHealthPoint(x, y) == 0 && !IsUnusabeTile(x, y);

    public bool IsUnusabeTile(int x, int y) => !Contains(x, y) || m_RequireHealthInfo[y][x] < 0;

    /// <summary>What the tile still needs; -1 beyond the map.</summary>
    public int GetNeedHealthPoint(int x, int y) =>
        Contains(x, y) ? Math.Max(m_RequireHealthInfo[y][x] - Math.Max(m_CurHealthInfo[y][x], 0), 0) : -1;

    private int[][] Rows() => [.. Enumerable.Range(0, Height).Select(_ => new int[Width])];
}
