using Pimm.Core.Events;
using Pimm.Shared.Protocol;
using Pimm.Shared.Wire;

namespace Pimm.Core.Net;

/// <summary>
/// Requests go out here and everything the server says comes in here. While a game runs inside the client, its battle
/// room takes the server's place; the rest of the program sees no difference.
/// </summary>
public static class PBNetworkWrapper
{
    private const int QueueSize = 614_400;

    // One buffer both ways: a frame is decoded before anybody hears of it, and copied by the transport before a send returns.
    [OutlivesGame]
    private static readonly byte[] mCacheBytes = new byte[QueueSize];

    [OutlivesGame]
    private static readonly MemoryStream mSendMemStream = new(mCacheBytes, Frame.HeaderSize, mCacheBytes.Length - Frame.HeaderSize);

    [OutlivesGame]
    private static readonly ArraySegmentStream mUnPackStream = new(mCacheBytes);

    [OutlivesGame]
    private static readonly BinaryReader mBinaryReader = new(mUnPackStream);

    // The room sends several records a tick.
    [OutlivesGame]
    private static readonly MemoryStream mLocalStream = new();

    [OutlivesGame]
    private static readonly BinaryReader mLocalReader = new(mLocalStream);

    // Emptied by each new connection.
    [OutlivesGame]
    private static readonly CircleQueue mCacheQueue = new(QueueSize, Log.Error);

    [OutlivesGame]
    private static readonly CircleQueue mUdpCacheQueue = new(QueueSize, Log.Error);

    [OutlivesGame]
    private static readonly ReplicateMsg mReplicateMsg = new();

    [OutlivesGame]
    private static readonly BulletListMsg mBulletListMsg = new();

    [OutlivesGame]
    private static readonly BulletHitInfoMsg mBulletHitMsg = new();

    private static readonly Static<Subscribers> Current = new(() => new Subscribers());

    private static readonly Static<Func<ILocalRoom?>> RoomFinder = new(() => () => null);

    /// <summary>Every message of the server or the local room. Subscribers look at its command and leave the rest alone.</summary>
    public static event Action<SCMessage> mRecvEvent
    {
        add => Current.Value.Recv.Add(value);
        remove => Current.Value.Recv.Remove(value);
    }

    /// <summary>The record and its entries are used again for the next one: copy what you keep.</summary>
    public static event Action<ReplicateMsg> mReplicateEvent
    {
        add => Current.Value.Replicate.Add(value);
        remove => Current.Value.Replicate.Remove(value);
    }

    /// <inheritdoc cref="mReplicateEvent"/>
    public static event Action<BulletListMsg> mBulletAppearEvent
    {
        add => Current.Value.BulletAppear.Add(value);
        remove => Current.Value.BulletAppear.Remove(value);
    }

    /// <inheritdoc cref="mReplicateEvent"/>
    public static event Action<BulletListMsg> mBulletMoveEvent
    {
        add => Current.Value.BulletMove.Add(value);
        remove => Current.Value.BulletMove.Remove(value);
    }

    /// <inheritdoc cref="mReplicateEvent"/>
    public static event Action<BulletHitInfoMsg> mBulletDisappearEvent
    {
        add => Current.Value.BulletDisappear.Add(value);
        remove => Current.Value.BulletDisappear.Remove(value);
    }

    /// <inheritdoc cref="SocketClient.mConnectedEvent"/>
    public static event Action<bool> mConnectEvent
    {
        add => Current.Value.Connect += value;
        remove => Current.Value.Connect -= value;
    }

    /// <inheritdoc cref="SocketClient.mClosedEvent"/>
    public static event Action mCloseEvent
    {
        add => Current.Value.Close += value;
        remove => Current.Value.Close -= value;
    }

    /// <summary>Finds the room or replay inside this program. <see cref="LocalRoom"/> says whether it takes requests.</summary>
    public static Func<ILocalRoom?> FindLocalRoom
    {
        get => RoomFinder.Value;
        set => RoomFinder.Value = value;
    }

    /// <summary>The room that plays with the client now. One whose game is over hears nothing more, though it is still there.</summary>
    public static ILocalRoom? LocalRoom => CurrentGame.Now.m_bClientGame ? FindLocalRoom() : null;

    public static void Init()
    {
        // The first message would cost it in the middle of a frame.
        _ = Task.Run(MessageCodec.WarmUp);
        ZqNetworkManager.mConnectedEvent -= OnConnectResult;
        ZqNetworkManager.mConnectedEvent += OnConnectResult;
        ZqNetworkManager.mClosedEvent -= OnClosed;
        ZqNetworkManager.mClosedEvent += OnClosed;
        ZqNetworkManager.mReceiveEvent -= OnNetworkRcv;
        ZqNetworkManager.mReceiveEvent += OnNetworkRcv;
        ZqNetworkManager.mUdpReceiveEvent -= OnUdpNetworkRcv;
        ZqNetworkManager.mUdpReceiveEvent += OnUdpNetworkRcv;
    }

