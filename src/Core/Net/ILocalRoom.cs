namespace Pimm.Core.Net;

/// <summary>What answers in place of the server while a game runs inside the client: a battle room or a replay.</summary>
public interface ILocalRoom
{
    /// <summary>Takes a request. Replies may come back through <see cref="PBNetworkWrapper"/> before this returns.</summary>
    void onMessage(OrvMessage pMessage);
}
