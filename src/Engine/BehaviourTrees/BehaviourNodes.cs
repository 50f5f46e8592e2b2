namespace Pimm.Engine;

/// <summary>
/// One child after the other, as long as they end as they should: in a sequence with success, in a selector with failure.
/// Goes on with the one that was running.
/// </summary>
internal sealed class RowNode(BehaviourStatus goesOnAfter) : BehaviourNode
{
    protected override BehaviourStatus Tick(BehaviourRun run)
    {
        for (ref var place = ref run[this].Place; place < Children.Length; place++)
        {
            var status = Children[place].Run(run);
            if (status != goesOnAfter)
            {
                return status;
            }
        }

        return goesOnAfter;
    }
}

/// <summary>All children in every tick. Ends with the first failure, or when all have succeeded.</summary>
internal sealed class ParallelNode : BehaviourNode
{
    protected override BehaviourStatus Tick(BehaviourRun run)
    {
        // One bit for each child that has succeeded.
        ref var done = ref run[this].Place;
        for (var i = 0; i < Children.Length; i++)
        {
            if ((done & (1 << i)) != 0)
            {
                continue;
            }

            var status = Children[i].Run(run);
            if (status == BehaviourStatus.Failure || run.IsInterrupted)
            {
                return status;
            }

            done |= status == BehaviourStatus.Success ? 1 << i : 0;
        }

        return done == (1 << Children.Length) - 1 ? BehaviourStatus.Success : BehaviourStatus.Running;
    }
}

/// <summary>Turns success into failure and failure into success.</summary>
internal sealed class NotNode : BehaviourNode
{
    protected override BehaviourStatus Tick(BehaviourRun run) => Children[0].Run(run) switch
    {
        BehaviourStatus.Success => BehaviourStatus.Failure,
        BehaviourStatus.Failure => BehaviourStatus.Success,
        var running => running,
    };
}

/// <summary>Begins its child again and again, at most once a tick, whatever it answers.</summary>
internal sealed class RepeatNode : BehaviourNode
{
    /// <summary>0 for ever.</summary>
    public int Times { get; init; }

    protected override BehaviourStatus Tick(BehaviourRun run)
    {
        ref var rounds = ref run[this].Place;
        if (Children[0].Run(run) != BehaviourStatus.Running)
        {
            rounds++;
        }

        return Times > 0 && rounds >= Times ? BehaviourStatus.Success : BehaviourStatus.Running;
    }
}

/// <summary>Lets game time pass.</summary>
internal sealed class WaitNode : BehaviourNode
{
    public required BehaviourCall<float> Seconds { get; init; }

    protected override BehaviourStatus Tick(BehaviourRun run)
    {
        ref var memory = ref run[this];
        if (memory.Place == 0)
        {
            memory.Place = 1;
            memory.Seconds = run.Call(Seconds, this, 0);
        }
        else
        {
            memory.Seconds -= run.Agent.TickSeconds;
        }

        return memory.Seconds > (float)Scheduler.Rounding ? BehaviourStatus.Running : BehaviourStatus.Success;
    }
}

/// <summary>Draws one of its children by their weights and stays with it until it ends.</summary>
internal sealed class ChooseNode : BehaviourNode
{
    private float? _weights;

    protected override BehaviourStatus Tick(BehaviourRun run)
    {
        ref var memory = ref run[this];
        if (memory.Place == 0)
        {
            var rest = Chance.Range(0, _weights ??= Children.Sum(static child => child.Weight));
            while (memory.Place < Children.Length - 1 && rest >= Children[memory.Place].Weight)
            {
                rest -= Children[memory.Place++].Weight;
            }

            memory.Place++;
        }

        return Children[memory.Place - 1].Run(run);
    }
}

/// <summary>Only asks: its condition is the one that every node can have.</summary>
internal sealed class CheckNode : BehaviourNode
{
    protected override BehaviourStatus Tick(BehaviourRun run) => BehaviourStatus.Success;
}

/// <summary>Calls a member of the agent.</summary>
internal sealed class DoNode : BehaviourNode
{
    public required BehaviourCall<BehaviourStatus> Member { get; init; }

    protected override BehaviourStatus Tick(BehaviourRun run) => run.Call(Member, this, BehaviourStatus.Failure);
}
