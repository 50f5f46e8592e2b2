using System.ComponentModel;
using ProtoBuf;

namespace Pimm.Shared.Tables;

/// <summary>Game columns.</summary>
[Table("GameColumn", nameof(mID))]
[ProtoContract]
public sealed class GameColumnItem
{
    [ProtoMember(1)] public int mID { get; set; }
    [ProtoMember(2)] public int mOpenConditions { get; set; }
    [ProtoMember(3), DefaultValue("")] public string mRandomModel { get; set; } = "";
    [ProtoMember(4)] public int mGoldLimit { get; set; }
    [ProtoMember(5)] public int mReSetTime { get; set; }
    [ProtoMember(6)] public int mReSetGoldReWard { get; set; }
    [ProtoMember(7)] public int mFirstWinReWard { get; set; }
}
