using System.ComponentModel;
using ProtoBuf;

namespace Pimm.Shared.Tables;

/// <summary>Building levels.</summary>
[Table("BuildingLvUp", nameof(mBuildingId))]
[ProtoContract]
public sealed class BuildingLvUpItem
{
    /// <summary>Building kind; 7 is the base, 12 the hero building.</summary>
    [ProtoMember(1)] public int mBuildingType { get; set; }
    [ProtoMember(2)] public int mBuildingId { get; set; }
    /// <summary>Level of the building.</summary>
    [ProtoMember(3)] public int mBuildingLevel { get; set; }
    /// <summary>Award strings of the upgrade cost: first group for the player-designed map, second for the base.</summary>
    [ProtoMember(4), DefaultValue("")] public string mBuildingLvUpNeed { get; set; } = "";
    /// <summary>Upgrade times in seconds, grouped as mBuildingLvUpNeed.</summary>
    [ProtoMember(5), DefaultValue("")] public string mBuildingLvUpTime { get; set; } = "";
    /// <summary>List of buildings unlocked by the next level.</summary>
    [ProtoMember(6), DefaultValue("")] public string mNextUnlockBuilding { get; set; } = "";
    /// <summary>Building id of the next level; 0 or less: none.</summary>
    [ProtoMember(7)] public int mNextBuildingId { get; set; }
    /// <summary>Effect played on level-up.</summary>
    [ProtoMember(8), DefaultValue("")] public string mLevelUpEffect { get; set; } = "";
    /// <summary>Buildings that must stand before the upgrade.</summary>
    [ProtoMember(9), DefaultValue("")] public string mLevelUpNeed { get; set; } = "";
    /// <summary>Building that must exist first.</summary>
    [ProtoMember(10), DefaultValue("")] public string mLockBuilding { get; set; } = "";
    /// <summary>Heroes unlocked by the next level.</summary>
    [ProtoMember(11), DefaultValue("")] public string mNextUnlockHero { get; set; } = "";
    /// <summary>Heroes shown as unlocked, in groups.</summary>
    [ProtoMember(12), DefaultValue("")] public string mNextUnlockHeroShow { get; set; } = "";
    [ProtoMember(13)] public int mMinGatherNum { get; set; }
    /// <summary>Effect shown as the gather hint.</summary>
    [ProtoMember(14), DefaultValue("")] public string mGatherIcon { get; set; } = "";
    [ProtoMember(15), DefaultValue("")] public string mCancelUp { get; set; } = "";
    [ProtoMember(16), DefaultValue("")] public string mSourceUTP { get; set; } = "";
    [ProtoMember(17)] public int mSourceYL { get; set; }
    /// <summary>Cards offered by the building.</summary>
    [ProtoMember(18), DefaultValue("")] public string mTotalCards { get; set; } = "";
}
