namespace Pimm.Game.Startup;

/// <content>What the whole game knows of the login.</content>
public sealed partial class LoginManager
{
    /// <summary>The zones of the configuration; after a ping the fastest comes first.</summary>
    public List<NetZone> mZones { get; } = [];

    /// <summary>The start-up configuration as it came.</summary>
    public LoginJosnData? mLoginJsonData { get; set; }

    /// <summary>The start-up configuration, once it lets this build play.</summary>
    public LoginJosnData? mLoginJosnData { get; set; }

    public VersionData? mVersionData { get; set; }

    /// <summary>This build is newer than the current release, and under review.</summary>
    public bool mExperienceService { get; set; }

    public string mStrRouterServer { get; private set; } = "";

    public List<string> mRsList { get; private set; } = [];

    /// <summary>The server that was chosen for the login: a host, perhaps with a port behind a colon.</summary>
    public string mFastRouterServer { get; private set; } = "";

    public enLoginState mLoginState { get; set; }

    /// <summary>The kind of the account from outside that logs in; "" for a guest.</summary>
    public string mSSOType { get; set; } = "";

    public string mSSOUserID { get; set; } = "";

    /// <summary>Proves that account. Never to be logged.</summary>
    public string mSSOToken { get; set; } = "";

    /// <summary>Notices of the server, oldest first.</summary>
    public List<string> mBannerList { get; } = [];
}
