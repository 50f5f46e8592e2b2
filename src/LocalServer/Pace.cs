namespace Pimm.LocalServer;

/// <summary>How often each of many may do something: so often at once, and then again after a while.</summary>
/// <param name="each">How long it takes until it may be done once more.</param>
internal sealed class Pace(TimeProvider time, int most, TimeSpan each)
{
    private const int Many = 1000;

    /// <summary>When each of them is as free again as somebody who has never done it.</summary>
    private readonly Dictionary<string, DateTimeOffset> _free = [];

    public bool Allows(string who) => FreeFrom(who) + each <= time.GetUtcNow() + most * each;

    /// <summary>Somebody does it.</summary>
    /// <returns>False when that is too often, and doesn't count.</returns>
    public bool Take(string who)
    {
        if (!Allows(who))
        {
            return false;
        }

        _free[who] = FreeFrom(who) + each;
        if (_free.Count > Many)
        {
            foreach (var (other, _) in _free.Where(known => known.Value <= time.GetUtcNow()).ToList())
            {
                _free.Remove(other);
            }
        }

        return true;
    }

    /// <summary>A clock that was put back makes nobody wait longer than the longest.</summary>
    private DateTimeOffset FreeFrom(string who)
    {
        var now = time.GetUtcNow();
        var free = _free.GetValueOrDefault(who, now);
        return free < now ? now : free > now + most * each ? now + most * each : free;
    }
}
