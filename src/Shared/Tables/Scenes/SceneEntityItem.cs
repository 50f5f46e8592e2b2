using System.ComponentModel;
using ProtoBuf;

namespace Pimm.Shared.Tables;

/// <summary>Objects placed on the battle map.</summary>
[Table("SceneEntity", nameof(mID))]
[ProtoContract]
public sealed class SceneEntityItem
{
    [ProtoMember(1)] public int mID { get; set; }
    [ProtoMember(2), DefaultValue("")] public string mName { get; set; } = "";
    /// <summary>Milliseconds that picking it up takes.</summary>
    [ProtoMember(3)] public int mTime { get; set; }
    /// <summary>By AI level: how much farther away it seems to an AI.</summary>
    [ProtoMember(4), DefaultValue("")] public string mCanClientVisible { get; set; } = "";
    [ProtoMember(5)] public int mInitEffect1 { get; set; }
    [ProtoMember(6)] public int mInitEffect2 { get; set; }
    /// <summary>Model object of the entity.</summary>
    [ProtoMember(7), DefaultValue("")] public string mModel { get; set; } = "";
    [ProtoMember(8), DefaultValue("")] public string mAppearEffect { get; set; } = "";
    /// <summary>Effect object when the entity is removed.</summary>
    [ProtoMember(9), DefaultValue("")] public string mDisAppearEffect { get; set; } = "";
    /// <summary>Second model, used instead of mModel in some cases.</summary>
    [ProtoMember(10), DefaultValue("")] public string mModel1 { get; set; } = "";
    /// <summary>Size of its shape: x#y#z, radius, or radius#height.</summary>
    [ProtoMember(11), DefaultValue("")] public string mRolePerform { get; set; } = "";
    [ProtoMember(12)] public int mShowInRader { get; set; }
    /// <summary>Shape: 1 box, 2 sphere, 3 capsule.</summary>
    [ProtoMember(13)] public int mType { get; set; }
    [ProtoMember(14)] public int mMapUpdate { get; set; }
    [ProtoMember(15)] public int mDrop { get; set; }
    [ProtoMember(16)] public int mDropChance { get; set; }
    [ProtoMember(17)] public int mIsCollision { get; set; }
    [ProtoMember(18)] public int mIsSendClient { get; set; }
    [ProtoMember(19)] public int mExp { get; set; }
    [ProtoMember(20)] public int mInitEffect3 { get; set; }
    [ProtoMember(21)] public int mIsAIFind { get; set; }
    /// <summary>1: the entity keeps the rotation of its model.</summary>
    [ProtoMember(22)] public int mIsUsePrefabRotate { get; set; }
}
