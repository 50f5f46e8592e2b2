using System.ComponentModel;
using ProtoBuf;

namespace Pimm.Shared.Tables;

/// <summary>Global values.</summary>
[Table("Global", nameof(mID))]
[ProtoContract]
public sealed class GlobalItem
{
    /// <summary>What the value means.</summary>
    [ProtoMember(1)] public int mID { get; set; }
    /// <summary>The value as the battle room reads it, and for PvE.</summary>
    [ProtoMember(2), DefaultValue("")] public string mValue { get; set; } = "";
    /// <summary>The value as the screens read it.</summary>
    [ProtoMember(3), DefaultValue("")] public string mValue1 { get; set; } = "";
    /// <summary>Name by which the battle room finds the value.</summary>
    [ProtoMember(4), DefaultValue("")] public string mName { get; set; } = "";
}
