using System.Collections.Concurrent;
using System.Net;
using System.Net.Sockets;
using Microsoft.Data.Sqlite;
using Pimm.Shared.Protocol;

namespace Pimm.LocalServer;

/// <summary>
/// The game server for one machine: start-up configuration over HTTP, router and game over TCP, accounts in one file.
/// It runs inside the program or alone. Requests are answered by the classes in Features.
/// </summary>
public sealed class Server : IAsyncDisposable
{
    /// <summary>Far more than play on one machine. Further ones take the place of those who haven't logged in.</summary>
    private const int MostConnections = 500;

    /// <summary>Nobody elsewhere takes the place of all others.</summary>
    private const int MostOfAddress = 50;

    /// <summary>Of ports, before the system may choose one.</summary>
    private const int MostTries = 20;

    /// <summary>The beginning has enough to do.</summary>
    private static readonly TimeSpan FirstCopy = TimeSpan.FromSeconds(10);

    /// <summary>How much play a damaged file may cost.</summary>
    private static readonly TimeSpan NextCopy = TimeSpan.FromHours(1);

    /// <summary>For clients that don't read what was sent.</summary>
    private static readonly TimeSpan LongestGoodbye = TimeSpan.FromSeconds(1);

    private readonly ServerOptions _options;
    private readonly TcpListener _listener;
    private readonly StartUpPages _pages;
    private readonly Accounts _accounts;
    private readonly Services _services;
    private readonly Commands _commands;
    private readonly ConcurrentDictionary<Connection, Task> _connections = new();
    private readonly CancellationTokenSource _stopping = new();
    private readonly Task _accepting;

    private Server(ServerOptions options, Accounts accounts)
    {
        _options = options;
        _accounts = accounts;
        // Who was playing when the last server ended looks for this one at the same ports.
        var (lastPage, lastPort, _) = LastAddress.Read(options);
        _listener = Listen(options.Address, options.GamePort, lastPort);
        GameAddress = (IPEndPoint)_listener.LocalEndpoint;
        _pages = new StartUpPages(options, GameAddress.Port, Listen(options.Address, options.WebPort, lastPage?.Port ?? 0));
        LastAddress.Write(options, StartUpAddress, GameAddress.Port);
        _services = new Services(options, _accounts, new Players()) { Ending = _stopping.Token };
        _commands = new Commands(_services);
        // On the pool: inside the game, what is awaited here would come back on the game's thread.
        _accepting = Task.Run(Accept);
        KeepCopyAfter(FirstCopy);
    }

    /// <summary>Where clients begin: the address of the start-up configuration.</summary>
    public Uri StartUpAddress => _pages.Address;

    public IPEndPoint GameAddress { get; }

    /// <summary>What it knows, for whoever compares that with what players see. To be asked in turn.</summary>
    internal Services Services => _services;

    /// <exception cref="AlreadyRunningException">A server works with this data folder; it can be used instead.</exception>
    /// <exception cref="SocketException">A port that was asked for is taken.</exception>
    public static Server Start(ServerOptions options)
    {
        // The first reply would wait for it.
        _ = Task.Run(MessageCodec.WarmUp);
        var warmUp = Task.Run(() => Accounts.WarmUp(options.Tables));

        // The records' library can't get to know its types in two threads at once: each would wait for what the other one holds.
        Task.WhenAny(warmUp).Wait();
        var accounts = OpenAccounts(options);
        try
        {
            return new Server(options, accounts);
        }
        catch
        {
            accounts.Dispose();
            throw;
        }
    }

