using Pimm.Shared.Protocol;

namespace Pimm.LocalServer;

/// <summary>Players ask others into their rooms. Who was asked needs no code.</summary>
internal sealed class RoomInvitations(Services services)
{
    /// <summary>Seconds until the same one can be asked again.</summary>
    private const int Pause = 10;

    private readonly List<Invitation> _open = [];

    /// <summary>
    /// How often somebody can be disturbed, whatever the room: each question covers his screen. Friends may change their minds about the kind of
    /// battle. All whom he doesn't follow count as one, or ten accounts could do what one can't.
    /// </summary>
    private readonly Pace _questions = new(services.Time, 3, TimeSpan.FromSeconds(Pause));

    /// <summary>Asks somebody. Neighbours make up their minds in a moment; whoever says nothing for a while is busy.</summary>
    public void Ask(Room room, Guest host, string guest)
    {
        _open.RemoveAll(known => services.Now >= known.Asked + Pause && services.Rooms.Find(known.Room.Id) != known.Room);
        if (!CanBeJoined(room) || services.Find(guest) is not { } asked || room.Find(guest) is not null || room.IsFull
            || _open.Exists(known => known.Host == host.Account && known.Guest == guest && services.Now - known.Asked is >= 0 and < Pause))
        {
            return;
        }
        // Two friends who ask each other want the same.
        if (room.Members.Count == 1 && _open.Find(known => known.Host == guest && known.Guest == host.Account && !known.IsAnswered && CanBeJoined(known.Room)) is { } answer)
        {
            services.Players.Find(host.Account)?.Send(services.Rooms.Join(answer.Room, services.Find(host.Account)!));
            return;
        }
        var isNeighbour = services.Neighbours.Has(guest);
        if (!isNeighbour && !_questions.Take(services.Follows.Has(guest, host.Account) ? $"{guest} {host.Account}" : guest))
        {
            services.Players.Find(host.Account)?.Send(NoGuest(ErrorCode.en_ErrorCode_FriendIsBusy, asked));
            return;
        }
        Forget(room, guest);
        var invitation = new Invitation(room, host.Account, guest, services.Now);
        _open.Add(invitation);
        if (isNeighbour)
        {
            services.After(services.Options.NeighbourPatience, () => Accept(invitation, asked));
            return;
        }
        services.Players.Find(guest)?.Send(Describe(room, host));
        services.After(services.Options.InvitationPatience, () =>
        {
            // Nobody waits for him once the battle has begun, or the room has gone.
            if (!invitation.IsAnswered && _open.Contains(invitation) && services.Rooms.Find(room.Id) == room && services.Players.Find(host.Account) is { } waiting)
            {
                waiting.Send(NoGuest(ErrorCode.en_ErrorCode_FriendIsBusy, asked));
            }
        });
    }

    /// <summary>Somebody doesn't come. He may still change his mind.</summary>
    public void Refuse(Room? room, string guest)
    {
        if (_open.Find(known => known.Room == room && known.Guest == guest && !known.IsAnswered) is { } invitation)
        {
            invitation.IsAnswered = true;
            services.Players.Find(invitation.Host)?.Send(NoGuest(ErrorCode.en_ErrorCode_FriendSaysNo, services.Find(guest)!));
        }
    }

    /// <summary>Whether somebody was asked into a room, and hasn't been sent away since.</summary>
    public bool Has(Room room, string guest) => _open.Exists(known => known.Room == room && known.Guest == guest);

    /// <summary>Somebody has come in. Should he leave again, he can come back, and nobody is told that he is busy.</summary>
    public void Answer(Room room, string guest) => _open.Find(known => known.Room == room && known.Guest == guest)?.IsAnswered = true;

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

    private static SCMessage NoGuest(ErrorCode reason, Account guest) =>
        new() { iCmd = GAMECMD.CMD_ERROR_MSG, scErrorMsg = new() { iErrorCode = reason, strErrorMsg = guest.Profile?.strName ?? "" } };

    private bool CanBeJoined(Room room) => services.Rooms.Find(room.Id) == room && !room.IsFull;

    private void Accept(Invitation invitation, Account neighbour)
    {
        if (CanBeJoined(invitation.Room) && invitation.Room.Find(neighbour.Id) is null)
        {
            services.Rooms.Enter(invitation.Room, neighbour);
        }
    }

    private SCMessage Describe(Room room, Guest host)
    {
        var account = services.Find(host.Account)!;
        return new()
        {
            iCmd = GAMECMD.CMD_NOTIFY_FRIEND_INVIATE,
            scNotifyFriendInvate = new()
            {
                iRoomID = room.Id,
                strInviteFriendUID = account.Id,
                strInviteFriendName = account.Profile?.strName ?? "",
                strRoomOwnerUUID = room.Maker.Account,
                iRoomMapID = room.Map,
                iRoomRule = room.Rule,
                iRoomType = RoomType.RoomType_PlayerRoom,
                iSegment = account.Segment.iSegment,
                iSegmentStar = account.Segment.iStar,
                iTeamSegment = account.Segment.iTeamSegment,
                iHeadID = account.Profile?.iHeadId ?? 0,
            },
        };
    }

    private sealed record Invitation(Room Room, string Host, string Guest, int Asked)
    {
        public bool IsAnswered { get; set; }
    }
}
