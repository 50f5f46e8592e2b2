using Pimm.Shared.Protocol;

namespace Pimm.LocalServer;

/// <summary>
/// A battle that players have arranged themselves. What it brings has its limits (<see cref="MatchPay"/>), or a second account would be a
/// mint. The points of teams move, some deeds count for the events of weeks, winners get flags, and cards tell of it.
/// </summary>
internal sealed class RoomBattle : PlayedBattle
{
    /// <summary>Seconds. Of a network that fails, the server hears for each line by itself.</summary>
    private const int AtOnce = 10;

    /// <summary>Whoever has lost more battles with cards in a row meets weaker ones.</summary>
    private const int MostDefeats = 4;

    /// <summary>Heroes that neighbours leave to players. Some have to be left for them.</summary>
    private const int MostReserved = 16;

    private readonly Services _services;
    private readonly List<Fighter> _fighters;

    /// <summary>When players have gone who haven't given up, in seconds since 1970.</summary>
    private readonly Dictionary<Seat, int> _left = [];

    /// <summary>What was done for whom, as some hear of the end more than once.</summary>
    private readonly HashSet<(Seat, Once)> _done = [];

    /// <summary>Those who are out while others fight on.</summary>
    private readonly HashSet<Seat> _out = [];

    /// <summary>What the room has said last, while it went on.</summary>
    private CMD_FINISH_GAME_CS? _standing;

    /// <summary>Takes everybody as he is now.</summary>
    public RoomBattle(Services services, Room room)
        : base(Guid.NewGuid().ToString("N"), SeatsFor(services, room))
    {
        (_services, Room) = (services, room);
        _fighters = room.Members.ConvertAll(member =>
        {
            var account = services.Find(member.Account)!;
            return new Fighter(account, member.Side, services.Rooms.HeroOf(account, member.Hero), Seats.FirstOrDefault(seat => seat.Account == member.Account));
        });
        // In turn, one side would have the sturdy heroes, and the other one what is left.
        foreach (var side in room.FreePlaces.Shuffle())
        {
            _fighters.Add(FindNeighbour(side));
        }
    }

    private enum Once
    {
        TakeUsed, CountForWeek, Remember, MovePoints, Pay,
    }

    public Room Room { get; }

    /// <summary>When it was over, in seconds since 1970; null while some still fight.</summary>
    public int? Ended { get; private set; }

    public override bool CanBeSkipped => false;

    public override bool IsShow => Room.IsShow;

    private bool IsDuel => Room.Kind.IsDuel;

    /// <summary>A duel is over when one of both has given up, and counts for no task.</summary>
    private bool IsGivenUp => IsDuel && Seats.Any(seat => seat.HasGivenUp);

    public CMD_CREATE_GAME_SC Order()
    {
        var makers = new Fighters(_services.Tables);
        var players = _fighters.ConvertAll(fighter => fighter.Seat is { } seat
            ? makers.Guest(fighter.Account, seat, fighter.Hero)
            : makers.Neighbour(fighter.Account, fighter.Side, fighter.Hero));
        if (Room.Kind.AllowsMines)
        {
            foreach (var (player, fighter) in players.Zip(_fighters))
            {
                Fighters.Pack(player, fighter.Account);
            }
        }

        if (Room.Kind.PlaysCards)
        {
            var (decks, helpers) = (new CardDecks(_services.Tables), CardDecks.DrawHelpers());
            var mercy = _fighters.Exists(fighter => fighter.Seat is not null && fighter.Account.Segment.iMatchPointFail > MostDefeats) ? 1 : 0;
            foreach (var (player, fighter) in players.Zip(_fighters))
            {
                decks.Deal(player, fighter.Account, helpers, fighter.Seat is null ? mercy : 0);
            }
        }

        var order = Fighters.Order(Room.Rule, Room.Map, players);
        if (Room.Field is { } field && order.gameContext is { } game)
        {
            game.bPlayerDIYMap = true;
            game.redSideMap = game.blueSideMap = Tiles.Text(field.Tiles, FieldRules.Size);
            game.redSidePlayer = game.blueSidePlayer = field.Owner;
        }

        return order;
    }

