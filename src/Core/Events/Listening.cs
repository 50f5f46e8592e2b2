using Pimm.Core.Net;
using Pimm.Shared.Protocol;

namespace Pimm.Core.Events;

/// <summary>How components and systems hear events and messages for as long as they live.</summary>
/// <example><code>
/// protected override void Created() => this.Listen(GlobalEventDef.EVENT_PLAYERLEVEL_CHANGE, OnPlayerLevelChange);
/// </code></example>
public static class Listening
{
    extension(Component listener)
    {
        /// <summary>Hears an event of the bus. Asked for again, the callback moves behind all others.</summary>
        public void Listen(GlobalEventDef eventID, EventNotify handler) =>
            GlobalEventManager.GetInstance().SubscribeEvent((int)eventID, handler, listener);

        /// <summary>Hears every message of the server or the local room: look at its command first.</summary>
        public void Listen(Action<SCMessage> handler) => PBNetworkWrapper.Listen(handler, listener);
    }

    extension(IListener listener)
    {
        /// <inheritdoc cref="Listen(Component, GlobalEventDef, EventNotify)"/>
        public void Listen(GlobalEventDef eventID, EventNotify handler) =>
            GlobalEventManager.GetInstance().SubscribeEvent((int)eventID, handler, listener);

        /// <inheritdoc cref="Listen(Component, Action{SCMessage})"/>
        public void Listen(Action<SCMessage> handler) => PBNetworkWrapper.Listen(handler, listener);
    }
}
