using System.ComponentModel;
using ProtoBuf;

namespace Pimm.Shared.Tables;

/// <summary>What raising a hero to a quality consumes, and how the quality looks.</summary>
[Table("QualityLvUp", nameof(mID))]
[ProtoContract]
public sealed class QualityLvUpItem
{
    [ProtoMember(1)] public int mID { get; set; }
    [ProtoMember(2)] public int mQuality { get; set; }
    /// <summary>Copies of the same hero needed to advance; 0: use mQualityNum.</summary>
    [ProtoMember(3)] public int mIDNum { get; set; }
    /// <summary>Heroes of quality mQualityUse needed when mIDNum is 0.</summary>
    [ProtoMember(4)] public int mQualityNum { get; set; }
    /// <summary>Head frame of the quality.</summary>
    [ProtoMember(5)] public int mQualityHead { get; set; }
    /// <summary>Stars shown for the quality.</summary>
    [ProtoMember(6)] public int mStarNum { get; set; }
    /// <summary>Background sprite of the quality.</summary>
    [ProtoMember(7), DefaultValue("")] public string mBgName { get; set; } = "";
    /// <summary>Gem icon of the quality.</summary>
    [ProtoMember(8), DefaultValue("")] public string mBgGem { get; set; } = "";
    /// <summary>Quality of the heroes consumed.</summary>
    [ProtoMember(9)] public int mQualityUse { get; set; }
}
