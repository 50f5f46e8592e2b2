using Pimm.Core.Net;
using static Pimm.Room.Framework.EntityPropDef;

namespace Pimm.Room.Framework;

/// <summary>What all entities of a battle share: a handle, subsystems, and the players they have beaten.</summary>
public abstract class Entity : IEntity
{
    private readonly List<IEntitySubsystem> m_subsystemMap = [];
    private readonly Dictionary<int, IEntitySubsystem> m_subsystemMsgMap = [];
    private HEntity m_hHandle;
    private readonly HashSet<string> m_setKillUUID = [];

    protected Entity() => m_hHandle = new HEntity(this);

    public override bool inject(string strClassName, IObject pObject)
    {
        if (pObject is not IEntitySubsystem subsystem)
        {
            Log.Error("pSubsystem is null.");
            return true;
        }

        m_subsystemMap.Add(subsystem);
        foreach (var message in subsystem.getSupportMessage())
        {
            m_subsystemMsgMap.Add(message, subsystem);
        }

        return true;
    }

    public override IEntitySubsystem? querySubsystem(uint id)
    {
        foreach (var subsystem in m_subsystemMap)
        {
            if (subsystem.getSubsystemID() == id)
            {
                return subsystem;
            }
        }

        return null;
    }

    public override IReadOnlyList<uint> getSubsystemList() => [.. m_subsystemMap.Select(subsystem => subsystem.getSubsystemID())];

    public override HEntity getHandle() => m_hHandle;

    public override void onMessage(in OrvMessage msg)
    {
        if (m_subsystemMsgMap.TryGetValue(msg.dwMsgID, out var subsystem))
        {
            subsystem.onMessage(msg);
        }
    }

    public override void addKillUUID(string uuid) => m_setKillUUID.Add(uuid);

    public override void removeKillUUID(string uuid) => m_setKillUUID.Remove(uuid);

    public override bool checkIsRevenge(string uuid) => m_setKillUUID.Contains(uuid);

    public override void changeProperty(int iKey, int iChgValue)
    {
        switch (TypeOf(iKey))
        {
            case PropType.Int:
                setProperty(iKey, iChgValue + getProperty(iKey, 0));
                break;
            case PropType.Float:
                setProperty(iKey, iChgValue + getProperty(iKey, 0f));
                break;
        }
    }

    public override void copyInheritProperty(IEntity from)
    {
        for (var id = PROP_ENTITY_JOINTIME; id <= PROP_ENTITY_KILLCOUNT; id++)
        {
            setProperty(id, from.getProperty(id, 0));
        }
    }

    public override void removeSubSystem(uint id) => m_subsystemMap.RemoveAll(subsystem => subsystem.getSubsystemID() == id);

    /// <summary>Begins a new life: whoever holds the old handle finds nobody, and nothing is left of what the entity was.</summary>
    protected void StartOver()
    {
        m_hHandle.Clear();
        m_hHandle = new HEntity(this);
        m_setKillUUID.Clear();
        m_side = UnknownSide;
        getPropertySet().Clear();
        SetBody(null);
        ForgetListeners();
    }

    internal static IPropDefine? EntityProperties =>
        Global.getComponent<IComponent>(ComponentConstDef.COMPNAME_EffectFactory)?.getPropDefine(ComponentConstDef.TABLENAME_EntityProperty);

    /// <summary>Lets the subsystems take what they need from the creation record. The first that can't ends it.</summary>
    protected bool createSubSystem(object? ctx) => m_subsystemMap.TrueForAll(subsystem => subsystem.create(this, ctx));

    protected bool completeSubSystem() => m_subsystemMap.TrueForAll(subsystem => subsystem.createComplete());
}
