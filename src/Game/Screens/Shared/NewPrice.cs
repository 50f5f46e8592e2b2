using Pimm.Engine.Input;
using Pimm.Engine.Ui;

namespace Pimm.Game.Screens.Shared;

/// <summary>
/// A button that takes diamonds or a letter where it did something else a moment ago. Whoever taps on hasn't seen that; whoever means it looks up in between.
/// </summary>
internal sealed class NewPrice
{
    private const double SecondsToSee = 0.8;

    /// <summary>In units of the interface.</summary>
    private const float Unsteady = 40;

    private double _seenFrom;

    /// <summary>Of the touch that has opened a box.</summary>
    private Vector2? _place;

    public void Begin() => _seenFrom = Clock.RealNow + SecondsToSee;

    /// <summary>The price stands in a box that opens now. Whoever touches its button elsewhere than what has opened it has seen it.</summary>
    public void BeginBox()
    {
        (_seenFrom, _place) = (0, null);
        if (Pointer.WasReleased)
        {
            _place = Pointer.LastTouch;
            Begin();
        }
    }

    /// <summary>To be asked at each touch: one that comes too early makes the wait begin anew.</summary>
    public bool IsSeen()
    {
        // Enter goes on everywhere, also in a box that it has opened itself.
        var hasMoved = _place is { } place
            && (!Pointer.WasReleased || Vector2.Distance(place, Pointer.LastTouch) > Unsteady * Interface.PixelsPerUnit);
        var isSeen = hasMoved || Clock.RealNow >= _seenFrom;
        if (!isSeen)
        {
            Begin();
        }

        return isSeen;
    }
}
