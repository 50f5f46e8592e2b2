using ProtoBuf;

namespace Pimm.Shared.Tables;

/// <summary>What places in free-for-alls bring: gold, experience and medals. The game reads no other column.</summary>
[Table("RankAward", nameof(mRankIndex))]
[ProtoContract]
public sealed class RankAwardItem
{
    [ProtoMember(1)] public int mRankIndex { get; set; }
    [ProtoMember(2)] public int mGold { get; set; }
    [ProtoMember(3)] public int mExp { get; set; }
    [ProtoMember(4)] public int mCup { get; set; }
    [ProtoMember(5)] public int mIsGetChest { get; set; }
    [ProtoMember(6)] public int mScore { get; set; }
    [ProtoMember(7)] public int mMedalNum { get; set; }
    [ProtoMember(8)] public int mIsGetWinMedal { get; set; }
}
