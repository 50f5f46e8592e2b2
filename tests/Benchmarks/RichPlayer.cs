using Pimm.Core.Bundles;
using Pimm.Game.Config;
using Pimm.Game.Guide;
using Pimm.Game.Tests.Restless;
using Pimm.LocalServer;
using Pimm.Packer;
using Pimm.Shared.Tables;

namespace Pimm.Benchmarks;

/// <summary>Fills a data folder for the real program: its last player owns everything, and has come so far that all doors are open.</summary>
internal static class RichPlayer
{
    private const int Level = 30;

    /// <summary>In the middle of a level of the season, so that one battle leads to no other, and too few to begin a new season lower.</summary>
    private const int ArenaPoints = 860;

    public static void Create(string folder)
    {
        using var host = new Host();
        Riches.Create(OptionsFor(folder));
        Grow(folder);
    }

    /// <summary>Opens all doors for everybody whom a server knows. It mustn't run.</summary>
    public static void Grow(string folder)
    {
        const int Price = 100_000;
        using var accounts = new Accounts(OptionsFor(folder));
        foreach (var id in accounts.All().Select(account => account.Id).ToList())
        {
            accounts.Change(id, account =>
            {
                (account.Segment.iPlayerLevel, account.Segment.iPlayerExp, account.Segment.iValiantPoint) = (Level, 0, ArenaPoints);
                (account.Assets.iGold, account.Assets.iDiamond) = (Math.Max(account.Assets.iGold, Price), Math.Max(account.Assets.iDiamond, Price));
            });
        }
    }

    private static ServerOptions OptionsFor(string folder)
    {
        var repository = Repository.Find()!;
        new ContentPacker(repository).Pack();
        Folders.Package = repository.Packed;
        AssetBundleMgr.OpenFirst();
        Folders.Data = folder;
        return new(Path.Combine(folder, "server"), new GameTables(name => Assets.Data("tables", name)?.ToArray(), Log.Warning))
        {
            Version = BuildSystemConfig.BUILD_VERSION,
            KnownGuides = GuideManager.AllGuides,
        };
    }
}
