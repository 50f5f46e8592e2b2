using System.Net.Sockets;

namespace Pimm.Game.Tests.Protocol;

internal static class Peer
{
    /// <summary>Waits for bytes from the other side. They are fewer only when the connection ends.</summary>
    public static byte[] Take(this Socket peer, int count)
    {
        peer.ReceiveTimeout = LongWait.Milliseconds;
        using var stream = new NetworkStream(peer);
        var data = new byte[count];
        return data[..stream.ReadAtLeast(data, count, throwOnEndOfStream: false)];
    }
}
