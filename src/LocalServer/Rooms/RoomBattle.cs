using Pimm.Shared.Protocol;

namespace Pimm.LocalServer;

/// <summary>
/// A battle that players have arranged themselves. Nothing is won or lost by it, or a second account would be a mint: no account
/// changes, and what the room says of deeds is dropped.
/// </summary>
internal sealed class RoomBattle : PlayedBattle
{
    private readonly Services _services;
    private readonly Room _room;
    private readonly List<(Account Account, RoomSide Side)> _fighters;

    public RoomBattle(Services services, Room room)
        : base(Guid.NewGuid().ToString("N"), [.. room.Members.Select((member, place) => new Seat(place + 1, member.Account, member.Side))])
    {
        (_services, _room) = (services, room);
        foreach (var seat in Seats)
        {
            seat.Viewer = services.Players.Find(seat.Account);
        }
        _fighters = [.. room.Members.Select(member => (services.Accounts.Find(member.Account)!, member.Side))];
        foreach (var side in room.FreePlaces)
        {
            _fighters.Add((Opponents.VisitorFor(services, _fighters[0].Account)!, side));
        }
    }

    public override bool CanBeSkipped => false;

    private bool IsDuel => _room.Rule == RoomGameRule.enRoomGameRule_Commander;

    /// <summary>In a team the others fight on, and so does the tank, by itself.</summary>
    public override bool GiveUp(Seat seat) => IsDuel;

    public CMD_CREATE_GAME_SC Order()
    {
        var makers = new Fighters(_services.Tables);
        var players = _fighters.Select((fighter, place) => Seats.ElementAtOrDefault(place) is { } seat
            ? makers.Guest(fighter.Account, seat, seat.Viewer?.ClientVersion ?? 0, OpenRooms.HeroOf(fighter.Account, _room.Members[place].Hero))
            : makers.Neighbour(fighter.Account, fighter.Side));
        return Fighters.Order(_room.Rule, _room.Map, players);
    }

    public override void End(CMD_FINISH_GAME_CS? report)
    {
        foreach (var seat in Seats)
        {
            seat.Viewer?.Send(new() { iCmd = GAMECMD.CMD_GAME_FINISH, scGameResult = Describe(seat, report) });
        }
    }

    private CMD_GAME_FINISH_SC Describe(Seat seat, CMD_FINISH_GAME_CS? report)
    {
        var own = _services.Accounts.Find(seat.Account)!.Segment;
        var (red, blue) = (ScoreOf(RoomSide.enRoomSide_Red), ScoreOf(RoomSide.enRoomSide_Blue));
        var finish = new CMD_GAME_FINISH_SC
        {
            result = new()
            {
                iRank = 1,
                iGameRule = _room.Rule,
                iSelfSide = seat.Side,
                iRedScore = red,
                iBlueScore = blue,
                iGameResult = ResultOf(seat, red, blue),
                oldSegment = own,
                segment = own,
            },
        };
        foreach (var (account, side) in _fighters)
        {
            var member = Features.Battles.MemberOf(account);
            (member.iSide, member.iScore) = (side, side == RoomSide.enRoomSide_Red ? red : blue);
            finish.memberList.Add(member);
        }
        return finish;

        int ScoreOf(RoomSide side) => report?.gameResult.Find(score => score.iSide == side)?.iScore ?? 0;
    }

    /// <summary>Whoever has given up has lost, whatever the scores.</summary>
    private enGameResule ResultOf(Seat seat, int red, int blue)
    {
        var (own, others) = seat.Side == RoomSide.enRoomSide_Red ? (red, blue) : (blue, red);
        return seat.HasGivenUp ? enGameResule.enGameResule_Fail
            : IsDuel && Seats.Any(other => other.HasGivenUp) ? enGameResule.enGameResule_Win
            : own == others ? enGameResule.enGameResule_Draw
            : own > others ? enGameResule.enGameResule_Win : enGameResule.enGameResule_Fail;
    }
}
