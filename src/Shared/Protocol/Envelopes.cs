using System.ComponentModel;
using ProtoBuf;

namespace Pimm.Shared.Protocol;

[ProtoContract]
public sealed class CSMessage : Extensible
{
    [ProtoMember(1, IsRequired = true)]
    public GAMECMD iCmd { get; set; }

    [ProtoMember(2)]
    public CMD_FAST_JOINGAME_CS? fastJoinGame { get; set; }

    [ProtoMember(3)]
    public CMD_MOVE_CS? move { get; set; }

    [ProtoMember(4)]
    public CMD_EMOTION_CS? emotion { get; set; }

    [ProtoMember(5)]
    public CMD_QUERY_SEGMENT_CS? querySegment { get; set; }

    [ProtoMember(6)]
    public CMD_QUERY_ROOMLIST_CS? queryRoomList { get; set; }

    [ProtoMember(7)]
    public CMD_CREATE_ROOM_CS? createRoom { get; set; }

    [ProtoMember(8)]
    public CMD_JOIN_ROOM_CS? joinRoom { get; set; }

    [ProtoMember(9)]
    public CMD_ROOM_START_CS? startRoom { get; set; }

    [ProtoMember(10)]
    public CMD_QUIT_ROOM_CS? quitRoom { get; set; }

    [ProtoMember(11)]
    public CMD_QUERY_CURSTATE_CS? queryCurState { get; set; }

    [ProtoMember(12)]
    public CMD_RS_AUTH_CS? reqAuth { get; set; }

    [ProtoMember(13)]
    public CMD_RESUME_CURSTATE_CS? reqResumeState { get; set; }

    [ProtoMember(14)]
    public CMD_DO_SHARE_CS? shareReport { get; set; }

    [ProtoMember(15)]
    public CMD_QUERY_BINDACCOUNT_CS? queryBindAccount { get; set; }

    [ProtoMember(16)]
    public CMD_DO_BINDACCOUNT_CS? reqBindAccount { get; set; }

    [ProtoMember(17)]
    public CMD_SELECT_TANK_CS? selectTank { get; set; }

    [ProtoMember(18)]
    public CMD_EQUIP_TANK_CS? equipTank { get; set; }

    [ProtoMember(19)]
    public CMD_UPGRADE_TANK_CS? upgradeTank { get; set; }

    [ProtoMember(20)]
    public CMD_FILL_BULLET_CS? fillTank { get; set; }

    [ProtoMember(21)]
    public CMD_BUY_SHOPITEM_CS? buyShopItem { get; set; }

    [ProtoMember(22)]
    public CMD_USE_SKILL_CS? useSkill { get; set; }

    [ProtoMember(23)]
    public CMD_QUERY_ACTIVITY_CS? queryActivity { get; set; }

    [ProtoMember(24)]
    public CMD_GET_ACTIVITY_CS? getActivity { get; set; }

    [ProtoMember(26)]
    public CMD_EXCHANGE_SOMETHING_CS? csExchangeThing { get; set; }

    [ProtoMember(27)]
    public CMD_PROFILE_TEST_CS? profileTest { get; set; }

    [ProtoMember(28)]
    public CMD_CHG_PLAYERINFO_CS? csChgPlayerInfo { get; set; }

    [ProtoMember(29)]
    public CMD_FOLLOW_CS? csFollow { get; set; }

    [ProtoMember(30)]
    public CMD_QUERY_FOLLOW_CS? csQueryFollow { get; set; }

    [ProtoMember(31)]
    public CMD_QUERY_PLAYERINFO_CS? csPlayerInfo { get; set; }

    [ProtoMember(33)]
    public CMD_ROOM_SELECT_TANK_CS? csRoomSelectTank { get; set; }

    [ProtoMember(34)]
    public CMD_ROOM_FORCELEAVE_CS? csRoomForceLeave { get; set; }

    [ProtoMember(35)]
    public CMD_SUGGEST_PLAYER_CS? csSuggestPlayer { get; set; }

    [ProtoMember(36)]
    public CMD_WATCH_PLAYER_CS? csWatchPlayer { get; set; }

    [ProtoMember(37)]
    public CMD_SEND_DANMU_CS? csSendDanmu { get; set; }

    [ProtoMember(38)]
    public CMD_VOICE_MSG_CS? csVoiceMsg { get; set; }

    [ProtoMember(39)]
    public CMD_BAN_VOICE_CS? csBanVoice { get; set; }

    [ProtoMember(40)]
    public CMD_BAN_DANMU_CS? csBanDanmu { get; set; }

    [ProtoMember(41)]
    public CMD_UDP_CHANNEL_CS? csReqUdpChannel { get; set; }

    [ProtoMember(42)]
    public CMD_INVITE_FRIEND_CS? csInviteFriend { get; set; }

    [ProtoMember(43)]
    public CMD_ANSWER_FRIEND_INVIATE_CS? csAnswerFriendInvate { get; set; }

    [ProtoMember(44)]
    public CMD_FIGHT_COMMAND_CS? csFightCommand { get; set; }

    [ProtoMember(45)]
    public CMD_RANK_CS? csRankCommand { get; set; }

    [ProtoMember(46)]
    public CMD_GAME_FINISH_VOTE_CS? csGameFinishVote { get; set; }

    [ProtoMember(47)]
    public CMD_MAIL_DELETE_CS? csMailDelete { get; set; }

    [ProtoMember(48)]
    public CMD_MAIL_GET_ATTACHMENT_CS? csMailGetAttachment { get; set; }

    [ProtoMember(49)]
    public CMD_GET_TEAMLIST_CS? csGetTeamList { get; set; }

    [ProtoMember(50)]
    public CMD_CREATE_TEAM_CS? csCreateTeam { get; set; }

    [ProtoMember(51)]
    public CMD_REQ_JOIN_TEAM_CS? csReqJoinTeam { get; set; }

    [ProtoMember(52)]
    public CMD_QUIT_TEAM_CS? csQuitTeam { get; set; }

    [ProtoMember(53)]
    public CMD_TEAM_CHANGE_RIGHT_CS? csTeamChangeRight { get; set; }

    [ProtoMember(54)]
    public CMD_TEAM_JOIN_MATCH_CS? csTeamJoinMatch { get; set; }

    [ProtoMember(55)]
    public CMD_TEAM_GET_GROUPLIST_CS? csGetTeamGroupList { get; set; }

    [ProtoMember(56)]
    public CMD_TEAM_GROUP_INVITE_CS? csTeamGroupInvite { get; set; }

    [ProtoMember(57)]
    public CMD_TEAM_GROUP_INVITE_ANSWER_CS? csTeamGroupInviteAnswer { get; set; }

    [ProtoMember(58)]
    public CMD_TEAM_GROUP_FORCE_LEAVE_CS? csTeamGroupForceLeave { get; set; }

    [ProtoMember(59)]
    public CMD_TEAM_GROUP_LEAVE_CS? csTeamGroupLeave { get; set; }

    [ProtoMember(60)]
    public CMD_TEAM_SEARCH_CS? csTeamsearch { get; set; }

    [ProtoMember(61)]
    public CMD_MAIL_READ_CS? csReadMail { get; set; }

    [ProtoMember(62)]
    public CMD_TEAM_GET_PLAYER_TEAM_INFO_CS? csReqPlayerTeamInfo { get; set; }

    [ProtoMember(63)]
    public CMD_TEAM_GET_TEAMINFO_CS? csGetTeamInfo { get; set; }

    [ProtoMember(64)]
    public CMD_TEAM_GET_MEMBER_LIST_CS? csGetMemberList { get; set; }

    [ProtoMember(65)]
    public CMD_TEAM_APPLY_PROCESS_CS? csApplyProcess { get; set; }

    [ProtoMember(66)]
    public CMD_TEAM_GET_APPLY_LIST_CS? csGetTeamApplyList { get; set; }

    [ProtoMember(67)]
    public CMD_CHAMPIONSHIP_CLICK_ATTEND_CS? csChampionshipClickAttend { get; set; }

    [ProtoMember(68)]
    public CMD_CHAMPIONSHIP_QUERY_DETAIL_CS? csChampionshipQueryDetail { get; set; }

    [ProtoMember(70)]
    public CMD_CHAMPIONSHIP_CLICK_START_CS? csChampionshipClickStart { get; set; }

    [ProtoMember(71)]
    public CMD_CHAMPIONSHIP_CHG_TANK_CS? csChampionshipChgTank { get; set; }

    [ProtoMember(72)]
    public CMD_CHAMPIONSHIP_QUERY_LIST_CS? csQueryChampionshipList { get; set; }

    [ProtoMember(73)]
    public CMD_TEAM_GET_INVITELIST_CS? csGetGroupInviteList { get; set; }

    [ProtoMember(74)]
    public CMD_TEAM_APPOINT_COMMANDER_CS? csAppointCommander { get; set; }

