using System.ComponentModel;
using ProtoBuf;

namespace Pimm.Shared.Tables;

/// <summary>Rewards of gift codes.</summary>
[Table("CDkeyAward", nameof(mID))]
[ProtoContract]
public sealed class CDkeyAwardItem
{
    [ProtoMember(1)] public int mID { get; set; }
    /// <summary>Award string of the reward.</summary>
    [ProtoMember(2), DefaultValue("")] public string mReward { get; set; } = "";
    /// <summary>Not 0: repeatable.</summary>
    [ProtoMember(3)] public int mIsRepeatable { get; set; }
}
