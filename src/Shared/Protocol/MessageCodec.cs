namespace Pimm.Shared.Protocol;

/// <summary>Turns messages into their bytes and back.</summary>
public static class MessageCodec
{
    public static void Write<T>(Stream destination, T message) => MessageModel.Instance.Serialize(destination, message);

    /// <summary>Reads to the end of the stream. Throws when the bytes are no such message.</summary>
    public static T Read<T>(Stream source) => MessageModel.Instance.Deserialize<T>(source);

    /// <inheritdoc cref="Read{T}(Stream)"/>
    public static T Read<T>(ReadOnlySpan<byte> source) => MessageModel.Instance.Deserialize<T>(source);

    /// <summary>Makes the serializer know both envelopes, which takes a moment: to be run on a pool thread at the start.</summary>
    public static void WarmUp()
    {
        var stream = new MemoryStream();
        Write(stream, new CSMessage());
        Read<CSMessage>(stream.ToArray());
        stream.SetLength(0);
        Write(stream, new SCMessage());
        Read<SCMessage>(stream.ToArray());
    }
}
