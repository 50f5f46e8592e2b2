namespace Pimm.Game.Ui;

public sealed partial class GameTool
{
    /// <summary>By the numbers of <see cref="enGameColor"/>; the first ten are those of <see cref="enColorIndex"/> too.</summary>
    private static readonly string[] Palette =
    [
        "FFFFFF",
        "51d3fb", "313131", "00c3ff", "ffa5a5", "8db6ed", "b4b4b4", "9ffa6d", "dadada", "a0eeff", "fff45c",
        "1e3960", "30f81b", "ffad0e", "bddff2", "f11010", "007205", "000000",
    ];

    /// <summary>Prices that the player can't pay, and what else is missing.</summary>
    public static Color Missing { get; } = Color.FromBytes(255, 106, 90);

    /// <summary>What the player has won.</summary>
    public static Color Gained { get; } = Color.FromBytes(139, 224, 102);

    /// <summary>Ends a coloured text.</summary>
    public string GetColorStrEnd() => "[-]";

    /// <summary>The tag that begins a text of this colour.</summary>
    public string GetColorStr(enGameColor gameColor) => TagOf((int)gameColor);

    public Color GetColor(enGameColor gameColor) => ColorOf((int)gameColor);

    internal static string TagOf(int color) => $"[{Palette[InPalette(color)]}]";

    internal static Color ColorOf(int color) => Color.TryParse(Palette[InPalette(color)], out var found) ? found : Color.White;

    private static int InPalette(int color) => color >= 0 && color < Palette.Length ? color : 0;
}
