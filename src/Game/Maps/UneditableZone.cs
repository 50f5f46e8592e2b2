namespace Pimm.Game.Maps;

/// <summary>A rectangle of tiles, its ends included: where a block stands, or a place that is promised to one on its way.</summary>
public readonly record struct UneditableZone(int m_txMin, int m_txMax, int m_tyMin, int m_tyMax)
{
    /// <summary>What a block covers that is anchored at a tile.</summary>
    public static UneditableZone Of(int tx, int ty, int sizeX, int sizeY) => new(tx, tx + sizeX - 1, ty, ty + sizeY - 1);

    /// <summary>Would a block there stand on some of its tiles?</summary>
    public bool Intersect(int tx, int ty, int sizeX, int sizeY) => Intersect(Of(tx, ty, sizeX, sizeY));

    public bool Intersect(UneditableZone other) =>
        other.m_txMax >= m_txMin && m_txMax >= other.m_txMin && other.m_tyMax >= m_tyMin && m_tyMax >= other.m_tyMin;

    /// <summary>Do the two share an edge, or tiles? A corner doesn't count.</summary>
    public bool Adjacent(UneditableZone other)
    {
        var width = Math.Min(m_txMax, other.m_txMax) - Math.Max(m_txMin, other.m_txMin);
        var height = Math.Min(m_tyMax, other.m_tyMax) - Math.Max(m_tyMin, other.m_tyMin);
        return (width >= -1 && height >= 0) || (width >= 0 && height >= -1);
    }
}
