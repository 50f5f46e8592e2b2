using Pimm.Core.Events;
using Pimm.Core.Net;
using Pimm.Shared.Protocol;
using static Pimm.Room.Framework.EntityPropDef;

namespace Pimm.Room.Framework;

/// <summary>Whatever lives in a battle: tanks, NPCs, buildings, bullets and things that lie about.</summary>
public abstract class IEntity : IObject
{
    /// <summary><see cref="m_side"/> before the room has asked.</summary>
    public const int UnknownSide = 3;

    private const int FirstEvent = (int)EntityEventDef.EVENT_ENTITY_BEGIN;

    private Listeners<EventNotify>?[]? m_listeners;
    private SceneObject? m_body;

    /// <summary>The side as the room has last found it out, from the entity or its top owner.</summary>
    public int m_side = UnknownSide;

    /// <summary>The body by which queries find the entity; its place is the entity's place.</summary>
    public SceneObject? Body() => m_body;

    /// <summary>Everybody asks for the body all the time, so it isn't looked for among the properties.</summary>
    public void SetBody(SceneObject? body)
    {
        m_body = body;
        setObjectProperty(PROP_ENTITY_RIGIDBODY, body);
    }

    public bool HasBody() => Body().Exists();

    /// <summary>Where the body stands; the origin without one.</summary>
    public Vector3 BodyPosition() => Body()?.Position ?? Vector3.Zero;

    /// <summary>The middle of the body's collider, at which others aim.</summary>
    public Vector3 Centre() => BodyPosition() + Global.g_GetCenterPos(Body());

    public virtual IEntitySubsystem? querySubsystem(uint id) => null;

    public virtual IReadOnlyList<uint> getSubsystemList() => [];

    /// <summary>Fills a new entity from the record that its kind asks for.</summary>
    public virtual bool createEntity(object? ctx) => true;

    /// <summary>The entity's one handle: others are never equal to it.</summary>
    public abstract HEntity getHandle();

    public virtual void onMessage(in OrvMessage msg)
    {
    }

    /// <summary>Whether anybody hears what is sent to this entity. Ask first where messages are made again and again.</summary>
    public virtual bool HasClient => false;

    /// <summary>To the player whose tank this is. Nobody hears anything of other entities.</summary>
    public virtual void sendMessage(SCMessage msg)
    {
    }

    /// <summary>A binary record to the player whose tank this is: its command, then the record.</summary>
    public virtual void sendCustomMessae(byte[] pBuff, int iLen)
    {
    }

    /// <summary>Remembers a player whom this one has beaten and who may take revenge.</summary>
    public virtual void addKillUUID(string uuid)
    {
    }

    public virtual bool checkIsRevenge(string uuid) => true;

    public virtual void removeKillUUID(string uuid)
    {
    }

    /// <summary>Adds to an int or float property, whichever it is.</summary>
    public virtual void changeProperty(int iKey, int iChgValue)
    {
    }

    public virtual void addExp(int iExp)
    {
    }

    /// <summary>Adds values to properties by their names in tables.</summary>
    public virtual void addRuneProperty(IReadOnlyDictionary<string, float> runes)
    {
    }

    public virtual void triggerEntityReleaseEvent()
    {
    }

    /// <param name="nDamageType">How clients show a loss of HP; 0 for other changes.</param>
    public virtual void setPropertyEx(int key, int nValue, int nDamageType)
    {
    }

    /// <summary>Takes over what a tank keeps when its player comes back in another one: kills, deaths, times.</summary>
    public virtual void copyInheritProperty(IEntity from)
    {
    }

    public virtual void removeSubSystem(uint id)
    {
    }

    /// <summary>
    /// Listens to events about this entity only. Whoever wants those of all entities subscribes to
    /// <see cref="GlobalEventManager"/> and is called before these.
    /// </summary>
    /// <param name="listener">The component with which the callback ends; null for one that stays.</param>
    public void SubscribeEvent(EntityEventDef eventID, EventNotify fun, object? listener = null)
    {
        m_listeners ??= new Listeners<EventNotify>?[EntityEventDef.EVENT_GLOBAL_END - EntityEventDef.EVENT_ENTITY_BEGIN];
        (m_listeners[(int)eventID - FirstEvent] ??= new Listeners<EventNotify>()).Add(fun, listener);
    }

    public void UnSubscribeEvent(EntityEventDef eventID, EventNotify fun) => m_listeners?[(int)eventID - FirstEvent]?.Remove(fun);

    protected void ForgetListeners() => m_listeners = null;

    /// <summary>
    /// Fires an event about this entity: all listeners run before it returns. They may change the record, but not keep it:
    /// the firer can use it again.
    /// </summary>
    public void SetEvent(EntityEventDef eventID, EventArgs_Base args)
    {
        args.hEntity = getHandle();
        GlobalEventManager.GetInstance().SetEvent(eventID, args);
        if (m_listeners?[(int)eventID - FirstEvent] is { } listeners)
        {
            foreach (var listener in listeners)
            {
                listener((int)eventID, args);
            }
        }
    }

    /// <summary>Fires an event that says no more than whom it is about.</summary>
    public void SetEvent<T>(EntityEventDef eventID)
        where T : EventArgs_Base, new()
    {
        var args = Spare<T>.Take();
        SetEvent(eventID, args);
        Spare<T>.Return(args);
    }
}
