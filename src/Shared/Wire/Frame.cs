using System.Buffers.Binary;

namespace Pimm.Shared.Wire;

/// <summary>
/// The frames of the TCP stream, the same in both directions: a signed big-endian length of two bytes that counts itself,
/// then the body. The body is an envelope or, only from the server, <see cref="RecordMarker"/> and a binary battle record.
/// </summary>
public static class Frame
{
    public const int HeaderSize = sizeof(short);

    public const int MaxSize = short.MaxValue;

    public const int MaxBodySize = MaxSize - HeaderSize;

    /// <summary>No envelope can begin with it: its first byte is always the tag of the command.</summary>
    public const uint RecordMarker = uint.MaxValue;

    public enum Cut
    {
        /// <summary>The rest of the frame has yet to arrive.</summary>
        Incomplete,

        Whole,

        /// <summary>No frame has such a length. Where the next one begins can't be known: end the connection.</summary>
        Broken,
    }

    /// <summary>Writes the length in front of a body that stands behind the first <see cref="HeaderSize"/> bytes.</summary>
    public static void WriteHeader(Span<byte> frame, int bodySize)
    {
        ArgumentOutOfRangeException.ThrowIfNegative(bodySize);
        ArgumentOutOfRangeException.ThrowIfGreaterThan(bodySize, MaxBodySize);
        BinaryPrimitives.WriteInt16BigEndian(frame, (short)(bodySize + HeaderSize));
    }

    /// <summary>Takes the next frame's body out of the received bytes.</summary>
    /// <param name="received">The stream so far, without the frames already cut.</param>
    /// <param name="body">Receives the body; its content is also used otherwise. Needs <see cref="MaxBodySize"/> bytes.</param>
    /// <param name="bodySize">The size of the body, as the frame claims it.</param>
    public static Cut TakeBody(CircleQueue received, byte[] body, out int bodySize)
    {
        bodySize = 0;
        if (received.GetDataSize() <= HeaderSize)
        {
            return Cut.Incomplete;
        }

        var headerSize = HeaderSize;
        received.PeekData(body, 0, ref headerSize);
        var size = BinaryPrimitives.ReadInt16BigEndian(body);
        bodySize = size - HeaderSize;
        if (bodySize < 0)
        {
            return Cut.Broken;
        }

        if (received.GetDataSize() < size)
        {
            return Cut.Incomplete;
        }

        received.PopData(null, 0, ref headerSize);
        received.PopData(body, 0, ref bodySize);
        return Cut.Whole;
    }

    public static bool IsRecord(ReadOnlySpan<byte> body) =>
        BinaryPrimitives.TryReadUInt32LittleEndian(body, out var marker) && marker == RecordMarker;
}
