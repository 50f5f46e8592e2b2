using Pimm.Core.Events;
using Pimm.Core.Net;
using Pimm.Shared.Protocol;

namespace Pimm.Game.Player;

/// <summary>A part of the player that keeps what the server says, sends requests and announces changes on the event bus.</summary>
public abstract class DataSubSystem : EntitySubSystem
{
    /// <summary>The requests for whose answers the player waits.</summary>
    private static readonly Static<HashSet<GAMECMD>> Awaited = new(() => []);

    protected Actor Owner => (Actor)mMaster!;

    protected PlayInfoData Profile => Owner.GetPlayInfoData()!;

    public override bool Create(Entity master, object? createCtx)
    {
        this.Listen(OnRecvPackage);
        return base.Create(master, createCtx);
    }

    /// <summary>Hears every message of the server, also those for others.</summary>
    protected abstract void OnRecvPackage(SCMessage msg);

    protected static void Send(CSMessage msg) => PBNetworkWrapper.SendData(msg);

    /// <summary>Sends a request whose answer the player waits for in the hall. The answer ends the wait, whatever it says.</summary>
    protected internal static void SendAndWait(CSMessage msg)
    {
        // First, as the answer may come inside the call.
        Awaited.Value.Add(msg.iCmd);
        Feedback.WaitInHall();
        Send(msg);
    }

    /// <summary>To be called before anybody hears the answer: he may ask the same again, and wait for that.</summary>
    internal static void EndWait(SCMessage answer)
    {
        if (Awaited.Value.Remove(answer.iCmd))
        {
            Feedback.EndWaitInHall();
        }
    }

    /// <summary>Announces a change. A screen that fails at it must keep neither others nor the rest of the reply from the player.</summary>
    protected static void Fire(GlobalEventDef eventID, object? args = null) => GlobalEventManager.GetInstance().Announce(eventID, args);

    protected T Sibling<T>()
        where T : EntitySubSystem => Owner.GetSubSystem<T>()!;
}
