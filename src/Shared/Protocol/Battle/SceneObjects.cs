using ProtoBuf;

namespace Pimm.Shared.Protocol;

[ProtoContract]
public sealed class CMD_SCENEENTITY_APPEAR_SC : Extensible
{
    [ProtoMember(1)] public List<SceneEntityBase> szSceneEntityList { get; } = [];
}

[ProtoContract]
public sealed class CMD_SCENEENTITY_DISAPPEAR_SC : Extensible
{
    [ProtoMember(1)] public List<int> delEntityList { get; } = [];
    [ProtoMember(2)] public List<SceneEntityBase> delList { get; } = [];
}

[ProtoContract]
public sealed class GameScene : Extensible
{
    [ProtoMember(1)] public List<SceneItem> szSceneItemList { get; } = [];
}

/// <summary>A fixed thing of a battle's scene. Its shape says which of the three sizes is set.</summary>
[ProtoContract]
public sealed class SceneItem : Extensible
{
    [ProtoMember(1, IsRequired = true)] public enSceneItemType iSceneItemType { get; set; }
    [ProtoMember(2, IsRequired = true)] public PBVector3? pos { get; set; }
    [ProtoMember(3)] public float rotation { get; set; }
    [ProtoMember(4)] public enShape iShapeType { get; set; }
    [ProtoMember(5)] public BoxShape? boxShape { get; set; }
    [ProtoMember(6)] public SphereShape? sphereShape { get; set; }
    [ProtoMember(7)] public CapsuleShape? capsuleShape { get; set; }
    [ProtoMember(8)] public int iScneID { get; set; }
    [ProtoMember(9)] public PBQuat? qua { get; set; }
    [ProtoMember(10)] public PBVector3? centerPos { get; set; }
}

/// <summary>Something that a skill or the scene put into the battle: a mine, a thing to pick up.</summary>
[ProtoContract]
public sealed class SceneEntityBase : Extensible
{
    /// <summary>Row of the scene entity table.</summary>
    [ProtoMember(1, IsRequired = true)] public int iBaseID { get; set; }
    [ProtoMember(2, IsRequired = true)] public int iHandle { get; set; }
    [ProtoMember(3, IsRequired = true)] public PBVector3? pos { get; set; }
    [ProtoMember(4, IsRequired = true)] public float rotation { get; set; }
    /// <summary>The tank that made it.</summary>
    [ProtoMember(5, IsRequired = true)] public int iMasterHandle { get; set; }
    /// <summary>The tank that picked it up or set it off, when it disappears.</summary>
    [ProtoMember(6)] public int iOwnerHandle { get; set; }
}

public enum enSceneItemType
{
    enSceneItem_Begin = 0,
    enSceneItem_Ground = 1,
    enSceneItem_Brick = 2,
    enSceneItem_PlayerStart = 3,
    enSceneItem_Bullet = 4,
    enSceneItem_Fortress = 5,
    enSceneItem_CommonEntity = 6,
    enSceneItem_RefreshPoint = 7,
    enSceneItem_Blocking = 8,
    enSceneItem_GuideActorBorn = 9,
    enSceneItem_GuideRobotBorn = 10,
    enSceneItem_RiverBrick = 11,
    enSceneItem_Grass = 12,
    enSceneItem_Turret = 13,
    enSceneItem_Crystal = 14,
    enSceneItem_Building = 15,
}

public enum EntityType
{
    enEntityType_Begin = 0,
    enEntityType_Tank = 1,
    enEntityType_Bullet = 2,
    enEntityType_SceneEntity = 3,
    enEntityType_Npc = 4,
    enEntityType_Tile_Grass = 5,
    enEntityType_Tile_Brick = 6,
    enEntityType_Tile_Building = 7,
}

[ProtoContract]
public sealed class CMD_PICKITEM_STATE_SC : Extensible
{
    [ProtoMember(1, IsRequired = true)] public enPickItemState iState { get; set; }
    [ProtoMember(2, IsRequired = true)] public int iBaseID { get; set; }
    [ProtoMember(3, IsRequired = true)] public int iBaseIDHandle { get; set; }
    /// <summary>Milliseconds.</summary>
    [ProtoMember(4)] public int iTimeToPick { get; set; }
}

public enum enPickItemState
{
    enPickItemState_Cancel = 1,
    enPickItemState_Begin = 2,
    enPickItemState_End = 3,
}

[ProtoContract]
public sealed class CMD_ADD_GRABITEM_SC : Extensible
{
    [ProtoMember(1, IsRequired = true)] public int iEntityHandle { get; set; }
    [ProtoMember(2, IsRequired = true)] public int iGRABITEM { get; set; }
}

[ProtoContract]
public sealed class CMD_DEL_GRABITEM_SC : Extensible
{
    [ProtoMember(1, IsRequired = true)] public int iEntityHandle { get; set; }
    [ProtoMember(2)] public List<int> szGrabItemList { get; } = [];
}

[ProtoContract]
public sealed class CMD_NOTIFY_BRICK_STATE_SC : Extensible
{
    /// <summary>True: destroyed, false: built again.</summary>
    [ProtoMember(1, IsRequired = true)] public bool iDestroyOrCreate { get; set; }
    [ProtoMember(2)] public List<stTilePos> tilePosList { get; } = [];
}

[ProtoContract]
public sealed class CMD_RECEIVE_SHRINK_CIRCLE_SC : Extensible
{
    [ProtoMember(1, IsRequired = true)] public enShinkCircleState iState { get; set; }
    [ProtoMember(2)] public PBVector3? posSrc { get; set; }
    [ProtoMember(3)] public float fRadiusSrc { get; set; }
    [ProtoMember(4)] public PBVector3? posDst { get; set; }
    [ProtoMember(5)] public float fRadiusDst { get; set; }
    [ProtoMember(6)] public int iReduceTime { get; set; }
    [ProtoMember(7)] public int iReduceTimePassed { get; set; }
}

public enum enShinkCircleState
{
    enReduceShinkState_Init = 0,
    enReduceShinkState_Ready = 1,
    enReduceShinkState_Begin = 2,
    enReduceShinkState_End = 3,
}
