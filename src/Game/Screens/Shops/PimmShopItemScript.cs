using Pimm.Engine.Ui;
using Pimm.Game.Config;
using Pimm.Game.Languages;
using Pimm.Game.Player;
using Pimm.Game.Screens.Shared;
using Pimm.Game.Ui;
using Pimm.Shared.Protocol;

namespace Pimm.Game.Screens.Shops;

/// <summary>A good of the day with its price, or with the word that it was sold.</summary>
public sealed class PimmShopItemScript : Component
{
    public SceneObject? mGoodObj;
    public Template? mBagItemPrefab;
    public Label? mLabelName;
    public SceneObject? mCostObj;
    public Sprite? mSpriteCurrency;
    public Label? mLabelCost;
    public Label? mLabelHasSale;

    public int mShopID { get; private set; }

    [NotAValue]
    public Action<PimmShopItemScript>? Clicked { get; set; }

    /// <inheritdoc cref="ShopFactory.PriceOf"/>
    public static (Rows.ItemItem Currency, int Count)? PriceOf(int shop) => ShopFactory.GetInstance().PriceOf(shop);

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
        mCostObj.IfExists()?.Active = !isHasSale;
        mLabelHasSale.IfExists()?.Object.Active = isHasSale;
        mLabelHasSale.IfExists()?.Text = LocManager.GetInstance().GetText(enLanguage.KEY_STR_1911);
        Object.Get<Button>()?.Usable = !isHasSale;
        if (PriceOf(shop) is { } price)
        {
            mSpriteCurrency.IfExists()?.Image = price.Currency.mSmallArtID;
            mLabelCost.IfExists()?.Text = GameTool.Grouped(price.Count);
        }
    }

    public void OnShopDesClick() => Clicked?.Invoke(this);
}
