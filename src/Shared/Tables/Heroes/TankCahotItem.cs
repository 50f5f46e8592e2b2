/*
 * Holds hero rows much like those of TankItem, but as a table of its own. GameTables caches by row
 * class, so a lookup of TankItem never reaches these rows, and the same id can stand in both
 * tables with different values. Nothing here computes or checks a value; the class only carries
 * what the table holds.
 */
using System.ComponentModel;
using ProtoBuf;

namespace Pimm.Shared.Tables;

/// <summary>A second, idle list of heroes.</summary>
[Table("TankCahot", nameof(mID))]
[ProtoContract]
public sealed class TankCahotItem
{
    /// <summary>
    /// Key of the table; when an id repeats, the last row wins but keeps the first one's place in
    /// the order.
    /// </summary>
    [ProtoMember(1)] public int mID { get; set; }
    [ProtoMember(2), DefaultValue("")] public string mName { get; set; } = "";
    /// <summary>
    /// From here on the member numbers part from TankItem, where 3 is mSkillID and mSkillItem is 4,
    /// so packed rows of one class can't be read as the other.
    /// </summary>
    [ProtoMember(3)] public int mSkillItem { get; set; }
    [ProtoMember(4)] public int mEquipCount { get; set; }
    [ProtoMember(5), DefaultValue("")] public string mArtName { get; set; } = "";
    [ProtoMember(6)] public int mNameLocID { get; set; }
    [ProtoMember(7), DefaultValue("")] public string mDes { get; set; } = "";
    [ProtoMember(8)] public int mDesLocID { get; set; }
    [ProtoMember(9)] public int mLanchObj { get; set; }
    [ProtoMember(10)] public int mRobit { get; set; }
    [ProtoMember(11)] public int mItemID { get; set; }
    [ProtoMember(12), DefaultValue("")] public string mDeathEffect { get; set; } = "";
    [ProtoMember(13)] public int mFrieCD { get; set; }
    [ProtoMember(14), DefaultValue("")] public string mBecureEffect { get; set; } = "";
    /// <summary>
    /// Member 15 here but 17 in TankItem; the number, not the name, identifies the field in packed
    /// data.
    /// </summary>
    [ProtoMember(15)] public float mHitArea { get; set; }
    [ProtoMember(16)] public int mHp { get; set; }
    [ProtoMember(17)] public int mAttackDamage { get; set; }
    [ProtoMember(18)] public float mAttackSpeed { get; set; }
    [ProtoMember(19)] public float mSpeed { get; set; }
    [ProtoMember(20), DefaultValue("")] public string mTankAllSkinShow { get; set; } = "";
    [ProtoMember(21)] public int mTankDefaultSkinID { get; set; }
    [ProtoMember(22), DefaultValue("")] public string mTankAllShellShow { get; set; } = "";
    [ProtoMember(23)] public int mTankDefaultShellID { get; set; }
    [ProtoMember(24)] public int mNPCType { get; set; }
    [ProtoMember(25), DefaultValue("")] public string mDeviationVars { get; set; } = "";
    [ProtoMember(26)] public int mAttackSkillID { get; set; }
    [ProtoMember(27)] public int mQuilty { get; set; }
    [ProtoMember(28)] public int mIsHero { get; set; }
    [ProtoMember(29)] public int mBulletBaseReinstate { get; set; }
    [ProtoMember(30), DefaultValue("")] public string mGunPoint { get; set; } = "";
    [ProtoMember(31), DefaultValue("")] public string mBulletCollision { get; set; } = "";
    [ProtoMember(32)] public int mCommonSkillUseType { get; set; }
    [ProtoMember(33)] public int mPassiveSkill1 { get; set; }
    [ProtoMember(34)] public int mPassiveSkill2 { get; set; }
    [ProtoMember(35)] public int mPassiveSkill3 { get; set; }
    [ProtoMember(36)] public int mPassiveSkill4 { get; set; }
    /// <summary>
    /// A float, so it can hold fractions, while mBRestoreSpeedCeiling below holds whole numbers
    /// only.
    /// </summary>
    [ProtoMember(37)] public float mSpeedCeiling { get; set; }
    [ProtoMember(38)] public int mBRestoreSpeedCeiling { get; set; }
    [ProtoMember(39)] public int mBulletCeiling { get; set; }
    [ProtoMember(40)] public int mInitBullet { get; set; }
    [ProtoMember(41), DefaultValue("")] public string mBSpeedAttenuation { get; set; } = "";
    [ProtoMember(42)] public float mBSpeedCeiling { get; set; }
}
