/*
 * Maps an attack-defence kind to its type, text ids and icons; GameTables indexes the rows by
 * mADID.
 */
using System.ComponentModel;
using ProtoBuf;

namespace Pimm.Shared.Tables;

/// <summary>Looks of the attack-defence kinds.</summary>
[Table("AttackDefensiveDescriptionTable", nameof(mADID))]
[ProtoContract]
public sealed class AttackDefensiveDescriptionTableItem
{
    /// <summary>Attack-defence kind.</summary>
    [ProtoMember(1)] public int mADID { get; set; }
    [ProtoMember(2)] public int mADType { get; set; }
    /// <summary>
    /// Starts as "" to match DefaultValue: protobuf-net omits a value equal to the default, so
    /// without the initializer it would read back as null.
    /// </summary>
    [ProtoMember(3), DefaultValue("")] public string mADIcon { get; set; } = "";
    [ProtoMember(4)] public int mNameLocID { get; set; }
    [ProtoMember(5)] public int mDesLocID { get; set; }
    /// <summary>Small icon sprite.</summary>
    [ProtoMember(6), DefaultValue("")] public string mADSmallIcon { get; set; } = "";
}
