using Pimm.Shared.Protocol;
using ProtoBuf;

namespace Pimm.LocalServer;

/// <summary>How a player has won a level.</summary>
[ProtoContract]
internal sealed class Pass : Extensible
{
    [ProtoMember(1)] public int Level { get; set; }

    [ProtoMember(2)] public int Seconds { get; set; }

    [ProtoMember(3)] public List<TankInfoCommander> LineUp { get; } = [];
}
