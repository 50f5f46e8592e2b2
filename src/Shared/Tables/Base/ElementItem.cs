using System.ComponentModel;
using ProtoBuf;

namespace Pimm.Shared.Tables;

/// <summary>Elements of the base map: blocks, buildings, resources, boxes, eggs and the pimms themselves.</summary>
[Table("Element", nameof(mBlockID))]
[ProtoContract]
public sealed class ElementItem
{
    [ProtoMember(1)] public int mBlockID { get; set; }
    /// <summary>Text id of the name.</summary>
    [ProtoMember(2)] public int mBlockName { get; set; }
    /// <summary>Text id of the description, a format text.</summary>
    [ProtoMember(3)] public int mBlockDes { get; set; }
    /// <summary>Level; merging three makes one of the next level.</summary>
    [ProtoMember(4)] public int mBlockLv { get; set; }
    /// <summary>Cost of deleting; 0: free.</summary>
    [ProtoMember(5)] public int mBlockCost { get; set; }
    /// <summary>Not 0: a tip is shown before paying.</summary>
    [ProtoMember(6)] public int mBlockCostTip { get; set; }
    /// <summary>Kind; 15 with an mElementAfterClick is a temple.</summary>
    [ProtoMember(7)] public int mTypeId { get; set; }
    /// <summary>Element made by merging; 0 or less: can't merge.</summary>
    [ProtoMember(8)] public int mNextId { get; set; }
    /// <summary>Extra award of a merge: id#chance in 1/10000.</summary>
    [ProtoMember(9), DefaultValue("")] public string mNextAdd { get; set; } = "";
    /// <summary>Extra health of a merge.</summary>
    [ProtoMember(10)] public int mWaterCount { get; set; }
    [ProtoMember(11)] public int mAddGoldLimit { get; set; }
    [ProtoMember(12)] public int mAddWoodLimit { get; set; }
    /// <summary>Seconds of sleep; above 0: pimms can sleep here.</summary>
    [ProtoMember(13)] public int mSleepTime { get; set; }
    /// <summary>type#currency#amount: what a click gives.</summary>
    [ProtoMember(14), DefaultValue("")] public string mClickEffect { get; set; } = "";
    /// <summary>What collecting yields: weighted list; empty: not collectable.</summary>
    [ProtoMember(15), DefaultValue("")] public string mCollectId { get; set; } = "";
    /// <summary>Element left after collecting.</summary>
    [ProtoMember(16)] public int mAfterCollectId { get; set; }
    /// <summary>Pimms that may act on the element at once.</summary>
    [ProtoMember(17)] public int mActionPimmsLimit { get; set; }
    /// <summary>Action points needed to collect or build; below 1: neither.</summary>
    [ProtoMember(18)] public int mNeedActionPoint { get; set; }
    /// <summary>Weighted list of what the element puts out by itself.</summary>
    [ProtoMember(19), DefaultValue("")] public string mElementAutoOutput { get; set; } = "";
    /// <summary>Weighted list of what a click yields.</summary>
    [ProtoMember(20), DefaultValue("")] public string mElementClickGet { get; set; } = "";
    /// <summary>Interval of click yields; 0: none.</summary>
    [ProtoMember(21)] public int mElementClickGetInterval { get; set; }
    /// <summary>Most click yields kept.</summary>
    [ProtoMember(22)] public int mElementClickGetMax { get; set; }
    /// <summary>Element that replaces it after a click.</summary>
    [ProtoMember(23)] public int mElementAfterClick { get; set; }
    /// <summary>Cost of opening or buying the element's box.</summary>
    [ProtoMember(24)] public int mBoxCost { get; set; }
    /// <summary>ms#next element: lifetime.</summary>
    [ProtoMember(25), DefaultValue("")] public string mElementLeftTime { get; set; } = "";
    /// <summary>Health points.</summary>
    [ProtoMember(26)] public int mHealthPoint { get; set; }
    /// <summary>Interval of the automatic output in ms; 0: none.</summary>
    [ProtoMember(27)] public int mElementAutoOutputTimer { get; set; }
    /// <summary>Icon texture name.</summary>
    [ProtoMember(28), DefaultValue("")] public string mElementIcon { get; set; } = "";
    /// <summary>Element built from it.</summary>
    [ProtoMember(29)] public int mBuildBlockId { get; set; }
    /// <summary>Most energy of a pimm.</summary>
    [ProtoMember(30)] public int mPimmEnergy { get; set; }
    /// <summary>Action speed of a pimm.</summary>
    [ProtoMember(31)] public int mPimmActionSpeed { get; set; }
    /// <summary>What a pimm egg turns into.</summary>
    [ProtoMember(32), DefaultValue("")] public string mPimmEggNextId { get; set; } = "";
    /// <summary>Shop row that sells it; 0 or less: none.</summary>
    [ProtoMember(33)] public int mShopItemId { get; set; }
    /// <summary>0#element or 1#health: what hangs on it.</summary>
    [ProtoMember(34), DefaultValue("")] public string mMountId { get; set; } = "";
    /// <summary>Starting energy of a pimm.</summary>
    [ProtoMember(35)] public int mPimmInitEnergy { get; set; }
    /// <summary>Sound when acted on.</summary>
    [ProtoMember(36), DefaultValue("")] public string mSFX_BeAction { get; set; } = "";
    /// <summary>Sound on click.</summary>
    [ProtoMember(37), DefaultValue("")] public string mSFX_Click { get; set; } = "";
    /// <summary>Sound on output.</summary>
    [ProtoMember(38), DefaultValue("")] public string mSFX_Output { get; set; } = "";
    /// <summary>Sound on merge.</summary>
    [ProtoMember(39), DefaultValue("")] public string mSFX_Combine { get; set; } = "";
    /// <summary>Sound when a drop is collected.</summary>
    [ProtoMember(40), DefaultValue("")] public string mSFX_DropCollected { get; set; } = "";
    /// <summary>Sound when chosen as target.</summary>
    [ProtoMember(41), DefaultValue("")] public string mSFX_BeActionTarget { get; set; } = "";
    /// <summary>Sound when a pimm falls asleep.</summary>
    [ProtoMember(42), DefaultValue("")] public string mSFX_PimmStartSleep { get; set; } = "";
    /// <summary>Sound when a pimm wakes.</summary>
    [ProtoMember(43), DefaultValue("")] public string mSFX_PimmEndSleep { get; set; } = "";
    [ProtoMember(44)] public int mQulity { get; set; }
    /// <summary>Effect when a click removes it.</summary>
    [ProtoMember(45), DefaultValue("")] public string mClickDisappearEffect { get; set; } = "";
    /// <summary>Text id of the colour text, a format text.</summary>
    [ProtoMember(46)] public int mElementColor { get; set; }
    /// <summary>Text id of the kind name.</summary>
    [ProtoMember(47)] public int mElementTypeName { get; set; }
    /// <summary>Not 0: announced when first found.</summary>
    [ProtoMember(48)] public int mbNewFound { get; set; }
    /// <summary>Text id of the map description, a format text.</summary>
    [ProtoMember(49)] public int mPimmMapDes { get; set; }
    /// <summary>Record kind counted on merging.</summary>
    [ProtoMember(50)] public int mCombineArchiveType { get; set; }
    /// <summary>Daily-task record kind counted on merging.</summary>
    [ProtoMember(51)] public int mCombineDayTaskType { get; set; }
    /// <summary>Daily-task record counted on collecting.</summary>
    [ProtoMember(52)] public int mCollectDayTaskType { get; set; }
    /// <summary>Daily-task record counted on click yields.</summary>
    [ProtoMember(53)] public int mClickGetDayTaskType { get; set; }
    /// <summary>Daily-task record counted on building.</summary>
    [ProtoMember(54)] public int mBuildDayTaskType { get; set; }
    /// <summary>Second record kind counted on merging.</summary>
    [ProtoMember(55)] public int mCombine2DayTaskType { get; set; }
    /// <summary>Power a pimm adds to the hero it is worn by.</summary>
    [ProtoMember(56)] public int mPower { get; set; }
    /// <summary>Agility a pimm adds.</summary>
    [ProtoMember(57)] public int mAgile { get; set; }
    /// <summary>Intelligence a pimm adds.</summary>
    [ProtoMember(58)] public int mIntelligence { get; set; }
    /// <summary>Race of a pimm; heroes of that race can carry it.</summary>
    [ProtoMember(59)] public int mPimmType { get; set; }
    /// <summary>Scale of the element in screens.</summary>
    [ProtoMember(60)] public float mElementUIRatio { get; set; }
    /// <summary>Shop row bought from the element list.</summary>
    [ProtoMember(61)] public int mClickShopId { get; set; }
    /// <summary>Action value.</summary>
    [ProtoMember(62)] public float mAction { get; set; }
    /// <summary>Lifetime as shown.</summary>
    [ProtoMember(63), DefaultValue("")] public string mElementShowLeftTime { get; set; } = "";
    /// <summary>Group of like elements.</summary>
    [ProtoMember(64)] public int mIsotopeId { get; set; }
    /// <summary>Heart time in ms; below 1: none.</summary>
    [ProtoMember(65)] public int mLoveHeartParam { get; set; }
    /// <summary>Notice box shown when the element is first found; below 1: none.</summary>
    [ProtoMember(66)] public int mNoticeBoxId { get; set; }
}
