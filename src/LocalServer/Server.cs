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
    private const int SqliteBusy = 5;

    /// <summary>For clients that don't read what was sent.</summary>
    private static readonly TimeSpan LongestGoodbye = TimeSpan.FromSeconds(1);

    private readonly ServerOptions mOptions;
    private readonly TcpListener mListener;
    private readonly StartUpPages mPages;
    private readonly Accounts mAccounts;
    private readonly Commands mCommands;
    private readonly ConcurrentDictionary<Connection, Task> mConnections = new();
    private readonly CancellationTokenSource mStopping = new();
    private readonly Task mAccepting;

    private Server(ServerOptions options, Accounts accounts)
    {
        mOptions = options;
        mAccounts = accounts;
        // Who was playing when the last server ended looks for this one at the same ports.
        var last = File.Exists(AddressFile(options)) ? File.ReadAllLines(AddressFile(options)) : [];
        mListener = Listen(options, last.Length > 1 && int.TryParse(last[1], out var port) ? port : 0);
        GameAddress = (IPEndPoint)mListener.LocalEndpoint;
        var lastPage = last.Length > 0 && Uri.TryCreate(last[0], default, out var page) ? page.Port : 0;
        mPages = new StartUpPages(options, GameAddress.Port, lastPage);
        File.WriteAllLines(AddressFile(options), [StartUpAddress.ToString(), $"{GameAddress.Port}"]);
        mCommands = new Commands(new Services(options, mAccounts, new Players()));
        // On the pool: inside the game, what is awaited here would come back on the game's thread.
        mAccepting = Task.Run(Accept);
    }

    /// <summary>Where clients begin: the address of the start-up configuration.</summary>
    public Uri StartUpAddress => mPages.Address;

    public IPEndPoint GameAddress { get; }

    /// <exception cref="AlreadyRunningException">A server works with this data folder; it can be used instead.</exception>
    /// <exception cref="SocketException">The game port that was asked for is taken.</exception>
    /// <exception cref="HttpListenerException">The web port that was asked for is taken.</exception>
    public static Server Start(ServerOptions options)
    {
        // The first reply would wait for it.
        _ = Task.Run(MessageCodec.WarmUp);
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

    /// <summary>Ends all connections. What was answered until now is saved.</summary>
    public async ValueTask DisposeAsync()
    {
        mPages.Dispose();
        await mStopping.CancelAsync().ConfigureAwait(false);
        await mAccepting.ConfigureAwait(false);
        mListener.Stop();
        foreach (var connection in mConnections.Keys)
        {
            connection.Close();
        }
        var ended = Task.WhenAll(mConnections.Values);
        await Task.WhenAny(ended, Task.Delay(LongestGoodbye)).ConfigureAwait(false);
        foreach (var connection in mConnections.Keys)
        {
            connection.Abort();
        }
        await ended.ConfigureAwait(false);
        mAccounts.Dispose();
    }

    private static string AddressFile(ServerOptions options) => Path.Combine(options.DataFolder, "address.txt");

    private static Accounts OpenAccounts(ServerOptions options)
    {
        try
        {
            return new Accounts(options);
        }
        catch (SqliteException error) when (error.SqliteErrorCode == SqliteBusy)
        {
            throw new AlreadyRunningException(new Uri(File.ReadLines(AddressFile(options)).First()));
        }
    }

    private static TcpListener Listen(ServerOptions options, int lastPort)
    {
        var listener = new TcpListener(options.Address, options.GamePort == 0 ? lastPort : options.GamePort);
        try
        {
            listener.Start();
        }
        catch (SocketException) when (options.GamePort == 0 && lastPort != 0)
        {
            return Listen(options, 0);
        }
        return listener;
    }

    private async Task Accept()
    {
        while (!mStopping.IsCancellationRequested)
        {
            try
            {
                var connection = new Connection(await mListener.AcceptSocketAsync(mStopping.Token), mOptions.Log);
                var task = Serve(connection);
                mConnections[connection] = task;
                _ = task.ContinueWith(_ => mConnections.TryRemove(connection, out var _), TaskScheduler.Default);
            }
            catch (SocketException error)
            {
                // A client that gave up, or no handles left: neither ends the server.
                mOptions.Log($"A connection failed: {error.Message}");
                await Task.Delay(100);
            }
            catch (OperationCanceledException)
            {
                return;
            }
        }
    }

    private async Task Serve(Connection connection)
    {
        try
        {
            await connection.Run(mCommands.Answer);
        }
        finally
        {
            await mCommands.Leave(connection);
        }
    }
}