    /// <summary>In a team the others fight on, and so does the tank, by itself.</summary>
    public override bool GiveUp(Seat seat)
    {
        Leave(seat);
        return IsDuel;
    }

    /// <summary>Whoever has closed the room with a code wants to be among themselves.</summary>
    public override bool IsOpen => Room.Password == 0;

    /// <summary>Without his tier and points.</summary>
    public override CMD_GAME_FINISH_SC ResultOf(Seat player, CMD_FINISH_GAME_CS report)
    {
        var finish = Describe(player, LastOf(player, report));
        (finish.result!.oldSegment, finish.result.segment) = (null, null);
        return finish;
    }

    /// <summary>The others hear of it.</summary>
    public override void Leave(Seat seat)
    {
        _left[seat] = _services.Now;
        foreach (var other in Seats.Where(other => other != seat && !other.HasGivenUp))
        {
            other.Viewer?.Send(new()
            {
                iCmd = GAMECMD.CMD_ERROR_MSG,
                scErrorMsg = new() { iErrorCode = ErrorCode.en_ErrorCode_FriendHasLeft, strErrorMsg = _services.NameOf(seat.Account) },
            });
        }
    }

    /// <summary>Battles, played cards and the like. What counts for ever is won against neighbours, and whoever has given up has done nothing more.</summary>
    public override void Note(CMD_IMESSAGELAYER_CS deed)
    {
        if (!IsShow && !IsGivenUp && Seats.FirstOrDefault(seat => seat.Account == deed.strParamUUID) is { HasGivenUp: false } seat
            && (deed.iIMessageLayerMethodID == enIMessageLayerMethodID.enIMessageLayerMethodID_playerDayTaskAdd || FightsNeighbours(seat)))
        {
            _services.Accounts.Try(deed.strParamUUID, holding => Deeds.Note(holding.Account, deed));
        }
    }

    public override void Dismiss(CMD_FINISH_GAME_CS standing)
    {
        _standing = standing;
        _out.UnionWith(Seats.Where(seat => standing.memberList.Exists(member => member.strUUID == seat.Account && member.bIsOut)));
        foreach (var seat in Seats.Where(seat => seat.HasGivenUp))
        {
            if (Room.Championship is { } championship)
            {
                seat.Viewer?.Send(
                    _services.Championships.Standing(championship, enGameResule.enGameResule_Fail, goesOn: !Seats.All(other => other.HasGivenUp)));
            }

            Tell(seat, standing);
            seat.Viewer = null;
        }
    }

    /// <summary>
    /// Whoever leaves when the others have gone has lost like somebody who gives up, or it would be a way out of a defeat. When the lines of
    /// all break at once, nobody has won or lost, except in championships: two friends could close the game whenever they are behind.
    /// </summary>
    public override void End(CMD_FINISH_GAME_CS? report)
    {
        Ended ??= _services.Now;
        if (IsShow)
        {
            return;
        }

        if (!IsFoughtOut(report) && Seats.All(seat => seat.Viewer is null || seat.HasGivenUp)
            && (Room.Championship is not null || !HaveAllLinesBroken()))
        {
            foreach (var seat in Seats)
            {
                seat.HasGivenUp = true;
            }
        }

        var (championship, outcome) = (Room.Championship, OutcomeFor(report));
        foreach (var seat in Seats)
        {
            if (championship is not null && !seat.HasGivenUp)
            {
                seat.Viewer?.Send(_services.Championships.Standing(championship, outcome));
            }

            if (report is not null || seat.HasJoined || _out.Contains(seat))
            {
                Tell(seat, LastOf(seat, report));
            }
            else
            {
                // Nobody waits for a field that never comes.
                seat.Viewer?.Send(new() { iCmd = GAMECMD.CMD_QUIT_ROOM, scQuitRoom = new() { bRoomCancel = true } });
                seat.Viewer?.Refuse(ErrorCode.en_ErrorCode_SYSERROR);
            }
        }

        if (championship is not null)
        {
            // Last, as a battle that couldn't be booked ends a second time: the championship moves on only once.
            _services.Championships.End(championship, outcome, Seats.Where(seat => seat.HasGivenUp).Select(seat => seat.Account));
        }
    }

