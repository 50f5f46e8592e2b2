using System.Globalization;
using System.Text;

namespace Pimm.LocalServer;

/// <summary>What players may type for others to read.</summary>
public static class TypedText
{
    private const int NonJoiner = 0x200C, Joiner = 0x200D;

    /// <summary>Letters and symbols that show nothing, though their kind says otherwise.</summary>
    private static ReadOnlySpan<int> Blanks => [0x034F, 0x115F, 0x1160, 0x17B4, 0x17B5, 0x2800, 0x3164, 0xFFA0];

    /// <summary>A name that others can see and tell from the text around it. Marks need a letter to stand on.</summary>
    public static bool IsName(string text) => IsVisible(text) && text.EnumerateRunes().Any(static letter =>
        !Rune.IsWhiteSpace(letter)
        && Rune.GetUnicodeCategory(letter) is not (UnicodeCategory.NonSpacingMark or UnicodeCategory.EnclosingMark or UnicodeCategory.Format));

    /// <summary>
    /// Nothing that can't be seen, and nothing that turns the text around it. Some scripts and symbols need joiners, but
    /// only inside a word.
    /// </summary>
    public static bool IsVisible(string text)
    {
        var runes = text.EnumerateRunes().ToArray();
        for (var i = 0; i < runes.Length; i++)
        {
            var isJoiner = runes[i].Value is Joiner or NonJoiner && i > 0 && i < runes.Length - 1
                && !Rune.IsWhiteSpace(runes[i - 1]) && !Rune.IsWhiteSpace(runes[i + 1]);
            if (!isJoiner && IsHidden(runes[i]))
            {
                return false;
            }
        }

        return true;
    }

    private static bool IsHidden(Rune rune) => Blanks.Contains(rune.Value) || rune == Rune.ReplacementChar || Rune.GetUnicodeCategory(rune)
        is UnicodeCategory.Control
        or UnicodeCategory.Format
        or UnicodeCategory.LineSeparator
        or UnicodeCategory.ParagraphSeparator
        or UnicodeCategory.PrivateUse
        or UnicodeCategory.OtherNotAssigned;
}
