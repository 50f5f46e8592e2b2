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
    /// <summary>So many answers may wait for a client that doesn't read; then the connection ends.</summary>
    private const int MaxWaiting = 1000;

    private readonly Channel<byte[]> mOutgoing = Channel.CreateBounded<byte[]>(MaxWaiting);

    /// <summary>The account that logged in here; empty before.</summary>
    public string AccountId { get; set; } = "";

    /// <summary>Reads requests until the connection ends.</summary>
    public async Task Run(Func<Connection, CSMessage, Task> answer)
    {
        socket.NoDelay = true;
        // Finds out about clients that went away without a word.
        socket.SetSocketOption(SocketOptionLevel.Socket, SocketOptionName.KeepAlive, true);
        var writing = Write();
        try
        {
            await Read(answer);
        }
        catch (Exception error) when (error is SocketException or ObjectDisposedException)
        {
            // The client is gone.
        }
        Abort();
        await writing;
    }

    /// <summary>Sends a message as soon as the client takes it.</summary>
    /// <exception cref="ArgumentOutOfRangeException">The message is too long for a frame.</exception>
    public void Send(SCMessage message)
    {
        using var frame = new MemoryStream();
        frame.SetLength(Frame.HeaderSize);
        frame.Position = Frame.HeaderSize;
        MessageCodec.Write(frame, message);
        var bytes = frame.ToArray();
        Frame.WriteHeader(bytes, bytes.Length - Frame.HeaderSize);
        if (!mOutgoing.Writer.TryWrite(bytes))
        {
            Abort();
        }
    }

    /// <summary>Ends the connection once everything was sent.</summary>
    public void Close()
    {
        mOutgoing.Writer.TryComplete();
    }

    /// <summary>Ends the connection at once.</summary>
    public void Abort()
    {
        mOutgoing.Writer.TryComplete();
        socket.Dispose();
    }

    private async Task Read(Func<Connection, CSMessage, Task> answer)
    {
        var chunk = new byte[8192];
        var body = new byte[Frame.MaxBodySize];
        var received = new CircleQueue(Frame.MaxSize + chunk.Length + 1);
        while (await socket.ReceiveAsync(chunk) is > 0 and var count)
        {
            received.PushData(chunk, 0, count);
            Frame.Cut cut;
            while ((cut = Frame.TakeBody(received, body, out var size)) == Frame.Cut.Whole)
            {
                if (Decode(body.AsSpan(0, size)) is not { } request)
                {
                    cut = Frame.Cut.Broken;
                    break;
                }
                await answer(this, request);
            }
            if (cut == Frame.Cut.Broken)
            {
                log("A client sent what is no message; its connection ends");
                return;
            }
        }
    }

    private static CSMessage? Decode(ReadOnlySpan<byte> body)
    {
        try
        {
            var message = MessageCodec.Read<CSMessage>(body);
            return Enum.IsDefined(message.iCmd) ? message : null;
        }
        catch (Exception error) when (error is not OutOfMemoryException)
        {
            // The serializer throws whatever the bytes lead it to.
            return null;
        }
    }

    private async Task Write()
    {
        try
        {
            await foreach (var frame in mOutgoing.Reader.ReadAllAsync())
            {
                for (var sent = 0; sent < frame.Length;)
                {
                    sent += await socket.SendAsync(frame.AsMemory(sent));
                }
            }
            socket.Shutdown(SocketShutdown.Both);
        }
        catch (Exception error) when (error is SocketException or ObjectDisposedException)
        {
            // The client is gone; so does the reading end.
        }
    }
}
