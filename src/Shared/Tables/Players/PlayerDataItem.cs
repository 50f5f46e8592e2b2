using System.ComponentModel;
using ProtoBuf;

namespace Pimm.Shared.Tables;

/// <summary>Base level, tier and commander cards for a base id.</summary>
[Table("PlayerData", nameof(mBaseID))]
[ProtoContract]
public sealed class PlayerDataItem
{
    [ProtoMember(1)] public int mBaseID { get; set; }
    [ProtoMember(2)] public int mBaseLevel { get; set; }
    [ProtoMember(3), DefaultValue("")] public string mSegmentLevel { get; set; } = "";
    [ProtoMember(4), DefaultValue("")] public string mCommanderCards1 { get; set; } = "";
    [ProtoMember(5), DefaultValue("")] public string mCommanderCards2 { get; set; } = "";
    [ProtoMember(6), DefaultValue("")] public string mCommanderCards3 { get; set; } = "";
    [ProtoMember(7), DefaultValue("")] public string mCommanderCards4 { get; set; } = "";
    [ProtoMember(8), DefaultValue("")] public string mCommanderCards5 { get; set; } = "";
    [ProtoMember(9), DefaultValue("")] public string mCommanderCards6 { get; set; } = "";
    [ProtoMember(10), DefaultValue("")] public string mCommanderCards7 { get; set; } = "";
    [ProtoMember(11), DefaultValue("")] public string mCommanderCards8 { get; set; } = "";
    [ProtoMember(12), DefaultValue("")] public string mCommanderCards9 { get; set; } = "";
    [ProtoMember(13), DefaultValue("")] public string mCommanderCards10 { get; set; } = "";
    [ProtoMember(14), DefaultValue("")] public string mCommanderCards11 { get; set; } = "";
    [ProtoMember(15), DefaultValue("")] public string mCommanderCards12 { get; set; } = "";
}