    [ProtoMember(75)]
    public CMD_TEAM_CHANGE_INFO_CS? csChangeFightTeamInfo { get; set; }

    [ProtoMember(76)]
    public CMD_QUIT_FORCE_TEAM_CS? csQuitForceFightTeam { get; set; }

    [ProtoMember(77)]
    public CMD_TEAM_EXPANDCAPACITY_CS? csExpandCapacity { get; set; }

    [ProtoMember(78)]
    public CMD_TEAM_APPLY_RED_CS? csApplyRed { get; set; }

    [ProtoMember(79)]
    public CMD_TEAM_LOGIN_CS? csTeamLogin { get; set; }

    [ProtoMember(80)]
    public CMD_TEAM_CHAT_SEND_CS? csTeamChatSend { get; set; }

    [ProtoMember(81)]
    public CMD_TEAM_FIGHTTEAM_INVITE_CS? csTeamFightTeamInvite { get; set; }

    [ProtoMember(82)]
    public CMD_TEAM_QUEUE_UUID_CS? csTeamQueueUUID { get; set; }

    [ProtoMember(83)]
    public CM_SET_ACCOUNT_PROFILE_CS? csSetProfile { get; set; }

    [ProtoMember(84)]
    public CMD_TEAM_HONOR_QUEUE_CS? csTeamHonorQueue { get; set; }

    [ProtoMember(85)]
    public CMD_PLAYERINFO_ACHIEVEMENT_CS? csPlayerInfoAchievement { get; set; }

    [ProtoMember(86)]
    public CMD_PLAYERINFO_ACHIEVEMENT_RECEIVE_CS? csPlayerInfoAchievementReceive { get; set; }

    [ProtoMember(87)]
    public CMD_PLAYERINFO_ACHIEVEMENT_RED_CS? csPlayerInfoAchievementRed { get; set; }

    [ProtoMember(88)]
    public CMD_CREATE_CUSTOMER_CHAMPIONSHIP_CS? csCreateCustomerChampionship { get; set; }

    [ProtoMember(89)]
    public CMD_PLAYERINFO_ACHIVEMENT_LOGIN_CS? csPlayerInfoAchivementLogin { get; set; }

    [ProtoMember(90)]
    public CMD_TEAM_MEMBER_UPDATE_CS? csTeamMemberUpdate { get; set; }

    [ProtoMember(91)]
    public CMD_SEVEN_DAYAWARD_GETAWARD_CS? csSevenDayAwardGet { get; set; }

    [ProtoMember(92)]
    public CMD_QUERY_SEVEN_DAYAWARD_CS? csQuerySevenDayAward { get; set; }

    [ProtoMember(93)]
    public CMD_GUIDE_STEP_CS? csGuideStep { get; set; }

    [ProtoMember(94)]
    public CMD_DAY_TASK_REQ_CS? csDayTaskReq { get; set; }

    [ProtoMember(95)]
    public CMD_DAY_TASK_GET_REWARD_CS? csDayTaskGetReward { get; set; }

    [ProtoMember(96)]
    public CMD_DAY_TASK_REQ_RED_CS? csDayTaskReqRed { get; set; }

    [ProtoMember(97)]
    public CMD_DAY_TASK_GET_CHEST_REWARD_CS? csDayTaskGetChestReward { get; set; }

    [ProtoMember(98)]
    public CMD_DAY_TASK_SHARE_CS? csDayTaskShare { get; set; }

    [ProtoMember(99)]
    public CMD_REQ_ITEMBAG_INFO_CS? csReqItemBagInfo { get; set; }

    [ProtoMember(100)]
    public CMD_RUNE_ON_ITEM_CS? csRuneOnItem { get; set; }

    [ProtoMember(101)]
    public CMD_RUNE_DOWN_ITEM_CS? csRuneDownItem { get; set; }

    [ProtoMember(102)]
    public CMD_OPEN_CHEST_CS? csOpenChest { get; set; }

    [ProtoMember(103)]
    public CMD_OPEN_CHEST_DETAIL_CS? csOpenChestDetail { get; set; }

    [ProtoMember(104)]
    public CMD_OPEN_RUNE_RED_CS? csOpenRuneRed { get; set; }

    [ProtoMember(105)]
    public CMD_QUERY_SHOP_CS? csQueryShop { get; set; }

    [ProtoMember(106)]
    public CMD_REQ_RUNEPAGE_INFO_CS? csReqRuneInfo { get; set; }

    [ProtoMember(107)]
    public CMD_CDKEY_COVERT_CS? csConvertCDKey { get; set; }

    [ProtoMember(108)]
    public CMD_SELL_RUNEITEM_CS? csSellRuneItem { get; set; }

    [ProtoMember(109)]
    public CMD_ONEKEY_RUNE_DOWN_ITEM_CS? csOneKeyRuneDownItem { get; set; }

    [ProtoMember(110)]
    public CMD_CREATE_NEW_RUNE_PAGE_CS? csCreateNewRunePage { get; set; }

    [ProtoMember(111)]
    public CMD_CHANGE_RUNE_PAGE_NAME_CS? csChangeRunePageName { get; set; }

    [ProtoMember(112)]
    public CMD_OPEN_RUNE_SLOT_CS? csOpenRuneSlot { get; set; }

    [ProtoMember(113)]
    public CMD_REQ_RUNEPAGE_BRIEF_INFO_IN_ROOM_CS? csReqRunePageBriefInfoInRoom { get; set; }

    [ProtoMember(114)]
    public CMD_USE_RUNEPAGE_IN_ROOM_CS? csUserRunePageInRoom { get; set; }

    [ProtoMember(115)]
    public CMD_QUERY_SIGNIN_CS? csQuerySignin { get; set; }

    [ProtoMember(116)]
    public CMD_QUERY_IF_HAVE_GUID_CS? csQueryIfHaveGuid { get; set; }

    [ProtoMember(117)]
    public CMD_REQ_IF_SKIP_GUID_CS? csReqIfSkip { get; set; }

    [ProtoMember(118)]
    public CMD_RESET_ANZHUANG_RED_CS? csResetAnzhuangRed { get; set; }

    [ProtoMember(119)]
    public CMD_USE_TMPSKILL_CS? csUseTmpSkill { get; set; }

    [ProtoMember(120)]
    public CMD_PROP_UPGRADE_CHOOSE_CS? csChoosePropUpgrade { get; set; }

    [ProtoMember(121)]
    public CMD_PROP_UPGRADE_NOTICE_CHOOSE_CS? csChooseNoticeNotice { get; set; }

    [ProtoMember(122)]
    public CMD_QUERY_FUNC_OPEN_CS? csQueryFuncOpen { get; set; }

    [ProtoMember(124)]
    public CMD_TANK_PROP_UPGRADE_CS? csTankPropUpgrade { get; set; }

    [ProtoMember(125)]
    public CMD_CHAT_CS? csChat { get; set; }

    [ProtoMember(127)]
    public CMD_ROOM_CHAT_SEND_CS? csRoomChatSend { get; set; }

    [ProtoMember(128)]
    public CMD_QUERY_ROOM_CS? csQueryRoom { get; set; }

    [ProtoMember(129)]
    public CMD_TEAM_CHATHISTORY_QUEUE_CS? csTeamChatHistoryQueue { get; set; }

    [ProtoMember(130)]
    public CMD_MOBILE_AD_EVENT_CS? csMobileAdEvent { get; set; }

    [ProtoMember(131)]
    public CMD_CONTRIBUTION_TEAM_CS? csContributionTeam { get; set; }

    [ProtoMember(132)]
    public CMD_CHEST_COUNTDOWN_CS? csChestCountdown { get; set; }

    [ProtoMember(133)]
    public CMD_SAVE_INVITATIONCODE_CS? csSaveInvitationCode { get; set; }

    [ProtoMember(134)]
    public CMD_QUERY_RANKNUMBERICAL_CS? csQueryRanknumberical { get; set; }

    [ProtoMember(135)]
    public CMD_QUERY_RANKNUMBERICAL_REWARD_CS? csQueryRanknumbericalReward { get; set; }

    [ProtoMember(136)]
    public CMD_RECEIVE_RANKNUMBERICAL_REWARD_CS? csReceiveRanknumbericalReward { get; set; }

    [ProtoMember(138)]
    public CMD_QUERY_PLAYER_DIY_MAP_CS? csQueryPlayerDIYMap { get; set; }

    [ProtoMember(139)]
    public CMD_SAVE_PLAYER_DIY_MAP_CS? csSavePlayerDIYMap { get; set; }

    [ProtoMember(140)]
    public CMD_ACTIVE_PLAYER_DIY_MAP_CS? csActivePlayerDIYMap { get; set; }

    [ProtoMember(141)]
    public CMD_SAVE_COMMANDER_TANK_CS? csSaveCommanderTank { get; set; }

