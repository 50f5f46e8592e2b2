using System.ComponentModel;
using ProtoBuf;

namespace Pimm.Shared.Tables;

/// <summary>Daily point levels.</summary>
[Table("DayPointlevel", nameof(mSeasonPointLevel))]
[ProtoContract]
public sealed class DayPointlevelItem
{
    [ProtoMember(1)] public int mSeasonPointLevel { get; set; }
    /// <summary>Points up to which the level holds.</summary>
    [ProtoMember(2)] public int mSeasonPointNum { get; set; }
    [ProtoMember(3), DefaultValue("")] public string mSeasonReward { get; set; } = "";
    [ProtoMember(4), DefaultValue("")] public string mSeasonIcon { get; set; } = "";
    [ProtoMember(5)] public int mStarLevel { get; set; }
    [ProtoMember(6)] public int mSeasonLevelNameLoc { get; set; }
    [ProtoMember(7)] public int mNewSeasonReduce { get; set; }
    [ProtoMember(8), DefaultValue("")] public string mSeasonRankNum { get; set; } = "";
}
