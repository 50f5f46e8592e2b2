using ProtoBuf;

namespace Pimm.Shared.Tables;

/// <summary>
/// What battles of line-ups bring by result: gold, experience and medals. Stages and the arena take their cups from here, too. The game reads no
/// other column.
/// </summary>
[Table("CommanderAward", nameof(mResult))]
[ProtoContract]
public sealed class CommanderAwardItem
{
    [ProtoMember(1)] public int mResult { get; set; }
    [ProtoMember(2)] public int mGold { get; set; }
    [ProtoMember(3)] public int mEnergyReward { get; set; }
    [ProtoMember(4)] public int mSteelReward { get; set; }
    [ProtoMember(5)] public int mExp { get; set; }
    [ProtoMember(6)] public int mCup { get; set; }
    [ProtoMember(7)] public int mIsGetChest { get; set; }
    [ProtoMember(8)] public int mPlayerScore { get; set; }
    [ProtoMember(9)] public int mGetMedalNum { get; set; }
    [ProtoMember(10)] public int mIsGetWinMedalNum { get; set; }
}
