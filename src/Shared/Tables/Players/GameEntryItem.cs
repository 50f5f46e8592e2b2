using System.ComponentModel;
using ProtoBuf;

namespace Pimm.Shared.Tables;

/// <summary>
/// What is told of each kind of battle, and what it pays in a day. The game reads the columns that have a comment, and no other: all kinds
/// are open from the start.
/// </summary>
[Table("GameEntry", nameof(mID))]
[ProtoContract]
public sealed class GameEntryItem
{
    /// <summary>Rule that the entry starts.</summary>
    [ProtoMember(1)] public int mID { get; set; }
    /// <summary>Most gold that battles of this kind bring in a day, without first wins.</summary>
    [ProtoMember(2)] public int mGoldLimit { get; set; }
    [ProtoMember(3)] public int mLimitTime { get; set; }
    /// <summary>Gold on top for the first win of the day.</summary>
    [ProtoMember(4)] public int mFirstGoldReward { get; set; }
    /// <summary>Text id of the mode name.</summary>
    [ProtoMember(5)] public int mModeNameID { get; set; }
    [ProtoMember(6)] public int mMapNameID { get; set; }
    /// <summary>Text id of the mode rules.</summary>
    [ProtoMember(7)] public int mModeDesID { get; set; }
    [ProtoMember(8), DefaultValue("")] public string mModeImage { get; set; } = "";
    [ProtoMember(9)] public int mModeTitleID { get; set; }
    [ProtoMember(10), DefaultValue("")] public string mModelColorBg { get; set; } = "";
    [ProtoMember(11), DefaultValue("")] public string mSceneID { get; set; } = "";
    [ProtoMember(12)] public int mModeID { get; set; }
    [ProtoMember(13)] public int mFriendShipOrder { get; set; }
    [ProtoMember(14)] public int mOpenLevel { get; set; }
    [ProtoMember(15), DefaultValue("")] public string mClickSound { get; set; } = "";
    [ProtoMember(16)] public int mOpenNum { get; set; }
    [ProtoMember(17)] public int mSourceLimit { get; set; }
    [ProtoMember(18)] public int mIronLimit { get; set; }
    /// <summary>Not 0: its first win of the day counts.</summary>
    [ProtoMember(19)] public int mShipOrder { get; set; }
    [ProtoMember(20)] public int mOpenCondition { get; set; }
    [ProtoMember(21), DefaultValue("")] public string mReTime { get; set; } = "";
    /// <summary>Most medals that they bring in a day.</summary>
    [ProtoMember(22)] public int mMedalLimit { get; set; }
}
