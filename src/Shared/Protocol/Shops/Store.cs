/*
 * Describes the products of the store, with their prices, their kinds and how often gift bags were
 * bought. CMD_QUERY_STORELIST_SC sends the StoreItem list, while GiftBagItem and stStoreProduct
 * are messages of their own that it doesn't contain.
 */
using ProtoBuf;

namespace Pimm.Shared.Protocol;

[ProtoContract]
public sealed class CMD_QUERY_STORELIST_SC : Extensible
{
    [ProtoMember(1)] public List<StoreItem> szStoreList { get; } = [];
}

[ProtoContract]
public sealed class StoreItem : Extensible
{
    [ProtoMember(1, IsRequired = true)] public string strProductID { get; set; } = "";
    /// <summary>
    /// A float holds most decimal prices only nearly: 4.99 becomes about 4.98999977. Round it for
    /// display and don't compare it for equality with a decimal or double.
    /// </summary>
    [ProtoMember(2, IsRequired = true)] public float price { get; set; }
    [ProtoMember(3, IsRequired = true)] public float currentPrice { get; set; }
    [ProtoMember(4, IsRequired = true)] public float discount { get; set; }
    [ProtoMember(5)] public enStoreType iType { get; set; }
    /// <summary>Seconds left of a limited offer.</summary>
    [ProtoMember(6)] public int iRemaindSec { get; set; }
}

[ProtoContract]
public sealed class GiftBagItem : Extensible
{
    /// <summary>The end of the product's id in the store table.</summary>
    [ProtoMember(1, IsRequired = true)] public string strProductID { get; set; } = "";
    [ProtoMember(2, IsRequired = true)] public bool bShopOrStore { get; set; }
    [ProtoMember(3, IsRequired = true)] public int iBuyTime { get; set; }
    [ProtoMember(4)] public int iAlreadyBuyCount { get; set; }
}

[ProtoContract]
public sealed class stStoreProduct : Extensible
{
    /// <summary>
    /// Unsigned, so subtracting a larger number wraps around: 5 - 6 gives 4294967295 in unchecked
    /// code.
    /// </summary>
    [ProtoMember(1)] public uint iResetEverydayProduct { get; set; }
}

public enum enStoreType
{
    /// <summary>
    /// Also the kind of a StoreItem that came without iType.
    /// </summary>
    enStoreType_Diamond = 0,
    enStoreType_NewPlayerGift = 1,
    enStoreType_LimitTimeGift = 2,
    enStoreType_NormalGift = 3,
    enStoreType_TokenChest = 4,
    enStoreType_LimitCount = 5,
}
