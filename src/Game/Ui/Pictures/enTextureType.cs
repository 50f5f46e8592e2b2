namespace Pimm.Game.Ui;

/// <summary>The kinds of pictures that tables name.</summary>
public enum enTextureType
{
    ITEM,
    TANK,
    GOLD,
    DIAMOND,
    MONEY,
    EQUIP,
}
