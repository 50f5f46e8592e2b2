using ProtoBuf;

namespace Pimm.Shared.Tables;

/// <summary>Rune page slots.</summary>
[Table("RuneSlot", nameof(mID))]
[ProtoContract]
public sealed class RuneSlotItem
{
    [ProtoMember(1)] public int mID { get; set; }
    /// <summary>Rune kind the slot takes.</summary>
    [ProtoMember(2)] public int mType { get; set; }
    /// <summary>Player level that opens the slot.</summary>
    [ProtoMember(3)] public int mLimitLevel { get; set; }
}
