using System.Net;
using System.Net.Sockets;
using Pimm.Core.Net;

namespace Pimm.Game.Tests.Protocol;

public sealed class SocketClientTests : GameTest
{
    private readonly SocketClient _client = new();
    private readonly List<string> _notices = [];
    private readonly List<byte> _received = [];
    private readonly TcpListener _server = new(IPAddress.Loopback, 0);

    public SocketClientTests()
    {
        _server.Start();
        _client.mConnectedEvent += success => _notices.Add(success ? "connected" : "disconnected");
        _client.mClosedEvent += () => _notices.Add("closed");
        _client.mReceiveEvent += (data, begin, length) => _received.AddRange(data.AsSpan(begin, length));
    }

    public override void Dispose()
    {
        _client.Close();
        _server.Dispose();
        base.Dispose();
    }

    [Fact]
    public void Bytes_go_both_ways_in_order()
    {
        // Queued before the connection stands, so both leave with the first pump after it.
        _client.Connect("localhost", Port);
        _client.SendData([0, 1, 2, 3], 1, 3);
        _client.SendData([4], 0, 1);
        using var peer = _server.AcceptSocket();
        PumpUntil(() => _notices.Count > 0);
        Assert.Equal([1, 2, 3, 4], peer.Take(4));

        peer.Send([5, 6]);
        PumpUntil(() => _received.Count == 2);

        Assert.Equal([5, 6], _received);
        Assert.Equal(["connected"], _notices);
        Assert.Equal(SocketState.Connected, _client.GetSocketState());
        Assert.Equal(2, _client.getTotalRcvLen());
    }

    [Fact]
    public void Bytes_around_the_end_of_the_ring_arrive_too()
    {
        using var peer = ConnectToPeer();
        var block = new byte[700_000];
        for (var round = 0; round < 4; round++)
        {
            Random.Shared.NextBytes(block);
            _client.SendData(block, 0, block.Length);
            byte[]? arrived = null;
            _ = Task.Run(() => Volatile.Write(ref arrived, peer.Take(block.Length)));
            PumpUntil(() => Volatile.Read(ref arrived) != null);
            Assert.Equal(block, arrived);
        }
    }

    [Fact]
    public void A_server_that_is_slow_to_read_gets_nothing_twice()
    {
        const int Size = 100_000;
        using var peer = ConnectToPeer();
        var count = 0;
        while (Faults.Count == 0)
        {
            // Until nothing moves any more and the ring is full, which refuses the last word.
            _client.SendData([.. Enumerable.Repeat((byte)count++, Size)], 0, Size);
            _client.RunNetwork();
        }

        List<byte> heard = [];
        var reading = Task.Run(() =>
        {
            for (var i = 1; i < count; i++)
            {
                heard.AddRange(peer.Take(Size).Distinct());
            }
        });
        PumpUntil(() => reading.IsCompleted);
        Assert.Equal(Enumerable.Range(0, count - 1).Select(word => (byte)word), heard);
    }

    [Fact]
    public void What_is_said_right_before_the_end_arrives_whole()
    {
        // The ring holds 1 MB, so the last word lies around its end.
        const int Size = 10_000, Words = 105;
        using var peer = ConnectToPeer();
        var word = new byte[Size];
        Random.Shared.NextBytes(word);
        for (var i = 1; i < Words; i++)
        {
            _client.SendData(word, 0, Size);
            _client.RunNetwork();
            Assert.Equal(Size, peer.Take(Size).Length);
        }

        _client.SendData(word, 0, Size);
        _client.Close();
        Assert.Equal(word, peer.Take(Size));
    }

    [Fact]
    public void No_byte_is_lost_while_the_main_thread_is_busy()
    {
        using var peer = ConnectToPeer();
        var stream = new byte[4_000_000];
        Random.Shared.NextBytes(stream);
        _ = Task.Run(() => peer.Send(stream));

        // The queue is full: no further chunk surely fits.
        Assert.True(SpinWait.SpinUntil(() => _client.getTotalRcvLen() > 1_048_576 - 102_400 - 1, LongWait.Time));
        PumpUntil(() => _received.Count == stream.Length);

        Assert.Equal(stream, _received);
        Assert.Equal(["connected"], _notices);
    }

    [Fact]
    public void A_refused_attempt_gives_one_notice_and_another_after_each_close()
    {
        var port = Port;
        _server.Stop();
        _client.Connect("127.0.0.1", port);
        PumpUntil(() => _notices.Count > 0);
        _client.RunNetwork();
        Assert.Equal(["disconnected"], _notices);
        Assert.Equal(SocketState.Lost, _client.GetSocketState());

        _client.Close();
        _client.RunNetwork();
        _client.RunNetwork();
        Assert.Equal(["disconnected", "disconnected"], _notices);
    }

