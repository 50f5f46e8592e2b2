using Pimm.Core.Events;

namespace Pimm.Game.Player;

/// <summary>
/// A part of an entity that keeps one kind of data. It reaches its siblings through <see cref="mMaster"/>, and only from
/// <see cref="CreateComplete"/> on.
/// </summary>
public abstract class EntitySubSystem : IListener
{
    bool IListener.IsListening => mMaster is not null;

    public Entity? mMaster { get; private set; }

    public virtual bool Create(Entity master, object? createCtx)
    {
        mMaster = master;
        return true;
    }

    /// <summary>What it takes to make the same subsystem again; null when that is nothing.</summary>
    public virtual void PackCreateCtx(out object? createCtx) => createCtx = null;

    /// <summary>Called once, when all siblings exist.</summary>
    public virtual void CreateComplete()
    {
    }

    /// <summary>Ends what <see cref="Create"/> began.</summary>
    public virtual void Release() => mMaster = null;
}
