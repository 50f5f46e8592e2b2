using Pimm.Game.Languages;

namespace Pimm.Game.Ui;

/// <summary>The colours of texts by their numbers.</summary>
public static class TextColors
{
    extension(LocManager)
    {
        public static Color GetColor(enColorIndex colorIndex) => IsColor(colorIndex) ? GameTool.ColorOf((int)colorIndex) : Color.White;

        /// <summary>The tag that begins a text of this colour, or null.</summary>
        public static string? GetColorStr(enColorIndex colorIndex) => IsColor(colorIndex) ? GameTool.TagOf((int)colorIndex) : null;
    }

    private static bool IsColor(enColorIndex colorIndex) => colorIndex is >= enColorIndex.enColor_1 and <= enColorIndex.enColor_10;
}
