using System.ComponentModel;
using ProtoBuf;

namespace Pimm.Shared.Tables;

/// <summary>Weighted equipment drops.</summary>
[Table("EquipDropDetail", nameof(mID))]
[ProtoContract]
public sealed class EquipDropDetailItem
{
    [ProtoMember(1)] public int mID { get; set; }
    [ProtoMember(2), DefaultValue("")] public string mEquip { get; set; } = "";
    [ProtoMember(3)] public int mWeight { get; set; }
}
