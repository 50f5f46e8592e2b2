using System.ComponentModel;
using ProtoBuf;

namespace Pimm.Shared.Protocol;

[ProtoContract]
public sealed class CMD_ITEMBAG_CS : Extensible
{
    [ProtoMember(1, IsRequired = true)] public enITEMBAGType iAction { get; set; }
    /// <summary>For an element its block id.</summary>
    [ProtoMember(2, IsRequired = true)] public int iItemID { get; set; }
    [ProtoMember(3)] public int iItemCount { get; set; }
    [ProtoMember(4)] public List<ItemInfo> lstItemExt { get; } = [];

    /// <summary>Where an element stands that is sold: there may be others like it.</summary>
    [ProtoMember(650)] public int posX { get; set; }
    [ProtoMember(651)] public int posY { get; set; }
}

[ProtoContract]
public sealed class CMD_ITEMBAG_SC : Extensible
{
    [ProtoMember(1, IsRequired = true)] public int iResult { get; set; }
    [ProtoMember(2, IsRequired = true)] public enITEMBAGType iAction { get; set; }
    [ProtoMember(3)] public AccountAssets? updateAssets { get; set; }
    [ProtoMember(4)] public List<ItemInfo> lstUsedItems { get; } = [];
}

[ProtoContract]
public sealed class ItemInfo : Extensible
{
    [ProtoMember(1, IsRequired = true)] public int iItemID { get; set; }
    [ProtoMember(2, IsRequired = true)] public int iCount { get; set; }
    /// <summary>Counts from 1; players see one less.</summary>
    [ProtoMember(3), DefaultValue(1)] public int iLevel { get; set; } = 1;
    [ProtoMember(4)] public int iLevelEXP { get; set; }
    [ProtoMember(5)] public uint iCreateTime { get; set; }
}

public enum enITEMBAGType
{
    enITEMBAGType_Sell = 0,
    enITEMBAGType_Use = 1,
    enITEMBAGType_Sell_Element = 2,
}

public enum enItemType
{
    enItemType_Bullet = 0,
    enItemType_Equip = 1,
    enItemType_Chest = 5,
    /// <summary>Pieces of a hero.</summary>
    enItemType_Chip = 7,
    enItemType_Equipment = 8,
    enItemType_Element = 9,
}

public enum enActionItemType
{
    enActionItemType_Chest = 1,
}

[ProtoContract]
public sealed class ItemData : Extensible
{
    [ProtoMember(1, IsRequired = true)] public int iItemID { get; set; }
    [ProtoMember(2, IsRequired = true)] public int iCount { get; set; }
}

[ProtoContract]
public sealed class ItemSystemData : Extensible
{
    [ProtoMember(1)] public List<ItemData> szItemList { get; } = [];
}
