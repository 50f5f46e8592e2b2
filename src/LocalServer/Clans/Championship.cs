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

    /// <summary>The place that the group has, or will have at least.</summary>
    public int Place => GroupsLeft / 2 + 1;

    public int Score { get; set; }

    /// <summary>Its players are asked to come, and the next battle hasn't begun.</summary>
    public bool IsCalled { get; set; }

    /// <summary>The neighbour whose group is next.</summary>
    public string Opponent { get; set; } = "";

    /// <summary>Who has come to the next battle.</summary>
    public List<string> Ready { get; } = [];

    /// <summary>Who has fought for the group. The award is for them.</summary>
    public HashSet<string> Fighters { get; } = [];

    public void GoOn() => GroupsLeft /= 2;
}
