using System.Text.RegularExpressions;
using Pimm.Room.Framework;

namespace Pimm.Packer;

/// <summary>
/// Finds columns that the battle room asks for by a name which no table knows. It would take the default without a word.
/// </summary>
internal static partial class RoomColumns
{
    public static IEnumerable<string> FindFaults(Repository repository) =>
        from file in repository.Files("src/Room", "*.cs")
        let code = repository.ReadText(file)
        from Match ask in Asks().Matches(code)
        let name = ask.Groups["name"].Value
        where !CsvS2CFieldDicTool.HasColumn(name, isBeginning: ask.Groups["more"].Success)
        select $"{file}:{code.AsSpan(0, ask.Index).Count('\n') + 1}: no table has a column {name}";

    /// <summary>getInt(row, "name", 0), where more may follow the name: "name" + number, or $"name{number}".</summary>
    [GeneratedRegex("""\.get(?:Int|Float|String)\([^;"]*,\s*\$?"(?<name>[^"{]+)(?:(?<more>\{)|"(?<more>\s*\+)?)""")]
    private static partial Regex Asks();
}
