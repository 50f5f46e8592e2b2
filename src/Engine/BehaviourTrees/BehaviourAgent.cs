namespace Pimm.Engine;

/// <summary>What a tree, or a member that a tree calls, answers.</summary>
public enum BehaviourStatus
{
    None = 0,
    Success = 1,
    Failure = 2,
    Running = 3,
}

/// <summary>
/// Somebody whom a behaviour tree directs. The tree calls members of the derived class by name; the owner decides when
/// it does, nothing ticks by itself. Agents share the trees and each keep their own place in them.
/// </summary>
public abstract class BehaviourAgent : Component
{
    private BehaviourRun? _run;

    /// <summary>A paused agent stays where it is in its tree.</summary>
    public bool IsPaused { get; set; }

    /// <summary>What the agent is doing: the node that keeps it busy, for the gallery.</summary>
    public string Activity => _run?.Activity ?? "";

    /// <summary>Game time from one tick to the next; what waits in a tree count by.</summary>
    protected internal virtual float TickSeconds => Clock.FrameTime;

    /// <summary>Makes a tree current, to begin with the next tick. False, and no change, if there is no such tree.</summary>
    public bool UseTree(string name)
    {
        if (Assets.Get<BehaviourTree>(name) is not { } tree)
        {
            return false;
        }

        if (!tree.Fits(this))
        {
            Log.Error($"The behaviour {name} is not made for {GetType().Name}");
            return false;
        }

        _run?.Interrupt();
        _run = new BehaviourRun(this, tree);
        return true;
    }

    /// <summary>Goes on with the tree. An agent without one does nothing.</summary>
    public BehaviourStatus Tick() => _run is null ? BehaviourStatus.None : IsPaused ? BehaviourStatus.Running : _run.Tick();

    /// <summary>Begins the tree anew with the next tick. Members that a tree calls may do this too.</summary>
    public void StartOver() => _run?.Interrupt();
}
