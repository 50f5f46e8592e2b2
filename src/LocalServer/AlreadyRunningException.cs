namespace Pimm.LocalServer;

/// <summary>Another server works with the data folder, and can be used instead.</summary>
public sealed class AlreadyRunningException(RunningServer server) : Exception($"A server is running already at {server.StartUpAddress}")
{
    public RunningServer Server => server;
}
