namespace Pimm.Game.Startup;

/// <summary>Constants of network and versions.</summary>
public static class CommonConfig
{
    /// <summary>How many frames without an answer to a ping mean that the connection is lost: 15 seconds.</summary>
    public const int PingInterval = 450;

    /// <summary>Numbers in a version.</summary>
    public const int MAX_VERSION_LEN = 4;

    /// <summary>Whether bundles come from the server that the start-up configuration names, or only those of the program are used.</summary>
    public static bool DOWNLOAD_OPEN => false;

    /// <summary>Where a zone names no port of its own.</summary>
    public const int RouterPort = 22322;
}
