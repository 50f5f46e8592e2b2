using System.Net;
using System.Net.Sockets;
using Pimm.Shared.Wire;

namespace Pimm.Core.Net;

/// <summary>A <see cref="ReliableUdp"/> channel to a server.</summary>
public sealed class UdpSocket
{
    private const int SendDelay = 5;

    private readonly Lock mLock = new();
    private readonly ReliableUdp mRUdp = new(SendDelay);
    private readonly UdpClient mUdpClient = new(0, AddressFamily.InterNetwork);
    private readonly byte[] mTmpBuffer = new byte[ReliableUdp.MaxMessageSize];
    private bool mStop;
    private bool mConnected;

    public void SetServerInfo(string host, int port) =>
        mUdpClient.Connect(new IPEndPoint(Dns.GetHostAddresses(host, AddressFamily.InterNetwork)[0], port));

    public void Start() => _ = Receive();

    public void Stop()
    {
        lock (mLock)
        {
            mStop = true;
            mUdpClient.Dispose();
        }
    }

    /// <summary>Queues the bytes. They are lost when the queue is full.</summary>
    public void Send(byte[] data, int begin, int len)
    {
        lock (mLock)
        {
            mRUdp.send(data.AsSpan(begin, len));
        }
    }

    /// <summary>To be called every frame: sends what is due and takes what has arrived.</summary>
    /// <param name="buffer">Gets the received bytes, as far as it has room.</param>
    /// <returns>The number of bytes received, or -1 when the channel was found corrupt.</returns>
    public int Update(CircleQueue buffer)
    {
        lock (mLock)
        {
            if (mStop)
            {
                return 0;
            }

            var datagrams = mRUdp.rudp_update((int)(Clock.RealFrameTime * 1000));
            var total = 0;
            while (buffer.GetFreeSize() > mTmpBuffer.Length)
            {
                var size = mRUdp.recv(mTmpBuffer);
                if (size < 0)
                {
                    return -1;
                }

                if (size == 0)
                {
                    break;
                }

                buffer.PushData(mTmpBuffer, 0, size);
                total += size;
            }

            foreach (var datagram in datagrams)
            {
                SendDatagram(datagram);
            }

            return total;
        }
    }

    public void setConnected(bool v)
    {
        lock (mLock)
        {
            mConnected = v;
        }
    }

    public bool isConnected()
    {
        lock (mLock)
        {
            return mConnected;
        }
    }

    private void SendDatagram(ReliableUdp.RudpPackage datagram)
    {
        try
        {
            var sent = mUdpClient.Send(datagram.mBuffer, datagram.mSz);
            if (sent < datagram.mSz)
            {
                Log.Error($"Send Fail:{sent} {datagram.mSz}");
            }
        }
        catch (SocketException)
        {
            // As good as lost on the way: the other side asks for it again.
        }
    }

    private async Task Receive()
    {
        while (true)
        {
            try
            {
                var datagram = await mUdpClient.ReceiveAsync().ConfigureAwait(false);
                lock (mLock)
                {
                    mRUdp.rudp_input(datagram.Buffer);
                }
            }
            catch (SocketException)
            {
                // Nobody listens there yet.
            }
            catch (ObjectDisposedException)
            {
                return;
            }
        }
    }
}
