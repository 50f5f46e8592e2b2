namespace Pimm.Shared.Protocol;

/// <summary>Turns messages into their bytes and back.</summary>
public static class MessageCodec
{
    public static void Write<T>(Stream destination, T message) => MessageModel.Instance.Serialize(destination, message);

    /// <summary>Reads to the end of the stream. Throws when the bytes are no such message.</summary>
    public static T Read<T>(Stream source) => MessageModel.Instance.Deserialize<T>(source);

    /// <inheritdoc cref="Read{T}(Stream)"/>
    public static T Read<T>(ReadOnlySpan<byte> source) => MessageModel.Instance.Deserialize<T>(source);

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
            bytes.Position = 0;
            Read<T>(bytes);
        }
    }
}
