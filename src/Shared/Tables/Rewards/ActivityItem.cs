using System.ComponentModel;
using ProtoBuf;

namespace Pimm.Shared.Tables;

/// <summary>Welfare activities.</summary>
[Table("Activity", nameof(mActivityID))]
[ProtoContract]
public sealed class ActivityItem
{
    [ProtoMember(1)] public int mActivityID { get; set; }
    [ProtoMember(2), DefaultValue("")] public string mActivityDes { get; set; } = "";
    [ProtoMember(3)] public int mActivityDesLocID { get; set; }
    [ProtoMember(4)] public int mActivityType { get; set; }
    [ProtoMember(5)] public int mActivityCycle { get; set; }
    [ProtoMember(6), DefaultValue("")] public string mActivityStartTime { get; set; } = "";
    [ProtoMember(7)] public int mTimeLimit { get; set; }
    /// <summary>Gold given (give type 2).</summary>
    [ProtoMember(8)] public int mGold { get; set; }
    /// <summary>Diamonds given (give type 3).</summary>
    [ProtoMember(9)] public int mDiamond { get; set; }
    /// <summary>Hero given (give type 1).</summary>
    [ProtoMember(10)] public int mTankID { get; set; }
    /// <summary>Item given (give type 0).</summary>
    [ProtoMember(11)] public int mItemID { get; set; }
    /// <summary>Count of the item given (give type 0).</summary>
    [ProtoMember(12)] public int mItemCnt { get; set; }
    /// <summary>What is given: 0 item, 1 hero, 2 gold, 3 diamonds.</summary>
    [ProtoMember(13)] public int mGiveType { get; set; }
    /// <summary>Icon shown.</summary>
    [ProtoMember(14), DefaultValue("")] public string mUIIcon { get; set; } = "";
    /// <summary>Text id of the name.</summary>
    [ProtoMember(15)] public int mUIName { get; set; }
}
