using Pimm.Core.Bundles;
using Pimm.Shared.Tables;
using static Pimm.Room.Framework.ComponentConstDef;

namespace Pimm.Room.Framework;

/// <summary>Knows the services by name, makes entities with their subsystems, and opens tables.</summary>
public sealed class ComponentManagerImp
{
    /// <summary>All services in the order in which they start. The room tells them, so that the framework knows none of them.</summary>
    [field: OutlivesGame]
    internal static IReadOnlyList<(string Name, Func<SceneObject, ComponentBase> Add)> Services
    {
        get => field ?? throw new InvalidOperationException("RoomCode.NameComponents has to come before the first room");
        set;
    }

    /// <summary>Makes an entity with its subsystems below a root; null for an unknown kind.</summary>
    [field: OutlivesGame]
    internal static Func<string, SceneObject, Entity?> MakeEntity { get; set; } = (_, _) => null;

    private readonly Dictionary<string, IComponent> m_componentMap = [];
    private readonly Dictionary<string, ITable?> m_tableMap = [];
    private readonly Stack<IEntity> m_bullets = [];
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

        return strClassName == CLASSNAME_Bullet && m_bullets.TryPop(out var bullet) ? bullet : MakeEntity(strClassName, root);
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
    internal void Keep(IEntity bullet) => m_bullets.Push(bullet);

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
}
