using System.ComponentModel;
using ProtoBuf;

namespace Pimm.Shared.Tables;

/// <summary>Skins of the heroes.</summary>
[Table("TankSkin", nameof(mID))]
[ProtoContract]
public sealed class TankSkinItem
{
    [ProtoMember(1)] public int mID { get; set; }
    [ProtoMember(2), DefaultValue("")] public string mName { get; set; } = "";
    /// <summary>Model asset name.</summary>
    [ProtoMember(3), DefaultValue("")] public string mArtName { get; set; } = "";
    /// <summary>Icon texture name.</summary>
    [ProtoMember(4), DefaultValue("")] public string mUIArtName { get; set; } = "";
    [ProtoMember(5)] public int mNameLocID { get; set; }
    [ProtoMember(6), DefaultValue("")] public string mDes { get; set; } = "";
    [ProtoMember(7)] public int mDesLocID { get; set; }
    /// <summary>Texture shown in kill banners.</summary>
    [ProtoMember(8), DefaultValue("")] public string mKillUIArtName { get; set; } = "";
    /// <summary>Hero the skin belongs to.</summary>
    [ProtoMember(9)] public int mTankID { get; set; }
    /// <summary>As TankShellItem.mTankProperty.</summary>
    [ProtoMember(10), DefaultValue("")] public string mTankProperty { get; set; } = "";
    [ProtoMember(11)] public int mTankChip { get; set; }
    [ProtoMember(12)] public int mDraskHp { get; set; }
    /// <summary>List of values of the normal attack per skill level.</summary>
    [ProtoMember(13), DefaultValue("")] public string mAttack { get; set; } = "";
    /// <summary>List of values of the ultimate per skill level.</summary>
    [ProtoMember(14), DefaultValue("")] public string mSuperDamage { get; set; } = "";
    /// <summary>List of skill names.</summary>
    [ProtoMember(15), DefaultValue("")] public string mSkillName { get; set; } = "";
    /// <summary>Skill description shown in the skill tip.</summary>
    [ProtoMember(16), DefaultValue("")] public string mSkillDes { get; set; } = "";
    /// <summary>List of names of the normal attack's damage lines.</summary>
    [ProtoMember(17), DefaultValue("")] public string mActtackDamageName { get; set; } = "";
    /// <summary>List of names of the ultimate's damage lines.</summary>
    [ProtoMember(18), DefaultValue("")] public string mSuperDamageName { get; set; } = "";
    /// <summary>Normal attack of this skin; above 0 it replaces the hero's own.</summary>
    [ProtoMember(19)] public int mAttackSkillID { get; set; }
    /// <summary>Ultimate of this skin.</summary>
    [ProtoMember(20)] public int mSuperSkillID { get; set; }
    [ProtoMember(21)] public float mRange { get; set; }
    /// <summary>Alternative model asset name.</summary>
    [ProtoMember(22), DefaultValue("")] public string mOrcArtName { get; set; } = "";
    [ProtoMember(23)] public int mSkillItem { get; set; }
    [ProtoMember(24), DefaultValue("")] public string mProperty { get; set; } = "";
    [ProtoMember(25)] public int mQuilty { get; set; }
    /// <summary>Voice played when the hero is shown.</summary>
    [ProtoMember(26), DefaultValue("")] public string mHeroSound { get; set; } = "";
}