    [ProtoMember(142)]
    public CMD_USE_COMMANDER_TANK_CS? csUseCommanderTank { get; set; }

    [ProtoMember(143)]
    public CMD_UPGRADE_PLAYER_DIY_MAP_CS? csUpgradePlayerDiyMap { get; set; }

    [ProtoMember(144)]
    public CMD_NOTIFY_UNGRADINGITEM_PLAYER_DIY_MAP_CS? csNotifyUngradingitemPlayerDiyMap { get; set; }

    [ProtoMember(145)]
    public CMD_CHANGE_TANK_IN_BATTLE_CS? csChangeTankInBattle { get; set; }

    [ProtoMember(146)]
    public CMD_UPDATE_GUIDESTEP_CS? csUpdateGuideStep { get; set; }

    [ProtoMember(147)]
    public CMD_REQ_BIGSKILLSTATE_CS? csReqBigSkillState { get; set; }

    [ProtoMember(148)]
    public CMD_GATHER_RESOURCEBUILDING_DIY_MAP_CS? csGatherResourceBuildingDiyMap { get; set; }

    [ProtoMember(149)]
    public CMD_QUERY_RESOURCEBUILDING_DIY_MAP_CS? csQueryResourceBuildingDiyMapc { get; set; }

    [ProtoMember(150)]
    public CMD_QUERY_ASSETS_CS? csQueryAssets { get; set; }

    [ProtoMember(151)]
    public CMD_FINISH_GAME_CS? csFinishGame { get; set; }

    [ProtoMember(152)]
    public CMD_DAY_TASK_BUY_CS? csDayTaskBuy { get; set; }

    [ProtoMember(153)]
    public CMD_IMESSAGELAYER_CS? csImessageLayer { get; set; }

    [ProtoMember(154)]
    public CMD_QUERY_RANKPVE_CS? csQueryRankpve { get; set; }

    [ProtoMember(155)]
    public CMD_ITEMBAG_CS? csItemBag { get; set; }

    [ProtoMember(156)]
    public CMD_EQUIPMENT_CS? csEquipment { get; set; }

    [ProtoMember(157)]
    public CMD_EQUIPMEN_UPGRADE_CS? csEquipmenUpgrade { get; set; }

    [ProtoMember(158)]
    public CMD_SAVE_UNLOCKBLOCK_CS? csSaveUnlockblock { get; set; }

    [ProtoMember(159)]
    public CMD_USEBLOCKID_CS? csUseblockid { get; set; }

    [ProtoMember(160)]
    public CMD_QUERY_EVERYDAY_SHOP_CS? csQueryEverydayShop { get; set; }

    [ProtoMember(161)]
    public CMD_SAVE_PLAYER_DIY_MAP_EXTERNINFO_CS? csSsavePlayerdiymapExterninfo { get; set; }

    [ProtoMember(162)]
    public CMD_TANK_SENIOR_UPGRADE_CS? csTankSeniorUpgrade { get; set; }

    [ProtoMember(163)]
    public CMD_GETAWARD_TANK_CS? csGetawardTank { get; set; }

    [ProtoMember(164)]
    public CMD_QUERY_SPECIAL_SHOP_CS? csQuerySpecialShop { get; set; }

    [ProtoMember(165)]
    public CMD_ACTIVE_ARCHIVE_CS? csActiveArchive { get; set; }

    [ProtoMember(166)]
    public CMD_TANK_DEMOTE_CS? csTankDemote { get; set; }

    [ProtoMember(167)]
    public CMD_TANK_RESONATE_CS? csTankResonate { get; set; }

    [ProtoMember(168)]
    public CMD_TANK_SKIN_UPGRADE_CS? csTankSkinUpgrade { get; set; }

    [ProtoMember(169)]
    public CMD_TANK_TALNET_UPGRADE_CS? csTankTalnetUpgrade { get; set; }

    [ProtoMember(170)]
    public CMD_TANK_GAMECTRL_CS? csTankGamectrl { get; set; }

    [ProtoMember(171)]
    public CMD_QUERY_ARENA_LIST_CS? csArena { get; set; }

    [ProtoMember(172)]
    public CMD_QUERY_BATTLE_HISTORY_CS? csQueryBattleHistory { get; set; }

    [ProtoMember(173)]
    public CMD_OPEN_TEAMBOSS_CS? csOpenTeamboss { get; set; }

    [ProtoMember(174)]
    public CMD_RANK_TEAM_CS? csRankTeam { get; set; }

    [ProtoMember(175)]
    public CMD_GET_PLAYBACK_CS? csGetPlayback { get; set; }

    [ProtoMember(176)]
    public CMD_GET_PLAYERRECORD_CS? csGetPlayerrecord { get; set; }

    [ProtoMember(177)]
    public CMD_SEND_MAGICGIFT_CS? csSendMagicgift { get; set; }

    [ProtoMember(178)]
    public CMD_RECV_MAGICGIFT_CS? csRecvMagicgift { get; set; }

    [ProtoMember(179)]
    public CMD_COMPOSE_EQUIPMENT_CS? csComposeEquipment { get; set; }

    [ProtoMember(180)]
    public CMD_GET_SPEC_TANK_CS? csGetSpecTank { get; set; }

    [ProtoMember(181)]
    public CMD_PLAYERINFO_ACHIEVEMENT_CREATE_CS? csPlayerinfoAchievementCreate { get; set; }

    [ProtoMember(182)]
    public CMD_CHANGE_COREPROP_CS? csChangeCoreprop { get; set; }
}

[ProtoContract]
public sealed class SCMessage : Extensible
{
    [ProtoMember(1, IsRequired = true)]
    public GAMECMD iCmd { get; set; }

    [ProtoMember(2)]
    public CMD_FAST_JOINGAME_SC? scFastJoinGame { get; set; }

    [ProtoMember(3)]
    public CMD_MOVE_SC? scMove { get; set; }

    [ProtoMember(4)]
    public CMD_PLAYER_APPEAR_SC? scAppear { get; set; }

    [ProtoMember(5)]
    public CMD_REPLICATE_MOVE_SC? scReplicateMove { get; set; }

    [ProtoMember(6)]
    public CMD_BULLET_APPEAR_SC? scBulletAppear { get; set; }

    [ProtoMember(7)]
    public CMD_BULLET_MOVE_SC? scBulletMove { get; set; }

    [ProtoMember(8)]
    public CMD_BULLET_DISAPPEAR_SC? scBulletDisappear { get; set; }

    [ProtoMember(9)]
    public CMD_DEATH_SC? scDeath { get; set; }

    [ProtoMember(10)]
    public CMD_RELIVE_SC? scRelive { get; set; }

    [ProtoMember(11)]
    public CMD_GAME_FINISH_SC? scGameResult { get; set; }

    [ProtoMember(12)]
    public CMD_GET_RSLIST_SC? scRsList { get; set; }

    [ProtoMember(13)]
    public CMD_BULLET_CHANGE_SC? scBulletChange { get; set; }

    [ProtoMember(14)]
    public CMD_EMOTION_SC? scEmotion { get; set; }

    [ProtoMember(15)]
    public CMD_NOTIFY_SC? scNotify { get; set; }

    [ProtoMember(16)]
    public CMD_QUERY_SEGMENT_SC? scSegment { get; set; }

    [ProtoMember(17)]
    public CMD_ERROR_MSG_SC? scErrorMsg { get; set; }

    [ProtoMember(18)]
    public CMD_QUERY_ROOMLIST_SC? scRoolList { get; set; }

    [ProtoMember(19)]
    public CMD_CREATE_ROOM_SC? scCreateRoom { get; set; }

    [ProtoMember(20)]
    public CMD_JOIN_ROOM_SC? scJoinRoom { get; set; }

    [ProtoMember(21)]
    public CMD_ROOM_START_SC? scStartRoom { get; set; }

    [ProtoMember(22)]
    public CMD_QUIT_ROOM_SC? scQuitRoom { get; set; }

    [ProtoMember(23)]
    public CMD_QUERY_CURSTATE_SC? scCurState { get; set; }

    [ProtoMember(24)]
    public CMD_RS_AUTH_SC? scAuth { get; set; }

    [ProtoMember(25)]
    public CMD_RESUME_CURSTATE_SC? scResumtState { get; set; }

    [ProtoMember(26)]
    public CMD_ROOM_OPEN_SC? scRoomOpen { get; set; }

    [ProtoMember(27)]
    public CMD_ROOM_OTHERJOIN_SC? scRoomOtherJoin { get; set; }

    [ProtoMember(28)]
    public CMD_CHANGE_TEAMSIDE_SC? scChangeTeamSide { get; set; }

    [ProtoMember(29)]
    public CMD_CANCEL_HOLD_SC? scCancelHold { get; set; }

