using Pimm.Shared.Wire;

namespace Pimm.Shared.Protocol;

/// <summary>Turns messages into their bytes and back.</summary>
public static class MessageCodec
{
    public static void Write<T>(Stream destination, T message) => MessageModel.Instance.Serialize(destination, message);

    public static byte[] ToBytes<T>(T message)
    {
        using var bytes = new MemoryStream();
        Write(bytes, message);
        return bytes.ToArray();
    }

    /// <summary>A whole frame, as it goes over the line.</summary>
    /// <exception cref="ArgumentOutOfRangeException">The message is too long for one.</exception>
    public static byte[] ToFrame<T>(T message)
    {
        using var bytes = new MemoryStream();
        bytes.Write(stackalloc byte[Frame.HeaderSize]);
        Write(bytes, message);
        var frame = bytes.ToArray();
        Frame.WriteHeader(frame, frame.Length - Frame.HeaderSize);
        return frame;
    }

    /// <summary>Throws when the bytes are no such message.</summary>
    public static T Read<T>(ArraySegment<byte> source)
    {
        // From such a stream the library reads in place, and takes no more memory than there are bytes. From a span, ten bytes that
        // claim to hold a long text would make it ask for a gigabyte.
        using var stream = new MemoryStream(source.Array ?? [], source.Offset, source.Count, writable: false, publiclyVisible: true);
        return MessageModel.Instance.Deserialize<T>(stream);
    }

    /// <summary>
    /// Gets to know the envelopes and the largest bodies. That takes 0.2 s, which the first message would cost otherwise: run it on a pool
    /// thread at the start.
    /// </summary>
    public static void WarmUp()
    {
        Pass(new CSMessage());
        Pass(new SCMessage
        {
            scQueryAssets = new() { assets = new() { szTankList = { new() }, szItemList = { new() } } },
            scSegment = new() { segmentInfo = new() },
            scFastJoinGame = new() { playerInfo = new(), otherPlayerList = { new() }, szNpcList = { new() } },
        });

        static void Pass<T>(T message) => Read<T>(ToBytes(message));
    }
}
