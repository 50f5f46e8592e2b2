using System.ComponentModel;
using ProtoBuf;

namespace Pimm.Shared.Tables;

/// <summary>Achievements and arena tasks.</summary>
[Table("Achievement", nameof(mAchievementID))]
[ProtoContract]
public sealed class AchievementItem
{
    [ProtoMember(1)] public int mAchievementID { get; set; }
    /// <summary>Series; its rows are steps of one goal.</summary>
    [ProtoMember(2)] public int mAchievementType { get; set; }
    /// <summary>Text id of the title, a format text.</summary>
    [ProtoMember(3)] public int mAchievementTitleID { get; set; }
    /// <summary>Text id of the description, a format text.</summary>
    [ProtoMember(4)] public int mAchievementDesID { get; set; }
    /// <summary>Progress needed to complete it.</summary>
    [ProtoMember(5)] public int mMaxProgress { get; set; }
    /// <summary>1: the item is hidden in lists.</summary>
    [ProtoMember(6)] public int mIsHide { get; set; }
    /// <summary>Award string of the reward.</summary>
    [ProtoMember(7), DefaultValue("")] public string mReward { get; set; } = "";
    /// <summary>Stars of the step.</summary>
    [ProtoMember(8)] public int mStar { get; set; }
    [ProtoMember(9)] public int mRearID { get; set; }
    [ProtoMember(10), DefaultValue("")] public string mAchievementDes { get; set; } = "";
    [ProtoMember(11), DefaultValue("")] public string mAchievementIcon { get; set; } = "";
    /// <summary>Kind by which achievements are listed.</summary>
    [ProtoMember(12)] public int mAchievementKind { get; set; }
    /// <summary>Award string given instead of mReward in the token chest.</summary>
    [ProtoMember(13), DefaultValue("")] public string mTokenReward { get; set; } = "";
    [ProtoMember(14), DefaultValue("")] public string mAchievementTitle { get; set; } = "";
    [ProtoMember(15), DefaultValue("")] public string mInstructions { get; set; } = "";
    [ProtoMember(16)] public int mProgressConditions { get; set; }
    [ProtoMember(17)] public int mIsOpenAchievement { get; set; }
    [ProtoMember(18)] public int mIsAutoReceive { get; set; }
    /// <summary>Function that the jump button opens.</summary>
    [ProtoMember(19)] public int mFunctionJump { get; set; }
}
