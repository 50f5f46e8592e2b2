using System.ComponentModel;
using ProtoBuf;

namespace Pimm.Shared.Tables;

/// <summary>Robot players.</summary>
[Table("Robot", nameof(mID))]
[ProtoContract]
public sealed class RobotItem
{
    [ProtoMember(1), DefaultValue("")] public string mAccount { get; set; } = "";
    [ProtoMember(2), DefaultValue("")] public string mRoleSurname { get; set; } = "";
    [ProtoMember(3), DefaultValue("")] public string mRoleName { get; set; } = "";
    [ProtoMember(4)] public int mPortrait { get; set; }
    [ProtoMember(5), DefaultValue("")] public string mSign { get; set; } = "";
    [ProtoMember(6)] public int mSex { get; set; }
    [ProtoMember(7)] public int mAge { get; set; }
    [ProtoMember(8)] public int mFocusNum { get; set; }
    [ProtoMember(9)] public int mDefalutTank { get; set; }
    [ProtoMember(10)] public int mSkin { get; set; }
    [ProtoMember(11)] public int mShell { get; set; }
    [ProtoMember(12), DefaultValue("")] public string mBaseMap { get; set; } = "";
    [ProtoMember(13), DefaultValue("")] public string mCommanderCards { get; set; } = "";
    [ProtoMember(14)] public int mSegmentLevel { get; set; }
    [ProtoMember(15), DefaultValue("")] public string mTrophy { get; set; } = "";
    [ProtoMember(16)] public int mID { get; set; }
}
