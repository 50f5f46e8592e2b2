using ProtoBuf;

namespace Pimm.Shared.Tables;

/// <summary>Revive waiting times by death count.</summary>
[Table("Relive", nameof(mDeathID))]
[ProtoContract]
public sealed class ReliveItem
{
    [ProtoMember(1)] public int mDeathID { get; set; }
    [ProtoMember(2)] public int mReliveTime { get; set; }
}
