using System.Diagnostics;
using System.IO.Compression;
using Pimm.Engine;
using Pimm.Game.Config;
using Pimm.Shared.Tables;

namespace Pimm.Benchmarks;

/// <summary>How long a new process takes to have all tables, each with 100 full rows.</summary>
internal static class TableStart
{
    private const int Rows = 100;
    private const string Ahead = "ahead";

    public static void Run()
    {
        var file = Path.GetTempFileName();
        Pack(file);
        foreach (var way in new[] { "at once", Ahead })
        {
            for (var i = 0; i < 5; i++)
            {
                Process.Start(Environment.ProcessPath!, ["tables", way, file]).WaitForExit();
            }
        }

        File.Delete(file);
    }

    /// <summary>In the new process.</summary>
    public static void Load(string way, string file)
    {
        using var host = new Host();
        host.Frame();
        var watch = Stopwatch.StartNew();
        Assets.Open(Bundle.Open(file)!);
        if (way == Ahead)
        {
            GameRes.ReadAhead().Wait();
            Console.Write($"read ahead in {watch.ElapsedMilliseconds} ms, then ");
            watch.Restart();
        }

        GameRes.Init();
        Console.Write($"{watch.ElapsedMilliseconds} ms in the call, ");
        watch.Restart();
        host.Frame();
        Console.WriteLine($"{watch.ElapsedMilliseconds} ms in the next frame");
    }

    private static void Pack(string file)
    {
        using var archive = new ZipArchive(File.Create(file), ZipArchiveMode.Create);
        foreach (var table in TableInfo.All.Values)
        {
            // A language more would ask for its own table of texts.
            var count = table.Name == "Localization" ? 0 : Rows;
            var header = string.Join(',', table.Columns.Select(column => column.Name));
            var rows = Enumerable.Range(1, count).Select(row => string.Join(',', Enumerable.Repeat(row, table.Columns.Count)));
            using var entry = archive.CreateEntry("tables/" + table.Name, CompressionLevel.Fastest).Open();
            entry.Write(table.Pack(string.Join('\n', rows.Prepend(header)), table.Name));
        }
    }
}
