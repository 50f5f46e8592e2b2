using System.ComponentModel;
using ProtoBuf;

namespace Pimm.Shared.Tables;

/// <summary>Country flags.</summary>
[Table("Flag", nameof(mID))]
[ProtoContract]
public sealed class FlagItem
{
    [ProtoMember(1)] public int mID { get; set; }
    /// <summary>Country code of the flag.</summary>
    [ProtoMember(2), DefaultValue("")] public string mFlag { get; set; } = "";
    [ProtoMember(3)] public int mAIRandomFlag { get; set; }
}
