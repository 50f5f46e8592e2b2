using System.Globalization;
using System.Text;
using Microsoft.Data.Sqlite;
using Pimm.Shared.Protocol;
using ProtoBuf;

namespace Pimm.LocalServer;

/// <summary>
/// The clans, in the file of the accounts. Each is read anew for every request: a copy in memory would survive a request that failed. What
/// accounts say about their clan is a copy for cards and rankings; who belongs to which clan stands here.
/// </summary>
internal sealed class Clans(Services services)
{
    /// <summary>How many seconds pass before the server looks again at what has happened in a clan.</summary>
    private const int Moment = 20;

    private readonly NeighbourClans _neighbours = new(services);

    private (DateTimeOffset Made, List<Clan> Clans) _ranking = (default, []);

    private readonly ClanLife _life = new(services);

    public ClanCards Cards { get; } = new(services);

    public ClanCalendar Calendar { get; } = new(services);

    public Bosses Bosses { get; } = new(services.Tables);

    public Companions Companions { get; } = new(services);

    /// <summary>A clan as it is now.</summary>
    public Clan? Find(string id)
    {
        if (services.Accounts.Query("SELECT data FROM clans WHERE id = $id", ("$id", id)) is byte[] data)
        {
            return Read(id, data);
        }

        if (_neighbours.Find(id) is not { } made)
        {
            return null;
        }

        var clan = new Clan(made, services.Tables);
        _life.Live(clan, made.iSettleTime, services.Now);
        made.iSettleTime = services.Now;
        return clan;
    }

    /// <summary>The clan that somebody belongs to.</summary>
    public Clan? Of(string player) => Find(IdOf(player)) is { } clan && clan.Has(player) ? clan : null;

    public bool HasClan(string player) => IdOf(player).Length > 0;

    /// <summary>All clans, those with the most cups first. They are to be looked at only.</summary>
    public List<Clan> All()
    {
        var ids = services.Accounts.Rows("SELECT CAST(id AS BLOB) FROM clans").Select(Encoding.UTF8.GetString).ToHashSet();
        return [.. ids.Select(Find).OfType<Clan>().Concat(_neighbours.All.Where(clan => !ids.Contains(clan.Id))).OrderByDescending(clan => clan.Cups)];
    }

    /// <summary>
    /// All clans by cups, as they were some seconds ago: to read all of them costs more than anything else that a player can ask for. One that
    /// was just founded stands there at once.
    /// </summary>
    public List<Clan> Ranking()
    {
        var now = services.Time.GetUtcNow();
        if (_ranking.Made > now || now >= _ranking.Made + Features.Rankings.Fresh)
        {
            _ranking = (now, All());
        }

        return _ranking.Clans;
    }

    /// <summary>The clan that has a name, however it is spelt.</summary>
    public string? Named(string name) =>
        services.Accounts.Query("SELECT id FROM clans WHERE name = $name", ("$name", Key(name))) as string
            ?? _neighbours.All.FirstOrDefault(clan => Key(clan.Stored.strTeamName) == Key(name))?.Id;

    public Clan Found(string player, TeamInfoDbData wanted)
    {
        wanted.strTeamUID = Guid.NewGuid().ToString("N");
        wanted.strTeamUIDCode = wanted.strTeamUID[..8].ToUpperInvariant();
        wanted.strCreaterUUID = player;
        wanted.iSettleTime = services.Now;
        var clan = new Clan(wanted, services.Tables);
        Enter(clan, player, TeamMemberRight.en_Right_Captain);
        _ranking = (default, []);
        return clan;
    }

    /// <summary>Takes somebody in, and tells everybody who is here.</summary>
    public void Enter(Clan clan, string player, TeamMemberRight right = TeamMemberRight.en_Right_Member)
    {
        var member = clan.Member(player) ?? clan.Add(player, right, services.Now);
        services.Accounts.Write("INSERT OR REPLACE INTO clan_members (player, clan) VALUES ($player, $clan)", ("$player", player), ("$clan", clan.Id));
        SaveForAll(clan);
        if (services.Accounts.Find(player) is { ClansAsked.Count: > 0 })
        {
            services.Accounts.Change(player, account => account.ClansAsked.Clear());
        }

        if (clan.Members.Count > 1)
        {
            services.Players.Find(player)?.Send(ClanCards.Welcome(clan));
            Cards.Tell(clan, NoticeTeamMsgType.en_TeamMsgType_PlayerJoin, member);
        }
    }

