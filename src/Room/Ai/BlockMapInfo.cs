namespace Pimm.Room.Ai;

/// <summary>
/// The tiles of a battle map. They count against the axes of the world: tile (0, 0) has the largest x and z. A tile's
/// place is its lower corner, and everything that stands on a tile has its middle there.
/// </summary>
public sealed class BlockMapInfo
{
    public int m_MapWith;

    public int m_MapHeight;

    /// <summary>Where the last tile lies.</summary>
    public Vector3 m_MapOffset;

    /// <summary>What lies on each tile, row by row; 0 for nothing.</summary>
    public List<List<int>> m_MapTiles = [];

    /// <summary>The place of a tile, or of a point between tiles.</summary>
    public Vector3 getTilePos(float tx, float ty) => new(m_MapWith - 1 - tx + m_MapOffset.X, m_MapOffset.Y, m_MapHeight - 1 - ty + m_MapOffset.Z);

    /// <summary>The tile of a point; it may lie outside of the map.</summary>
    public void getTileByPos(Vector3 position, out int tx, out int ty)
    {
        tx = m_MapWith - (int)MathF.Floor(position.X - m_MapOffset.X) - 1;
        ty = m_MapHeight - (int)MathF.Floor(position.Z - m_MapOffset.Z) - 1;
    }

    public bool isInTile(int tx, int ty) => tx >= 0 && tx < m_MapWith && ty >= 0 && ty < m_MapHeight;

    public bool isInTileByPos(Vector3 position)
    {
        getTileByPos(position, out var tx, out var ty);
        return isInTile(tx, ty);
    }

    public Vector3 getTileMapCenterPos() => getTilePos((m_MapWith - 1) * 0.5f, (m_MapHeight - 1) * 0.5f);
}
