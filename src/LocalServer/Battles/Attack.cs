using Pimm.Shared.Protocol;

namespace Pimm.LocalServer;

/// <summary>An attack on somebody in the arena, from its first request until it is booked.</summary>
/// <param name="Game">Names the battle in history and recordings.</param>
/// <param name="Attacker">As it was then. A player, or a neighbour who comes while a player is away.</param>
/// <param name="Defender">As it was then. Needn't be here.</param>
/// <param name="Price">What the attacker has paid, if it wasn't one of the free fights.</param>
internal sealed record Attack(string Game, Account Attacker, Account Defender, DateTimeOffset Begun, Award? Price)
{
    /// <summary>Where the attacker watches; null when nobody does any more.</summary>
    public Connection? Viewer { get; set; }

    /// <summary>The attacker has been let in: from now on the client waits for a result.</summary>
    public bool HasJoined { get; set; }

    public bool IsGivenUp { get; set; }

    public bool IsBooked { get; set; }
}
