using System.ComponentModel;
using ProtoBuf;

namespace Pimm.Shared.Tables;

/// <summary>Words not allowed in names.</summary>
[Table("ReservedWords", nameof(mID))]
[ProtoContract]
public sealed class ReservedWordsItem
{
    /// <summary>A word that names and messages must not contain.</summary>
    [ProtoMember(1), DefaultValue("")] public string mKey { get; set; } = "";
    [ProtoMember(2)] public int mID { get; set; }
}
