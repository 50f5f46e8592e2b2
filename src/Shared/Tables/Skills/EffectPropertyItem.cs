using System.ComponentModel;
using ProtoBuf;

namespace Pimm.Shared.Tables;

/// <summary>Names, numbers and types of effect properties.</summary>
[Table("EffectProperty", nameof(mValue))]
[ProtoContract]
public sealed class EffectPropertyItem
{
    [ProtoMember(1), DefaultValue("")] public string mKey { get; set; } = "";
    [ProtoMember(2)] public int mValue { get; set; }
    [ProtoMember(3), DefaultValue("")] public string mType { get; set; } = "";
}
