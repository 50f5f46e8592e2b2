namespace Pimm.LocalServer;

/// <summary>Somebody who sees a battle with the eyes of a player, and has no say in it.</summary>
internal sealed class Watcher(Connection connection, Seat player)
{
    public Connection Connection { get; } = connection;

    public Seat Player { get; } = player;

    /// <summary>The battle has told him how it stands.</summary>
    public bool HasJoined { get; set; }

    /// <summary>His client has said that it shows the field.</summary>
    public bool HasLoaded { get; set; }
}
