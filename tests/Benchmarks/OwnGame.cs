using Pimm.Core.Bundles;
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
    /// <param name="begin">What <see cref="Keep"/> has put there, to go on from that; a folder that isn't there for a game that is only to be kept.</param>
    public OwnGame(Action<ServerOptions>? prepare = null, Func<BattleHost>? startBattle = null, string? begin = null)
    {
        if (begin is not null)
        {
            Folders.Data = _folder;
            Copy(begin, _folder);
        }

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

    /// <summary>The computer sleeps until the last minute of the day, week or month.</summary>
    public static void SleepUntilEndOf(RankStatPeriod kind)
    {
        var now = new DateTimeOffset(Clock.WallTime, TimeSpan.Zero).ToLocalTime();
        var time = Period.Of(kind, now).Left(now) - TimeSpan.FromMinutes(1);
        Clock.WallTime += time;
        Device.Paused.Tell(time.TotalSeconds);
    }

    /// <summary>Copies all that game and server have written, while nothing is on its way.</summary>
    public void Keep(string folder) => Copy(_folder, folder);

    public void Dispose()
    {
        Host.Dispose();
        _server.DisposeAsync().AsTask().Wait();
        Directory.Delete(_folder, recursive: true);
    }

    private static void Copy(string from, string to)
    {
        Directory.CreateDirectory(to);
        foreach (var file in Directory.Exists(from) ? Directory.GetFiles(from) : [])
        {
            File.Copy(file, Path.Combine(to, Path.GetFileName(file)), overwrite: true);
        }
    }

    /// <summary>The server counts the same seconds as the game, which pass in no time here.</summary>
    private sealed class GameTime : TimeProvider
    {
        public override DateTimeOffset GetUtcNow() => new(Clock.WallTime, TimeSpan.Zero);
    }
}
