using System.ComponentModel;
using ProtoBuf;

namespace Pimm.Shared.Tables;

/// <summary>Hero level-up costs by level and quality.</summary>
[Table("PropLvUp", nameof(mOrderID))]
[ProtoContract]
public sealed class PropLvUpItem
{
    /// <summary>Hero level.</summary>
    [ProtoMember(1)] public int mID { get; set; }
    /// <summary>Hero quality the row applies to.</summary>
    [ProtoMember(2)] public int mQuality { get; set; }
    /// <summary>gold#chips: cost of raising the healing skill at this level.</summary>
    [ProtoMember(3), DefaultValue("")] public string mUpTreatmentCost { get; set; } = "";
    /// <summary>gold#chips: cost of raising the attack skill.</summary>
    [ProtoMember(4), DefaultValue("")] public string mUpAttackCost { get; set; } = "";
    /// <summary>gold#chips: cost of raising the ultimate.</summary>
    [ProtoMember(5), DefaultValue("")] public string mUpBigRecruitCost { get; set; } = "";
    /// <summary>gold#chips: cost of the level-up.</summary>
    [ProtoMember(6), DefaultValue("")] public string mUpLevelCost { get; set; } = "";
    /// <summary>Cost of a skill level-up.</summary>
    [ProtoMember(7), DefaultValue("")] public string mUpSkillLevelCost { get; set; } = "";
    /// <summary>mID + (mQuality - 1) x 300.</summary>
    [ProtoMember(8)] public int mOrderID { get; set; }
    /// <summary>item#count: dust needed for the level-up.</summary>
    [ProtoMember(9), DefaultValue("")] public string mUpNeedDust { get; set; } = "";
    /// <summary>item#count: potions needed for the level-up.</summary>
    [ProtoMember(10), DefaultValue("")] public string mUpNeedPotions { get; set; } = "";
    /// <summary>Quality the hero needs for this level.</summary>
    [ProtoMember(11)] public int mNeedQuality { get; set; }
}
