using System.ComponentModel;
using ProtoBuf;

namespace Pimm.Shared.Tables;

/// <summary>Names, numbers and types of the properties that skill cells and bonuses may name.</summary>
[Table("EntityProperty", nameof(mValue))]
[ProtoContract]
public sealed class EntityPropertyItem
{
    [ProtoMember(1), DefaultValue("")] public string mKey { get; set; } = "";
    [ProtoMember(2)] public int mValue { get; set; }
    [ProtoMember(3), DefaultValue("")] public string mType { get; set; } = "";
}
