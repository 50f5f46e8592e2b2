using ProtoBuf;

namespace Pimm.Shared.Protocol;

[ProtoContract]
public sealed class CMD_BULLET_APPEAR_SC : Extensible
{
    [ProtoMember(1)] public List<BulletBaseInfo> szBulletList { get; } = [];
}

[ProtoContract]
public sealed class CMD_BULLET_MOVE_SC : Extensible
{
    [ProtoMember(1)] public List<BulletBaseInfo> szBulletList { get; } = [];
}

[ProtoContract]
public sealed class CMD_BULLET_DISAPPEAR_SC : Extensible
{
    [ProtoMember(1)] public List<BulletHitInfo> szHitList { get; } = [];
}

[ProtoContract]
public sealed class CMD_BULLET_CHANGE_SC : Extensible
{
    [ProtoMember(1, IsRequired = true)] public int iBulletCount { get; set; }
}

/// <summary>The items that feed a hero's skill run low.</summary>
[ProtoContract]
public sealed class CMD_NOTIFY_BUYBULLET_SC : Extensible
{
    [ProtoMember(1, IsRequired = true)] public int iTankID { get; set; }
    [ProtoMember(2)] public int iCurCount { get; set; }
}

/// <summary>A bullet in flight when a player joins. Later ones come as live battle records, see Pimm.Shared.Wire.</summary>
[ProtoContract]
public sealed class BulletBaseInfo : Extensible
{
    [ProtoMember(1, IsRequired = true)] public int bulletHandle { get; set; }
    [ProtoMember(2, IsRequired = true)] public PBVector3? pos { get; set; }
    /// <summary>Heading in radians.</summary>
    [ProtoMember(3, IsRequired = true)] public float rotation { get; set; }
    [ProtoMember(4)] public float speed { get; set; }
    [ProtoMember(5)] public RoomSide iSide { get; set; }
    [ProtoMember(6)] public int masterHandle { get; set; }
    /// <summary>Look of the bullet.</summary>
    [ProtoMember(7)] public int iBulletId { get; set; }
}

/// <summary>The end of a bullet. Live battle records have a form of their own, in Pimm.Shared.Wire.</summary>
[ProtoContract]
public sealed class BulletHitInfo : Extensible
{
    [ProtoMember(1, IsRequired = true)] public int entityHandle { get; set; }
    [ProtoMember(2, IsRequired = true)] public int targetHandle { get; set; }
    [ProtoMember(3)] public bool bHit { get; set; }
}

public enum enBulletType
{
    enBulletType_Normal = 0,
    enBulletType_3 = 1,
}
