using System.ComponentModel;
using ProtoBuf;

namespace Pimm.Shared.Tables;

/// <summary>Provinces.</summary>
[Table("Province", nameof(mID))]
[ProtoContract]
public sealed class ProvinceItem
{
    [ProtoMember(1), DefaultValue("")] public string mProvinceEN { get; set; } = "";
    [ProtoMember(2), DefaultValue("")] public string mProvinceCN { get; set; } = "";
    [ProtoMember(3)] public int mID { get; set; }
}
