using System.ComponentModel;
using ProtoBuf;

namespace Pimm.Shared.Tables;

/// <summary>Championship awards by size and rank.</summary>
[Table("ChampionshipAward", nameof(mID))]
[ProtoContract]
public sealed class ChampionshipAwardItem
{
    [ProtoMember(1)] public int mSizeID { get; set; }
    [ProtoMember(2)] public int mRank { get; set; }
    [ProtoMember(3), DefaultValue("")] public string mAward { get; set; } = "";
    [ProtoMember(4)] public int mMailID { get; set; }
    [ProtoMember(5)] public int mID { get; set; }
}
