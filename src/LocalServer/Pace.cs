namespace Pimm.LocalServer;

/// <summary>How often each of many may do something: so often at once, and then again after a while.</summary>
/// <param name="each">How long it takes until it may be done once more.</param>
internal sealed class Pace(TimeProvider time, int most, TimeSpan each)
{
    private const int Many = 1000;

    /// <summary>When each of them is as free again as somebody who has never done it.</summary>
    private readonly Dictionary<string, DateTimeOffset> _free = [];

    public bool Allows(string who) => Allows(who, weight: 1);

    private bool Allows(string who, int weight) => FreeFrom(who, weight) + weight * each <= time.GetUtcNow() + Longest(weight);

    /// <summary>Somebody does it.</summary>
    /// <param name="weight">As how many times it counts. What is more than may be done at once has to wait until nothing else counts.</param>
    /// <returns>False when that is too often, and doesn't count.</returns>
    public bool Take(string who, int weight = 1)
    {
        if (!Allows(who, weight))
        {
            return false;
        }

        _free[who] = FreeFrom(who, weight) + weight * each;
        if (_free.Count > Many)
        {
            foreach (var (other, _) in _free.Where(known => known.Value <= time.GetUtcNow()).ToList())
            {
                _free.Remove(other);
            }
        }

        return true;
    }

    /// <summary>He may do it as if he never had.</summary>
    public void Forget(string who) => _free.Remove(who);

    /// <summary>A clock that was put back makes nobody wait longer than the longest.</summary>
    private DateTimeOffset FreeFrom(string who, int weight)
    {
        var now = time.GetUtcNow();
        var free = _free.GetValueOrDefault(who, now);
        return free < now ? now : free > now + Longest(weight) ? now + Longest(weight) : free;
    }

    private TimeSpan Longest(int weight) => Math.Max(most, weight) * each;
}
