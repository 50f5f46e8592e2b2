using System.Net;
using System.Net.Sockets;
using System.Net.WebSockets;
using System.Security.Cryptography;
using System.Text;
using Pimm.Core.Net;

namespace Pimm.Game.Tests.Protocol;

public sealed class WebSocketManagerTests : GameTest
{
    private readonly TcpListener _server = new(IPAddress.Loopback, 0);
    private readonly List<string> _heard = [];

    public WebSocketManagerTests()
    {
        _server.Start();
        WebSocketManager.mConnectEvent += error => _heard.Add(error == null ? "connected" : "refused");
        WebSocketManager.mRecvEvent += message => _heard.Add(Convert.ToHexString(message));
        WebSocketManager.mErrorEvent += _ => _heard.Add("lost");
    }

    public override void Dispose()
    {
        _server.Dispose();
        base.Dispose();
    }

    [Fact]
    public async Task Messages_go_both_ways_until_the_server_closes()
    {
        WebSocketManager.SendData([0]);
        WebSocketManager.RunWebSocket();
        WebSocketManager.Connect(Address);
        using var peer = await Accept();
        WebSocketManager.SendData([1, 2]);
        WebSocketManager.SendData([3]);
        var buffer = new byte[10];
        Assert.Equal(2, (await peer.ReceiveAsync(buffer, default)).Count);
        Assert.Equal(1, (await peer.ReceiveAsync(buffer, default)).Count);

        await peer.SendAsync(new byte[] { 4 }, WebSocketMessageType.Binary, endOfMessage: false, default);
        await peer.SendAsync(new byte[] { 5 }, WebSocketMessageType.Binary, endOfMessage: true, default);
        await peer.SendAsync(new byte[] { 6 }, WebSocketMessageType.Binary, endOfMessage: true, default);
        await peer.CloseOutputAsync(WebSocketCloseStatus.NormalClosure, null, default);
        FramesUntil(() => _heard.Contains("lost"));

        Assert.Equal(["connected", "0405", "06", "lost"], _heard);
    }

    [Fact]
    public async Task A_second_attempt_ends_the_first_in_silence()
    {
        WebSocketManager.Connect(Address);
        using var first = await Accept();
        WebSocketManager.Connect(Address);
        using var second = await Accept();

        await Assert.ThrowsAsync<WebSocketException>(() => first.ReceiveAsync(new byte[1], default).WaitAsync(LongWait.Time));
        FramesUntil(() => _heard.Count > 0);
        Host.Frames(3);
        Assert.Equal(["connected"], _heard);
    }

    [Fact]
    public void A_refused_attempt_is_told()
    {
        var address = Address;
        _server.Stop();
        WebSocketManager.Connect(address);
        FramesUntil(() => _heard.Count > 0);
        Assert.Equal(["refused"], _heard);
    }

    private string Address => $"ws://{_server.LocalEndpoint}/";

    private void FramesUntil(Func<bool> done) => Assert.True(SpinWait.SpinUntil(
        () =>
        {
            Host.Frame();
            WebSocketManager.RunWebSocket();
            return done();
        },
        LongWait.Time));

    private async Task<WebSocket> Accept()
    {
        var stream = (await _server.AcceptTcpClientAsync()).GetStream();
        using var reader = new StreamReader(stream, leaveOpen: true);
        var key = "";
        while (await reader.ReadLineAsync() is { Length: > 0 } line)
        {
            key = line.StartsWith("Sec-WebSocket-Key: ", StringComparison.Ordinal) ? line[19..] : key;
        }

        var answer = Convert.ToBase64String(SHA1.HashData(Encoding.ASCII.GetBytes(key + "258EAFA5-E914-47DA-95CA-C5AB0DC85B11")));
        await stream.WriteAsync(Encoding.ASCII.GetBytes(
            $"HTTP/1.1 101 Switching Protocols\r\nUpgrade: websocket\r\nConnection: Upgrade\r\nSec-WebSocket-Accept: {answer}\r\n\r\n"));
        return WebSocket.CreateFromStream(stream, new WebSocketCreationOptions { IsServer = true });
    }
}
