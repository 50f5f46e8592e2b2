using System.Net;

namespace Pimm.LocalServer;

/// <summary>What is known of a server that works with the data folder, perhaps that of a second window of the game.</summary>
/// <param name="StartUpAddress">Where its clients begin.</param>
/// <param name="KnownGuides">The guides that its new players have been through already.</param>
public sealed record RunningServer(Uri StartUpAddress, int KnownGuides)
{
    /// <summary>Where it listens. One that listens at all addresses tells the computer's name.</summary>
    public IPAddress Address => IPAddress.TryParse(StartUpAddress.Host, out var address) ? address : IPAddress.Any;
}
