namespace Pimm.LocalServer;

/// <summary>Another server works with the data folder, perhaps that of a second window of the game.</summary>
public sealed class AlreadyRunningException(Uri startUpAddress) : Exception($"A server is running already at {startUpAddress}")
{
    /// <summary>Where its clients begin.</summary>
    public Uri StartUpAddress => startUpAddress;
}
