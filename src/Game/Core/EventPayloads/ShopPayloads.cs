using Pimm.Shared.Protocol;

namespace Pimm.Game.Core;

public readonly record struct EventArgs_ShopRefresh(List<StoreItem> data);

public readonly record struct EventArgs_ShopEveryDayRefresh(CMD_QUERY_EVERYDAY_SHOP_SC data);

public readonly record struct EventArgs_ShopSpecialRefresh(CMD_QUERY_SPECIAL_SHOP_SC data);

public readonly record struct EventArgs_CDKEYConvertReq(CMD_CDKEY_COVERT_SC data);
