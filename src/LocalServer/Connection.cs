using System.Diagnostics;
using System.Net;
using System.Net.Sockets;
using System.Threading.Channels;
using Pimm.Shared.Protocol;
using Pimm.Shared.Wire;

namespace Pimm.LocalServer;

/// <summary>
/// The connection of one client. Its requests are answered one after the other, so one that sends too many waits for
/// itself. The account belongs to the connection: what a message says about its sender counts for nothing.
/// </summary>
internal sealed class Connection(Socket socket, Action<string> log)
{
    /// <summary>When so many bytes wait for a client that doesn't read, its next request waits, too.</summary>
    private const int ManyWaiting = 256 * 1024;

    /// <summary>Where more than this waits, nothing comes to it, and the connection ends.</summary>
    private const int MostWaiting = 8 * ManyWaiting;

    /// <summary>For whom much waits, and who has taken nothing for so many milliseconds, is gone.</summary>
    private const int LongestStandstill = 5000;

    private readonly Channel<byte[]> _outgoing = Channel.CreateUnbounded<byte[]>();

    private static readonly TimeSpan MomentOfWaiting = TimeSpan.FromMilliseconds(10);

    /// <summary>No game has so much to say at its end.</summary>
    private const int MostLastWords = 1000;

    private readonly List<byte[]> _held = [];
    private volatile bool _isAnswering, _hasEnded, _isClosed;
    private volatile int _answered;

    /// <summary>How many bytes wait for the client, and when it has taken some last, in milliseconds of the machine.</summary>
    private int _waiting;
    private long _taken = Environment.TickCount64;

    private readonly string _name = Guid.NewGuid().ToString("N");

    /// <summary>
    /// Clients say something every few seconds, so one that has been silent for twice as long is gone. The system would notice only after a
    /// quarter of an hour, as long as something that was sent to the client isn't confirmed. Once isn't enough: when this computer has slept, the
    /// time is over at once, and nobody has had any to say something.
    /// </summary>
    public TimeSpan Patience { get; init; } = Timeout.InfiniteTimeSpan;

    /// <summary>When the client came, in milliseconds of the machine.</summary>
    public long Begun { get; } = Environment.TickCount64;

    public bool HasEnded => _hasEnded;

    /// <summary>The account that logged in here; empty before.</summary>
    public string AccountId
    {
        get;
        set
        {
            field = value;
            HasPlayed |= value.Length > 0;
        }
    } = "";

    /// <summary>Somebody has logged in here, though another connection may play that account by now.</summary>
    public bool HasPlayed { get; private set; }

    /// <summary>Under these names it is counted what a client does to others: a player who comes anew, or as somebody else, is no new guest.</summary>
    public IEnumerable<string> CountedBy => new[] { AccountId, _name, Address }.Where(name => name.Length > 0);

    /// <summary>From where the client comes; empty for this machine, on which nobody needs to be told apart.</summary>
    public string Address { get; } = socket.RemoteEndPoint is IPEndPoint { Address: var address } && !IPAddress.IsLoopback(address) ? address.ToString() : "";

    /// <summary>The level for which whoever has invited the player was told last.</summary>
    public int KnownLevel { get; set; }

    /// <summary>Where messages to the client wait until what they say is true; null for somebody whom nothing else matters to any more.</summary>
    public Outbox? Outbox { get; set; }

    /// <summary>The version that the client named when it logged in.</summary>
    public int ClientVersion { get; set; }

    /// <summary>The last minute in which neighbours have looked after the player, counted from 1970.</summary>
    public int LookedAfter { get; set; }

    /// <summary>
    /// What the player has said to use, and how many of it. The next purchase of what such a thing opens takes it from the bag
    /// instead of the price.
    /// </summary>
    public Dictionary<int, int> Used { get; } = [];

    /// <summary>How many accounts were made over this connection.</summary>
    public int NewAccounts { get; set; }

    /// <summary>
    /// The client has asked what its player owns. Before that it doesn't know who it is, and nothing that others say would reach anybody.
    /// </summary>
    public bool IsListening { get; set; }

    public ToldLines Told { get; } = new();

    /// <summary>The notices of the server that the client has been sent.</summary>
    public string Notices { get; set; } = "";

    /// <summary>Reads requests until the connection ends.</summary>
    public async Task Run(Func<Connection, CSMessage, Task> answer)
    {
        var writing = Write();
        try
        {
            socket.NoDelay = true;
            socket.Blocking = false;
            await Read(answer);
        }
        catch (Exception error) when (error is SocketException or ObjectDisposedException or OperationCanceledException)
        {
            // The client is gone.
        }
        finally
        {
            Abort();
        }

        await writing;
    }

    /// <summary>
    /// Waits until all that has arrived is answered. A game that ends says what the player did last, and nobody may take its place
    /// before that is heard.
    /// </summary>
    public async Task HearOut(TimeSpan patience)
    {
        var (watch, heard) = (Stopwatch.StartNew(), _answered);
        for (var words = 0; HasMore() && watch.Elapsed < patience && words < MostLastWords;)
        {
            await Task.Delay(1).ConfigureAwait(false);
            if (_answered is var now && now != heard)
            {
                (words, heard) = (words + now - heard, now);
                watch.Restart();
            }
        }
    }

