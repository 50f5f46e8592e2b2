using System.ComponentModel;
using ProtoBuf;

namespace Pimm.Shared.Tables;

/// <summary>Cup levels.</summary>
[Table("Cuplevel", nameof(mCupLevel))]
[ProtoContract]
public sealed class CuplevelItem
{
    [ProtoMember(1)] public int mCupLevel { get; set; }
    /// <summary>Cups needed for the level.</summary>
    [ProtoMember(2)] public int mCupNum { get; set; }
    [ProtoMember(3), DefaultValue("")] public string mIcon { get; set; } = "";
}