    [ProtoMember(30)]
    public CMD_BEGIN_HOLD_SC? scBeginHold { get; set; }

    [ProtoMember(31)]
    public CMD_FINISH_HOLD_SC? scFinishHold { get; set; }

    [ProtoMember(32)]
    public CMD_UPDATE_TEAMSCORTE_SC? scUpdateTeamScore { get; set; }

    [ProtoMember(33)]
    public CMD_TEAM_QUEUE_SC? scTeamQueue { get; set; }

    [ProtoMember(34)]
    public CMD_QUIT_TEAMQUEUE_SC? scQuitTeamQueue { get; set; }

    [ProtoMember(35)]
    public CMD_QUERY_BINDACCOUNT_SC? scQueryBindAccount { get; set; }

    [ProtoMember(36)]
    public CMD_DO_BINDACCOUNT_SC? scBindAccount { get; set; }

    [ProtoMember(37)]
    public CMD_QUERY_ASSETS_SC? scQueryAssets { get; set; }

    [ProtoMember(38)]
    public CMD_SELECT_TANK_SC? scSelectTank { get; set; }

    [ProtoMember(39)]
    public CMD_EQUIP_TANK_SC? scEquipTank { get; set; }

    [ProtoMember(40)]
    public CMD_UPGRADE_TANK_SC? scUpgradeTank { get; set; }

    [ProtoMember(41)]
    public CMD_FILL_BULLET_SC? scFillTank { get; set; }

    [ProtoMember(42)]
    public CMD_BUY_SHOPITEM_SC? scBuyShopItem { get; set; }

    [ProtoMember(43)]
    public CMD_SCENEENTITY_APPEAR_SC? scSceneEntityApp { get; set; }

    [ProtoMember(44)]
    public CMD_SCENEENTITY_DISAPPEAR_SC? scSceneEntityDisApp { get; set; }

    [ProtoMember(45)]
    public CMD_USE_SKILL_SC? scUseSkill { get; set; }

    [ProtoMember(46)]
    public CMD_SKILLCOUNT_CHG_SC? scSkillChg { get; set; }

    [ProtoMember(47)]
    public CMD_ADD_BUFF_SC? scAddBuff { get; set; }

    [ProtoMember(48)]
    public CMD_DEL_BUFF_SC? scDelBuff { get; set; }

    [ProtoMember(49)]
    public CMD_NOTIFY_BUYBULLET_SC? scNotifyBuyBullet { get; set; }

    [ProtoMember(50)]
    public CMD_QUERY_ACTIVITY_SC? scQueryActivity { get; set; }

    [ProtoMember(51)]
    public CMD_GET_ACTIVITY_SC? scGetActivity { get; set; }

    [ProtoMember(52)]
    public CMD_ATT_CHANGE_SC? scAttChange { get; set; }

    [ProtoMember(54)]
    public CMD_EXCHANGE_SOMETHING_SC? scExchangeThing { get; set; }

    [ProtoMember(55)]
    public CMD_ONEPKONE_QUEUE_SC? scOnePkOneQueue { get; set; }

    [ProtoMember(56)]
    public CMD_ONEPKONE_QUITQUEUE_SC? scOnePkOneQuitQueue { get; set; }

    [ProtoMember(57)]
    public CMD_RESUME_PLAYCONTROL_SC? scResumePlayerCtrl { get; set; }

    [ProtoMember(58)]
    public CMD_PROFILE_TEST_SC? scProfileTest { get; set; }

    [ProtoMember(59)]
    public CMD_PROFILE_RS_SC? scRsProfiler { get; set; }

    [ProtoMember(60)]
    public CMD_QUERY_PLAYERINFO_SC? scPlayerInfo { get; set; }

    [ProtoMember(61)]
    public CMD_QUERY_FOLLOW_SC? scFollowInfo { get; set; }

    [ProtoMember(62)]
    public CMD_ROOM_SELECT_TANK_SC? scRoomSelectTank { get; set; }

    [ProtoMember(63)]
    public CMD_ROOM_OTHER_SELECT_TANK_SC? scRoomOtherSelectTank { get; set; }

    [ProtoMember(64)]
    public CMD_ROOM_FORCELEAVE_SC? scRoomForceLeave { get; set; }

    [ProtoMember(65)]
    public CMD_SUGGEST_PLAYER_SC? scSuggestPlayer { get; set; }

    [ProtoMember(66)]
    public CMD_WATCH_PLAYER_SC? scWatchPlayer { get; set; }

    [ProtoMember(67)]
    public CMD_QUIT_WATCH_SC? scQuitWatch { get; set; }

    [ProtoMember(68)]
    public CMD_ENABLE_LIVE_SC? scEnableLive { get; set; }

    [ProtoMember(69)]
    public CMD_SEND_DANMU_SC? scSendDanmu { get; set; }

    [ProtoMember(70)]
    public CMD_DANMU_UPDATE_SC? scDanmuUpdate { get; set; }

    [ProtoMember(71)]
    public CMD_UPDATE_SPECTATOR_COUNT_SC? scSpectatorCount { get; set; }

    [ProtoMember(72)]
    public CMD_REQUEST_MIC_SC? scRequestMic { get; set; }

    [ProtoMember(73)]
    public CMD_VOICE_MSG_SC? scVoiceMsg { get; set; }

    [ProtoMember(74)]
    public CMD_BAN_VOICE_SC? scBanVoice { get; set; }

    [ProtoMember(75)]
    public CMD_BAN_DANMU_SC? scBanDanmu { get; set; }

    [ProtoMember(76)]
    public CMD_FOLLOW_SC? scFollowRes { get; set; }

    [ProtoMember(77)]
    public CMD_SEASON_FINISH_SC? scSeasonFinish { get; set; }

    [ProtoMember(78)]
    public CMD_NOTIFY_UDPCHANNEL_SC? scNotifyUdpChannel { get; set; }

    [ProtoMember(79)]
    public CMD_NOTIFY_FRIEND_INVIATE_SC? scNotifyFriendInvate { get; set; }

    [ProtoMember(80)]
    public CMD_FIGHT_COMMAND_SC? scFightCommand { get; set; }

    [ProtoMember(81)]
    public CMD_CHG_PLAYERINFO_SC? scChgPlayerInfo { get; set; }

    [ProtoMember(82)]
    public CMD_RANK_SC? scRankCommand { get; set; }

    [ProtoMember(83)]
    public CMD_UPDATE_BUFF_SC? scUpdateBuff { get; set; }

    [ProtoMember(84)]
    public CMD_TEAMGAME_COUNTDOWN_SC? scTeamGameCountDown { get; set; }

    [ProtoMember(85)]
    public CMD_RED_NOTICE_SC? scRedNotice { get; set; }

    [ProtoMember(86)]
    public CMD_MAIL_LIST_SC? scMailList { get; set; }

    [ProtoMember(87)]
    public CMD_MAIL_DELETE_SC? scMailDelete { get; set; }

    [ProtoMember(88)]
    public CMD_MAIL_GET_ATTACHMENT_SC? scMailGetAttachment { get; set; }

    [ProtoMember(89)]
    public CMD_LIVESTATE_CHG_SC? scLiveStateChg { get; set; }

    [ProtoMember(90)]
    public CMD_GET_TEAMLIST_SC? scGetTeamList { get; set; }

    [ProtoMember(91)]
    public CMD_CREATE_TEAM_SC? scCreateTeam { get; set; }

    [ProtoMember(92)]
    public CMD_REQ_JOIN_TEAM_SC? scReqJoinTeam { get; set; }

    [ProtoMember(93)]
    public CMD_QUIT_TEAM_SC? scQuitTeam { get; set; }

    [ProtoMember(94)]
    public CMD_Notify_TEAM_CANCEL_SC? stTeamCancel { get; set; }

    [ProtoMember(95)]
    public CMD_TEAM_CHANGE_RIGHT_SC? scTeamChangeRight { get; set; }

    [ProtoMember(96)]
    public CMD_TEAM_JOIN_MATCH_SC? scTeamJoinMatch { get; set; }

    [ProtoMember(97)]
    public CMD_TEAM_GET_GROUPLIST_SC? scGetTeamGroupList { get; set; }

    [ProtoMember(98)]
    public CMD_TEAM_NOTIFY_GROUP_INVITE_SC? scTeamNotifyGroupInvite { get; set; }

    [ProtoMember(99)]
    public CMD_TEAM_GROUP_FORCE_LEAVE_SC? scTeamGroupForceLeave { get; set; }

    [ProtoMember(100)]
    public CMD_TEAM_GROUP_LEAVE_SC? scTeamGroupLeave { get; set; }

    [ProtoMember(101)]
    public CMD_TEAM_SEARCH_SC? scTeamsearch { get; set; }

    [ProtoMember(102)]
    public CMD_MAIL_READ_SC? scMailRead { get; set; }

