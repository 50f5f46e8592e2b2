namespace Pimm.Core.Net;

/// <summary>Keeps the connection going in every scene.</summary>
public sealed class NetworkRunner : Component
{
    protected override void FirstFrame() => Object.Keep = true;

    protected override void EachFrame() => ZqNetworkManager.RunNetwork();
}
