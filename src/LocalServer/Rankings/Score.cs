using ProtoBuf;

namespace Pimm.LocalServer;

/// <summary>What a player has reached in a ranking and period.</summary>
[ProtoContract]
internal sealed record Score
{
    /// <summary>One of <see cref="Scores"/>.</summary>
    [ProtoMember(1)] public int Ranking { get; set; }

    /// <summary>The <see cref="Period.Id"/>.</summary>
    [ProtoMember(2)] public int Period { get; set; }

    [ProtoMember(3)] public int Value { get; set; }
}
