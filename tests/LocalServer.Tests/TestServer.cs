using System.Collections.Concurrent;
using System.Net;
using Pimm.Shared.Tables;

namespace Pimm.LocalServer.Tests;

/// <summary>A server with a data folder that ends with it, and the game's own tables unless it gets others.</summary>
internal sealed class TestServer : IAsyncDisposable
{
    private Server _server;

    public TestServer(GameTables? tables = null, Func<ServerOptions, ServerOptions>? options = null)
    {
        tables ??= GameTables.FromCsv(TablesFolder, Log.Enqueue);
        Options = new ServerOptions(Directory.CreateTempSubdirectory("pimm").FullName, tables)
        {
            Log = Log.Enqueue,
            Time = Time,
            BattlePatience = Timeout.InfiniteTimeSpan,
            LoginPatience = LongWait.Time,
            SilencePatience = LongWait.Time,
            HearingPatience = LongWait.ForOldLine,
        };
        Options = options?.Invoke(Options) ?? Options;
        _server = Server.Start(Options);
    }

    public static string TablesFolder
    {
        get
        {
            var folder = AppContext.BaseDirectory;
            while (!Directory.Exists(Path.Combine(folder, "content")))
            {
                folder = Path.GetDirectoryName(folder)!;
            }

            return Path.Combine(folder, "content", "tables");
        }
    }

    public ServerOptions Options { get; }

    public ConcurrentQueue<string> Log { get; } = new();

    public TestTime Time { get; } = new();

    public Uri StartUpAddress => _server.StartUpAddress;

    public IPEndPoint GameAddress => _server.GameAddress;

    /// <summary>Those of the running server.</summary>
    public Services Services => _server.Services;

    /// <summary>The server must not be answering anybody.</summary>
    public Accounts Accounts => Services.Accounts;

    /// <param name="newcomer">What a new player is called who logs in at once.</param>
    public TestClient Connect(string? newcomer = null) => new(new(IPAddress.Loopback, GameAddress.Port), newcomer);

    /// <summary>Ends their connections, and waits until the server has heard of that.</summary>
    public void Leave(params TestClient[] players)
    {
        Array.ForEach(players, player => player.Dispose());
        if (!SpinWait.SpinUntil(() => HaveLeft().Result, LongWait.Time))
        {
            throw new TimeoutException("The server still counts them as online.");
        }

        async Task<bool> HaveLeft()
        {
            var haveLeft = false;
            await Services.InTurn(() => haveLeft = !Array.Exists(players, player => Services.Players.IsOnline(player.Account)));
            return haveLeft;
        }
    }

    /// <summary>Changes a player between two of his requests. Whatever comes with a login needs <see cref="Restart"/>.</summary>
    public Task Change(TestClient player, Action<Account> change) => Try(player, holding =>
    {
        change(holding.Account);
        return true;
    });

    public async Task Try(TestClient player, Func<Holding, bool> change)
    {
        var isDone = false;
        await Services.InTurn(() => isDone = Accounts.Try(player.Account, change));
        if (!isDone)
        {
            throw new InvalidOperationException($"The player stays as he was. {Log.LastOrDefault()}");
        }
    }

    /// <param name="meanwhile">Changes what the server has kept.</param>
    public async Task Restart(Action<Accounts>? meanwhile = null)
    {
        await _server.DisposeAsync();
        if (meanwhile != null)
        {
            using var accounts = new Accounts(Options);
            meanwhile(accounts);
        }

        _server = Server.Start(Options);
    }

    public async ValueTask DisposeAsync()
    {
        await _server.DisposeAsync();
        Directory.Delete(Options.DataFolder, true);
    }
}
