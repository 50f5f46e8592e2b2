namespace Pimm.Shared.Wire;

/// <summary>
/// A byte ring of fixed capacity. A block that doesn't fit is refused whole. One byte always stays free, so that equal
/// positions mean empty. It takes no lock.
/// </summary>
/// <param name="size">The capacity in bytes.</param>
/// <param name="logError">Hears why a call was refused.</param>
public sealed class CircleQueue(int size, Action<string>? logError = null)
{
    private readonly byte[] mDataArray = new byte[size];
    private int mReadPos;
    private int mWritePos;

    public bool PushData(byte[] data, int iOffset, int iSize)
    {
        if (iSize < 0 || iOffset < 0 || iOffset > data.Length - iSize)
        {
            logError?.Invoke($"Invalid Size|{iSize}");
            return false;
        }

        if (iSize >= GetFreeSize())
        {
            logError?.Invoke($"Push Fail|{iSize}");
            return false;
        }

        var first = Math.Min(iSize, mDataArray.Length - mWritePos);
        Buffer.BlockCopy(data, iOffset, mDataArray, mWritePos, first);
        Buffer.BlockCopy(data, iOffset + first, mDataArray, 0, iSize - first);
        mWritePos = (mWritePos + iSize) % mDataArray.Length;
        return true;
    }

    /// <summary>Copies the oldest bytes without removing them.</summary>
    /// <param name="data">Null only asks how many bytes there are.</param>
    /// <param name="iOffset">Where in <paramref name="data"/> they go.</param>
    /// <param name="iSize">The number wanted; comes back as the number there was.</param>
    public bool PeekData(byte[]? data, int iOffset, ref int iSize)
    {
        if (iSize < 0)
        {
            logError?.Invoke($"Invalid Size|{iSize}");
            return false;
        }

        iSize = Math.Min(iSize, GetDataSize());
        if (data != null)
        {
            var first = Math.Min(iSize, mDataArray.Length - mReadPos);
            Buffer.BlockCopy(mDataArray, mReadPos, data, iOffset, first);
            Buffer.BlockCopy(mDataArray, 0, data, iOffset + first, iSize - first);
        }

        return true;
    }

    /// <summary>As <see cref="PeekData"/>, and removes the bytes. Without <paramref name="data"/> they are dropped.</summary>
    public bool PopData(byte[]? data, int iOffset, ref int iSize)
    {
        if (!PeekData(data, iOffset, ref iSize))
        {
            return false;
        }

        mReadPos = (mReadPos + iSize) % mDataArray.Length;
        return true;
    }

    public int GetFreeSize() => mReadPos > mWritePos ? mReadPos - mWritePos : mReadPos - mWritePos + mDataArray.Length;

    public int GetDataSize() => mDataArray.Length - GetFreeSize();

    public int GetSpace() => mDataArray.Length;

    /// <summary>The storage itself, so that a socket can send from it without a copy.</summary>
    public byte[] GetBuffer() => mDataArray;

    public int GetReadPos() => mReadPos;

    public int GetWritePos() => mWritePos;

    public void Clear() => mReadPos = mWritePos = 0;
}
