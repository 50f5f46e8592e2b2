using System.Net;

namespace Pimm.LocalServer;

/// <summary>How a server runs.</summary>
/// <param name="DataFolder">Holds the accounts; made when it is missing. A text in "news.txt" there is shown as the news.</param>
public sealed record ServerOptions(string DataFolder, GameTables Tables)
{
    /// <summary>Only programs on this machine can connect, unless told otherwise.</summary>
    public IPAddress Address { get; init; } = IPAddress.Loopback;

    /// <summary>The port of the start-up configuration; 0 takes a free one.</summary>
    public int WebPort { get; init; }

    /// <summary>The port of router and game; 0 takes a free one.</summary>
    public int GamePort { get; init; }

    /// <summary>The release that the configuration announces, four numbers: normally the client's own.</summary>
    public string Version { get; init; } = "1.0.0.0";

    /// <summary>Older clients are asked to update.</summary>
    public string MinVersion { get; init; } = "1.0.0.0";

    /// <summary>Clients say that the server is being worked on, and end.</summary>
    public bool Maintenance { get; init; }

    /// <summary>Takes lines for the log. May be called from several threads.</summary>
    public Action<string> Log { get; init; } = _ => { };

    public TimeProvider Time { get; init; } = TimeProvider.System;
}
