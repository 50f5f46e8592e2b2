using System.Net;

namespace Pimm.LocalServer;

/// <summary>Another server works with the data folder, perhaps that of a second window of the game.</summary>
public sealed class AlreadyRunningException(Uri startUpAddress, int knownGuides) : Exception($"A server is running already at {startUpAddress}")
{
    /// <summary>Where its clients begin.</summary>
    public Uri StartUpAddress => startUpAddress;

    /// <summary>The guides that its new players have been through already.</summary>
    public int KnownGuides => knownGuides;

    /// <summary>Where it listens. One that listens at all addresses tells the computer's name.</summary>
    public IPAddress Address => IPAddress.TryParse(startUpAddress.Host, out var address) ? address : IPAddress.Any;
}
