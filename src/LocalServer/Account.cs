using Pimm.Shared.Protocol;
using ProtoBuf;

namespace Pimm.LocalServer;

/// <summary>All that the server keeps of a player. Read it freely; only <see cref="Accounts.Change"/> changes it.</summary>
[ProtoContract]
internal sealed class Account
{
    [ProtoMember(1)] public string Id { get; set; } = "";

    /// <summary>Seconds since 1970.</summary>
    [ProtoMember(2)] public int CreateTime { get; set; }

    /// <summary>Name, portrait and the like; null until the player has chosen them.</summary>
    [ProtoMember(3)] public AccountProfile? Profile { get; set; }

    /// <summary>Currencies, heroes, bag, line-ups.</summary>
    [ProtoMember(4, IsRequired = true)] public AccountAssets Assets { get; set; } = new();

    /// <summary>Level, tiers and progress.</summary>
    [ProtoMember(5, IsRequired = true)] public AccountSegment Segment { get; set; } = new();
}
