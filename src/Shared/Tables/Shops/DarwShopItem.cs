using System.ComponentModel;
using ProtoBuf;

namespace Pimm.Shared.Tables;

/// <summary>Settings of the draws.</summary>
[Table("DarwShop", nameof(mID))]
[ProtoContract]
public sealed class DarwShopItem
{
    [ProtoMember(1), DefaultValue("")] public string mSetup { get; set; } = "";
    [ProtoMember(2), DefaultValue("")] public string mSpecificNumerical { get; set; } = "";
    [ProtoMember(3)] public int mID { get; set; }
}
