using System.ComponentModel;
using ProtoBuf;

namespace Pimm.Shared.Tables;

/// <summary>AI combinations by ability value.</summary>
[Table("RoomRule", nameof(mAbilityValue))]
[ProtoContract]
public sealed class RoomRuleItem
{
    [ProtoMember(1)] public int mAbilityValue { get; set; }
    [ProtoMember(2), DefaultValue("")] public string mAICommbination { get; set; } = "";
}
