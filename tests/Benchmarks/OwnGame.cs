using Pimm.Core.Bundles;
using Pimm.Engine;
using Pimm.Game;
using Pimm.Game.Config;
using Pimm.Game.Guide;
using Pimm.Game.Startup;
using Pimm.LocalServer;
using Pimm.Packer;
using Pimm.Shared.Tables;

namespace Pimm.Benchmarks;

/// <summary>The real game and a server for it alone, without a window and as fast as the frames go. Its players know the game.</summary>
internal sealed class OwnGame : IDisposable
{
    private readonly string _folder = Directory.CreateTempSubdirectory("pimm").FullName;
    private readonly Server _server;

    /// <param name="prepare">Finds the server ready to start.</param>
    /// <param name="startBattle">Without it, nobody can attack another player.</param>
    public OwnGame(Action<ServerOptions>? prepare = null, Func<BattleHost>? startBattle = null)
    {
        Log.ConsoleLevel = Environment.GetEnvironmentVariable("HOURLOG") is null ? LogLevel.None : LogLevel.Info;
        GameCode.NameComponents();
        var repository = Repository.Find()!;
        new ContentPacker(repository).Pack();
        Folders.Package = repository.Packed;
        AssetBundleMgr.OpenFirst();
        var options = new ServerOptions(_folder, new GameTables(name => Assets.Data("tables", name)?.ToArray(), _ => { }))
        {
            Version = BuildSystemConfig.BUILD_VERSION,
            KnownGuides = GuideManager.AllGuides,
            Time = new GameTime(),
            StartBattle = startBattle,
        };
        prepare?.Invoke(options);
        _server = Server.Start(options);
        Launch.ConfigAddress = _server.StartUpAddress;
    }

    public Host Host { get; } = new();

    public void Dispose()
    {
        Host.Dispose();
        _server.DisposeAsync().AsTask().Wait();
        Directory.Delete(_folder, recursive: true);
    }

    /// <summary>The server counts the same seconds as the game, which pass in no time here.</summary>
    private sealed class GameTime : TimeProvider
    {
        public override DateTimeOffset GetUtcNow() => new(Clock.WallTime, TimeSpan.Zero);
    }
}
