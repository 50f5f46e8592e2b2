using Pimm.Shared.Protocol;

namespace Pimm.LocalServer;

/// <summary>An attack on another player, from its first request until it is booked.</summary>
/// <param name="Game">Names the battle in history and recordings.</param>
/// <param name="Attacker">The account that began it.</param>
/// <param name="Price">What the attacker has paid, if it wasn't one of the free fights.</param>
internal sealed record Attack(string Game, string Attacker, Opponent Opponent, DateTimeOffset Begun, Award? Price)
{
    /// <summary>Where the attacker watches; null when nobody does any more.</summary>
    public Connection? Viewer { get; set; }

    /// <summary>The attacker has been let in: from now on the client waits for a result.</summary>
    public bool HasJoined { get; set; }

    public bool IsGivenUp { get; set; }

    public bool IsBooked { get; set; }
}

/// <summary>Who is attacked: another player, who needn't be here, or a robot of the tables.</summary>
/// <param name="Fighter">The defence as the battle room wants it.</param>
internal sealed record Opponent(string Id, string Name, int Portrait, int Sex, int Level, int Points, bool IsRobot, stGamePlayer Fighter);
