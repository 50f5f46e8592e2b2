using ProtoBuf;

namespace Pimm.Shared.Tables;

/// <summary>Names of hero properties.</summary>
[Table("PropertyWord", nameof(mID))]
[ProtoContract]
public sealed class PropertyWordItem
{
    [ProtoMember(1)] public int mID { get; set; }
    /// <summary>Text id of the property name.</summary>
    [ProtoMember(2)] public int mLocID { get; set; }
}
