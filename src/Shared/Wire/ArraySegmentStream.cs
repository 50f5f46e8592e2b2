namespace Pimm.Shared.Wire;

/// <summary>
/// The first part of a buffer as a stream. Unlike a memory stream it leaves the bytes alone when its length is set, so
/// one stream reads every frame that is put into the same buffer.
/// </summary>
public sealed class ArraySegmentStream(byte[] buffer) : Stream
{
    private int position;
    private int length = buffer.Length;

    public override bool CanRead => true;

    public override bool CanSeek => true;

    public override bool CanWrite => true;

    public override long Length => length;

    public override long Position
    {
        get => position;
        set => position = (int)value;
    }

    public override int Read(byte[] array, int offset, int count) => Read(array.AsSpan(offset, count));

    public override int Read(Span<byte> target)
    {
        var count = Math.Clamp(length - position, 0, target.Length);
        buffer.AsSpan(position, count).CopyTo(target);
        position += count;
        return count;
    }

    public override void Write(byte[] array, int offset, int count) => Write(array.AsSpan(offset, count));

    public override void Write(ReadOnlySpan<byte> source)
    {
        source.CopyTo(buffer.AsSpan(position));
        position += source.Length;
        length = Math.Max(length, position);
    }

    public override long Seek(long offset, SeekOrigin from) => position = from switch
    {
        SeekOrigin.Begin => (int)offset,
        SeekOrigin.Current => position + (int)offset,
        SeekOrigin.End => length + (int)offset,
        _ => position,
    };

    public override void SetLength(long value)
    {
        length = (int)value;
        position = Math.Min(position, length);
    }

    public override void Flush()
    {
    }
}
