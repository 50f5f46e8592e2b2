using System.ComponentModel;
using ProtoBuf;

namespace Pimm.Shared.Protocol;

[ProtoContract]
public sealed class CMD_NPC_APPEAR_SC : Extensible
{
    [ProtoMember(1)] public List<SceneNpcBase> szNpcList { get; } = [];
}

[ProtoContract]
public sealed class CMD_NPC_DISAPPEAR_SC : Extensible
{
    [ProtoMember(1)] public int entityKiller { get; set; }
    [ProtoMember(2)] public List<int> szNpcDelList { get; } = [];
}

/// <summary>Whatever fights without a player: guards, turrets, creeps, bosses, buildings.</summary>
[ProtoContract]
public sealed class SceneNpcBase : Extensible
{
    /// <summary>Row of the tank table.</summary>
    [ProtoMember(1, IsRequired = true)] public int iBaseID { get; set; }
    [ProtoMember(2, IsRequired = true)] public int iHandle { get; set; }
    [ProtoMember(3, IsRequired = true)] public PBVector3? pos { get; set; }
    /// <summary>Heading in radians.</summary>
    [ProtoMember(4, IsRequired = true)] public float rotation { get; set; }
    [ProtoMember(5, IsRequired = true)] public int iMasterHandle { get; set; }
    [ProtoMember(6, IsRequired = true)] public int iMaxHP { get; set; }
    [ProtoMember(7, IsRequired = true)] public int iHP { get; set; }
    /// <summary>Heading of the gun in degrees.</summary>
    [ProtoMember(8)] public float shootRotation { get; set; }
    [ProtoMember(9)] public RoomSide iSide { get; set; }
    /// <summary>Seconds until a dead guard revives.</summary>
    [ProtoMember(10)] public int iReliveTime { get; set; }
    /// <summary>The hold point that it guards, or -1.</summary>
    [ProtoMember(11, DataFormat = DataFormat.ZigZag), DefaultValue(-1)] public int iFortressID { get; set; } = -1;
    [ProtoMember(12)] public bool bCanMoveInClient { get; set; }
    [ProtoMember(13)] public int iTankPropLevel { get; set; }
    [ProtoMember(14)] public int iGroupID { get; set; }
    /// <summary>The first one gives it its looks.</summary>
    [ProtoMember(15)] public List<stSprite> lstSpriteProp { get; } = [];
    /// <summary>From 100 on the big skill is ready.</summary>
    [ProtoMember(490)] public int iAnger { get; set; }
}

public enum enNPCType
{
    emNPCTypeNone = 0,
    emNPCTypeGuard = 1,
    emNPCTypeTurret = 2,
    emNPCTypeCreeps = 3,
    emNPCTypeBoss = 4,
    emNPCTypeCreepsNOTMOVE = 5,
    emNPCTypeGas = 6,
    emNPCTypeCrystal = 7,
    emNPCTypeTree = 8,
    /// <summary>Never shown.</summary>
    emNPCSkillCard = 9,
    emNPCAirArmy = 10,
    emNPCResourceBuilding = 11,
    emNPCSupportBuilding = 12,
    emNPCDecorationBuilding = 13,
    emNPCBattleBuilding = 14,
}

/// <summary>A creature that accompanies a hero.</summary>
[ProtoContract]
public sealed class stSprite : Extensible
{
    /// <summary>Row of the element table.</summary>
    [ProtoMember(1, IsRequired = true)] public int iSpriteID { get; set; }
    [ProtoMember(2)] public int iSpriteUUID { get; set; }
}
