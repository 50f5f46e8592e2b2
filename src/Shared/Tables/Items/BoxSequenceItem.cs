using ProtoBuf;

namespace Pimm.Shared.Tables;

/// <summary>A sequence of goods.</summary>
[Table("BoxSequence", nameof(mID))]
[ProtoContract]
public sealed class BoxSequenceItem
{
    [ProtoMember(1)] public int mID { get; set; }
    [ProtoMember(2)] public int mGoodsID { get; set; }
}
