using System.ComponentModel;
using ProtoBuf;

namespace Pimm.Shared.Tables;

/// <summary>Sound names.</summary>
[Table("Sound", nameof(mID))]
[ProtoContract]
public sealed class SoundItem
{
    [ProtoMember(1)] public int mID { get; set; }
    /// <summary>Sound asset name.</summary>
    [ProtoMember(2), DefaultValue("")] public string mValue { get; set; } = "";
}