    [ProtoMember(103)]
    public CMD_MAIL_RED_NOTICE_SC? scMailNotice { get; set; }

    [ProtoMember(104)]
    public CMD_TEAM_GET_PLAYER_TEAM_INFO_SC? scReqPlayerTeamInfo { get; set; }

    [ProtoMember(105)]
    public CMD_PUSH_ASSERT_SC? scPushAsset { get; set; }

    [ProtoMember(106)]
    public CMD_TEAM_GET_TEAMINFO_SC? scGetTeamInfo { get; set; }

    [ProtoMember(107)]
    public CMD_TEAM_GET_MEMBER_LIST_SC? scGetMemberList { get; set; }

    [ProtoMember(108)]
    public CMD_TEAM_APPLY_PROCESS_SC? scApplyProcess { get; set; }

    [ProtoMember(109)]
    public CMD_TEAM_GET_APPLY_LIST_SC? scGetApplyList { get; set; }

    [ProtoMember(110)]
    public CMD_CHAMPIONSHIP_QUERY_LIST_SC? scChampionshipQueryList { get; set; }

    [ProtoMember(111)]
    public CMD_CHAMPIONSHIP_CLICK_ATTEND_SC? scClickAttendSc { get; set; }

    [ProtoMember(112)]
    public CMD_CHAMPIONSHIP_QUERY_DETAIL_SC? scChampionshipQueryDetail { get; set; }

    [ProtoMember(113)]
    public CMD_CHAMPIONSHIP_INVITE_SC? scChampionshipInvite { get; set; }

    [ProtoMember(114)]
    public CMD_CHAMPIONSHIP_RESULT_SC? scChampionshipResult { get; set; }

    [ProtoMember(115)]
    public CMD_TEAM_GROUP_CHG_SC? scGroupChange { get; set; }

    [ProtoMember(116)]
    public CMD_TEAM_GET_INVITELIST_SC? scGetGroupInviteList { get; set; }

    [ProtoMember(117)]
    public CMD_TEAM_APPOINT_COMMANDER_SC? scAppointCommander { get; set; }

    [ProtoMember(118)]
    public CMD_TEAM_CHANGE_INFO_SC? scChangeFightTeamInfo { get; set; }

    [ProtoMember(119)]
    public CMD_TEAM_JOIN_TEAM_NOTICE_SC? scJoinFightTeamNotice { get; set; }

    [ProtoMember(120)]
    public CMD_QUIT_FORCE_TEAM_SC? scQuitForceFightTeam { get; set; }

    [ProtoMember(121)]
    public CMD_KICK_OFF_SC? scKickOff { get; set; }

    [ProtoMember(122)]
    public CMD_TEAM_EXPANDCAPACITY_SC? scExpandCapacity { get; set; }

    [ProtoMember(123)]
    public CMD_TEAM_APPLY_RED_SC? scApplyRed { get; set; }

    [ProtoMember(124)]
    public CMD_TEAM_LOGIN_SC? scTeamLogin { get; set; }

    [ProtoMember(125)]
    public CMD_TEAM_CHAT_NOTICE_SC? scTeamChatNotice { get; set; }

    [ProtoMember(126)]
    public CMD_TEAM_FIGHTTEAM_INVITE_NOTICE_SC? scTeamFightTeamInviteNotice { get; set; }

    [ProtoMember(127)]
    public CMD_SYSTEMMESSAGE_NOTICE_SC? scSystemMessage { get; set; }

    [ProtoMember(128)]
    public CMD_TEAM_GROUP_INVITE_ANSWER_SC? scTeamGroupInviteAnswer { get; set; }

    [ProtoMember(129)]
    public CMD_TEAM_QUEUE_UUID_SC? scTeamQueueUUID { get; set; }

    [ProtoMember(130)]
    public CM_QUERY_ACCOUNT_PROFILE_SC? scQueryProfile { get; set; }

    [ProtoMember(131)]
    public CM_SET_ACCOUNT_PROFILE_SC? scSetProfile { get; set; }

    [ProtoMember(132)]
    public CMD_TEAM_MSG_NOTICE_SC? scTeamMsgNotice { get; set; }

    [ProtoMember(133)]
    public CMD_TEAM_HONOR_QUEUE_SC? scTeamHonorQueue { get; set; }

    [ProtoMember(134)]
    public CMD_QUERY_MONEY_SC? scQueryMoney { get; set; }

    [ProtoMember(135)]
    public CMD_PLAYERINFO_ACHIEVEMENT_SC? scPlayerInfoAchievement { get; set; }

    [ProtoMember(136)]
    public CMD_PLAYERINFO_ACHIEVEMENT_RECEIVE_SC? scPlayerInfoAchievementReceive { get; set; }

    [ProtoMember(137)]
    public CMD_PLAYERINFO_ACHIEVEMENT_RED_SC? scPlayerInfoAchievementRed { get; set; }

    [ProtoMember(138)]
    public CMD_CREATE_CUSTOMER_CHAMPIONSHIP_SC? scCreateCustomerChampionship { get; set; }

    [ProtoMember(139)]
    public CMD_QUERY_SEVEN_DAYAWARD_SC? scQuerySevenDayAward { get; set; }

    [ProtoMember(140)]
    public CMD_SEVEN_DAYAWARD_GETAWARD_SC? scSevenDayAwardGet { get; set; }

    [ProtoMember(141)]
    public CMD_FINISH_NEW_GUIDE_SC? scFinishGuide { get; set; }

    [ProtoMember(142)]
    public CMD_DAY_TASK_REQ_SC? scDayTaskReq { get; set; }

    [ProtoMember(143)]
    public CMD_DAY_TASK_GET_REWARD_SC? scDayTaskGetReward { get; set; }

    [ProtoMember(144)]
    public CMD_DAY_TASK_REQ_RED_SC? scDayTaskReqRed { get; set; }

    [ProtoMember(145)]
    public CMD_DAY_TASK_GET_CHEST_REWARD_SC? scDayTaskGetChestReward { get; set; }

    [ProtoMember(146)]
    public CMD_BECURE_SC? scBeCure { get; set; }

    [ProtoMember(147)]
    public CMD_SET_PLAYERCOUNTRY_SC? scPlayerCountry { get; set; }

    [ProtoMember(148)]
    public CMD_QUERY_SIGNIN_SC? scQuerySignIn { get; set; }

    [ProtoMember(149)]
    public CMD_SIGNIN_GETAWARD_SC? scSignInGetAward { get; set; }

    [ProtoMember(150)]
    public CMD_REQ_ITEMBAG_INFO_SC? scReqItemBagInfo { get; set; }

    [ProtoMember(151)]
    public CMD_RUNE_ON_ITEM_SC? scRuneOnItem { get; set; }

    [ProtoMember(152)]
    public CMD_RUNE_DOWN_ITEM_SC? scRuneDownItem { get; set; }

    [ProtoMember(153)]
    public CMD_OPEN_CHEST_SC? scOpenChest { get; set; }

    [ProtoMember(154)]
    public CMD_OPEN_CHEST_DETAIL_SC? scOpenChestDetail { get; set; }

    [ProtoMember(155)]
    public CMD_QUERY_STORELIST_SC? scStoreList { get; set; }

    [ProtoMember(156)]
    public CMD_OPEN_RUNE_RED_SC? scOpenRuneRed { get; set; }

    [ProtoMember(157)]
    public CMD_QUERY_SHOP_SC? scQueryShop { get; set; }

    [ProtoMember(158)]
    public CMD_REQ_RUNEPAGE_INFO_SC? scReqRuneInfo { get; set; }

    [ProtoMember(159)]
    public CMD_CDKEY_COVERT_SC? scConvertCDKey { get; set; }

    [ProtoMember(160)]
    public CMD_SELL_RUNEITEM_SC? scSellRuneItem { get; set; }

    [ProtoMember(161)]
    public CMD_NOTIFY_RUNEPAGE_INFO_SC? scNotifyRunePageInfo { get; set; }

    [ProtoMember(162)]
    public CMD_NOTIFY_ITEMBAG_INFO_SC? scNotifyItemBagInfo { get; set; }

    [ProtoMember(163)]
    public CMD_ONEKEY_RUNE_DOWN_ITEM_SC? scOneKeyRuneDownItem { get; set; }

    [ProtoMember(164)]
    public CMD_CREATE_NEW_RUNE_PAGE_SC? scCreateNewRunePage { get; set; }

    [ProtoMember(165)]
    public CMD_CHANGE_RUNE_PAGE_NAME_SC? scChangeRunePageName { get; set; }

    [ProtoMember(166)]
    public CMD_ADD_EXP_SC? scAddExp { get; set; }

    [ProtoMember(167)]
    public CMD_DROP_LEVEL_SC? scDropLevel { get; set; }

    [ProtoMember(168)]
    public CMD_NPC_APPEAR_SC? scNpcAppear { get; set; }

