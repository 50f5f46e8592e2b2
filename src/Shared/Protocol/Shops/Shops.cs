/*
 * Covers buying and the lists a shop shows: CMD_BUY_SHOPITEM_CS asks for a purchase, and its
 * answer brings the awards and the changed assets. The CMD_QUERY messages fetch what is on offer,
 * either as GoodInfo, which describes the offer, or as ShopItem, which tells what the player has
 * already bought. Both point to goods only by their row in the shop table, so client and server
 * must have matching tables. The types beginning with st hold lists and times of shops and belong
 * to no command here.
 */
using System.ComponentModel;
using ProtoBuf;

namespace Pimm.Shared.Protocol;

[ProtoContract]
public sealed class CMD_BUY_SHOPITEM_CS : Extensible
{
    /// <summary>Row of the shop table.</summary>
    [ProtoMember(1, IsRequired = true)] public int iShopID { get; set; }
    /// <summary>The slot of a chest won in battle.</summary>
    [ProtoMember(2)] public int iChestColumn { get; set; }
    [ProtoMember(3)] public bool bPreBuy { get; set; }
    /// <summary>
    /// A count that the client leaves out arrives as 0 and not as 1, so the receiver has to decide
    /// what 0 means.
    /// </summary>
    [ProtoMember(4)] public int iBuyCount { get; set; }
    /// <summary>The price as the player saw it, an award string; the server works out its own.</summary>
    [ProtoMember(5), DefaultValue("")] public string strCost { get; set; } = "";
    /// <summary>The element for whose discovery this is the reward.</summary>
    [ProtoMember(6)] public int iElementID { get; set; }
}

/// <summary>
/// Repeats iShopID, iChestColumn, bPreBuy and iBuyCount of the request, so the client can tell
/// which purchase is answered. The numbers are others, though: iShopID is 1 there and 3 here.
/// </summary>
[ProtoContract]
public sealed class CMD_BUY_SHOPITEM_SC : Extensible
{
    [ProtoMember(1, IsRequired = true)] public int iResult { get; set; }
    /// <summary>
    /// Null when the answer brings no new assets; the client's own must then stay as they are.
    /// </summary>
    [ProtoMember(2)] public AccountAssets? updateAssets { get; set; }
    [ProtoMember(3)] public int iShopID { get; set; }
    [ProtoMember(4)] public List<AwardUnit> szAwardList { get; } = [];
    [ProtoMember(5)] public int iChestColumn { get; set; }
    [ProtoMember(6)] public bool bPreBuy { get; set; }
    [ProtoMember(7)] public int iBuyCount { get; set; }
}

[ProtoContract]
public sealed class CMD_QUERY_SHOP_CS : Extensible
{
    /// <summary>0 heroes, 2 skins, 3 shells, 4 runes.</summary>
    [ProtoMember(1, IsRequired = true)] public int iType { get; set; }
}

[ProtoContract]
public sealed class CMD_QUERY_SHOP_SC : Extensible
{
    /// <summary>
    /// Repeats the kind that was asked for. It is needed because a GoodInfo doesn't say of which
    /// kind it is.
    /// </summary>
    [ProtoMember(1, IsRequired = true)] public int iType { get; set; }
    [ProtoMember(2)] public List<GoodInfo> szGoodList { get; } = [];
}

[ProtoContract]
public sealed class CMD_QUERY_EVERYDAY_SHOP_CS : Extensible
{
    /// <summary>
    /// Asking for enShopItemType_Tank writes nothing, since that is 0; an empty request therefore
    /// means that kind.
    /// </summary>
    [ProtoMember(1)] public enShopItemType iShopItemType { get; set; }
}

[ProtoContract]
public sealed class CMD_QUERY_EVERYDAY_SHOP_SC : Extensible
{
    [ProtoMember(1, IsRequired = true)] public int iResult { get; set; }
    [ProtoMember(2)] public List<ShopItem> szShopList { get; } = [];
    /// <summary>Seconds until the goods change.</summary>
    [ProtoMember(3, IsRequired = true)] public int iShopLeftTime { get; set; }
    [ProtoMember(4)] public enShopItemType iShopItemType { get; set; }
}

