using System.ComponentModel;
using ProtoBuf;

namespace Pimm.Shared.Tables;

/// <summary>Skills of heroes, NPCs and items.</summary>
[Table("Skill", nameof(mID))]
[ProtoContract]
public sealed class SkillItem
{
    [ProtoMember(1)] public int mID { get; set; }
    [ProtoMember(2), DefaultValue("")] public string mSkillName { get; set; } = "";
    /// <summary>Skill kind; 2 is left out of the hero's skill list.</summary>
    [ProtoMember(3)] public int mSkillType { get; set; }
    /// <summary>How the battle actor reacts when the skill is used.</summary>
    [ProtoMember(4)] public int mUseType { get; set; }
    /// <summary>Effect cell: a keyword for the kind of effect, then its arguments.</summary>
    [ProtoMember(5), DefaultValue("")] public string mSkillEffect1 { get; set; } = "";
    /// <summary>As mSkillEffect1.</summary>
    [ProtoMember(6), DefaultValue("")] public string mSkillEffect2 { get; set; } = "";
    /// <summary>As mSkillEffect1.</summary>
    [ProtoMember(7), DefaultValue("")] public string mSkillEffect3 { get; set; } = "";
    /// <summary>As mSkillEffect1.</summary>
    [ProtoMember(8), DefaultValue("")] public string mSkillEffect4 { get; set; } = "";
    /// <summary>Drive cell: how the skill's bullets, curves and missiles move.</summary>
    [ProtoMember(11), DefaultValue("")] public string mSkillDrive { get; set; } = "";
    /// <summary>Item that stands for the skill.</summary>
    [ProtoMember(12)] public int mSkillItemID { get; set; }
    /// <summary>Sound on use; this one or mSkillSound2, each with even chance.</summary>
    [ProtoMember(13), DefaultValue("")] public string mSkillSound { get; set; } = "";
    [ProtoMember(14)] public int mSkillUseID { get; set; }
    [ProtoMember(15)] public int mIsDisappear { get; set; }
    /// <summary>Below 1 its action file isn't played. Without the column, all are.</summary>
    [ProtoMember(16), DefaultValue(1)] public int mUseSkill { get; set; } = 1;
    /// <summary>Cooldown in ms.</summary>
    [ProtoMember(17)] public int mCDTime { get; set; }
    [ProtoMember(18)] public float mDamageRange { get; set; }
    [ProtoMember(19)] public float mAttackRange { get; set; }
    [ProtoMember(22)] public int mIsWarn { get; set; }
    [ProtoMember(23)] public int mIsNormalAtt { get; set; }
    /// <summary>Kind of presentation.</summary>
    [ProtoMember(24), DefaultValue("")] public string mSkillShowType { get; set; } = "";
    [ProtoMember(25)] public int mEntityID { get; set; }
    /// <summary>Buffs that the skill can put on.</summary>
    [ProtoMember(26), DefaultValue("")] public string mBuffID { get; set; } = "";
    /// <summary>Shell of the skill's bullets.</summary>
    [ProtoMember(27)] public int mBulletID { get; set; }
    /// <summary>Duration of a continuous skill in ms.</summary>
    [ProtoMember(28)] public int mSkillContinuousTime { get; set; }
    /// <summary>Second sound on use.</summary>
    [ProtoMember(29), DefaultValue("")] public string mSkillSound2 { get; set; } = "";
    [ProtoMember(30)] public int mEnergyPoint { get; set; }
    [ProtoMember(31), DefaultValue("")] public string mDestoryBuild { get; set; } = "";
    [ProtoMember(32)] public int mIsSuperAttack { get; set; }
    [ProtoMember(33), DefaultValue("")] public string mUseConditions1 { get; set; } = "";
    [ProtoMember(34), DefaultValue("")] public string mUseConditions2 { get; set; } = "";
    [ProtoMember(35), DefaultValue("")] public string mUseCost1 { get; set; } = "";
    [ProtoMember(36), DefaultValue("")] public string mUseCost2 { get; set; } = "";
    [ProtoMember(37), DefaultValue("")] public string mSelectTarget { get; set; } = "";
    [ProtoMember(38), DefaultValue("")] public string mFilterTarget1 { get; set; } = "";
    [ProtoMember(39), DefaultValue("")] public string mFilterTarget2 { get; set; } = "";
    [ProtoMember(40)] public float mBulletDistance { get; set; }
    [ProtoMember(41)] public int mBulletDamage { get; set; }
    [ProtoMember(42)] public int mInitBullet { get; set; }
    [ProtoMember(43)] public float mBulletBaseSpeed { get; set; }
    [ProtoMember(44)] public int mAIUseRule1 { get; set; }
    /// <summary>Icon texture name.</summary>
    [ProtoMember(45), DefaultValue("")] public string mSkillIcon { get; set; } = "";
    /// <summary>Text id of the skill name.</summary>
    [ProtoMember(46)] public int mSkillNameLoc { get; set; }
    /// <summary>Text id of the description, a format text.</summary>
    [ProtoMember(47)] public int mSkillDesLoc { get; set; }
    /// <summary>Text id of the upgrade description, a format text.</summary>
    [ProtoMember(48)] public int mSkillUpDesLoc { get; set; }
    /// <summary>Values for the description's format text.</summary>
    [ProtoMember(49), DefaultValue("")] public string mSkillDesLocParameter { get; set; } = "";
    [ProtoMember(50)] public int mTargetTeam { get; set; }
    [ProtoMember(51)] public int mTargetFeature { get; set; }
}
