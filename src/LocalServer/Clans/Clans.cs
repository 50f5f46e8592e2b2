using System.Globalization;
using System.Text;
using Pimm.Shared.Protocol;
using ProtoBuf;

namespace Pimm.LocalServer;

/// <summary>
/// The clans, in the file of the accounts. Each is read anew for every request: a copy in memory would survive a request that failed. What
/// accounts say about their clan is a copy for cards and rankings; who belongs to which clan stands here.
/// </summary>
internal sealed class Clans(Services services)
{
    public ClanCards Cards { get; } = new(services);

    public Clan? Find(string id) =>
        services.Accounts.Query("SELECT data FROM clans WHERE id = $id", ("$id", id)) is byte[] data ? Read(id, data) : null;

    /// <summary>The clan that somebody belongs to.</summary>
    public Clan? Of(string player) => Find(IdOf(player)) is { } clan && clan.Has(player) ? clan : null;

    public bool HasClan(string player) => IdOf(player).Length > 0;

    /// <summary>All clans, those with the most cups first.</summary>
    public List<Clan> All()
    {
        var ids = services.Accounts.Rows("SELECT CAST(id AS BLOB) FROM clans").Select(Encoding.UTF8.GetString);
        return [.. ids.Select(Find).OfType<Clan>().OrderByDescending(clan => clan.Cups)];
    }

    /// <summary>A clan of a name, however it is spelt.</summary>
    public string? Named(string name) => services.Accounts.Query("SELECT id FROM clans WHERE name = $name", ("$name", Key(name))) as string;

    public Clan Found(string player, TeamInfoDbData wanted)
    {
        wanted.strTeamUID = Guid.NewGuid().ToString("N");
        wanted.strTeamUIDCode = wanted.strTeamUID[..8].ToUpperInvariant();
        wanted.strCreaterUUID = player;
        var clan = new Clan(wanted, services.Tables);
        Enter(clan, player, TeamMemberRight.en_Right_Captain);
        return clan;
    }

    /// <summary>Takes somebody in.</summary>
    public void Enter(Clan clan, string player, TeamMemberRight right = TeamMemberRight.en_Right_Member)
    {
        clan.Add(player, right, services.Now);
        services.Accounts.Write("INSERT OR REPLACE INTO clan_members (player, clan) VALUES ($player, $clan)", ("$player", player), ("$clan", clan.Id));
        SaveForAll(clan);
    }

    /// <summary>Somebody goes, and what he and the others have given each other is brought. Without its last member, a clan is gone, too.</summary>
    public void Leave(Clan clan, string player)
    {
        services.Accounts.Try(player, holding => Gifts.Bring(holding));
        clan.Members.ForEach(member => services.Accounts.Try(member.strUUID, holding => Gifts.Bring(holding, player)));
        clan.Remove(player);
        services.Accounts.Write("DELETE FROM clan_members WHERE player = $player", ("$player", player));
        Copy(player, null, null);
        if (clan.Members.Count > 0)
        {
            SaveForAll(clan);
        }
        else
        {
            Forget(clan.Id);
        }
    }

    public void Save(Clan clan)
    {
        using var data = new MemoryStream();
        Serializer.Serialize(data, clan.Stored);
        services.Accounts.Write(
            "INSERT OR REPLACE INTO clans (id, name, data) VALUES ($id, $name, $data)",
            ("$id", clan.Id), ("$name", Key(clan.Stored.strTeamName)), ("$data", data.ToArray()));
    }

    /// <summary>Also tells the accounts of its members what the clan is called and what rank they have.</summary>
    public void SaveForAll(Clan clan)
    {
        Save(clan);
        clan.Members.ForEach(member => Copy(member.strUUID, clan, member));
    }

    /// <summary>Puts right what an account says about its clan, for whoever comes back.</summary>
    public Clan? Return(string player)
    {
        var clan = Of(player);
        Copy(player, clan, clan?.Member(player));
        return clan;
    }

    /// <summary>Tells all members who are here.</summary>
    public void Tell(Clan clan, SCMessage news, Func<TeamMemberDbData, bool>? whom = null)
    {
        foreach (var member in clan.Members.Where(whom ?? (_ => true)))
        {
            services.Players.Find(member.strUUID)?.Send(news);
        }
    }

    private string IdOf(string player) =>
        services.Accounts.Query("SELECT clan FROM clan_members WHERE player = $player", ("$player", player)) as string ?? "";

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

    /// <summary>Accounts can be lost, and the clan goes on without them. The members of a clan that can't be read are free.</summary>
    private Clan? Read(string id, byte[] data)
    {
        try
        {
            var clan = new Clan(Serializer.Deserialize<TeamInfoDbData>(data.AsSpan()), services.Tables);
            clan.Members.Where(member => !Exists(member.strUUID)).ToList().ForEach(gone => clan.Remove(gone.strUUID));
            clan.Applications.RemoveAll(application => HasClan(application.strUUID) || !Exists(application.strUUID));
            if (clan.Members.Count > 0)
            {
                return clan;
            }
        }
        catch (Exception error)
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
    }

    private bool Exists(string player) => services.Accounts.Query("SELECT 1 FROM accounts WHERE id = $id", ("$id", player)) is not null;
}
