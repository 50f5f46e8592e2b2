using ProtoBuf;

namespace Pimm.Shared.Tables;

/// <summary>Fight team levels.</summary>
[Table("TeamGroup", nameof(mFightTeamLevel))]
[ProtoContract]
public sealed class TeamGroupItem
{
    /// <summary>Fight team level.</summary>
    [ProtoMember(1)] public int mFightTeamLevel { get; set; }
    /// <summary>Member limit at this level.</summary>
    [ProtoMember(2)] public int mMaxMember { get; set; }
    /// <summary>Gold to reach the next level.</summary>
    [ProtoMember(3)] public int mUpCost { get; set; }
    [ProtoMember(4)] public int mCommanderNum { get; set; }
    /// <summary>Member limit of the next level; 0: can't grow.</summary>
    [ProtoMember(5)] public int mNextMaxMemberNum { get; set; }
    /// <summary>Crowns needed to open the team chest.</summary>
    [ProtoMember(6)] public int mChestOpenNeedCrown { get; set; }
    [ProtoMember(7)] public int mChestShopItemID { get; set; }
    [ProtoMember(8)] public int mChestStartDate { get; set; }
    [ProtoMember(9)] public int mChestStartTime { get; set; }
    [ProtoMember(10)] public int mChestEndDate { get; set; }
    [ProtoMember(11)] public int mChestEndTime { get; set; }
}
