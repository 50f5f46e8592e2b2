using Pimm.Game;
using System.Diagnostics;
using Pimm.Core.Bundles;
using Pimm.Game.Config;
using Pimm.Packer;

namespace Pimm.Benchmarks;

/// <summary>How long a new process takes to have all tables and texts of the game.</summary>
internal static class TableStart
{
    private const string Ahead = "ahead";

    public static void Run()
    {
        var repository = Repository.Find()!;
        new ContentPacker(repository).Pack();
        foreach (var way in new[] { "at once", Ahead })
        {
            for (var i = 0; i < 5; i++)
            {
                Process.Start(Environment.ProcessPath!, ["tables", way, repository.Packed]).WaitForExit();
            }
        }
    }

    /// <summary>In the new process.</summary>
    public static void Load(string way, string content)
    {
        using var host = new Host();
        host.Frame();
        Folders.Package = content;
        var watch = Stopwatch.StartNew();
        AssetBundleMgr.OpenFirst();
        if (way == Ahead)
        {
            GameRes.ReadAhead().Wait();
            Console.Write($"read ahead in {watch.ElapsedMilliseconds} ms, then ");
            watch.Restart();
        }

        TableOwners.Init();
        Console.Write($"{watch.ElapsedMilliseconds} ms in the call, ");
        watch.Restart();
        host.Frame();
        Console.WriteLine($"{watch.ElapsedMilliseconds} ms in the next frame");
    }
}
