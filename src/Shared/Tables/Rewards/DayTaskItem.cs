using System.ComponentModel;
using ProtoBuf;

namespace Pimm.Shared.Tables;

/// <summary>Daily tasks.</summary>
[Table("DayTask", nameof(mID))]
[ProtoContract]
public sealed class DayTaskItem
{
    [ProtoMember(1)] public int mID { get; set; }
    /// <summary>Text id of the name, a format text.</summary>
    [ProtoMember(2)] public int mName { get; set; }
    /// <summary>Text id of the description, a format text.</summary>
    [ProtoMember(3)] public int mDes { get; set; }
    /// <summary>Award string; for kind 1 several as groups, of which the first is shown.</summary>
    [ProtoMember(4), DefaultValue("")] public string mAward { get; set; } = "";
    /// <summary>Progress needed, for the player and for the server.</summary>
    [ProtoMember(5)] public int mGoal { get; set; }
    [ProtoMember(6), DefaultValue("")] public string mArt { get; set; } = "";
    /// <summary>0: of the day, 3: of the week.</summary>
    [ProtoMember(7)] public int mType { get; set; }
    /// <summary>1: a task of the token chest.</summary>
    [ProtoMember(8)] public int mIsPassToken { get; set; }
    [ProtoMember(9), DefaultValue("")] public string mTaskName { get; set; } = "";
    [ProtoMember(10), DefaultValue("")] public string mTaskDes { get; set; } = "";
    [ProtoMember(11)] public int mStartDate { get; set; }
    [ProtoMember(12)] public int mStartTime { get; set; }
    [ProtoMember(13)] public int mEndTime { get; set; }
    /// <summary>What counts for it, a DayTaskType.</summary>
    [ProtoMember(14)] public int mTaskFinishType { get; set; }
    /// <summary>Left empty: the server, too, counts to <see cref="mGoal"/>.</summary>
    [ProtoMember(15)] public int mTaskProgressNeed { get; set; }
    /// <summary>Function that the jump button opens.</summary>
    [ProtoMember(16)] public int mFunctionJump { get; set; }
}
