using Pimm.Shared.Protocol;

namespace Pimm.LocalServer;

/// <summary>The rooms in which players wait for each other, and the way from there into a battle.</summary>
internal sealed class OpenRooms(Services services)
{
    private const int LongestName = 24, HighestCode = 999;

    /// <summary>The refusal of a map or a rule that isn't open, which no honest client asks for.</summary>
    private const ErrorCode Unknown = ErrorCode.en_ErrorCode_SYSERROR;

    private readonly List<Room> _rooms = [];
    private int _lastRoom;

    /// <summary>Those that others may enter, the newest first.</summary>
    public IEnumerable<Room> Free => _rooms.Where(services.RoomInvitations.HasPlaceForAnybody).Reverse();

    public int NextId() => ++_lastRoom;

    public Room? Of(string account) => _rooms.Find(room => room.Find(account) is not null);

    public Room? Find(int id) => _rooms.Find(room => room.Id == id);

    /// <summary>Why somebody can't fight now: without a line-up, or while another battle goes on; 0 for whoever can.</summary>
    public ErrorCode RefusalFor(Account account) =>
        services.Hosts.Of(account.Id) is not null ? ErrorCode.en_ErrorCode_ExistRoom
        : HeroesOf(account).Count == 0 ? ErrorCode.en_ErrorCode_NoCurrentTank
        : 0;

    /// <summary>Any of the maps on which a rule is fought as usual; 0 without one. Maps with a kind of their own are only chosen.</summary>
    public int MapFor(RoomGameRule rule) =>
        services.Tables.Rows<Rows.SceneItem>().Values
            .Where(scene => scene.mIsBan != 1 && scene.mRule == (int)rule && BattleKinds.Of(rule, scene.mID) is { Map: 0 })
            .Select(scene => scene.mID).Shuffle().FirstOrDefault();

    /// <summary>Opens a room for an account, which leaves the one that it was in.</summary>
    /// <param name="code">What others have to type; null for nothing. No room has 0, as who types nothing sends that.</param>
    /// <returns>The room, or why there is none.</returns>
    public (Room? Room, ErrorCode Refusal) Open(Account maker, RoomGameRule rule, int map, int? code)
    {
        if (BattleKinds.Of(rule, map) is not { } kind || code is < 1 or > HighestCode
            || services.Tables.Find<Rows.SceneItem>(map) is not { mIsBan: not 1 } scene || scene.mRule != (int)rule)
        {
            return (null, Unknown);
        }

        if (RefusalFor(maker) is not 0 and var refusal)
        {
            return (null, refusal);
        }

        // What could be fought on when it was saved may not be allowed any more.
        if (kind.IsDrawn && !DrawnField.IsAllowed(DrawnField.Of(maker).Tiles, services.HoldingOf(maker), services.Tables))
        {
            return (null, ErrorCode.en_ErrorCode_FieldClosed);
        }

        Leave(maker.Id);
        var name = maker.Name;
        var room = new Room(NextId(), kind, map)
        {
            Name = name[..Math.Min(name.Length, LongestName)],
            Password = code ?? 0,
            Field = kind.IsDrawn ? DrawnField.Of(maker) : null,
        };
        Seat(room, maker);
        _rooms.Add(room);
        return (room, 0);
    }

    /// <summary>Whoever brings one hero keeps the one that he is shown with until he chooses another, also when his line-up changes its order.</summary>
    private Guest Seat(Room room, Account account)
    {
        // Friends mostly want to fight together.
        var guest = room.Add(account.Id, services.RoomInvitations.HostOf(room, account.Id)?.Side);
        guest.Hero = room.Kind.BringsLineUp ? 0 : HeroOf(account, 0).iTankID;
        return guest;
    }

    /// <summary>Lets somebody in, who leaves the room that he was in, and tells the others.</summary>
    public Guest Enter(Room room, Account account)
    {
        Leave(account.Id);
        var guest = Seat(room, account);
        if (services.Neighbours.Has(account.Id))
        {
            var taken = room.Members.Where(member => member != guest).Select(member => HeroOf(services.Find(member.Account)!, member.Hero).iTankID).ToList();
            guest.Hero = HeroesOf(account).Find(hero => !taken.Contains(hero.iTankID))?.iTankID ?? 0;
        }

        services.RoomInvitations.Answer(room, account.Id);
        Tell(room, new() { iCmd = GAMECMD.CMD_ROOM_OTHERJOIN, scRoomOtherJoin = new() { newMember = Describe(room, guest) } }, guest);
        return guest;
    }

