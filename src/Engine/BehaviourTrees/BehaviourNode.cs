namespace Pimm.Engine;

/// <summary>A part of a behaviour tree. What it remembers between two ticks is in the agent's run.</summary>
internal abstract class BehaviourNode
{
    /// <summary>Place among all nodes of the tree; those below it follow directly, up to <see cref="End"/>.</summary>
    public int Number { get; set; }

    public int End { get; set; }

    public BehaviourNode[] Children { get; set; } = [];

    /// <summary>The node only begins if this holds.</summary>
    public BehaviourCall<bool>? If { get; set; }

    /// <summary>The node ends with a failure as soon as this no longer holds.</summary>
    public BehaviourCall<bool>? While { get; set; }

    /// <summary>How likely a choice takes this node, against its siblings.</summary>
    public float Weight { get; set; } = 1;

    /// <summary>As it is written, with file and line.</summary>
    public string Text { get; set; } = "";

    public BehaviourStatus Run(BehaviourRun run)
    {
        if ((!run[this].IsRunning && !Holds(If, run)) || !Holds(While, run))
        {
            return Finish(run, BehaviourStatus.Failure);
        }

        run[this].IsRunning = true;
        var status = Tick(run);
        if (status == BehaviourStatus.Running)
        {
            run.NoteBusy(this);
            return status;
        }

        return Finish(run, status);
    }

    public override string ToString() => Text;

    protected abstract BehaviourStatus Tick(BehaviourRun run);

    private bool Holds(BehaviourCall<bool>? condition, BehaviourRun run) => condition is null || run.Call(condition, this, false);

    private BehaviourStatus Finish(BehaviourRun run, BehaviourStatus status)
    {
        if (run.IsInterrupted)
        {
            // The agent has gone or begins anew: nobody may go on from here.
            return BehaviourStatus.Running;
        }

        run.Forget(this);
        return status;
    }
}
