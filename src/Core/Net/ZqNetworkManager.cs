namespace Pimm.Core.Net;

/// <summary>The game's one connection to its server.</summary>
public static class ZqNetworkManager
{
    private static readonly Static<SocketClient?> Current = new(() => null);

    private static readonly Static<long> LastFrame = new(() => -1);

    /// <inheritdoc cref="SocketClient.mConnectedEvent"/>
    public static event Action<bool> mConnectedEvent
    {
        add => Client.mConnectedEvent += value;
        remove => Client.mConnectedEvent -= value;
    }

    /// <inheritdoc cref="SocketClient.mReceiveEvent"/>
    public static event SocketClient.OnReceive mReceiveEvent
    {
        add => Client.mReceiveEvent += value;
        remove => Client.mReceiveEvent -= value;
    }

    /// <inheritdoc cref="SocketClient.mClosedEvent"/>
    public static event Action mClosedEvent
    {
        add => Client.mClosedEvent += value;
        remove => Client.mClosedEvent -= value;
    }

    /// <summary>Never raised: nothing opens the UDP channel.</summary>
    public static event SocketClient.OnReceive mUdpReceiveEvent
    {
        add { }
        remove { }
    }

    /// <summary>Never raised: the login chooses the address itself.</summary>
    public static event Action<string> mSelectAddressEvent
    {
        add { }
        remove { }
    }

    private static SocketClient Client => Current.Value ??= new SocketClient();

    /// <inheritdoc cref="SocketClient.Connect"/>
    public static void Connect(string? strServerIP, int iPort) => Client.Connect(strServerIP, iPort);

    /// <inheritdoc cref="SocketClient.SendData"/>
    public static void SendData(byte[] data, int iBegin, int iLen, bool forceTcp) => Client.SendData(data, iBegin, iLen);

    /// <summary>
    /// To be called every frame. Only the first call of a frame does anything, so that no reply arrives in the frame of its request.
    /// </summary>
    public static void RunNetwork()
    {
        if (LastFrame.Value != Clock.Frame)
        {
            LastFrame.Value = Clock.Frame;
            Client.RunNetwork();
        }
    }

    /// <inheritdoc cref="SocketClient.Close"/>
    public static void Close() => Client.Close();

    /// <inheritdoc cref="SocketClient.GiveUp"/>
    public static void GiveUp() => Client.GiveUp();

    public static SocketState GetSocketState() => Client.GetSocketState();

    /// <inheritdoc cref="SocketClient.getTotalRcvLen"/>
    public static int getTotalRcvLen() => Client.getTotalRcvLen();

    public static void StartUdpSocet()
    {
    }

    public static void StopUdpSocket()
    {
    }

    public static void SetUdpConnected()
    {
    }

    public static void SendUdpMsg(byte[] data, int begin, int len)
    {
    }
}
