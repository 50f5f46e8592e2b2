using System.ComponentModel;
using ProtoBuf;

namespace Pimm.Shared.Tables;

/// <summary>Props and items.</summary>
[Table("Item", nameof(mID))]
[ProtoContract]
public sealed class ItemItem
{
    [ProtoMember(1)] public int mID { get; set; }
    [ProtoMember(2), DefaultValue("")] public string mName { get; set; } = "";
    [ProtoMember(3)] public int mDeathCost { get; set; }
    [ProtoMember(4)] public int mSingleMaxLimitCnt { get; set; }
    [ProtoMember(5)] public int mSkillID { get; set; }
    /// <summary>Icon texture name; an opened chest shows it with "_on" appended.</summary>
    [ProtoMember(6), DefaultValue("")] public string mUIArtID { get; set; } = "";
    [ProtoMember(7)] public int mNameLocID { get; set; }
    [ProtoMember(8)] public int mItemDesLocID { get; set; }
    /// <summary>Item kind: 5 a chest, 8 hero chips, 9 placed on the base.</summary>
    [ProtoMember(9)] public int mItemType { get; set; }
    [ProtoMember(10)] public int mLevelLimit { get; set; }
    /// <summary>Gold value of one item.</summary>
    [ProtoMember(11)] public int mGoldPrice { get; set; }
    [ProtoMember(12), DefaultValue("")] public string mArtID { get; set; } = "";
    /// <summary>Small icon texture name.</summary>
    [ProtoMember(13), DefaultValue("")] public string mSmallArtID { get; set; } = "";
    /// <summary>Quality; 0 is shown as 2.</summary>
    [ProtoMember(14)] public int mQuility { get; set; }
    [ProtoMember(15)] public int mIsLightEffect { get; set; }
    /// <summary>Not 0: the bag offers to use the item.</summary>
    [ProtoMember(16)] public int mIsUse { get; set; }
    /// <summary>Not 0: the bag offers to sell the item.</summary>
    [ProtoMember(17)] public int mIsSell { get; set; }
    /// <summary>Price in the bag.</summary>
    [ProtoMember(18)] public int mCost { get; set; }
    /// <summary>1#shop row: bought for the player when the item arrives. 2#element: placed on the base.</summary>
    [ProtoMember(19), DefaultValue("")] public string mUseEffect { get; set; } = "";
    /// <summary>Where to get the item.</summary>
    [ProtoMember(20), DefaultValue("")] public string mSource { get; set; } = "";
    /// <summary>What the item is for.</summary>
    [ProtoMember(21), DefaultValue("")] public string mUseFunction { get; set; } = "";
    /// <summary>How the item is shown in shop and reward cells.</summary>
    [ProtoMember(22)] public int mItemShowType { get; set; }
}
