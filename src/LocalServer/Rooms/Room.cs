using Pimm.Shared.Protocol;

namespace Pimm.LocalServer;

/// <summary>Where players wait for a battle that they have arranged themselves. It lasts as long as its maker is in it.</summary>
/// <param name="places">So many fight on each side.</param>
internal sealed class Room(int id, RoomGameRule rule, int map, int places)
{
    private int _lastNumber;

    public int Id { get; } = id;

    public RoomGameRule Rule { get; } = rule;

    public int Map { get; } = map;

    public string Name { get; init; } = "";

    /// <summary>What others have to type to come in; 0 for nothing. Nobody but the server ever sees it.</summary>
    public int Password { get; init; }

    /// <summary>In the order in which they came: the first has made the room.</summary>
    public List<Guest> Members { get; } = [];

    public Guest Maker => Members[0];

    public bool IsFull => Members.Count >= 2 * places;

    public IEnumerable<RoomSide> FreePlaces =>
        new[] { RoomSide.enRoomSide_Blue, RoomSide.enRoomSide_Red }.SelectMany(side => Enumerable.Repeat(side, places - CountOn(side)));

    public Guest? Find(string account) => Members.Find(member => member.Account == account);

    /// <summary>Lets somebody in, on the side that has more free places.</summary>
    public Guest Add(string account)
    {
        var side = CountOn(RoomSide.enRoomSide_Blue) <= CountOn(RoomSide.enRoomSide_Red) ? RoomSide.enRoomSide_Blue : RoomSide.enRoomSide_Red;
        var guest = new Guest(++_lastNumber, account, side);
        Members.Add(guest);
        return guest;
    }

    private int CountOn(RoomSide side) => Members.Count(member => member.Side == side);
}
