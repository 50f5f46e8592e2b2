using Pimm.Shared.Protocol;

namespace Pimm.LocalServer;

/// <summary>Where players wait for a battle that they have arranged themselves. It lasts as long as its maker is in it.</summary>
internal sealed class Room(int id, BattleKind kind, int map)
{
    private static readonly RoomSide[] Both = [RoomSide.enRoomSide_Blue, RoomSide.enRoomSide_Red], None = [RoomSide.enRoomSide_None];

    private int _lastNumber;

    public int Id { get; } = id;

    public BattleKind Kind { get; } = kind;

    public RoomGameRule Rule => Kind.Rule;

    public int Map { get; } = map;

    public string Name { get; init; } = "";

    /// <summary>What others have to type to come in; 0 for nothing. Nobody but the server ever sees it.</summary>
    public int Password { get; init; }

    /// <summary>A neighbour fights here with others of them, for somebody who wants to see it. Nobody can enter.</summary>
    public bool IsShow { get; init; }

    /// <summary>Where they fight, if somebody has drawn that.</summary>
    public DrawnField? Field { get; init; }

    /// <summary>The championship that the battle belongs to.</summary>
    public Championship? Championship { get; init; }

    /// <summary>The neighbours who take free places before any others do.</summary>
    public List<(string Account, RoomSide Side)> Invited { get; } = [];

    /// <summary>In the order in which they came: the first has made the room.</summary>
    public List<Guest> Members { get; } = [];

    public Guest Maker => Members[0];

    public bool IsFull => Members.Count >= Kind.Seats;

    public IEnumerable<RoomSide> FreePlaces => Sides.SelectMany(side => Enumerable.Repeat(side, Kind.Seats / Sides.Length - CountOn(side)));

    private RoomSide[] Sides => Kind.HasSides ? Both : None;

    public Guest? Find(string account) => Members.Find(member => member.Account == account);

    /// <summary>Lets somebody in, on the side that has more free places.</summary>
    /// <param name="wanted">A side that he would rather have, if it has a place.</param>
    public Guest Add(string account, RoomSide? wanted = null)
    {
        var guest = new Guest(++_lastNumber, account, wanted is { } side && FreePlaces.Contains(side) ? side : Sides.MinBy(CountOn));
        Members.Add(guest);
        return guest;
    }

    private int CountOn(RoomSide side) => Members.Count(member => member.Side == side);
}
