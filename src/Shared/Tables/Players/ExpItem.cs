using System.ComponentModel;
using ProtoBuf;

namespace Pimm.Shared.Tables;

/// <summary>Player levels.</summary>
[Table("Exp", nameof(mID))]
[ProtoContract]
public sealed class ExpItem
{
    [ProtoMember(1)] public int mID { get; set; }
    /// <summary>Experience from this level to the next.</summary>
    [ProtoMember(2)] public int mPlayerExp { get; set; }
    [ProtoMember(3)] public int mTankExp { get; set; }
    [ProtoMember(4)] public int mIsReward { get; set; }
    [ProtoMember(5)] public int mHeroBagLimit { get; set; }
    [ProtoMember(6)] public int mPimmBagLimit { get; set; }
    /// <summary>Function that the level opens; 0 or less: none.</summary>
    [ProtoMember(7)] public int mOpenFuncID { get; set; }
    /// <summary>Not 0: the level opens a new map area.</summary>
    [ProtoMember(8)] public int mOpenAreaNum { get; set; }
    /// <summary>List of stage ids opened at this level.</summary>
    [ProtoMember(9), DefaultValue("")] public string mStage { get; set; } = "";
}
