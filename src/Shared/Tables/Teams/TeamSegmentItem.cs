using System.ComponentModel;
using ProtoBuf;

namespace Pimm.Shared.Tables;

/// <summary>Segments of the team ranking.</summary>
[Table("TeamSegment", nameof(mID))]
[ProtoContract]
public sealed class TeamSegmentItem
{
    [ProtoMember(1)] public int mID { get; set; }
    [ProtoMember(2), DefaultValue("")] public string mSegmentName { get; set; } = "";
    [ProtoMember(3)] public int mInitScore { get; set; }
    /// <summary>Highest score of the segment.</summary>
    [ProtoMember(4)] public int mMaxScore { get; set; }
    /// <summary>Segment icon sprite name.</summary>
    [ProtoMember(5), DefaultValue("")] public string mSegmentIcon { get; set; } = "";
    /// <summary>Text id of the segment name.</summary>
    [ProtoMember(6)] public int mName { get; set; }
    /// <summary>Text id shown after the name.</summary>
    [ProtoMember(7)] public int mNameDes { get; set; }
    [ProtoMember(8)] public int mIsDown { get; set; }
    [ProtoMember(9)] public int mNewSeasonRankScore { get; set; }
    [ProtoMember(10)] public int mSeasonReward { get; set; }
}
