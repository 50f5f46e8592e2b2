using System.ComponentModel;
using ProtoBuf;

namespace Pimm.Shared.Tables;

/// <summary>Hero fight levels.</summary>
[Table("FightExp", nameof(mID))]
[ProtoContract]
public sealed class FightExpItem
{
    /// <summary>Hero fight level.</summary>
    [ProtoMember(1)] public int mID { get; set; }
    /// <summary>Experience of the fight level.</summary>
    [ProtoMember(2)] public int mFightExp { get; set; }
    [ProtoMember(3)] public float mSize { get; set; }
    [ProtoMember(4)] public int mKillExp { get; set; }
    [ProtoMember(5)] public int mAssistsExp { get; set; }
    [ProtoMember(6)] public int mSpeedReduce { get; set; }
    [ProtoMember(7)] public float mTeamSize { get; set; }
    [ProtoMember(8)] public int mTeamSpeedReduce { get; set; }
    [ProtoMember(9), DefaultValue("")] public string mDropExp { get; set; } = "";
    [ProtoMember(10)] public int mTeamRelive { get; set; }
    [ProtoMember(11)] public int mDropType { get; set; }
}
