using System.ComponentModel;
using ProtoBuf;

namespace Pimm.Shared.Tables;

/// <summary>Parts of random player names.</summary>
[Table("Name", nameof(mID))]
[ProtoContract]
public sealed class NameItem
{
    /// <summary>A first name part; empty: none.</summary>
    [ProtoMember(1), DefaultValue("")] public string mName1 { get; set; } = "";
    /// <summary>A second name part; empty: none.</summary>
    [ProtoMember(2), DefaultValue("")] public string mName2 { get; set; } = "";
    [ProtoMember(3)] public int mID { get; set; }
}
