using static Pimm.Room.Framework.EntityPropDef;

namespace Pimm.Room.Framework;

/// <summary>A bullet. The room gives it all it needs, and takes it back when its flight is over: the next shot uses it again.</summary>
public sealed class Bullet : Entity
{
    // Out of everybody's way.
    private static readonly Vector3 Store = new(-1000, 0, -1000);

    public override bool createEntity(object? ctx)
    {
        setObjectProperty(PROP_ENTITY_HANDLE, getHandle());
        return true;
    }

    /// <summary>Ends the bullet. Its handle leads to nobody from now on; body and collider stay for the next one.</summary>
    public override void Release()
    {
        if (Object.Position == Store)
        {
            return;
        }

        StartOver();
        Object.JumpTo(Store);
        Global.getCompomentObjectManager().Keep(this);
    }
}
