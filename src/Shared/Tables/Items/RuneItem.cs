using System.ComponentModel;
using ProtoBuf;

namespace Pimm.Shared.Tables;

/// <summary>Runes and science levels.</summary>
[Table("Rune", nameof(mID))]
[ProtoContract]
public sealed class RuneItem
{
    [ProtoMember(1)] public int mID { get; set; }
    /// <summary>Text id of the name.</summary>
    [ProtoMember(2)] public int mName { get; set; }
    /// <summary>Icon texture name.</summary>
    [ProtoMember(3), DefaultValue("")] public string mArtID { get; set; } = "";
    /// <summary>Rune kind; fits slots of the same kind.</summary>
    [ProtoMember(4)] public int mType { get; set; }
    /// <summary>Quality; also the level counted for the page's total level.</summary>
    [ProtoMember(5)] public int mQuilty { get; set; }
    /// <summary>List of property#value pairs (PropertyItem).</summary>
    [ProtoMember(6), DefaultValue("")] public string mProperty { get; set; } = "";
    /// <summary>Sale price.</summary>
    [ProtoMember(7)] public int mPrice { get; set; }
    [ProtoMember(8), DefaultValue("")] public string mName1 { get; set; } = "";
    /// <summary>Text id of the property description.</summary>
    [ProtoMember(9)] public int mPropertyDes { get; set; }
    /// <summary>Names of the properties that the rune gives in battle.</summary>
    [ProtoMember(10), DefaultValue("")] public string mServerProperty { get; set; } = "";
    [ProtoMember(11)] public int mSuperpositionMax { get; set; }
    /// <summary>Job that the science level belongs to.</summary>
    [ProtoMember(12)] public int mCardType { get; set; }
    /// <summary>Slot of the science page.</summary>
    [ProtoMember(13)] public int mSlot { get; set; }
    /// <summary>Level within the slot.</summary>
    [ProtoMember(14)] public int mLevel { get; set; }
    /// <summary>Award string of the cost of this level.</summary>
    [ProtoMember(15), DefaultValue("")] public string mCost { get; set; } = "";
    /// <summary>Base level needed.</summary>
    [ProtoMember(16)] public int mBaseLevelLimit { get; set; }
}
