using System.ComponentModel;
using ProtoBuf;

namespace Pimm.Shared.Tables;

/// <summary>Property upgrades during a battle.</summary>
[Table("PropUpgrade", nameof(mID))]
[ProtoContract]
public sealed class PropUpgradeItem
{
    [ProtoMember(1)] public int mID { get; set; }
    [ProtoMember(2), DefaultValue("")] public string mValue { get; set; } = "";
    [ProtoMember(3), DefaultValue("")] public string mShowIcon { get; set; } = "";
    [ProtoMember(4)] public int mTipID { get; set; }
    /// <summary>How often the upgrade can be chosen.</summary>
    [ProtoMember(5)] public int mTipClickID { get; set; }
}
