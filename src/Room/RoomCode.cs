using Pimm.Room.Buffs;
using Pimm.Room.Framework;
using Pimm.Room.Skills;
using Pimm.Shared.Protocol;
using static Pimm.Room.Framework.ComponentConstDef;
using static Pimm.Room.Framework.EntityPropDef;

namespace Pimm.Room;

/// <summary>All that a battle room consists of. The framework below it hears of its services and entities here.</summary>
public static class RoomCode
{
    /// <summary>All services in the order in which they start. The effects must be there before buffs and skills read their tables.</summary>
    private static readonly (string Name, Func<SceneObject, ComponentBase> Add)[] Services =
    [
        (COMPNAME_MiscFactory, root => root.Ensure<MiscFactory>()),
        (COMPNAME_GameFactory, root => root.Ensure<GameFactory>()),
        (COMPNAME_EntityFactory, root => root.Ensure<EntityFactory>()),
        (COMPNAME_EffectFactory, root => root.Ensure<EffectFactory>()),
        (COMPNAME_BuffFactory, root => root.Ensure<BuffFactory>()),
        (COMPNAME_SkillFactory, root => root.Ensure<SkillFactory>()),
        (COMPNAME_MessageLayer, root => root.Ensure<MessageLayer>()),
        (COMPNAME_GlobalCfg, root => root.Ensure<GlobalCfg>()),
    ];

    /// <summary>Comes before the first room: lets templates name the room's components, and the room find its services.</summary>
    public static void NameComponents()
    {
        ComponentTypes.Add(typeof(RoomCode).Assembly);
        ComponentManagerImp.Services = Services;
        ComponentManagerImp.MakeEntity = MakeEntity;
    }

    private static Entity? MakeEntity(string kind, SceneObject root)
    {
        switch (kind)
        {
            case CLASSNAME_Actor:
                var player = Make<Actor>(kind, root);
                player.setProperty(PROP_ENTITY_TYPE, (int)EntityType.enEntityType_Tank);
                AddSubsystem<SkillSystem>(player);
                AddSubsystem<CalcSystem>(player);
                AddSubsystem<BuffSystem>(player);
                AddSubsystem<MiscSystem>(player);
                return player;

            case CLASSNAME_Npc:
                var npc = Make<Actor>(kind, root);
                npc.setProperty(PROP_ENTITY_TYPE, (int)EntityType.enEntityType_Npc);
                AddSubsystem<SkillSystem>(npc);
                AddSubsystem<CalcSystem>(npc);
                AddSubsystem<BuffSystem>(npc);
                return npc;

            case CLASSNAME_Bullet:
                return Make<Bullet>(kind, root);

            case CLASSNAME_SceneEntity:
                var thing = Make<SceneEntity>(kind, root);
                AddSubsystem<SkillSystem>(thing);
                AddSubsystem<BuffSystem>(thing);
                return thing;

            default:
                return null;
        }
    }

    private static T Make<T>(string name, SceneObject root)
        where T : Entity, new() => new SceneObject(name, root).Add<T>();

    private static void AddSubsystem<T>(Entity entity)
        where T : IEntitySubsystem, new() => entity.inject(typeof(T).Name, entity.Object.Add<T>());
}
