using System.ComponentModel;
using ProtoBuf;

namespace Pimm.Shared.Tables;

/// <summary>What a boss and his hunters get by how long he lasts: gold, experience and medals. The game reads no other column.</summary>
[Table("BossAward", nameof(mID))]
[ProtoContract]
public sealed class BossAwardItem
{
    [ProtoMember(1), DefaultValue("")] public string mGameTime { get; set; } = "";
    [ProtoMember(2)] public int mBossGold { get; set; }
    [ProtoMember(3)] public int mBossExp { get; set; }
    [ProtoMember(4)] public int mBossCup { get; set; }
    [ProtoMember(5)] public int mIsBossGetChest { get; set; }
    [ProtoMember(6)] public int mBossScore { get; set; }
    [ProtoMember(7)] public int mBossGetMedal { get; set; }
    [ProtoMember(8)] public int mIsBossGetWinMedal { get; set; }
    [ProtoMember(9)] public int mPlayerGold { get; set; }
    [ProtoMember(10)] public int mPlayerExp { get; set; }
    [ProtoMember(11)] public int mPlayerCup { get; set; }
    [ProtoMember(12)] public int mIsPlayerGetChest { get; set; }
    [ProtoMember(13)] public int mPlayerScore { get; set; }
    [ProtoMember(14)] public int mPlayerGetMedal { get; set; }
    [ProtoMember(15)] public int mIsPlayerGetWinMedal { get; set; }
    [ProtoMember(16)] public int mID { get; set; }
}
