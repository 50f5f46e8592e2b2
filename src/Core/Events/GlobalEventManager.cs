namespace Pimm.Core.Events;

/// <summary>Receives an event of the bus: the id that was fired and what came with it.</summary>
public delegate void EventNotify(int iEventID, object? args);

/// <summary>
/// The event bus, where parts of the game meet that must not know each other. Firing calls every subscriber at once,
/// in the order of their subscriptions.
/// </summary>
public sealed class GlobalEventManager : ZqSingleton<GlobalEventManager>
{
    private readonly Listeners<EventNotify>[] mEventServerArray = [.. Enumerable.Range(0, 297).Select(_ => new Listeners<EventNotify>())];

    private int _nextToTidy;

    /// <summary>
    /// Adds a callback behind all others. One that is already there moves to the end. Components and systems had better call
    /// their <see cref="Listening"/>, which ends with them.
    /// </summary>
    public GlobalEventManager SubscribeEvent(int iEventID, EventNotify? fun, object? listener = null)
    {
        var listeners = mEventServerArray[iEventID];
        if (fun is not null)
        {
            listeners.Add(fun, listener);
        }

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
    public void SetEvent(int iEventID, object? args = null)
    {
        foreach (var listener in mEventServerArray[iEventID])
        {
            listener(iEventID, args);
        }
    }

    /// <summary>Fires an event that reaches every subscriber, whatever the one before did.</summary>
    public void Announce(GlobalEventDef eventID, object? args = null)
    {
        foreach (var listener in mEventServerArray[(int)eventID])
        {
            try
            {
                listener((int)eventID, args);
            }
            catch (Exception exception)
            {
                Log.Error($"{eventID} was handled badly", exception);
            }
        }
    }

    public void SetEvent(GlobalEventDef eventID, object? args = null) => SetEvent((int)eventID, args);

    public void SetEvent(EntityEventDef eventID, object? args = null) => SetEvent((int)eventID, args);

    // One event a frame is enough: each comes every ten seconds.
    protected override void EachFrame()
    {
        mEventServerArray[_nextToTidy].Tidy();
        _nextToTidy = (_nextToTidy + 1) % mEventServerArray.Length;
    }
}
