using ProtoBuf;

namespace Pimm.Shared.Tables;

/// <summary>Resonance cells.</summary>
[Table("CrystalLattice", nameof(mID))]
[ProtoContract]
public sealed class CrystalLatticeItem
{
    [ProtoMember(1)] public int mID { get; set; }
    /// <summary>Level that opens the cell.</summary>
    [ProtoMember(2)] public int mOpenLv { get; set; }
    /// <summary>Cost of opening it early.</summary>
    [ProtoMember(3)] public int mOpenCost { get; set; }
    /// <summary>Waiting time in seconds after removing a hero.</summary>
    [ProtoMember(4)] public int mWaitTime { get; set; }
}
