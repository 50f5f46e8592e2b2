using System.ComponentModel;
using ProtoBuf;

namespace Pimm.Shared.Tables;

/// <summary>The properties that a hero can raise during a battle.</summary>
[Table("PropertyUpgrade", nameof(mTankID))]
[ProtoContract]
public sealed class PropertyUpgradeItem
{
    [ProtoMember(1)] public int mTankID { get; set; }
    [ProtoMember(2), DefaultValue("")] public string mPropertyCol { get; set; } = "";
}
