using System.ComponentModel;
using ProtoBuf;

namespace Pimm.Shared.Tables;

/// <summary>Championship sizes.</summary>
[Table("ChampionshipSize", nameof(mSizeID))]
[ProtoContract]
public sealed class ChampionshipSizeItem
{
    [ProtoMember(1)] public int mSizeID { get; set; }
    [ProtoMember(2)] public int mMaxPeople { get; set; }
    [ProtoMember(3), DefaultValue("")] public string mCreateCost { get; set; } = "";
    [ProtoMember(4), DefaultValue("")] public string mHighestReward { get; set; } = "";
}
