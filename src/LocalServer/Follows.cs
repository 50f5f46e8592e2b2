using Pimm.Shared.Protocol;

namespace Pimm.LocalServer;

/// <summary>Who follows whom, among the players of this server and their neighbours.</summary>
internal sealed class Follows(Services services)
{
    /// <summary>How many a player can follow.</summary>
    public const int Most = 100;

    public bool Has(string follower, string followed) => services.Accounts.Query(
        "SELECT 1 FROM follows WHERE follower = $follower AND followed = $followed", ("$follower", follower), ("$followed", followed)) is not null;

    public void Add(string follower, string followed) => services.Accounts.Write(
        "INSERT OR IGNORE INTO follows (follower, followed) VALUES ($follower, $followed)", ("$follower", follower), ("$followed", followed));

    public void Remove(string follower, string followed) => services.Accounts.Write(
        "DELETE FROM follows WHERE follower = $follower AND followed = $followed", ("$follower", follower), ("$followed", followed));

    /// <summary>Whom a player follows, the last one first.</summary>
    public List<string> FollowedBy(string player) =>
        Ids("SELECT followed FROM follows WHERE follower = $player ORDER BY rowid DESC", player);

    /// <summary>Who follows somebody: players, the last one first, then neighbours.</summary>
    public List<string> FollowersOf(string player) =>
    [
        .. Ids("SELECT follower FROM follows WHERE followed = $player ORDER BY rowid DESC", player),
        .. FollowedBy(player).Concat(MetBy(player)).Distinct().Where(other => IsFan(other, player)),
    ];

    /// <summary>The neighbours among the followers of another one are only counted.</summary>
    public int CountFollowersOf(string player) =>
        FollowersOf(player).Count + (services.Neighbours.NumberOf(player) is > 0 and var number ? services.Neighbours.FollowersOf(number) : 0);

    /// <summary>Whom a player has fought last in the arena, each once.</summary>
    public IEnumerable<string> MetBy(string player) => services.History.Of(player).Select(battle => battle.strUUID).Distinct();

    /// <summary>Who has come to a player's own arena to fight him, as far as it is remembered.</summary>
    public IEnumerable<string> AttackersOf(string player) =>
        services.History.Of(player).Where(battle => battle.iBattleType == enBattleType.enBattleType_Passive).Select(battle => battle.strUUID).Distinct();

    /// <summary>Stands for a player or a neighbour where only a few people are to be told apart.</summary>
    public int NumberOf(string player) => services.Neighbours.NumberOf(player) is > 0 and var number ? number : Fate.NumberOf(player);

    private List<string> Ids(string sql, string player) => services.Accounts.Select(sql, row => row.GetString(0), ("$player", player));

    /// <summary>Every second neighbour likes a player whom he knows.</summary>
    private bool IsFan(string other, string player) => services.Neighbours.NumberOf(other) is > 0 and var number && Fate.Choose(2, number, Fate.NumberOf(player)) == 0;
}
