using System.Net.Sockets;

namespace Pimm.LocalServer;

/// <summary>
/// Waits for a running server to end, perhaps that of another window or one for friends, and takes over where everybody looks for it: at the
/// same address and ports. New players who needed no guide there need none here.
/// </summary>
public sealed class Successor : IAsyncDisposable
{
    /// <summary>Each try opens all accounts and looks through them.</summary>
    private static readonly TimeSpan Pause = TimeSpan.FromSeconds(10);

    private readonly CancellationTokenSource _closing = new();

    public Successor(ServerOptions options, RunningServer running) =>
        Server = Task.Run(() => TakeOver(options with { Address = running.Address, KnownGuides = options.KnownGuides | running.KnownGuides }));

    /// <summary>Comes once the other one has ended; null when nobody waits for it any more, or it can't start.</summary>
    public Task<Server?> Server { get; }

    public async ValueTask DisposeAsync()
    {
        await _closing.CancelAsync().ConfigureAwait(false);
        if (await Server.ConfigureAwait(false) is { } server)
        {
            await server.DisposeAsync().ConfigureAwait(false);
        }

        _closing.Dispose();
    }

    private async Task<Server?> TakeOver(ServerOptions options)
    {
        var isAway = false;
        while (!_closing.IsCancellationRequested)
        {
            try
            {
                return LocalServer.Server.Start(options);
            }
            catch (AlreadyRunningException)
            {
                // That has taken a second. Another pause would let a game that starts just then come first, and listen for this computer only.
            }
            catch (SocketException error)
            {
                if (!isAway)
                {
                    options.Log($"The game server takes over when the network is back: {error.Message}");
                }

                isAway = true;
                await Task.Delay(Pause, options.Time, _closing.Token).ConfigureAwait(ConfigureAwaitOptions.SuppressThrowing);
            }
            catch (Exception error)
            {
                options.Log($"The game server can't take over: {error}");
                break;
            }
        }

        return null;
    }
}
