using ProtoBuf;

namespace Pimm.Shared.Protocol;

[ProtoContract]
public sealed class CMD_MOVE_CS : Extensible
{
    [ProtoMember(3)] public List<MoveSave> szMoveList { get; } = [];
    /// <summary>Counts only when the other list is empty.</summary>
    [ProtoMember(4)] public List<ShotMoveSave> szShortMoveList { get; } = [];
}

[ProtoContract]
public sealed class CMD_MOVE_SC : Extensible
{
    /// <summary>The moves were accepted. If not, the tank goes back to serverPos.</summary>
    [ProtoMember(1, IsRequired = true)] public bool bAckGood { get; set; }
    /// <summary>Of the last step that was applied.</summary>
    [ProtoMember(2, IsRequired = true)] public float timeStamp { get; set; }
    [ProtoMember(3)] public PBVector3? serverPos { get; set; }
    /// <summary>Heading in degrees.</summary>
    [ProtoMember(4)] public float serverRotation { get; set; }
}

[ProtoContract]
public sealed class CMD_REPLICATE_MOVE_SC : Extensible
{
    [ProtoMember(1)] public List<ReplicateMoveItem> szMoveList { get; } = [];
    [ProtoMember(2)] public List<ReplicateShortMoveItem> szShortMoveList { get; } = [];
}

/// <summary>A tank took size from a smaller one.</summary>
[ProtoContract]
public sealed class CMD_MOVEEAT_OVERLAP_SC : Extensible
{
    [ProtoMember(1, IsRequired = true)] public int entityHandleBig { get; set; }
    [ProtoMember(2, IsRequired = true)] public float fRadiusBig { get; set; }
    /// <summary>Stacks of the size buff gained.</summary>
    [ProtoMember(3)] public int iIncreaseCountBig { get; set; }
    [ProtoMember(4, IsRequired = true)] public int entityHandleSmall { get; set; }
    [ProtoMember(5, IsRequired = true)] public float fRadiusSmall { get; set; }
    /// <summary>Stacks of the size buff lost.</summary>
    [ProtoMember(6)] public int iReduceCountSmall { get; set; }
}

[ProtoContract]
public sealed class CMD_REPLICATE_ENTITY_SC : Extensible
{
    [ProtoMember(1)] public List<ReplicateEntity> lstEntitys { get; } = [];
}

/// <summary>One step of a tank's movement.</summary>
[ProtoContract]
public sealed class MoveSave : Extensible
{
    /// <summary>The client's clock; the answer gives it back.</summary>
    [ProtoMember(1, IsRequired = true)] public float timeStamp { get; set; }
    [ProtoMember(2)] public PBVector3? resultPos { get; set; }
    [ProtoMember(3)] public float speed { get; set; }
    /// <summary>Heading in degrees, from +x towards +z.</summary>
    [ProtoMember(4)] public float rotation { get; set; }
    [ProtoMember(5)] public bool bFire { get; set; }
    /// <summary>Heading of the gun in degrees.</summary>
    [ProtoMember(6)] public float shootRotation { get; set; }
}

/// <summary>A MoveSave in fewer bytes.</summary>
[ProtoContract]
public sealed class ShotMoveSave : Extensible
{
    [ProtoMember(1, IsRequired = true)] public float timeStamp { get; set; }
    /// <summary>Hundredths of a unit.</summary>
    [ProtoMember(2, DataFormat = DataFormat.ZigZag)] public int resultX { get; set; }
    /// <summary>Hundredths of a unit.</summary>
    [ProtoMember(3, DataFormat = DataFormat.ZigZag)] public int resultZ { get; set; }
    /// <summary>Heading in degrees.</summary>
    [ProtoMember(4, DataFormat = DataFormat.ZigZag)] public int rotation { get; set; }
    /// <summary>The tank moved, at its full speed.</summary>
    [ProtoMember(5)] public bool bMove { get; set; }
    [ProtoMember(6)] public bool bFire { get; set; }
    /// <summary>Heading of the gun in degrees.</summary>
    [ProtoMember(7, DataFormat = DataFormat.ZigZag)] public int shootRotation { get; set; }
}

[ProtoContract]
public sealed class ReplicateMoveItem : Extensible
{
    [ProtoMember(1, IsRequired = true)] public int entityHandle { get; set; }
    [ProtoMember(2, IsRequired = true)] public float deltaTime { get; set; }
    [ProtoMember(3)] public PBVector3? pos { get; set; }
    [ProtoMember(4)] public float rotation { get; set; }
    [ProtoMember(5)] public float shootRotation { get; set; }
}

[ProtoContract]
public sealed class ReplicateShortMoveItem : Extensible
{
    [ProtoMember(1, IsRequired = true)] public int entityHandle { get; set; }
    [ProtoMember(2, IsRequired = true)] public int deltaTime { get; set; }
    [ProtoMember(3, DataFormat = DataFormat.ZigZag)] public int posX { get; set; }
    [ProtoMember(4, DataFormat = DataFormat.ZigZag)] public int posZ { get; set; }
    [ProtoMember(5, DataFormat = DataFormat.ZigZag)] public int rotation { get; set; }
    [ProtoMember(6, DataFormat = DataFormat.ZigZag)] public int shootRotation { get; set; }
}

[ProtoContract]
public sealed class ReplicateEntity : Extensible
{
    [ProtoMember(1, IsRequired = true)] public int iBaseID { get; set; }
    [ProtoMember(2, IsRequired = true)] public int entityHandle { get; set; }
}

public enum enTranslocationType
{
    emTranslocationType_None = 0,
    emTranslocationType_Parabola = 1,
    emTranslocationType_Beeline = 2,
}
