using System.ComponentModel;
using ProtoBuf;

namespace Pimm.Shared.Tables;

/// <summary>Property priorities of AI heroes.</summary>
[Table("AILevelUp", nameof(mAITankID))]
[ProtoContract]
public sealed class AILevelUpItem
{
    /// <summary>Hero played by the computer.</summary>
    [ProtoMember(1)] public int mAITankID { get; set; }
    [ProtoMember(2), DefaultValue("")] public string mPropertySelectList { get; set; } = "";
}
