using Pimm.Engine.Ui;

namespace Pimm.Engine;

/// <summary>
/// Plays named states of its template: keyed values of objects, and cues that call operations. The first state plays
/// whenever the component is switched on, unless it waits to be told. An unknown state does nothing.
/// </summary>
public sealed class Motion : Component
{
    private MotionState? _state;
    private double _time;
    private int _nextCue;
    private bool _asked;
    private long _begunInFrame;

    public List<MotionState> States { get; set; } = [];

    /// <summary>Nothing plays before <see cref="Play"/>.</summary>
    public bool Waits { get; set; }

    /// <summary>Follows game time or real time. Left out, the interface runs in real time, everything else in game time.</summary>
    public bool? GameTime { get; set; }

    public float Speed { get; set; } = 1;

    /// <summary>The state that plays, or that has come to its end and still shows its last values.</summary>
    public string Current => _state?.Name ?? "";

    public bool IsPlaying { get; private set; }

    /// <summary>Plays a state from its start, and puts its first values at once.</summary>
    public void Play(string state)
    {
        if (Find(state) is { } found)
        {
            _asked = true;
            Enabled = true;
            Begin(found, 0);
            Show();
        }
    }

    /// <summary>Stays as it is now.</summary>
    public void Stop() => IsPlaying = false;

    protected internal override void SwitchedOn()
    {
        if (!_asked && !Waits && States.Count > 0)
        {
            Begin(States[0], 0);
            Show();
        }

        _asked = false;
    }

    internal override void Animate()
    {
        if (!IsPlaying || _state is null)
        {
            return;
        }

        if (_begunInFrame != Clock.Frame)
        {
            var inGameTime = GameTime ?? Object.GetAbove<UIRoot>() is null;
            _time += (inGameTime ? Clock.FrameTime : Clock.RealFrameTime) * Speed;
        }

        GoOn();
    }

    private MotionState? Find(string name) => States.Find(state => state.Name == name);

    private void Begin(MotionState state, double time)
    {
        (_state, _time, _nextCue, IsPlaying, _begunInFrame) = (state, time, 0, true, Clock.Frame);
        state.Bind(Object);
    }

    private void GoOn()
    {
        // Each round uses up the length of a state. One without length stays, or this would never end.
        while (_state is { } state)
        {
            Show();
            if (!CallCues(state) || _time < state.Length - Scheduler.Rounding)
            {
                return;
            }

            var left = Math.Max(_time - state.Length, 0);
            if (state.Length <= 0)
            {
                IsPlaying = false;
                return;
            }

            if (state.Loop)
            {
                (_time, _nextCue) = (left, 0);
            }
            else if (Find(state.Next) is { } next)
            {
                Begin(next, left);
            }
            else
            {
                IsPlaying = false;
                return;
            }
        }
    }

    private void Show() => _state?.Show((float)Math.Min(_time, _state.Length));

    /// <summary>False when a cue has begun another state, or ended this one.</summary>
    private bool CallCues(MotionState state)
    {
        while (_nextCue < state.Cues.Count && state.Cues[_nextCue].At <= _time + Scheduler.Rounding)
        {
            var place = ++_nextCue;
            state.Cues[place - 1].Call.Tell(this);
            if (_state != state || _nextCue != place || !IsPlaying || !this.Exists())
            {
                return false;
            }
        }

        return true;
    }
}
