using Pimm.Engine.Drawing;

namespace Pimm.Game.Startup;

/// <summary>What the program was started with, for the start-up screen and the login.</summary>
public static class Launch
{
    private static readonly Static<Uri?> Config = new(() => null);

    private static readonly Static<string?> Player = new(() => null);

    private static readonly Static<string?> Own = new(() => null);

    private static readonly Static<string?> Room = new(() => null);

    private static readonly Static<bool> Ahead = new(() => false);

    private static readonly Static<Action<Mesh>?> Preparing = new(() => null);

    /// <summary>The start-up configuration of the server to play on.</summary>
    public static Uri? ConfigAddress
    {
        get => Config.Value;
        set => Config.Value = value;
    }

    /// <summary>The lasting name of the server that this computer keeps; null when it has none yet.</summary>
    public static string? OwnServer
    {
        get => Own.Value;
        set => Own.Value = value;
    }

    /// <summary>Where the first login leads, as <see cref="LoginManager.HandleOpenURL"/> takes it; null for the hall.</summary>
    public static string? Link
    {
        get => Room.Value;
        set => Room.Value = value;
    }

    /// <summary>Somebody sees the pictures, so templates are read before they are needed.</summary>
    public static bool ReadsAhead
    {
        get => Ahead.Value;
        set => Ahead.Value = value;
    }

    /// <summary>Makes ahead what pictures need of a mesh, on any thread; null when that is left to the first picture.</summary>
    public static Action<Mesh>? PreparesMesh
    {
        get => Preparing.Value;
        set => Preparing.Value = value;
    }

    /// <summary>
    /// The player of this machine who logs in without being asked, and whose name a new account gets. Each has
    /// preferences of its own.
    /// </summary>
    public static string? Account
    {
        get => Player.Value;
        set => Player.Value = value;
    }
}
