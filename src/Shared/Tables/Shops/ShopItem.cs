using System.ComponentModel;
using ProtoBuf;

namespace Pimm.Shared.Tables;

/// <summary>Goods of all shops: heroes, skins, shells, props, chests, map blocks, gift offers.</summary>
[Table("Shop", nameof(mID))]
[ProtoContract]
public sealed class ShopItem
{
    [ProtoMember(1)] public int mID { get; set; }
    /// <summary>Id of the goods; mItemType says of what kind.</summary>
    [ProtoMember(2)] public int mItemID { get; set; }
    /// <summary>Number of goods per purchase.</summary>
    [ProtoMember(3)] public int mCount { get; set; }
    /// <summary>0 hero, 1 item, 2 skin, 3 shell, 4 equipment, 5 to 11 and 14 chest, 12 super hero, 13 element, 15 gift, 16 arena.</summary>
    [ProtoMember(4)] public int mItemType { get; set; }
    [ProtoMember(5)] public int mIsGive { get; set; }
    /// <summary>Text id of where it comes from, shown in place of a price; 0 for what is sold.</summary>
    [ProtoMember(6)] public int mSrcDes { get; set; }
    /// <summary>Text id of the source detail.</summary>
    [ProtoMember(7)] public int mSrcDetailDes { get; set; }
    /// <summary>Award string of the price.</summary>
    [ProtoMember(8), DefaultValue("")] public string mShopCost { get; set; } = "";
    [ProtoMember(9)] public int mUnLockTime { get; set; }
    /// <summary>Chest contents: one or two groups, each a list that starts with the amount.</summary>
    [ProtoMember(10), DefaultValue("")] public string mChestDetail { get; set; } = "";
    /// <summary>For whom a violet gift is: the product of the numbers of the player's heroes of quality 3, 1 without any, or -1 for all others.</summary>
    [ProtoMember(11)] public int mHavdePurpleBox { get; set; }
    /// <summary>Purchases allowed; 0: unlimited.</summary>
    [ProtoMember(12)] public int mBuyCount { get; set; }
    /// <summary>Price rise per purchase already made.</summary>
    [ProtoMember(13)] public int mBuyAdd { get; set; }
    /// <summary>Not 0: buyable in the list.</summary>
    [ProtoMember(14)] public int mbBuy { get; set; }
    /// <summary>Steps for buying several at once.</summary>
    [ProtoMember(15), DefaultValue("")] public string mMultiplePurchases { get; set; } = "";
    /// <summary>Price factor of map blocks; below 1: no increase.</summary>
    [ProtoMember(16)] public int mPriceIncreaseFactor { get; set; }
    /// <summary>Text id of the corner tip.</summary>
    [ProtoMember(17)] public int mTipName { get; set; }
    /// <summary>Corner sprite name.</summary>
    [ProtoMember(18), DefaultValue("")] public string mIconName { get; set; } = "";
    /// <summary>Award string of the goods shown in a gift offer.</summary>
    [ProtoMember(19), DefaultValue("")] public string mGiftDisplay { get; set; } = "";
    [ProtoMember(20)] public int mGiftMultiple { get; set; }
    [ProtoMember(21)] public int mDesLocID { get; set; }
    [ProtoMember(22)] public int mNameLocID { get; set; }
    /// <summary>Icon texture name.</summary>
    [ProtoMember(23), DefaultValue("")] public string mIcon { get; set; } = "";
}
