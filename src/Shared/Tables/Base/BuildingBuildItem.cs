using System.ComponentModel;
using ProtoBuf;

namespace Pimm.Shared.Tables;

/// <summary>Buildings that can be built on the base.</summary>
[Table("BuildingBuild", nameof(mBuildingId))]
[ProtoContract]
public sealed class BuildingBuildItem
{
    /// <summary>Building kind.</summary>
    [ProtoMember(1)] public int mBuildingType { get; set; }
    /// <summary>Building (an element).</summary>
    [ProtoMember(2)] public int mBuildingId { get; set; }
    /// <summary>Award string of the cost.</summary>
    [ProtoMember(3), DefaultValue("")] public string mBuildNeed { get; set; } = "";
    [ProtoMember(4), DefaultValue("")] public string mUnlockCard { get; set; } = "";
    /// <summary>Player level that unlocks the building.</summary>
    [ProtoMember(5)] public int mUnlockLv { get; set; }
    [ProtoMember(6)] public int mNeedBuild { get; set; }
    [ProtoMember(7)] public int mCostAdd { get; set; }
    [ProtoMember(8)] public int mCostCount { get; set; }
    [ProtoMember(9), DefaultValue("")] public string mBuildingIcon { get; set; } = "";
    /// <summary>Shop row that sells the building.</summary>
    [ProtoMember(10)] public int mShopId { get; set; }
}
