namespace Pimm.Core;

/// <summary>
/// The keys of <see cref="Preferences"/> that several parts of the game share. "Of the player" means that the player's id
/// stands before the key. Switches are 0 or 1.
/// </summary>
public static class LocalConstKey
{
    public const string LanguageType = "LanguageType"; // an enLocalization; 0 follows the system

    private static readonly Static<string> OfServer = new(() => "");

    /// <summary>Ends the keys of what belongs to the accounts of one server; "" for the own one.</summary>
    public static string Server
    {
        get => OfServer.Value;
        set => OfServer.Value = value;
    }

    // The account, and who has played here.
    public static string UserUUID => "UserUUID" + Server;
    public static string GuestUUID => "GuestUUID" + Server;
    public static string NickNames => "StrNickNameDic" + Server;

    // The social account that is bound to it.
    public const string AutoLogin = "AutoLogin"; // on when absent
    public const string MockUserID = "MockUserID";
    public const string SSOType = "SSOType"; // one of the four prefixes
    public const string SSOUserID = "SSOUserID";
    public const string SSOToken = "SSOToken"; // a key of Secrets, not of Preferences
    public const string SSOGooglePrefix = "google";
    public const string SSOApplePrefix = "apple";
    public const string SSOFacebookPrefix = "fb";
    public const string SSOWeChatPrefix = "wx";

    // The player.
    public const string ZoneId = "ZoneId";
    public const string NickName = "NickName";
    public const string Age = "Age";
    public const string HeadID = "HeadID";
    public const string Sex = "Sex";
    public const string Signature = "Signature";
    public const string Country = "Country"; // a flag
    public const string NewGuide = "NewGuide";
    public const string CurSegmentID = "CurSegmentID";
    public const string CurTeamSegmentID = "CurTeamSegmentID";
    public const string DailyBattle = "DailyBattle"; // + rule: battles of the day; + "Time": which day
    public const string ArenaScore = "Pimm_ArenaScore"; // last shown
    public const string ArenaRank = "Pimm_ArenaRank"; // last shown
    public const string LastViewChatTime = "Pimm_LastViewTime"; // of the player: a long as text
    public const string NoticeBox = "Pimm_NoticeBox"; // of the player, + notice: "true" once it was shown
    public const string ShortLives = "ShortLives"; // of the player: element#seconds|...
    public const string BuildSites = "BuildSites"; // of the player: tile#points of work|...
    public const string ExpeditionFightValue = "ExpeditionFightValue"; // of the player
    public const string BattleReport = "BattleReport"; // of the player: how a battle has ended of which the server may not have heard

    // Settings.
    public const string BattleMute = "BattleMute";
    public const string MusicMute = "MusicOpr"; // 1 is silence, as with the effects
    public const string ControlMode = "LeftOperation";
    public const string FixedJoystick = "FightOpr2";
    public const string DoubleRocker = "OpenClickFire";
    public const string SwitchScreen = "Landscape";
    public const string _3DView = "3DView";
    public const string Effect = "FractureEffect";
    public const string pveSwitch = "PVESwitch";
    public const string EnableComoboCombine = "EnableComoboCombine"; // of the player
    public const string MustOverlapCombine = "MustOverlapCombine"; // of the player
    public const string WaterDropTip = "WaterDropTip"; // was shown
    public const string AutoUseSkill = "Pimm_Auto"; // of the player: 0 is on, 1 is off
    public const string x2GameTime = "Pimm_x2GameTime"; // of the player: 0 is on, 1 is off

    // The game's pages on the web.
    public const string CommunityTwitterUrl = "https://pimm.example/news";
    public const string CommunityDiscordUrl = "https://pimm.example/chat";
    public const string CommunityFaceBookUrl = "https://pimm.example/friends";
    public const string CommunityRedditUrl = "https://pimm.example/forum";
    public const string CommunityGoogleUrl = "https://pimm.example/android";
    public const string CommunityIOSUrl = "https://pimm.example/ios";
}
