namespace Pimm.Engine.Drawing;

/// <summary>One picture of an atlas.</summary>
/// <param name="Page">Place of the page among the atlas's pages.</param>
/// <param name="UpperLeft">Where the picture lies on the page, from 0 to 1 from the upper left.</param>
/// <param name="LowerRight">The opposite corner.</param>
/// <param name="Size">The natural size in interface units, without the outset.</param>
public sealed record AtlasSprite(int Page, Vector2 UpperLeft, Vector2 LowerRight, Vector2 Size)
{
    /// <summary>Nine slices: these edges keep their size when the sprite is stretched.</summary>
    public Edges Border { get; init; }

    /// <summary>How far the picture reaches beyond the widget on each side: shadows and glows.</summary>
    public Edges Outset { get; init; }
}
