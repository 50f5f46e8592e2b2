using Pimm.Game.Screens.Shared;
using Pimm.Game.Ui;
using Pimm.Shared.Protocol;

namespace Pimm.Game.Screens.Rankings;

/// <summary>The end of a season: how high the player stood, where the new one begins, and what the old one has brought.</summary>
public sealed class UISeasonSettlement : Component
{
    /// <summary>Where the new season begins.</summary>
    public DraskSeasonLevelScript? mSeasonLevel;
    public DraskSeasonLevelScript? mLastSeasonLevel;
    public RewardRow? mRewards;

    public void Open(CMD_SEASON_FINISH_SC data)
    {
        mSeasonLevel.IfExists()?.SetDisplay(data.iCup, false, 1);
        mLastSeasonLevel.IfExists()?.SetDisplay(data.iCupBeforeSeason, false, 1);
        mRewards.IfExists()?.SetDisPlay(data.awardList);
    }

    public void OnCloseClick() => UISeasonSettlementSgl.PopHidden();
}

[Screen("SeasonReward", enFuncName.enFuncName_SeasonSettlement)]
public sealed class UISeasonSettlementSgl : ScreenSgl<UISeasonSettlementSgl, UISeasonSettlement>
{
    public void Open(CMD_SEASON_FINISH_SC data) => Show()?.Open(data);
}
