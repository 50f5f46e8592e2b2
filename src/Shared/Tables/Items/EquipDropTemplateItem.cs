using System.ComponentModel;
using ProtoBuf;

namespace Pimm.Shared.Tables;

/// <summary>Drop templates of up to twelve weighted drop libraries.</summary>
[Table("EquipDropTemplate", nameof(mID))]
[ProtoContract]
public sealed class EquipDropTemplateItem
{
    [ProtoMember(1)] public int mID { get; set; }
    [ProtoMember(2), DefaultValue("")] public string mDes { get; set; } = "";
    [ProtoMember(3)] public int mLibID1 { get; set; }
    [ProtoMember(4)] public int mWight1 { get; set; }
    [ProtoMember(5)] public int mLibID2 { get; set; }
    [ProtoMember(6)] public int mWight2 { get; set; }
    [ProtoMember(7)] public int mLibID3 { get; set; }
    [ProtoMember(8)] public int mWight3 { get; set; }
    [ProtoMember(9)] public int mLibID4 { get; set; }
    [ProtoMember(10)] public int mWight4 { get; set; }
    [ProtoMember(11)] public int mLibID5 { get; set; }
    [ProtoMember(12)] public int mWight5 { get; set; }
    [ProtoMember(13)] public int mLibID6 { get; set; }
    [ProtoMember(14)] public int mWight6 { get; set; }
    [ProtoMember(15)] public int mLibID7 { get; set; }
    [ProtoMember(16)] public int mWight7 { get; set; }
    [ProtoMember(17)] public int mLibID8 { get; set; }
    [ProtoMember(18)] public int mWight8 { get; set; }
    [ProtoMember(19)] public int mLibID9 { get; set; }
    [ProtoMember(20)] public int mWight9 { get; set; }
    [ProtoMember(21)] public int mLibID10 { get; set; }
    [ProtoMember(22)] public int mWight10 { get; set; }
    [ProtoMember(23)] public int mLibID11 { get; set; }
    [ProtoMember(24)] public int mWight11 { get; set; }
    [ProtoMember(25)] public int mLibID12 { get; set; }
    [ProtoMember(26)] public int mWight12 { get; set; }
}
