using System.Net;
using System.Net.Sockets;

namespace Pimm.LocalServer.Tests;

/// <summary>The server's end of a line.</summary>
public sealed class ConnectionTests
{
    [Fact]
    public async Task Whoever_says_nothing_any_more_is_gone_though_the_line_stands()
    {
        using var listener = new TcpListener(IPAddress.Loopback, 0);
        listener.Start();
        using var client = new TestClient((IPEndPoint)listener.LocalEndpoint);
        var socket = await listener.AcceptSocketAsync(TestContext.Current.CancellationToken);
        var connection = new Connection(socket, _ => { }) { Patience = TimeSpan.FromMilliseconds(1) };

        await connection.Run((_, _) => Task.CompletedTask).WaitAsync(LongWait.Time, TestContext.Current.CancellationToken);

        Assert.True(connection.HasEnded);
    }

    /// <summary>Where two requests come right behind each other, the system sometimes tells late of the second one.</summary>
    [Fact]
    public async Task Nobody_waits_for_a_line_on_which_all_is_answered()
    {
        using var listener = new TcpListener(IPAddress.Loopback, 0);
        listener.Start();
        using var client = new TestClient((IPEndPoint)listener.LocalEndpoint);
        using var answered = new SemaphoreSlim(0);
        var connection = new Connection(await listener.AcceptSocketAsync(TestContext.Current.CancellationToken), _ => { });
        var running = connection.Run((_, _) => Task.FromResult(answered.Release()));

        for (var i = 0; i < 1000; i++)
        {
            client.Send(new() { iCmd = GAMECMD.CMD_PING });
            client.Send(new() { iCmd = GAMECMD.CMD_PING });
            await answered.WaitAsync(TestContext.Current.CancellationToken);
            await answered.WaitAsync(TestContext.Current.CancellationToken);
            await connection.HearOut(TimeSpan.MaxValue).WaitAsync(LongWait.Time, TestContext.Current.CancellationToken);
        }

        connection.Abort();
        await running;
    }
}