    /// <summary>Somebody goes, and what he and the others have given each other is brought. Without its last member, a clan is gone, too.</summary>
    public void Leave(Clan clan, string player)
    {
        var member = clan.Member(player)!;
        Bring(player, null);
        clan.Members.ForEach(other => Bring(other.strUUID, player));
        var ungrouped = clan.LeaveGroup(member);
        clan.Remove(player);
        services.Accounts.Write("DELETE FROM clan_members WHERE player = $player", ("$player", player));
        Copy(player, null, null);
        if (clan.Members.Count > 0)
        {
            SaveForAll(clan);
            Cards.Tell(clan, NoticeTeamMsgType.en_TeamMsgType_PlayerLeave, member);
            Cards.TellOfLeaving(clan, ungrouped);
        }
        else
        {
            Forget(clan.Id);
        }
    }

    public void Save(Clan clan) => services.Accounts.Write(
        "INSERT OR REPLACE INTO clans (id, name, data) VALUES ($id, $name, $data)",
        ("$id", clan.Id), ("$name", Key(clan.Stored.strTeamName)), ("$data", Accounts.Serialize(clan.Stored)));

    /// <summary>Saves a clan, and tells the accounts of its members what it is called and what rank they have.</summary>
    public void SaveForAll(Clan clan)
    {
        Save(clan);
        clan.Members.ForEach(member => Copy(member.strUUID, clan, member));
    }

    /// <summary>Puts right what an account says about its clan, for whoever comes back.</summary>
    public Clan? Return(string player)
    {
        var clan = Of(player);
        if (clan is null && HasClan(player))
        {
            // It was lost, or doesn't know him any more.
            services.Accounts.Write("DELETE FROM clan_members WHERE player = $player", ("$player", player));
        }

        Copy(player, clan, clan?.Member(player));
        return clan;
    }

    /// <summary>Writes the clan of a neighbour into what was made of him. Accounts of players have it already.</summary>
    public void Show(Account neighbour)
    {
        if (services.Neighbours.NumberOf(neighbour.Id) > 0 && Of(neighbour.Id) is { } clan)
        {
            var shown = neighbour.Segment;
            (shown.strTeamUUID, shown.strTeamName, shown.teamSegRight) = (clan.Id, clan.Stored.strTeamName, (int)clan.Member(neighbour.Id)!.iRight);
        }
    }

    /// <summary>A member has fought somewhere: that makes the clan more active, and wins crowns for its chest.</summary>
    public void Fought(string player, bool isWin)
    {
        if (Of(player) is { } clan)
        {
            var member = clan.Member(player)!;
            clan.Fight(member, isWin, Calendar.IsClaiming);
            member.iCupNum = services.Accounts.Find(player)!.Segment.iCupsMonth;
            Save(clan);
        }
    }

    /// <summary>What a fight against a boss has done to it. It counts for the day and the clan that it was begun in.</summary>
    public void Hit(string player, OpenBattle battle, int damage)
    {
        if (damage > 0 && Find(battle.Clan) is { } clan && Bosses.IsAwake(clan, battle.Level) && services.IsToday((int)(battle.Begun / 1000)))
        {
            Bosses.Hit(clan, battle.Level, player, damage, services.Now);
            Save(clan);
        }
    }

    /// <summary>Tells all members who are here.</summary>
    /// <returns>How many that are.</returns>
    public int Tell(Clan clan, SCMessage news, Func<TeamMemberDbData, bool>? whom = null)
    {
        var here = clan.Members.Where(whom ?? (_ => true)).Select(member => services.Players.Find(member.strUUID)).OfType<Connection>().ToList();
        here.ForEach(member => member.Send(news));
        return here.Count;
    }

    private string IdOf(string player) =>
        services.Accounts.Query("SELECT clan FROM clan_members WHERE player = $player", ("$player", player)) as string ?? _neighbours.IdOfMember(player);

    /// <summary>Names are the same in any case of letters.</summary>
    private static string Key(string name) => name.ToUpper(CultureInfo.InvariantCulture);

    /// <summary>Brings up to date what an account says about its clan.</summary>
    private void Copy(string player, Clan? clan, TeamMemberDbData? member)
    {
        var (id, name, right) = (clan?.Id ?? "", clan?.Stored.strTeamName ?? "", (int)(member?.iRight ?? TeamMemberRight.en_Right_Member));
        if (services.Accounts.Find(player)?.Segment is { } known && (known.strTeamUUID, known.strTeamName, known.teamSegRight) != (id, name, right))
        {
            services.Accounts.Change(player, account =>
                (account.Segment.strTeamUUID, account.Segment.strTeamName, account.Segment.teamSegRight) = (id, name, right));
        }
    }

