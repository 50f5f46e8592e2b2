using System.ComponentModel;
using ProtoBuf;

namespace Pimm.Shared.Tables;

/// <summary>Championships.</summary>
[Table("Championship", nameof(mID))]
[ProtoContract]
public sealed class ChampionshipItem
{
    [ProtoMember(1)] public int mID { get; set; }
    [ProtoMember(2)] public int mName { get; set; }
    [ProtoMember(3)] public int mSignUpTime { get; set; }
    [ProtoMember(4)] public int mLimit { get; set; }
    [ProtoMember(5), DefaultValue("")] public string mArtID { get; set; } = "";
    [ProtoMember(6), DefaultValue("")] public string mTopAward { get; set; } = "";
    [ProtoMember(7)] public int mStartTimeDes { get; set; }
    [ProtoMember(8)] public int mGameDes { get; set; }
    [ProtoMember(9)] public int mSizeID { get; set; }
    [ProtoMember(10)] public int mCreateType { get; set; }
    [ProtoMember(11)] public int mPreTime { get; set; }
    [ProtoMember(12), DefaultValue("")] public string mCost { get; set; } = "";
    [ProtoMember(13)] public int mGameTime { get; set; }
    [ProtoMember(14)] public int mFinishTime { get; set; }
    [ProtoMember(15), DefaultValue("")] public string mBoxID { get; set; } = "";
    [ProtoMember(16)] public int mBoxDes { get; set; }
    [ProtoMember(17), DefaultValue("")] public string mGameID { get; set; } = "";
}
