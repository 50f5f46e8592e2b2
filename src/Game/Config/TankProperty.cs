namespace Pimm.Game.Config;

/// <summary>A property of a hero, skin or shell, as screens show it.</summary>
public sealed record TankProperty
{
    /// <summary>1 to 3 are numbers, 4 is a text by its number.</summary>
    public required int iType { get; init; }

    public required string strName { get; init; }
    public required float fValue { get; init; }
    public required string strIcon { get; init; }
    public string strValue { get; set; } = "";
    public string strText { get; set; } = "";
    public int iSkinID { get; set; }
}
