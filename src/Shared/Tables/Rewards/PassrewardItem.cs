using System.ComponentModel;
using ProtoBuf;

namespace Pimm.Shared.Tables;

/// <summary>Pass rewards.</summary>
[Table("Passreward", nameof(mRewardOrder))]
[ProtoContract]
public sealed class PassrewardItem
{
    /// <summary>Order of the reward.</summary>
    [ProtoMember(1)] public int mRewardOrder { get; set; }
    [ProtoMember(2)] public int mChestID { get; set; }
    [ProtoMember(3), DefaultValue("")] public string mAdditionalReward { get; set; } = "";
}
