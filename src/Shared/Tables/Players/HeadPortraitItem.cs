using System.ComponentModel;
using ProtoBuf;

namespace Pimm.Shared.Tables;

/// <summary>Player portraits.</summary>
[Table("HeadPortrait", nameof(mID))]
[ProtoContract]
public sealed class HeadPortraitItem
{
    [ProtoMember(1)] public int mID { get; set; }
    /// <summary>Portrait texture name.</summary>
    [ProtoMember(2), DefaultValue("")] public string mIcon { get; set; } = "";
}
