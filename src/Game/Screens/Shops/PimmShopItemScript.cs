using Pimm.Engine.Ui;
using Pimm.Game.Config;
using Pimm.Game.Languages;
using Pimm.Game.Player;
using Pimm.Game.Screens.Shared;
using Pimm.Shared.Protocol;

namespace Pimm.Game.Screens.Shops;

/// <summary>A good of the day with its price, or with the word that it was sold.</summary>
public sealed class PimmShopItemScript : Component
{
    private const int Sold = 1911;

    public SceneObject? mGoodObj;
    public Template? mBagItemPrefab;
    public Label? mLabelName;
    public PriceTag? mPrice;
    public Label? mLabelHasSale;

    public int mShopID { get; private set; }

    public static ShopItemInfo GoodOf(int shop)
    {
        var row = ShopFactory.GetInstance().GetShopItem(shop);
        return new()
        {
            mShopID = shop, mEnShopType = (enShopItemType)(row?.mItemType ?? 0), mID = row?.mItemID ?? 0, mOwnCount = row?.mCount ?? 0,
        };
    }

    /// <summary>Shows a thing in a place, instead of what was there.</summary>
    public static void Put(ShopItemInfo good, Template? cell, SceneObject? place)
    {
        if (place.Exists())
        {
            place.DestroyChildren();
            cell?.Create(place)?.Get<DraskBagItemScript>()?.SetDisPlay(good);
        }
    }

    public void SetDisplay(int shop, bool isHasSale)
    {
        mShopID = shop;
        Put(GoodOf(shop), mBagItemPrefab, mGoodObj);
        mLabelName.IfExists()?.Text = DraskBagItemScript.Describe(GoodOf(shop)).Text.Split('\n')[0];
        mPrice.IfExists()?.SetDisplay(isHasSale ? null : Purchases.PriceOf(shop));
        mLabelHasSale.IfExists()?.Object.Active = isHasSale;
        mLabelHasSale.IfExists()?.Text = LocManager.GetInstance().GetText(Sold);
        Object.Get<Button>()?.Usable = !isHasSale;
    }

    public void OnShopDesClick() => BagMessageBoxSgl.GetInstance().Offer(mShopID, Mark);

    private void Mark(EventArgs_Buy_ShopItem_Finish? purchase)
    {
        Purchases.Welcome(purchase);
        if (purchase is { } bought && this.Exists() && mShopID == bought.mShopID)
        {
            SetDisplay(mShopID, isHasSale: true);
        }
    }
}
