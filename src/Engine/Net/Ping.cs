using System.Diagnostics;
using System.Net.Sockets;

namespace Pimm.Engine;

/// <summary>Measures how long a server takes to accept a connection. Many can run at once.</summary>
public sealed class Ping : Wait
{
    private volatile bool _over;

    public Ping(string host, int port, float timeout) => _ = Task.Run(() => Connect(host, port, TimeSpan.FromSeconds(timeout)));

    public override bool IsOver => _over;

    /// <summary>Null when there was no connection in time.</summary>
    public int? Milliseconds { get; private set; }

    private async Task Connect(string host, int port, TimeSpan timeout)
    {
        try
        {
            using var late = new CancellationTokenSource(timeout);
            using var client = new TcpClient();
            var watch = Stopwatch.StartNew();
            await client.ConnectAsync(host, port, late.Token);
            Milliseconds = (int)watch.ElapsedMilliseconds;
        }
        catch (Exception exception) when (exception is SocketException or OperationCanceledException or ArgumentException)
        {
            Log.Info($"No connection to {host}:{port}: {exception.Message}");
        }

        _over = true;
    }
}
