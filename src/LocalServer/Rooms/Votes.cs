using Pimm.Shared.Protocol;

namespace Pimm.LocalServer;

/// <summary>Everybody who has fought in a battle among players, or has looked on, can say once whom he liked best.</summary>
internal sealed class Votes(Services services)
{
    private readonly Dictionary<string, Ballot> _open = [];

    /// <summary>A player sees how a battle has ended. Before, he can't know whom he liked best.</summary>
    public void Open(string voter, IEnumerable<string> fighters, bool hasWatched) =>
        _open[voter] = new([.. fighters.Where(fighter => fighter != voter)], hasWatched);

    /// <returns>False when the player was in no battle with that one, or has chosen already.</returns>
    public bool Cast(string voter, string player)
    {
        if (!_open.TryGetValue(voter, out var ballot) || !ballot.Fighters.Contains(player))
        {
            return false;
        }

        _open.Remove(voter);
        Count(voter, player, ballot.HasWatched);
        return true;
    }

    /// <summary>Adds a vote and tells the player of it.</summary>
    public void Count(string voter, string player, bool hasWatched)
    {
        services.Accounts.Write(
            "INSERT INTO votes (player, watched, count) VALUES ($player, $watched, 1) ON CONFLICT (player, watched) DO UPDATE SET count = count + 1",
            ("$player", player), ("$watched", hasWatched ? 1 : 0));
        services.Players.Find(player)?.Send(new()
        {
            iCmd = GAMECMD.CMD_SYSTEMMESSAGE_NOTICE,
            scSystemMessage = new()
            {
                SystemMessageType = SystemMessageType.en_SystemMessageType_ThumbUp,
                strUserUUID = voter,
                strUserName = services.NameOf(voter),
            },
        });
    }

    /// <summary>How often others have liked a player best: those who have fought, or those who have looked on.</summary>
    public int Of(string player, bool hasWatched) => (int)(services.Accounts.Query(
        "SELECT count FROM votes WHERE player = $player AND watched = $watched", ("$player", player), ("$watched", hasWatched ? 1 : 0)) as long? ?? 0);

    /// <param name="Fighters">Whom the voter can choose.</param>
    private sealed record Ballot(HashSet<string> Fighters, bool HasWatched);
}
