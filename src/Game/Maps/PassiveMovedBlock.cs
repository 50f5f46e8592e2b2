namespace Pimm.Game.Maps;

/// <summary>A block that makes room for the one being put down.</summary>
public sealed class PassiveMovedBlock(OrientedBlock block, UneditableZone place)
{
    public OrientedBlock m_PassiveMovedBlock { get; } = block;

    /// <summary>Where it stands.</summary>
    public int m_tx { get; } = place.m_txMin;

    public int m_ty { get; } = place.m_tyMin;

    /// <summary>Where it will go: its own tile until a place is found.</summary>
    public int m_targetX { get; set; } = place.m_txMin;

    public int m_targetY { get; set; } = place.m_tyMin;
}
