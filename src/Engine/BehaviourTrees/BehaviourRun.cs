namespace Pimm.Engine;

/// <summary>An agent's place in a tree.</summary>
internal sealed class BehaviourRun(BehaviourAgent agent, BehaviourTree tree)
{
    private readonly Memory[] _memories = new Memory[Math.Max(tree.Size, 1)];
    private BehaviourNode? _busy;
    private bool _ticks;

    public BehaviourAgent Agent { get; } = agent;

    /// <summary>True when the agent has gone or begins anew: the tick then ends without another call.</summary>
    public bool IsInterrupted { get; private set; }

    public string Activity => _busy?.ToString() ?? "";

    /// <summary>What a node remembers from tick to tick.</summary>
    public ref Memory this[BehaviourNode node] => ref _memories[node.Number];

    public BehaviourStatus Tick()
    {
        if (_ticks)
        {
            Log.Error($"{Agent} ticks itself");
            return BehaviourStatus.Running;
        }

        (_ticks, _busy) = (true, null);
        var status = tree.Root.Run(this);
        _ticks = false;
        if (IsInterrupted)
        {
            IsInterrupted = false;
            Array.Clear(_memories);
            return BehaviourStatus.Running;
        }

        return status;
    }

    public void Interrupt()
    {
        IsInterrupted = _ticks;
        if (!_ticks)
        {
            Array.Clear(_memories);
        }
    }

    /// <summary>Calls a member. One that fails with an exception gives <paramref name="failure"/>.</summary>
    public T Call<T>(BehaviourCall<T> member, BehaviourNode node, T failure)
    {
        try
        {
            return member.Invoke(Agent);
        }
        catch (Exception exception)
        {
            Log.Error($"{node} of {Agent} failed", exception);
            return failure;
        }
        finally
        {
            IsInterrupted |= !Agent.Exists();
        }
    }

    /// <summary>Notes which node keeps the agent busy: the innermost one comes first.</summary>
    public void NoteBusy(BehaviourNode node) => _busy ??= node;

    /// <summary>A node and all below it forget where they were.</summary>
    public void Forget(BehaviourNode node) => Array.Clear(_memories, node.Number, node.End - node.Number);

    public struct Memory
    {
        public bool IsRunning;
        public int Place;
        public float Seconds;
    }
}
