using Pimm.Engine.Ui;
using Pimm.Game.Config;
using Pimm.Game.Languages;
using Pimm.Game.Player;
using Pimm.Game.Screens.Shared;
using Pimm.Game.Ui;

namespace Pimm.Game.Screens.Shops;

/// <summary>A gift with pieces of a violet hero. Which one depends on those that the player has.</summary>
public sealed class UIPuroleGiftScript : Component
{
    public Label? mLabelName;
    public UITextureInfo? mTextureIcon;
    public PriceTag? mLabelCost;

    private Rows.ShopItem? mShopItem;

    /// <returns>Whether there is a gift for this player.</returns>
    public bool PuroleGiftRefresh()
    {
        mShopItem = FindGift();
        var item = ItemFactory.GetInstance().GetItem(mShopItem?.mItemID ?? 0);
        Object.Active = item is not null;
        mLabelName.IfExists()?.Text = ItemFactory.NameOf(item);
        mTextureIcon.IfExists()?.SetDisplay(item?.mUIArtID);
        mLabelCost.IfExists()?.SetDisplay(Purchases.PriceOf(mShopItem?.mID ?? 0));
        return item is not null;
    }

    public void OnBuyGiftClick()
    {
        if (mShopItem is { } gift && Purchases.PriceOf(gift.mID) is { } price
            && CoinInfoPanelSgl.isEnoughItem(price.Currency, price.Count, isShowCoinInfo: true))
        {
            DraskBuyChipMessageSgl.GetInstance().Open(
                gift.mItemID, 0, gift.mID, LocManager.GetInstance().GetText(enLanguage.KEY_HERO_SHOP_BUYMESSAGE_TITLE), BoxType.PurpleBox);
        }
    }

    /// <summary>The last one that is for this player.</summary>
    private static Rows.ShopItem? FindGift()
    {
        var heroes = (Own.Heroes?.GetOwnedHeroes() ?? []).ConvertAll(hero => (hero.mTankID, hero.iCurQuilty));
        var profile = Own.Info;
        return ShopFactory.GetInstance().GetAllShopItemList()
            .FindLast(row => row.mHavdePurpleBox != 0 && VioletGifts.IsFor(row, heroes) && profile?.HasBought(row.mID) != true && IsForSale(row, profile));
    }

    /// <summary>Some are there only during the feast.</summary>
    private static bool IsForSale(Rows.ShopItem row, PlayInfoData? profile) => profile?.mBlackSmith?.iChristmasLeftTime > 0
        || !Cells.Ints(PlayerFactory.GetInstance().GetGlobalValue(enGlobal.KEY_CHIRSMAS_ITME3)).Contains(row.mID);
}