[ProtoContract]
public sealed class CMD_QUERY_SPECIAL_SHOP_CS : Extensible
{
    [ProtoMember(1, IsRequired = true)] public enShopType iShopType { get; set; }
    /// <summary>Pay for new goods now.</summary>
    [ProtoMember(2)] public bool bRefresh { get; set; }
}

[ProtoContract]
public sealed class CMD_QUERY_SPECIAL_SHOP_SC : Extensible
{
    [ProtoMember(1, IsRequired = true)] public int iResult { get; set; }
    [ProtoMember(2)] public List<ShopItem> szShopList { get; } = [];
    /// <summary>Seconds until the goods change.</summary>
    [ProtoMember(3, IsRequired = true)] public int iShopLeftTime { get; set; }
    [ProtoMember(4)] public enShopType iShopType { get; set; }
    /// <summary>
    /// New goods are paid for with bRefresh, and the assets after that can come along here. Null
    /// when they aren't sent.
    /// </summary>
    [ProtoMember(5)] public AccountAssets? updateAssets { get; set; }
}

/// <summary>
/// An offer without its price, which has to be worked out with the discount: at 0.8 a price of 100
/// becomes 80. A discount of 0 must be caught before multiplying, or the goods would cost nothing.
/// </summary>
[ProtoContract]
public sealed class GoodInfo : Extensible
{
    /// <summary>Row of the shop table.</summary>
    [ProtoMember(1, IsRequired = true)] public int iId { get; set; }
    [ProtoMember(2, IsRequired = true)] public bool bIsNew { get; set; }
    /// <summary>Factor of the price; 0 is none.</summary>
    [ProtoMember(3)] public float discount { get; set; }
    /// <summary>Seconds left of a limited offer.</summary>
    [ProtoMember(4)] public int iRemaindSec { get; set; }
}

/// <summary>How often goods with a limit were bought.</summary>
[ProtoContract]
public sealed class ShopItem : Extensible
{
    /// <summary>Row of the shop table.</summary>
    [ProtoMember(1, IsRequired = true)] public int iProductID { get; set; }
    [ProtoMember(2, IsRequired = true)] public bool bAlreadyBuy { get; set; }
    /// <summary>
    /// Left out when 0, while bAlreadyBuy is written even when false.
    /// </summary>
    [ProtoMember(3)] public int iAlreadyBuyCount { get; set; }
}

[ProtoContract]
public sealed class stEveryDayGiftShop : Extensible
{
    [ProtoMember(1)] public List<ShopItem> lstShopID { get; } = [];
}

/// <summary>
/// A message around a single list, so more members can be put beside it later under new numbers
/// without changing the entries.
/// </summary>
[ProtoContract]
public sealed class stSpecialShopData : Extensible
{
    [ProtoMember(1)] public List<stSpecialShop> lstSpecialShopeItem { get; } = [];
}

[ProtoContract]
public sealed class stSpecialShop : Extensible
{
    [ProtoMember(1)] public int iShopIndex { get; set; }
    [ProtoMember(2)] public int iLastTime { get; set; }
}

/// <summary>
/// Only the number goes over the wire, not the name. New kinds need new numbers, and renumbering
/// one would turn it into another kind for a peer that has the old list.
/// </summary>
public enum enShopItemType
{
    enShopItemType_Tank = 0,
    enShopItemType_Item = 1,
    enShopItemType_Skin = 2,
    enShopItemType_Shell = 3,
    enShopItemType_Equip = 4,
    enShopItemType_Chest = 5,
    enShopItemType_Chest_Online = 6,
    enShopItemType_Chest_Battle = 7,
    enShopItemType_Chest_FightTeam = 8,
    enShopItemType_Chest_DoubleCoin = 9,
    enShopItemType_Chest_BattleExt = 10,
    enShopItemType_Chest_FirstWin = 11,
    enShopItemType_SuperTank = 12,
    enShopItemType_Element = 13,
    enShopItemType_Chest_DayTask = 14,
    enShopItemType_EveryDayGift = 15,
    enShopItemType_Arena = 16,
}

public enum enShopType
{
    /// <summary>
    /// As 0 this is also what an answer without iShopType gives; the requests write it because of
    /// IsRequired.
    /// </summary>
    enShopType_Main = 0,
    enShopType_Arena = 1,
    enShopType_Maze = 2,
    enShopType_Union = 3,
    enShopType_Exotic = 4,
}
