using ProtoBuf;

namespace Pimm.Shared.Protocol;

/// <summary>A place or a direction; y is up. Live battle records have a form of their own, in Pimm.Shared.Wire.</summary>
[ProtoContract]
public sealed class PBVector3 : Extensible
{
    [ProtoMember(1, IsRequired = true)] public float x { get; set; }
    [ProtoMember(2, IsRequired = true)] public float y { get; set; }
    [ProtoMember(3, IsRequired = true)] public float z { get; set; }
}

[ProtoContract]
public sealed class PBQuat : Extensible
{
    [ProtoMember(1, IsRequired = true)] public float x { get; set; }
    [ProtoMember(2, IsRequired = true)] public float y { get; set; }
    [ProtoMember(3, IsRequired = true)] public float z { get; set; }
    [ProtoMember(4, IsRequired = true)] public float w { get; set; }
}

[ProtoContract]
public sealed class BoxShape : Extensible
{
    [ProtoMember(1, IsRequired = true)] public float x { get; set; }
    [ProtoMember(2, IsRequired = true)] public float y { get; set; }
    [ProtoMember(3, IsRequired = true)] public float z { get; set; }
}

[ProtoContract]
public sealed class SphereShape : Extensible
{
    [ProtoMember(1, IsRequired = true)] public float radius { get; set; }
}

[ProtoContract]
public sealed class CapsuleShape : Extensible
{
    [ProtoMember(1, IsRequired = true)] public float radius { get; set; }
    [ProtoMember(2, IsRequired = true)] public float height { get; set; }
}

public enum enShape
{
    enShape_Begin = 0,
    enShape_Box = 1,
    enShape_Sphere = 2,
    enShape_Capsule = 3,
}

[ProtoContract]
public sealed class stTilePos : Extensible
{
    [ProtoMember(1, IsRequired = true)] public int x { get; set; }
    [ProtoMember(2, IsRequired = true)] public int y { get; set; }
}