    public static void Connect(string? strServerIP, int iPort) => ZqNetworkManager.Connect(strServerIP, iPort);

    public static SocketState GetSocketState() => ZqNetworkManager.GetSocketState();

    /// <summary>Sends a request to whoever answers it now. <paramref name="forceTcp"/> has no effect.</summary>
    public static void SendData(CSMessage msg, bool forceTcp = false)
    {
        if (IsForServerOnly(msg.iCmd) || !SendLocalData(msg, forceTcp))
        {
            SendData2Server(msg, forceTcp);
        }
    }

    /// <summary>Sends a request to the server even while a game runs inside the client.</summary>
    public static void SendData2Server(CSMessage msg, bool forceTcp = false)
    {
        if (Pack(msg, out var size))
        {
            ZqNetworkManager.SendData(mCacheBytes, 0, size, forceTcp);
        }
    }

    /// <summary>Sends a body that is already in bytes.</summary>
    public static void SendData(byte[] data, int iPos, int iSize)
    {
        Frame.WriteHeader(mCacheBytes, iSize);
        data.AsSpan(iPos, iSize).CopyTo(mCacheBytes.AsSpan(Frame.HeaderSize));
        ZqNetworkManager.SendData(mCacheBytes, 0, iSize + Frame.HeaderSize, false);
    }

    /// <summary>As <see cref="SendData(CSMessage, bool)"/>, but on the way to the server by UDP, which isn't open.</summary>
    public static void SendUdpData(CSMessage msg)
    {
        if (!SendLocalData(msg, false) && Pack(msg, out var size))
        {
            ZqNetworkManager.SendUdpMsg(mCacheBytes, 0, size);
        }
    }

    /// <returns>False when no game runs inside the client.</returns>
    public static bool SendLocalData(CSMessage msg, bool forceTcp)
    {
        if (LocalRoom is not { } room)
        {
            return false;
        }

        // Nobody moves by hand in a game of the client's own: its tanks are driven by the room.
        if (msg.iCmd != GAMECMD.CMD_MOVE)
        {
            room.onMessage(new OrvMessage
            {
                strAccount = Preferences.GetString(LocalConstKey.UserUUID),
                dwMsgID = (int)msg.iCmd,
                pMsgDataBuff = msg,
            });
        }

        return true;
    }

    /// <summary>Delivers a message of the local room or replay at once, as if the server had sent it.</summary>
    public static void OnRecvLocalPackage(SCMessage msg)
    {
        if (msg.iCmd == GAMECMD.CMD_FAST_JOINGAME)
        {
            // Whoever lets the player in takes the requests from now on.
            CurrentGame.Now.m_bClientGame = FindLocalRoom() is not null;
        }

        foreach (var listener in Current.Value.Recv)
        {
            try
            {
                listener(msg);
            }
            catch (Exception exception)
            {
                // Whoever shows the game must not stop the room that runs it, nor keep the message from all others.
                Log.Error($"Deserialize fail e ---{exception}");
                Log.Error($"unPackMessage Cmd : {(int)msg.iCmd}");
            }
        }
    }

    /// <summary>As <see cref="mRecvEvent"/>, for as long as the listener lives. Most call <see cref="Listening"/>.</summary>
    public static void Listen(Action<SCMessage> handler, object listener) => Current.Value.Recv.Add(handler, listener);

    /// <summary>Delivers a binary battle record of the local room or replay: the command, then the record.</summary>
    public static void ProcessLocalCustomMsg(byte[] pBuff, int iLen)
    {
        mLocalStream.SetLength(0);
        mLocalStream.Write(pBuff, 0, Math.Clamp(iLen, 0, pBuff.Length));
        mLocalStream.Position = 0;
        ProcessRecord(mLocalReader);
    }

    /// <summary>As <see cref="mReplicateEvent"/>, for as long as the listener lives.</summary>
    public static void Listen(Action<ReplicateMsg> handler, object listener) => Current.Value.Replicate.Add(handler, listener);

    /// <summary>As the events of bullets, for as long as the listener lives.</summary>
    public static void Listen(Action<BulletListMsg> appear, Action<BulletListMsg> move, Action<BulletHitInfoMsg> disappear, object listener)
    {
        Current.Value.BulletAppear.Add(appear, listener);
        Current.Value.BulletMove.Add(move, listener);
        Current.Value.BulletDisappear.Add(disappear, listener);
    }

    /// <summary>For <see cref="WebSocketManager"/>. A message may end inside a frame.</summary>
    public static void OnWebSocketRcvMsg(byte[] buffer) => OnNetworkRcv(buffer, 0, buffer.Length);

    /// <inheritdoc cref="OnWebSocketRcvMsg"/>
    public static void OnWebSocketError(string strErrMsg) => OnClosed();

    /// <inheritdoc cref="OnWebSocketRcvMsg"/>
    public static void OnWebSocketConnectResult(string? strResult) => OnConnectResult(string.IsNullOrEmpty(strResult));

    /// <summary>Does nothing; subscribers say their names here.</summary>
    public static void AddRecvEvent(string name)
    {
    }