    [ProtoMember(169)]
    public CMD_NPC_DISAPPEAR_SC? scNpcDisAppear { get; set; }

    [ProtoMember(170)]
    public CMD_OPEN_RUNE_SLOT_SC? scOpenRuneSlot { get; set; }

    [ProtoMember(171)]
    public CMD_REQ_RUNEPAGE_BRIEF_INFO_IN_ROOM_SC? scReqRunePageBriefInfoInRoom { get; set; }

    [ProtoMember(172)]
    public CMD_USE_RUNEPAGE_IN_ROOM_SC? scUserRunePageInRoom { get; set; }

    [ProtoMember(173)]
    public CMD_NOTIFY_PLAYER_LEVELANDEXP_SC? scNotifyPlayerLevelAndExp { get; set; }

    [ProtoMember(174)]
    public CMD_QUERY_IF_HAVE_GUID_SC? scQueryIfHaveGuid { get; set; }

    [ProtoMember(175)]
    public CMD_REQ_IF_SKIP_GUID_SC? scReqIfSkipGuid { get; set; }

    [ProtoMember(176)]
    public CMD_FORTRESS_NPC_RELIVETIME_SC? scFortressNpcReliveTime { get; set; }

    [ProtoMember(177)]
    public CMD_SET_TMPSKILL_SC? scSetTmpSkill { get; set; }

    [ProtoMember(178)]
    public CMD_USE_TMPSKILL_SC? scUseTmpSkill { get; set; }

    [ProtoMember(179)]
    public CMD_PROP_UPGRADE_NOTICE_CHOOSE_SC? scNoticeChoose { get; set; }

    [ProtoMember(180)]
    public CMD_PROP_UPGRADE_CHOOSE_SC? scChoosePropUpgrade { get; set; }

    [ProtoMember(181)]
    public CMD_QUERY_FUNC_OPEN_SC? scQueryFuncOpen { get; set; }

    [ProtoMember(182)]
    public CMD_MISC_QUEUE_SC? scMiscQueue { get; set; }

    [ProtoMember(183)]
    public CMD_MISC_QUIT_QUEUE_SC? scMiscQuitQueue { get; set; }

    [ProtoMember(184)]
    public CMD_COMMONSKILL_CHG_SC? scCommonSkillChg { get; set; }

    [ProtoMember(185)]
    public CMD_SKILL_CD_CHG_SC? scSkillCDChg { get; set; }

    [ProtoMember(186)]
    public CMD_TANK_PROP_UPGRADE_SC? scTankPropUpgrade { get; set; }

    [ProtoMember(187)]
    public CMD_QUERY_GAMERULE_SC? scQueryGameRule { get; set; }

    [ProtoMember(188)]
    public CMD_CHAT_SC? scChat { get; set; }

    [ProtoMember(191)]
    public CMD_NOTIFY_GAMESTATE_SC? scNotifyGameState { get; set; }

    [ProtoMember(192)]
    public CMD_ROOM_CHAT_NOTICE_SC? scRoomChatNotice { get; set; }

    [ProtoMember(193)]
    public CMD_TEAM_CHATHISTORY_QUEUE_SC? scTeamChatHistoryQueue { get; set; }

    [ProtoMember(194)]
    public CMD_CONTRIBUTION_TEAM_SC? scContributionTeam { get; set; }

    [ProtoMember(195)]
    public CMD_CHEST_COUNTDOWN_SC? scChestCountdown { get; set; }

    [ProtoMember(196)]
    public CMD_TEAM_FIGHTTEAM_ROOMLIST_SC? scTeamRoomList { get; set; }

    [ProtoMember(197)]
    public CMD_QUERY_EVERYDAY_SHOP_SC? scQueryEverydayShop { get; set; }

    [ProtoMember(198)]
    public CMD_ENTER_SOCCER_SC? scEnterSoccer { get; set; }

    [ProtoMember(199)]
    public CMD_SAVE_INVITATIONCODE_SC? scInvitationCode { get; set; }

    [ProtoMember(200)]
    public CMD_QUERY_RANKNUMBERICAL_SC? scQueryRankNumberical { get; set; }

    [ProtoMember(201)]
    public CMD_QUERY_RANKNUMBERICAL_REWARD_SC? scQueryRanknumbericalReward { get; set; }

    [ProtoMember(202)]
    public CMD_RECEIVE_RANKNUMBERICAL_REWARD_SC? scReceiveRanknumbericalReward { get; set; }

    [ProtoMember(203)]
    public CMD_RECEIVE_SHRINK_CIRCLE_SC? scReceiveShrinkCircle { get; set; }

    [ProtoMember(204)]
    public CMD_PICKITEM_STATE_SC? scPickitemState { get; set; }

    [ProtoMember(205)]
    public CMD_NOTIFY_BRICK_STATE_SC? scNotifyBrickState { get; set; }

    [ProtoMember(206)]
    public CMD_QUERY_PLAYER_DIY_MAP_SC? scQueryPlayerDIYMap { get; set; }

    [ProtoMember(207)]
    public CMD_SAVE_PLAYER_DIY_MAP_SC? scSavePlayerDIYMap { get; set; }

    [ProtoMember(208)]
    public CMD_ACTIVE_PLAYER_DIY_MAP_SC? scActivePlayerDIYMap { get; set; }

    [ProtoMember(209)]
    public CMD_SAVE_COMMANDER_TANK_SC? scSaveCommanderTank { get; set; }

    [ProtoMember(210)]
    public CMD_USE_COMMANDER_TANK_SC? scUseCommanderTank { get; set; }

    [ProtoMember(211)]
    public CMD_NOTIFY_COMMANDER_DOUBLE_ENERGY_SC? scNotifyCommanderDoubleEnergy { get; set; }

    [ProtoMember(212)]
    public CMD_UPGRADE_PLAYER_DIY_MAP_SC? scUpgradePlayerDiyMap { get; set; }

    [ProtoMember(213)]
    public CMD_NOTIFY_UNGRADINGITEM_PLAYER_DIY_MAP_SC? scNotifyUngradingitemPlayerDiyMap { get; set; }

    [ProtoMember(214)]
    public CMD_NOTIFY_TANKUNLOCK_SC? scNotifyTankunlock { get; set; }

    [ProtoMember(215)]
    public CMD_CHANGE_TANK_IN_BATTLE_SC? scChangeTankInBattle { get; set; }

    [ProtoMember(216)]
    public CMD_UPDATE_GUIDESTEP_SC? scUpdateGuideStep { get; set; }

    [ProtoMember(217)]
    public CMD_REQ_BIGSKILLSTATE_SC? scReqBigSkillState { get; set; }

    [ProtoMember(218)]
    public CMD_MOVEEAT_OVERLAP_SC? scMoveeatOverlap { get; set; }

    [ProtoMember(219)]
    public CMD_GATHER_RESOURCEBUILDING_DIY_MAP_SC? scGatherResourceBuildingDiyMap { get; set; }

    [ProtoMember(220)]
    public CMD_QUERY_RESOURCEBUILDING_DIY_MAP_SC? scQueryResourceBuildingDiyMap { get; set; }

    [ProtoMember(221)]
    public CMD_QUERY_TOKENCHEST_SC? scQueryTokenchest { get; set; }

    [ProtoMember(222)]
    public CMD_NOTIFY_COMMANDER_OVERTIME_SC? scNotifyCommanderOvertime { get; set; }

    [ProtoMember(223)]
    public CMD_CREATE_GAME_SC? scCreateGame { get; set; }

    [ProtoMember(224)]
    public CMD_DAY_TASK_BUY_SC? scDayTaskBuy { get; set; }

    [ProtoMember(225)]
    public CMD_IMESSAGELAYER_SC? scImessageLayer { get; set; }

    [ProtoMember(226)]
    public CMD_QUERY_RANKPVE_SC? scQueryRankpve { get; set; }

    [ProtoMember(227)]
    public CMD_ITEMBAG_SC? scItemBag { get; set; }

    [ProtoMember(228)]
    public CMD_EQUIPMENT_SC? scEquipment { get; set; }

    [ProtoMember(229)]
    public CMD_EQUIPMEN_UPGRADE_SC? scEquipmenUpgrade { get; set; }

    [ProtoMember(230)]
    public CMD_SAVE_UNLOCKBLOCK_SC? scSaveUnlockblock { get; set; }

    [ProtoMember(231)]
    public CMD_USEBLOCKID_SC? scUseblockid { get; set; }

    [ProtoMember(232)]
    public CMD_SAVE_PLAYER_DIY_MAP_EXTERNINFO_SC? scSavePlayerdiymapExterninfo { get; set; }

    [ProtoMember(233)]
    public CMD_TANK_SENIOR_UPGRADE_SC? scTankSeniorUpgrade { get; set; }

