using System.ComponentModel;
using ProtoBuf;

namespace Pimm.Shared.Tables;

/// <summary>Seven-day login rewards.</summary>
[Table("SevenDayAward", nameof(mDayID))]
[ProtoContract]
public sealed class SevenDayAwardItem
{
    /// <summary>Day 1 to 7.</summary>
    [ProtoMember(1)] public int mDayID { get; set; }
    /// <summary>Award string of the day's reward.</summary>
    [ProtoMember(2), DefaultValue("")] public string mLoginRewared { get; set; } = "";
}
