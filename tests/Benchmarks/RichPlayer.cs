using Pimm.Core.Bundles;
using Pimm.Engine;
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

    public static void Create(string folder)
    {
        using var host = new Host();
        Folders.Package = Repository.Find()!.Packed;
        AssetBundleMgr.OpenFirst();
        Folders.Data = folder;
        var options = new ServerOptions(Path.Combine(folder, "server"), new GameTables(name => Assets.Data("tables", name)?.ToArray(), Log.Warning))
        {
            Version = BuildSystemConfig.BUILD_VERSION,
            KnownGuides = GuideManager.AllGuides,
        };
        Riches.Create(options);
        using var accounts = new Accounts(options);
        accounts.Change(accounts.All().Single().Id, account => (account.Segment.iPlayerLevel, account.Segment.iPlayerExp) = (Level, 0));
    }
}
