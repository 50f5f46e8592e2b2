using static Pimm.Room.Framework.EntityPropDef;

namespace Pimm.Room.Framework;

/// <summary>A bullet. The room gives it all it needs.</summary>
public sealed class Bullet : Entity
{
    public override bool createEntity(object? ctx)
    {
        setObjectProperty(PROP_ENTITY_HANDLE, getHandle());
        return true;
    }
}
