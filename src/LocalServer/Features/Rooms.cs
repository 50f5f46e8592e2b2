using Pimm.Shared.Protocol;

namespace Pimm.LocalServer.Features;

/// <summary>
/// Where players meet before a battle: a room for a level, which says how will be fought and nothing else, or one that is open for
/// others. <see cref="OpenRooms"/> keeps those. <see cref="Battles"/> begins what is fought in either.
/// </summary>
internal sealed class Rooms(Services services)
{
    private const int InPage = 20;

    /// <summary>Seconds that a player needs to try a code: there are but a thousand.</summary>
    private const int ForCode = 3;

    /// <summary>Wrong codes for one room, whoever types them. After too many only those come in who were asked, until a minute has passed.</summary>
    private readonly Pace _wrongCodes = new(services.Time, 10, TimeSpan.FromMinutes(1));

    /// <summary>When those who have typed codes may try the next one.</summary>
    private readonly Dictionary<string, int> _nextTry = [];

    [Answers(GAMECMD.CMD_CREATE_ROOM)]
    public SCMessage? Create(Connection connection, CSMessage request)
    {
        var (asked, account) = (request.createRoom ?? new(), services.AccountOf(connection));
        var reply = new CMD_CREATE_ROOM_SC
        {
            iRule = asked.iRule,
            iRoomType = asked.iRoomType,
            iGameSecondType = asked.iGameSecondType,
            iGameThirdType = asked.iGameThirdType,
        };
        if (asked.iRoomType == RoomType.RoomType_PlayerRoom)
        {
            var (room, refusal) = services.Rooms.Open(
                account,
                asked.iRule,
                asked is { iMap: 0, strInvite.Length: > 0 } ? services.Rooms.MapFor(asked.iRule) : asked.iMap,
                asked.bRequirePassWD ? asked.iPasswd : null);
            if (room is null)
            {
                return new() { scCreateRoom = new() { iResult = (int)refusal } };
            }

            (reply.iRoomID, reply.iMapID, reply.strRoomName, reply.bRequirePassWD) = (room.Id, room.Map, room.Name, room.Password != 0);
            reply.ownerData = services.Rooms.Describe(room, room.Maker);
            // Its maker has to know of the room first.
            services.After(TimeSpan.Zero, () =>
            {
                if (services.Rooms.Find(room.Id) != room)
                {
                    return;
                }

                if (asked.strInvite.Length > 0)
                {
                    services.RoomInvitations.Ask(room, room.Maker, asked.strInvite);
                }
                else
                {
                    services.Rematches.InviteLast(room);
                }
            });
            return new() { scCreateRoom = reply };
        }

        if (asked is { iRoomType: RoomType.RoomType_MatchRoom, iGameSecondType: GameSecondType.GameSecondType_Normal }
            && BattleKinds.Of(asked.iRule) is not null)
        {
            if (services.Rematches.LastOf(account.Id)?.Room.Championship is { IsCalled: true } championship && championship.Fighters.Contains(account.Id))
            {
                // Whoever wants to fight again means the next battle of the championship.
                reply.iRoomID = services.Rooms.NextId();
                connection.Send(new() { iCmd = GAMECMD.CMD_CREATE_ROOM, scCreateRoom = reply });
                return services.Championships.Attend(connection);
            }

            if (services.Rooms.RefusalFor(account) is not 0 and var refusal)
            {
                return new() { scCreateRoom = new() { iResult = (int)refusal } };
            }

            if (services.Rematches.Enter(account.Id, asked.iRule, asked.bWithAnybody) is not 0 and var missing)
            {
                return new() { scCreateRoom = new() { iResult = (int)missing } };
            }
        }

        reply.iRoomID = services.Rooms.NextId();
        return new() { scCreateRoom = reply };
    }

    [Answers(GAMECMD.CMD_QUERY_ROOMLIST)]
    public SCMessage? List(Connection connection, CSMessage request)
    {
        var page = Math.Clamp(request.queryRoomList?.iPageIndex ?? 0, 0, int.MaxValue / InPage - 1);
        var rooms = services.Rooms.Free.Skip(page * InPage).Take(InPage + 1).ToList();
        var reply = new CMD_QUERY_ROOMLIST_SC { iPageIndex = page, bMore = rooms.Count > InPage };
        reply.szRoomList.AddRange(rooms.Take(InPage).Select(services.Rooms.Describe));
        return new() { scRoolList = reply };
    }

