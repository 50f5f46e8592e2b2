using ProtoBuf;

namespace Pimm.Shared.Tables;

/// <summary>Equipment forge levels.</summary>
[Table("EquipLvUp", nameof(mID))]
[ProtoContract]
public sealed class EquipLvUpItem
{
    [ProtoMember(1)] public int mID { get; set; }
    /// <summary>Quality the row applies to.</summary>
    [ProtoMember(2)] public int mEquipQuilty { get; set; }
    /// <summary>Equipment level the row applies to.</summary>
    [ProtoMember(3)] public int mEquipLevel { get; set; }
    /// <summary>Forge experience needed for the level.</summary>
    [ProtoMember(4)] public int mEquipNeedExp { get; set; }
}
