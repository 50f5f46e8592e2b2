using System.Net.WebSockets;
using System.Threading.Channels;

namespace Pimm.Core.Net;

/// <summary>
/// Carries the same stream as <see cref="ZqNetworkManager"/> through a WebSocket. Nothing opens one yet; to do so, subscribe
/// the handlers of <see cref="PBNetworkWrapper"/> and call <see cref="RunWebSocket"/> every frame.
/// </summary>
public static class WebSocketManager
{
    private static readonly Static<Subscribers> Current = new(() => new Subscribers());
    private static readonly Static<Connection?> mWebSocket = new(() => null);

    /// <summary>How an attempt to connect ended: with an error, or null for success.</summary>
    public static event Action<string?> mConnectEvent
    {
        add => Current.Value.Connect += value;
        remove => Current.Value.Connect -= value;
    }

    /// <summary>A message arrived.</summary>
    public static event Action<byte[]> mRecvEvent
    {
        add => Current.Value.Recv += value;
        remove => Current.Value.Recv -= value;
    }

    /// <summary>The connection was lost, and why.</summary>
    public static event Action<string> mErrorEvent
    {
        add => Current.Value.Error += value;
        remove => Current.Value.Error -= value;
    }

    /// <summary>Opens a connection in place of the one there may be.</summary>
    public static void Connect(string strUri)
    {
        mWebSocket.Value?.Close();
        mWebSocket.Value = new Connection(strUri);
        Coroutiner.StartCoroutine(TellResult(mWebSocket.Value));
    }

    public static void SendData(byte[] data)
    {
        if (mWebSocket.Value is not { } socket)
        {
            return;
        }

        if (socket.Error == null)
        {
            socket.Send([.. data]);
        }
        else
        {
            TellError(socket);
        }
    }

    /// <summary>Hands out the messages that have arrived.</summary>
    public static void RunWebSocket()
    {
        if (mWebSocket.Value is not { IsResultTold: true } socket)
        {
            return;
        }

        // Asked first: what came before the error is still handed out.
        var failed = socket.Error != null;
        while (socket == mWebSocket.Value && socket.Received.TryRead(out var message))
        {
            Current.Value.Recv?.Invoke(message);
        }

        if (failed)
        {
            TellError(socket);
        }
    }

    private static IEnumerator<Wait> TellResult(Connection socket)
    {
        yield return Wait.For(socket.Opening);
        if (socket == mWebSocket.Value)
        {
            socket.IsResultTold = true;
            var error = socket.Opening.Result;
            if (error != null)
            {
                Drop(socket);
            }

            Current.Value.Connect?.Invoke(error);
        }
    }

    private static void TellError(Connection socket)
    {
        if (socket == mWebSocket.Value && socket.IsResultTold)
        {
            Drop(socket);
            Current.Value.Error?.Invoke(socket.Error!);
        }
    }

    private static void Drop(Connection socket)
    {
        mWebSocket.Value = null;
        socket.Close();
    }

    private sealed class Subscribers
    {
        public Action<string?>? Connect;
        public Action<byte[]>? Recv;
        public Action<string>? Error;
    }

    private sealed class Connection
    {
        private const int MaxMessageSize = 102_400;

        // A server that sends faster than the game takes has to wait.
        private const int MaxWaiting = 10;

        private readonly ClientWebSocket _socket = new();
        private readonly CancellationTokenSource _closing = new();
        private readonly Channel<byte[]> _received = Channel.CreateBounded<byte[]>(MaxWaiting);
        private Task _sending;
        private volatile string? _error;

        public Connection(string uri) => _sending = Opening = Open(uri);

        /// <summary>Ends with the error of the attempt, or null.</summary>
        public Task<string?> Opening { get; }

        /// <summary>Messages and the loss of the connection are told after it.</summary>
        public bool IsResultTold { get; set; }

        public string? Error => _error;

        public ChannelReader<byte[]> Received => _received.Reader;

        public void Send(byte[] data) => _sending = Send(_sending, data);

        public void Close()
        {
            _received.Writer.TryComplete();
            _closing.Cancel();
            _ = DisposeWhenOpen();
        }

        // Disposed while it opens, it would leave the connection to the garbage collector.
        private async Task DisposeWhenOpen()
        {
            await Opening.ConfigureAwait(false);
            _socket.Dispose();
        }

        private async Task<string?> Open(string uri)
        {
            try
            {
                await _socket.ConnectAsync(new Uri(uri), _closing.Token).ConfigureAwait(false);
                _ = Receive();
                return null;
            }
            catch (Exception exception)
            {
                return _error = exception.Message;
            }
        }

        private async Task Send(Task before, byte[] data)
        {
            await before.ConfigureAwait(false);
            try
            {
                await _socket.SendAsync(data, WebSocketMessageType.Binary, endOfMessage: true, _closing.Token).ConfigureAwait(false);
            }
            catch (Exception exception)
            {
                _error ??= exception.Message;
            }
        }

        private async Task Receive()
        {
            var buffer = new byte[MaxMessageSize];
            var size = 0;
            try
            {
                while (await _socket.ReceiveAsync(buffer.AsMemory(size), _closing.Token).ConfigureAwait(false) is var part
                    && part.MessageType != WebSocketMessageType.Close)
                {
                    size += part.Count;
                    if (part.EndOfMessage)
                    {
                        await _received.Writer.WriteAsync(buffer[..size]).ConfigureAwait(false);
                        size = 0;
                    }
                    else if (size == buffer.Length)
                    {
                        throw new InvalidDataException("The message is too long");
                    }
                }

                _error ??= "The server closed the connection";
            }
            catch (Exception exception)
            {
                _error ??= exception.Message;
            }
        }
    }
}
