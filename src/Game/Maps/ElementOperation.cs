namespace Pimm.Game.Maps;

/// <summary>Something that a block does, by itself or when it is tapped. Lives on the block's object.</summary>
public abstract class ElementOperation : Component
{
    /// <summary>The block.</summary>
    [NotAValue]
    public SceneObject m_Block { get; set; } = null!;

    /// <summary>The layer on which it stands.</summary>
    [NotAValue]
    public TileMapEdit m_MapEdit { get; set; } = null!;
}
