namespace Pimm.Game.Battle;

/// <summary>The points of a battle that a side can take and hold.</summary>
public sealed class HoldPoints
{
    private static readonly Static<HoldPoints> Current = new(() => new HoldPoints());

    private readonly List<StandInfo> mStandInfo = [];

    public static HoldPoints Now => Current.Value;

    /// <summary>Notes who holds a point of the battle.</summary>
    public void SetStandInfo(int id, int iSide, bool bHold)
    {
        if (mStandInfo.Find(point => point.mID == id) is not { } info)
        {
            mStandInfo.Add(info = new StandInfo { mID = id });
        }

        (info.mSide, info.mHold) = (iSide, bHold);
    }

    /// <summary>The side that holds a point, or -1.</summary>
    public int GetStandInfoSide(int id) => mStandInfo.Find(point => point.mID == id) is { mHold: true } info ? info.mSide : -1;

    public List<StandInfo> GetStandInfo() => mStandInfo;

    public void ResetStandInfo() => mStandInfo.Clear();
}
