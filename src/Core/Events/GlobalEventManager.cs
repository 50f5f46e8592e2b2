namespace Pimm.Core.Events;

/// <summary>Receives an event of the bus: the id that was fired and what came with it.</summary>
public delegate void EventNotify(int iEventID, object? args);

/// <summary>
/// The event bus, where parts of the game meet that must not know each other. Firing calls every subscriber at once,
/// in the order of their subscriptions.
/// </summary>
public sealed class GlobalEventManager : ZqSingleton<GlobalEventManager>
{
    private readonly EventElement[] mEventServerArray = new EventElement[297];

    /// <summary>Adds a callback behind all others. One that is already there moves to the end.</summary>
    public GlobalEventManager SubscribeEvent(int iEventID, EventNotify? fun)
    {
        mEventServerArray[iEventID].Add(fun);
        return this;
    }

    public GlobalEventManager SubscribeEvent(GlobalEventDef eventID, EventNotify? fun) => SubscribeEvent((int)eventID, fun);

    public GlobalEventManager SubscribeEvent(EntityEventDef eventID, EventNotify? fun) => SubscribeEvent((int)eventID, fun);

    public GlobalEventManager UnSubscribeEvent(int iEventID, EventNotify? fun)
    {
        mEventServerArray[iEventID].Remove(fun);
        return this;
    }

    public GlobalEventManager UnSubscribeEvent(GlobalEventDef eventID, EventNotify? fun) => UnSubscribeEvent((int)eventID, fun);

    public GlobalEventManager UnSubscribeEvent(EntityEventDef eventID, EventNotify? fun) => UnSubscribeEvent((int)eventID, fun);

    /// <summary>Fires an event. A subscriber that fails ends the firing, and the caller gets its error.</summary>
    public void SetEvent(int iEventID, object? args = null) => mEventServerArray[iEventID].SetEvent(iEventID, args);

    public void SetEvent(GlobalEventDef eventID, object? args = null) => SetEvent((int)eventID, args);

    public void SetEvent(EntityEventDef eventID, object? args = null) => SetEvent((int)eventID, args);

    protected override void Destroyed()
    {
        foreach (ref var element in mEventServerArray.AsSpan())
        {
            element.Release();
        }
    }

    /// <summary>The subscribers of one event. Their list is replaced as a whole, so a firing works on the one it found.</summary>
    private struct EventElement
    {
        private EventNotify? mEvent;

        public void Add(EventNotify? fun) => mEvent = mEvent - fun + fun;

        public void Remove(EventNotify? fun) => mEvent -= fun;

        public readonly void SetEvent(int iEventID, object? args) => mEvent?.Invoke(iEventID, args);

        public void Release() => mEvent = null;
    }
}