    /// <summary>How it went for the group of a championship; null if nobody has won or lost.</summary>
    private enGameResule? OutcomeFor(CMD_FINISH_GAME_CS? report) =>
        Seats.FirstOrDefault(seat => !seat.HasGivenUp) is not { } fighter ? enGameResule.enGameResule_Fail
        : report is { gameResult.Count: > 0 } ? Describe(fighter, report).result!.iGameResult
        : null;

    /// <summary>False for a battle that broke off, or that everybody has left.</summary>
    private static bool IsFoughtOut(CMD_FINISH_GAME_CS? report) => report is { gameResult.Count: > 0 } or { memberList.Count: > 0 };

    /// <summary>How it stood when it ended for a player, which for whoever is out or has given up was before it broke off.</summary>
    private CMD_FINISH_GAME_CS LastOf(Seat seat, CMD_FINISH_GAME_CS? report) =>
        (!IsFoughtOut(report) && (seat.HasGivenUp || _out.Contains(seat)) ? _standing : null) ?? report ?? new();

    private bool HaveAllLinesBroken()
    {
        var times = Seats.Where(seat => !seat.HasGivenUp).Select(seat => _left.GetValueOrDefault(seat)).ToArray();
        return times.Length > 1 && times.Max() - times.Min() <= AtOnce;
    }

    /// <summary>
    /// Players know their tanks by the heroes, so he has one whom nobody else has. If he can, he leaves them those of their line-ups, too:
    /// whoever is beaten may come back as another one.
    /// </summary>
    private Fighter FindNeighbour(RoomSide side)
    {
        var strength = side == RoomSide.enRoomSide_Red ? Room.Championship?.Opposition ?? 1 : 1;
        var (player, sent) = (_fighters[0].Account, _fighters[0].Hero);
        // Between sides the beaten come back as whom they like, so there the best one counts.
        var value = strength * (Room.Kind.HasSides ? Opponents.BestOf(_services, player) : Opponents.ValueOf(_services, player, sent));
        var worth = Room.Kind.BringsLineUp ? FightValue.Of(_services.Tables, player.Assets, OpenRooms.LineUpOf(player)) : Opponents.WorthOfFive(value);
        var invited = Room.Invited.Find(known => known.Side == side && !_fighters.Exists(fighter => fighter.Account.Id == known.Account)).Account;
        var neighbour = invited is null
            ? Opponents.MatchFor(_services, worth, [.. _fighters.Select(fighter => fighter.Account.Id), .. Room.Championship?.Met ?? []])
            : Opponents.Match(_services, worth, invited);
        Room.Championship?.Met.Add(neighbour.Id);
        var taken = _fighters.Select(fighter => fighter.Hero.iTankID).ToHashSet();
        var wanted = _fighters.Where(fighter => fighter.Seat is not null)
            .SelectMany(fighter => OpenRooms.HeroesOf(fighter.Account)).Select(hero => hero.iTankID);
        if (taken.Union(wanted).ToHashSet() is { Count: <= MostReserved } reserved)
        {
            taken = reserved;
        }

        // Of several he brings the one who comes nearest.
        var isAlone = Room.Kind is { HasSides: false, BringsLineUp: false };
        var hero = OpenRooms.HeroesOf(neighbour).Where(hero => !taken.Contains(hero.iTankID))
            .OrderBy(hero => isAlone && !_services.Neighbours.CanBe(hero, sent.iQuality))
            .ThenBy(hero => Math.Abs(Opponents.ValueOf(_services, neighbour, hero) - value)).FirstOrDefault()
            ?? _services.Neighbours.Teach(neighbour, taken);
        if (isAlone)
        {
            _services.Neighbours.Equalize(hero, player, sent, Room.Kind.WorthOfNeighbours);
        }

        return new(neighbour, side, hero, null);
    }

