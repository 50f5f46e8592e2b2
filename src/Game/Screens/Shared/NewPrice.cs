namespace Pimm.Game.Screens.Shared;

/// <summary>
/// A button that takes diamonds or a letter where it did something else a moment ago. Whoever taps on hasn't seen that; whoever means it looks up in between.
/// </summary>
internal sealed class NewPrice
{
    private const double SecondsToSee = 0.8;

    private double _seenFrom;

    public void Begin() => _seenFrom = Clock.RealNow + SecondsToSee;

    /// <summary>To be asked at each touch: one that comes too early makes the wait begin anew.</summary>
    public bool IsSeen()
    {
        var isSeen = Clock.RealNow >= _seenFrom;
        if (!isSeen)
        {
            Begin();
        }

        return isSeen;
    }
}
