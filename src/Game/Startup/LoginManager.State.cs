using Pimm.Shared.Protocol;

namespace Pimm.Game.Startup;

/// <content>What the whole game knows of the login, of the room the player is in and of the battle that is being played.</content>
public sealed partial class LoginManager
{
    /// <summary>The zones of the configuration; after a ping the fastest comes first.</summary>
    public List<NetZone> mZones { get; } = [];

    /// <summary>The start-up configuration as it came.</summary>
    public LoginJosnData? mLoginJsonData { get; set; }

    /// <summary>The same, once it lets this build play.</summary>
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

    public string mStrUserUUID { get; set; } = "";

    public string mStrNickName { get; set; } = "";

    /// <summary>The hall comes up after a login and not after a battle.</summary>
    public bool mFromLogo { get; set; } = true;

    /// <summary>Notices of the server, oldest first.</summary>
    public List<string> mBannerList { get; } = [];

    /// <summary>The room the player is in, or -1.</summary>
    public int mRoomID { get; set; } = -1;

    /// <summary>The level of the world map that is being played.</summary>
    public int mPVELevelID { get; set; } = -1;

    public int mLastPVELevelID { get; set; } = -1;

    /// <summary>The opponent in the arena.</summary>
    public string mActorUUID { get; set; } = "";

    /// <summary>The next battle is the one that teaches a new player.</summary>
    public bool mNewPlayerGame { get; set; }

    public RoomGameRule mFightRule { get; set; } = RoomGameRule.enRoomGameRule_Team;

    /// <summary>The scene of the current battle.</summary>
    public int mMapID { get; set; } = 1;

    public string mSceneID { get; set; } = "1001";

    public bool mWatch { get; set; }

    public bool mIsGuide { get; set; }

    public bool mIsGuideFin { get; set; }

    public bool mIsGuideBattle { get; set; }

    /// <summary>What kind of game is played under the current rule.</summary>
    public GameSecondType mGameSecondType { get; set; }

    /// <summary>The player is in a battle.</summary>
    public bool mIsFight { get; set; }

    /// <summary>The player may let the tanks fight by themselves.</summary>
    public bool mIsPVEDelegate { get; set; } = true;

    public bool mIsPlayback { get; set; }

    /// <summary>Who designed the map of the current battle.</summary>
    public string mDIYMapPlayerUUID { get; set; } = "";

    public bool mPVEFight { get; set; }

    public bool mArenaFight { get; set; }

    /// <summary>Battles run in this program. Requests still go to the server as long as no room lives here.</summary>
    public bool m_bClientGame { get; set; } = true;

    public List<FortressState> mFortressList { get; } = [];

    /// <summary>Where the player wants to be after a battle: 0 and 4 lead to the world map, -1 doesn't.</summary>
    public int mMainTap { get; set; }

    public bool mfreeRefrshTask { get; set; }

    /// <summary>Elements of the base that were found and not yet shown.</summary>
    public List<int> mNewBlockList { get; } = [];

    public int mResonateLevel { get; set; }

    public bool mRoleHeroRed { get; set; }

    public bool mRolePimmRed { get; set; }

    public bool mRoleHeroRedRead { get; set; }

    public bool mRolePimmRedRead { get; set; }

    public bool mSevenDayRed { get; set; }

    public bool mSevenDayHide { get; set; }
}