    /// <summary>Sends what was held. It waits as one for a slow client, however much it is.</summary>
    public void LetGo()
    {
        if (_held.Count > 0)
        {
            SendFrames([.. _held.SelectMany(frame => frame)]);
            _held.Clear();
        }
    }

    /// <summary>Never sends what was held. Lines that others have written may be among it, so they are said once more.</summary>
    public void Forget()
    {
        _held.Clear();
        Told.Clear();
    }

    /// <summary>Sends a message as soon as the client takes it.</summary>
    /// <exception cref="ArgumentOutOfRangeException">The message is too long for a frame.</exception>
    public void Send(SCMessage message)
    {
        var frame = MessageCodec.ToFrame(message);
        if (Outbox is { IsHeld: true } outbox)
        {
            if (_held.Count == 0)
            {
                outbox.Add(this);
            }

            _held.Add(frame);
        }
        else
        {
            SendFrames(frame);
        }
    }

    /// <summary>Has the client say why something wasn't done.</summary>
    public void Refuse(ErrorCode reason) => Send(new() { iCmd = GAMECMD.CMD_ERROR_MSG, scErrorMsg = new() { iErrorCode = reason } });

    /// <summary>Ends the connection once everything was sent.</summary>
    public void Close()
    {
        _isClosed = true;
        _outgoing.Writer.TryComplete();
    }

    /// <summary>Ends the connection at once.</summary>
    public void Abort()
    {
        _hasEnded = _isClosed = true;
        _outgoing.Writer.TryComplete();
        socket.Dispose();
    }

    /// <summary>Sends what is in frames already, past everything that is held.</summary>
    public void SendFrames(byte[] frames)
    {
        // However long an answer is, it isn't too much by itself.
        var waiting = Interlocked.Add(ref _waiting, frames.Length) - frames.Length;
        if (waiting == 0)
        {
            Volatile.Write(ref _taken, Environment.TickCount64);
        }

        var isStill = Environment.TickCount64 - Volatile.Read(ref _taken) > LongestStandstill;
        if (waiting > MostWaiting || (waiting > ManyWaiting && isStill) || !_outgoing.Writer.TryWrite(frames))
        {
            Abort();
        }
    }

    private bool HasMore()
    {
        try
        {
            // In this order: what is taken from the socket is being answered before.
            return socket.Available > 0 || _isAnswering;
        }
        catch (Exception error) when (error is SocketException or ObjectDisposedException)
        {
            return false;
        }
    }

    private async Task Read(Func<Connection, CSMessage, Task> answer)
    {
        var chunk = new byte[8192];
        var body = new byte[Frame.MaxBodySize];
        var received = new CircleQueue(Frame.MaxSize + chunk.Length + 1);
        while (await Receive() is > 0 and var count)
        {
            received.PushData(chunk, 0, count);
            Frame.Cut cut;
            while ((cut = Frame.TakeBody(received, body, out var size)) == Frame.Cut.Whole)
            {
                if (Decode(new(body, 0, size)) is not { } request)
                {
                    cut = Frame.Cut.Broken;
                    break;
                }

                while (Volatile.Read(ref _waiting) > ManyWaiting && !_isClosed)
                {
                    await Task.Delay(MomentOfWaiting);
                }

                // After the last word to a client it isn't heard any more.
                if (!_isClosed)
                {
                    await answer(this, request);
                    _answered++;
                }
            }

            if (cut == Frame.Cut.Broken)
            {
                log("A client sent what is no message; its connection ends");
                return;
            }
        }

        async Task<int> Receive()
        {
            while (true)
            {
                _isAnswering = false;
                await WaitForWords();
                _isAnswering = true;
                var count = socket.Receive(chunk, SocketFlags.None, out var error);
                if (error != SocketError.WouldBlock)
                {
                    return error == SocketError.Success ? count : throw new SocketException((int)error);
                }
            }
        }
    }

    /// <summary>Takes nothing yet. It can end without anything there, when the system tells late of what was read already.</summary>
    private async Task WaitForWords()
    {
        for (var isAgain = false; ; isAgain = true)
        {
            using var silence = new CancellationTokenSource(Patience);
            try
            {
                await socket.ReceiveAsync(Memory<byte>.Empty, silence.Token);
                return;
            }
            catch (OperationCanceledException) when (!isAgain)
            {
                // This computer may have slept.
            }
        }
    }

    private static CSMessage? Decode(ArraySegment<byte> body)
    {
        try
        {
            var message = MessageCodec.Read<CSMessage>(body);
            return Enum.IsDefined(message.iCmd) ? message : null;
        }
        catch (Exception)
        {
            // The serializer throws whatever the bytes lead it to.
            return null;
        }
    }

    private async Task Write()
    {
        try
        {
            await foreach (var frame in _outgoing.Reader.ReadAllAsync())
            {
                for (var sent = 0; sent < frame.Length;)
                {
                    sent += await socket.SendAsync(frame.AsMemory(sent));
                    Volatile.Write(ref _taken, Environment.TickCount64);
                }

                Interlocked.Add(ref _waiting, -frame.Length);
            }

            socket.Shutdown(SocketShutdown.Both);
        }
        catch (Exception error) when (error is SocketException or ObjectDisposedException)
        {
            // The client is gone. What it said last counts all the same, though nobody hears the answers.
            await foreach (var _ in _outgoing.Reader.ReadAllAsync())
            {
            }
        }
    }
}
