using System.Net.Sockets;
using Pimm.Shared.Wire;

namespace Pimm.Core.Net;

/// <summary>
/// A TCP connection that moves bytes and nothing else. The socket's work is done on pool threads; what others see of it
/// comes from <see cref="RunNetwork"/>, on the main thread. One lock guards everything. Work that belongs to a socket
/// since closed or replaced changes nothing when it ends.
/// </summary>
public sealed class SocketClient
{
    private const int QueueSize = 1_048_576;
    private const int ChunkSize = 102_400;

    private readonly Lock mLock = new();
    private readonly CircleQueue mSendQueue = new(QueueSize, Log.Error);
    private readonly CircleQueue mReceiveQueue = new(QueueSize, Log.Error);
    private readonly byte[] mRcvCacheData = new byte[ChunkSize];
    private readonly byte[] mCommonTmpData = new byte[ChunkSize];
    private Socket? mSocket;
    private SocketState mState;
    private bool mSending;
    private bool mReceiving;
    private int mTotalRcvLen;

    // False while the notice is owed to the subscribers.
    private bool mSendConected = true;
    private bool mSendDisConected = true;

    /// <summary>The bytes are the subscriber's only during the call.</summary>
    public delegate void OnReceive(byte[] data, int iBegin, int iLen);

    /// <summary>Raised on the main thread: true when a connection stands, false when an attempt failed or the connection was lost.</summary>
    public event Action<bool>? mConnectedEvent;

    /// <summary>Raised on the main thread.</summary>
    public event OnReceive? mReceiveEvent;

    /// <summary>Raised on the thread that noticed the loss.</summary>
    public event Action? mClosedEvent;

    public void Connect(string? strServerIP, int iPort)
    {
        lock (mLock)
        {
            Log.Info($"strServerIP|{strServerIP}|iPort|{iPort}");
            DropSocket();
            mSendConected = true;
            mSendDisConected = true;
            mSendQueue.Clear();
            mReceiveQueue.Clear();
            if (string.IsNullOrEmpty(strServerIP))
            {
                return;
            }

            mSending = false;
            mReceiving = false;
            mTotalRcvLen = 0;
            mState = SocketState.Connecting;
            GetIPType(strServerIP, out var host, out var family);
            try
            {
                mSocket = new Socket(family, SocketType.Stream, ProtocolType.Tcp) { NoDelay = true };
                _ = FinishConnect(mSocket, mSocket.ConnectAsync(host, iPort));
            }
            catch (Exception exception)
            {
                Log.Error($"connect server error :{exception.Message}");
                Lose(mSocket, exception);
            }
        }
    }

    /// <summary>Queues the bytes, all or none. They leave with the next <see cref="RunNetwork"/>.</summary>
    public void SendData(byte[] data, int iBegin, int iLen)
    {
        lock (mLock)
        {
            if (!mSendQueue.PushData(data, iBegin, iLen))
            {
                Log.Error("Data Overflow");
            }
        }
    }

    /// <summary>To be called every frame: tells the subscribers what happened and starts to send what is queued.</summary>
    public void RunNetwork()
    {
        lock (mLock)
        {
            if (mState == SocketState.Connected && !mSendConected)
            {
                mSendConected = true;
                mConnectedEvent?.Invoke(true);
            }

            ProcessRcv();
            if (IsLossOwed)
            {
                mSendDisConected = true;
                mConnectedEvent?.Invoke(false);
            }

            ProcessSend();
        }
    }

    /// <summary>Gives no notice, except that one of a failed or lost connection is given once more.</summary>
    public void Close()
    {
        lock (mLock)
        {
            // What was said last is often what matters most. At the end of the ring it leaves in two parts.
            ProcessSend();
            ProcessSend();
            DropSocket();
            mReceiveQueue.Clear();
            mSendConected = true;
            mSendDisConected = false;
        }
    }

    /// <summary>Ends the connection as if the server had closed it: what it sends can't be read any more.</summary>
    public void GiveUp()
    {
        lock (mLock)
        {
            mReceiveQueue.Clear();
            if (mSocket != null)
            {
                Lose(mSocket, null);
            }
        }
    }

    public SocketState GetSocketState()
    {
        lock (mLock)
        {
            return mState;
        }
    }

    /// <summary>The bytes received since the last <see cref="Connect"/>.</summary>
    public int getTotalRcvLen()
    {
        lock (mLock)
        {
            return mTotalRcvLen;
        }
    }

