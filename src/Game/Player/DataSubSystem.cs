using Pimm.Core.Events;
using Pimm.Core.Net;
using Pimm.Shared.Protocol;

namespace Pimm.Game.Player;

/// <summary>A part of the player that keeps what the server says, sends requests and announces changes on the event bus.</summary>
public abstract class DataSubSystem : EntitySubSystem
{
    protected Actor Owner => (Actor)mMaster!;

    protected PlayInfoData Profile => Owner.GetPlayInfoData()!;

    public override bool Create(Entity master, object? createCtx)
    {
        PBNetworkWrapper.mRecvEvent -= OnRecvPackage;
        PBNetworkWrapper.mRecvEvent += OnRecvPackage;
        return base.Create(master, createCtx);
    }

    public override void Release()
    {
        PBNetworkWrapper.mRecvEvent -= OnRecvPackage;
        base.Release();
    }

    /// <summary>Hears every message of the server, also those for others.</summary>
    protected abstract void OnRecvPackage(SCMessage msg);

    protected static void Send(CSMessage msg) => PBNetworkWrapper.SendData(msg, false);

    /// <summary>Sends a request whose answer the player waits for in the hall.</summary>
    protected static void SendAndWait(CSMessage msg)
    {
        Send(msg);
        Feedback.WaitInHall();
    }

    protected static void Fire(GlobalEventDef eventID, object? args = null) => GlobalEventManager.GetInstance().SetEvent(eventID, args);

    protected T Sibling<T>()
        where T : EntitySubSystem => Owner.GetSubSystem<T>()!;
}
