using System.Text.RegularExpressions;
using Pimm.Game.Languages;

namespace Pimm.Packer;

/// <summary>Finds texts that code shows by a number for which no language has one.</summary>
internal static partial class CodeTexts
{
    public static IEnumerable<string> FindFaults(Repository repository, Func<int, bool> hasText) =>
        from file in new[] { "src/Core", "src/Room", "src/Game" }.SelectMany(folder => repository.Files(folder, "*.cs"))
        let code = repository.ReadText(file)
        from Match use in Uses().Matches(code)
        let name = use.Groups["name"].Value
        where Enum.TryParse<enLanguage>(name, out var id) && !hasText((int)id)
        select $"{file}:{code.AsSpan(0, use.Index).Count('\n') + 1}: there is no text {name}";

    /// <summary>enLanguage.KEY_YES, GetText(1), Format(1, ...).</summary>
    [GeneratedRegex("""(?:\benLanguage\.|\b(?:GetText|Format)\()(?<name>KEY_\w+|\d+)\b""")]
    private static partial Regex Uses();
}
