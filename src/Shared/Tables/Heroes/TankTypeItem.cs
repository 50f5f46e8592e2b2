using ProtoBuf;

namespace Pimm.Shared.Tables;

/// <summary>Hero types.</summary>
[Table("TankType", nameof(mID))]
[ProtoContract]
public sealed class TankTypeItem
{
    [ProtoMember(1)] public int mID { get; set; }
    /// <summary>Text id of the type name.</summary>
    [ProtoMember(2)] public int mTypeNameLocalID { get; set; }
}
