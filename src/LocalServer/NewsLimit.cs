using Pimm.Shared.Protocol;

namespace Pimm.LocalServer;

/// <summary>
/// Keeps anybody from burying others in news. Each player can send some ten requests a second of which others hear, and no player
/// comes near that; what is beyond is dropped. Which commands tell others something shows when they do so for the first time.
/// </summary>
internal sealed class NewsLimit
{
    private const int AtOnce = 20, InSecond = 10;

    private readonly Lock _gate = new();
    private readonly HashSet<GAMECMD> _telling = [];

    // By the machine's own clock: this is about its line, whatever day the game has.
    private readonly Pace _pace = new(TimeProvider.System, AtOnce, TimeSpan.FromSeconds(1.0 / InSecond));

    /// <summary>Needs no turn: what is dropped must keep nobody waiting.</summary>
    public bool Allows(Connection sender, GAMECMD command)
    {
        lock (_gate)
        {
            return !_telling.Contains(command) || sender.CountedBy.All(_pace.Allows);
        }
    }

    /// <summary>Others hear of a request.</summary>
    public void Count(Connection sender, GAMECMD command)
    {
        lock (_gate)
        {
            _telling.Add(command);
            foreach (var name in sender.CountedBy)
            {
                _pace.Take(name);
            }
        }
    }
}
