namespace Pimm.Shared.Protocol;

/// <summary>Turns messages into their bytes and back.</summary>
public static class MessageCodec
{
    public static void Write<T>(Stream destination, T message) => MessageModel.Instance.Serialize(destination, message);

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

        static void Pass<T>(T message)
        {
            using var bytes = new MemoryStream();
            Write(bytes, message);
            Read<T>(bytes.ToArray());
        }
    }
}