    /// <summary>Lets a player in, and tells him who is there.</summary>
    public SCMessage Join(Room room, Account account)
    {
        var guest = Enter(room, account);
        var reply = new CMD_JOIN_ROOM_SC { roomInfo = Describe(room), iMemberID = guest.Number };
        reply.szMemberList.AddRange(room.Members.Select(member => Describe(room, member)));
        // He has to know of the room first.
        services.After(TimeSpan.Zero, () => services.RoomInvitations.TellPlaces(room));
        return new() { iCmd = GAMECMD.CMD_JOIN_ROOM, scJoinRoom = reply };
    }

    /// <summary>A player goes, to another room or to a battle of his own, or his connection has ended. A room ends with its maker.</summary>
    /// <returns>What he hears who has asked for it.</returns>
    public CMD_QUIT_ROOM_SC Leave(string account)
    {
        services.Rematches.Leave(account);
        services.Championships.Leave(account);
        if (services.Players.Find(account) is { } connection)
        {
            services.Hosts.StopWatching(connection);
        }

        if (Of(account) is not { } room || room.Find(account) is not { } guest)
        {
            return new();
        }

        var isOver = guest == room.Maker;
        Tell(room, new() { iCmd = GAMECMD.CMD_QUIT_ROOM, scQuitRoom = new() { iQuitMemberID = guest.Number, bRoomCancel = isOver } }, guest);
        room.Members.Remove(guest);
        if (isOver)
        {
            _rooms.Remove(room);
            services.RoomInvitations.End(room);
        }

        return new() { iQuitMemberID = guest.Number };
    }

    /// <summary>The maker doesn't want somebody in his room, or nobody could fight with him.</summary>
    /// <returns>Success, which has no reason.</returns>
    public ErrorCode SendAway(Room room, Guest guest)
    {
        Tell(room, new() { iCmd = GAMECMD.CMD_QUIT_ROOM, scQuitRoom = new() { iQuitMemberID = guest.Number, bForceLeave = true } });
        room.Members.Remove(guest);
        services.RoomInvitations.Forget(room, guest.Account);
        return 0;
    }

    /// <summary>The battle begins, with the line-ups of this moment. Neighbours take the free places.</summary>
    /// <returns>Why it can't; 0 when it has begun.</returns>
    public ErrorCode Begin(Room room)
    {
        if (RefusalFor(services.Find(room.Maker.Account)!) is not 0 and var refusal)
        {
            return refusal;
        }

        if (!services.Hosts.MakeRoom(room.Maker.Account))
        {
            return ErrorCode.en_ErrorCode_NoBattlefield;
        }

        // A line-up can have been emptied since.
        foreach (var guest in room.Members.Where(member => RefusalFor(services.Find(member.Account)!) != 0).ToList())
        {
            SendAway(room, guest);
        }

        _rooms.Remove(room);
        services.RoomInvitations.End(room);
        var battle = new RoomBattle(services, room);
        services.Rematches.Remember(battle);
        if (battle.Seats.Count > 1)
        {
            services.Follows.Meet([.. battle.Seats.Select(seat => seat.Account)]);
        }

        services.Hosts.Start(battle, battle.Order());
        return 0;
    }

    /// <summary>Begins the battle of players who have waited for each other. Nobody is to wait any longer for one that can't be.</summary>
    public bool BeginOrRefuse(Room room)
    {
        var refusal = Begin(room);
        if (refusal != 0)
        {
            foreach (var player in room.Members.Select(member => services.Players.Find(member.Account)).OfType<Connection>())
            {
                player.Send(new() { iCmd = GAMECMD.CMD_QUIT_TEAMQUEUE, scQuitTeamQueue = new() });
                player.Refuse(refusal);
            }
        }

        return refusal == 0;
    }

