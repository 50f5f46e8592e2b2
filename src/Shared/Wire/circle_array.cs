namespace Pimm.Shared.Wire;

/// <summary>A ring of references with access by index. One slot always stays free.</summary>
public sealed class circle_array<T>(int size)
    where T : class
{
    private readonly int mCap = size;
    private readonly T?[] mData = new T?[size];
    private int mRead;
    private int mWrite;

    public int datasize() => mWrite >= mRead ? mWrite - mRead : mWrite + mCap - mRead;

    public int freesize() => mCap - 1 - datasize();

    public T? get(int i) => i < 0 || i >= datasize() ? null : mData[(mRead + i) % mCap];

    /// <summary>Stores a value at any place the ring can hold; the slots it skips keep what they held.</summary>
    public void set(int i, T? value)
    {
        if (i < 0 || i >= mCap - 1)
        {
            return;
        }

        var grows = i >= datasize();
        var slot = (mRead + i) % mCap;
        mData[slot] = value;
        if (grows)
        {
            mWrite = (slot + 1) % mCap;
        }
    }

    /// <returns>The slot used, or -1 when the ring is full.</returns>
    public int push(T value)
    {
        if (freesize() == 0)
        {
            return -1;
        }

        var slot = mWrite;
        mData[slot] = value;
        mWrite = (mWrite + 1) % mCap;
        return slot;
    }

    public T? pop()
    {
        if (datasize() == 0)
        {
            return null;
        }

        var value = mData[mRead];
        mData[mRead] = null;
        mRead = (mRead + 1) % mCap;
        return value;
    }
}
