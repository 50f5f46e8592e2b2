using Pimm.Shared.Protocol;
using Pimm.Shared.Rules;

namespace Pimm.LocalServer;

/// <summary>
/// Players who want another battle of the same kind. Those who have just fought each other meet as soon as all of them want to; after a
/// while everybody who waits for such a battle meets, and neighbours take the free places.
/// </summary>
internal sealed class Rematches(Services services)
{
    private readonly List<Waiting> _waiting = [];

    /// <summary>The last battle of everybody who may want another one.</summary>
    private readonly Dictionary<string, RoomBattle> _last = [];

    public void Remember(RoomBattle battle)
    {
        foreach (var seat in battle.Seats)
        {
            _last[seat.Account] = battle;
        }
    }

    /// <summary>A player wants to fight again.</summary>
    public void Enter(string account, RoomGameRule rule)
    {
        services.Rooms.Leave(account);
        var last = _last.GetValueOrDefault(account);
        var isSame = last?.Room.Rule == rule;
        var map = isSame ? last!.Room.Map : Cells.Ints(services.Tables.Find<Rows.ruleItem>((int)rule)?.mRulemap ?? "").Shuffle().FirstOrDefault();
        if (BattleKinds.Of(rule, map) is not { } kind)
        {
            return;
        }
        var own = new Waiting(account, kind, map, services.Now, last);
        _waiting.Add(own);
        if (isSame && last!.Seats.All(seat => _waiting.Exists(other => other.Account == seat.Account && other.Last == last && other.Kind == kind)))
        {
            Begin(own);
        }
        else
        {
            services.After(services.Options.RematchPatience, () => Begin(own));
        }
    }

    /// <summary>Seconds since a player has begun to wait; null for somebody who doesn't.</summary>
    public int? SecondsOf(string account) => _waiting.Find(waiting => waiting.Account == account) is { } own ? Math.Max(services.Now - own.Since, 0) : null;

    public void Leave(string account) => _waiting.RemoveAll(waiting => waiting.Account == account);

    /// <summary>A player has gone, and doesn't want another battle with the same people any more.</summary>
    public void Forget(string account)
    {
        Leave(account);
        _last.Remove(account);
    }

    /// <summary>Those who wait longest come first, after the ones of the last battle.</summary>
    private void Begin(Waiting first)
    {
        if (!_waiting.Contains(first))
        {
            return;
        }
        var room = new Room(services.Rooms.NextId(), first.Kind, first.Map);
        foreach (var waiting in _waiting.Where(waiting => waiting.Kind == first.Kind).OrderBy(waiting => waiting != first)
            .ThenBy(waiting => first.Last is null || waiting.Last != first.Last).Take(first.Kind.Seats).ToList())
        {
            _waiting.Remove(waiting);
            room.Add(waiting.Account);
        }
        if (services.Rooms.Begin(room) is not 0 and var refusal)
        {
            // Nobody is to wait for a battle that can't be.
            foreach (var player in room.Members.Select(member => services.Players.Find(member.Account)).OfType<Connection>())
            {
                player.Send(new() { iCmd = GAMECMD.CMD_QUIT_TEAMQUEUE, scQuitTeamQueue = new() });
                player.Refuse(refusal);
            }
        }
    }

    private sealed record Waiting(string Account, BattleKind Kind, int Map, int Since, RoomBattle? Last);
}
