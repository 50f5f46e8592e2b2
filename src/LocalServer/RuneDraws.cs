using Pimm.Shared.Protocol;
using ProtoBuf;

namespace Pimm.LocalServer;

/// <summary>The runes that a player has drawn today.</summary>
[ProtoContract]
internal sealed class RuneDraws
{
    [ProtoMember(1)] public int Drawn { get; set; }

    [ProtoMember(2)] public int Free { get; set; }

    /// <summary>When the last free one was drawn, in seconds since 1970.</summary>
    [ProtoMember(3), Past] public int LastFree { get; set; }
}
