using Pimm.Shared.Protocol;

namespace Pimm.LocalServer;

/// <summary>Who follows whom, among the players of this server and their neighbours.</summary>
internal sealed class Follows(Services services)
{
    /// <summary>How many a player can follow.</summary>
    public const int Most = 100;

    public bool Has(string follower, string followed) => services.Accounts.Query(
        "SELECT 1 FROM follows WHERE follower = $follower AND followed = $followed", ("$follower", follower), ("$followed", followed)) is not null;

    /// <summary>They follow each other.</summary>
    public bool AreFriends(string player, string other) => Has(player, other) && Has(other, player);

    public void Add(string follower, string followed) => Add(follower, followed, services.Now);

    /// <summary>A neighbour who has begun to like a player goes on doing so when their battle is no longer remembered.</summary>
    public void KeepFan(string other, string player)
    {
        foreach (var fan in FansOf(player).Where(fan => fan.Id == other).ToList())
        {
            Add(other, player, fan.Since);
        }
    }

    public void Remove(string follower, string followed) => services.Accounts.Write(
        "DELETE FROM follows WHERE follower = $follower AND followed = $followed", ("$follower", follower), ("$followed", followed));

    /// <summary>Whom a player follows, the last one first.</summary>
    public List<string> FollowedBy(string player) =>
        Ids("SELECT followed FROM follows WHERE follower = $player ORDER BY rowid DESC", player);

    /// <summary>Some of those who follow somebody: players, the last one first, then neighbours.</summary>
    public List<string> FollowersOf(string player, int skip, int count)
    {
        var players = services.Accounts.Select(
            "SELECT follower FROM follows WHERE followed = $player ORDER BY follower LIKE $neighbours, rowid DESC LIMIT $count OFFSET $skip",
            row => row.GetString(0), ("$player", player), ("$neighbours", Neighbours.Ids), ("$count", count), ("$skip", skip));
        return players.Count == count
            ? players
            : [.. players, .. FansOf(player).Skip(Math.Max(skip - CountPlayers(player), 0)).Take(count - players.Count).Select(fan => fan.Id)];
    }

    /// <summary>As many as a list of them has.</summary>
    public int CountShownFollowersOf(string player) => CountPlayers(player) + FansOf(player).Count();

    /// <summary>The neighbours among the followers of another one are only counted.</summary>
    public int CountFollowersOf(string player) =>
        CountShownFollowersOf(player) + (services.Neighbours.NumberOf(player) is > 0 and var number ? services.Neighbours.FollowersOf(number) : 0);

    /// <summary>Whether somebody has begun to follow a player since. A time that is still to come tells of a wrong clock only.</summary>
    public bool HasNewFollower(string player, int since) =>
        services.Accounts.Query(
            "SELECT 1 FROM follows WHERE followed = $player AND since > $since AND since <= $now LIMIT 1",
            ("$player", player), ("$since", since), ("$now", services.Now)) is not null
        || FansOf(player).Any(fan => fan.Since > since && fan.Since <= services.Now);

    /// <summary>Who has written to a player, whom he has met last in battles among friends, and whom in the arena, each once.</summary>
    public IEnumerable<string> MetBy(string player) =>
        WritersTo(player).Concat(services.Accounts.Find(player)?.Companions ?? [])
            .Concat(services.History.Of(player).Select(battle => battle.strUUID)).Distinct();

    public IEnumerable<string> WritersTo(string player) => services.Accounts.Find(player)?.Writers ?? [];

    /// <summary>Notes who writes to a player, so that he can be found and answered. Followers and those whom he follows have lists of their own.</summary>
    public void NoteWriter(string player, string writer)
    {
        const int Most = 10;
        if (services.Accounts.Find(player) is { } known && known.Writers.FirstOrDefault() != writer && !Has(player, writer) && !Has(writer, player))
        {
            services.Accounts.Change(player, account =>
            {
                account.Writers.Remove(writer);
                account.Writers.Insert(0, writer);
                if (account.Writers.Count > Most)
                {
                    account.Writers.RemoveAt(Most);
                }
            });
        }
    }

    /// <summary>Notes who fights together.</summary>
    public void Meet(IReadOnlyList<string> players)
    {
        const int Most = 20;
        foreach (var player in players)
        {
            services.Accounts.Change(player, account =>
            {
                var others = players.Where(other => other != player).Concat(account.Companions).Distinct().Take(Most).ToList();
                account.Companions.Clear();
                account.Companions.AddRange(others);
            });
        }
    }

    /// <summary>Who has come to a player's own arena to fight him, as far as it is remembered.</summary>
    public IEnumerable<string> AttackersOf(string player) =>
        services.History.Of(player).Where(battle => battle.iBattleType == enBattleType.enBattleType_Passive).Select(battle => battle.strUUID).Distinct();

    /// <summary>Stands for a player or a neighbour where only a few people are to be told apart.</summary>
    public int NumberOf(string player) => services.Neighbours.NumberOf(player) is > 0 and var number ? number : Fate.NumberOf(player);

    private void Add(string follower, string followed, int since) => services.Accounts.Write(
        "INSERT OR IGNORE INTO follows (follower, followed, since) VALUES ($follower, $followed, $since)",
        ("$follower", follower), ("$followed", followed), ("$since", since));

    private int CountPlayers(string player) =>
        (int)(long)services.Accounts.Query("SELECT COUNT(*) FROM follows WHERE followed = $player", ("$player", player))!;

    /// <summary>The neighbours who like a player and aren't kept yet, and since when they have known him.</summary>
    private IEnumerable<(string Id, int Since)> FansOf(string player) => services.Accounts
        .Select(
            "SELECT followed, since FROM follows WHERE follower = $player ORDER BY rowid DESC",
            row => (Id: row.GetString(0), Since: row.GetInt32(1)), ("$player", player))
        .Concat(services.History.Of(player).Select(battle => (Id: battle.strUUID, Since: (int)battle.iBattleBeginTime)))
        .GroupBy(other => other.Id, other => other.Since)
        .Where(other => IsFan(other.Key, player) && !Has(other.Key, player)).Select(other => (other.Key, other.Min()));

    private List<string> Ids(string sql, string player) => services.Accounts.Select(sql, row => row.GetString(0), ("$player", player));

    /// <summary>Every second neighbour likes a player whom he knows.</summary>
    public bool IsFan(string other, string player) =>
        services.Neighbours.NumberOf(other) is > 0 and var number && Fate.Choose(2, number, Fate.NumberOf(player)) == 0;
}
