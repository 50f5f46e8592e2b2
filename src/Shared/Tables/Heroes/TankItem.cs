using System.ComponentModel;
using ProtoBuf;

namespace Pimm.Shared.Tables;

/// <summary>Heroes, and with them creatures' roles, NPC tanks and buildings.</summary>
[Table("Tank", nameof(mID))]
[ProtoContract]
public sealed class TankItem
{
    [ProtoMember(1)] public int mID { get; set; }
    [ProtoMember(2), DefaultValue("")] public string mName { get; set; } = "";
    /// <summary>Skill of the hero; for card heroes (mNPCType 9) its four effect cells name the models shown.</summary>
    [ProtoMember(3)] public int mSkillID { get; set; }
    /// <summary>Item id of the hero's skill item.</summary>
    [ProtoMember(4)] public int mSkillItem { get; set; }
    /// <summary>How often an NPC comes back.</summary>
    [ProtoMember(5)] public int mEquipCount { get; set; }
    /// <summary>Portrait texture name.</summary>
    [ProtoMember(6), DefaultValue("")] public string mUIArtName { get; set; } = "";
    [ProtoMember(7)] public int mNameLocID { get; set; }
    [ProtoMember(8), DefaultValue("")] public string mDes { get; set; } = "";
    [ProtoMember(9)] public int mDesLocID { get; set; }
    /// <summary>Where skill effects start.</summary>
    [ProtoMember(10)] public int mLanchObj { get; set; }
    [ProtoMember(11)] public int mRobit { get; set; }
    /// <summary>Item that stands for the hero.</summary>
    [ProtoMember(12)] public int mItemID { get; set; }
    [ProtoMember(13)] public int mShopID { get; set; }
    /// <summary>Fire cooldown in ms.</summary>
    [ProtoMember(15)] public int mFrieCD { get; set; }
    /// <summary>How far its bullets fly.</summary>
    [ProtoMember(17)] public float mHitArea { get; set; }
    /// <summary>Base hit points.</summary>
    [ProtoMember(18)] public int mHp { get; set; }
    [ProtoMember(19)] public int mAttackDamage { get; set; }
    /// <summary>How fast its bullets fly.</summary>
    [ProtoMember(20)] public float mAttackSpeed { get; set; }
    [ProtoMember(21)] public float mSpeed { get; set; }
    [ProtoMember(22), DefaultValue("")] public string mTankShowProperty { get; set; } = "";
    [ProtoMember(23)] public int mTankType { get; set; }
    [ProtoMember(24), DefaultValue("")] public string mTankAllSkinShow { get; set; } = "";
    /// <summary>Skin worn when none is chosen.</summary>
    [ProtoMember(25)] public int mTankDefaultSkinID { get; set; }
    [ProtoMember(26), DefaultValue("")] public string mTankAllShellShow { get; set; } = "";
    /// <summary>Shell used when none is chosen.</summary>
    [ProtoMember(27)] public int mTankDefaultShellID { get; set; }
    /// <summary>0 hero, 1 guard, 2 turret, 3 creep, 4 boss, 5 standing creep, 6 gas, 7 crystal, 8 tree, 9 card, 10 air, 11 to 14 buildings.</summary>
    [ProtoMember(28)] public int mNPCType { get; set; }
    /// <summary>How many tiles a bullet pushes what it hits.</summary>
    [ProtoMember(29)] public float mWarnTime { get; set; }
    [ProtoMember(30), DefaultValue("")] public string mDeviationVars { get; set; } = "";
    [ProtoMember(31), DefaultValue("")] public string mTipsID { get; set; } = "";
    /// <summary>Skill id of the normal attack.</summary>
    [ProtoMember(32)] public int mAttackSkillID { get; set; }
    /// <summary>Base quality, from 1.</summary>
    [ProtoMember(33)] public int mQuilty { get; set; }
    /// <summary>1: listed among the player's heroes.</summary>
    [ProtoMember(34)] public int mIsHero { get; set; }
    [ProtoMember(35)] public int mToChips { get; set; }
    /// <summary>Chips needed to unlock the hero.</summary>
    [ProtoMember(36)] public int mBuyChips { get; set; }
    [ProtoMember(37)] public int mAngryReinstate { get; set; }
    [ProtoMember(38)] public int mBulletBaseReinstate { get; set; }
    /// <summary>Shop row that sells the hero.</summary>
    [ProtoMember(39)] public int mBuyHeroShopID { get; set; }
    /// <summary>Sound on entering battle.</summary>
    [ProtoMember(40), DefaultValue("")] public string mSfxStart { get; set; } = "";
    /// <summary>Second entry sound, used instead of mSfxStart when not empty.</summary>
    [ProtoMember(41), DefaultValue("")] public string mSfxStart2 { get; set; } = "";
    [ProtoMember(42), DefaultValue("")] public string mSfxHurt { get; set; } = "";
    /// <summary>Sound on death.</summary>
    [ProtoMember(43), DefaultValue("")] public string mSfxDie { get; set; } = "";
    /// <summary>x#y: offset of the gun point where curved shots start.</summary>
    [ProtoMember(44), DefaultValue("")] public string mGunPoint { get; set; } = "";
    /// <summary>Side offset of the firing gun; its sign flips after every shot.</summary>
    [ProtoMember(45)] public int mGunOffset { get; set; }
    /// <summary>Energy cost of the hero card.</summary>
    [ProtoMember(46)] public int mEnergyPoint { get; set; }
    /// <summary>List; the first number is the attack-defence kind whose small icon is shown.</summary>
    [ProtoMember(47), DefaultValue("")] public string mADType { get; set; } = "";
    [ProtoMember(48)] public int mCanAttackOverWall { get; set; }
    /// <summary>Race, from 1.</summary>
    [ProtoMember(49)] public int mRaceType { get; set; }
    /// <summary>Text id of the unlock hint.</summary>
    [ProtoMember(50)] public int mUnLockHeroDes { get; set; }
    /// <summary>List of building ids, one per health level.</summary>
    [ProtoMember(51), DefaultValue("")] public string mTankBuilding { get; set; } = "";
    [ProtoMember(52)] public int mCardPlaceType { get; set; }
    /// <summary>Buff whose duration gives the hero's countdown.</summary>
    [ProtoMember(53)] public int mPassiveBuff1 { get; set; }
    /// <summary>Placement of the card's art: 6, 7 or other.</summary>
    [ProtoMember(54)] public int mCardPosition { get; set; }
    /// <summary>1: shown in hero lists and counts.</summary>
    [ProtoMember(55)] public int mIsDisplay { get; set; }
    /// <summary>Not 0: unlocked through PvE.</summary>
    [ProtoMember(56)] public int mIsPve { get; set; }
    [ProtoMember(57)] public int mCardSize { get; set; }
    [ProtoMember(58), DefaultValue("")] public string mCardUseCondition { get; set; } = "";
    [ProtoMember(59), DefaultValue("")] public string mAttackFilter { get; set; } = "";
    [ProtoMember(60)] public int mAttackWaitTime { get; set; }
    [ProtoMember(61), DefaultValue("")] public string mBulletCollision { get; set; } = "";
    [ProtoMember(62)] public int mCommonSkillUseType { get; set; }
    [ProtoMember(63)] public int mPassiveSkill1 { get; set; }
    [ProtoMember(64)] public int mPassiveSkill2 { get; set; }
    [ProtoMember(65)] public int mPassiveSkill3 { get; set; }
    [ProtoMember(66)] public int mPassiveSkill4 { get; set; }
    [ProtoMember(67)] public int mPassiveBuff2 { get; set; }
    [ProtoMember(68)] public int mBurnSkill { get; set; }
    [ProtoMember(69)] public float mCommanderSpeed { get; set; }
    [ProtoMember(70)] public int mAddAngerValue { get; set; }
    [ProtoMember(71)] public float mSpeedCeiling { get; set; }
    [ProtoMember(72)] public int mBRestoreSpeedCeiling { get; set; }
    [ProtoMember(73)] public int mBulletCeiling { get; set; }
    [ProtoMember(74)] public int mInitBullet { get; set; }
    [ProtoMember(75), DefaultValue("")] public string mBSpeedAttenuation { get; set; } = "";
    [ProtoMember(76)] public float mBSpeedCeiling { get; set; }
    [ProtoMember(77), DefaultValue("")] public string mLifeUp { get; set; } = "";
    [ProtoMember(78), DefaultValue("")] public string mAttackUp { get; set; } = "";
    [ProtoMember(79), DefaultValue("")] public string mSuperAttackUp { get; set; } = "";
    [ProtoMember(80), DefaultValue("")] public string mBossUpCoefficient { get; set; } = "";
    [ProtoMember(81), DefaultValue("")] public string mCommanderUpCoefficient { get; set; } = "";
    [ProtoMember(82)] public int mLifeUp2 { get; set; }
    [ProtoMember(83)] public int mAttackUp2 { get; set; }
    [ProtoMember(84)] public int mSuperAttackUp2 { get; set; }
    [ProtoMember(85)] public int mSkillCD { get; set; }
    [ProtoMember(86), DefaultValue("")] public string mChipGet { get; set; } = "";
    [ProtoMember(87)] public int mIsImpactArea { get; set; }
    /// <summary>1: the skin material shows the hero effect.</summary>
    [ProtoMember(88)] public int mIsShowEffect { get; set; }
    [ProtoMember(89), DefaultValue("")] public string mHeroUnLockStage { get; set; } = "";
    /// <summary>Job, from 0.</summary>
    [ProtoMember(90)] public int mPositioningShow { get; set; }
    [ProtoMember(91)] public int mSuperSkillDemage { get; set; }
    /// <summary>Tendency, 1 to 3.</summary>
    [ProtoMember(92)] public int mTendency { get; set; }
    [ProtoMember(93)] public int mAddAngerByDemage { get; set; }
    /// <summary>Base power.</summary>
    [ProtoMember(94)] public int mPower { get; set; }
    /// <summary>Base agility.</summary>
    [ProtoMember(95)] public int mAgile { get; set; }
    /// <summary>Base intelligence.</summary>
    [ProtoMember(96)] public int mIntelligence { get; set; }
    /// <summary>Base physical attack.</summary>
    [ProtoMember(97)] public int mAttack { get; set; }
    /// <summary>Base magic attack.</summary>
    [ProtoMember(98)] public int mMagic { get; set; }
    /// <summary>Base armour.</summary>
    [ProtoMember(99)] public int mArmor { get; set; }
    /// <summary>Base magic armour.</summary>
    [ProtoMember(100)] public int mMagicArmor { get; set; }
    /// <summary>List of 13 integers: power gained per fight level at each quality.</summary>
    [ProtoMember(101), DefaultValue("")] public string mPowerUp { get; set; } = "";
    /// <summary>As mPowerUp, for agility.</summary>
    [ProtoMember(102), DefaultValue("")] public string mAgileUp { get; set; } = "";
    /// <summary>As mPowerUp, for intelligence.</summary>
    [ProtoMember(103), DefaultValue("")] public string mIntelligenceUp { get; set; } = "";
    /// <summary>power#agility#intelligence gained per quality step above the base quality.</summary>
    [ProtoMember(104), DefaultValue("")] public string mAdvancedUp { get; set; } = "";
    [ProtoMember(105), DefaultValue("")] public string mUnLockSkillLevel { get; set; } = "";
    /// <summary>Text id of the hero's role.</summary>
    [ProtoMember(106)] public int mResponsibility { get; set; }
    /// <summary>Ultimate, as skill#fromLevel#toLevel groups; the group that holds the fight level is in force.</summary>
    [ProtoMember(107), DefaultValue("")] public string mSuperSkill { get; set; } = "";
    /// <summary>First skill, as mSuperSkill.</summary>
    [ProtoMember(108), DefaultValue("")] public string mSkill1 { get; set; } = "";
    /// <summary>Second skill, as mSuperSkill.</summary>
    [ProtoMember(109), DefaultValue("")] public string mSkill2 { get; set; } = "";
    /// <summary>Passive skill, as mSuperSkill.</summary>
    [ProtoMember(110), DefaultValue("")] public string mNewPassiveSkill1 { get; set; } = "";
    [ProtoMember(111)] public int mExp2Gold { get; set; }
    [ProtoMember(112), DefaultValue("")] public string mSkill1Sequence { get; set; } = "";
    [ProtoMember(113), DefaultValue("")] public string mSkill2Sequence { get; set; } = "";
    /// <summary>Skill id of the skill that leads into the ultimate.</summary>
    [ProtoMember(115)] public int mPreSuperSkillID { get; set; }
}
