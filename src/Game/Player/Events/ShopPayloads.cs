using Pimm.Shared.Protocol;

namespace Pimm.Game.Player;

public readonly record struct EventArgs_ShopRefresh(List<StoreItem> data);

public readonly record struct EventArgs_ShopEveryDayRefresh(CMD_QUERY_EVERYDAY_SHOP_SC data);

public readonly record struct EventArgs_ShopSpecialRefresh(CMD_QUERY_SPECIAL_SHOP_SC data);

public readonly record struct EventArgs_CDKEYConvertReq(CMD_CDKEY_COVERT_SC data);

/// <summary>Something was bought, exchanged or refilled, by whomever. For an exchange the shop id is that of the offer.</summary>
public readonly record struct EventArgs_Buy_ShopItem_Finish(
    int mShopID = 0,
    enDraskShopItemType shopType = 0,
    AccountAssets? assets = null,
    enExchangeCommand command = 0,
    RoomGameRule gameRule = 0,
    int leftCount = 0,
    List<AwardUnit>? awardUnit = null,
    int elementID = 0);
