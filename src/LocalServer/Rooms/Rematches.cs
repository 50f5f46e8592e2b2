using Pimm.Shared.Protocol;

namespace Pimm.LocalServer;

/// <summary>
/// Players who want another battle of the same kind. Those who have just fought each other wait for each other, as long as they read
/// the result; neighbours take the places of who has gone home, unless all others have. Nobody meets strangers who hasn't said that he wants to.
/// </summary>
internal sealed class Rematches(Services services)
{
    /// <summary>Seconds after the end of a battle in which a new room is for the same people. Some of them go for reading the result.</summary>
    private const int RightAfter = 300;

    private readonly List<Waiting> _waiting = [];

    /// <summary>The last battle of everybody who may want another one.</summary>
    private readonly Dictionary<string, Past> _last = [];

    public void Remember(RoomBattle battle)
    {
        foreach (var seat in battle.Seats)
        {
            _last[seat.Account] = new(battle);
        }

        Review();
    }

    /// <summary>A player wants to fight again.</summary>
    /// <param name="withAnybody">Strangers are welcome, too.</param>
    /// <returns>Why he can't: those of the last battle are gone. 0 when he waits, or fights already.</returns>
    public ErrorCode Enter(string account, RoomGameRule rule, bool withAnybody)
    {
        services.Rooms.Leave(account);
        var last = LastOf(account);
        var isSame = last?.Room.Rule == rule;
        var map = isSame ? last!.Room.Map : Cells.Ints(services.Tables.Find<Rows.ruleItem>((int)rule)?.mRulemap ?? "").Shuffle().FirstOrDefault();
        if (BattleKinds.Of(rule, map) is not { } kind)
        {
            return 0;
        }

        if (!withAnybody && !(isSame && (last!.Seats.Count == 1 || last.Seats.Any(seat => seat.Account != account && MayCome(seat.Account, last)))))
        {
            return ErrorCode.en_ErrorCode_FriendsHaveGone;
        }

        var own = new Waiting(account, kind, map, services.Now, withAnybody ? null : last);
        _waiting.Add(own);
        Tell(own, isOver: false);
        services.After(withAnybody ? services.Options.RematchPatience : services.Options.FriendPatience, () => BeginOrAsk(own));
        Review();
        return 0;
    }

    /// <summary>Since when a player waits, and for whom; null for somebody who doesn't.</summary>
    public CMD_TEAM_QUEUE_SC? StateOf(string account) => _waiting.Find(waiting => waiting.Account == account) is { IsAsked: false } own
        ? new() { iWaitedSecond = Math.Max(services.Now - own.Since, 0), strWaitsFor = string.Join(", ", Undecided(own).Select(services.NameOf)) }
        : null;

    /// <summary>The last battle of a player, if he may want another one of the kind.</summary>
    public RoomBattle? LastOf(string account) => _last.GetValueOrDefault(account)?.Battle;

    /// <inheritdoc cref="Waiting.IsAsked"/>
    public bool IsAsked(string account) => _waiting.Exists(own => own.Account == account && own.IsAsked);

    public void Leave(string account)
    {
        if (_waiting.Find(waiting => waiting.Account == account) is { } own)
        {
            _waiting.Remove(own);
            Tell(own, isOver: true);
        }
    }

    /// <summary>
    /// A player has left the result, so nobody waits for him any longer. Whoever logs in comes through the hall into his battle, but never back
    /// into an attack.
    /// </summary>
    public void GoHome(string account)
    {
        if (services.Hosts.Of(account) is { CanBeSkipped: false })
        {
            return;
        }

        if (_last.GetValueOrDefault(account) is { IsHome: false } past)
        {
            past.IsHome = true;
            Leave(account);
            Review();
        }

        services.RoomInvitations.GoHome(account);
    }

    /// <summary>He still reads how his last battle has ended.</summary>
    public bool IsAtResult(string account) =>
        _last.GetValueOrDefault(account) is { IsHome: false, Battle.Ended: not null } && services.Players.IsOnline(account);

    /// <summary>Others fight in his battle, or still read its result, and may want another one with him.</summary>
    public bool HasCompany(string account) => _last.GetValueOrDefault(account) is { IsHome: false, Battle: var battle }
        && battle.Seats.Any(seat => seat.Account != account && MayCome(seat.Account, battle));