    private static List<Seat> SeatsFor(Services services, Room room)
    {
        var seats = new List<Seat>();
        foreach (var member in room.Members.Where(member => room.IsShow || !services.Neighbours.Has(member.Account)))
        {
            seats.Add(new(seats.Count + 1, member.Account, member.Side) { Viewer = services.Players.Find(member.Account) });
        }

        return seats;
    }

    private void Tell(Seat seat, CMD_FINISH_GAME_CS report)
    {
        var result = Describe(seat, report);
        TakeUsed(seat, report);
        CountForWeek(seat, report);
        WinFlags(seat, result, report);
        Remember(seat, result);
        var hasRisen = Book(seat, result.result!);
        Pay(seat, result, report);
        seat.Viewer?.Send(new() { iCmd = GAMECMD.CMD_GAME_FINISH, scGameResult = result });
        if (hasRisen)
        {
            _services.TellOfRise(seat.Account, SystemMessageType.en_SystemMessageType_TeamSegment, result.result!.segment!.iTeamSegment);
        }
    }

    /// <summary>Takes out of the bag what the player has used up, also if he has given up or his line has broken.</summary>
    private void TakeUsed(Seat seat, CMD_FINISH_GAME_CS report)
    {
        if (report.memberList.Find(known => known.strUUID == seat.Account) is { } deeds && _done.Add((seat, Once.TakeUsed)))
        {
            foreach (var used in deeds.lstConsumeItem.Where(static used => used.iValue > 0))
            {
                var left = 0;
                if (_services.Accounts.Try(seat.Account, holding =>
                {
                    var owned = Holding.CountOf(holding.Assets, used.iKey);
                    left = Math.Max(owned - used.iValue, 0);
                    return owned > 0 && holding.Take(Holding.Item(used.iKey, owned - left));
                }) && left == 0)
                {
                    // He is told while he still thinks of it.
                    seat.Viewer?.Send(new() { iCmd = GAMECMD.CMD_NOTIFY_BUYBULLET, scNotifyBuyBullet = new() { iTankID = deeds.iTankID, iCurCount = left } });
                }
            }
        }
    }

    /// <summary>For the player's card, once.</summary>
    private void Remember(Seat seat, CMD_GAME_FINISH_SC result)
    {
        if (_done.Add((seat, Once.Remember)))
        {
            var deeds = result.memberList.Find(member => member.strUUID == seat.Account)!;
            _services.Accounts.Change(seat.Account, account =>
            {
                account.Segment.iKillCount += deeds.iKillCount;
                account.Segment.iDeathCount += deeds.iDeadCount;
                if (Room.Kind.PlaysCards && FightsNeighbours(seat))
                {
                    account.Segment.iMatchPointFail = result.result!.iGameResult switch
                    {
                        enGameResule.enGameResule_Win => 0,
                        enGameResule.enGameResule_Fail => account.Segment.iMatchPointFail + 1,
                        _ => account.Segment.iMatchPointFail,
                    };
                }

                FightRecords.Count(
                    account.Segment,
                    Room.Kind.BringsLineUp ? FightRecords.Duels : (int)Room.Rule,
                    result.result!.iGameResult == enGameResule.enGameResule_Win,
                    deeds.bMVP);
            });
            _services.Votes.Open(seat.Account, _fighters.Select(fighter => fighter.Account.Id), hasWatched: false);
            // In a duel each is the best one of his side.
            var isBest = Room.Kind is { HasSides: true, IsDuel: false } ? deeds.bMVP : result.result!.iGameResult == enGameResule.enGameResule_Win;
            if (isBest && _fighters.Find(other => other.Seat is null && _services.Follows.IsFan(other.Account.Id, seat.Account)) is { } fan)
            {
                // Neighbours read the result first, too.
                _services.After(TimeSpan.FromSeconds(10), () => _services.Votes.Count(fan.Account.Id, seat.Account, hasWatched: false));
            }
        }
    }