    /// <summary>The rooms of clan mates who want everybody to come.</summary>
    [Answers(GAMECMD.CMD_TEAM_FIGHTTEAM_ROOMLIST)]
    public SCMessage? ListOfClan(Connection connection, CSMessage request)
    {
        var reply = new CMD_TEAM_FIGHTTEAM_ROOMLIST_SC();
        var clan = services.Clans.Of(connection.AccountId);
        foreach (var room in services.Rooms.Free.Where(room =>
            room.Password == 0 && room.Find(connection.AccountId) is null && clan?.Member(room.Maker.Account) is not null))
        {
            reply.szTeamRoomList.Add(new()
            {
                strSendUserUUID = room.Maker.Account,
                iSendName = room.Name,
                strRoomOwnerUUID = room.Maker.Account,
                strRoomOwnerName = room.Name,
                iNowMember = room.Members.Count,
                iRoomID = room.Id,
                iRoomType = (int)RoomType.RoomType_PlayerRoom,
                iRule = room.Rule,
                iMapID = room.Map,
            });
        }

        return new() { scTeamRoomList = reply };
    }

    /// <summary>Whoever types one code after the other waits for his answers.</summary>
    [Answers(GAMECMD.CMD_JOIN_ROOM)]
    public SCMessage? Join(Connection connection, CSMessage request)
    {
        var (asked, player) = (request.joinRoom ?? new(), connection.AccountId);
        if (services.Rooms.Find(asked.iRoomID) is not { Password: not 0 })
        {
            return Enter(connection, asked.iRoomID, code: 0);
        }

        // Who comes from elsewhere has as many accounts as he likes.
        var guest = connection.Address.Length > 0 ? connection.Address : player;
        var next = _nextTry.GetValueOrDefault(guest) is var known && known <= services.Now + 2 * ForCode ? known : 0;
        if (next > services.Now + ForCode)
        {
            return Refused(ErrorCode.en_ErrorCode_RoomPassWDError);
        }

        if (next <= services.Now)
        {
            _nextTry[guest] = services.Now + ForCode;
            return Enter(connection, asked.iRoomID, asked.iPassWD);
        }

        _nextTry[guest] = next + ForCode;
        services.After(TimeSpan.FromSeconds(next - services.Now), () =>
        {
            if (connection.AccountId == player)
            {
                connection.Send(Enter(connection, asked.iRoomID, asked.iPassWD));
            }
        });
        return null;
    }

    /// <summary>
    /// Somebody wants to fight, whatever it is. He comes to whoever has waited longest for others; if nobody does, a battle with
    /// neighbours begins at once, and its answer comes from there.
    /// </summary>
    [Answers(GAMECMD.CMD_FAST_JOINGAME)]
    public SCMessage? JoinAny(Connection connection, CSMessage request)
    {
        var account = services.AccountOf(connection);
        if (services.Rooms.RefusalFor(account) is not 0 and var missing)
        {
            connection.Refuse(missing);
            return null;
        }

        if (services.Rooms.Free.LastOrDefault(room => room.Password == 0 && room.Find(account.Id) is null) is { } waiting)
        {
            return services.Rooms.Join(waiting, account);
        }

        var (rule, map) = BattleKinds.All.Where(kind => kind is { BringsLineUp: false, IsDrawn: false })
            .Select(kind => (kind.Rule, Map: kind.Map > 0 ? kind.Map : services.Rooms.MapFor(kind.Rule)))
            .Where(battle => battle.Map > 0).Shuffle().FirstOrDefault();
        var (room, refusal) = services.Rooms.Open(account, rule, map, code: null);
        refusal = room is null ? refusal : services.Rooms.Begin(room);
        if (refusal != 0)
        {
            services.Rooms.Leave(account.Id);
            connection.Refuse(refusal);
        }

        return null;
    }

    /// <summary>A player comes because somebody has asked him, or to a clan mate. Whoever has asked hears a no as well.</summary>
    [Answers(GAMECMD.CMD_ANSWER_FRIEND_INVIATE)]
    public SCMessage? Accept(Connection connection, CSMessage request)
    {
        if (request.csAnswerFriendInvate is { iLaterRoomID: > 0 and var later })
        {
            services.RoomInvitations.PutOff(services.Rooms.Find(later), connection.AccountId);
            return null;
        }

        var room = services.Rooms.Find(request.csAnswerFriendInvate?.iRoomID ?? 0);
        if (request.csAnswerFriendInvate is { bRefused: true })
        {
            services.RoomInvitations.Refuse(room, connection.AccountId);
            return null;
        }

        return Enter(connection, room?.Id ?? 0, code: 0);
    }