    /// <summary>Whoever opens a room right after a battle among friends, and names nobody, means them.</summary>
    public void InviteLast(Room room)
    {
        var maker = room.Maker;
        if (_last.GetValueOrDefault(maker.Account) is { IsHome: true } past && services.Now - (past.Battle.Ended ?? services.Now) is >= 0 and < RightAfter)
        {
            foreach (var seat in past.Battle.Seats.Where(seat => seat.Account != maker.Account && _last.GetValueOrDefault(seat.Account)?.Battle == past.Battle))
            {
                services.RoomInvitations.Ask(room, maker, seat.Account);
            }
        }
    }

    private bool IsThere(string account, RoomBattle battle) =>
        services.Players.IsOnline(account) && _last.GetValueOrDefault(account) is { IsHome: false } past && past.Battle == battle;

    /// <summary>Whoever waits for anybody by now comes no more.</summary>
    private bool MayCome(string account, RoomBattle battle) =>
        IsThere(account, battle) && (_waiting.Find(other => other.Account == account) is not { } own || own.Last == battle);

    /// <summary>Those of the last battle who still look at its result.</summary>
    private IEnumerable<string> Undecided(Waiting own) => own.Last is null ? [] : own.Last.Seats.Select(seat => seat.Account)
        .Where(account => account != own.Account && IsThere(account, own.Last) && !_waiting.Exists(other => other.Account == account));

    /// <summary>They see who waits for them, or that he no longer does.</summary>
    private void Tell(Waiting own, bool isOver)
    {
        foreach (var account in Undecided(own).ToList())
        {
            services.Players.Find(account)?.Send(new()
            {
                iCmd = GAMECMD.CMD_NOTIFY_FRIEND_INVIATE,
                scNotifyFriendInvate = new() { strInviteFriendUID = own.Account, strInviteFriendName = services.NameOf(own.Account), bIsOver = isOver },
            });
        }
    }

    /// <summary>Begins where nobody is left to wait for.</summary>
    public void Review()
    {
        while (_waiting.Find(own => own is { Last: not null, IsAsked: false } && !Undecided(own).Any()) is { } ready)
        {
            BeginOrAsk(ready);
        }
    }

    /// <summary>
    /// Whoever has waited in vain for those of his last battle is asked first whether he wants to fight others, and waits on until he has
    /// answered: they may still come, or come back.
    /// </summary>
    private void BeginOrAsk(Waiting own)
    {
        if (!_waiting.Contains(own) || own.IsAsked)
        {
            return;
        }

        if (own.Last is not { Seats.Count: > 1 } || _waiting.Exists(other => other != own && other.Last == own.Last))
        {
            Begin(own);
            return;
        }

        own.IsAsked = !Undecided(own).Any();
        var reason = own.IsAsked ? ErrorCode.en_ErrorCode_FriendsHaveGone : ErrorCode.en_ErrorCode_FriendsAreLate;
        services.Players.Find(own.Account)?.Send(
            new() { iCmd = GAMECMD.CMD_CREATE_ROOM, scCreateRoom = new() { iResult = (int)reason, iRule = own.Kind.Rule } });
    }

    /// <summary>Those who wait longest come first, after the one whose time has come.</summary>
    private void Begin(Waiting first)
    {
        var room = new Room(services.Rooms.NextId(), first.Kind, first.Map)
        {
            // That of the last battle, whoever is the first to want another one.
            Field = first.Kind.IsDrawn ? first.Last?.Room.Field ?? DrawnField.Of(services.Find(first.Account)!) : null,
            // Those who wanted to be among themselves still do.
            Password = first.Last?.Room.Password ?? 0,
        };
        var players = _waiting.Where(waiting => waiting.Kind == first.Kind && waiting.Last == first.Last)
            .OrderBy(waiting => waiting != first).Take(first.Kind.Seats).ToList();
        foreach (var waiting in players)
        {
            _waiting.Remove(waiting);
            // With the hero of his last battle, whom he may have chosen, and beside the same friends.
            var before = _last.GetValueOrDefault(waiting.Account)?.Battle.Room.Find(waiting.Account);
            room.Add(waiting.Account, waiting.Last is null ? null : before?.Side).Hero = before?.Hero ?? 0;
        }

        Tell(first, isOver: true);
        services.Rooms.BeginOrRefuse(room);
    }

    /// <param name="Last">The battle with whose players he wants to fight again; null for anybody.</param>
    private sealed record Waiting(string Account, BattleKind Kind, int Map, int Since, RoomBattle? Last)
    {
        /// <summary>He has waited in vain, and hasn't said yet whether he wants to fight others.</summary>
        public bool IsAsked { get; set; }
    }

    private sealed record Past(RoomBattle Battle)
    {
        /// <summary>The player has left its result.</summary>
        public bool IsHome { get; set; }
    }
}
