using Pimm.Shared.Tables;

namespace Pimm.LocalServer.Tests;

/// <summary>The game's own tables, but whoever begins is grown up and rich: what opens late can be tried at once.</summary>
internal static class GrownPlayers
{
    public static GameTables Tables() => new(
        name =>
        {
            var path = Path.Combine(TestServer.TablesFolder, name + ".csv");
            var csv = File.ReadAllText(path);
            return TableInfo.All[name].Pack(name == "Global" ? csv.Replace(",1#1#1000#1#2#100#", ",1#5#6000#1#1#20000#1#2#100#") : csv, path);
        },
        line => throw new InvalidDataException(line));
}
