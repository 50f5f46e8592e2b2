using Pimm.Shared.Protocol;

namespace Pimm.LocalServer;

/// <summary>The rooms in which players wait for each other, and the battles that come of them.</summary>
internal sealed class OpenRooms(Services services)
{
    private const int LongestName = 24;

    private readonly List<Room> _rooms = [];
    private int _lastRoom;

    /// <summary>Those that others may enter, the newest first.</summary>
    public IEnumerable<Room> Free => _rooms.Where(room => !room.IsFull).Reverse();

    public int NextId() => ++_lastRoom;

    public Room? Of(string account) => _rooms.Find(room => room.Find(account) is not null);

    public Room? Find(int id) => _rooms.Find(room => room.Id == id);

    /// <summary>Whether somebody could fight now: with a line-up, and not while another battle goes on.</summary>
    public bool CanFight(Account account) => services.Hosts.Of(account.Id) is null && HeroesOf(account).Count > 0;

    /// <summary>Opens a room for an account, which leaves the one that it was in.</summary>
    /// <returns>Null when there can be no such battle.</returns>
    public Room? Open(Account maker, RoomGameRule rule, int map, int password)
    {
        if (rule is not (RoomGameRule.enRoomGameRule_Commander or RoomGameRule.enRoomGameRule_Team)
            || services.Tables.Find<Rows.SceneItem>(map) is not { mIsBan: not 1 } scene || scene.mRule != (int)rule
            || services.Tables.Find<Rows.ruleItem>((int)rule) is not { } row || !CanFight(maker))
        {
            return null;
        }
        Leave(maker.Id);
        var name = maker.Profile?.strName ?? "";
        var room = new Room(NextId(), rule, map, row.mMaxPlayerPerSide) { Name = name[..Math.Min(name.Length, LongestName)], Password = password };
        room.Add(maker.Id);
        _rooms.Add(room);
        return room;
    }

    /// <summary>Lets a player in and tells the others.</summary>
    public Guest Enter(Room room, Account account)
    {
        Leave(account.Id);
        var guest = room.Add(account.Id);
        Tell(room, new() { iCmd = GAMECMD.CMD_ROOM_OTHERJOIN, scRoomOtherJoin = new() { newMember = Describe(room, guest) } }, guest);
        return guest;
    }

    /// <summary>A player goes, or his connection has ended. A room ends with its maker.</summary>
    /// <returns>What he hears who has asked for it.</returns>
    public CMD_QUIT_ROOM_SC Leave(string account)
    {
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
        }
        return new() { iQuitMemberID = guest.Number };
    }

    /// <summary>The battle begins, with the line-ups of this moment. Neighbours take the free places.</summary>
    /// <returns>False when it can't.</returns>
    public bool Begin(Room room)
    {
        if (services.Hosts.IsFull)
        {
            return false;
        }
        _rooms.Remove(room);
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
        iRoomType = RoomType.RoomType_PlayerRoom,
    };

    public RoomMember Describe(Room room, Guest guest)
    {
        var account = services.Find(guest.Account)!;
        var hero = HeroOf(account, guest.Hero);
        return new()
        {
            iMemberID = guest.Number,
            strName = account.Profile?.strName ?? "",
            segmentInfo = services.SegmentOf(account),
            bOwner = guest == room.Maker,
            iSide = guest.Side,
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

    /// <summary>The heroes whom an account lines up for levels, in their order.</summary>
    public static List<TankInfo> HeroesOf(Account account) =>
    [
        .. account.Assets.lstTankListCommander.Where(position => position.iTankID > 0)
            .Select(position => account.Assets.szTankList.ElementAtOrDefault(EntryId.Place(position.iTankUUID))).OfType<TankInfo>().Where(hero => !hero.bisLock),
    ];

    /// <summary>The one of them who was chosen, or the first.</summary>
    public static TankInfo HeroOf(Account account, int chosen) =>
        HeroesOf(account) is var heroes && heroes.Find(hero => hero.iTankID == chosen) is { } found ? found : heroes.FirstOrDefault() ?? new();
}
