using System.ComponentModel;
using ProtoBuf;

namespace Pimm.Shared.Tables;

/// <summary>Equipment of the creature roles.</summary>
[Table("Equip", nameof(mID))]
[ProtoContract]
public sealed class EquipItem
{
    [ProtoMember(1)] public int mID { get; set; }
    /// <summary>Tendency the equipment fits; 4 fits all.</summary>
    [ProtoMember(2)] public int mEquipType { get; set; }
    /// <summary>Slot, 1 to 6; 0 for forge materials.</summary>
    [ProtoMember(3)] public int mEquipPart { get; set; }
    [ProtoMember(4)] public int mEquipQuilty { get; set; }
    [ProtoMember(5)] public int mEquipNameLoc { get; set; }
    /// <summary>Icon texture name.</summary>
    [ProtoMember(6), DefaultValue("")] public string mUIArtID { get; set; } = "";
    /// <summary>Property cell: name#value; the value counts times 1 + 0.1 x equipment level.</summary>
    [ProtoMember(7), DefaultValue("")] public string mEquipProperty1 { get; set; } = "";
    /// <summary>As mEquipProperty1.</summary>
    [ProtoMember(8), DefaultValue("")] public string mEquipProperty2 { get; set; } = "";
    /// <summary>As mEquipProperty1.</summary>
    [ProtoMember(9), DefaultValue("")] public string mEquipProperty3 { get; set; } = "";
    /// <summary>As mEquipProperty1.</summary>
    [ProtoMember(10), DefaultValue("")] public string mEquipProperty4 { get; set; } = "";
    /// <summary>Race whose heroes get the race bonus.</summary>
    [ProtoMember(11)] public int mRace { get; set; }
    /// <summary>The race bonus value.</summary>
    [ProtoMember(12)] public int mRaceBonus { get; set; }
    /// <summary>Forge value of the equipment.</summary>
    [ProtoMember(13)] public int mExp { get; set; }
    /// <summary>How the equipment is shown; 2: the shop opens its details.</summary>
    [ProtoMember(14)] public int mItemShowType { get; set; }
    [ProtoMember(15)] public int mEquipDesLoc { get; set; }
    /// <summary>Award string of the materials to forge it.</summary>
    [ProtoMember(16), DefaultValue("")] public string mNeedMaterial { get; set; } = "";
    /// <summary>Forging time in seconds.</summary>
    [ProtoMember(17)] public int mNeedTime { get; set; }
    /// <summary>Where to get it.</summary>
    [ProtoMember(18), DefaultValue("")] public string mSource { get; set; } = "";
    /// <summary>What it is for.</summary>
    [ProtoMember(19), DefaultValue("")] public string mUseFunction { get; set; } = "";
}
