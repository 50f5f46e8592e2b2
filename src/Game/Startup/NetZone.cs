namespace Pimm.Game.Startup;

/// <summary>A region with game servers of its own, and the server that leads to them.</summary>
public sealed class NetZone(int id, string name, string serverIP, int port)
{
    public int mId { get; } = id;

    public string mName { get; } = name;

    public string mServerIP { get; } = serverIP;

    public int mPort { get; } = port;

    /// <summary>The last ping in milliseconds; -1 before the first.</summary>
    public int mDelay { get; set; } = -1;
}
