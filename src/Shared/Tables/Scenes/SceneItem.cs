using System.ComponentModel;
using ProtoBuf;

namespace Pimm.Shared.Tables;

/// <summary>Battle scenes (maps).</summary>
[Table("Scene", nameof(mID))]
[ProtoContract]
public sealed class SceneItem
{
    [ProtoMember(1)] public int mID { get; set; }
    /// <summary>Map icon texture name.</summary>
    [ProtoMember(2), DefaultValue("")] public string mIconArtID { get; set; } = "";
    /// <summary>Rule the scene is played with.</summary>
    [ProtoMember(3)] public int mRule { get; set; }
    [ProtoMember(4)] public int mName { get; set; }
    /// <summary>Name of the scene to load, and of its map.</summary>
    [ProtoMember(5), DefaultValue("")] public string mMapID { get; set; } = "";
    /// <summary>Background music of the battle.</summary>
    [ProtoMember(6), DefaultValue("")] public string mBGMID { get; set; } = "";
    [ProtoMember(7)] public int mGUideMap { get; set; }
    [ProtoMember(8)] public int mOneBlood { get; set; }
    /// <summary>1: left out of the scene lists.</summary>
    [ProtoMember(9)] public int mIsBan { get; set; }
    /// <summary>Scene template of the battle.</summary>
    [ProtoMember(10), DefaultValue("")] public string mTemplateID { get; set; } = "";
    /// <summary>Effect when a brick disappears in this scene.</summary>
    [ProtoMember(11), DefaultValue("")] public string mBrickDisappearEffect { get; set; } = "";
    /// <summary>More NPCs that stand there from the start: id#x#z#behaviour#radius groups.</summary>
    [ProtoMember(12), DefaultValue("")] public string mMapSize { get; set; } = "";
    [ProtoMember(13), DefaultValue("")] public string mSceneDes { get; set; } = "";
    [ProtoMember(14)] public int mIsTrain { get; set; }
    [ProtoMember(15)] public int mIsPvEMode { get; set; }
    [ProtoMember(16), DefaultValue("")] public string mPhysicalFile { get; set; } = "";
    [ProtoMember(17), DefaultValue("")] public string mAdvanceCreateObj { get; set; } = "";
    [ProtoMember(18), DefaultValue("")] public string mAdvanceCreateNPC { get; set; } = "";
    [ProtoMember(19), DefaultValue("")] public string mUpdateCycle { get; set; } = "";
    [ProtoMember(20), DefaultValue("")] public string mUpdateNum { get; set; } = "";
    [ProtoMember(21), DefaultValue("")] public string mDropItem { get; set; } = "";
    [ProtoMember(22), DefaultValue("")] public string mUpdateItemList { get; set; } = "";
    [ProtoMember(23), DefaultValue("")] public string mUpdatePos1 { get; set; } = "";
    [ProtoMember(24), DefaultValue("")] public string mUpdateCycle1 { get; set; } = "";
    [ProtoMember(25)] public int mUpdateItem1 { get; set; }
    [ProtoMember(26), DefaultValue("")] public string mUpdatePos2 { get; set; } = "";
    [ProtoMember(27), DefaultValue("")] public string mUpdateCycle2 { get; set; } = "";
    [ProtoMember(28)] public int mUpdateItem2 { get; set; }
    [ProtoMember(29), DefaultValue("")] public string mUpdatePos3 { get; set; } = "";
    [ProtoMember(30), DefaultValue("")] public string mUpdateCycle3 { get; set; } = "";
    [ProtoMember(31)] public int mUpdateItem3 { get; set; }
    [ProtoMember(32), DefaultValue("")] public string mUpdatePos4 { get; set; } = "";
    [ProtoMember(33), DefaultValue("")] public string mUpdateCycle4 { get; set; } = "";
    [ProtoMember(34)] public int mUpdateItem4 { get; set; }
    [ProtoMember(35), DefaultValue("")] public string mUpdatePos5 { get; set; } = "";
    [ProtoMember(36), DefaultValue("")] public string mUpdateCycle5 { get; set; } = "";
    [ProtoMember(37)] public int mUpdateItem5 { get; set; }
    [ProtoMember(38), DefaultValue("")] public string mUpdatePos6 { get; set; } = "";
    [ProtoMember(39), DefaultValue("")] public string mUpdateCycle6 { get; set; } = "";
    [ProtoMember(40)] public int mUpdateItem6 { get; set; }
    [ProtoMember(41), DefaultValue("")] public string mUpdatePos7 { get; set; } = "";
    [ProtoMember(42), DefaultValue("")] public string mUpdateCycle7 { get; set; } = "";
    [ProtoMember(43)] public int mUpdateItem7 { get; set; }
    [ProtoMember(44), DefaultValue("")] public string mUpdatePos8 { get; set; } = "";
    [ProtoMember(45), DefaultValue("")] public string mUpdateCycle8 { get; set; } = "";
    [ProtoMember(46)] public int mUpdateItem8 { get; set; }
}
