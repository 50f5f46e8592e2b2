using System.ComponentModel;
using ProtoBuf;

namespace Pimm.Shared.Tables;

/// <summary>Gold for diamonds.</summary>
[Table("DiamondToGold", nameof(mID))]
[ProtoContract]
public sealed class DiamondToGoldItem
{
    [ProtoMember(1)] public int mID { get; set; }
    /// <summary>Gold received.</summary>
    [ProtoMember(2)] public int mGold { get; set; }
    /// <summary>Diamonds paid.</summary>
    [ProtoMember(3)] public int mDiamond { get; set; }
    [ProtoMember(4)] public int mNameLocID { get; set; }
    [ProtoMember(5)] public int mDecLocID { get; set; }
    /// <summary>Icon texture name.</summary>
    [ProtoMember(6), DefaultValue("")] public string mGoldIcon { get; set; } = "";
    [ProtoMember(7), DefaultValue("")] public string mName { get; set; } = "";
    [ProtoMember(8), DefaultValue("")] public string mDes { get; set; } = "";
}
