using System.ComponentModel;
using ProtoBuf;

namespace Pimm.Shared.Tables;

/// <summary>Fight team flags.</summary>
[Table("TeamFlag", nameof(mID))]
[ProtoContract]
public sealed class TeamFlagItem
{
    [ProtoMember(1)] public int mID { get; set; }
    /// <summary>Flag texture name.</summary>
    [ProtoMember(2), DefaultValue("")] public string mIcon { get; set; } = "";
}
