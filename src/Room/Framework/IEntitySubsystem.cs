using Pimm.Core.Net;

namespace Pimm.Room.Framework;

/// <summary>A part of an entity with a duty of its own: skills, buffs, fight values, upgrades.</summary>
public abstract class IEntitySubsystem : IObject
{
    /// <summary>A number of <see cref="ComponentIdDef"/>.</summary>
    public abstract uint getSubsystemID();

    public abstract HEntity? getMasterHandle();

    /// <summary>Once, when the entity has its own properties.</summary>
    /// <param name="ctx">What the entity was made from.</param>
    public abstract bool create(IEntity pEntity, object? ctx);

    /// <summary>Once, when <see cref="create"/> has run for all subsystems of the entity.</summary>
    public abstract bool createComplete();

    /// <summary>The requests that the entity hands to this subsystem.</summary>
    public virtual IReadOnlyList<int> getSupportMessage() => [];

    public virtual void onMessage(in OrvMessage msg)
    {
    }

    public virtual void packSaveData(string strData)
    {
    }
}
