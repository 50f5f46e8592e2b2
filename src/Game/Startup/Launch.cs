namespace Pimm.Game.Startup;

/// <summary>What the program was started with, for the start-up screen and the login.</summary>
public static class Launch
{
    private static readonly Static<Uri?> Config = new(() => null);

    private static readonly Static<Task?> Starting = new(() => null);

    private static readonly Static<string?> Player = new(() => null);

    private static readonly Static<bool> Seasoned = new(() => false);

    private static readonly Static<string?> Own = new(() => null);

    private static readonly Static<string> Key = new(() => "");

    private static readonly Static<string?> Room = new(() => null);

    /// <summary>The start-up configuration of the server to play on.</summary>
    public static Uri? ConfigAddress
    {
        get => Config.Value;
        set => Config.Value = value;
    }

    /// <summary>Over when the addresses here are known: the first screen doesn't wait for the server that this program starts. Null when they are.</summary>
    public static Task? ServerStart
    {
        get => Starting.Value;
        set => Starting.Value = value;
    }

    /// <summary>The lasting name of the server that this computer keeps; null when it has none yet.</summary>
    public static string? OwnServer
    {
        get => Own.Value;
        set => Own.Value = value;
    }

    /// <summary>Stands for a lost token at the server that this program has started.</summary>
    public static string OwnerKey
    {
        get => Key.Value;
        set => Key.Value = value;
    }

    /// <summary>Where the first login leads, as <see cref="LoginManager.HandleOpenURL"/> takes it; null for the hall.</summary>
    public static string? Link
    {
        get => Room.Value;
        set => Room.Value = value;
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

    /// <summary>Whoever is new here knows the game, and no guide leads him. His server may be that of another program.</summary>
    public static bool IsSeasoned
    {
        get => Seasoned.Value;
        set => Seasoned.Value = value;
    }
}