    /// <summary>Answers what has arrived, saves it and ends all connections.</summary>
    public async ValueTask DisposeAsync()
    {
        _pages.Dispose();
        await _stopping.CancelAsync().ConfigureAwait(false);
        await _accepting.ConfigureAwait(false);
        _listener.Stop();
        await Task.WhenAll(_connections.Keys.Select(connection => connection.HearOut(_options.HearingPatience))).ConfigureAwait(false);
        foreach (var connection in _connections.Keys)
        {
            connection.Close();
        }

        var ended = Task.WhenAll(_connections.Values);
        await Task.WhenAny(ended, Task.Delay(LongestGoodbye)).ConfigureAwait(false);
        foreach (var connection in _connections.Keys)
        {
            connection.Abort();
        }

        await ended.ConfigureAwait(false);
        await _services.Hosts.DisposeAsync().ConfigureAwait(false);
        _accounts.Dispose();
    }

    private void KeepCopyAfter(TimeSpan wait) => _services.After(wait, () =>
    {
        KeepCopyAfter(NextCopy);
        _accounts.KeepCopy();
    });

    private static Accounts OpenAccounts(ServerOptions options)
    {
        try
        {
            return new Accounts(options);
        }
        catch (SqliteException error) when (error.SqliteErrorCode == Accounts.SqliteBusy)
        {
            throw LastAddress.Read(options) is { Page: { } running, KnownGuides: var known }
                ? new AlreadyRunningException(new(running, known))
                : new IOException($"Another program works with the accounts in {options.DataFolder}");
        }
    }

    /// <param name="port">0 for the one of the last time, or one that will still be free the next time.</param>
    private static TcpListener Listen(IPAddress address, int port, int lastPort)
    {
        for (var tries = 0; ; tries++)
        {
            var listener = new TcpListener(address, port > 0 ? port : tries == 0 && lastPort > 0 ? lastPort : tries < MostTries ? ChoosePort() : 0);
            try
            {
                listener.Start();
                return listener;
            }
            catch (SocketException error) when (port == 0 && tries < MostTries && error.SocketErrorCode != SocketError.AddressNotAvailable)
            {
                // Somebody else has it.
            }
        }
    }

    /// <summary>
    /// Systems lend the ports above these to whoever connects, and Windows keeps other ones of them for itself after each start. A server that
    /// finds its own taken has another address, and friends look for it in vain.
    /// </summary>
    private static int ChoosePort() => Random.Shared.Next(20_000, 32_768);

    private async Task Accept()
    {
        while (!_stopping.IsCancellationRequested)
        {
            try
            {
                var socket = await _listener.AcceptSocketAsync(_stopping.Token);
                if (IsFull())
                {
                    socket.Dispose();
                    continue;
                }

                var connection = new Connection(socket, _options.Log) { Patience = _options.SilencePatience };
                if (connection.Address.Length > 0 && _connections.Keys.Count(other => !other.HasEnded && other.Address == connection.Address) >= MostOfAddress)
                {
                    socket.Dispose();
                    continue;
                }

                var task = Serve(connection);
                _connections[connection] = task;
                _ = task.ContinueWith(_ => _connections.TryRemove(connection, out var _), TaskScheduler.Default);
            }
            catch (SocketException error)
            {
                // A client that gave up, or no handles left: neither ends the server.
                _options.Log($"A connection failed: {error.Message}");
                await Task.Delay(100);
            }
            catch (OperationCanceledException)
            {
                return;
            }
        }
    }

    /// <summary>Ends the oldest connection without a player, if there is no room for another one otherwise.</summary>
    private bool IsFull()
    {
        var open = _connections.Keys.Where(connection => !connection.HasEnded).ToList();
        if (open.Count < MostConnections)
        {
            return false;
        }

        var oldest = open.Where(connection => connection.AccountId.Length == 0).MinBy(connection => connection.Begun);
        oldest?.Abort();
        return oldest is null;
    }

    private async Task Serve(Connection connection)
    {
        using var patience = new Timer(_ => EndStranger(connection), null, _options.LoginPatience, Timeout.InfiniteTimeSpan);
        try
        {
            await connection.Run(_commands.Answer);
        }
        finally
        {
            await _commands.Leave(connection);
        }
    }

    private static void EndStranger(Connection connection)
    {
        if (connection.AccountId.Length == 0)
        {
            connection.Abort();
        }
    }
}
