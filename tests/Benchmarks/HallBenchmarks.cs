using BenchmarkDotNet.Attributes;
using Pimm.Core.Bundles;
using Pimm.Engine.Drawing;
using Pimm.Engine.Testing;
using Pimm.Engine.Ui;
using Pimm.Game;
using Pimm.Game.Guide;
using Pimm.Game.Startup;
using Pimm.LocalServer;
using Pimm.Packer;
using Pimm.Shared.Tables;

namespace Pimm.Benchmarks;

/// <summary>A frame of the main hall while the player does nothing.</summary>
[MemoryDiagnoser]
public class HallBenchmarks
{
    private readonly string _data = Directory.CreateTempSubdirectory("pimm").FullName;
    private Host _host = null!;
    private Server _server = null!;

    [GlobalSetup]
    public void Arrive()
    {
        _host = new Host();
        GameCode.NameComponents();
        var repository = Repository.Find()!;
        new ContentPacker(repository).Pack();
        Folders.Package = repository.Packed;
        AssetBundleMgr.OpenFirst();
        _server = Server.Start(
            new ServerOptions(_data, new GameTables(name => Assets.Data("tables", name)?.ToArray(), _ => { })) { KnownGuides = GuideManager.AllGuides });
        (Launch.ConfigAddress, Launch.Account) = (_server.StartUpAddress, "Rusty");
        Scenes.Load(UILogo.SceneName);
        new ScriptedPlayer().Play(_host, """
            expect NickName "Rusty"
            wait 5
            wait no NetTips
            """);
    }

    [GlobalCleanup]
    public void Leave()
    {
        _host.Dispose();
        _server.DisposeAsync().AsTask().Wait();
        Directory.Delete(_data, recursive: true);
    }

    [Benchmark]
    public InterfacePicture Rest()
    {
        _host.Frame();
        return Interface.Draw();
    }
}
