namespace Pimm.Game.Maps;

/// <summary>How many blocks of a kind there are.</summary>
public sealed class TileMapCell
{
    /// <summary>The element.</summary>
    public int m_type;

    public int m_num;

    /// <summary>Came with the last upgrade.</summary>
    public bool m_isNew;
}