    [Fact]
    public void An_attempt_that_can_not_start_is_told_like_any_other()
    {
        _client.Connect("127.0.0.1", 70_000);
        Assert.Equal(["closed"], _notices);

        _client.RunNetwork();
        _client.RunNetwork();

        Assert.Equal(["closed", "disconnected"], _notices);
    }

    [Fact]
    public void A_server_that_closes_is_told_once_and_its_last_words_are_heard()
    {
        _client.mReceiveEvent += (_, _, _) => _notices.Add("received");
        using (var peer = ConnectToPeer())
        {
            peer.Send([1]);
        }

        Assert.True(SpinWait.SpinUntil(() => _client.GetSocketState() == SocketState.Lost, LongWait.Time));
        _client.RunNetwork();
        _client.RunNetwork();

        Assert.Equal(["connected", "closed", "received", "disconnected"], _notices);
    }

    [Fact]
    public void Last_words_are_heard_also_by_a_client_that_is_speaking_itself()
    {
        var received = 0;
        _client.mReceiveEvent += (_, _, size) => received += size;
        for (var round = 1; round <= 100; round++)
        {
            _notices.Clear();
            using (var peer = ConnectToPeer())
            {
                peer.Send([1]);
            }

            while (_client.GetSocketState() != SocketState.Lost)
            {
                _client.SendData([2], 0, 1);
                _client.RunNetwork();
            }

            _client.RunNetwork();
            Assert.Equal(round, received);
        }
    }

    [Fact]
    public void Closing_gives_no_notice()
    {
        using var peer = ConnectToPeer();
        _client.Close();
        Assert.Empty(peer.Take(1));
        _client.RunNetwork();
        Assert.Equal(["connected"], _notices);

        // Not even of a connection that nobody has heard of yet.
        _client.Connect("127.0.0.1", Port);
        Assert.True(SpinWait.SpinUntil(() => _client.GetSocketState() == SocketState.Connected, LongWait.Time));
        _client.Close();
        _client.RunNetwork();
        Assert.Equal(["connected"], _notices);
    }

    [Fact]
    public void A_replaced_connection_is_heard_of_no_more()
    {
        for (var round = 0; round < 100; round++)
        {
            using var old = ConnectToPeer();
            SocketClient.OnReceive replace = (_, _, _) =>
            {
                // The socket's thread has news of the old connection, but must wait for this call to end.
                old.Send([1, 1, 1]);
                old.Dispose();
                _client.Connect("127.0.0.1", Port);
            };
            _client.mReceiveEvent += replace;
            old.Send([1]);
            PumpUntil(() => _received.Count > 0);
            _client.mReceiveEvent -= replace;
            _received.Clear();

            using var peer = _server.AcceptSocket();
            peer.Send([2]);
            PumpUntil(() => _received.Count > 0);

            Assert.Equal([2], _received);
            Assert.Equal(["connected", "connected"], _notices);
            _client.Close();
            _received.Clear();
            _notices.Clear();
        }
    }

    [Fact]
    public void A_subscriber_may_connect_again_when_it_hears_of_the_loss()
    {
        var old = ConnectToPeer();
        var state = SocketState.Lost;
        _client.mClosedEvent += () =>
        {
            _client.Connect("localhost", Port);
            state = _client.GetSocketState();
        };

        // As a line that breaks: without a farewell.
        old.LingerState = new LingerOption(true, 0);
        old.Dispose();

        PumpUntil(() => _notices.Count == 3);

        Assert.Equal(["connected", "closed", "connected"], _notices);
        Assert.NotEqual(SocketState.Lost, state);
    }

    [Theory]
    [InlineData("game.example", "game.example", AddressFamily.InterNetwork)]
    [InlineData("::1&&ipv6", "::1", AddressFamily.InterNetworkV6)]
    public void A_host_names_its_address_family(string host, string address, AddressFamily family)
    {
        SocketClient.GetIPType(host, out var newAddress, out var newFamily);
        Assert.Equal((address, family), (newAddress, newFamily));
    }

    private int Port => ((IPEndPoint)_server.LocalEndpoint).Port;

    private Socket ConnectToPeer()
    {
        _client.Connect("127.0.0.1", Port);
        var peer = _server.AcceptSocket();
        PumpUntil(() => _notices.Count > 0);
        return peer;
    }

    private void PumpUntil(Func<bool> done) => Assert.True(SpinWait.SpinUntil(
        () =>
        {
            _client.RunNetwork();
            return done();
        },
        LongWait.Time));
}
