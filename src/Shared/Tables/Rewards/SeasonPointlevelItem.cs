using System.ComponentModel;
using ProtoBuf;

namespace Pimm.Shared.Tables;

/// <summary>Season levels.</summary>
[Table("SeasonPointlevel", nameof(mSeasonPointLevel))]
[ProtoContract]
public sealed class SeasonPointlevelItem
{
    [ProtoMember(1)] public int mSeasonPointLevel { get; set; }
    /// <summary>Season points needed for the level.</summary>
    [ProtoMember(2)] public int mSeasonPointNum { get; set; }
    /// <summary>Award string of the season reward.</summary>
    [ProtoMember(3), DefaultValue("")] public string mSeasonReward { get; set; } = "";
    /// <summary>Icon sprite name.</summary>
    [ProtoMember(4), DefaultValue("")] public string mSeasonIcon { get; set; } = "";
    /// <summary>Stars shown.</summary>
    [ProtoMember(5)] public int mStarLevel { get; set; }
    /// <summary>Text id of the level name.</summary>
    [ProtoMember(6)] public int mSeasonLevelNameLoc { get; set; }
    [ProtoMember(7)] public int mNewSeasonReduce { get; set; }
    /// <summary>Ranks that the reward is for: a or a#b.</summary>
    [ProtoMember(8), DefaultValue("")] public string mSeasonRankNum { get; set; } = "";
    /// <summary>Award string of the daily reward.</summary>
    [ProtoMember(9), DefaultValue("")] public string mDayReward { get; set; } = "";
}
