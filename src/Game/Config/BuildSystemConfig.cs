namespace Pimm.Game.Config;

/// <summary>What this build of the client was made for.</summary>
public static class BuildSystemConfig
{
    public const string TARGET_banshu = "banshu";
    public const string TARGET_android = "android";
    public const string TARGET_google = "google";
    public const string TARGET_ios = "ios";

    /// <summary>Login, configuration address, exit and sharing go through the channel's own bridge.</summary>
    public const string TARGET_custom = "custom";

    /// <summary>The version that the client names to the game server.</summary>
    public const int IDENTITY_VERSION = 12934;

    /// <summary>Where the start-up configuration is, when the program wasn't told another place.</summary>
    public const string GAME_SERVER_HOST = "https://play.pimm.example/pimm/1.1.7-google.json";

    // Not constants: code that asks for another target or phase is not unreachable.
    public static string BUILD_TARGET { get; } = TARGET_google;

    public static string BUILD_MODE { get; } = "release";

    /// <summary>"alpha" and "beta" are for tests.</summary>
    public static string BUILD_PHASE { get; } = "bundle";

    public static string BUILD_VERSION { get; } = "1.1.7.12934";
}
