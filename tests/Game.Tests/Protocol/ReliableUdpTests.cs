using System.Net;
using System.Net.Sockets;
using Pimm.Core.Net;
using Pimm.Shared.Wire;

namespace Pimm.Game.Tests.Protocol;

public sealed class ReliableUdpTests : GameTest
{
    private readonly ReliableUdp _here = new(5);
    private readonly ReliableUdp _there = new(5);

    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    public void Bytes_arrive_whole_and_in_order_over_a_bad_line(int seed)
    {
        // In messages of two bytes, so that there are more of them than numbers for their ids.
        var random = new Random(seed);
        var data = new byte[150_000];
        random.NextBytes(data);
        var sent = 0;
        var received = new List<byte>();
        var late = new List<byte[]>();
        while (received.Count < data.Length)
        {
            while (sent < data.Length && _here.send(data.AsSpan(sent, 2)))
            {
                sent += 2;
            }

            // A tenth is lost, a tenth comes twice, and some come rounds later.
            foreach (var datagram in Update(_here).Concat(late.ToArray()))
            {
                late.Remove(datagram);
                if (random.Next(10) is var luck and > 0)
                {
                    _there.rudp_input(datagram);
                    if (luck == 1)
                    {
                        late.Add(datagram);
                    }
                }
            }

            foreach (var datagram in Update(_there).Where(_ => random.Next(10) > 0))
            {
                _here.rudp_input(datagram);
            }

            received.AddRange(Receive(_there));
        }

        Assert.Equal(data, received);
    }

    [Fact]
    public void A_long_block_is_split_and_one_too_long_is_refused()
    {
        Assert.False(_here.send(new byte[(49 * 1300) + 1]));
        Assert.True(_here.send(new byte[2600]));
        Assert.Equal([1304, 1304], Update(_here).Select(datagram => datagram.Length).Take(2));
    }

    [Theory]
    [InlineData("00 01", "the other side ends the channel")]
    [InlineData("85", "half a tag")]
    [InlineData("02 00", "half an id")]
    [InlineData("07 00 00 01", "less data than the tag says")]
    [InlineData("85 1A 00 00 +1301", "more data than a message holds")]
    public void What_makes_no_sense_is_told_once(string datagram, string why)
    {
        var parts = datagram.Split('+');
        _here.rudp_input([.. Convert.FromHexString(parts[0].Replace(" ", "")), .. new byte[parts.Length > 1 ? int.Parse(parts[1]) : 0]]);

        Assert.True(_here.recv([]) == -1, why);
        Assert.Equal(0, _here.recv([]));
    }

    [Fact]
    public void A_socket_exchanges_bytes_with_its_server()
    {
        using var server = new UdpClient(new IPEndPoint(IPAddress.Loopback, 0));
        var socket = new UdpSocket();
        socket.SetServerInfo("localhost", ((IPEndPoint)server.Client.LocalEndPoint!).Port);
        socket.Start();
        socket.Send([0, 1, 2, 3], 1, 3);
        var received = new CircleQueue(10_000);
        socket.Update(received);

        var client = new IPEndPoint(IPAddress.Any, 0);
        _there.rudp_input(server.Receive(ref client));
        Assert.Equal([1, 2, 3], Receive(_there));

        _there.send([4, 5]);
        Update(_there).ForEach(datagram => server.Send(datagram, client));
        Assert.True(SpinWait.SpinUntil(() => socket.Update(received) == 2, LongWait.Time));
        socket.Stop();
    }

    private static List<byte[]> Update(ReliableUdp channel) => [.. channel.rudp_update(33).Select(datagram => datagram.mBuffer[..datagram.mSz])];

    private static List<byte> Receive(ReliableUdp channel)
    {
        var received = new List<byte>();
        var buffer = new byte[ReliableUdp.MaxMessageSize];
        while (channel.recv(buffer) is > 0 and var size)
        {
            received.AddRange(buffer.AsSpan(0, size));
        }

        return received;
    }
}
