namespace Pimm.Engine;

public enum Repeat
{
    Once,
    Loop,
    BackAndForth,
}

/// <summary>
/// Changes one value of its object from a start to an end. It runs while it is switched on; at the end it stands exactly
/// on the end value, switches itself off and gives notice. Switched on again, it begins anew.
/// </summary>
public abstract class Tween : Component
{
    private double _progress;
    private double _waited;
    private bool _backward;
    private bool _begun;
    private bool _ended;
    private long _startedInFrame;

    /// <summary>Seconds from start to end.</summary>
    public float Duration { get; set; } = 1;

    /// <summary>Seconds on the start value before it moves.</summary>
    public float Delay { get; set; }

    public Easing Easing { get; set; }

    /// <summary>Shapes what the easing gives: both run from 0 to 1.</summary>
    public Keys<float>? Curve { get; set; }

    public Repeat Repeat { get; set; }

    /// <summary>Follows game time, which stands still in a skill pause and doubles at double speed. Otherwise real time counts.</summary>
    public bool GameTime { get; set; }

    /// <summary>Told once it has arrived and switched itself off. A handler may restart or destroy it.</summary>
    public Notice<Tween> Finished { get; } = new();

    /// <summary>The part of the way that has passed in time, from 0 to 1.</summary>
    public float Progress => (float)_progress;

    /// <summary>Puts the start value at once, counts the delay anew and plays forward.</summary>
    public void Restart()
    {
        Rewind();
        Begin();
        Enabled = true;
    }

    /// <summary>Goes on from here towards the end.</summary>
    public void PlayForward() => GoOn(backward: false);

    /// <summary>Goes on from here towards the start.</summary>
    public void PlayBackward() => GoOn(backward: true);

    /// <param name="part">0 for the start value, 1 for the end value; curves may leave this range.</param>
    private protected abstract void Apply(float part);

    /// <summary>Called before the first value is put, and again after each restart.</summary>
    private protected abstract void Prepare();

    protected internal override void SwitchedOn()
    {
        if (_ended)
        {
            Rewind();
        }
    }

    internal override void Animate()
    {
        if (!_begun)
        {
            Begin();
        }

        // The first picture shows the start, so that a flight takes as long as a routine that waits for it.
        if (_startedInFrame == Clock.Frame)
        {
            return;
        }

        double time = GameTime ? Clock.FrameTime : Clock.RealFrameTime;
        _waited += time;
        if (_waited < Delay + Scheduler.Rounding)
        {
            return;
        }

        // Only what is left after the delay moves the value.
        time = Math.Min(time, _waited - Delay);
        _progress += (_backward ? -time : time) / Math.Max(Duration, Scheduler.Rounding);
        if (Repeat == Repeat.Once && IsAtItsEnd())
        {
            End();
            return;
        }

        TurnRound();
        Apply(Shape(_progress));
    }

    private bool IsAtItsEnd()
    {
        var rounding = Scheduler.Rounding / Math.Max(Duration, Scheduler.Rounding);
        return _backward ? _progress <= rounding : _progress >= 1 - rounding;
    }

    private void End()
    {
        _progress = _backward ? 0 : 1;
        Apply(Shape(_progress));
        _ended = true;
        Enabled = false;
        Finished.Tell(this);
    }

    private void TurnRound()
    {
        if (_progress is >= 0 and <= 1)
        {
            return;
        }

        var rounds = Math.Floor(_progress);
        _progress -= rounds;
        if (Repeat == Repeat.BackAndForth && rounds % 2 != 0)
        {
            _progress = 1 - _progress;
            _backward = !_backward;
        }
    }

    private void Rewind()
    {
        (_progress, _waited, _backward, _begun, _ended) = (0, 0, false, false, false);
    }

    private void Begin()
    {
        _begun = true;
        _startedInFrame = Clock.Frame;
        Prepare();
        Apply(Shape(_progress));
    }

    private void GoOn(bool backward)
    {
        if (!_begun)
        {
            Begin();
        }

        (_backward, _ended, _startedInFrame) = (backward, false, Clock.Frame);
        Enabled = true;
    }

    private float Shape(double progress)
    {
        var part = Easing.At((float)progress);
        return Curve?.At(part) ?? part;
    }
}