    [ProtoMember(234)]
    public CMD_GETAWARD_TANK_SC? scGetawardTank { get; set; }

    [ProtoMember(235)]
    public CMD_QUERY_SPECIAL_SHOP_SC? scQuerySpecialShop { get; set; }

    [ProtoMember(236)]
    public CMD_ACTIVE_ARCHIVE_SC? scActiveArchive { get; set; }

    [ProtoMember(237)]
    public CMD_TANK_DEMOTE_SC? scTankDemote { get; set; }

    [ProtoMember(238)]
    public CMD_TANK_RESONATE_SC? scTankResonate { get; set; }

    [ProtoMember(239)]
    public CMD_TANK_SKIN_UPGRADE_SC? scTankSkinUpgrade { get; set; }

    [ProtoMember(240)]
    public CMD_TANK_TALNET_UPGRADE_SC? scTankTalnetUpgrade { get; set; }

    [ProtoMember(241)]
    public CMD_TANK_GAMECTRL_SC? scTankGamectrl { get; set; }

    [ProtoMember(242)]
    public CMD_QUERY_ARENA_LIST_SC? scQueryArenaList { get; set; }

    [ProtoMember(243)]
    public CMD_BATCH_ATT_CHANGE_SC? scBatchAttChange { get; set; }

    [ProtoMember(244)]
    public CMD_QUERY_BATTLE_HISTORY_SC? scQueryBattleHistory { get; set; }

    [ProtoMember(245)]
    public CMD_OPEN_TEAMBOSS_SC? scOpenTeamboss { get; set; }

    [ProtoMember(246)]
    public CMD_RANK_TEAM_SC? scRankTeam { get; set; }

    [ProtoMember(247)]
    public CMD_GET_PLAYBACK_SC? scGetPlayback { get; set; }

    [ProtoMember(248)]
    public CMD_FINISH_GAME_SC? scFinishGame { get; set; }

    [ProtoMember(249)]
    public CMD_GET_PLAYERRECORD_SC? scGetPlayerrecord { get; set; }

    [ProtoMember(250)]
    public CMD_SEND_MAGICGIFT_SC? scSendMagicgift { get; set; }

    [ProtoMember(251)]
    public CMD_RECV_MAGICGIFT_SC? scRecvMagicgift { get; set; }

    [ProtoMember(252)]
    public CMD_COMPOSE_EQUIPMENT_SC? scComposeEquipment { get; set; }

    [ProtoMember(253)]
    public CMD_GET_SPEC_TANK_SC? scGetSpecTank { get; set; }

    [ProtoMember(254)]
    public CMD_PING_SC? scPing { get; set; }

    [ProtoMember(255)]
    public CMD_PLAYERINFO_ACHIEVEMENT_CREATE_SC? scPlayerinfoAchievementCreate { get; set; }

    [ProtoMember(256)]
    public CMD_CHANGE_COREPROP_SC? scChangeCoreprop { get; set; }

    [ProtoMember(257)]
    public CMD_PLAYERINFO_ACHIEVEMENT_FINISH_SC? scPlayerinfoAchievementFinish { get; set; }
}

