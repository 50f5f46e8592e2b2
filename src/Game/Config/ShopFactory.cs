using Pimm.Core;
using Pimm.Shared.Protocol;
using Pimm.Shared.Tables;

namespace Pimm.Game.Config;

/// <summary>What the shops sell.</summary>
public sealed class ShopFactory : ZqSingleton<ShopFactory>
{
    private readonly Table<Rows.ShopItem> mShopItemDic = new();
    private readonly Table<Rows.DiamondToGoldItem> mDiamondToGoldItemDic = new();

    public void Initlize()
    {
        mShopItemDic.Load();
        mDiamondToGoldItemDic.Load();
    }

    public Rows.ShopItem? GetShopItem(int iID) => mShopItemDic[iID];

    /// <summary>The first row that sells these goods, whatever their kind.</summary>
    public Rows.ShopItem? GetShopItemByItemID(int iItemID) => mShopItemDic.FirstOrDefault(row => row.mItemID == iItemID);

    public Rows.ShopItem? GetShopItemByItemID(int iItemID, enShopItemType enType) =>
        mShopItemDic.FirstOrDefault(row => row.mItemType == (int)enType && row.mItemID == iItemID);

    /// <summary>What a row asks for. Only its first price counts.</summary>
    /// <param name="bought">How many the player has had already: some rows get dearer with each.</param>
    public (Rows.ItemItem Currency, int Count)? PriceOf(int shop, int bought = 0, int count = 1) =>
        GetShopItem(shop) is { } row && Prices.Goods(row, bought, count) is [var price, ..]
        && ItemFactory.GetInstance().GetItem(price.Id, (enAwardType)price.Type, 0) is { } currency
            ? (currency, price.Count)
            : null;

    public List<Rows.ShopItem> GetAllShopItemList() => [.. mShopItemDic];

    /// <summary>An exchange of diamonds for gold.</summary>
    public Rows.DiamondToGoldItem? GetStoreItem(int iID) => mDiamondToGoldItemDic[iID];

    public List<Rows.DiamondToGoldItem> GetAllDiamondToGoldItemList() => [.. mDiamondToGoldItemDic];

    public string GetStrMonetarySprite(enMonetaryUnitType enType) => enType switch
    {
        enMonetaryUnitType.enMonetaryUnitType_Gold => "ic_coins4",
        enMonetaryUnitType.enMonetaryUnitType_CocoaBeans => "ico_cocoa",
        _ => "ic_gems4",
    };

    /// <summary>Diamonds that open a chest now instead of after this many seconds.</summary>
    public int GetNeedDiamondValue(int iChestLeftSec) =>
        Prices.Diamonds(iChestLeftSec, PlayerFactory.GetInstance().GetGlobalInt(enGlobal.KEY_DIAMOND_TIME));
}
