using Pimm.Core.Bundles;
using Pimm.Room.Buffs;
using Pimm.Room.Skills;
using Pimm.Shared.Protocol;
using Pimm.Shared.Tables;
using static Pimm.Room.Framework.ComponentConstDef;
using static Pimm.Room.Framework.EntityPropDef;

namespace Pimm.Room.Framework;

/// <summary>Knows the services by name, makes entities with their subsystems, and opens tables.</summary>
public sealed class ComponentManagerImp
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

    private readonly Dictionary<string, IComponent> m_componentMap = [];
    private readonly Dictionary<string, ITable?> m_tableMap = [];
    private readonly Stack<Bullet> m_bullets = [];
    private GameTables? m_tablesOf;

    public IComponent? find(string strComponentName) => m_componentMap.GetValueOrDefault(strComponentName);

    /// <summary>Makes an entity with its subsystems; null for an unknown kind. It still has to be filled by its createEntity.</summary>
    /// <param name="strClassName">"Actor", "Npc", "Bullet" or "SceneEntity".</param>
    public IEntity? createObject(string strClassName)
    {
        var root = Global.g_PhysicRoot;
        if (!root.Exists())
        {
            return null;
        }

        switch (strClassName)
        {
            case CLASSNAME_Actor:
                var player = Make<Actor>(strClassName, root);
                player.setProperty(PROP_ENTITY_TYPE, (int)EntityType.enEntityType_Tank);
                AddSubsystem<SkillSystem>(player);
                AddSubsystem<CalcSystem>(player);
                AddSubsystem<BuffSystem>(player);
                AddSubsystem<MiscSystem>(player);
                return player;

            case CLASSNAME_Npc:
                var npc = Make<Actor>(strClassName, root);
                npc.setProperty(PROP_ENTITY_TYPE, (int)EntityType.enEntityType_Npc);
                AddSubsystem<SkillSystem>(npc);
                AddSubsystem<CalcSystem>(npc);
                AddSubsystem<BuffSystem>(npc);
                return npc;

            case CLASSNAME_Bullet:
                return m_bullets.TryPop(out var bullet) ? bullet : Make<Bullet>(strClassName, root);

            case CLASSNAME_SceneEntity:
                var thing = Make<SceneEntity>(strClassName, root);
                AddSubsystem<SkillSystem>(thing);
                AddSubsystem<BuffSystem>(thing);
                return thing;

            default:
                return null;
        }
    }

    /// <summary>A table by its name; null when the game has none of that name.</summary>
    public ITable? findTable(string strTableName)
    {
        // Other bundles may have been opened since the last battle.
        if (m_tablesOf != BundleTables.Now)
        {
            m_tablesOf = BundleTables.Now;
            m_tableMap.Clear();
        }

        if (!m_tableMap.TryGetValue(strTableName, out var table))
        {
            table = TableInfo.All.TryGetValue(strTableName == "GuideRobot" ? TABLENAME_GuideRobot : strTableName, out var info)
                ? new CTable(info, m_tablesOf)
                : null;
            m_tableMap.Add(strTableName, table);
        }

        return table;
    }

    /// <summary>Takes back a bullet for the next shot.</summary>
    internal void Keep(Bullet bullet) => m_bullets.Push(bullet);

    internal void Register(string name, IComponent component) => m_componentMap[name] = component;

    internal void initAllComponent(SceneObject root)
    {
        m_componentMap.Clear();
        m_bullets.Clear();
        foreach (var (name, add) in Services)
        {
            m_componentMap.Add(name, add(root));
        }

        find(COMPNAME_EffectFactory)!.setPropDefineMap(new Dictionary<string, IPropDefine>
        {
            [TABLENAME_EntityProperty] = new PropDefineImp(TABLENAME_EntityProperty),
        });

        foreach (var component in m_componentMap.Values)
        {
            component.initlize(component.getPropertySet());
        }
    }

    private static T Make<T>(string name, SceneObject root)
        where T : Entity, new() => new SceneObject(name, root).Add<T>();

    private static void AddSubsystem<T>(Entity entity)
        where T : IEntitySubsystem, new() => entity.inject(typeof(T).Name, entity.Object.Add<T>());
}
