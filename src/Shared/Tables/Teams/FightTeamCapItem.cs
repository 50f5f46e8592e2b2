using System.ComponentModel;
using ProtoBuf;

namespace Pimm.Shared.Tables;

/// <summary>Season caps of fight teams by cups.</summary>
[Table("FightTeamCap", nameof(mID))]
[ProtoContract]
public sealed class FightTeamCapItem
{
    [ProtoMember(1)] public int mID { get; set; }
    [ProtoMember(2)] public int mCapLevel { get; set; }
    /// <summary>Cap icon texture name.</summary>
    [ProtoMember(3), DefaultValue("")] public string mCapIcon { get; set; } = "";
    [ProtoMember(4)] public int mFamilyMinCup { get; set; }
    [ProtoMember(5)] public int mFamilyMaxCup { get; set; }
    [ProtoMember(6), DefaultValue("")] public string mReward1 { get; set; } = "";
    [ProtoMember(7)] public int mMailID { get; set; }
}
