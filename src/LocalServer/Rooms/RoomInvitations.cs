using Pimm.Shared.Protocol;

namespace Pimm.LocalServer;

/// <summary>Players ask others into their rooms. Who was asked needs no code.</summary>
internal sealed class RoomInvitations(Services services)
{
    /// <summary>Seconds until the same one can be asked again, unless he has answered.</summary>
    private const int Pause = 10;

    /// <summary>Seconds between two questions of strangers for whoever always says no.</summary>
    private const int LongestPause = 600;

    private static readonly TimeSpan LongestBattle = TimeSpan.FromMinutes(10);

    private readonly List<Invitation> _open = [];

    /// <summary>
    /// How often somebody can be disturbed, whatever the room: each question covers his screen. Friends may change their minds about the kind of
    /// battle. All whom he doesn't follow count as one, or ten accounts could do what one can't.
    /// </summary>
    private readonly Pace _questions = new(services.Time, 3, TimeSpan.FromSeconds(Pause));

    /// <summary>
    /// Who has said no to strangers, and when last. With each no their next question counts for twice as many, until he comes to somebody whom he
    /// doesn't follow, or has said nothing for long.
    /// </summary>
    private readonly Dictionary<string, (int Weight, int Last)> _refusals = [];

    /// <summary>Asks somebody. Neighbours make up their minds in a moment; whoever says nothing for a while is busy.</summary>
    public void Ask(Room room, Guest host, string guest)
    {
        _open.RemoveAll(known => services.Now >= known.Asked + Pause && services.Rooms.Find(known.Room.Id) != known.Room);
        if (!CanBeJoined(room) || services.Find(guest) is not { } asked || room.Find(guest) is not null || room.IsFull
            || _open.Exists(known => known.Host == host.Account && known.Guest == guest && !known.IsAnswered && services.Now - known.Asked is >= 0 and < Pause))
        {
            return;
        }

        // Two friends who ask each other want the same.
        if (room.Members.Count == 1
            && _open.Find(known => known.Host == guest && known.Guest == host.Account && !known.IsAnswered && CanBeJoined(known.Room)) is { } answer)
        {
            services.Players.Find(host.Account)?.Send(services.Rooms.Join(answer.Room, services.Find(host.Account)!));
            return;
        }

        var isNeighbour = services.Neighbours.Has(guest);
        if (!isNeighbour && !services.Players.IsOnline(guest))
        {
            TellWhyNot(host.Account, ErrorCode.en_ErrorCode_FriendIsAway, asked);
            return;
        }

        if (!isNeighbour && !MayDisturb(host.Account, guest))
        {
            TellWhyNot(host.Account, ErrorCode.en_ErrorCode_FriendIsBusy, asked);
            return;
        }

        Forget(room, guest);
        var invitation = new Invitation(room, host.Account, guest, services.Now) { IsKept = true };
        _open.Add(invitation);
        TellPlaces(room);
        if (isNeighbour)
        {
            services.After(services.Options.NeighbourPatience, () => Accept(invitation, asked));
            return;
        }

        services.Players.Find(guest)?.Send(Describe(room, host, guest));
        if (services.Hosts.Of(guest) is not null)
        {
            TellOfBattle(invitation);
        }
        else if (services.Rematches.IsAtResult(guest))
        {
            SeeLater(invitation);
        }
        else
        {
            See(invitation);
        }
    }

    /// <summary>Somebody can't read it yet, as he fights on his own machine. Only that knows, and whoever has asked hears it once.</summary>
    public void PutOff(Room? room, string guest)
    {
        if (_open.Find(known => known.Room == room && known.Guest == guest) is { IsKept: true, IsPutOff: false, Seen: not null } invitation)
        {
            (invitation.IsPutOff, invitation.Seen) = (true, null);
            TellOfBattle(invitation);
        }
    }

    /// <summary>Somebody is back in the hall, where he can read who has asked him meanwhile.</summary>
    public void GoHome(string guest) => _open.FindAll(known => known.Guest == guest).ForEach(See);

    /// <summary>
    /// Somebody has gone, perhaps out of a battle for whose end others wait. If only his line broke, he is back in a moment, and keeps his place.
    /// </summary>
    public void Leave(string guest) => services.After(TimeSpan.FromSeconds(Pause), () =>
    {
        foreach (var invitation in _open.FindAll(known => known.Guest == guest && known.IsKept && !services.Players.IsOnline(guest)))
        {
            Free(invitation);
            TellWhyNot(invitation.Host, ErrorCode.en_ErrorCode_FriendIsAway, services.Find(guest)!);
        }
    });

    /// <summary>Whether there is a place for somebody whom nobody has asked. Those of others are kept for them for a while.</summary>
    public bool HasPlaceForAnybody(Room room) => room.Members.Count + _open.Count(known => known.Room == room && known.IsKept) < room.Kind.Seats;

    /// <summary>A battle can take minutes.</summary>
    private void TellOfBattle(Invitation invitation)
    {
        TellWhyNot(invitation.Host, ErrorCode.en_ErrorCode_FriendFights, services.Find(invitation.Guest)!);
        SeeLater(invitation);
    }

    /// <summary>He may never come home.</summary>
    private void SeeLater(Invitation invitation) => services.After(LongestBattle, () => See(invitation));

    /// <summary>From now on he has so much time, and is busy after that.</summary>
    private void See(Invitation invitation)
    {
        if (invitation.Seen is not null)
        {
            return;
        }

        var seen = services.Now;
        invitation.Seen = seen;
        services.After(services.Options.InvitationPatience, () =>
        {
            // Nobody waits for him once the battle has begun, or the room has gone.
            if (invitation.IsKept && invitation.Seen == seen && _open.Contains(invitation) && services.Rooms.Find(invitation.Room.Id) == invitation.Room)
            {
                Free(invitation);
                TellWhyNot(invitation.Host, ErrorCode.en_ErrorCode_FriendIsBusy, services.Find(invitation.Guest)!);
            }
        });
    }

