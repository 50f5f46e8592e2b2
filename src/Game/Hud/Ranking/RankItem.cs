using Pimm.Shared.Protocol;

namespace Pimm.Game.Hud;

/// <summary>A player in the ranking of a battle.</summary>
public sealed class RankItem
{
    public int mHandleID { get; set; }

    /// <summary>From 1. The panel counts.</summary>
    public int mRankIndex { get; set; }

    public string mRankName { get; set; } = "";

    public int mRankKill { get; set; }

    public int mRankCaptures { get; set; }

    public int mDeathCount { get; set; }

    public int mColorIndex { get; set; }

    public int mMaxKill { get; set; }

    public AccountSegment? mOrgSegment { get; set; }

    public int mGameResuleStatus { get; set; }

    public int mBlueScore { get; set; }

    public int mRedScore { get; set; }

    public int mGetGold { get; set; }

    public int mExternGold { get; set; }

    public int mIntegral { get; set; }

    /// <summary>Nuts.</summary>
    public int mPickUps { get; set; }
}
