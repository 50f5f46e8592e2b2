using System.ComponentModel;
using ProtoBuf;

namespace Pimm.Shared.Tables;

/// <summary>Vitality rewards.</summary>
[Table("VitalityReward", nameof(mID))]
[ProtoContract]
public sealed class VitalityRewardItem
{
    [ProtoMember(1)] public int mID { get; set; }
    /// <summary>Vitality needed.</summary>
    [ProtoMember(2)] public int mNeed { get; set; }
    /// <summary>Award string of the reward.</summary>
    [ProtoMember(3), DefaultValue("")] public string mAward { get; set; } = "";
}