    /// <summary>A host written as "address&amp;&amp;ipv6" is reached over IPv6, all others over IPv4.</summary>
    public static void GetIPType(string serverIp, out string newServerIp, out AddressFamily iIPType) =>
        (newServerIp, iIPType) = serverIp.Split("&&") is [var address, "ipv6"]
            ? (address, AddressFamily.InterNetworkV6)
            : (serverIp, AddressFamily.InterNetwork);

    private bool IsConnected => mSocket != null && mState == SocketState.Connected;

    private bool IsLossOwed => mState == SocketState.Lost && !mSendDisConected;

    private void ProcessRcv()
    {
        // A server may say why it closes the connection: its last words come before the notice of the loss.
        while ((IsConnected || IsLossOwed) && mReceiveQueue.GetDataSize() > 0)
        {
            var size = ChunkSize;
            mReceiveQueue.PopData(mCommonTmpData, 0, ref size);
            mReceiveEvent?.Invoke(mCommonTmpData, 0, size);
        }

        if (IsConnected && !mReceiving)
        {
            // It had stopped for want of room.
            StartReceive(mSocket!);
        }
    }

    private void ProcessSend()
    {
        var size = Math.Min(mSendQueue.GetDataSize(), mSendQueue.GetSpace() - mSendQueue.GetReadPos());
        if (IsConnected && !mSending && size > 0)
        {
            mSending = true;
            _ = Send(mSocket!, mSendQueue.GetBuffer().AsMemory(mSendQueue.GetReadPos(), size));
        }
    }

    private async Task FinishConnect(Socket socket, Task connecting)
    {
        Exception? error = null;
        try
        {
            await connecting.ConfigureAwait(false);
        }
        catch (Exception exception)
        {
            error = exception;
        }

        lock (mLock)
        {
            if (socket != mSocket)
            {
                return;
            }

            if (error == null)
            {
                mState = SocketState.Connected;
                mSendConected = false;
                StartReceive(socket);
            }
            else
            {
                Log.Error(error.Message);
                MarkLost();
            }
        }
    }

    private void StartReceive(Socket socket)
    {
        mReceiving = true;
        _ = Receive(socket);
    }

    private async Task Receive(Socket socket)
    {
        try
        {
            int size;
            do
            {
                size = await socket.ReceiveAsync(mRcvCacheData).ConfigureAwait(false);
                if (size == 0)
                {
                    Lose(socket, null);
                }
            }
            while (Received(socket, size));
        }
        catch (Exception exception)
        {
            Lose(socket, exception);
        }
    }

    /// <returns>Whether to receive more. Without room for a whole chunk the rest waits at the server: no byte may be dropped.</returns>
    private bool Received(Socket socket, int size)
    {
        lock (mLock)
        {
            if (socket != mSocket)
            {
                return false;
            }

            mReceiveQueue.PushData(mRcvCacheData, 0, size);
            mTotalRcvLen += size;
            mReceiving = mReceiveQueue.GetFreeSize() > ChunkSize;
            return mReceiving;
        }
    }

    private async Task Send(Socket socket, ReadOnlyMemory<byte> data)
    {
        try
        {
            var size = await socket.SendAsync(data).ConfigureAwait(false);
            lock (mLock)
            {
                if (socket == mSocket)
                {
                    mSendQueue.PopData(null, 0, ref size);
                    mSending = false;
                }
            }
        }
        catch (Exception exception) when (exception is SocketException or ObjectDisposedException)
        {
            // The server has closed the connection. It may have said why: reading goes on to its last words and ends with the loss.
        }
    }

    private void Lose(Socket? socket, Exception? error)
    {
        lock (mLock)
        {
            if (socket != mSocket)
            {
                return;
            }

            if (error != null)
            {
                Log.Error(error.Message);
            }

            MarkLost();
            mClosedEvent?.Invoke();
        }
    }

    private void MarkLost()
    {
        DropSocket();
        mState = SocketState.Lost;
        mSendDisConected = false;
        if (!mSendConected)
        {
            // Nobody has heard of this connection, so nobody can read what it said.
            mReceiveQueue.Clear();
        }
    }

    private void DropSocket()
    {
        if (mSocket is { Connected: true })
        {
            try
            {
                mSocket.Shutdown(SocketShutdown.Both);
            }
            catch (SocketException)
            {
                // The other side was faster.
            }
        }

        mSocket?.Dispose();
        mSocket = null;
    }
}
