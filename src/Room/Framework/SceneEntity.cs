using Pimm.Shared.Protocol;
using static Pimm.Room.Framework.EntityPropDef;

namespace Pimm.Room.Framework;

/// <summary>What lies or moves about in a battle: items, mines, clouds, summoned things. Made from a <see cref="SceneEntityCtx"/>.</summary>
public sealed class SceneEntity : Entity
{
    public override bool createEntity(object? ctx)
    {
        setProperty(PROP_ENTITY_TYPE, (int)EntityType.enEntityType_SceneEntity);
        if (ctx is not SceneEntityCtx scene)
        {
            return false;
        }

        setObjectProperty(PROP_ENTITY_HANDLE, getHandle());
        setProperty(PROP_ENTITY_BASEID, scene.iBaseID);
        setObjectProperty(PROP_ENTITY_MASTER, scene.iMaster);
        createSubSystem(ctx);
        completeSubSystem();
        return true;
    }
}