    [Answers(GAMECMD.CMD_INVITE_FRIEND)]
    public SCMessage? Invite(Connection connection, CSMessage request)
    {
        if (services.Rooms.Of(connection.AccountId) is { IsFull: true })
        {
            connection.Refuse(ErrorCode.en_ErrorCode_RoomFull);
        }
        else if (services.Rooms.Of(connection.AccountId) is { } room)
        {
            services.RoomInvitations.Ask(room, room.Find(connection.AccountId)!, request.csInviteFriend?.strUUID ?? "");
        }

        return null;
    }

    [Answers(GAMECMD.CMD_QUIT_ROOM)]
    public SCMessage? Quit(Connection connection, CSMessage request) => new() { scQuitRoom = services.Rooms.Leave(connection.AccountId) };

    [Answers(GAMECMD.CMD_ROOM_FORCELEAVE)]
    public SCMessage? SendAway(Connection connection, CSMessage request)
    {
        var number = request.csRoomForceLeave?.iMemberID ?? 0;
        var room = services.Rooms.Of(connection.AccountId);
        var refusal = room is null ? ErrorCode.en_ErrorCode_NotInRoom
            : room.Maker.Account != connection.AccountId ? ErrorCode.en_ErrorCode_NotRoomOwner
            : room.Maker.Number == number ? ErrorCode.en_ErrorCode_RoomOwnerCanNotBeForceLeave
            : room.Members.Find(member => member.Number == number) is not { } guest ? ErrorCode.en_ErrorCode_RoomNotHaveMemberByID
            : services.Rooms.SendAway(room, guest);
        return new() { scRoomForceLeave = new() { iResult = (int)refusal, iMemberID = number } };
    }

    /// <summary>To a free place of the other side. Who asks in vain hears where he is.</summary>
    [Answers(GAMECMD.CMD_CHANGE_TEAMSIDE)]
    public SCMessage? ChangeSide(Connection connection, CSMessage request)
    {
        if (services.Rooms.Of(connection.AccountId) is not { } room || room.Find(connection.AccountId) is not { } guest)
        {
            return null;
        }

        var isDone = room.FreePlaces.Contains(Other(guest.Side));
        guest.Side = isDone ? Other(guest.Side) : guest.Side;
        var news = new SCMessage { iCmd = GAMECMD.CMD_CHANGE_TEAMSIDE, scChangeTeamSide = new() { iMemberID = guest.Number, iResultSide = guest.Side } };
        if (isDone)
        {
            services.Rooms.Tell(room, news, guest);
        }

        return news;

        static RoomSide Other(RoomSide side) => side == RoomSide.enRoomSide_Red ? RoomSide.enRoomSide_Blue : RoomSide.enRoomSide_Red;
    }

    /// <summary>Who of the own line-up fights, where only one does.</summary>
    [Answers(GAMECMD.CMD_ROOM_SELECT_TANK)]
    public SCMessage? Choose(Connection connection, CSMessage request)
    {
        var (account, wanted) = (services.AccountOf(connection), request.csRoomSelectTank?.iTankID ?? 0);
        if (wanted == 0 && services.Rooms.Of(account.Id) is { } around && around.Find(account.Id) is { } chooser)
        {
            chooser.IsChoosing = request.csRoomSelectTank?.bIsChoosing == true;
            var shown = services.Rooms.Describe(around, chooser);
            services.Rooms.Tell(around, new()
            {
                iCmd = GAMECMD.CMD_ROOM_OTHER_SELECT_TANK,
                scRoomOtherSelectTank = new()
                {
                    iMemberID = chooser.Number,
                    iTankID = shown.iTankID,
                    iTankSkinID = shown.iTankSkinID,
                    bIsChoosing = chooser.IsChoosing,
                },
            });
            return null;
        }

        if (services.Rooms.Of(account.Id) is not { Kind.BringsLineUp: false } room || room.Find(account.Id) is not { } guest
            || OpenRooms.FindHero(account, wanted) is not { } hero)
        {
            return new() { scRoomSelectTank = new() { iResult = (int)ErrorCode.en_ErrorCode_SYSERROR } };
        }

        guest.Hero = wanted;
        services.Rooms.Tell(room, new()
        {
            iCmd = GAMECMD.CMD_ROOM_OTHER_SELECT_TANK,
            scRoomOtherSelectTank = new()
            {
                iMemberID = guest.Number,
                iTankID = hero.iTankID,
                iTankSkinID = hero.iCurSkin,
                iTankShellID = hero.iCurShell,
                iHealthLv = hero.iHealthLv,
                iCommonAttackLv = hero.iCommonAttackLv,
                iSuperSkillLv = hero.iSuperSkillLv,
            },
        }, guest);
        return new()
        {
            scRoomSelectTank = new()
            {
                iTankID = hero.iTankID,
                iTankSkinID = hero.iCurSkin,
                iTankShellID = hero.iCurShell,
                iHealthLv = hero.iHealthLv,
                iCommonAttackLv = hero.iCommonAttackLv,
                iSuperSkillLv = hero.iSuperSkillLv,
            },
        };
    }

