using Pimm.Engine.Ui;
using Pimm.Game.Config;
using Pimm.Game.Languages;
using Pimm.Game.Player;
using Pimm.Game.Screens.Shared;
using Pimm.Shared.Protocol;

namespace Pimm.Game.Screens.Tasks;

/// <summary>Something that is sold only during the feast.</summary>
public sealed class ChristmasItem : Component
{
    public Label? mLabelName;
    public RewardRow? mTextureInfo;
    public Button? mBtnObj;
    public PriceTag? mLabelPrice;

    /// <summary>How many of those that one can have the player has.</summary>
    public Label? mLabelNum;
    public SceneObject? mGetRewardObj;

    private int mShopId;

    [NotAValue]
    public Action? Bought { get; set; }

    public void SetDisplay(Rows.ShopItem shopItem)
    {
        mShopId = shopItem.mID;
        var price = Purchases.PriceOf(mShopId);
        Object.Active = price is not null;
        if (price is null)
        {
            Log.Warning($"Offer {mShopId} has no price");
            return;
        }

        var bought = Own.Info?.CountBought(mShopId) ?? 0;
        var limit = shopItem.mbBuy == 0 ? 1 : shopItem.mBuyCount;
        var isSold = limit > 0 && bought >= limit;
        var goods = shopItem.mGiftDisplay.Length > 0 ? shopItem.mGiftDisplay : $"{(int)KindOf(shopItem)}#{shopItem.mItemID}#{shopItem.mCount}";
        mTextureInfo.IfExists()?.SetDisPlay(goods);
        mLabelName.IfExists()?.Text = shopItem.mNameLocID > 0 ? LocManager.GetInstance().GetText(shopItem.mNameLocID)
            : ItemFactory.GetInstance().CSVStringToShopItemList(goods) is [var good, ..] ? DraskBagItemScript.Describe(good).Text.Split('\n')[0]
            : "";
        mLabelNum.IfExists()?.Text = limit > 1 ? $"{bought}/{limit}" : "";
        mLabelPrice.IfExists()?.SetDisplay(isSold ? null : price);
        mGetRewardObj.IfExists()?.Active = isSold;
        mBtnObj.IfExists()?.Usable = !isSold;
    }

    public void OnBuyClick() => Purchases.Buy(mShopId, purchase =>
    {
        Purchases.Welcome(purchase);
        if (purchase is not null && this.Exists())
        {
            Bought?.Invoke();
        }
    });

    private static enAwardType KindOf(Rows.ShopItem shopItem) => (enShopItemType)shopItem.mItemType switch
    {
        enShopItemType.enShopItemType_Tank => enAwardType.enAwardType_Tank,
        enShopItemType.enShopItemType_Element => enAwardType.enAwardType_Element,
        _ => enAwardType.enAwardType_Item,
    };
}