    private void Bring(string player, string? giver)
    {
        if (services.Accounts.Find(player) is not null)
        {
            services.Accounts.Try(player, holding => Gifts.Bring(holding, giver));
        }
    }

    /// <summary>Accounts can be lost, and the clan goes on without them. The members of a clan that can't be read are free.</summary>
    private Clan? Read(string id, byte[] data)
    {
        try
        {
            var clan = new Clan(Serializer.Deserialize<TeamInfoDbData>(data.AsSpan()), services.Tables);
            clan.Members.Where(member => !Belongs(member.strUUID, id)).ToList().ForEach(gone => clan.Remove(gone.strUUID));
            // Neighbours could once come twice.
            clan.Members.Except(clan.Members.DistinctBy(member => member.strUUID)).ToList().ForEach(second => clan.Members.Remove(second));
            clan.Applications.RemoveAll(application => HasClan(application.strUUID) || !Exists(application.strUUID));
            if (clan.Members.Count > 0)
            {
                Settle(clan);
                return clan;
            }
        }
        catch (Exception error) when (error is not SqliteException && !Accounts.IsOfComputer(error))
        {
            // The serializer throws whatever the bytes lead it to.
            services.Log($"The clan {id} is damaged, so its members are free: {error.Message}");
            services.Accounts.Write("INSERT INTO damaged SELECT id, NULL, data FROM clans WHERE id = $id", ("$id", id));
        }

        Forget(id);
        return null;
    }

    private void Forget(string id)
    {
        services.Accounts.Write("DELETE FROM clan_members WHERE clan = $id", ("$id", id));
        services.Accounts.Write("DELETE FROM clans WHERE id = $id", ("$id", id));
        _ranking = (default, []);
    }

    private bool Exists(string player) =>
        services.Neighbours.NumberOf(player) > 0 || services.Accounts.Query("SELECT 1 FROM accounts WHERE id = $id", ("$id", player)) is not null;

    /// <summary>A clan may be older than what is known of its members, if it was lost and came from a copy.</summary>
    private bool Belongs(string player, string clan) => services.Neighbours.NumberOf(player) > 0 || services.Accounts.Query(
        "SELECT 1 FROM accounts JOIN clan_members ON player = accounts.id WHERE player = $player AND clan = $clan",
        ("$player", player), ("$clan", clan)) is not null;

    /// <summary>
    /// Does what has happened since the clan was last looked at. After weeks only the day that was begun then and today go hour by hour.
    /// </summary>
    private void Settle(Clan clan)
    {
        var (last, now) = (clan.Stored.iSettleTime, services.Now);
        if (last > now)
        {
            Past.Correct(clan.Stored, now);
            Save(clan);
        }

        if (now < last + Moment)
        {
            return;
        }

        var groups = clan.Members.ConvertAll(member => (Member: member, Group: member.strGroupUUID));
        var before = (
            Members: clan.Members.ToHashSet(),
            Applications: clan.Applications.Count,
            Lines: clan.Stored.stTeamChatMessageList.ToHashSet(),
            Bosses: clan.Stored.lstBossInfo.Count);
        clan.Stored.iSettleTime = now;
        if (!services.IsToday(last) && last > 0)
        {
            _life.Live(clan, last, services.EndOfDay(last));
            Calendar.Close(clan, last);
            last = now - (int)services.Time.GetLocalNow().TimeOfDay.TotalSeconds;
            _life.Renew(clan, last).ForEach(leaving => Leave(clan, leaving));
        }

        _life.Live(clan, last, now);
        Save(clan);

        foreach (var member in clan.Members.Except(before.Members).ToList())
        {
            Enter(clan, member.strUUID);
        }

        if (clan.Applications.Count > before.Applications)
        {
            Tell(clan, ClanCards.Welcome(clan), member => member.iRight <= TeamMemberRight.en_Right_ViceCaptain);
        }

        var changes = groups.FindAll(known => known.Group != known.Member.strGroupUUID);
        Cards.TellOfLeaving(clan, changes.FindAll(known => known.Group.Length > 0));
        foreach (var (member, _) in changes.Where(known => known.Member.strGroupUUID.Length > 0))
        {
            Tell(clan, Cards.GroupChange(member, member.strGroupUUID, isNew: true));
        }

        foreach (var line in clan.Stored.stTeamChatMessageList.Except(before.Lines))
        {
            Tell(clan, Cards.Line(line));
        }

        if (clan.Stored.lstBossInfo.Count != before.Bosses)
        {
            Cards.TellState(clan);
        }
    }
}
