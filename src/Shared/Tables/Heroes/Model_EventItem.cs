using System.ComponentModel;
using ProtoBuf;

namespace Pimm.Shared.Tables;

/// <summary>Ranked events.</summary>
[Table("Model_Event", nameof(mID))]
[ProtoContract]
public sealed class Model_EventItem
{
    /// <summary>Event id; for hero events the hero's id.</summary>
    [ProtoMember(1)] public int mID { get; set; }
    /// <summary>1: a hero event.</summary>
    [ProtoMember(2)] public int mType { get; set; }
    /// <summary>Score threshold.</summary>
    [ProtoMember(3)] public int mScoreValue { get; set; }
    /// <summary>Text id of the event name, a format text.</summary>
    [ProtoMember(4)] public int mName { get; set; }
    /// <summary>Text id of the help text.</summary>
    [ProtoMember(5)] public int mHelp { get; set; }
    /// <summary>Text id of the first reward condition.</summary>
    [ProtoMember(6)] public int mCondition1 { get; set; }
    /// <summary>Text id of the second reward condition.</summary>
    [ProtoMember(7)] public int mCondition2 { get; set; }
    /// <summary>Text id of the participation help, a format text.</summary>
    [ProtoMember(8)] public int mParticipateHelp { get; set; }
    /// <summary>Award string of the lowest reward.</summary>
    [ProtoMember(9), DefaultValue("")] public string mMinReward { get; set; } = "";
    /// <summary>Award string of the highest reward.</summary>
    [ProtoMember(10), DefaultValue("")] public string mMaxReward { get; set; } = "";
    /// <summary>Award string of the participation reward.</summary>
    [ProtoMember(11), DefaultValue("")] public string mParticipateReward { get; set; } = "";
    /// <summary>Icon of the event in the activity list.</summary>
    [ProtoMember(12), DefaultValue("")] public string mActivityIcon { get; set; } = "";
    [ProtoMember(13)] public int mRewardID { get; set; }
    [ProtoMember(14)] public int mRankFirstMailID { get; set; }
}
