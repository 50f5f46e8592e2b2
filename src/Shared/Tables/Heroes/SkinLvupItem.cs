using System.ComponentModel;
using ProtoBuf;

namespace Pimm.Shared.Tables;

/// <summary>Skin level-up costs.</summary>
[Table("SkinLvup", nameof(mID))]
[ProtoContract]
public sealed class SkinLvupItem
{
    [ProtoMember(1)] public int mID { get; set; }
    /// <summary>Quality the row applies to.</summary>
    [ProtoMember(2)] public int mQuality { get; set; }
    /// <summary>Skin level the row applies to.</summary>
    [ProtoMember(3)] public int mLevel { get; set; }
    /// <summary>item#count: cost of the level-up.</summary>
    [ProtoMember(4), DefaultValue("")] public string mCost { get; set; } = "";
    /// <summary>Tendency the row applies to.</summary>
    [ProtoMember(5)] public int mTendency { get; set; }
}
