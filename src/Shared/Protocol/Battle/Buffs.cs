/*
 * Tells clients that a buff was added to an entity, updated or removed: the first two carry a
 * whole BuffInfo, while removal needs only the entity's handle and the buff's id.
 */
using ProtoBuf;

namespace Pimm.Shared.Protocol;

[ProtoContract]
public sealed class CMD_ADD_BUFF_SC : Extensible
{
    [ProtoMember(1, IsRequired = true)] public int iEntityHandle { get; set; }
    [ProtoMember(2, IsRequired = true)] public BuffInfo? buffInfo { get; set; }
}

[ProtoContract]
public sealed class CMD_DEL_BUFF_SC : Extensible
{
    [ProtoMember(1, IsRequired = true)] public int iEntityHandle { get; set; }
    [ProtoMember(2, IsRequired = true)] public int iBuffID { get; set; }
}

[ProtoContract]
public sealed class CMD_UPDATE_BUFF_SC : Extensible
{
    [ProtoMember(1, IsRequired = true)] public int iEntityHandle { get; set; }
    [ProtoMember(2, IsRequired = true)] public BuffInfo? buffInfo { get; set; }
}

/// <summary>
/// An iLeftTime of 0 doesn't mean that the buff has run out; 1500 is one and a half seconds.
/// iOverlap isn't required, so it reads as 0 when the sender left it out.
/// </summary>
[ProtoContract]
public sealed class BuffInfo : Extensible
{
    [ProtoMember(1, IsRequired = true)] public int iBuffID { get; set; }
    /// <summary>Milliseconds; 0 without a limit.</summary>
    [ProtoMember(2, IsRequired = true)] public int iLeftTime { get; set; }
    /// <summary>How many of it are stacked.</summary>
    [ProtoMember(3)] public int iOverlap { get; set; }
}
