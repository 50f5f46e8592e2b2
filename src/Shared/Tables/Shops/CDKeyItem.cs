using System.ComponentModel;
using ProtoBuf;

namespace Pimm.Shared.Tables;

/// <summary>Gift codes.</summary>
[Table("CDkey", nameof(mID))]
[ProtoContract]
public sealed class CDKeyItem
{
    [ProtoMember(1), DefaultValue("")] public string mCDKey { get; set; } = "";
    /// <summary>Player the code is for.</summary>
    [ProtoMember(2), DefaultValue("")] public string mPlayerID { get; set; } = "";
    /// <summary>First day of validity.</summary>
    [ProtoMember(3), DefaultValue("")] public string mValidityStart { get; set; } = "";
    /// <summary>Last day of validity.</summary>
    [ProtoMember(4), DefaultValue("")] public string mValidityEnd { get; set; } = "";
    /// <summary>Number of uses.</summary>
    [ProtoMember(5)] public int mUseNum { get; set; }
    [ProtoMember(6), DefaultValue("")] public string mNote { get; set; } = "";
    [ProtoMember(7)] public int mID { get; set; }
}
