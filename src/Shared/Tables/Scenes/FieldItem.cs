using ProtoBuf;

namespace Pimm.Shared.Tables;

/// <summary>What players can put onto the battle fields that they draw.</summary>
[Table("Field", nameof(mID))]
[ProtoContract]
public sealed class FieldItem
{
    /// <summary>The block of battle maps.</summary>
    [ProtoMember(1)] public int mID { get; set; }
    /// <summary>The level of the home that brings it.</summary>
    [ProtoMember(2)] public int mHome { get; set; }
    /// <summary>How many there can be on a field.</summary>
    [ProtoMember(3)] public int mMost { get; set; }
    /// <summary>1: tanks drive through it.</summary>
    [ProtoMember(4)] public int mIsOpen { get; set; }
}