    /// <summary>Some deeds are for the event of the week, in so many battles a day, or two accounts would fill its list.</summary>
    private void CountForWeek(Seat seat, CMD_FINISH_GAME_CS report)
    {
        const int CountedADay = 10;
        var deeds = report.memberList.Find(known => known.strUUID == seat.Account) ?? new();
        var (ranking, count) = Room.Rule switch
        {
            RoomGameRule.enRoomGameRule_Soccer => (RankType.enGoalCount, deeds.iGoals),
            RoomGameRule.enRoomGameRule_Team => (RankType.enGrabItemCount, deeds.iFruits),
            RoomGameRule.enRoomGameRule_StarFight => (RankType.enKillPlayerCountInStarFight, deeds.iKillCount),
            _ => default,
        };
        if (count > 0 && _done.Add((seat, Once.CountForWeek)))
        {
            _services.Accounts.Change(seat.Account, account =>
            {
                var battles = account.WeekBattles.GetValueOrDefault((int)ranking) + 1;
                if (battles <= CountedADay)
                {
                    account.WeekBattles[(int)ranking] = battles;
                    HeroWeeks.Count(account, ranking, count, _services.Time.GetLocalNow());
                }
            });
        }
    }

    /// <summary>Whoever has won gets the flags of those whom he has beaten, as the room names them.</summary>
    private void WinFlags(Seat seat, CMD_GAME_FINISH_SC result, CMD_FINISH_GAME_CS report)
    {
        if (result.result!.iGameResult == enGameResule.enGameResule_Win
            && report.memberList.Find(known => known.strUUID == seat.Account) is { vecNationalFlag.Count: > 0 } deeds)
        {
            _services.Accounts.Change(seat.Account, account => result.memberList.Find(member => member.strUUID == seat.Account)!.vecNationalFlag
                .AddRange(Flags.Win(account, _services.Tables, deeds.vecNationalFlag)));
        }
    }

    /// <summary>Moves the points of a player's team, once. Against neighbours alone there are none.</summary>
    /// <returns>Whether he has risen.</returns>
    private bool Book(Seat seat, PlayerGameResult result)
    {
        var hasRisen = false;
        if (Room.Kind.HasSides && !IsDuel && Seats.Count > 1 && result.iGameResult != enGameResule.enGameResule_Draw && _done.Add((seat, Once.MovePoints)))
        {
            _services.Accounts.Change(seat.Account, account =>
                hasRisen = TeamTiers.Book(account, _services.Tables, result.iGameResult == enGameResule.enGameResule_Win));
            result.segment = _services.Accounts.Find(seat.Account)!.Segment;
        }

        return hasRisen;
    }

    /// <summary>Whoever goes once he is out hasn't: his place was final.</summary>
    private bool HasGivenUp(Seat seat) => seat.HasGivenUp && !_out.Contains(seat);

    /// <summary>Half of his opponents are neighbours: whoever fights other players may be fighting himself in more windows.</summary>
    private bool FightsNeighbours(Seat seat)
    {
        var others = _fighters.FindAll(other => other.Seat != seat && (!Room.Kind.HasSides || other.Side != seat.Side));
        return others.Count(other => other.Seat is null) * 2 >= others.Count;
    }

    /// <summary>
    /// Only for a battle that was fought to its end, or to his own. Championships have a prize of their own, and whoever gives one of their
    /// battles up loses cups like those who stay.
    /// </summary>
    private void Pay(Seat seat, CMD_GAME_FINISH_SC result, CMD_FINISH_GAME_CS report)
    {
        var hasGivenUp = HasGivenUp(seat);
        if ((hasGivenUp ? Room.Championship is not null : report.memberList.Count > 0) && FightsNeighbours(seat) && _done.Add((seat, Once.Pay)))
        {
            var own = result.memberList.Find(member => member.strUUID == seat.Account)!;
            Spoils.Bring(_services, seat.Account, Book, comesOnce: true, result.result);
            if (Room.Championship is not null && !hasGivenUp)
            {
                _services.Clans.Fought(seat.Account, result.result!.iGameResult == enGameResule.enGameResule_Win);
            }

            var segment = result.result!.segment = _services.Accounts.Find(seat.Account)!.Segment;
            (own.iPlayerLV, own.iPlayerEXP) = (segment.iPlayerLevel, segment.iPlayerExp);

            void Book(Holding holding, List<Award> things)
            {
                if (Room.Championship is null)
                {
                    MatchPay.Book(_services, holding, Room.Kind, result.result!, report.iGameSeconds, things);
                }
                else
                {
                    _services.Championships.Pay(holding, result.result!, own.iTankID, hasGivenUp);
                }
            }
        }
    }