    /// <summary>A result or the hall has opened. Who isn't in a room there is in none here either.</summary>
    [Answers(GAMECMD.CMD_QUERY_ROOM)]
    public SCMessage? Where(Connection connection, CSMessage request)
    {
        if (request.csQueryRoom is { bIsHome: true })
        {
            services.Rematches.GoHome(connection.AccountId);
            services.Championships.GoHome(connection.AccountId);
        }

        if (request.csQueryRoom is not { iRoomID: -1 })
        {
            return new();
        }

        var wasInRoom = services.Rooms.Of(connection.AccountId) is not null;
        var left = services.Rooms.Leave(connection.AccountId);
        // Whoever has just opened one hears that it is gone, and doesn't wait in it.
        return wasInRoom ? new() { iCmd = GAMECMD.CMD_QUIT_ROOM, scQuitRoom = left } : new();
    }

    /// <summary>
    /// How long a player has been waiting for others. Nobody waits who can't be found by them. Whoever is being asked just then whether he wants
    /// strangers is in no room, but stays where he reads it: the end of waiting would lead him away.
    /// </summary>
    [Answers(GAMECMD.CMD_TEAM_QUEUE)]
    public SCMessage? Wait(Connection connection, CSMessage request) =>
        (services.Rematches.StateOf(connection.AccountId) ?? services.Championships.StateOf(connection.AccountId)) is { } state ? new() { scTeamQueue = state }
        : services.Hosts.Of(connection.AccountId) is not null ? null
        : services.Rematches.IsAsked(connection.AccountId) ? new() { iCmd = GAMECMD.CMD_QUIT_ROOM, scQuitRoom = new() }
        : StopWaiting(connection, request);

    [Answers(GAMECMD.CMD_QUIT_TEAMQUEUE)]
    public SCMessage? StopWaiting(Connection connection, CSMessage request)
    {
        services.Rooms.Leave(connection.AccountId);
        return new() { iCmd = GAMECMD.CMD_QUIT_TEAMQUEUE, scQuitTeamQueue = new() };
    }

    [Answers(GAMECMD.CMD_MISC_QUIT_QUEUE)]
    public SCMessage? StopWaitingForAll(Connection connection, CSMessage request)
    {
        services.Rooms.Leave(connection.AccountId);
        return new() { scMiscQuitQueue = new() };
    }

    [Answers(GAMECMD.CMD_ONEPKONE_QUITQUEUE)]
    public SCMessage? StopWaitingForOne(Connection connection, CSMessage request)
    {
        services.Rooms.Leave(connection.AccountId);
        return new() { scOnePkOneQuitQueue = new() };
    }

    private static SCMessage Refused(ErrorCode reason) => new() { iCmd = GAMECMD.CMD_JOIN_ROOM, scJoinRoom = new() { iResult = (int)reason } };

    private bool IsCode(Room room, int code)
    {
        if (code == 0)
        {
            // Nobody has typed that: somebody answers an invitation that there isn't any more, or never was.
            return false;
        }

        var name = $"{room.Id}";
        if (!_wrongCodes.Allows(name) || room.Password == code)
        {
            return _wrongCodes.Allows(name);
        }

        _wrongCodes.Take(name);
        return false;
    }

    private SCMessage Enter(Connection connection, int id, int code)
    {
        var account = services.AccountOf(connection);
        if (services.Rooms.Find(id) is not { } room)
        {
            return Refused(ErrorCode.en_ErrorCode_RoomNotExist);
        }

        var refusal = room.Find(account.Id) is not null ? ErrorCode.en_ErrorCode_ExistRoom
            : room.IsFull || !(services.RoomInvitations.Has(room, account.Id) || services.RoomInvitations.HasPlaceForAnybody(room))
                ? ErrorCode.en_ErrorCode_RoomFull
            : room.Password != 0 && !services.RoomInvitations.Has(room, account.Id) && !IsCode(room, code) ? ErrorCode.en_ErrorCode_RoomPassWDError
            : services.Rooms.RefusalFor(account);
        return refusal != 0 ? Refused(refusal) : services.Rooms.Join(room, account);
    }
}
