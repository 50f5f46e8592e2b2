using System.ComponentModel;
using ProtoBuf;

namespace Pimm.Shared.Tables;

/// <summary>Opponent robots of PvE stages.</summary>
[Table("PvERobot")]
[ProtoContract]
public sealed class PvERobotItem
{
    /// <summary>Account id by which stages name the opponent.</summary>
    [ProtoMember(1), DefaultValue("")] public string mAccoutID { get; set; } = "";
    [ProtoMember(3), DefaultValue("")] public string mRoleSurname { get; set; } = "";
    [ProtoMember(4), DefaultValue("")] public string mRoleName { get; set; } = "";
    [ProtoMember(5)] public int mPortrait { get; set; }
    [ProtoMember(6), DefaultValue("")] public string mSign { get; set; } = "";
    [ProtoMember(7)] public int mSex { get; set; }
    [ProtoMember(8)] public int mAge { get; set; }
    [ProtoMember(9)] public int mFocus { get; set; }
    [ProtoMember(10)] public int mDefaultTank { get; set; }
    /// <summary>Skin of the opponent's hero.</summary>
    [ProtoMember(11)] public int mSkin { get; set; }
    [ProtoMember(12)] public int mShell { get; set; }
    [ProtoMember(13), DefaultValue("")] public string mBaseMap { get; set; } = "";
    /// <summary>Cards: hero#quality#level triples.</summary>
    [ProtoMember(14), DefaultValue("")] public string mCommanderCard { get; set; } = "";
    [ProtoMember(15)] public int mSegmentLevel { get; set; }
    [ProtoMember(16), DefaultValue("")] public string mCupArea { get; set; } = "";
    /// <summary>The opponent's hero.</summary>
    [ProtoMember(17)] public int mID { get; set; }
    /// <summary>Property cell: name#value.</summary>
    [ProtoMember(18), DefaultValue("")] public string mEquipProperty1 { get; set; } = "";
    /// <summary>As mEquipProperty1.</summary>
    [ProtoMember(19), DefaultValue("")] public string mEquipProperty2 { get; set; } = "";
    /// <summary>As mEquipProperty1.</summary>
    [ProtoMember(20), DefaultValue("")] public string mEquipProperty3 { get; set; } = "";
    /// <summary>As mEquipProperty1.</summary>
    [ProtoMember(21), DefaultValue("")] public string mEquipProperty4 { get; set; } = "";
    /// <summary>List of creatures that the opponent carries; empty: none.</summary>
    [ProtoMember(22), DefaultValue("")] public string mPimmLight { get; set; } = "";
    /// <summary>As mEquipProperty1.</summary>
    [ProtoMember(23), DefaultValue("")] public string mEquipProperty5 { get; set; } = "";
    /// <summary>As mEquipProperty1.</summary>
    [ProtoMember(24), DefaultValue("")] public string mEquipProperty6 { get; set; } = "";
    /// <summary>As mEquipProperty1.</summary>
    [ProtoMember(25), DefaultValue("")] public string mEquipProperty7 { get; set; } = "";
    /// <summary>As mEquipProperty1.</summary>
    [ProtoMember(26), DefaultValue("")] public string mEquipProperty8 { get; set; } = "";
    /// <summary>As mEquipProperty1.</summary>
    [ProtoMember(27), DefaultValue("")] public string mEquipProperty9 { get; set; } = "";
    /// <summary>As mEquipProperty1.</summary>
    [ProtoMember(28), DefaultValue("")] public string mEquipProperty10 { get; set; } = "";
}
