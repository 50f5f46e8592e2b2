using static Pimm.Room.Framework.EntityPropDef;

namespace Pimm.Room.Framework;

/// <summary>Makes the entities of a battle, and finds those of players.</summary>
public interface IEntityFactory : IComponent
{
    /// <summary>A player's tank, ready to fight.</summary>
    IEntity? createActor(ActorCreateCtx ctx);

    /// <summary>An entity that its createEntity still has to fill: "Actor", "Npc", "Bullet" or "SceneEntity", null for others.</summary>
    IEntity? createObject(string strClassName);

    void addUserUUIDIndex(HEntity hEntity);

    void removeUserUUIDIndex(HEntity hEntity);

    /// <summary>The entity that a player got last.</summary>
    HEntity? getHandleFromUUID(string strUserUUID);
}

/// <inheritdoc cref="IEntityFactory"/>
public sealed class EntityFactory : ComponentBase, IEntityFactory
{
    private readonly Dictionary<string, HEntity> m_useruuid2Handle = [];

    public IEntity? createActor(ActorCreateCtx ctx) =>
        createObject(ComponentConstDef.CLASSNAME_Actor) is { } actor && actor.createEntity(ctx) ? actor : null;

    public IEntity? createObject(string strClassName) => Global.getCompomentObjectManager().createObject(strClassName);

    public void addUserUUIDIndex(HEntity hEntity) => m_useruuid2Handle[UserOf(hEntity)] = hEntity;

    public void removeUserUUIDIndex(HEntity hEntity)
    {
        if (m_useruuid2Handle.GetValueOrDefault(UserOf(hEntity)) == hEntity)
        {
            m_useruuid2Handle.Remove(UserOf(hEntity));
        }
    }

    public HEntity? getHandleFromUUID(string strUserUUID) => m_useruuid2Handle.GetValueOrDefault(strUserUUID);

    private static string UserOf(HEntity hEntity) => hEntity.getHandle()?.getProperty(PROP_ENTITY_USERUUID, "") ?? "";
}
