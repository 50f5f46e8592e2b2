using Pimm.Shared.Protocol;

namespace Pimm.LocalServer;

/// <summary>Somebody in a room.</summary>
/// <param name="number">By which the others know him.</param>
internal sealed class Guest(int number, string account, RoomSide side)
{
    public int Number { get; } = number;

    public string Account { get; } = account;

    public RoomSide Side { get; set; } = side;

    /// <summary>The hero who was chosen for a team battle; 0 for the best of the line-up.</summary>
    public int Hero { get; set; }

    /// <summary>Looks at his heroes, and not at the room.</summary>
    public bool IsChoosing { get; set; }
}
