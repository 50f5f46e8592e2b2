namespace Pimm.Shared.Protocol;

/// <summary>The commands. The body of a request ends with _CS, that of a reply or notice with _SC.</summary>
public enum GAMECMD
{
    /// <summary>Joins the battle that the player was matched into.</summary>
    CMD_FAST_JOINGAME = 10001,
    /// <summary>The player's own movement. That of others comes as live battle records.</summary>
    CMD_MOVE = 10002,
    CMD_PLAYER_APPEAR = 10003,
    CMD_GAME_FINISH = 10005,
    /// <summary>Comes as a live battle record, see Pimm.Shared.Wire.</summary>
    CMD_REPLICATE_MOVE = 10006,
    /// <summary>Comes as a live battle record, see Pimm.Shared.Wire.</summary>
    CMD_BULLET_APPEAR = 10007,
    /// <summary>Comes as a live battle record, see Pimm.Shared.Wire.</summary>
    CMD_BULLET_MOVE = 10008,
    /// <summary>Comes as a live battle record, see Pimm.Shared.Wire.</summary>
    CMD_BULLET_DISAPPEAR = 10009,
    CMD_DEATH = 10010,
    CMD_RELIVE = 10011,
    CMD_PING = 10012,
    /// <summary>Asks which game servers there are.</summary>
    CMD_GET_RSLIST = 10013,
    CMD_ECHO = 10014,
    /// <summary>The count in the player's magazine.</summary>
    CMD_BULLET_CHANGE = 10015,
    CMD_EMOTION = 10016,
    /// <summary>A text for the banner.</summary>
    CMD_NOTIFY = 10017,
    /// <summary>Asks for the player's tier and progress.</summary>
    CMD_QUERY_SEGMENT = 10018,
    /// <summary>Shown as the text 10000 + its code.</summary>
    CMD_ERROR_MSG = 10019,
    CMD_QUERY_ROOMLIST = 10020,
    CMD_CREATE_ROOM = 10021,
    CMD_JOIN_ROOM = 10022,
    CMD_ROOM_START = 10023,
    CMD_QUIT_ROOM = 10024,
    /// <summary>Asks what the player was doing when the connection broke.</summary>
    CMD_QUERY_CURSTATE = 10025,
    /// <summary>Goes back to it.</summary>
    CMD_RESUME_CURSTATE = 10026,
    /// <summary>The login.</summary>
    CMD_RS_AUTH = 10027,
    CMD_ROOM_OPEN = 10028,
    CMD_ROOM_OTHERJOIN = 10029,
    CMD_DO_SHARE = 10030,
    CMD_CHANGE_TEAMSIDE = 10031,
    /// <summary>A tank begins to take a hold point.</summary>
    CMD_BEGIN_HOLD = 10032,
    CMD_FINISH_HOLD = 10033,
    CMD_CANCEL_HOLD = 10034,
    CMD_UPDATE_TEAMSCORTE = 10035,
    /// <summary>Waits for opponents with the room that was created.</summary>
    CMD_TEAM_QUEUE = 10036,
    CMD_QUIT_TEAMQUEUE = 10037,
    /// <summary>The client is too old.</summary>
    CMD_VERSION_MUSTUPDATE = 10038,
    CMD_QUERY_BINDACCOUNT = 10039,
    CMD_DO_BINDACCOUNT = 10040,
    CMD_BACK_LOGIN = 10041,
    /// <summary>Asks for all that the player owns.</summary>
    CMD_QUERY_ASSETS = 10042,
    /// <summary>Chooses a hero's skin and bullets.</summary>
    CMD_SELECT_TANK = 10043,
    CMD_EQUIP_TANK = 10044,
    CMD_UPGRADE_TANK = 10045,
    /// <summary>Buys the items that feed a hero's skill.</summary>
    CMD_FILL_BULLET = 10046,
    /// <summary>Buys a row of the shop table. Chests and free gifts are rows too.</summary>
    CMD_BUY_SHOPITEM = 10047,
    CMD_ADD_BUFF = 10048,
    CMD_SCENEENTITY_APPEAR = 10049,
    CMD_SCENEENTITY_DISAPPEAR = 10050,
    CMD_USE_SKILL = 10051,
    /// <summary>How often the player's skills can still be used.</summary>
    CMD_SKILLCOUNT_CHG = 10052,
    CMD_DEL_BUFF = 10053,
    CMD_NOTIFY_BUYBULLET = 10054,
    CMD_QUERY_ACTIVITY = 10055,
    CMD_GET_ACTIVITY = 10056,
    CMD_ATT_CHANGE = 10057,
    /// <summary>Spends diamonds, see enExchangeCommand.</summary>
    CMD_EXCHANGE_SOMETHING = 10059,
    CMD_ONEPKONE_QUEUE = 10060,
    CMD_ONEPKONE_QUITQUEUE = 10061,
    /// <summary>The player drives the tank again.</summary>
    CMD_RESUME_PLAYCONTROL = 10062,
    /// <summary>The battle room drives the tank.</summary>
    CMD_NOTIFY_AICONTROL = 10063,
    CMD_PROFILE_TEST = 10064,
    CMD_PROFILE_RS = 10065,
    CMD_NOTIFY_REFRESH_LOOT = 10066,
    /// <summary>The client has loaded the battle.</summary>
    CMD_SCENE_LOADFINISH = 10067,
    /// <summary>Asks for anybody's profile.</summary>
    CMD_QUERY_PLAYERINFO = 10070,
    CMD_QUERY_FOLLOW = 10071,
    CMD_FOLLOW = 10072,
    CMD_CHG_PLAYERINFO = 10073,
    CMD_ROOM_SELECT_TANK = 10074,
    CMD_ROOM_OTHER_SELECT_TANK = 10075,
    CMD_ROOM_FORCELEAVE = 10076,
    CMD_SEASON_FINISH = 10080,
    /// <summary>Invites into the player's room.</summary>
    CMD_INVITE_FRIEND = 10081,
    CMD_NOTIFY_FRIEND_INVIATE = 10082,
    CMD_ANSWER_FRIEND_INVIATE = 10083,
    CMD_RANK = 10090,
    CMD_FAST_WATCH_TEST = 11000,
    /// <summary>Asks whom to watch.</summary>
    CMD_SUGGEST_PLAYER = 11001,
    CMD_WATCH_PLAYER = 11002,
    CMD_QUIT_WATCH = 11003,
    CMD_ENABLE_LIVE = 11004,
    /// <summary>Writes a comment across a watched battle.</summary>
    CMD_SEND_DANMU = 11005,
    CMD_DANMU_UPDATE = 11006,
    CMD_UPDATE_SPECTATOR_COUNT = 11007,
    CMD_REQUEST_MIC = 11008,
    CMD_VOICE_MSG = 11009,
    CMD_BAN_VOICE = 11010,
    CMD_BAN_DANMU = 11011,
    CMD_VOICE_END = 11022,
    CMD_UPDATE_BUFF = 11023,
    /// <summary>Offers a second connection over UDP.</summary>
    CMD_NOTIFY_UDPCHANNEL = 11060,
    CMD_UDP_CHANNEL = 11061,
    CMD_UDP_DISCONNECT = 11062,
    /// <summary>A ready-made text to the own side.</summary>
    CMD_FIGHT_COMMAND = 11063,
    CMD_KEEP_ALIVE = 11064,
    CMD_GAME_FINISH_VOTE = 11065,
    CMD_TEAMGAME_COUNTDOWN = 11066,
    CMD_RED_NOTICE = 11067,
    CMD_MAIL_LIST = 11069,
    CMD_MAIL_DELETE = 11070,
    CMD_MAIL_GET_ATTACHMENT = 11071,
    CMD_MAIL_READ = 11072,
    CMD_MAIL_RED_NOTICE = 11073,
    CMD_PUSH_ASSERT = 11074,
    CMD_GET_TEAMLIST = 11080,
    CMD_CREATE_TEAM = 11081,
    CMD_REQ_JOIN_TEAM = 11082,
    CMD_QUIT_TEAM = 11083,
    CMD_Notify_TEAM_CANCEL = 11084,
    CMD_TEAM_CHANGE_RIGHT = 11085,
    CMD_TEAM_JOIN_MATCH = 11086,
    CMD_TEAM_GET_GROUPLIST = 11087,
    CMD_TEAM_GROUP_INVITE = 11088,
    CMD_TEAM_NOTIFY_GROUP_INVITE = 11089,
    CMD_TEAM_GROUP_INVITE_ANSWER = 11090,
    CMD_TEAM_GROUP_FORCE_LEAVE = 11091,
    CMD_TEAM_GROUP_LEAVE = 11092,
    CMD_TEAM_SEARCH = 11093,
    CMD_TEAM_GET_PLAYER_TEAM_INFO = 11094,
    CMD_TEAM_GET_TEAMINFO = 11095,
    CMD_TEAM_GET_MEMBER_LIST = 11096,
    CMD_TEAM_APPLY_PROCESS = 11097,
    CMD_TEAM_GET_APPLY_LIST = 11098,
    /// <summary>A member joined or left a group.</summary>
    CMD_TEAM_GROUP_CHG = 11099,
    /// <summary>How long a tank has stayed alive.</summary>
    CMD_LIVESTATE_CHG = 11100,
    CMD_TEAM_GET_INVITELIST = 11101,
    CMD_TEAM_APPOINT_COMMANDER = 11102,
    CMD_TEAM_CHANGE_INFO = 11103,
    /// <summary>An application was accepted.</summary>
    CMD_TEAM_JOIN_TEAM_NOTICE = 11104,
    /// <summary>Throws a member out.</summary>
    CMD_QUIT_FORCE_TEAM = 11105,
    CMD_TEAM_EXPANDCAPACITY = 11106,
    CMD_TEAM_APPLY_RED = 11107,
    /// <summary>Asks at the login which team the player is in.</summary>
    CMD_TEAM_LOGIN = 11108,
    CMD_TEAM_CHAT_SEND = 11109,
    CMD_TEAM_CHAT_NOTICE = 11110,
    /// <summary>Invites the whole team into the player's room.</summary>
    CMD_TEAM_FIGHTTEAM_INVITE = 11111,
    CMD_TEAM_FIGHTTEAM_INVITE_NOTICE = 11112,
    CMD_SYSTEMMESSAGE_NOTICE = 11113,
    /// <summary>Asks which team a player is in.</summary>
    CMD_TEAM_QUEUE_UUID = 11114,
    /// <summary>Something happened in the team.</summary>
    CMD_TEAM_MSG_NOTICE = 11115,
    CMD_TEAM_HONOR_QUEUE = 11116,
    CMD_PLAYERINFO_ACHIEVEMENT = 11117,
    CMD_PLAYERINFO_ACHIEVEMENT_RECEIVE = 11118,
    CMD_PLAYERINFO_ACHIEVEMENT_RED = 11119,
    /// <summary>Tells the achievements of a login.</summary>
    CMD_PLAYERINFO_ACHIVEMENT_LOGIN = 11120,
    /// <summary>Refreshes the player's data in the team.</summary>
    CMD_TEAM_MEMBER_UPDATE = 11121,
    CMD_DAY_TASK_REQ = 11130,
    CMD_DAY_TASK_GET_REWARD = 11131,
    CMD_DAY_TASK_REQ_RED = 11132,
    CMD_DAY_TASK_GET_CHEST_REWARD = 11133,
    /// <summary>The player shared the game.</summary>
    CMD_DAY_TASK_SHARE = 11134,
    CMD_CHAMPIONSHIP_QUERY_LIST = 11200,
    /// <summary>Joins a championship, or returns to it.</summary>
    CMD_CHAMPIONSHIP_CLICK_ATTEND = 11201,
    CMD_CHAMPIONSHIP_QUERY_DETAIL = 11202,
    CMD_CHAMPIONSHIP_CLICK_START = 11204,
    CMD_CHAMPIONSHIP_INVITE = 11205,
    CMD_CHAMPIONSHIP_RESULT = 11206,
    CMD_CHAMPIONSHIP_CHG_TANK = 11207,
    /// <summary>The account logged in elsewhere.</summary>
    CMD_KICK_OFF = 11300,
    CM_QUERY_ACCOUNT_PROFILE = 11301,
    CM_SET_ACCOUNT_PROFILE = 11302,
    CMD_QUERY_MONEY = 11303,
    CMD_CREATE_CUSTOMER_CHAMPIONSHIP = 11304,
    CMD_QUERY_SEVEN_DAYAWARD = 11401,
    CMD_SEVEN_DAYAWARD_GETAWARD = 11402,
    CMD_FINISH_NEW_GUIDE = 11500,
    CMD_GUIDE_STEP = 11501,
    CMD_SET_PLAYERCOUNTRY = 11502,
    /// <summary>An entity was healed.</summary>
    CMD_BECURE = 11601,
    /// <summary>Asks what is sold for money.</summary>
    CMD_QUERY_STORELIST = 11602,
    CMD_QUERY_SIGNIN = 11701,
    CMD_SIGNIN_GETAWARD = 11702,
    /// <summary>Asks for the rune bag.</summary>
    CMD_REQ_ITEMBAG_INFO = 11710,
    CMD_RUNE_ON_ITEM = 11711,
    CMD_RUNE_DOWN_ITEM = 11712,
    /// <summary>Draws runes.</summary>
    CMD_OPEN_CHEST = 11713,
    /// <summary>Asks how many draws are left and free.</summary>
    CMD_OPEN_CHEST_DETAIL = 11714,
    CMD_OPEN_RUNE_RED = 11715,
    CMD_REQ_RUNEPAGE_INFO = 11716,
    CMD_SELL_RUNEITEM = 11717,
    CMD_NOTIFY_RUNEPAGE_INFO = 11718,
    /// <summary>The rune bag.</summary>
    CMD_NOTIFY_ITEMBAG_INFO = 11719,
    CMD_QUERY_SHOP = 11720,
    /// <summary>Turns a gift code into rewards.</summary>
    CMD_CDKEY_COVERT = 11721,
    /// <summary>Takes all runes out of a page.</summary>
    CMD_ONEKEY_RUNE_DOWN_ITEM = 11730,
    CMD_CREATE_NEW_RUNE_PAGE = 11731,
    CMD_CHANGE_RUNE_PAGE_NAME = 11732,
    CMD_OPEN_RUNE_SLOT = 11733,
    CMD_REQ_RUNEPAGE_BRIEF_INFO_IN_ROOM = 11734,
    CMD_USE_RUNEPAGE_IN_ROOM = 11735,
    /// <summary>The player saw that runes can be put in.</summary>
    CMD_RESET_ANZHUANG_RED = 11736,
    CMD_NOTIFY_PLAYER_LEVELANDEXP = 11740,
    CMD_QUERY_IF_HAVE_GUID = 11750,
    CMD_REQ_IF_SKIP_GUID = 11751,
    CMD_ADD_EXP = 11800,
    CMD_DROP_LEVEL = 11801,
    CMD_NPC_DISAPPEAR = 11803,
    CMD_FORTRESS_NPC_RELIVETIME = 11804,
    /// <summary>A thing picked up filled a temporary slot.</summary>
    CMD_SET_TMPSKILL = 11805,
    CMD_USE_TMPSKILL = 11806,
    /// <summary>The player may choose an upgrade for this battle.</summary>
    CMD_PROP_UPGRADE_NOTICE_CHOOSE = 11901,
    CMD_PROP_UPGRADE_CHOOSE = 11902,
    CMD_QUERY_FUNC_OPEN = 11910,
    /// <summary>Waits for a mixed battle.</summary>
    CMD_MISC_QUEUE = 12000,
    CMD_MISC_QUIT_QUEUE = 12001,
    /// <summary>A tank attacks in another way.</summary>
    CMD_COMMONSKILL_CHG = 12002,
    CMD_SKILL_CD_CHG = 12003,
    CMD_TANK_PROP_UPGRADE = 12010,
    /// <summary>Asks for the player's state in each entry of the battle menu.</summary>
    CMD_QUERY_GAMERULE = 12011,
    CMD_CHAT = 12012,
    CMD_ADD_GRABITEM = 12013,
    CMD_DEL_GRABITEM = 12014,
    /// <summary>A side is about to win.</summary>
    CMD_NOTIFY_GAMESTATE = 12015,
    CMD_ROOM_CHAT_SEND = 12016,
    CMD_ROOM_CHAT_NOTICE = 12017,
    CMD_QUERY_ROOM = 12018,
    CMD_TEAM_CHATHISTORY_QUEUE = 12019,
    CMD_MOBILE_AD_EVENT = 12020,
    /// <summary>Gives gold to the team.</summary>
    CMD_CONTRIBUTION_TEAM = 12021,
    /// <summary>Begins to open a chest.</summary>
    CMD_CHEST_COUNTDOWN = 12022,
    /// <summary>Asks for rooms of team members.</summary>
    CMD_TEAM_FIGHTTEAM_ROOMLIST = 12023,
    CMD_QUERY_EVERYDAY_SHOP = 12024,
    /// <summary>A goal.</summary>
    CMD_ENTER_SOCCER = 12025,
    CMD_SAVE_INVITATIONCODE = 12026,
    /// <summary>Asks which rankings run now.</summary>
    CMD_QUERY_RANKNUMBERICAL = 12027,
    CMD_QUERY_RANKNUMBERICAL_REWARD = 12028,
    CMD_RECEIVE_RANKNUMBERICAL_REWARD = 12029,
    CMD_RECEIVE_SHRINK_CIRCLE = 12030,
    CMD_PICKITEM_STATE = 12031,
    CMD_NOTIFY_BRICK_STATE = 12032,
    CMD_QUERY_PLAYER_DIY_MAP = 12033,
    CMD_SAVE_PLAYER_DIY_MAP = 12034,
    CMD_ACTIVE_PLAYER_DIY_MAP = 12035,
    /// <summary>Saves a line-up.</summary>
    CMD_SAVE_COMMANDER_TANK = 12036,
    /// <summary>Plays a hero's card.</summary>
    CMD_USE_COMMANDER_TANK = 12037,
    CMD_NOTIFY_COMMANDER_DOUBLE_ENERGY = 12038,
    CMD_UPGRADE_PLAYER_DIY_MAP = 12039,
    CMD_NOTIFY_UNGRADINGITEM_PLAYER_DIY_MAP = 12040,
    CMD_NOTIFY_TANKUNLOCK = 12041,
    /// <summary>Chooses the hero to revive with.</summary>
    CMD_CHANGE_TANK_IN_BATTLE = 12042,
    CMD_UPDATE_GUIDESTEP = 12043,
    CMD_REQ_BIGSKILLSTATE = 12044,
    CMD_MOVEEAT_OVERLAP = 12045,
    CMD_GATHER_RESOURCEBUILDING_DIY_MAP = 12046,
    CMD_QUERY_RESOURCEBUILDING_DIY_MAP = 12047,
    CMD_QUERY_TOKENCHEST = 12048,
    CMD_NOTIFY_COMMANDER_OVERTIME = 12049,
    /// <summary>Has the client run a battle.</summary>
    CMD_CREATE_GAME = 12050,
    /// <summary>Ends a battle that the client ran.</summary>
    CMD_FINISH_GAME = 12051,
    /// <summary>Pays for another task or for the next one.</summary>
    CMD_DAY_TASK_BUY = 12052,
    /// <summary>What a battle in the client counts for achievements and tasks.</summary>
    CMD_IMESSAGELAYER = 12053,
    CMD_QUERY_RANKPVE = 12054,
    /// <summary>Sells or uses an item.</summary>
    CMD_ITEMBAG = 12055,
    /// <summary>Puts equipment on or takes it off.</summary>
    CMD_EQUIPMENT = 12056,
    CMD_EQUIPMEN_UPGRADE = 12057,
    /// <summary>Opens more of the base.</summary>
    CMD_SAVE_UNLOCKBLOCK = 12058,
    /// <summary>Collects what a block of the base yields.</summary>
    CMD_USEBLOCKID = 12059,
    /// <summary>Saves what moves about on the base.</summary>
    CMD_SAVE_PLAYER_DIY_MAP_EXTERNINFO = 12060,
    /// <summary>Raises a hero's quality; uses up others.</summary>
    CMD_TANK_SENIOR_UPGRADE = 12061,
    /// <summary>Collects what merged blocks of the base yield.</summary>
    CMD_GETAWARD_TANK = 12062,
    /// <summary>Asks for the goods of a shop with a currency of its own.</summary>
    CMD_QUERY_SPECIAL_SHOP = 12063,
    /// <summary>Sends heroes on an expedition.</summary>
    CMD_ACTIVE_ARCHIVE = 12064,
    /// <summary>Resets a hero and gives back what it cost.</summary>
    CMD_TANK_DEMOTE = 12065,
    /// <summary>Puts a hero into a resonance slot or changes a slot.</summary>
    CMD_TANK_RESONATE = 12066,
    CMD_TANK_SKIN_UPGRADE = 12067,
    CMD_TANK_TALNET_UPGRADE = 12068,
    /// <summary>Double speed, automatic skills, skipping.</summary>
    CMD_TANK_GAMECTRL = 12069,
    CMD_QUERY_ARENA_LIST = 12070,
    /// <summary>Who stands still while a skill pauses the battle.</summary>
    CMD_BATCH_ATT_CHANGE = 12071,
    CMD_QUERY_BATTLE_HISTORY = 12072,
    /// <summary>Spends the team's activity on a boss.</summary>
    CMD_OPEN_TEAMBOSS = 12073,
    /// <summary>Asks who did how much damage to a boss.</summary>
    CMD_RANK_TEAM = 12074,
    /// <summary>Asks for a recorded battle.</summary>
    CMD_GET_PLAYBACK = 12075,
    /// <summary>Sends gifts to team members.</summary>
    CMD_SEND_MAGICGIFT = 12076,
    CMD_RECV_MAGICGIFT = 12077,
    CMD_GET_PLAYERRECORD = 12078,
    /// <summary>Forges equipment.</summary>
    CMD_COMPOSE_EQUIPMENT = 12079,
    /// <summary>Asks for other players' skins.</summary>
    CMD_GET_SPEC_TANK = 12080,
    CMD_PLAYERINFO_ACHIEVEMENT_CREATE = 12081,
    CMD_CHANGE_COREPROP = 12082,
    CMD_PLAYERINFO_ACHIEVEMENT_FINISH = 12083,
    CMD_NPC_APPEAR = 101802,
}
