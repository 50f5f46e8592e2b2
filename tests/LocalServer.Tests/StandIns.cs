using System.Collections;
using System.Collections.Concurrent;

namespace Pimm.LocalServer.Tests;

/// <summary>All battles that a server has begun and no test has taken yet.</summary>
internal sealed class StandIns : IEnumerable<StandIn>
{
    private readonly BlockingCollection<StandIn> _begun = [];

    /// <summary>For the server.</summary>
    public BattleHost Begin()
    {
        var battle = new StandIn();
        _begun.Add(battle);
        return battle.Host;
    }

    /// <summary>The next one, as soon as it begins.</summary>
    public StandIn Take() => _begun.TryTake(out var battle, LongWait.Milliseconds) ? battle : throw new TimeoutException("No battle begins");

    public IEnumerator<StandIn> GetEnumerator() => ((IEnumerable<StandIn>)_begun).GetEnumerator();

    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();
}