    /// <summary>Has a neighbour fight, whatever it is.</summary>
    public bool BeginShow(string neighbour)
    {
        var (kind, map) = BattleKinds.All.Where(kind => kind is { BringsLineUp: false, IsDrawn: false })
            .Select(kind => (Kind: kind, Map: kind.Map > 0 ? kind.Map : MapFor(kind.Rule)))
            .Where(battle => battle.Map > 0).Shuffle().FirstOrDefault();
        if (kind is null || services.Hosts.IsFull)
        {
            return false;
        }

        var room = new Room(NextId(), kind, map) { IsShow = true };
        Seat(room, services.Find(neighbour)!);
        var battle = new RoomBattle(services, room);
        services.Hosts.Start(battle, battle.Order());
        return true;
    }

    public RoomListItem Describe(Room room) => new()
    {
        iRoomID = room.Id,
        strRoomName = room.Name,
        iRule = room.Rule,
        iMapID = room.Map,
        bRequirePassWD = room.Password != 0,
        iMembers = room.Members.Count,
        iRoomType = RoomType.RoomType_PlayerRoom,
    };

    public RoomMember Describe(Room room, Guest guest)
    {
        var account = services.Find(guest.Account)!;
        var hero = HeroOf(account, guest.Hero);
        return new()
        {
            strUUID = guest.Account,
            iMemberID = guest.Number,
            strName = account.Name,
            segmentInfo = Features.Relations.ShownOf(account),
            bOwner = guest == room.Maker,
            iSide = guest.Side,
            bIsChoosing = guest.IsChoosing,
            iTankID = hero.iTankID,
            iTankSkinID = hero.iCurSkin,
            iTankShellID = hero.iCurShell,
            iHealthLv = hero.iHealthLv,
            iCommonAttackLv = hero.iCommonAttackLv,
            iSuperSkillLv = hero.iSuperSkillLv,
        };
    }

    /// <summary>Tells all in a room but one.</summary>
    public void Tell(Room room, SCMessage message, Guest? except = null)
    {
        foreach (var member in room.Members.Where(member => member != except))
        {
            services.Players.Find(member.Account)?.Send(message);
        }
    }

    /// <summary>The line-up for levels. Whoever has never saved one brings his best.</summary>
    public static List<TankInfoCommander> LineUpOf(Account account)
    {
        var known = account.Assets.lstTankListCommander;
        if (known.Exists(place => place.iTankID > 0))
        {
            return known;
        }

        var places = Enumerable.Range(0, KnownNumbers.LineUpPlaces).Select(_ => new TankInfoCommander()).ToList();
        var best = account.Assets.szTankList.Index().Where(hero => hero.Item is { bisLock: false, iTankID: > 0 })
            .OrderByDescending(hero => hero.Item.iQuality).ThenByDescending(hero => hero.Item.iLevel);
        foreach (var ((index, hero), position) in best.Zip(Neighbours.Positions))
        {
            places[position] = new() { iTankID = hero.iTankID, iTankUUID = EntryId.Of(index, hero.iTankID) };
        }

        return places;
    }

    /// <summary>The heroes whom an account lines up for levels, in their order.</summary>
    public static List<TankInfo> HeroesOf(Account account) =>
    [
        .. LineUpOf(account).Where(position => position.iTankID > 0)
            .Select(position => account.Assets.szTankList.ElementAtOrDefault(EntryId.Place(position.iTankUUID)))
            .OfType<TankInfo>().Where(hero => !hero.bisLock),
    ];

    /// <summary>Whom an account brings who names a hero, in his line-up or not; null for one that he doesn't have.</summary>
    public static TankInfo? FindHero(Account account, int hero) => hero > 0
        && account.Assets.szTankList.ElementAtOrDefault(HeroRules.PlaceOf(hero, LineUpOf(account), account.Assets.szTankList)) is { bisLock: false } found
        ? found
        : null;

    /// <summary>The one who was chosen, or the best of the line-up.</summary>
    public TankInfo HeroOf(Account account, int chosen) => FindHero(account, chosen) ?? Opponents.BestHeroOf(services, account) ?? new();
}
