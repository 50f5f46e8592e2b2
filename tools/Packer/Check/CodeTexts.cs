using System.Globalization;
using System.Text.RegularExpressions;
using Pimm.Game.Languages;

namespace Pimm.Packer;

/// <summary>Finds texts that code shows by a number for which no language has one.</summary>
internal static partial class CodeTexts
{
    public static IEnumerable<string> FindFaults(Repository repository, Func<int, bool> hasText) =>
        from file in new[] { "src/Core", "src/Room", "src/Game" }.SelectMany(folder => repository.Files(folder, "*.cs"))
        let code = repository.ReadText(file)
        let constants = ReadConstants(code)
        from use in Uses().Matches(code).SelectMany(static match => match.Groups["name"].Captures)
        let id = Enum.TryParse<enLanguage>(use.Value, out var named) ? (int)named : constants.GetValueOrDefault(use.Value)
        where id != 0 && !hasText(id)
        select $"{file}:{code.AsSpan(0, use.Index).Count('\n') + 1}: there is no text {use.Value}";

    private static Dictionary<string, int> ReadConstants(string code) =>
        (from match in Constants().Matches(code)
         from pair in match.Groups["name"].Captures.Zip(match.Groups["id"].Captures)
         select (pair.First.Value, int.Parse(pair.Second.Value, CultureInfo.InvariantCulture)))
        .DistinctBy(static constant => constant.Value).ToDictionary();

    /// <summary>enLanguage.KEY_YES, (enLanguage)1, GetText(1), Format(Copied, ...), Warn(isFull ? NoRoom : NotYet).</summary>
    [GeneratedRegex("""
        \benLanguage\.(?<name>KEY_\w+) | \(enLanguage\)(?<name>\d+) |
        \b(?:GetText|Format|Warn|GoodNews)\(\s*(?:[^(),?]*\?\s)?(?<name>\w+)(?:\s+:\s(?<name>\w+))?[,)]
        """, RegexOptions.IgnorePatternWhitespace)]
    private static partial Regex Uses();

    /// <summary>const int NoRoom = 382, NotYet = 1814;</summary>
    [GeneratedRegex("""\bconst int (?:(?<name>\w+) = (?<id>\d+)(?:,\s+|;))+""")]
    private static partial Regex Constants();
}
