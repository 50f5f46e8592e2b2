namespace Pimm.Shared.Wire;

/// <summary>A ring of records that are copied in and out. What doesn't fit is dropped.</summary>
public sealed class CommonQueue<T>(int iSize)
    where T : struct
{
    private readonly T[] mDataArray = new T[iSize];
    private int mRead;
    private int mWrite;

    public void Reset() => mRead = mWrite = 0;

    public int GetDataSize() => mWrite >= mRead ? mWrite - mRead : mWrite + mDataArray.Length - mRead;

    public int GetFreeSize() => mDataArray.Length - 1 - GetDataSize();

    public bool Get(int iIndex, out T item)
    {
        var found = iIndex >= 0 && iIndex < GetDataSize();
        item = found ? mDataArray[(mRead + iIndex) % mDataArray.Length] : default;
        return found;
    }

    public void Add(in T item)
    {
        if (GetFreeSize() > 0)
        {
            mDataArray[mWrite] = item;
            mWrite = (mWrite + 1) % mDataArray.Length;
        }
    }

    public bool Pop(out T item)
    {
        if (!Get(0, out item))
        {
            return false;
        }

        mRead = (mRead + 1) % mDataArray.Length;
        return true;
    }
}
