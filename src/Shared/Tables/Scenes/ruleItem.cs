using System.ComponentModel;
using ProtoBuf;

namespace Pimm.Shared.Tables;

/// <summary>Game rules.</summary>
[Table("rule", nameof(mID))]
[ProtoContract]
public sealed class ruleItem
{
    [ProtoMember(1)] public int mID { get; set; }
    /// <summary>Score that wins.</summary>
    [ProtoMember(2), DefaultValue("")] public string mWinConditions { get; set; } = "";
    [ProtoMember(3)] public int mMaxTimePerRound { get; set; }
    /// <summary>Sound played when a battle of the rule starts.</summary>
    [ProtoMember(4), DefaultValue("")] public string mStartAudio { get; set; } = "";
    [ProtoMember(5), DefaultValue("")] public string mRuleName { get; set; } = "";
    [ProtoMember(6), DefaultValue("")] public string mRulemap { get; set; } = "";
    /// <summary>Not 0: the room sets up the hold points.</summary>
    [ProtoMember(7), DefaultValue("")] public string mInitElementInDIYMap { get; set; } = "";
    [ProtoMember(8)] public int mMaxSides { get; set; }
    [ProtoMember(9)] public int mMaxPlayer { get; set; }
    [ProtoMember(10)] public int mMaxPlayerPerSide { get; set; }
    [ProtoMember(11)] public int mIsDieOut { get; set; }
    [ProtoMember(12)] public int mPoisonCloud { get; set; }
    [ProtoMember(13)] public int mIsPlayerDrop { get; set; }
    [ProtoMember(14)] public int mBulletReflectMax { get; set; }
    [ProtoMember(15)] public int mIsAutoCure { get; set; }
    [ProtoMember(16)] public int mIsAutoBullet { get; set; }
    [ProtoMember(17)] public int mMaxQueueTime { get; set; }
    [ProtoMember(18)] public int mReliveTime { get; set; }
    [ProtoMember(19), DefaultValue("")] public string mNpcAppearTime { get; set; } = "";
    [ProtoMember(20), DefaultValue("")] public string mNpcRefreshtime { get; set; } = "";
    [ProtoMember(21), DefaultValue("")] public string mGetScore { get; set; } = "";
    [ProtoMember(22), DefaultValue("")] public string mSettlementTable { get; set; } = "";
    [ProtoMember(23), DefaultValue("")] public string mBoxTable { get; set; } = "";
    [ProtoMember(24), DefaultValue("")] public string mAttackDefensive { get; set; } = "";
    [ProtoMember(25), DefaultValue("")] public string mAIPlayModel { get; set; } = "";
    [ProtoMember(26), DefaultValue("")] public string mAIFirstPlayMap { get; set; } = "";
    [ProtoMember(27), DefaultValue("")] public string mPlayerFirstPlayMap { get; set; } = "";
}
