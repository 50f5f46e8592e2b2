using ProtoBuf;

namespace Pimm.Shared.Protocol;

[ProtoContract]
public sealed class CMD_EQUIPMENT_CS : Extensible
{
    [ProtoMember(1)] public List<stEquipmentActionData> lstEquipmentActionData { get; } = [];
    [ProtoMember(2)] public enEquipmentActionType iAction { get; set; }
}

[ProtoContract]
public sealed class CMD_EQUIPMENT_SC : Extensible
{
    [ProtoMember(1, IsRequired = true)] public int iResult { get; set; }
    [ProtoMember(2)] public AccountAssets? updateAssets { get; set; }
    [ProtoMember(3)] public List<stEquipmentActionData> lstEquipmentActionData { get; } = [];
    [ProtoMember(4)] public enEquipmentActionType iAction { get; set; }
}

[ProtoContract]
public sealed class CMD_EQUIPMEN_UPGRADE_CS : Extensible
{
    /// <summary>Who wears the piece.</summary>
    [ProtoMember(1, IsRequired = true)] public int iTankUUID { get; set; }
    [ProtoMember(2, IsRequired = true)] public int iEquipUUID { get; set; }
    [ProtoMember(3)] public List<stEquipment> lstEquip { get; } = [];
}

[ProtoContract]
public sealed class CMD_EQUIPMEN_UPGRADE_SC : Extensible
{
    [ProtoMember(1, IsRequired = true)] public int iResult { get; set; }
    [ProtoMember(2, IsRequired = true)] public int iTankUUID { get; set; }
    [ProtoMember(3, IsRequired = true)] public int iEquipUUID { get; set; }
    [ProtoMember(4)] public AccountAssets? updateAssets { get; set; }
    [ProtoMember(5)] public int iOldLv { get; set; }
    [ProtoMember(6)] public int iNewLv { get; set; }
    [ProtoMember(7)] public enErrorEquipReason failReason { get; set; }

    public enum enErrorEquipReason
    {
        enErrorEquipReason_LvLimit = 1,
        enErrorEquipReason_SystemError = 3,
        /// <summary>Not enough gold.</summary>
        enErrorEquipReason_GoldFool = 4,
    }
}

[ProtoContract]
public sealed class CMD_COMPOSE_EQUIPMENT_CS : Extensible
{
    /// <summary>Id of the item to forge.</summary>
    [ProtoMember(1, IsRequired = true)] public int iEquipDst { get; set; }
    /// <summary>Place in the bag, or among what the hero wears.</summary>
    [ProtoMember(2)] public int iEquipSrcIndexInBag { get; set; }
    [ProtoMember(3)] public enComposeEquipmenttype iAction { get; set; }
    /// <summary>Who wears the material, if anybody.</summary>
    [ProtoMember(4)] public int iTankUUID { get; set; }
}

[ProtoContract]
public sealed class CMD_COMPOSE_EQUIPMENT_SC : Extensible
{
    [ProtoMember(1, IsRequired = true)] public int iResult { get; set; }
    [ProtoMember(2)] public enComposeEquipmenttype iAction { get; set; }
    [ProtoMember(3)] public int iEquipSrcIndexInBag { get; set; }
    [ProtoMember(4)] public int iEquipDst { get; set; }
    [ProtoMember(5)] public AccountAssets? updateAssets { get; set; }
}

/// <summary>Material for an upgrade.</summary>
[ProtoContract]
public sealed class stEquipment : Extensible
{
    [ProtoMember(1, IsRequired = true)] public int iItemUUID { get; set; }
    [ProtoMember(2, IsRequired = true)] public int iCount { get; set; }
}

/// <summary>One piece of equipment, or one creature, that changes its hero.</summary>
[ProtoContract]
public sealed class stEquipmentActionData : Extensible
{
    [ProtoMember(1, IsRequired = true)] public int iTankUUID { get; set; }
    /// <summary>0 only takes off.</summary>
    [ProtoMember(2, IsRequired = true)] public int iNewUUID { get; set; }
    [ProtoMember(3, IsRequired = true)] public int iOldUUID { get; set; }
    /// <summary>Who wore the new piece so far; 0 when it comes from the bag.</summary>
    [ProtoMember(4)] public int iSourceTankUUID { get; set; }
    /// <summary>The creature to attach.</summary>
    [ProtoMember(5)] public int iNewUUIDExt { get; set; }
    /// <summary>The creature to detach.</summary>
    [ProtoMember(6)] public int iOldUUIDExt { get; set; }
}

public enum enEquipmentActionType
{
    enEquipmentActionType_Normal = 0,
    /// <summary>A creature joins or leaves a hero.</summary>
    enEquipmentActionType_Spite = 1,
}

public enum enComposeEquipmenttype
{
    enComposeEquipmenttype_Active = 0,
    enComposeEquipmenttype_Accelerate = 1,
}
