using Pimm.Shared.Protocol;

namespace Pimm.LocalServer;

/// <summary>The place of a player in a battle that the server has played.</summary>
internal sealed class Seat(int number, string account, RoomSide side)
{
    /// <summary>How many of a player's wishes may wait for a battle that doesn't listen. More are lost, but only his.</summary>
    private const int MostWaiting = 100;

    private int _waiting;

    /// <summary>By which the battle knows the connection. A new connection has another one.</summary>
    public int Number { get; set; } = number;

    public string Account { get; } = account;

    public RoomSide Side { get; } = side;

    /// <summary>Where the player watches; null while he is away.</summary>
    public Connection? Viewer { get; set; }

    /// <summary>The player has been let in: from now on the client waits for a result.</summary>
    public bool HasJoined { get; set; }

    public bool HasGivenUp { get; set; }

    /// <summary>The player lets everybody look on, not only his friends.</summary>
    public bool IsLive { get; set; }

    /// <summary>Takes a place in the queue of wishes, if there is one.</summary>
    public bool Ask()
    {
        if (Interlocked.Increment(ref _waiting) <= MostWaiting)
        {
            return true;
        }

        Heard();
        return false;
    }

    /// <summary>The battle has taken a wish.</summary>
    public void Heard() => Interlocked.Decrement(ref _waiting);
}
