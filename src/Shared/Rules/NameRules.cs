using System.Text.RegularExpressions;

namespace Pimm.Shared.Rules;

/// <summary>Names that nobody may give himself, for client and server alike: they would speak for the game, or paint the texts around them.</summary>
public static partial class NameRules
{
    /// <summary>How letters look that have others in front. Names are compared without case, accents and signs.</summary>
    private static readonly string[] Alike =
    [
        "AÀÁÂÃÄÅĀĂĄ", "CÇĆĈĊČ", "DĎĐ", "EÈÉÊËĒĔĖĘĚ", "GĜĞĠĢ", "HĤĦ", "IÌÍÎÏĨĪĬĮİ", "KĶ", "LĹĻĽĿŁ", "NÑŃŅŇ",
        "OÒÓÔÕÖØŌŎŐ", "RŔŖŘ", "SŚŜŞŠȘ", "TŢŤŦȚ", "UÙÚÛÜŨŪŬŮŰŲ", "WŴ", "YÝŶŸ", "ZŹŻŽ",
    ];

    /// <param name="words">What stands for the game itself: the table ReservedWords.</param>
    public static bool IsReserved(IEnumerable<string> words, string name)
    {
        var letters = LettersOf(name);
        return Tag().IsMatch(name) || words.Select(LettersOf).Any(word => word.Length > 0 && letters.Contains(word, StringComparison.Ordinal));
    }

    [GeneratedRegex(@"<[^<>]*>|\[[^\[\]]*\]")]
    private static partial Regex Tag();

    private static string LettersOf(string text)
    {
        const int Wide = 'Ａ' - 'A';
        return string.Concat(text.Select(char.ToUpperInvariant).Where(char.IsLetter)
            .Select(letter => letter is >= 'Ａ' and <= 'Ｚ' ? (char)(letter - Wide) : Array.Find(Alike, alike => alike.Contains(letter))?[0] ?? letter));
    }
}
