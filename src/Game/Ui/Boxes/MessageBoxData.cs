using Pimm.Game.Config;

namespace Pimm.Game.Ui;

/// <summary>What a message box shows. Callers fill in what their kind of box needs.</summary>
public sealed class MessageBoxData
{
    public enMessageBoxType mMessageBoxType { get; set; }

    public enMessageBoxShowType mMessageBoxShowType { get; set; }

    public string? mTitle { get; set; }

    public string? mContent { get; set; }

    public string? mLeftBtnDes { get; set; }

    public string? mMidBtnDes { get; set; }

    /// <summary>Also on the button with a price.</summary>
    public string? mRightBtnDes { get; set; }

    /// <summary>The right button takes something away.</summary>
    public bool mIsLoss { get; set; }

    public bool mShowClose { get; set; } = true;

    /// <summary>Whether something has happened that makes the question void. It then answers itself with no.</summary>
    public Func<bool>? mIsVoid { get; set; }

    public int mDepth { get; set; }

    public string? mTipIcon { get; set; }

    /// <summary>The goods of a chest.</summary>
    public int mShopId { get; set; }

    /// <summary>What the button with a price costs, in diamonds.</summary>
    public int mCost { get; set; }

    public enMonetaryUnitType mEnMonetaryUnitType { get; set; } = enMonetaryUnitType.enMonetaryUnitType_Gold;

    /// <summary>An award string: what it costs.</summary>
    public string? strCostXml { get; set; }

    public string? mArenaContent { get; set; }

    public string? strInvitationDes { get; set; }

    public string? mTankTexture { get; set; }

    public string? mDes { get; set; }

    // The card of another player
    public string? mPlayerName { get; set; }

    public bool mIsMan { get; set; } = true;

    public int mHeadID { get; set; }

    /// <summary>The segment alone.</summary>
    public int mRank { get; set; }

    public int mRankStar { get; set; }

    /// <summary>The segment in a team.</summary>
    public int mDanID { get; set; }

    public int mRoomRule { get; set; }

    // Chests that open by themselves: seconds left, seconds in all, first wins
    public int mstrTime { get; set; }

    public int mTimeToOpen { get; set; }

    public int mFristWinToOpen { get; set; }
}