public enum GAMECMD
{
    CMD_FAST_JOINGAME = 10001,
    CMD_MOVE = 10002,
    CMD_PLAYER_APPEAR = 10003,
    CMD_GAME_FINISH = 10005,
    CMD_REPLICATE_MOVE = 10006,
    CMD_BULLET_APPEAR = 10007,
    CMD_BULLET_MOVE = 10008,
    CMD_BULLET_DISAPPEAR = 10009,
    CMD_DEATH = 10010,
    CMD_RELIVE = 10011,
    CMD_PING = 10012,
    CMD_GET_RSLIST = 10013,
    CMD_ECHO = 10014,
    CMD_BULLET_CHANGE = 10015,
    CMD_EMOTION = 10016,
    CMD_NOTIFY = 10017,
    CMD_QUERY_SEGMENT = 10018,
    CMD_ERROR_MSG = 10019,
    CMD_QUERY_ROOMLIST = 10020,
    CMD_CREATE_ROOM = 10021,
    CMD_JOIN_ROOM = 10022,
    CMD_ROOM_START = 10023,
    CMD_QUIT_ROOM = 10024,
    CMD_QUERY_CURSTATE = 10025,
    CMD_RESUME_CURSTATE = 10026,
    CMD_RS_AUTH = 10027,
    CMD_ROOM_OPEN = 10028,
    CMD_ROOM_OTHERJOIN = 10029,
    CMD_DO_SHARE = 10030,
    CMD_CHANGE_TEAMSIDE = 10031,
    CMD_BEGIN_HOLD = 10032,
    CMD_FINISH_HOLD = 10033,
    CMD_CANCEL_HOLD = 10034,
    CMD_UPDATE_TEAMSCORTE = 10035,
    CMD_TEAM_QUEUE = 10036,
    CMD_QUIT_TEAMQUEUE = 10037,
    CMD_VERSION_MUSTUPDATE = 10038,
    CMD_QUERY_BINDACCOUNT = 10039,
    CMD_DO_BINDACCOUNT = 10040,
    CMD_BACK_LOGIN = 10041,
    CMD_QUERY_ASSETS = 10042,
    CMD_SELECT_TANK = 10043,
    CMD_EQUIP_TANK = 10044,
    CMD_UPGRADE_TANK = 10045,
    CMD_FILL_BULLET = 10046,
    CMD_BUY_SHOPITEM = 10047,
    CMD_ADD_BUFF = 10048,
    CMD_SCENEENTITY_APPEAR = 10049,
    CMD_SCENEENTITY_DISAPPEAR = 10050,
    CMD_USE_SKILL = 10051,
    CMD_SKILLCOUNT_CHG = 10052,
    CMD_DEL_BUFF = 10053,
    CMD_NOTIFY_BUYBULLET = 10054,
    CMD_QUERY_ACTIVITY = 10055,
    CMD_GET_ACTIVITY = 10056,
    CMD_ATT_CHANGE = 10057,
    CMD_EXCHANGE_SOMETHING = 10059,
    CMD_ONEPKONE_QUEUE = 10060,
    CMD_ONEPKONE_QUITQUEUE = 10061,
    CMD_RESUME_PLAYCONTROL = 10062,
    CMD_NOTIFY_AICONTROL = 10063,
    CMD_PROFILE_TEST = 10064,
    CMD_PROFILE_RS = 10065,
    CMD_NOTIFY_REFRESH_LOOT = 10066,
    CMD_SCENE_LOADFINISH = 10067,
    CMD_QUERY_PLAYERINFO = 10070,
    CMD_QUERY_FOLLOW = 10071,
    CMD_FOLLOW = 10072,
    CMD_CHG_PLAYERINFO = 10073,
    CMD_ROOM_SELECT_TANK = 10074,
    CMD_ROOM_OTHER_SELECT_TANK = 10075,
    CMD_ROOM_FORCELEAVE = 10076,
    CMD_SEASON_FINISH = 10080,
    CMD_INVITE_FRIEND = 10081,
    CMD_NOTIFY_FRIEND_INVIATE = 10082,
    CMD_ANSWER_FRIEND_INVIATE = 10083,
    CMD_RANK = 10090,
    CMD_FAST_WATCH_TEST = 11000,
    CMD_SUGGEST_PLAYER = 11001,
    CMD_WATCH_PLAYER = 11002,
    CMD_QUIT_WATCH = 11003,
    CMD_ENABLE_LIVE = 11004,
    CMD_SEND_DANMU = 11005,
    CMD_DANMU_UPDATE = 11006,
    CMD_UPDATE_SPECTATOR_COUNT = 11007,
    CMD_REQUEST_MIC = 11008,
    CMD_VOICE_MSG = 11009,
    CMD_BAN_VOICE = 11010,
    CMD_BAN_DANMU = 11011,
    CMD_VOICE_END = 11022,
    CMD_UPDATE_BUFF = 11023,
    CMD_NOTIFY_UDPCHANNEL = 11060,
    CMD_UDP_CHANNEL = 11061,
    CMD_UDP_DISCONNECT = 11062,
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
    CMD_TEAM_GROUP_CHG = 11099,
    CMD_LIVESTATE_CHG = 11100,
    CMD_TEAM_GET_INVITELIST = 11101,
    CMD_TEAM_APPOINT_COMMANDER = 11102,
    CMD_TEAM_CHANGE_INFO = 11103,
    CMD_TEAM_JOIN_TEAM_NOTICE = 11104,
    CMD_QUIT_FORCE_TEAM = 11105,
    CMD_TEAM_EXPANDCAPACITY = 11106,
    CMD_TEAM_APPLY_RED = 11107,
    CMD_TEAM_LOGIN = 11108,
    CMD_TEAM_CHAT_SEND = 11109,
    CMD_TEAM_CHAT_NOTICE = 11110,
    CMD_TEAM_FIGHTTEAM_INVITE = 11111,
    CMD_TEAM_FIGHTTEAM_INVITE_NOTICE = 11112,
    CMD_SYSTEMMESSAGE_NOTICE = 11113,
    CMD_TEAM_QUEUE_UUID = 11114,
    CMD_TEAM_MSG_NOTICE = 11115,
    CMD_TEAM_HONOR_QUEUE = 11116,
    CMD_PLAYERINFO_ACHIEVEMENT = 11117,
    CMD_PLAYERINFO_ACHIEVEMENT_RECEIVE = 11118,
    CMD_PLAYERINFO_ACHIEVEMENT_RED = 11119,
    CMD_PLAYERINFO_ACHIVEMENT_LOGIN = 11120,
    CMD_TEAM_MEMBER_UPDATE = 11121,
    CMD_DAY_TASK_REQ = 11130,
    CMD_DAY_TASK_GET_REWARD = 11131,
    CMD_DAY_TASK_REQ_RED = 11132,
    CMD_DAY_TASK_GET_CHEST_REWARD = 11133,
    CMD_DAY_TASK_SHARE = 11134,
    CMD_CHAMPIONSHIP_QUERY_LIST = 11200,
    CMD_CHAMPIONSHIP_CLICK_ATTEND = 11201,
    CMD_CHAMPIONSHIP_QUERY_DETAIL = 11202,
    CMD_CHAMPIONSHIP_CLICK_START = 11204,
    CMD_CHAMPIONSHIP_INVITE = 11205,
    CMD_CHAMPIONSHIP_RESULT = 11206,
    CMD_CHAMPIONSHIP_CHG_TANK = 11207,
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
    CMD_BECURE = 11601,
    CMD_QUERY_STORELIST = 11602,
    CMD_QUERY_SIGNIN = 11701,
    CMD_SIGNIN_GETAWARD = 11702,
    CMD_REQ_ITEMBAG_INFO = 11710,
    CMD_RUNE_ON_ITEM = 11711,
    CMD_RUNE_DOWN_ITEM = 11712,
    CMD_OPEN_CHEST = 11713,
    CMD_OPEN_CHEST_DETAIL = 11714,
    CMD_OPEN_RUNE_RED = 11715,
    CMD_REQ_RUNEPAGE_INFO = 11716,
    CMD_SELL_RUNEITEM = 11717,
    CMD_NOTIFY_RUNEPAGE_INFO = 11718,
    CMD_NOTIFY_ITEMBAG_INFO = 11719,
    CMD_QUERY_SHOP = 11720,
    CMD_CDKEY_COVERT = 11721,
    CMD_ONEKEY_RUNE_DOWN_ITEM = 11730,
    CMD_CREATE_NEW_RUNE_PAGE = 11731,
    CMD_CHANGE_RUNE_PAGE_NAME = 11732,
    CMD_OPEN_RUNE_SLOT = 11733,
    CMD_REQ_RUNEPAGE_BRIEF_INFO_IN_ROOM = 11734,
    CMD_USE_RUNEPAGE_IN_ROOM = 11735,
    CMD_RESET_ANZHUANG_RED = 11736,
    CMD_NOTIFY_PLAYER_LEVELANDEXP = 11740,
    CMD_QUERY_IF_HAVE_GUID = 11750,
    CMD_REQ_IF_SKIP_GUID = 11751,
    CMD_ADD_EXP = 11800,
    CMD_DROP_LEVEL = 11801,
    CMD_NPC_DISAPPEAR = 11803,
    CMD_FORTRESS_NPC_RELIVETIME = 11804,
    CMD_SET_TMPSKILL = 11805,
    CMD_USE_TMPSKILL = 11806,
    CMD_PROP_UPGRADE_NOTICE_CHOOSE = 11901,
    CMD_PROP_UPGRADE_CHOOSE = 11902,
    CMD_QUERY_FUNC_OPEN = 11910,
    CMD_MISC_QUEUE = 12000,
    CMD_MISC_QUIT_QUEUE = 12001,
    CMD_COMMONSKILL_CHG = 12002,
    CMD_SKILL_CD_CHG = 12003,
    CMD_TANK_PROP_UPGRADE = 12010,
    CMD_QUERY_GAMERULE = 12011,
    CMD_CHAT = 12012,
    CMD_ADD_GRABITEM = 12013,
    CMD_DEL_GRABITEM = 12014,
    CMD_NOTIFY_GAMESTATE = 12015,
    CMD_ROOM_CHAT_SEND = 12016,
    CMD_ROOM_CHAT_NOTICE = 12017,
    CMD_QUERY_ROOM = 12018,
    CMD_TEAM_CHATHISTORY_QUEUE = 12019,
    CMD_MOBILE_AD_EVENT = 12020,
    CMD_CONTRIBUTION_TEAM = 12021,
    CMD_CHEST_COUNTDOWN = 12022,
    CMD_TEAM_FIGHTTEAM_ROOMLIST = 12023,
    CMD_QUERY_EVERYDAY_SHOP = 12024,
    CMD_ENTER_SOCCER = 12025,
    CMD_SAVE_INVITATIONCODE = 12026,
    CMD_QUERY_RANKNUMBERICAL = 12027,
    CMD_QUERY_RANKNUMBERICAL_REWARD = 12028,
    CMD_RECEIVE_RANKNUMBERICAL_REWARD = 12029,
    CMD_RECEIVE_SHRINK_CIRCLE = 12030,
    CMD_PICKITEM_STATE = 12031,
    CMD_NOTIFY_BRICK_STATE = 12032,
    CMD_QUERY_PLAYER_DIY_MAP = 12033,
    CMD_SAVE_PLAYER_DIY_MAP = 12034,
    CMD_ACTIVE_PLAYER_DIY_MAP = 12035,
    CMD_SAVE_COMMANDER_TANK = 12036,
    CMD_USE_COMMANDER_TANK = 12037,
    CMD_NOTIFY_COMMANDER_DOUBLE_ENERGY = 12038,
    CMD_UPGRADE_PLAYER_DIY_MAP = 12039,
    CMD_NOTIFY_UNGRADINGITEM_PLAYER_DIY_MAP = 12040,
    CMD_NOTIFY_TANKUNLOCK = 12041,
    CMD_CHANGE_TANK_IN_BATTLE = 12042,
    CMD_UPDATE_GUIDESTEP = 12043,
    CMD_REQ_BIGSKILLSTATE = 12044,
    CMD_MOVEEAT_OVERLAP = 12045,
    CMD_GATHER_RESOURCEBUILDING_DIY_MAP = 12046,
    CMD_QUERY_RESOURCEBUILDING_DIY_MAP = 12047,
    CMD_QUERY_TOKENCHEST = 12048,
    CMD_NOTIFY_COMMANDER_OVERTIME = 12049,
    CMD_CREATE_GAME = 12050,
    CMD_FINISH_GAME = 12051,
    CMD_DAY_TASK_BUY = 12052,
    CMD_IMESSAGELAYER = 12053,
    CMD_QUERY_RANKPVE = 12054,
    CMD_ITEMBAG = 12055,
    CMD_EQUIPMENT = 12056,
    CMD_EQUIPMEN_UPGRADE = 12057,
    CMD_SAVE_UNLOCKBLOCK = 12058,
    CMD_USEBLOCKID = 12059,
    CMD_SAVE_PLAYER_DIY_MAP_EXTERNINFO = 12060,
    CMD_TANK_SENIOR_UPGRADE = 12061,
    CMD_GETAWARD_TANK = 12062,
    CMD_QUERY_SPECIAL_SHOP = 12063,
    CMD_ACTIVE_ARCHIVE = 12064,
    CMD_TANK_DEMOTE = 12065,
    CMD_TANK_RESONATE = 12066,
    CMD_TANK_SKIN_UPGRADE = 12067,
    CMD_TANK_TALNET_UPGRADE = 12068,
    CMD_TANK_GAMECTRL = 12069,
    CMD_QUERY_ARENA_LIST = 12070,
    CMD_BATCH_ATT_CHANGE = 12071,
    CMD_QUERY_BATTLE_HISTORY = 12072,
    CMD_OPEN_TEAMBOSS = 12073,
    CMD_RANK_TEAM = 12074,
    CMD_GET_PLAYBACK = 12075,
    CMD_SEND_MAGICGIFT = 12076,
    CMD_RECV_MAGICGIFT = 12077,
    CMD_GET_PLAYERRECORD = 12078,
    CMD_COMPOSE_EQUIPMENT = 12079,
    CMD_GET_SPEC_TANK = 12080,
    CMD_PLAYERINFO_ACHIEVEMENT_CREATE = 12081,
    CMD_CHANGE_COREPROP = 12082,
    CMD_PLAYERINFO_ACHIEVEMENT_FINISH = 12083,
    CMD_NPC_APPEAR = 101802,
}
