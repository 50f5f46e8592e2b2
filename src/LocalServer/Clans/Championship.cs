using Pimm.Shared.Protocol;

namespace Pimm.LocalServer;

/// <summary>A championship: one group of a clan among groups of neighbours. Whoever is beaten is out.</summary>
/// <param name="groups">How many take part, a power of two.</param>
/// <param name="signer">Who has put the group on the list.</param>
/// <param name="begins">When the group is called for the first time, in seconds since 1970.</param>
internal sealed class Championship(Rows.ChampionshipItem row, int groups, string clan, string group, string signer, int begins)
{
    public string Id { get; } = Guid.NewGuid().ToString("N");

    public Rows.ChampionshipItem Row => row;

    public string Clan => clan;

    public string Group => group;

    public string Signer => signer;

    public int Begins => begins;

    public int GroupsLeft { get; private set; } = groups;

    /// <summary>How strong its next opponents are, measured by its best player: those of the second battle a tenth more.</summary>
    public double Opposition => Score > 0 ? 1.1 : 1;

    /// <summary>The place that the group has, or will have at least.</summary>
    public int Place => PlaceAfter(enGameResule.enGameResule_Fail);

    public int Score { get; private set; }

    /// <summary>Its players are asked to come, and the next battle hasn't begun.</summary>
    public bool IsCalled { get; set; }

    /// <summary>How often they were. What was to happen after an earlier call no longer does.</summary>
    public int Calls { get; set; }

    /// <summary>The neighbour whose group is next.</summary>
    public string Opponent { get; set; } = "";

    /// <summary>The neighbours whom chance has brought so far. Whoever was beside the group once doesn't stand against it later.</summary>
    public HashSet<string> Met { get; } = [];

    /// <summary>Who has come to the next battle, and when, in seconds since 1970.</summary>
    public List<(string Player, int Since)> Ready { get; } = [];

    /// <summary>Who has said that he doesn't come to the next battle. He can think better of it.</summary>
    public HashSet<string> Declined { get; } = [];

    /// <summary>Who fights for the group, and gets what it still reaches.</summary>
    public HashSet<string> Fighters { get; } = [];

    /// <summary>Who has given up, or hasn't come to a later battle. They keep the place that was certain then.</summary>
    public HashSet<string> Gone { get; } = [];

    public bool HasFought(string player) => Fighters.Contains(player) || Gone.Contains(player);

    /// <summary>A draw is no defeat.</summary>
    public int PlaceAfter(enGameResule result) => GroupsAfter(result) / 2 + 1;

    public void Count(enGameResule result, int score) => (GroupsLeft, Score) = (GroupsAfter(result), Score + score);

    public void Dismiss(IEnumerable<string> players)
    {
        foreach (var player in players.Where(Fighters.Remove).ToList())
        {
            Gone.Add(player);
        }
    }

    private int GroupsAfter(enGameResule result) => result == enGameResule.enGameResule_Fail ? GroupsLeft : GroupsLeft / 2;
}
