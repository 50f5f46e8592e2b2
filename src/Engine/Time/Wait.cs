namespace Pimm.Engine;

/// <summary>What a routine waits for. It is asked once a frame, from the next frame on.</summary>
public abstract class Wait
{
    /// <summary>Waits for the next frame.</summary>
    public static Wait Frame { get; } = new NextFrame();

    /// <summary>Waits until the picture of this frame has been drawn.</summary>
    public static Wait Drawn { get; } = new NextFrame();

    public abstract bool IsOver { get; }

    /// <summary>Waits for game time to pass; 0 still means the next frame.</summary>
    public static Wait Seconds(float seconds) => new Until(() => Clock.Now, seconds);

    public static Wait RealSeconds(float seconds) => new Until(() => Clock.RealNow, seconds);

    public static Wait For(Func<bool> condition) => new Condition(condition);

    public static Wait For(Task task) => new Condition(() => task.IsCompleted);

    private sealed class NextFrame : Wait
    {
        public override bool IsOver => true;
    }

    private sealed class Until(Func<double> clock, float seconds) : Wait
    {
        private readonly double _end = clock() + seconds - Scheduler.Rounding;

        public override bool IsOver => clock() >= _end;
    }

    private sealed class Condition(Func<bool> condition) : Wait
    {
        public override bool IsOver => condition();
    }
}

/// <summary>A routine that a component runs. Other routines can wait for it.</summary>
public sealed class Routine : Wait
{
    private readonly IEnumerator<Wait> _steps;
    private Wait _waitsFor = Frame;
    private long _frame = -1;
    private bool _running;
    private bool _over;

    internal Routine(Component owner, IEnumerator<Wait> steps)
    {
        Owner = owner;
        _steps = steps;
    }

    /// <summary>True when the routine has come to its end, or was stopped.</summary>
    public override bool IsOver => _over;

    internal Component Owner { get; }

    internal bool WaitsForDrawing => _waitsFor == Drawn;

    public void Stop()
    {
        if (!_over)
        {
            _over = true;
            if (!_running)
            {
                Close();
            }
        }
    }

    internal void GoOn()
    {
        // One that began in this frame waits for the next one, unless it waits for the picture.
        if (_over || (_frame == Clock.Frame && !WaitsForDrawing) || !_waitsFor.IsOver)
        {
            return;
        }

        (_running, _frame) = (true, Clock.Frame);
        try
        {
            if (_steps.MoveNext())
            {
                _waitsFor = _steps.Current ?? Frame;
            }
            else
            {
                _over = true;
            }
        }
        catch (Exception exception)
        {
            _over = true;
            Log.Error($"A routine of {Owner} failed", exception);
        }

        _running = false;
        if (_over)
        {
            Close();
        }
    }

    /// <summary>Runs what the routine wants to have done in any case.</summary>
    private void Close()
    {
        try
        {
            _steps.Dispose();
        }
        catch (Exception exception)
        {
            Log.Error($"The end of a routine of {Owner} failed", exception);
        }
    }
}
