using Pimm.Core;
using Pimm.Game.Actors;
using Pimm.Shared.Protocol;

namespace Pimm.Game.Battle;

/// <summary>The points of a battle that a side can take and hold.</summary>
public sealed class HoldPoints
{
    private static readonly Static<HoldPoints> Current = new(() => new HoldPoints());

    private readonly List<StandInfo> mStandInfo = [];
    private readonly List<SceneFortress> mStandPosList = [];

    public static HoldPoints Now => Current.Value;

    /// <summary>Begins anew with the points of the map that has been loaded.</summary>
    public void Find()
    {
        ResetStandInfo();
        mStandPosList.Clear();
        mStandPosList.AddRange(World.FindAll<SceneFortress>());
    }

    /// <summary>Shows the points of this game as they are when the player comes. Other games on the same map are about other things.</summary>
    public void Show(List<FortressState> points)
    {
        foreach (var point in mStandPosList.FindAll(point => !points.Exists(state => state.iFortressID == point.ID)))
        {
            mStandPosList.Remove(point);
            point.Object.Destroy();
        }

        foreach (var state in points.FindAll(state => state.bHolded))
        {
            FinishFortress(state.iFortressID, (int)state.iHoldSide);
        }
    }

    /// <summary>Shows that a side is taking a point.</summary>
    public void PlayFortress(int iFortressID, RoomSide? side)
    {
        if (side is { } taker)
        {
            Point(iFortressID)?.Play((int)taker);
        }
    }

    /// <summary>The side holds the point from now on. The map may still be on its way, and shows what is noted here.</summary>
    public void FinishFortress(int iFortressID, int side)
    {
        if (CurrentGame.Now.mFortressList.Find(state => state.iFortressID == iFortressID) is { } state)
        {
            (state.bHolded, state.iHoldSide) = (true, (RoomSide)side);
        }

        SetStandInfo(iFortressID, side, true);
        Point(iFortressID)?.Finish(side);
    }

    /// <summary>Whoever was taking the point has left it.</summary>
    public void CancelFortress(int iFortressID) => Point(iFortressID)?.Cancel();

    /// <summary>Nobody holds the point any more.</summary>
    public void ResetFortress(int iFortressID, int side)
    {
        SetStandInfo(iFortressID, side, false);
        Point(iFortressID)?.Reset();
    }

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

    private SceneFortress? Point(int id) => mStandPosList.Find(point => point.ID == id && point.Exists());
}
