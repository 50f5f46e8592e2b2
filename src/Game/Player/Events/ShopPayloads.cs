using Pimm.Shared.Protocol;

namespace Pimm.Game.Player;

/// <summary>What a plain shop offers has arrived.</summary>
/// <param name="data">What is sold for money.</param>
/// <param name="goods">The kind of the goods, if it was they that arrived and not what is sold for money. <see cref="ShopSystem.GetGoods"/> has them.</param>
public readonly record struct EventArgs_ShopRefresh(List<StoreItem> data, enShopItemType? goods = null);

public readonly record struct EventArgs_ShopEveryDayRefresh(CMD_QUERY_EVERYDAY_SHOP_SC data);

public readonly record struct EventArgs_ShopSpecialRefresh(CMD_QUERY_SPECIAL_SHOP_SC data);

public readonly record struct EventArgs_CDKEYConvertReq(CMD_CDKEY_COVERT_SC data);

/// <summary>The three ways to get something for a price.</summary>
public enum PurchaseKind
{
    Purchase,
    Exchange,
    Refill,
}

/// <summary>Something was bought, exchanged or refilled, by whomever.</summary>
/// <param name="mShopID">A row of the shop table only if it was a purchase. For an exchange it is that of the exchange.</param>
public readonly record struct EventArgs_Buy_ShopItem_Finish(
    int mShopID = 0,
    enDraskShopItemType shopType = 0,
    AccountAssets? assets = null,
    enExchangeCommand command = 0,
    RoomGameRule gameRule = 0,
    int leftCount = 0,
    List<AwardUnit>? awardUnit = null,
    int elementID = 0,
    PurchaseKind kind = PurchaseKind.Purchase);
