using System.ComponentModel;
using ProtoBuf;

namespace Pimm.Shared.Tables;

/// <summary>Talents of each hero.</summary>
[Table("TalentLvup", nameof(mID), nameof(mHeroID))]
[ProtoContract]
public sealed class TalentLvupItem
{
    /// <summary>Talent id, 1 to 50 per hero.</summary>
    [ProtoMember(1)] public int mID { get; set; }
    /// <summary>Hero the talent belongs to.</summary>
    [ProtoMember(2)] public int mHeroID { get; set; }
    /// <summary>Property cell: name#value; also picks the talent's icon.</summary>
    [ProtoMember(3), DefaultValue("")] public string mEquipProperty1 { get; set; } = "";
    /// <summary>item#count: cost of lighting the talent.</summary>
    [ProtoMember(4), DefaultValue("")] public string mCost { get; set; } = "";
    /// <summary>Text id of the talent name.</summary>
    [ProtoMember(5)] public int mNameLoc { get; set; }
    /// <summary>Display scale of the talent cell.</summary>
    [ProtoMember(6)] public int mTalentScale { get; set; }
}
