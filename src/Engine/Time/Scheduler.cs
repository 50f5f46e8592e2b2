namespace Pimm.Engine;

/// <summary>Delayed calls and routines of all components.</summary>
internal static class Scheduler
{
    /// <summary>Times are sums of thirtieths: without this a call after a second could come a frame late.</summary>
    public const double Rounding = 1e-4;

    private static readonly Static<State> Current = new(() => new State());

    public static void Add(Component owner, Action operation, float delay, float period, bool realTime)
    {
        if (owner.IsGone)
        {
            return;
        }

        var now = realTime ? Clock.RealNow : Clock.Now;
        var call = new DelayedCall(owner, operation, period, realTime) { Due = now + Math.Max(delay, 0) - Rounding };
        (owner.Pending ??= new PendingWork()).Calls.Add(call);
        Current.Value.Queue(call);
    }

    public static Routine Run(Component owner, IEnumerator<Wait> steps)
    {
        var routine = new Routine(owner, steps);
        if (!owner.Exists() || !owner.Object.IsShown)
        {
            Log.Warning($"{owner} is hidden or gone and can't run a routine");
            routine.Stop();
            return routine;
        }

        // Known from the start: its first stretch may hide the object, which ends it.
        (owner.Pending ??= new PendingWork()).Routines.Add(routine);
        Current.Value.Routines.Add(routine);
        routine.GoOn();
        return routine;
    }

    public static void DestroyAfter(SceneObject item, float seconds) =>
        Current.Value.Ends.Enqueue(item, Clock.Now + seconds - Rounding);

    /// <summary>Makes the calls that are due, and later in the frame those that were scheduled since. What they schedule comes in the next frame.</summary>
    public static void MakeCalls()
    {
        var state = Current.Value;
        if (state.Frame != Clock.Frame)
        {
            state.Frame = Clock.Frame;
            foreach (var call in state.Later)
            {
                state.Queue(call);
            }

            state.Later.Clear();
        }

        state.IsMaking = true;
        state.Collect(state.Game, Clock.Now);
        state.Collect(state.Real, Clock.RealNow);
        var due = state.Due;
        due.Sort(static (a, b) => (a.Due, a.Number).CompareTo((b.Due, b.Number)));
        for (var i = 0; i < due.Count; i++)
        {
            due[i].Make();
        }

        foreach (var call in due)
        {
            if (!call.IsOver)
            {
                state.Queue(call);
            }
        }

        due.Clear();
        state.IsMaking = false;
        while (state.Ends.TryPeek(out var item, out var end) && end <= Clock.Now)
        {
            state.Ends.Dequeue();
            item.Destroy();
        }
    }

    public static void RunRoutines() => GoOn(afterDrawing: false);

    public static void RunAfterDrawing() => GoOn(afterDrawing: true);

    private static void GoOn(bool afterDrawing)
    {
        var routines = Current.Value.Routines;
        var count = routines.Count;
        for (var i = 0; i < count; i++)
        {
            if (routines[i].WaitsForDrawing == afterDrawing)
            {
                routines[i].GoOn();
            }
        }

        routines.RemoveAll(static routine =>
        {
            if (routine.IsOver)
            {
                routine.Owner.Pending?.Routines.Remove(routine);
            }

            return routine.IsOver;
        });
    }

    private sealed class State
    {
        public readonly PriorityQueue<DelayedCall, (double, long)> Game = new();
        public readonly PriorityQueue<DelayedCall, (double, long)> Real = new();
        public readonly PriorityQueue<SceneObject, double> Ends = new();
        public readonly List<DelayedCall> Due = [];
        public readonly List<DelayedCall> Later = [];
        public readonly List<Routine> Routines = [];
        public long Frame;
        public bool IsMaking;
        private long _number;

        public void Queue(DelayedCall call)
        {
            if (IsMaking)
            {
                Later.Add(call);
                return;
            }

            call.Number = ++_number;
            (call.RealTime ? Real : Game).Enqueue(call, (call.Due, call.Number));
        }

        public void Collect(PriorityQueue<DelayedCall, (double, long)> queue, double now)
        {
            while (queue.TryPeek(out var call, out _) && (call.IsOver || call.Due <= now))
            {
                queue.Dequeue();
                if (!call.IsOver)
                {
                    Due.Add(call);
                }
            }
        }
    }
}

internal sealed class DelayedCall(Component owner, Action operation, float period, bool realTime)
{
    private static readonly Action Nothing = () => { };

    private Component? _owner = owner;

    public Action Operation { get; private set; } = operation;

    public bool RealTime { get; } = realTime;

    public double Due { get; set; }

    public long Number { get; set; }

    public bool IsOver { get; private set; }

    /// <summary>It may lie in the queue for long, and must not keep anybody alive there.</summary>
    public void End() => (IsOver, _owner, Operation) = (true, null, Nothing);

    public void Make()
    {
        var now = RealTime ? Clock.RealNow : Clock.Now;
        while (!IsOver && Due <= now)
        {
            // Before the call: it may ask what is pending, or schedule itself again.
            if (period < 0)
            {
                IsOver = true;
                _owner?.Pending?.Calls.Remove(this);
            }

            try
            {
                Operation();
            }
            catch (Exception exception)
            {
                Log.Error($"A delayed call of {_owner} failed", exception);
            }

            if (period <= 0)
            {
                Due = now;
                return;
            }

            Due += period;
        }
    }
}

/// <summary>What a component has still to do.</summary>
internal sealed class PendingWork
{
    public List<DelayedCall> Calls { get; } = [];

    public List<Routine> Routines { get; } = [];

    public bool Has(Action operation) => Calls.Exists(call => call.Operation == operation);

    public void Cancel(Action operation)
    {
        foreach (var call in Calls.FindAll(call => call.Operation == operation))
        {
            call.End();
            Calls.Remove(call);
        }
    }

    public void CancelCalls()
    {
        Calls.ForEach(static call => call.End());
        Calls.Clear();
    }

    public void StopRoutines()
    {
        foreach (var routine in Routines.ToArray())
        {
            routine.Stop();
        }

        Routines.Clear();
    }

    public void End()
    {
        CancelCalls();
        StopRoutines();
    }
}