    private CMD_GAME_FINISH_SC Describe(Seat seat, CMD_FINISH_GAME_CS report)
    {
        var (red, blue) = (ScoreOf(RoomSide.enRoomSide_Red), ScoreOf(RoomSide.enRoomSide_Blue));
        var finish = new CMD_GAME_FINISH_SC();
        finish.memberList.AddRange(
            _fighters.Select(fighter => Describe(fighter, report, fighter.Side == RoomSide.enRoomSide_Red ? red : blue)).OrderBy(member => member.iRank));
        var (own, segment) = (finish.memberList.Find(member => member.strUUID == seat.Account)!, _services.Find(seat.Account)!.Segment);
        // Where everybody fights for himself, the best one has won, unless the battle broke off.
        var lead = Room.Kind.HasSides ? (seat.Side == RoomSide.enRoomSide_Red ? red - blue : blue - red)
            : report.memberList.Count == 0 ? 0 : own.iRank == 1 ? 1 : -1;
        finish.result = new()
        {
            iRank = own.iRank,
            iKillCount = own.iKillCount,
            iDeathCount = own.iDeadCount,
            iMaxContinueKill = own.iMaxContinueKill,
            iGameRule = Room.Rule,
            iSelfSide = seat.Side,
            iRedScore = red,
            iBlueScore = blue,
            iGameResult = ResultOf(seat, lead),
            oldSegment = segment,
            segment = segment,
        };
        return finish;

        int ScoreOf(RoomSide side) => report.gameResult.Find(score => score.iSide == side)?.iScore ?? 0;
    }

    private GameMemberList Describe(Fighter fighter, CMD_FINISH_GAME_CS report, int score)
    {
        var member = Features.Battles.MemberOf(_services, fighter.Account);
        (member.iSide, member.iScore, member.iTankID, member.iTankSkinId) = (fighter.Side, score, fighter.Hero.iTankID, fighter.Hero.iCurSkin);
        member.bHasGivenUp = fighter.Seat is { } seat && HasGivenUp(seat);
        if (report.memberList.Find(known => known.strUUID == member.strUUID) is { } deeds)
        {
            (member.iKillCount, member.iDeadCount, member.iAssistantCount, member.bMVP) =
                (deeds.iKillCount, deeds.iDeadCount, deeds.iAssistantCount, deeds.bMVP);
            (member.iGoals, member.iRank, member.bHoldKing) = (deeds.iGoals, deeds.iRank, deeds.bHoldKing);
            member.iMaxContinueKill = deeds.iMaxContinueKill;
            if (deeds.iTankID > 0)
            {
                // He may have come back as another hero.
                (member.iTankID, member.iTankSkinId) = (deeds.iTankID, deeds.iTankSkinId);
            }
        }

        if (!Room.Kind.HasSides && IsGivenUp)
        {
            member.iRank = member.bHasGivenUp ? 2 : 1;
        }

        return member;
    }

    /// <summary>Whoever has given up has lost, whatever the scores.</summary>
    /// <param name="lead">Below 0 for somebody who is behind.</param>
    private enGameResule ResultOf(Seat seat, int lead) =>
        HasGivenUp(seat) ? enGameResule.enGameResule_Fail
        : IsGivenUp ? enGameResule.enGameResule_Win
        : lead switch { 0 => enGameResule.enGameResule_Draw, > 0 => enGameResule.enGameResule_Win, _ => enGameResule.enGameResule_Fail };

    /// <param name="Hero">Who fights in a team battle.</param>
    /// <param name="Seat">Only of players.</param>
    private sealed record Fighter(Account Account, RoomSide Side, TankInfo Hero, Seat? Seat);
}