    /// <inheritdoc cref="AddRecvEvent"/>
    public static void RemoveRecvEvent(string name)
    {
    }

    /// <summary>What the local room never answers.</summary>
    private static bool IsForServerOnly(GAMECMD iCmd) => iCmd
        is GAMECMD.CMD_PING
        or GAMECMD.CMD_KEEP_ALIVE
        or GAMECMD.CMD_GET_RSLIST
        or GAMECMD.CMD_QUERY_ASSETS
        or GAMECMD.CMD_QUERY_SEGMENT
        or GAMECMD.CMD_RS_AUTH
        or GAMECMD.CM_QUERY_ACCOUNT_PROFILE
        or GAMECMD.CMD_UPDATE_GUIDESTEP;

    private static bool Pack(CSMessage msg, out int size)
    {
        try
        {
            mSendMemStream.Position = 0;
            MessageCodec.Write(mSendMemStream, msg);
            size = (int)mSendMemStream.Position;
            Frame.WriteHeader(mCacheBytes, size);
            size += Frame.HeaderSize;
            return true;
        }
        catch (Exception exception)
        {
            Log.Error($"Send Fail|{exception}");
            size = 0;
            return false;
        }
    }

    private static void OnConnectResult(bool bSuccess)
    {
        if (bSuccess)
        {
            mCacheQueue.Clear();
            mUdpCacheQueue.Clear();
        }

        Current.Value.Connect?.Invoke(bSuccess);
    }

    private static void OnClosed() => Current.Value.Close?.Invoke();

    private static void OnNetworkRcv(byte[] buffer, int begin, int len) => Receive(mCacheQueue, buffer, begin, len);

    private static void OnUdpNetworkRcv(byte[] buffer, int begin, int len) => Receive(mUdpCacheQueue, buffer, begin, len);

    private static void Receive(CircleQueue queue, byte[] buffer, int begin, int len)
    {
        queue.PushData(buffer, begin, len);
        while (ProcessParsePkg(queue))
        {
        }
    }

    /// <returns>Whether there may be another frame.</returns>
    private static bool ProcessParsePkg(CircleQueue queue)
    {
        switch (Frame.TakeBody(queue, mCacheBytes, out var size))
        {
            case Frame.Cut.Incomplete:
                return false;

            case Frame.Cut.Broken:
                Log.Error($"Invalid Parse Pkg|{size}|{size + Frame.HeaderSize}");
                queue.Clear();
                ZqNetworkManager.GiveUp();
                return false;
        }

        var body = new ArraySegment<byte>(mCacheBytes, 0, size);
        if (Frame.IsRecord(body))
        {
            mUnPackStream.SetLength(size);
            mUnPackStream.Position = sizeof(uint);
            ProcessRecord(mBinaryReader);
        }
        else if (Unpack(body) is { } msg)
        {
            OnRecvLocalPackage(msg);
        }

        return true;
    }

    private static SCMessage? Unpack(ArraySegment<byte> body)
    {
        try
        {
            return MessageCodec.Read<SCMessage>(body);
        }
        catch (Exception exception)
        {
            Log.Error($"Deserialize fail e ---{exception}");
            return null;
        }
    }

    private static void ProcessRecord(BinaryReader reader)
    {
        try
        {
            switch ((GAMECMD)reader.ReadInt32())
            {
                case GAMECMD.CMD_REPLICATE_MOVE:
                    mReplicateMsg.ReadFrom(reader);
                    Tell(Current.Value.Replicate, mReplicateMsg);
                    break;

                case GAMECMD.CMD_BULLET_APPEAR:
                    mBulletListMsg.ReadFrom(reader);
                    Tell(Current.Value.BulletAppear, mBulletListMsg);
                    break;

                case GAMECMD.CMD_BULLET_MOVE:
                    mBulletListMsg.ReadFrom(reader);
                    Tell(Current.Value.BulletMove, mBulletListMsg);
                    break;

                case GAMECMD.CMD_BULLET_DISAPPEAR:
                    mBulletHitMsg.ReadFrom(reader);
                    Tell(Current.Value.BulletDisappear, mBulletHitMsg);
                    break;
            }
        }
        catch (Exception exception)
        {
            Log.Error($"Deserialize fail e ---{exception}");
        }
    }

    private static void Tell<T>(Listeners<Action<T>> listeners, T record)
    {
        foreach (var listener in listeners)
        {
            try
            {
                listener(record);
            }
            catch (Exception exception)
            {
                Log.Error("A battle record was handled badly", exception);
            }
        }
    }

    private sealed class Subscribers
    {
        public readonly Listeners<Action<SCMessage>> Recv = new();
        public readonly Listeners<Action<ReplicateMsg>> Replicate = new();
        public readonly Listeners<Action<BulletListMsg>> BulletAppear = new();
        public readonly Listeners<Action<BulletListMsg>> BulletMove = new();
        public readonly Listeners<Action<BulletHitInfoMsg>> BulletDisappear = new();
        public Action<bool>? Connect;
        public Action? Close;
    }
}
