using System.ComponentModel;
using ProtoBuf;

namespace Pimm.Shared.Tables;

/// <summary>Tiers of the single-player ranking.</summary>
[Table("Segment", nameof(mID))]
[ProtoContract]
public sealed class SegmentItem
{
    [ProtoMember(1)] public int mID { get; set; }
    [ProtoMember(2), DefaultValue("")] public string mSegmentName { get; set; } = "";
    [ProtoMember(3)] public int mInitStar { get; set; }
    /// <summary>Stars of the tier.</summary>
    [ProtoMember(4)] public int mMaxStar { get; set; }
    /// <summary>Tier icon sprite name.</summary>
    [ProtoMember(5), DefaultValue("")] public string mSegmentIcon { get; set; } = "";
    /// <summary>Text id of the tier name.</summary>
    [ProtoMember(6)] public int mName { get; set; }
    /// <summary>Text id of the tier name's suffix.</summary>
    [ProtoMember(7)] public int mNameDes { get; set; }
    [ProtoMember(8)] public int mUpStarByRank { get; set; }
    [ProtoMember(9)] public int mDownStarByRank { get; set; }
    [ProtoMember(10)] public int mMinNumOfUpStar { get; set; }
    [ProtoMember(11)] public int mNewSeasonMilRank { get; set; }
    [ProtoMember(12)] public int mNewSeasonStar { get; set; }
    [ProtoMember(13)] public int mSeasonReward { get; set; }
}