    private void Free(Invitation invitation)
    {
        if (invitation.IsKept)
        {
            invitation.IsKept = false;
            TellPlaces(invitation.Room);
        }
    }

    /// <summary>Tells all in a room for whom places are kept.</summary>
    public void TellPlaces(Room room)
    {
        var news = new CMD_ROOM_OTHERJOIN_SC();
        news.szAsked.AddRange(_open.Where(known => known.Room == room && known.IsKept).Select(known => services.NameOf(known.Guest)));
        services.Rooms.Tell(room, new() { iCmd = GAMECMD.CMD_ROOM_OTHERJOIN, scRoomOtherJoin = news });
    }

    /// <summary>Somebody doesn't come. He may still change his mind.</summary>
    public void Refuse(Room? room, string guest)
    {
        if (_open.Find(known => known.Room == room && known.Guest == guest && !known.IsAnswered) is { } invitation)
        {
            invitation.IsAnswered = true;
            if (!services.Follows.Has(guest, invitation.Host))
            {
                _refusals[guest] = (Math.Min(2 * WeightOf(guest), LongestPause / Pause), services.Now);
            }

            Free(invitation);
            TellWhyNot(invitation.Host, ErrorCode.en_ErrorCode_FriendSaysNo, services.Find(guest)!);
        }
    }

    /// <summary>Whether somebody was asked into a room, and hasn't been sent away since.</summary>
    public bool Has(Room room, string guest) => _open.Exists(known => known.Room == room && known.Guest == guest);

    /// <summary>Who has asked somebody into a room, as long as he is there himself.</summary>
    public Guest? HostOf(Room room, string guest) =>
        _open.Find(known => known.Room == room && known.Guest == guest) is { } invitation ? room.Find(invitation.Host) : null;

    /// <summary>Somebody has come in. Should he leave again, he can come back, and nobody is told that he is busy.</summary>
    public void Answer(Room room, string guest)
    {
        if (!services.Follows.Has(guest, room.Maker.Account) && _refusals.Remove(guest))
        {
            _questions.Forget(guest);
        }

        if (_open.Find(known => known.Room == room && known.Guest == guest) is { } invitation)
        {
            invitation.IsAnswered = true;
            Free(invitation);
        }
    }

    /// <summary>Nobody can come any more, and whoever still thinks about it hears so.</summary>
    public void End(Room room)
    {
        foreach (var invitation in _open.Where(known => known.Room == room && !known.IsAnswered).ToList())
        {
            services.Players.Find(invitation.Guest)?.Send(new()
            {
                iCmd = GAMECMD.CMD_NOTIFY_FRIEND_INVIATE,
                scNotifyFriendInvate = new() { iRoomID = room.Id, bIsOver = true },
            });
        }

        _open.RemoveAll(known => known.Room == room);
    }

    public void Forget(Room room, string guest) => _open.RemoveAll(known => known.Room == room && known.Guest == guest);

    /// <summary>Tells whoever has asked somebody why he doesn't come now.</summary>
    private void TellWhyNot(string host, ErrorCode reason, Account guest) =>
        services.Players.Find(host)?.Send(
            new() { iCmd = GAMECMD.CMD_ERROR_MSG, scErrorMsg = new() { iErrorCode = reason, strErrorMsg = guest.Name } });

    private bool MayDisturb(string host, string guest) =>
        services.Follows.Has(guest, host) ? _questions.Take($"{guest} {host}") : _questions.Take(guest, WeightOf(guest));

    private int WeightOf(string guest) =>
        _refusals.TryGetValue(guest, out var no) && services.Now - no.Last is >= 0 and < 2 * LongestPause ? no.Weight : 1;

    private bool CanBeJoined(Room room) => services.Rooms.Find(room.Id) == room && !room.IsFull;

    private void Accept(Invitation invitation, Account neighbour)
    {
        if (CanBeJoined(invitation.Room) && invitation.Room.Find(neighbour.Id) is null)
        {
            services.Rooms.Enter(invitation.Room, neighbour);
        }
    }

    private SCMessage Describe(Room room, Guest host, string guest)
    {
        var account = services.Find(host.Account)!;
        return new()
        {
            iCmd = GAMECMD.CMD_NOTIFY_FRIEND_INVIATE,
            scNotifyFriendInvate = new()
            {
                iRoomID = room.Id,
                strInviteFriendUID = account.Id,
                strInviteFriendName = account.Name,
                strRoomOwnerUUID = room.Maker.Account,
                iRoomMapID = room.Map,
                iRoomRule = room.Rule,
                iRoomType = RoomType.RoomType_PlayerRoom,
                iSegment = account.Segment.iSegment,
                iSegmentStar = account.Segment.iStar,
                iTeamSegment = account.Segment.iTeamSegment,
                iHeadID = account.Head,
                bLeadsOn = services.Follows.Has(guest, host.Account) && !services.Rematches.HasCompany(guest),
            },
        };
    }

    private sealed record Invitation(Room Room, string Host, string Guest, int Asked)
    {
        public bool IsAnswered { get; set; }

        /// <summary>Nobody else gets his place.</summary>
        public bool IsKept { get; set; }

        /// <summary>Since when he isn't in a battle, and doesn't read its result; null as long as he is or does.</summary>
        public int? Seen { get; set; }

        /// <summary>He has said himself that he fights.</summary>
        public bool IsPutOff { get; set; }
    }
}
