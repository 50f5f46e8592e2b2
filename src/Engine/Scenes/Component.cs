using System.Runtime.CompilerServices;

namespace Pimm.Engine;

/// <summary>
/// Behaviour of a scene object. The hooks below are called by the engine; a component overrides those it needs.
/// </summary>
public abstract class Component : EngineObject
{
    private bool _enabled = true;

    /// <summary>The scene object that carries this component. Not known yet in constructors and field initialisers.</summary>
    public SceneObject Object { get; internal set; } = null!;

    /// <summary>The component's own switch. It still answers calls and events while it is off.</summary>
    public bool Enabled
    {
        get => _enabled;
        set
        {
            if (_enabled != value)
            {
                _enabled = value;
                World.SwitchedChanged(this);
            }
        }
    }

    internal ComponentInfo Info { get; set; } = null!;

    /// <summary>Counts up over all components: the order of creation.</summary>
    internal long Serial { get; set; }

    internal bool WasCreated { get; set; }

    internal bool HadFirstFrame { get; set; }

    /// <summary>True between the hooks <see cref="SwitchedOn"/> and <see cref="SwitchedOff"/>.</summary>
    internal bool IsOn { get; set; }

    internal bool SaidGoodbye { get; set; }

    internal SlotsOfHooks Slots;

    /// <summary>Its delayed calls and routines, made on first use.</summary>
    internal PendingWork? Pending { get; set; }

    /// <summary>Once, when the object is first shown: inside the call that adds, clones or shows it.</summary>
    protected internal virtual void Created()
    {
    }

    /// <summary>Whenever component and object together become active.</summary>
    protected internal virtual void SwitchedOn()
    {
    }

    /// <summary>Whenever component or object stop being active, also before <see cref="Destroyed"/>.</summary>
    protected internal virtual void SwitchedOff()
    {
    }

    /// <summary>Once, before the first frame or step. An opener's call comes earlier than this.</summary>
    protected internal virtual void FirstFrame()
    {
    }

    /// <summary>Thirty times a second while switched on.</summary>
    protected internal virtual void EachFrame()
    {
    }

    /// <summary>Once a physics step while switched on: 25 times a second, 50 at double speed, never pausing.</summary>
    protected internal virtual void EachStep()
    {
    }

    /// <summary>At the end of each frame, when everything has moved.</summary>
    protected internal virtual void FrameEnd()
    {
    }

    /// <summary>Once, even if the object was never shown and <see cref="Created"/> never ran.</summary>
    protected internal virtual void Destroyed()
    {
    }

    /// <summary>Between the frame's game code and its end: tweens, motion, skeletons and particles move here.</summary>
    internal virtual void Animate()
    {
    }

    /// <summary>Called on a copy when it has the public values of its original.</summary>
    internal virtual void ValuesCopied(Component original)
    {
    }

    /// <summary>Calls an operation later, but never inside this call: with 0 seconds it comes before the next picture.</summary>
    /// <param name="realTime">Counts on while game time stands still.</param>
    public void After(float seconds, Action operation, bool realTime = false) =>
        Scheduler.Add(this, operation, seconds, period: -1, realTime);

    /// <summary>Calls an operation again and again, first after <paramref name="first"/> seconds.</summary>
    public void Every(float first, float period, Action operation, bool realTime = false) =>
        Scheduler.Add(this, operation, first, Math.Max(period, 0), realTime);

    public void Cancel(Action operation) => Pending?.Cancel(operation);

    public void CancelAll() => Pending?.CancelCalls();

    public bool IsPending(Action operation) => Pending?.Has(operation) == true;

    /// <summary>Runs a routine: its first stretch inside this call, the rest over the next frames. Ends when the object is hidden.</summary>
    public Routine Run(IEnumerator<Wait> steps) => Scheduler.Run(this, steps);

    public void StopRoutines() => Pending?.StopRoutines();

    /// <summary>Takes the component off its object; the hooks for it run at the next clean-up.</summary>
    public void Destroy() => World.Destroy(this);

    /// <summary>Like <see cref="Destroy"/>, with the hooks inside the call.</summary>
    public void DestroyNow()
    {
        World.Destroy(this);
        World.CleanUp(this);
    }

    public override string ToString() => $"{GetType().Name} on {Object?.Path ?? "no object"}";

    [InlineArray(HookKinds.Count)]
    internal struct SlotsOfHooks
    {
        private int _first;
    }
}

/// <summary>Sets a component's place among the others in every frame and step: lower first, 0 by default.</summary>
[AttributeUsage(AttributeTargets.Class)]
public sealed class OrderAttribute(int order) : Attribute
{
    public int Order { get; } = order;
}
