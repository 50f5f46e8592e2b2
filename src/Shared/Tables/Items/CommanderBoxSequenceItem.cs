using ProtoBuf;

namespace Pimm.Shared.Tables;

/// <summary>A second sequence of goods.</summary>
[Table("CommanderBoxSequence", nameof(mID))]
[ProtoContract]
public sealed class CommanderBoxSequenceItem
{
    [ProtoMember(1)] public int mID { get; set; }
    [ProtoMember(2)] public int mGoodsID { get; set; }
}
