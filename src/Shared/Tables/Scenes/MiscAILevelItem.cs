using System.ComponentModel;
using ProtoBuf;

namespace Pimm.Shared.Tables;

/// <summary>Behaviour of AI levels (waits, targets, skills, items).</summary>
[Table("MiscAILevel", nameof(mAIlevel))]
[ProtoContract]
public sealed class MiscAILevelItem
{
    [ProtoMember(1)] public int mAIlevel { get; set; }
    [ProtoMember(2), DefaultValue("")] public string mTankID { get; set; } = "";
    [ProtoMember(3)] public int mBurnWaitTime { get; set; }
    [ProtoMember(4)] public int mNoTargetWaitTime { get; set; }
    [ProtoMember(5)] public int mIsFindClosestTarget { get; set; }
    [ProtoMember(6)] public int mIsFindClosestItem { get; set; }
    [ProtoMember(7)] public int mAttackMoveWaitTime { get; set; }
    [ProtoMember(8)] public int mIsAvoid { get; set; }
    [ProtoMember(9)] public int mIsUseSkill { get; set; }
    [ProtoMember(10)] public int mIsUseItem { get; set; }
}
