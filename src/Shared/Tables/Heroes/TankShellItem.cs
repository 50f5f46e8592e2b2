using System.ComponentModel;
using ProtoBuf;

namespace Pimm.Shared.Tables;

/// <summary>Shells (the looks of bullets) of the heroes.</summary>
[Table("TankShell", nameof(mID))]
[ProtoContract]
public sealed class TankShellItem
{
    [ProtoMember(1)] public int mID { get; set; }
    [ProtoMember(2), DefaultValue("")] public string mName { get; set; } = "";
    [ProtoMember(3), DefaultValue("")] public string mArtName { get; set; } = "";
    /// <summary>Icon texture name.</summary>
    [ProtoMember(4), DefaultValue("")] public string mUIArtName { get; set; } = "";
    [ProtoMember(5)] public int mNameLocID { get; set; }
    [ProtoMember(6), DefaultValue("")] public string mDes { get; set; } = "";
    [ProtoMember(7)] public int mDesLocID { get; set; }
    /// <summary>Hero the shell belongs to.</summary>
    [ProtoMember(8)] public int mTankID { get; set; }
    /// <summary>List of property#value pairs (PropertyItem); percentages are written as fractions.</summary>
    [ProtoMember(9), DefaultValue("")] public string mTankProperty { get; set; } = "";
    /// <summary>Bullet object name for the own player.</summary>
    [ProtoMember(10), DefaultValue("")] public string mSelfBullet { get; set; } = "";
    /// <summary>Bullet object name for other players.</summary>
    [ProtoMember(11), DefaultValue("")] public string mOtherBullet { get; set; } = "";
    /// <summary>Explosion effect on a miss.</summary>
    [ProtoMember(14), DefaultValue("")] public string mNomalBombEffect { get; set; } = "";
    /// <summary>Second explosion effect on a miss.</summary>
    [ProtoMember(15), DefaultValue("")] public string mNomalBombEffect2 { get; set; } = "";
    /// <summary>Explosion effect on a hit.</summary>
    [ProtoMember(16), DefaultValue("")] public string mHitBombEffect { get; set; } = "";
    /// <summary>Second explosion effect on a hit.</summary>
    [ProtoMember(17), DefaultValue("")] public string mHitBombEffect2 { get; set; } = "";
    [ProtoMember(18)] public int mBulletMaxNum { get; set; }
    [ProtoMember(19)] public int mReboundNum { get; set; }
    [ProtoMember(20)] public int mIsDestoryBuild { get; set; }
    /// <summary>What the shells add in battles: names of EntityProperty and values. Screens read mTankProperty.</summary>
    [ProtoMember(21), DefaultValue("")] public string mProperty { get; set; } = "";
}
