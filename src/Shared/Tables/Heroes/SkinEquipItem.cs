/*
 * Carries up to five property cells for a skin, stored as unparsed text, so whoever reads a row
 * has to split each name#value cell.
 */
using System.ComponentModel;
using ProtoBuf;

namespace Pimm.Shared.Tables;

/// <summary>Properties that a skin gives.</summary>
[Table("SkinEquip", nameof(mID))]
[ProtoContract]
public sealed class SkinEquipItem
{
    /// <summary>
    /// Must stay an int: Index binds the key's getter to a Func returning int, and a failure there
    /// makes Load report the table and return no rows.
    /// </summary>
    [ProtoMember(1)] public int mID { get; set; }
    /// <summary>Property cell: name#value.</summary>
    [ProtoMember(2), DefaultValue("")] public string mEquipProperty1 { get; set; } = "";
    /// <summary>As mEquipProperty1.</summary>
    [ProtoMember(3), DefaultValue("")] public string mEquipProperty2 { get; set; } = "";
    /// <summary>As mEquipProperty1.</summary>
    [ProtoMember(4), DefaultValue("")] public string mEquipProperty3 { get; set; } = "";
    /// <summary>As mEquipProperty1.</summary>
    [ProtoMember(5), DefaultValue("")] public string mEquipProperty4 { get; set; } = "";
    /// <summary>As mEquipProperty1.</summary>
    [ProtoMember(6), DefaultValue("")] public string mEquipProperty5 { get; set; } = "";
}
