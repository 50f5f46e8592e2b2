using Pimm.Engine.Ui;
using Pimm.Game.Config;
using Pimm.Game.Languages;
using Pimm.Game.Player;
using Pimm.Game.Screens.Shared;
using Pimm.Game.Ui;

namespace Pimm.Game.Screens.Shops;

/// <summary>The season token: how long it lasts, its gift of the day for who has it, and its price for everybody else.</summary>
public sealed class PimmStoreToken : Component
{
    private const int NotActive = 1675, Active = 1676, Lasts = 93428;
    public Label? mLabelName;

    /// <summary>Until the season ends, and the token with it.</summary>
    public Label? mLabelTime;
    public Label? mLabelTokenState;
    public RewardRow? mRewards;

    /// <summary>For who doesn't have it.</summary>
    public SceneObject? mUnToken;
    public PriceTag? mPrice;

    /// <summary>For who has it.</summary>
    public SceneObject? mToken;
    public SceneObject? mRewardBtn;
    public SceneObject? mLabelRewardGet;

    public void SetDisplay()
    {
        if (Own.Info is not { } profile)
        {
            Log.Warning("playInfoData is null");
            return;
        }

        var texts = LocManager.GetInstance();
        var isToken = SeasonToken.IsOwned;
        mLabelName.IfExists()?.Text = texts.GetText(ShopFactory.GetInstance().GetShopItem(KnownNumbers.SeasonToken)?.mNameLocID ?? 0);
        mLabelTime.IfExists()?.Text = texts.Format(Lasts, GameTool.GetInstance().GetDscTimeLeft(profile.mSeasonFinishLeftTime));
        mLabelTokenState.IfExists()?.Text = texts.GetText(isToken ? Active : NotActive);
        mLabelTokenState.IfExists()?.Color = isToken ? GameTool.Gained : GameTool.Missing;
        mRewards.IfExists()?.SetDisPlay(ShopFactory.GetInstance().GetShopItem(KnownNumbers.TokenGift)?.mGiftDisplay ?? "");
        mPrice.IfExists()?.SetDisplay(Purchases.PriceOf(KnownNumbers.SeasonToken));
        mUnToken.IfExists()?.Active = !isToken;
        mToken.IfExists()?.Active = isToken;
        mRewardBtn.IfExists()?.Active = SeasonToken.HasGift;
        mLabelRewardGet.IfExists()?.Active = !SeasonToken.HasGift;
    }

    public void OnBuyClick() => SeasonToken.Offer();

    public void OnReward() => Own.Shop?.SendBuyShopItemRequest(KnownNumbers.TokenGift, onEnd: Purchases.Welcome);
}
