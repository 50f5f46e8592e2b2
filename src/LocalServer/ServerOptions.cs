using System.Net;

namespace Pimm.LocalServer;

/// <summary>How a server runs.</summary>
/// <param name="DataFolder">
/// Holds the accounts; made when it is missing. Files there tell a running server more: a text in "news.txt" is the news,
/// "live.json" lists live streams, the lines of "notice.txt" pass by on the screens of everybody who plays, and as long as there
/// is a "maintenance.txt", nobody can log in.
/// </param>
public sealed record ServerOptions(string DataFolder, GameTables Tables)
{
    /// <summary>Only programs on this machine can connect, unless told otherwise.</summary>
    public IPAddress Address { get; init; } = IPAddress.Loopback;

    /// <summary>The port of the start-up configuration; 0 takes that of the last time, or a free one.</summary>
    public int WebPort { get; init; }

    /// <summary>The port of router and game; 0 takes that of the last time, or a free one.</summary>
    public int GamePort { get; init; }

    /// <summary>The release that the configuration announces, four numbers: normally the client's own.</summary>
    public string Version { get; init; } = "1.0.0.0";

    /// <summary>Older clients are asked to update.</summary>
    public string MinVersion { get; init; } = "1.0.0.0";

    /// <summary>The guides that new players have been through already, a bit each.</summary>
    public int KnownGuides { get; init; }

    /// <summary>
    /// Opens each account, as its token does, for the program that has started the server: whoever has the accounts' file may have lost what
    /// belongs to it. Null for nobody.
    /// </summary>
    public string? OwnerKey { get; init; }

    /// <summary>Takes lines for the log. May be called from several threads.</summary>
    public Action<string> Log { get; init; } = _ => { };

    /// <summary>Starts a process that plays a battle. Without it, nobody can attack another player.</summary>
    public Func<BattleHost>? StartBattle { get; init; }

    /// <summary>After such a silence, a battle's process is taken for dead.</summary>
    internal TimeSpan BattlePatience { get; init; } = TimeSpan.FromSeconds(30);

    /// <summary>How long a battle of friends goes on when none of them is there any more.</summary>
    internal TimeSpan DesertionPatience { get; init; } = TimeSpan.FromSeconds(30);

    /// <summary>Nobody waits longer for the next thing that a client has still to say.</summary>
    internal TimeSpan HearingPatience { get; init; } = TimeSpan.FromSeconds(5);

    /// <summary>Who connects and doesn't log in meanwhile is nobody's client.</summary>
    internal TimeSpan LoginPatience { get; init; } = TimeSpan.FromSeconds(20);

    /// <summary>Whoever has said nothing for twice as long is gone, though his line hasn't broken.</summary>
    internal TimeSpan SilencePatience { get; init; } = TimeSpan.FromSeconds(30);

    /// <summary>Neighbours think for so long before they come into a room.</summary>
    internal TimeSpan NeighbourPatience { get; init; } = TimeSpan.FromSeconds(3);

    /// <summary>Whoever hasn't answered an invitation into a room by then is busy.</summary>
    internal TimeSpan InvitationPatience { get; init; } = TimeSpan.FromSeconds(20);

    /// <summary>How long players wait for those of their last battle, who may still read its result.</summary>
    internal TimeSpan FriendPatience { get; init; } = TimeSpan.FromSeconds(30);

    /// <summary>How long players wait for anybody who wants another battle, before neighbours take the free places.</summary>
    internal TimeSpan RematchPatience { get; init; } = TimeSpan.FromSeconds(10);

    public TimeProvider Time { get; init; } = TimeProvider.System;

    /// <summary>The server is being worked on: clients say so, and nobody can log in.</summary>
    internal bool Maintenance => File.Exists(Path.Combine(DataFolder, "maintenance.txt"));

    /// <summary>What a file says that whoever runs the server may have put there.</summary>
    internal string? TextOf(string name)
    {
        var file = Path.Combine(DataFolder, name);
        try
        {
            return File.Exists(file) ? File.ReadAllText(file) : null;
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            Log($"{file} can't be read: {error.Message}");
            return null;
        }
    }
}
