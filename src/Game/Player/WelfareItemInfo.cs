using Pimm.Game.Config;
using Pimm.Game.Languages;
using Pimm.Shared.Protocol;

namespace Pimm.Game.Player;

/// <summary>A free reward: for logging in, or for something else such as an advert.</summary>
public sealed class WelfareItemInfo
{
    /// <param name="subTab">0 for logins, 1 for all else.</param>
    public WelfareItemInfo(ClientActivityInfo activity, int subTab)
    {
        mActiveID = activity.iID;
        mState = (enActivityState)activity.iState;
        iCDTime = activity.iCDTime;
        mSubTab = subTab;
        if (WelfareFactory.GetInstance().GetActivityItem(mActiveID) is not { } row)
        {
            return;
        }

        mDes = LocManager.GetInstance().GetText(row.mActivityDesLocID) ?? "";
        mType = row.mGiveType;
        (mID, mCnt) = mType switch
        {
            0 => (row.mItemID, row.mItemCnt),
            1 => (row.mTankID, 0),
            2 => (0, row.mGold),
            3 => (0, row.mDiamond),
            _ => (0, 0),
        };
        if (mType is >= 0 and <= 3)
        {
            mIconShow = row.mUIIcon;
            mName = LocManager.GetInstance().GetText(row.mUIName) ?? "";
        }
    }

    public int mActiveID { get; }

    public enActivityState mState { get; }

    /// <summary>Seconds until it can be had again.</summary>
    public int iCDTime { get; }

    public int mSubTab { get; }

    /// <summary>What it gives: 0 an item, 1 a hero, 2 gold, 3 diamonds.</summary>
    public int mType { get; }

    /// <summary>The item or the hero.</summary>
    public int mID { get; }

    public int mCnt { get; }

    /// <summary>What it gives, as other rewards say it.</summary>
    public AwardUnit Gain => mType switch
    {
        0 => new() { iType = enAwardType.enAwardType_Item, iId = mID, iVal = mCnt },
        1 => new() { iType = enAwardType.enAwardType_Tank, iId = mID, iVal = 1 },
        2 => new() { iType = enAwardType.enAwardType_Prop, iId = (int)enPropId.enPropId_Gold, iVal = mCnt },
        _ => new() { iType = enAwardType.enAwardType_Prop, iId = (int)enPropId.enPropId_Diamond, iVal = mCnt },
    };

    public string mDes { get; } = "";

    public string mIconShow { get; } = "";

    public string mName { get; } = "";
}
