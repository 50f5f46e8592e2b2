using System.Collections.Concurrent;
using Pimm.Core.Bundles;
using Pimm.Packer;
using Pimm.Shared.Tables;

namespace Pimm.Room.Tests;

/// <summary>Small tables in the place of the game's own.</summary>
internal static class TestTables
{
    private static readonly ConcurrentDictionary<string, byte[]?> Known = new();

    /// <summary>From now on these tables count, each given as CSV. All others are the game's own.</summary>
    public static void Use(params (string Name, string Csv)[] tables)
    {
        var files = tables.ToDictionary(table => table.Name, table => TableInfo.All[table.Name].Pack(table.Csv, table.Name));
        BundleTables.Use(new GameTables(name => files.GetValueOrDefault(name) ?? Packed(name), Log.Warning));
    }

    private static byte[]? Packed(string name) => Known.GetOrAdd(name, Pack);

    private static byte[]? Pack(string name)
    {
        var path = Repository.Find()!.FullPath($"content/tables/{name}.csv");
        return File.Exists(path) ? TableInfo.All[name].Pack(File.ReadAllText(path), path) : null;
    }
}
