using System.ComponentModel;
using ProtoBuf;

namespace Pimm.Shared.Protocol;

[ProtoContract]
public sealed class AccountCustom : Extensible
{
    [ProtoMember(1, IsRequired = true)]
    public string channelKey { get; set; } = "";

    [ProtoMember(2, IsRequired = true)]
    public string userSid { get; set; } = "";

    [ProtoMember(3, IsRequired = true)]
    public string userToken { get; set; } = "";
}

[ProtoContract]
public sealed class AccountGameCenter : Extensible
{
    [ProtoMember(1, IsRequired = true)]
    public string strPlayerID { get; set; } = "";

    [ProtoMember(2), DefaultValue("")]
    public string strAccessToken { get; set; } = "";
}

[ProtoContract]
public sealed class AccountGoogle : Extensible
{
    [ProtoMember(1, IsRequired = true)]
    public string strID { get; set; } = "";

    [ProtoMember(2), DefaultValue("")]
    public string strIDToken { get; set; } = "";
}

[ProtoContract]
public sealed class AccountMI : Extensible
{
    [ProtoMember(1, IsRequired = true)]
    public string strUUID { get; set; } = "";

    [ProtoMember(2, IsRequired = true)]
    public string strSession { get; set; } = "";
}

[ProtoContract]
public sealed class AccountMsSDK : Extensible
{
    [ProtoMember(1, IsRequired = true)]
    public string strOpenID { get; set; } = "";

    [ProtoMember(2), DefaultValue("")]
    public string strAccessToken { get; set; } = "";
}

[ProtoContract]
public sealed class AccountOppo : Extensible
{
    [ProtoMember(1, IsRequired = true)]
    public string ssoid { get; set; } = "";

    [ProtoMember(2, IsRequired = true)]
    public string strToken { get; set; } = "";
}

[ProtoContract]
public sealed class AccountProfile : Extensible
{
    [ProtoMember(1, IsRequired = true)]
    public string strName { get; set; } = "";

    [ProtoMember(2, IsRequired = true)]
    public int iHeadId { get; set; }

    [ProtoMember(3, IsRequired = true)]
    public int iAge { get; set; }

    [ProtoMember(4, IsRequired = true)]
    public int iSex { get; set; }

    [ProtoMember(5, IsRequired = true)]
    public string strSignature { get; set; } = "";

    [ProtoMember(6), DefaultValue("")]
    public string strPhoneNO { get; set; } = "";

    [ProtoMember(7), DefaultValue("")]
    public string strAddress { get; set; } = "";

    [ProtoMember(8), DefaultValue("")]
    public string strRealName { get; set; } = "";

    [ProtoMember(9), DefaultValue("")]
    public string strFlag { get; set; } = "";
}

[ProtoContract]
public sealed class AccountSegment : Extensible
{
    [ProtoMember(1, IsRequired = true)]
    public int iSegment { get; set; }

    [ProtoMember(2, IsRequired = true)]
    public int iStar { get; set; }

    [ProtoMember(3, IsRequired = true)]
    public int iCup { get; set; }

    [ProtoMember(4, IsRequired = true)]
    public int iExp { get; set; }

    [ProtoMember(5), DefaultValue(1)]
    public int iTeamSegment { get; set; } = 1;

    [ProtoMember(6)]
    public int iTeamStar { get; set; }

    [ProtoMember(7)]
    public int iKillCount { get; set; }

    [ProtoMember(8)]
    public int iDeathCount { get; set; }

    [ProtoMember(9)]
    public int iCurSeason { get; set; }

    [ProtoMember(10)]
    public List<SeasonRecord> stSeasonSegmentRecord { get; } = [];

    [ProtoMember(11)]
    public List<SeasonRecord> stSeasonTeamSegmentRecord { get; } = [];

    [ProtoMember(12)]
    public bool bReset { get; set; }

    [ProtoMember(13)]
    public uint iVoteCount { get; set; }

    [ProtoMember(14)]
    public int iHistoryMaxSegment { get; set; }

    [ProtoMember(15)]
    public int iHistoryMaxTeamSegment { get; set; }

    [ProtoMember(16), DefaultValue("")]
    public string strTeamUUID { get; set; } = "";

    [ProtoMember(17), DefaultValue("")]
    public string strTeamName { get; set; } = "";

    [ProtoMember(18)]
    public int iQuitTeamTime { get; set; }

    [ProtoMember(19)]
    public bool bFinishGuide { get; set; }

    [ProtoMember(20)]
    public int iPlayerLevel { get; set; }

    [ProtoMember(21)]
    public int iPlayerExp { get; set; }

    [ProtoMember(22)]
    public int iLastUseRunePageId { get; set; }

    [ProtoMember(23)]
    public int iJoinTeamTraingCount { get; set; }

    [ProtoMember(24)]
    public int iContinueWinMiscCount { get; set; }

    [ProtoMember(25)]
    public List<int> alreadyFuncOpenList { get; } = [];

    [ProtoMember(26)]
    public int iJoinMiscGamesCount { get; set; }

    [ProtoMember(27)]
    public List<ActorFightRecord> szActorFightRecord { get; } = [];

    [ProtoMember(28)]
    public int iCupsWeek { get; set; }

    [ProtoMember(29)]
    public int iCupsMonth { get; set; }

    [ProtoMember(30)]
    public int iLastUpdateCupTime { get; set; }

    [ProtoMember(31)]
    public int accMaxRecord { get; set; }

    [ProtoMember(32)]
    public int iLastLoginTime { get; set; }

    [ProtoMember(33)]
    public int iCurSeasonLeftSec { get; set; }

    [ProtoMember(34)]
    public int iValiantPoint { get; set; }

    [ProtoMember(35)]
    public NumbericalRankRecord? RankRecord { get; set; }

    [ProtoMember(36), DefaultValue("")]
    public string strInvitationCode { get; set; } = "";

    [ProtoMember(37)]
    public List<InvitationInfo> lstInvitationList { get; } = [];

    [ProtoMember(38)]
    public List<InvitationInfo> lstInvitationListOwner { get; } = [];

    [ProtoMember(39)]
    public int iFlagSynData { get; set; }

    [ProtoMember(40)]
    public int iUpgradeTankCount { get; set; }

    [ProtoMember(41)]
    public int iGuideStep { get; set; }

    [ProtoMember(42)]
    public int iMatchPoint { get; set; }

    [ProtoMember(43), DefaultValue(1)]
    public int iGamePVENodeID { get; set; } = 1;

    [ProtoMember(44)]
    public List<stGamePVEData> lstGamePVEData { get; } = [];

    [ProtoMember(45)]
    public int iMatchPointFail { get; set; }

    [ProtoMember(46)]
    public List<stGamePVEDataNormal> lstGamePVEDataNormal { get; } = [];

    [ProtoMember(47)]
    public int iFeatures { get; set; }

    [ProtoMember(48)]
    public int iUnlockblockValue { get; set; }

    [ProtoMember(49), DefaultValue(4)]
    public int teamSegRight { get; set; } = 4;

    [ProtoMember(50)]
    public bool bRobotData { get; set; }

    [ProtoMember(51)]
    public List<stGameExoticData> lstGameExoticData { get; } = [];

    [ProtoMember(52)]
    public int iLastRobotAttackTime { get; set; }
}

[ProtoContract]
public sealed class AccountUC : Extensible
{
    [ProtoMember(1, IsRequired = true)]
    public string sid { get; set; } = "";
}

[ProtoContract]
public sealed class AccountChannelSix : Extensible
{
    [ProtoMember(1), DefaultValue("")]
    public string strToken { get; set; } = "";

    [ProtoMember(2), DefaultValue("")]
    public string strUDID { get; set; } = "";
}

[ProtoContract]
public sealed class ActorFightRecord : Extensible
{
    [ProtoMember(1, IsRequired = true)]
    public int iModeId { get; set; }

    [ProtoMember(2, IsRequired = true)]
    public int iWinFirstCnt { get; set; }

    [ProtoMember(3)]
    public int iWinCount { get; set; }

    [ProtoMember(4)]
    public int iBattleCount { get; set; }

    [ProtoMember(5)]
    public int iMVPCount { get; set; }
}

[ProtoContract]
public sealed class GameAccount : Extensible
{
    [ProtoMember(1), DefaultValue("")]
    public string strUUID { get; set; } = "";

    [ProtoMember(2)]
    public AccountMsSDK? qqwxAccount { get; set; }

    [ProtoMember(3)]
    public int iAccountType { get; set; }

    [ProtoMember(4)]
    public AccountGoogle? googleAccount { get; set; }

    [ProtoMember(5)]
    public AccountGameCenter? gameCenterAccount { get; set; }

    [ProtoMember(6)]
    public AccountChannelSix? channelSixAccount { get; set; }

    [ProtoMember(7)]
    public AccountUC? ucAccount { get; set; }

    [ProtoMember(8)]
    public AccountMI? miAccount { get; set; }

    [ProtoMember(9)]
    public AccountOppo? oppoAccount { get; set; }

    [ProtoMember(10)]
    public AccountCustom? customAccount { get; set; }
}

[ProtoContract]
public sealed class stGameExoticData : Extensible
{
    [ProtoMember(51)]
    public int iExoticNodeID { get; set; }

    [ProtoMember(52)]
    public int iBattleCount { get; set; }
}

[ProtoContract]
public sealed class stGamePVEData : Extensible
{
    [ProtoMember(1, IsRequired = true)]
    public int iGamePVENodeID { get; set; }

    [ProtoMember(2, IsRequired = true)]
    public int iLeftTime { get; set; }

    [ProtoMember(3)]
    public int iBeginTime { get; set; }

    [ProtoMember(4)]
    public int iRequieTime { get; set; }

    [ProtoMember(5), DefaultValue(1)]
    public int iLeftCount { get; set; } = 1;

    [ProtoMember(6)]
    public int iCostIndex { get; set; }
}

[ProtoContract]
public sealed class stGamePVEDataNormal : Extensible
{
    [ProtoMember(1, IsRequired = true)]
    public int iGamePVENodeID { get; set; }

    [ProtoMember(2, IsRequired = true)]
    public int iLastTime { get; set; }
}

[ProtoContract]
public sealed class CMD_PING_SC : Extensible
{
    [ProtoMember(1)]
    public ulong iTimeMilliseconds { get; set; }
}

[ProtoContract]
public sealed class CMD_GET_RSLIST_SC : Extensible
{
    [ProtoMember(1)]
    public List<string> szIpList { get; } = [];
}

[ProtoContract]
public sealed class CMD_NOTIFY_SC : Extensible
{
    [ProtoMember(1, IsRequired = true)]
    public string strMessage { get; set; } = "";
}

[ProtoContract]
public sealed class CMD_ERROR_MSG_SC : Extensible
{
    [ProtoMember(1, IsRequired = true)]
    public string strErrorMsg { get; set; } = "";

    [ProtoMember(2)]
    public int iErrorCode { get; set; }
}

[ProtoContract]
public sealed class CMD_QUERY_CURSTATE_CS : Extensible
{
}

[ProtoContract]
public sealed class CMD_QUERY_CURSTATE_SC : Extensible
{
    [ProtoMember(1, IsRequired = true)]
    public int iPlayerState { get; set; }
}

[ProtoContract]
public sealed class CMD_RESUME_CURSTATE_CS : Extensible
{
    [ProtoMember(1, IsRequired = true)]
    public int iPlayerState { get; set; }
}

[ProtoContract]
public sealed class CMD_RESUME_CURSTATE_SC : Extensible
{
    [ProtoMember(1, IsRequired = true)]
    public int iResult { get; set; }
}

[ProtoContract]
public sealed class CMD_RS_AUTH_CS : Extensible
{
    [ProtoMember(1, IsRequired = true)]
    public GameAccount? accountInfo { get; set; }

    [ProtoMember(3, IsRequired = true)]
    public int iVersion { get; set; }

    [ProtoMember(8), DefaultValue("")]
    public string channel { get; set; } = "";

    [ProtoMember(9), DefaultValue("")]
    public string sub_channel { get; set; } = "";

    [ProtoMember(10), DefaultValue("")]
    public string plat { get; set; } = "";

    [ProtoMember(11), DefaultValue("")]
    public string udid { get; set; } = "";

    /// <summary>The token that the server handed out with the first login: an account id alone proves nothing, others see it.</summary>
    [ProtoMember(12), DefaultValue("")]
    public string strToken { get; set; } = "";
}

[ProtoContract]
public sealed class CMD_RS_AUTH_SC : Extensible
{
    [ProtoMember(1, IsRequired = true)]
    public int iResult { get; set; }

    [ProtoMember(2), DefaultValue("")]
    public string strUUID { get; set; } = "";

    [ProtoMember(3)]
    public bool bServerRepair { get; set; }

    [ProtoMember(14)]
    public bool bNewRole { get; set; }

    [ProtoMember(15)]
    public int iReason { get; set; }

    [ProtoMember(16), DefaultValue("")]
    public string strToken { get; set; } = "";

    [ProtoMember(17)]
    public int iCreateTime { get; set; }

    [ProtoMember(18)]
    public ulong iTimeMilliseconds { get; set; }
}

[ProtoContract]
public sealed class CMD_QUERY_BINDACCOUNT_CS : Extensible
{
    [ProtoMember(1, IsRequired = true)]
    public GameAccount? account { get; set; }
}

[ProtoContract]
public sealed class CMD_QUERY_BINDACCOUNT_SC : Extensible
{
    [ProtoMember(1, IsRequired = true)]
    public int iResult { get; set; }

    [ProtoMember(2)]
    public bool bAccountHaveData { get; set; }

    [ProtoMember(3)]
    public AccountSegment? netAccountSegment { get; set; }
}

[ProtoContract]
public sealed class CMD_DO_BINDACCOUNT_CS : Extensible
{
    [ProtoMember(1, IsRequired = true)]
    public GameAccount? account { get; set; }

    [ProtoMember(2)]
    public bool useCurrentData { get; set; }
}

[ProtoContract]
public sealed class CMD_DO_BINDACCOUNT_SC : Extensible
{
    [ProtoMember(1, IsRequired = true)]
    public int iResult { get; set; }

    [ProtoMember(2)]
    public GameAccount? account { get; set; }

    [ProtoMember(3)]
    public AccountSegment? segment { get; set; }

    [ProtoMember(4)]
    public AccountAssets? assets { get; set; }
}

[ProtoContract]
public sealed class CMD_PROFILE_TEST_CS : Extensible
{
    [ProtoMember(1, IsRequired = true)]
    public int iMsgID { get; set; }

    [ProtoMember(2, IsRequired = true)]
    public string strGameObjectAddress { get; set; } = "";
}

[ProtoContract]
public sealed class CMD_PROFILE_TEST_SC : Extensible
{
    [ProtoMember(1, IsRequired = true)]
    public int iMsgID { get; set; }
}

[ProtoContract]
public sealed class CMD_PROFILE_RS_SC : Extensible
{
    [ProtoMember(1, IsRequired = true)]
    public int iMsgID { get; set; }
}

[ProtoContract]
public sealed class CMD_NOTIFY_UDPCHANNEL_SC : Extensible
{
    [ProtoMember(1, IsRequired = true)]
    public string strChannelToken { get; set; } = "";

    [ProtoMember(2, IsRequired = true)]
    public long tcp { get; set; }

    [ProtoMember(3), DefaultValue("")]
    public string strTcp { get; set; } = "";
}

[ProtoContract]
public sealed class CMD_UDP_CHANNEL_CS : Extensible
{
    [ProtoMember(1, IsRequired = true)]
    public string strChannelToken { get; set; } = "";

    [ProtoMember(2, IsRequired = true)]
    public long tcp { get; set; }

    [ProtoMember(3), DefaultValue("")]
    public string strTcp { get; set; } = "";
}

[ProtoContract]
public sealed class CMD_RED_NOTICE_SC : Extensible
{
    [ProtoMember(1, IsRequired = true)]
    public int iResult { get; set; }

    [ProtoMember(2, IsRequired = true)]
    public int iUpdateType { get; set; }

    [ProtoMember(3)]
    public bool bNoticeFollow { get; set; }

    [ProtoMember(4)]
    public bool bNoticeFollower { get; set; }

    [ProtoMember(5)]
    public bool bNoticeRival { get; set; }
}

[ProtoContract]
public sealed class CMD_PUSH_ASSERT_SC : Extensible
{
    [ProtoMember(1, IsRequired = true)]
    public int iResult { get; set; }

    [ProtoMember(2)]
    public AccountAssets? updateAssets { get; set; }
}

[ProtoContract]
public sealed class CMD_KICK_OFF_SC : Extensible
{
    [ProtoMember(1, IsRequired = true)]
    public int iReason { get; set; }
}

[ProtoContract]
public sealed class CM_QUERY_ACCOUNT_PROFILE_SC : Extensible
{
    [ProtoMember(1, IsRequired = true)]
    public int iResult { get; set; }

    [ProtoMember(2)]
    public AccountProfile? profile { get; set; }
}

[ProtoContract]
public sealed class CM_SET_ACCOUNT_PROFILE_CS : Extensible
{
    [ProtoMember(1, IsRequired = true)]
    public AccountProfile? profile { get; set; }

    [ProtoMember(2, IsRequired = true)]
    public bool bCreate { get; set; }

    [ProtoMember(3), DefaultValue("")]
    public string strSuggester { get; set; } = "";
}

[ProtoContract]
public sealed class CM_SET_ACCOUNT_PROFILE_SC : Extensible
{
    [ProtoMember(1, IsRequired = true)]
    public int iResult { get; set; }

    [ProtoMember(2)]
    public AccountProfile? profile { get; set; }

    [ProtoMember(3)]
    public bool bCreate { get; set; }
}

[ProtoContract]
public sealed class CMD_QUERY_MONEY_SC : Extensible
{
    [ProtoMember(1, IsRequired = true)]
    public int iResult { get; set; }

    [ProtoMember(2)]
    public int iGold { get; set; }

    [ProtoMember(3)]
    public int iDiamond { get; set; }

    [ProtoMember(4)]
    public int iCocoaBeans { get; set; }
}

[ProtoContract]
public sealed class CMD_FINISH_NEW_GUIDE_SC : Extensible
{
    [ProtoMember(1, IsRequired = true)]
    public int iGameLeftTime { get; set; }
}

[ProtoContract]
public sealed class CMD_GUIDE_STEP_CS : Extensible
{
    [ProtoMember(1, IsRequired = true)]
    public int iStep { get; set; }

    [ProtoMember(2)]
    public List<PBVector3> pointList { get; } = [];

    [ProtoMember(3)]
    public List<PBVector3> moveTargetList { get; } = [];
}

[ProtoContract]
public sealed class CMD_SET_PLAYERCOUNTRY_SC : Extensible
{
    [ProtoMember(1, IsRequired = true)]
    public int iEntityHandle { get; set; }

    [ProtoMember(2, IsRequired = true)]
    public string strCountry { get; set; } = "";

    [ProtoMember(3), DefaultValue("")]
    public string strRegion { get; set; } = "";

    [ProtoMember(4), DefaultValue("")]
    public string strNickName { get; set; } = "";
}

[ProtoContract]
public sealed class CMD_BECURE_SC : Extensible
{
    [ProtoMember(1, IsRequired = true)]
    public int hBeCureEntity { get; set; }

    [ProtoMember(2, IsRequired = true)]
    public int iBeCureHpVal { get; set; }

    [ProtoMember(3, IsRequired = true)]
    public int iCurHp { get; set; }
}

[ProtoContract]
public sealed class CMD_QUERY_IF_HAVE_GUID_CS : Extensible
{
}

[ProtoContract]
public sealed class CMD_QUERY_IF_HAVE_GUID_SC : Extensible
{
    [ProtoMember(1, IsRequired = true)]
    public int iResult { get; set; }

    [ProtoMember(2)]
    public bool bGuidFinish { get; set; }

    [ProtoMember(3)]
    public bool bInFight { get; set; }
}

[ProtoContract]
public sealed class CMD_REQ_IF_SKIP_GUID_CS : Extensible
{
    [ProtoMember(1, IsRequired = true)]
    public bool bSkipGuid { get; set; }
}

[ProtoContract]
public sealed class CMD_REQ_IF_SKIP_GUID_SC : Extensible
{
    [ProtoMember(1, IsRequired = true)]
    public int iResult { get; set; }

    [ProtoMember(2)]
    public bool bSkipGuid { get; set; }

    [ProtoMember(3)]
    public bool bCurGuidFinish { get; set; }

    [ProtoMember(4)]
    public int iTankID { get; set; }
}

[ProtoContract]
public sealed class CMD_QUERY_FUNC_OPEN_CS : Extensible
{
}

[ProtoContract]
public sealed class CMD_QUERY_FUNC_OPEN_SC : Extensible
{
    [ProtoMember(1, IsRequired = true)]
    public int iResult { get; set; }

    [ProtoMember(2)]
    public List<int> iAlreadyOpenList { get; } = [];
}

[ProtoContract]
public sealed class CMD_MOBILE_AD_EVENT_CS : Extensible
{
    [ProtoMember(1, IsRequired = true)]
    public int iEventId { get; set; }
}

[ProtoContract]
public sealed class CMD_SAVE_INVITATIONCODE_CS : Extensible
{
    [ProtoMember(1, IsRequired = true)]
    public string strCode { get; set; } = "";
}

[ProtoContract]
public sealed class CMD_SAVE_INVITATIONCODE_SC : Extensible
{
    [ProtoMember(1, IsRequired = true)]
    public int iResult { get; set; }

    [ProtoMember(2)]
    public List<AwardUnit> szAwardList { get; } = [];
}

[ProtoContract]
public sealed class CMD_UPDATE_GUIDESTEP_CS : Extensible
{
    [ProtoMember(1, IsRequired = true)]
    public int iGuideStep { get; set; }
}

[ProtoContract]
public sealed class CMD_UPDATE_GUIDESTEP_SC : Extensible
{
    [ProtoMember(1, IsRequired = true)]
    public int iResult { get; set; }

    [ProtoMember(2, IsRequired = true)]
    public int iGuideStep { get; set; }
}

[ProtoContract]
public sealed class CMD_IMESSAGELAYER_CS : Extensible
{
    [ProtoMember(1, IsRequired = true)]
    public int iIMessageLayerMethodID { get; set; }

    [ProtoMember(2), DefaultValue("")]
    public string strParamUUID { get; set; } = "";

    [ProtoMember(3)]
    public int iParamType { get; set; }

    [ProtoMember(4)]
    public int iParamValue { get; set; }

    [ProtoMember(5)]
    public List<stPlayerProperty> lstMessgeProperty { get; } = [];
}

[ProtoContract]
public sealed class CMD_IMESSAGELAYER_SC : Extensible
{
    [ProtoMember(1, IsRequired = true)]
    public int iResult { get; set; }

    [ProtoMember(2, IsRequired = true)]
    public int iIMessageLayerMethodID { get; set; }

    [ProtoMember(3), DefaultValue("")]
    public string strParamUUID { get; set; } = "";

    [ProtoMember(4)]
    public int iParamType { get; set; }

    [ProtoMember(5)]
    public int iParamValue { get; set; }
}

[ProtoContract]
public sealed class AttData : Extensible
{
    [ProtoMember(1, IsRequired = true)]
    public int iPropID { get; set; }

    [ProtoMember(2, IsRequired = true)]
    public int iType { get; set; }

    [ProtoMember(3)]
    public int iIntValue { get; set; }

    [ProtoMember(4)]
    public float floatValue { get; set; }
}

[ProtoContract]
public sealed class BoxShape : Extensible
{
    [ProtoMember(1, IsRequired = true)]
    public float x { get; set; }

    [ProtoMember(2, IsRequired = true)]
    public float y { get; set; }

    [ProtoMember(3, IsRequired = true)]
    public float z { get; set; }
}

[ProtoContract]
public sealed class BuffInfo : Extensible
{
    [ProtoMember(1, IsRequired = true)]
    public int iBuffID { get; set; }

    [ProtoMember(2, IsRequired = true)]
    public int iLeftTime { get; set; }

    [ProtoMember(3)]
    public int iOverlap { get; set; }
}

[ProtoContract]
public sealed class BulletBaseInfo : Extensible
{
    [ProtoMember(1, IsRequired = true)]
    public int bulletHandle { get; set; }

    [ProtoMember(2, IsRequired = true)]
    public PBVector3? pos { get; set; }

    [ProtoMember(3, IsRequired = true)]
    public float rotation { get; set; }

    [ProtoMember(4)]
    public float speed { get; set; }

    [ProtoMember(5)]
    public int iSide { get; set; }

    [ProtoMember(6)]
    public int masterHandle { get; set; }

    [ProtoMember(7)]
    public int iBulletId { get; set; }
}

[ProtoContract]
public sealed class BulletHitInfo : Extensible
{
    [ProtoMember(1, IsRequired = true)]
    public int entityHandle { get; set; }

    [ProtoMember(2, IsRequired = true)]
    public int targetHandle { get; set; }

    [ProtoMember(3)]
    public bool bHit { get; set; }
}

[ProtoContract]
public sealed class CapsuleShape : Extensible
{
    [ProtoMember(1, IsRequired = true)]
    public float radius { get; set; }

    [ProtoMember(2, IsRequired = true)]
    public float height { get; set; }
}

[ProtoContract]
public sealed class DanmuMsgItem : Extensible
{
    [ProtoMember(1, IsRequired = true)]
    public string strUUID { get; set; } = "";

    [ProtoMember(2, IsRequired = true)]
    public string strNickName { get; set; } = "";

    [ProtoMember(3, IsRequired = true)]
    public string strMessage { get; set; } = "";

    [ProtoMember(4)]
    public int iSex { get; set; }
}

[ProtoContract]
public sealed class Fixbuilding : Extensible
{
    [ProtoMember(1, IsRequired = true)]
    public int iSide { get; set; }

    [ProtoMember(2, IsRequired = true)]
    public int iCount { get; set; }
}

[ProtoContract]
public sealed class FortressState : Extensible
{
    [ProtoMember(1, IsRequired = true)]
    public int iFortressID { get; set; }

    [ProtoMember(2, IsRequired = true)]
    public bool bHolded { get; set; }

    [ProtoMember(3, IsRequired = true)]
    public int iHoldSide { get; set; }
}

[ProtoContract]
public sealed class GameMemberList : Extensible
{
    [ProtoMember(1, IsRequired = true)]
    public int iHeadID { get; set; }

    [ProtoMember(2, IsRequired = true)]
    public int iKillCount { get; set; }

    [ProtoMember(3, IsRequired = true)]
    public int iDeadCount { get; set; }

    [ProtoMember(4)]
    public bool bMVP { get; set; }

    [ProtoMember(5)]
    public bool bHoldKing { get; set; }

    [ProtoMember(6)]
    public int iRank { get; set; }

    [ProtoMember(7), DefaultValue("")]
    public string strPlayerName { get; set; } = "";

    [ProtoMember(8), DefaultValue("")]
    public string strUUID { get; set; } = "";

    [ProtoMember(9)]
    public int iSide { get; set; }

    [ProtoMember(10)]
    public int iTankID { get; set; }

    [ProtoMember(11)]
    public int iAssistantCount { get; set; }

    [ProtoMember(12)]
    public int iTankSkinId { get; set; }

    [ProtoMember(13)]
    public List<string> vecNationalFlag { get; } = [];

    [ProtoMember(14)]
    public int iScore { get; set; }

    [ProtoMember(15), DefaultValue("")]
    public string strTeamName { get; set; } = "";

    [ProtoMember(16)]
    public int iValiantPoint { get; set; }

    [ProtoMember(17)]
    public int iGetValiantPoint { get; set; }

    [ProtoMember(18)]
    public int iPlayerLV { get; set; }

    [ProtoMember(19)]
    public int iPlayerEXP { get; set; }

    [ProtoMember(20)]
    public int iPeerValiantPoint { get; set; }

    [ProtoMember(21)]
    public int iPeerGetValiantPoint { get; set; }

    [ProtoMember(22)]
    public int iPeerPlayerLV { get; set; }
}

[ProtoContract]
public sealed class GameScene : Extensible
{
    [ProtoMember(1)]
    public List<SceneItem> szSceneItemList { get; } = [];
}

[ProtoContract]
public sealed class MoveSave : Extensible
{
    [ProtoMember(1, IsRequired = true)]
    public float timeStamp { get; set; }

    [ProtoMember(2)]
    public PBVector3? resultPos { get; set; }

    [ProtoMember(3)]
    public float speed { get; set; }

    [ProtoMember(4)]
    public float rotation { get; set; }

    [ProtoMember(5)]
    public bool bFire { get; set; }

    [ProtoMember(6)]
    public float shootRotation { get; set; }
}

[ProtoContract]
public sealed class PBQuat : Extensible
{
    [ProtoMember(1, IsRequired = true)]
    public float x { get; set; }

    [ProtoMember(2, IsRequired = true)]
    public float y { get; set; }

    [ProtoMember(3, IsRequired = true)]
    public float z { get; set; }

    [ProtoMember(4, IsRequired = true)]
    public float w { get; set; }
}

[ProtoContract]
public sealed class PBVector3 : Extensible
{
    [ProtoMember(1, IsRequired = true)]
    public float x { get; set; }

    [ProtoMember(2, IsRequired = true)]
    public float y { get; set; }

    [ProtoMember(3, IsRequired = true)]
    public float z { get; set; }
}

[ProtoContract]
public sealed class PlayerAppear : Extensible
{
    [ProtoMember(1, IsRequired = true)]
    public int objectHandle { get; set; }

    [ProtoMember(2, IsRequired = true)]
    public string strNickName { get; set; } = "";

    [ProtoMember(3, IsRequired = true)]
    public PBVector3? pos { get; set; }

    [ProtoMember(4, IsRequired = true)]
    public float rotation { get; set; }

    [ProtoMember(5, IsRequired = true)]
    public int iHP { get; set; }

    [ProtoMember(6, IsRequired = true)]
    public int iMaxHP { get; set; }

    [ProtoMember(7)]
    public float shootRotation { get; set; }

    [ProtoMember(8)]
    public int killCount { get; set; }

    [ProtoMember(9)]
    public int deathCount { get; set; }

    [ProtoMember(10)]
    public int colorID { get; set; }

    [ProtoMember(11)]
    public int invincibleTime { get; set; }

    [ProtoMember(12)]
    public int iSide { get; set; }

    [ProtoMember(13)]
    public int iHoldCount { get; set; }

    [ProtoMember(14)]
    public List<BuffInfo> szBuffList { get; } = [];

    [ProtoMember(15)]
    public int iTankID { get; set; }

    [ProtoMember(16), DefaultValue("")]
    public string strUUID { get; set; } = "";

    [ProtoMember(17)]
    public int iLiveState { get; set; }

    [ProtoMember(18), DefaultValue("")]
    public string strCountry { get; set; } = "";

    [ProtoMember(19), DefaultValue("")]
    public string strRegion { get; set; } = "";

    [ProtoMember(20)]
    public int iAssistantCnt { get; set; }

    [ProtoMember(21)]
    public int iSkinId { get; set; }

    [ProtoMember(22)]
    public int iBulletId { get; set; }

    [ProtoMember(23)]
    public bool bInVisible { get; set; }

    [ProtoMember(24)]
    public int iLevel { get; set; }

    [ProtoMember(25)]
    public int iCurExp { get; set; }

    [ProtoMember(26)]
    public List<int> szTmpSkillList { get; } = [];

    [ProtoMember(27)]
    public List<SkillInfo> szSkillList { get; } = [];

    [ProtoMember(28)]
    public int iValiantPoint { get; set; }

    [ProtoMember(29)]
    public int iTankPropLevel { get; set; }

    [ProtoMember(30)]
    public bool bTokenChest { get; set; }
}

[ProtoContract]
public sealed class PlayerBase : Extensible
{
    [ProtoMember(1, IsRequired = true)]
    public string strUserUUID { get; set; } = "";

    [ProtoMember(2, IsRequired = true)]
    public int entityHandle { get; set; }

    [ProtoMember(3, IsRequired = true)]
    public string strNickName { get; set; } = "";

    [ProtoMember(4, IsRequired = true)]
    public PBVector3? pos { get; set; }

    [ProtoMember(5, IsRequired = true)]
    public float rotation { get; set; }

    [ProtoMember(6, IsRequired = true)]
    public int iHP { get; set; }

    [ProtoMember(7, IsRequired = true)]
    public int iMaxHP { get; set; }

    [ProtoMember(8)]
    public float shootRotation { get; set; }

    [ProtoMember(9)]
    public float speed { get; set; }

    [ProtoMember(10)]
    public int killCount { get; set; }

    [ProtoMember(11)]
    public int reliveTime { get; set; }

    [ProtoMember(12)]
    public int gameLeftTime { get; set; }

    [ProtoMember(13)]
    public int deathCount { get; set; }

    [ProtoMember(14)]
    public int colorID { get; set; }

    [ProtoMember(15)]
    public int bulletCount { get; set; }

    [ProtoMember(16)]
    public int maxBulletCount { get; set; }

    [ProtoMember(17)]
    public int invincibleTime { get; set; }

    [ProtoMember(18)]
    public int iSide { get; set; }

    [ProtoMember(19)]
    public int iHoldCount { get; set; }

    [ProtoMember(20)]
    public List<SkillInfo> szSkillList { get; } = [];

    [ProtoMember(21)]
    public List<BuffInfo> szBuffList { get; } = [];

    [ProtoMember(22)]
    public int iTankID { get; set; }

    [ProtoMember(23)]
    public int iBulletResume { get; set; }

    [ProtoMember(24)]
    public int iGamePassTime { get; set; }

    [ProtoMember(25)]
    public int iSelfSpectatorCnt { get; set; }

    [ProtoMember(26)]
    public int iGameSpectatorCnt { get; set; }

    [ProtoMember(27)]
    public int iLiveState { get; set; }

    [ProtoMember(28), DefaultValue("")]
    public string strCountry { get; set; } = "";

    [ProtoMember(29), DefaultValue("")]
    public string strRegion { get; set; } = "";

    [ProtoMember(30)]
    public int iAssistantCnt { get; set; }

    [ProtoMember(31)]
    public int iSkinId { get; set; }

    [ProtoMember(32)]
    public int iBulletId { get; set; }

    [ProtoMember(33)]
    public bool bInVisible { get; set; }

    [ProtoMember(34)]
    public int iLevel { get; set; }

    [ProtoMember(35)]
    public int iCurExp { get; set; }

    [ProtoMember(36)]
    public float fBulletMaxDistance { get; set; }

    [ProtoMember(37)]
    public List<int> szTmpSkillList { get; } = [];

    [ProtoMember(38)]
    public int iBulletDamage { get; set; }

    [ProtoMember(39)]
    public int iValiantPoint { get; set; }

    [ProtoMember(40)]
    public int iTankPropLevel { get; set; }

    [ProtoMember(41)]
    public bool bOverTimeGame { get; set; }

    [ProtoMember(42)]
    public int iCommanderListIndex { get; set; }
}

[ProtoContract]
public sealed class PlayerGameResult : Extensible
{
    [ProtoMember(1, IsRequired = true)]
    public int iRank { get; set; }

    [ProtoMember(2, IsRequired = true)]
    public int iKillCount { get; set; }

    [ProtoMember(3, IsRequired = true)]
    public int iDeathCount { get; set; }

    [ProtoMember(4)]
    public AccountSegment? oldSegment { get; set; }

    [ProtoMember(5)]
    public AccountSegment? segment { get; set; }

    [ProtoMember(6, DataFormat = DataFormat.ZigZag)]
    public int segChg { get; set; }

    [ProtoMember(7)]
    public int iMaxContinueKill { get; set; }

    [ProtoMember(8)]
    public int iHoldCount { get; set; }

    [ProtoMember(9)]
    public int iGameRule { get; set; }

    [ProtoMember(10)]
    public int iGameResult { get; set; }

    [ProtoMember(11)]
    public int iRedScore { get; set; }

    [ProtoMember(12)]
    public int iBlueScore { get; set; }

    [ProtoMember(13)]
    public int iGetGold { get; set; }

    [ProtoMember(14)]
    public int iExternGold { get; set; }

    [ProtoMember(15)]
    public int iCupCount { get; set; }

    [ProtoMember(16)]
    public int iSelfSide { get; set; }

    [ProtoMember(17)]
    public int iAddExp { get; set; }

    [ProtoMember(18)]
    public bool bInAI { get; set; }

    [ProtoMember(19)]
    public int iChestID { get; set; }

    [ProtoMember(20)]
    public int iDoubleGold { get; set; }

    [ProtoMember(21)]
    public int iSource { get; set; }

    [ProtoMember(23)]
    public int iIron { get; set; }

    [ProtoMember(24)]
    public int iMedalCount { get; set; }

    [ProtoMember(25)]
    public int iFirstWin { get; set; }

    [ProtoMember(26)]
    public int iMedalTokenChestCount { get; set; }

    [ProtoMember(27), DefaultValue("")]
    public string strAward { get; set; } = "";

    [ProtoMember(28)]
    public int iGetDiamond { get; set; }

    [ProtoMember(29), DefaultValue("")]
    public string strAwardEquipment { get; set; } = "";

    [ProtoMember(30), DefaultValue("")]
    public string strAwardItem { get; set; } = "";
}

[ProtoContract]
public sealed class protoReplayCustomMsg : Extensible
{
    [ProtoMember(1, IsRequired = true)]
    public int iFrameCount { get; set; }

    [ProtoMember(2, IsRequired = true)]
    public byte[] pBuff { get; set; } = [];

    [ProtoMember(3, IsRequired = true)]
    public int iLen { get; set; }
}

[ProtoContract]
public sealed class protoReplayMsg : Extensible
{
    [ProtoMember(1, IsRequired = true)]
    public int iFrameCount { get; set; }

    [ProtoMember(2, IsRequired = true)]
    public byte[] strMsgPack { get; set; } = [];
}

[ProtoContract]
public sealed class ReplicateEntity : Extensible
{
    [ProtoMember(1, IsRequired = true)]
    public int iBaseID { get; set; }

    [ProtoMember(2, IsRequired = true)]
    public int entityHandle { get; set; }
}

[ProtoContract]
public sealed class ReplicateMoveItem : Extensible
{
    [ProtoMember(1, IsRequired = true)]
    public int entityHandle { get; set; }

    [ProtoMember(2, IsRequired = true)]
    public float deltaTime { get; set; }

    [ProtoMember(3)]
    public PBVector3? pos { get; set; }

    [ProtoMember(4)]
    public float rotation { get; set; }

    [ProtoMember(5)]
    public float shootRotation { get; set; }
}

[ProtoContract]
public sealed class ReplicateShortMoveItem : Extensible
{
    [ProtoMember(1, IsRequired = true)]
    public int entityHandle { get; set; }

    [ProtoMember(2, IsRequired = true)]
    public int deltaTime { get; set; }

    [ProtoMember(3, DataFormat = DataFormat.ZigZag)]
    public int posX { get; set; }

    [ProtoMember(4, DataFormat = DataFormat.ZigZag)]
    public int posZ { get; set; }

    [ProtoMember(5, DataFormat = DataFormat.ZigZag)]
    public int rotation { get; set; }

    [ProtoMember(6, DataFormat = DataFormat.ZigZag)]
    public int shootRotation { get; set; }
}

[ProtoContract]
public sealed class RoomListItem : Extensible
{
    [ProtoMember(1, IsRequired = true)]
    public int iRoomID { get; set; }

    [ProtoMember(2, IsRequired = true)]
    public bool bRequirePassWD { get; set; }

    [ProtoMember(3, IsRequired = true)]
    public bool bInGame { get; set; }

    [ProtoMember(4, IsRequired = true)]
    public string strRoomName { get; set; } = "";

    [ProtoMember(5, IsRequired = true)]
    public int iRule { get; set; }

    [ProtoMember(6, IsRequired = true)]
    public int iLeftSecond { get; set; }

    [ProtoMember(7, IsRequired = true)]
    public int iPassWD { get; set; }

    [ProtoMember(8)]
    public int iMapID { get; set; }

    [ProtoMember(9)]
    public int iRoomType { get; set; }
}

[ProtoContract]
public sealed class RoomMember : Extensible
{
    [ProtoMember(1, IsRequired = true)]
    public int iMemberID { get; set; }

    [ProtoMember(2, IsRequired = true)]
    public string strName { get; set; } = "";

    [ProtoMember(3, IsRequired = true)]
    public AccountSegment? segmentInfo { get; set; }

    [ProtoMember(4, IsRequired = true)]
    public bool bOwner { get; set; }

    [ProtoMember(5)]
    public int iSide { get; set; }

    [ProtoMember(6)]
    public int iTankID { get; set; }

    [ProtoMember(7)]
    public int iTankSkinID { get; set; }

    [ProtoMember(8)]
    public int iTankShellID { get; set; }

    [ProtoMember(9)]
    public int iCups { get; set; }

    [ProtoMember(10)]
    public int iHealthLv { get; set; }

    [ProtoMember(11)]
    public int iCommonAttackLv { get; set; }

    [ProtoMember(12)]
    public int iSuperSkillLv { get; set; }
}

[ProtoContract]
public sealed class RuleInfo : Extensible
{
    [ProtoMember(1, IsRequired = true)]
    public int iRuleId { get; set; }

    [ProtoMember(2, IsRequired = true)]
    public int iHaveGetGold { get; set; }

    [ProtoMember(3, IsRequired = true)]
    public int iResetRemaindSec { get; set; }

    [ProtoMember(4, IsRequired = true)]
    public int iId { get; set; }

    [ProtoMember(5)]
    public int iHaveGetIron { get; set; }

    [ProtoMember(6)]
    public int iHaveGetSource { get; set; }

    [ProtoMember(7)]
    public bool bFirstWin { get; set; }

    [ProtoMember(8)]
    public int iHaveGetMedal { get; set; }
}

[ProtoContract]
public sealed class SceneEntityBase : Extensible
{
    [ProtoMember(1, IsRequired = true)]
    public int iBaseID { get; set; }

    [ProtoMember(2, IsRequired = true)]
    public int iHandle { get; set; }

    [ProtoMember(3, IsRequired = true)]
    public PBVector3? pos { get; set; }

    [ProtoMember(4, IsRequired = true)]
    public float rotation { get; set; }

    [ProtoMember(5, IsRequired = true)]
    public int iMasterHandle { get; set; }

    [ProtoMember(6)]
    public int iOwnerHandle { get; set; }
}

[ProtoContract]
public sealed class SceneItem : Extensible
{
    [ProtoMember(1, IsRequired = true)]
    public int iSceneItemType { get; set; }

    [ProtoMember(2, IsRequired = true)]
    public PBVector3? pos { get; set; }

    [ProtoMember(3)]
    public float rotation { get; set; }

    [ProtoMember(4)]
    public int iShapeType { get; set; }

    [ProtoMember(5)]
    public BoxShape? boxShape { get; set; }

    [ProtoMember(6)]
    public SphereShape? sphereShape { get; set; }

    [ProtoMember(7)]
    public CapsuleShape? capsuleShape { get; set; }

    [ProtoMember(8)]
    public int iScneID { get; set; }

    [ProtoMember(9)]
    public PBQuat? qua { get; set; }

    [ProtoMember(10)]
    public PBVector3? centerPos { get; set; }
}

[ProtoContract]
public sealed class SceneNpcBase : Extensible
{
    [ProtoMember(1, IsRequired = true)]
    public int iBaseID { get; set; }

    [ProtoMember(2, IsRequired = true)]
    public int iHandle { get; set; }

    [ProtoMember(3, IsRequired = true)]
    public PBVector3? pos { get; set; }

    [ProtoMember(4, IsRequired = true)]
    public float rotation { get; set; }

    [ProtoMember(5, IsRequired = true)]
    public int iMasterHandle { get; set; }

    [ProtoMember(6, IsRequired = true)]
    public int iMaxHP { get; set; }

    [ProtoMember(7, IsRequired = true)]
    public int iHP { get; set; }

    [ProtoMember(8)]
    public float shootRotation { get; set; }

    [ProtoMember(9)]
    public int iSide { get; set; }

    [ProtoMember(10)]
    public int iReliveTime { get; set; }

    [ProtoMember(11, DataFormat = DataFormat.ZigZag), DefaultValue(-1)]
    public int iFortressID { get; set; } = -1;

    [ProtoMember(12)]
    public bool bCanMoveInClient { get; set; }

    [ProtoMember(13)]
    public int iTankPropLevel { get; set; }

    [ProtoMember(14)]
    public int iGroupID { get; set; }

    [ProtoMember(15)]
    public List<stSprite> lstSpriteProp { get; } = [];
}

[ProtoContract]
public sealed class ShotMoveSave : Extensible
{
    [ProtoMember(1, IsRequired = true)]
    public float timeStamp { get; set; }

    [ProtoMember(2, DataFormat = DataFormat.ZigZag)]
    public int resultX { get; set; }

    [ProtoMember(3, DataFormat = DataFormat.ZigZag)]
    public int resultZ { get; set; }

    [ProtoMember(4, DataFormat = DataFormat.ZigZag)]
    public int rotation { get; set; }

    [ProtoMember(5)]
    public bool bMove { get; set; }

    [ProtoMember(6)]
    public bool bFire { get; set; }

    [ProtoMember(7, DataFormat = DataFormat.ZigZag)]
    public int shootRotation { get; set; }
}

[ProtoContract]
public sealed class SKillCDInfo : Extensible
{
    [ProtoMember(1, IsRequired = true)]
    public int iSkillID { get; set; }

    [ProtoMember(2, IsRequired = true)]
    public int iCDTime { get; set; }
}

[ProtoContract]
public sealed class SkillInfo : Extensible
{
    [ProtoMember(1, IsRequired = true)]
    public int iSkillID { get; set; }

    [ProtoMember(2, IsRequired = true)]
    public int iCount { get; set; }

    [ProtoMember(3, IsRequired = true)]
    public int iCDTime { get; set; }
}

[ProtoContract]
public sealed class SphereShape : Extensible
{
    [ProtoMember(1, IsRequired = true)]
    public float radius { get; set; }
}

[ProtoContract]
public sealed class stclientParam : Extensible
{
    [ProtoMember(1, IsRequired = true)]
    public string strKey { get; set; } = "";

    [ProtoMember(2, IsRequired = true)]
    public string strValue { get; set; } = "";
}

[ProtoContract]
public sealed class stclientParamInt : Extensible
{
    [ProtoMember(1, IsRequired = true)]
    public int iKey { get; set; }

    [ProtoMember(2, IsRequired = true)]
    public int iValue { get; set; }
}

[ProtoContract]
public sealed class stGameMessage : Extensible
{
    [ProtoMember(1)]
    public List<protoReplayMsg> lstReplayMsg { get; } = [];

    [ProtoMember(2)]
    public List<protoReplayCustomMsg> lstprotoReplayCustomMsg { get; } = [];

    [ProtoMember(3), DefaultValue("")]
    public string strGameUUID { get; set; } = "";
}

[ProtoContract]
public sealed class stGamePlayer : Extensible
{
    [ProtoMember(1, IsRequired = true)]
    public string strUUID { get; set; } = "";

    [ProtoMember(2, IsRequired = true)]
    public string strMap { get; set; } = "";

    [ProtoMember(3, IsRequired = true)]
    public string strNickName { get; set; } = "";

    [ProtoMember(4, IsRequired = true)]
    public AccountSegment? segmentData { get; set; }

    [ProtoMember(5, IsRequired = true)]
    public AccountAssets? AssetsData { get; set; }

    [ProtoMember(6, IsRequired = true)]
    public stGameTankData? gameTank { get; set; }

    [ProtoMember(7)]
    public List<stTankCard> lstCard { get; } = [];

    [ProtoMember(8, IsRequired = true)]
    public int iSide { get; set; }

    [ProtoMember(10, IsRequired = true)]
    public bool bLocalRobot { get; set; }

    [ProtoMember(11, IsRequired = true)]
    public string strCountry { get; set; } = "";

    [ProtoMember(12, IsRequired = true)]
    public string strRegion { get; set; } = "";

    [ProtoMember(13, IsRequired = true)]
    public string strRs { get; set; } = "";

    [ProtoMember(14, IsRequired = true)]
    public int conid { get; set; }

    [ProtoMember(15)]
    public int iVersion { get; set; }

    [ProtoMember(16)]
    public int iRunePageID { get; set; }

    [ProtoMember(17)]
    public bool bBoss { get; set; }

    [ProtoMember(18)]
    public int iCurRobotValiant { get; set; }

    [ProtoMember(19)]
    public int iCommanderListIndex { get; set; }

    [ProtoMember(20)]
    public List<stRuneList> lstRuneList { get; } = [];
}

[ProtoContract]
public sealed class stGameResult : Extensible
{
    [ProtoMember(1, IsRequired = true)]
    public int iSide { get; set; }

    [ProtoMember(2, IsRequired = true)]
    public int iScore { get; set; }
}

[ProtoContract]
public sealed class stGameRuleContext : Extensible
{
    [ProtoMember(1, IsRequired = true)]
    public int iRuleID { get; set; }

    [ProtoMember(2)]
    public List<stGamePlayer> redSideList { get; } = [];

    [ProtoMember(3)]
    public List<stGamePlayer> blueSideList { get; } = [];

    [ProtoMember(4, IsRequired = true)]
    public int iMapID { get; set; }

    [ProtoMember(5, IsRequired = true)]
    public int iGamePVENodeID { get; set; }

    [ProtoMember(6, IsRequired = true)]
    public bool bCustomRoom { get; set; }

    [ProtoMember(7, IsRequired = true)]
    public bool bGuide { get; set; }

    [ProtoMember(8, IsRequired = true)]
    public bool bNewPlayerGame { get; set; }

    [ProtoMember(9, IsRequired = true)]
    public bool bPlayerDIYMap { get; set; }

    [ProtoMember(10, IsRequired = true)]
    public bool bGuideBattle { get; set; }

    [ProtoMember(11, IsRequired = true)]
    public string redSideMap { get; set; } = "";

    [ProtoMember(12, IsRequired = true)]
    public string blueSideMap { get; set; } = "";

    [ProtoMember(13, IsRequired = true)]
    public string redSidePlayer { get; set; } = "";

    [ProtoMember(14, IsRequired = true)]
    public string blueSidePlayer { get; set; } = "";

    [ProtoMember(15, IsRequired = true)]
    public int iRedCrystalID { get; set; }

    [ProtoMember(16, IsRequired = true)]
    public int iBlueCrystalID { get; set; }
}

[ProtoContract]
public sealed class stGameTankData : Extensible
{
    [ProtoMember(1, IsRequired = true)]
    public int iTankID { get; set; }

    [ProtoMember(2, IsRequired = true)]
    public int iLevel { get; set; }

    [ProtoMember(3)]
    public List<stclientParamInt> lstequipMap { get; } = [];

    [ProtoMember(4)]
    public int iBulletCount { get; set; }

    [ProtoMember(5)]
    public int iSkillCount { get; set; }

    [ProtoMember(6)]
    public int iSkinId { get; set; }

    [ProtoMember(7)]
    public int iShellId { get; set; }

    [ProtoMember(8)]
    public int iHealthLv { get; set; }

    [ProtoMember(9)]
    public int iCommonAttackLv { get; set; }

    [ProtoMember(10)]
    public int iSuperSkillLv { get; set; }

    [ProtoMember(11)]
    public int iCups { get; set; }
}

[ProtoContract]
public sealed class stPlayerProperty : Extensible
{
    [ProtoMember(1)]
    public int key { get; set; }

    [ProtoMember(2)]
    public int value { get; set; }

    [ProtoMember(3)]
    public int entityHandle { get; set; }

    [ProtoMember(4)]
    public List<int> lstProperty { get; } = [];
}

[ProtoContract]
public sealed class stRuneList : Extensible
{
    [ProtoMember(1, IsRequired = true)]
    public int iRuneID { get; set; }

    [ProtoMember(2)]
    public List<stRuneProp> lstRuneProp { get; } = [];
}

[ProtoContract]
public sealed class stRuneProp : Extensible
{
    [ProtoMember(1, IsRequired = true)]
    public string iName { get; set; } = "";

    [ProtoMember(2, IsRequired = true)]
    public float iValue { get; set; }
}

[ProtoContract]
public sealed class stSprite : Extensible
{
    [ProtoMember(1, IsRequired = true)]
    public int iSpriteID { get; set; }

    [ProtoMember(2)]
    public int iSpriteUUID { get; set; }
}

[ProtoContract]
public sealed class stTankCard : Extensible
{
    [ProtoMember(1, IsRequired = true)]
    public int iTankID { get; set; }

    [ProtoMember(2, IsRequired = true)]
    public int iTankLevel { get; set; }
}

[ProtoContract]
public sealed class stTilePos : Extensible
{
    [ProtoMember(1, IsRequired = true)]
    public int x { get; set; }

    [ProtoMember(2, IsRequired = true)]
    public int y { get; set; }
}

[ProtoContract]
public sealed class UpGradeUnit : Extensible
{
    [ProtoMember(1, IsRequired = true)]
    public int iUpgradeId { get; set; }

    [ProtoMember(2, IsRequired = true)]
    public int iLv { get; set; }
}

[ProtoContract]
public sealed class WatchSuggestPlayer : Extensible
{
    [ProtoMember(1, IsRequired = true)]
    public string strUUID { get; set; } = "";

    [ProtoMember(2, IsRequired = true)]
    public int iSex { get; set; }

    [ProtoMember(3, IsRequired = true)]
    public int iHeadICon { get; set; }

    [ProtoMember(4, IsRequired = true)]
    public int iGameRule { get; set; }

    [ProtoMember(5, IsRequired = true)]
    public int iSpectatorCount { get; set; }

    [ProtoMember(6), DefaultValue("")]
    public string strNickName { get; set; } = "";
}

[ProtoContract]
public sealed class CMD_QUERY_ROOMLIST_CS : Extensible
{
    [ProtoMember(1, IsRequired = true)]
    public int iPageIndex { get; set; }
}

[ProtoContract]
public sealed class CMD_QUERY_ROOMLIST_SC : Extensible
{
    [ProtoMember(1)]
    public List<RoomListItem> szRoomList { get; } = [];
}

[ProtoContract]
public sealed class CMD_CREATE_ROOM_CS : Extensible
{
    [ProtoMember(1, IsRequired = true)]
    public int iRule { get; set; }

    [ProtoMember(2, IsRequired = true)]
    public bool bRequirePassWD { get; set; }

    [ProtoMember(3)]
    public bool bAllowJoinAfterBegin { get; set; }

    [ProtoMember(4), DefaultValue("")]
    public string strRoomName { get; set; } = "";

    [ProtoMember(5)]
    public int iPasswd { get; set; }

    [ProtoMember(6)]
    public int iMap { get; set; }

    [ProtoMember(7)]
    public int iRoomType { get; set; }

    [ProtoMember(8)]
    public int iGameSecondType { get; set; }

    [ProtoMember(9)]
    public int iGameThirdType { get; set; }

    [ProtoMember(10)]
    public int iCommanderListIndex { get; set; }
}

[ProtoContract]
public sealed class CMD_CREATE_ROOM_SC : Extensible
{
    [ProtoMember(1, IsRequired = true)]
    public int iResult { get; set; }

    [ProtoMember(2)]
    public int iRoomID { get; set; }

    [ProtoMember(3)]
    public int iPassWD { get; set; }

    [ProtoMember(4), DefaultValue("")]
    public string strRoomName { get; set; } = "";

    [ProtoMember(5)]
    public int iRule { get; set; }

    [ProtoMember(6)]
    public RoomMember? ownerData { get; set; }

    [ProtoMember(7)]
    public int iLeftSecond { get; set; }

    [ProtoMember(8)]
    public bool bRequirePassWD { get; set; }

    [ProtoMember(9)]
    public int iMapID { get; set; }

    [ProtoMember(10)]
    public int iRoomType { get; set; }

    [ProtoMember(11)]
    public int iGameSecondType { get; set; }

    [ProtoMember(12)]
    public int iGameThirdType { get; set; }
}

[ProtoContract]
public sealed class CMD_JOIN_ROOM_CS : Extensible
{
    [ProtoMember(1, IsRequired = true)]
    public int iRoomID { get; set; }

    [ProtoMember(2)]
    public int iPassWD { get; set; }
}

[ProtoContract]
public sealed class CMD_JOIN_ROOM_SC : Extensible
{
    [ProtoMember(1, IsRequired = true)]
    public int iResult { get; set; }

    [ProtoMember(3)]
    public List<RoomMember> szMemberList { get; } = [];

    [ProtoMember(4)]
    public RoomListItem? roomInfo { get; set; }

    [ProtoMember(5)]
    public int iMemberID { get; set; }

    [ProtoMember(6)]
    public int iGameThirdType { get; set; }
}

[ProtoContract]
public sealed class CMD_ROOM_START_CS : Extensible
{
    [ProtoMember(1)]
    public bool bGuideBattle { get; set; }

    [ProtoMember(2)]
    public int iGamePVENodeID { get; set; }

    [ProtoMember(3)]
    public bool bClientGame { get; set; }

    [ProtoMember(4), DefaultValue("")]
    public string strActorUUID { get; set; } = "";
}

[ProtoContract]
public sealed class CMD_ROOM_START_SC : Extensible
{
    [ProtoMember(1, IsRequired = true)]
    public int iResult { get; set; }

    [ProtoMember(2, IsRequired = true)]
    public int iErrorCode { get; set; }

    [ProtoMember(3, IsRequired = true)]
    public bool bClientGame { get; set; }
}

[ProtoContract]
public sealed class CMD_QUIT_ROOM_SC : Extensible
{
    [ProtoMember(1, IsRequired = true)]
    public int iResult { get; set; }

    [ProtoMember(2)]
    public bool bRoomCancel { get; set; }

    [ProtoMember(3)]
    public int iQuitMemberID { get; set; }

    [ProtoMember(4)]
    public bool bForceLeave { get; set; }
}

[ProtoContract]
public sealed class CMD_ROOM_OPEN_SC : Extensible
{
    [ProtoMember(1)]
    public List<RoomMember> szMemberList { get; } = [];

    [ProtoMember(2)]
    public RoomListItem? roomInfo { get; set; }

    [ProtoMember(3)]
    public int iSelfMemberID { get; set; }

    [ProtoMember(4)]
    public int iPassWD { get; set; }

    [ProtoMember(5)]
    public int iGameThirdType { get; set; }
}

[ProtoContract]
public sealed class CMD_ROOM_OTHERJOIN_SC : Extensible
{
    [ProtoMember(1, IsRequired = true)]
    public RoomMember? newMember { get; set; }
}

[ProtoContract]
public sealed class CMD_CHANGE_TEAMSIDE_SC : Extensible
{
    [ProtoMember(1, IsRequired = true)]
    public int iMemberID { get; set; }

    [ProtoMember(2, IsRequired = true)]
    public int iResultSide { get; set; }
}

[ProtoContract]
public sealed class CMD_TEAM_QUEUE_SC : Extensible
{
    [ProtoMember(1, IsRequired = true)]
    public int iWaitedSecond { get; set; }
}

[ProtoContract]
public sealed class CMD_QUIT_TEAMQUEUE_SC : Extensible
{
    [ProtoMember(1, IsRequired = true)]
    public int iResult { get; set; }
}

[ProtoContract]
public sealed class CMD_ONEPKONE_QUEUE_SC : Extensible
{
    [ProtoMember(1, IsRequired = true)]
    public int iWaitedSecond { get; set; }
}

[ProtoContract]
public sealed class CMD_ONEPKONE_QUITQUEUE_SC : Extensible
{
    [ProtoMember(1, IsRequired = true)]
    public int iResult { get; set; }
}

[ProtoContract]
public sealed class CMD_ROOM_SELECT_TANK_CS : Extensible
{
    [ProtoMember(1, IsRequired = true)]
    public int iTankID { get; set; }
}

[ProtoContract]
public sealed class CMD_ROOM_SELECT_TANK_SC : Extensible
{
    [ProtoMember(1, IsRequired = true)]
    public int iResult { get; set; }

    [ProtoMember(2)]
    public int iTankID { get; set; }

    [ProtoMember(3)]
    public int iTankSkinID { get; set; }

    [ProtoMember(4)]
    public int iTankShellID { get; set; }

    [ProtoMember(5)]
    public int iCups { get; set; }

    [ProtoMember(6)]
    public int iHealthLv { get; set; }

    [ProtoMember(7)]
    public int iCommonAttackLv { get; set; }

    [ProtoMember(8)]
    public int iSuperSkillLv { get; set; }
}

[ProtoContract]
public sealed class CMD_ROOM_OTHER_SELECT_TANK_SC : Extensible
{
    [ProtoMember(1, IsRequired = true)]
    public int iMemberID { get; set; }

    [ProtoMember(2, IsRequired = true)]
    public int iTankID { get; set; }

    [ProtoMember(3)]
    public int iTankSkinID { get; set; }

    [ProtoMember(4)]
    public int iTankShellID { get; set; }

    [ProtoMember(5)]
    public int iCups { get; set; }

    [ProtoMember(6)]
    public int iHealthLv { get; set; }

    [ProtoMember(7)]
    public int iCommonAttackLv { get; set; }

    [ProtoMember(8)]
    public int iSuperSkillLv { get; set; }
}

[ProtoContract]
public sealed class CMD_ROOM_FORCELEAVE_CS : Extensible
{
    [ProtoMember(1, IsRequired = true)]
    public int iMemberID { get; set; }
}

[ProtoContract]
public sealed class CMD_ROOM_FORCELEAVE_SC : Extensible
{
    [ProtoMember(1, IsRequired = true)]
    public int iResult { get; set; }

    [ProtoMember(2)]
    public int iMemberID { get; set; }
}

[ProtoContract]
public sealed class CMD_TEAM_JOIN_MATCH_CS : Extensible
{
    [ProtoMember(1, IsRequired = true)]
    public string strMatchId { get; set; } = "";

    [ProtoMember(2, IsRequired = true)]
    public int iFrom { get; set; }

    [ProtoMember(3), DefaultValue("")]
    public string strKey { get; set; } = "";
}

[ProtoContract]
public sealed class CMD_TEAM_JOIN_MATCH_SC : Extensible
{
    [ProtoMember(1, IsRequired = true)]
    public int iResult { get; set; }

    [ProtoMember(2, IsRequired = true)]
    public int iFrom { get; set; }
}

[ProtoContract]
public sealed class CMD_MISC_QUEUE_SC : Extensible
{
    [ProtoMember(1, IsRequired = true)]
    public int iWaitedSecond { get; set; }
}

[ProtoContract]
public sealed class CMD_MISC_QUIT_QUEUE_SC : Extensible
{
    [ProtoMember(1, IsRequired = true)]
    public int iResult { get; set; }
}

[ProtoContract]
public sealed class CMD_QUERY_GAMERULE_SC : Extensible
{
    [ProtoMember(1, IsRequired = true)]
    public int iResult { get; set; }

    [ProtoMember(2)]
    public List<RuleInfo> szRuleInfo { get; } = [];
}

[ProtoContract]
public sealed class CMD_QUERY_ROOM_CS : Extensible
{
    [ProtoMember(1, IsRequired = true)]
    public int iRoomID { get; set; }
}

[ProtoContract]
public sealed class CMD_CREATE_GAME_SC : Extensible
{
    [ProtoMember(1, IsRequired = true)]
    public stGameRuleContext? gameContext { get; set; }

    [ProtoMember(2)]
    public List<stclientParam> lstclientParam { get; } = [];
}

[ProtoContract]
public sealed class CMD_ONEPKONE_RESUMESTATE_CS : Extensible
{
    [ProtoMember(1, IsRequired = true)]
    public int iPlayerState { get; set; }
}

[ProtoContract]
public sealed class CMD_ONEPKONE_RESUMESTATE_SC : Extensible
{
    [ProtoMember(1, IsRequired = true)]
    public int iResult { get; set; }
}

[ProtoContract]
public sealed class CMD_FAST_JOINGAME_CS : Extensible
{
    [ProtoMember(1, IsRequired = true)]
    public string strName { get; set; } = "";

    [ProtoMember(2), DefaultValue("")]
    public string strUserUUID { get; set; } = "";

    [ProtoMember(3)]
    public GameAccount? accountInfo { get; set; }

    [ProtoMember(4)]
    public int iVersion { get; set; }

    [ProtoMember(5)]
    public int iRule { get; set; }

    [ProtoMember(6)]
    public int iGameSecondType { get; set; }
}

[ProtoContract]
public sealed class CMD_FAST_JOINGAME_SC : Extensible
{
    [ProtoMember(1, IsRequired = true)]
    public int iResult { get; set; }

    [ProtoMember(2)]
    public PlayerBase? playerInfo { get; set; }

    [ProtoMember(3)]
    public List<PlayerAppear> otherPlayerList { get; } = [];

    [ProtoMember(4)]
    public List<BulletBaseInfo> szBulletList { get; } = [];

    [ProtoMember(5)]
    public GameScene? gameScene { get; set; }

    [ProtoMember(6)]
    public int regionID { get; set; }

    [ProtoMember(7)]
    public int iRule { get; set; }

    [ProtoMember(8)]
    public int iRedScore { get; set; }

    [ProtoMember(9)]
    public int iBlueScore { get; set; }

    [ProtoMember(10)]
    public List<FortressState> szFortressList { get; } = [];

    [ProtoMember(11)]
    public int iHoldParam { get; set; }

    [ProtoMember(12)]
    public List<SceneEntityBase> szSceneEntityList { get; } = [];

    [ProtoMember(13)]
    public bool bSpectator { get; set; }

    [ProtoMember(14)]
    public int iSceneID { get; set; }

    [ProtoMember(15)]
    public bool bGuide { get; set; }

    [ProtoMember(16)]
    public bool bGuideFinish { get; set; }

    [ProtoMember(17)]
    public int iSecondRule { get; set; }

    [ProtoMember(18)]
    public List<SceneNpcBase> szNpcList { get; } = [];

    [ProtoMember(19)]
    public List<stTilePos> tilePosList { get; } = [];

    [ProtoMember(20)]
    public CMD_RECEIVE_SHRINK_CIRCLE_SC? scReceiveShrinkCircle { get; set; }

    [ProtoMember(21), DefaultValue("")]
    public string strDIYMap { get; set; } = "";

    [ProtoMember(22), DefaultValue("")]
    public string strDIYMapPlayerUUID { get; set; } = "";

    [ProtoMember(23)]
    public List<TankInfoCommander> lstTankCommander { get; } = [];

    [ProtoMember(24)]
    public TankInfoCommander? nextTankCommander { get; set; }

    [ProtoMember(25)]
    public int iEnergy { get; set; }

    [ProtoMember(26)]
    public List<SkillInfo> lstTalentSkill { get; } = [];

    [ProtoMember(27)]
    public bool bGuideBattle { get; set; }

    [ProtoMember(28)]
    public List<Fixbuilding> lstFixbuilding { get; } = [];

    [ProtoMember(29)]
    public int iGamePVENodeID { get; set; }

    [ProtoMember(30)]
    public bool bPlayback { get; set; }
}

[ProtoContract]
public sealed class CMD_MOVE_CS : Extensible
{
    [ProtoMember(3)]
    public List<MoveSave> szMoveList { get; } = [];

    [ProtoMember(4)]
    public List<ShotMoveSave> szShortMoveList { get; } = [];
}

[ProtoContract]
public sealed class CMD_MOVE_SC : Extensible
{
    [ProtoMember(1, IsRequired = true)]
    public bool bAckGood { get; set; }

    [ProtoMember(2, IsRequired = true)]
    public float timeStamp { get; set; }

    [ProtoMember(3)]
    public PBVector3? serverPos { get; set; }

    [ProtoMember(4)]
    public float serverRotation { get; set; }
}

[ProtoContract]
public sealed class CMD_PLAYER_APPEAR_SC : Extensible
{
    [ProtoMember(1)]
    public List<PlayerAppear> szPlayerList { get; } = [];
}

[ProtoContract]
public sealed class CMD_REPLICATE_MOVE_SC : Extensible
{
    [ProtoMember(1)]
    public List<ReplicateMoveItem> szMoveList { get; } = [];

    [ProtoMember(2)]
    public List<ReplicateShortMoveItem> szShortMoveList { get; } = [];
}

[ProtoContract]
public sealed class CMD_SCENEENTITY_APPEAR_SC : Extensible
{
    [ProtoMember(1)]
    public List<SceneEntityBase> szSceneEntityList { get; } = [];
}

[ProtoContract]
public sealed class CMD_SCENEENTITY_DISAPPEAR_SC : Extensible
{
    [ProtoMember(1)]
    public List<int> delEntityList { get; } = [];

    [ProtoMember(2)]
    public List<SceneEntityBase> delList { get; } = [];
}

[ProtoContract]
public sealed class CMD_RESUME_PLAYCONTROL_SC : Extensible
{
    [ProtoMember(1, IsRequired = true)]
    public PBVector3? pos { get; set; }

    [ProtoMember(2, IsRequired = true)]
    public float rotation { get; set; }

    [ProtoMember(3, IsRequired = true)]
    public float shootRotation { get; set; }
}

[ProtoContract]
public sealed class CMD_NPC_DISAPPEAR_SC : Extensible
{
    [ProtoMember(1)]
    public int entityKiller { get; set; }

    [ProtoMember(2)]
    public List<int> szNpcDelList { get; } = [];
}

[ProtoContract]
public sealed class CMD_MOVEEAT_OVERLAP_SC : Extensible
{
    [ProtoMember(1, IsRequired = true)]
    public int entityHandleBig { get; set; }

    [ProtoMember(2, IsRequired = true)]
    public float fRadiusBig { get; set; }

    [ProtoMember(3)]
    public int iIncreaseCountBig { get; set; }

    [ProtoMember(4, IsRequired = true)]
    public int entityHandleSmall { get; set; }

    [ProtoMember(5, IsRequired = true)]
    public float fRadiusSmall { get; set; }

    [ProtoMember(6)]
    public int iReduceCountSmall { get; set; }
}

[ProtoContract]
public sealed class CMD_NPC_APPEAR_SC : Extensible
{
    [ProtoMember(1)]
    public List<SceneNpcBase> szNpcList { get; } = [];
}

[ProtoContract]
public sealed class CMD_REPLICATE_ENTITY_SC : Extensible
{
    [ProtoMember(1)]
    public List<ReplicateEntity> lstEntitys { get; } = [];
}

[ProtoContract]
public sealed class CMD_BULLET_APPEAR_SC : Extensible
{
    [ProtoMember(1)]
    public List<BulletBaseInfo> szBulletList { get; } = [];
}

[ProtoContract]
public sealed class CMD_BULLET_MOVE_SC : Extensible
{
    [ProtoMember(1)]
    public List<BulletBaseInfo> szBulletList { get; } = [];
}

[ProtoContract]
public sealed class CMD_BULLET_DISAPPEAR_SC : Extensible
{
    [ProtoMember(1)]
    public List<BulletHitInfo> szHitList { get; } = [];
}

[ProtoContract]
public sealed class CMD_DEATH_SC : Extensible
{
    [ProtoMember(1, IsRequired = true)]
    public int entityHandle { get; set; }

    [ProtoMember(2)]
    public int killerHandle { get; set; }

    [ProtoMember(4)]
    public int iReliveTime { get; set; }

    [ProtoMember(5)]
    public int iContinueKill { get; set; }

    [ProtoMember(6)]
    public int iKillFlag { get; set; }
}

[ProtoContract]
public sealed class CMD_RELIVE_SC : Extensible
{
    [ProtoMember(1, IsRequired = true)]
    public PlayerBase? playerInfo { get; set; }

    [ProtoMember(2)]
    public int entityOldHandle { get; set; }

    [ProtoMember(3)]
    public int entityNewHandle { get; set; }

    [ProtoMember(4)]
    public PlayerAppear? szPlayerList { get; set; }
}

[ProtoContract]
public sealed class CMD_BULLET_CHANGE_SC : Extensible
{
    [ProtoMember(1, IsRequired = true)]
    public int iBulletCount { get; set; }
}

[ProtoContract]
public sealed class CMD_NOTIFY_BUYBULLET_SC : Extensible
{
    [ProtoMember(1, IsRequired = true)]
    public int iTankID { get; set; }

    [ProtoMember(2)]
    public int iCurCount { get; set; }
}

[ProtoContract]
public sealed class CMD_ATT_CHANGE_SC : Extensible
{
    [ProtoMember(1, IsRequired = true)]
    public int iHandle { get; set; }

    [ProtoMember(2)]
    public List<AttData> szChangeList { get; } = [];
}

[ProtoContract]
public sealed class CMD_ADD_EXP_SC : Extensible
{
    [ProtoMember(1, IsRequired = true)]
    public int entityHandle { get; set; }

    [ProtoMember(2, IsRequired = true)]
    public int iAddExp { get; set; }

    [ProtoMember(3, IsRequired = true)]
    public bool bLevelChg { get; set; }

    [ProtoMember(4, IsRequired = true)]
    public int iCurLevel { get; set; }

    [ProtoMember(5, IsRequired = true)]
    public int iCurExp { get; set; }
}

[ProtoContract]
public sealed class CMD_DROP_LEVEL_SC : Extensible
{
    [ProtoMember(1, IsRequired = true)]
    public int entityHandle { get; set; }

    [ProtoMember(2, IsRequired = true)]
    public int iCurLevel { get; set; }

    [ProtoMember(3, IsRequired = true)]
    public int iCurExp { get; set; }
}

[ProtoContract]
public sealed class CMD_BATCH_ATT_CHANGE_SC : Extensible
{
    [ProtoMember(1)]
    public List<CMD_ATT_CHANGE_SC> lstHandleAtt { get; } = [];
}

[ProtoContract]
public sealed class CMD_ADD_BUFF_SC : Extensible
{
    [ProtoMember(1, IsRequired = true)]
    public int iEntityHandle { get; set; }

    [ProtoMember(2, IsRequired = true)]
    public BuffInfo? buffInfo { get; set; }
}

[ProtoContract]
public sealed class CMD_USE_SKILL_CS : Extensible
{
    [ProtoMember(1, IsRequired = true)]
    public int iSkillID { get; set; }

    [ProtoMember(2)]
    public PBVector3? pos { get; set; }

    [ProtoMember(3)]
    public float shootRotation { get; set; }

    [ProtoMember(4)]
    public int iHandle { get; set; }
}

[ProtoContract]
public sealed class CMD_USE_SKILL_SC : Extensible
{
    [ProtoMember(1, IsRequired = true)]
    public int iResult { get; set; }

    [ProtoMember(2)]
    public int iHandle { get; set; }

    [ProtoMember(3)]
    public int iSkillID { get; set; }

    [ProtoMember(4)]
    public int iCDTime { get; set; }

    [ProtoMember(5)]
    public PBVector3? pos { get; set; }

    [ProtoMember(6)]
    public float shootRotation { get; set; }

    [ProtoMember(7)]
    public int iEnergy { get; set; }
}

[ProtoContract]
public sealed class CMD_SKILLCOUNT_CHG_SC : Extensible
{
    [ProtoMember(1)]
    public List<SkillInfo> szSkillList { get; } = [];
}

[ProtoContract]
public sealed class CMD_DEL_BUFF_SC : Extensible
{
    [ProtoMember(1, IsRequired = true)]
    public int iEntityHandle { get; set; }

    [ProtoMember(2, IsRequired = true)]
    public int iBuffID { get; set; }
}

[ProtoContract]
public sealed class CMD_UPDATE_BUFF_SC : Extensible
{
    [ProtoMember(1, IsRequired = true)]
    public int iEntityHandle { get; set; }

    [ProtoMember(2, IsRequired = true)]
    public BuffInfo? buffInfo { get; set; }
}

[ProtoContract]
public sealed class CMD_SET_TMPSKILL_SC : Extensible
{
    [ProtoMember(1, IsRequired = true)]
    public int entityHandle { get; set; }

    [ProtoMember(2, IsRequired = true)]
    public int iIndex { get; set; }

    [ProtoMember(3, IsRequired = true)]
    public int iTmpSkill { get; set; }
}

[ProtoContract]
public sealed class CMD_USE_TMPSKILL_CS : Extensible
{
    [ProtoMember(1, IsRequired = true)]
    public int iIndex { get; set; }
}

[ProtoContract]
public sealed class CMD_USE_TMPSKILL_SC : Extensible
{
    [ProtoMember(1, IsRequired = true)]
    public int iResult { get; set; }

    [ProtoMember(2)]
    public int entityHandle { get; set; }

    [ProtoMember(3)]
    public int iIndex { get; set; }
}

[ProtoContract]
public sealed class CMD_PROP_UPGRADE_NOTICE_CHOOSE_SC : Extensible
{
    [ProtoMember(1)]
    public List<UpGradeUnit> szUpGradeList { get; } = [];
}

[ProtoContract]
public sealed class CMD_PROP_UPGRADE_CHOOSE_CS : Extensible
{
    [ProtoMember(1, IsRequired = true)]
    public int iChooseId { get; set; }
}

[ProtoContract]
public sealed class CMD_PROP_UPGRADE_CHOOSE_SC : Extensible
{
    [ProtoMember(1, IsRequired = true)]
    public int iResult { get; set; }

    [ProtoMember(2, IsRequired = true)]
    public int iChooseId { get; set; }
}

[ProtoContract]
public sealed class CMD_COMMONSKILL_CHG_SC : Extensible
{
    [ProtoMember(1, IsRequired = true)]
    public int iSkillID { get; set; }

    [ProtoMember(2)]
    public int entityHandle { get; set; }
}

[ProtoContract]
public sealed class CMD_SKILL_CD_CHG_SC : Extensible
{
    [ProtoMember(1)]
    public List<SKillCDInfo> szChgSkillCDList { get; } = [];
}

[ProtoContract]
public sealed class CMD_REQ_BIGSKILLSTATE_CS : Extensible
{
    [ProtoMember(1, IsRequired = true)]
    public int iBigSkillState { get; set; }
}

[ProtoContract]
public sealed class CMD_REQ_BIGSKILLSTATE_SC : Extensible
{
    [ProtoMember(1, IsRequired = true)]
    public int entityHandle { get; set; }

    [ProtoMember(2, IsRequired = true)]
    public int iResult { get; set; }

    [ProtoMember(3, IsRequired = true)]
    public int iBigSkillState { get; set; }
}

[ProtoContract]
public sealed class CMD_BEGIN_HOLD_SC : Extensible
{
    [ProtoMember(1, IsRequired = true)]
    public int iFortressID { get; set; }

    [ProtoMember(2, IsRequired = true)]
    public int entityHandle { get; set; }
}

[ProtoContract]
public sealed class CMD_FINISH_HOLD_SC : Extensible
{
    [ProtoMember(1, IsRequired = true)]
    public int iFortressID { get; set; }

    [ProtoMember(2, IsRequired = true)]
    public int entityHandle { get; set; }

    [ProtoMember(3, IsRequired = true)]
    public int iSide { get; set; }
}

[ProtoContract]
public sealed class CMD_CANCEL_HOLD_SC : Extensible
{
    [ProtoMember(1, IsRequired = true)]
    public int iFortressID { get; set; }
}

[ProtoContract]
public sealed class CMD_UPDATE_TEAMSCORTE_SC : Extensible
{
    [ProtoMember(1, IsRequired = true)]
    public int iRedScore { get; set; }

    [ProtoMember(2, IsRequired = true)]
    public int iBlueScore { get; set; }
}

[ProtoContract]
public sealed class CMD_FORTRESS_NPC_RELIVETIME_SC : Extensible
{
    [ProtoMember(1, IsRequired = true)]
    public int entityHandle { get; set; }

    [ProtoMember(2, IsRequired = true)]
    public int fortressId { get; set; }

    [ProtoMember(3, IsRequired = true)]
    public int iReliveTime { get; set; }
}

[ProtoContract]
public sealed class CMD_ADD_GRABITEM_SC : Extensible
{
    [ProtoMember(1, IsRequired = true)]
    public int iEntityHandle { get; set; }

    [ProtoMember(2, IsRequired = true)]
    public int iGRABITEM { get; set; }
}

[ProtoContract]
public sealed class CMD_DEL_GRABITEM_SC : Extensible
{
    [ProtoMember(1, IsRequired = true)]
    public int iEntityHandle { get; set; }

    [ProtoMember(2)]
    public List<int> szGrabItemList { get; } = [];
}

[ProtoContract]
public sealed class CMD_ENTER_SOCCER_SC : Extensible
{
    [ProtoMember(1, IsRequired = true)]
    public int iSide { get; set; }

    [ProtoMember(2, IsRequired = true)]
    public int iScore { get; set; }

    [ProtoMember(3)]
    public int iTotalScore { get; set; }
}

[ProtoContract]
public sealed class CMD_RECEIVE_SHRINK_CIRCLE_SC : Extensible
{
    [ProtoMember(1, IsRequired = true)]
    public int iState { get; set; }

    [ProtoMember(2)]
    public PBVector3? posSrc { get; set; }

    [ProtoMember(3)]
    public float fRadiusSrc { get; set; }

    [ProtoMember(4)]
    public PBVector3? posDst { get; set; }

    [ProtoMember(5)]
    public float fRadiusDst { get; set; }

    [ProtoMember(6)]
    public int iReduceTime { get; set; }

    [ProtoMember(7)]
    public int iReduceTimePassed { get; set; }
}

[ProtoContract]
public sealed class CMD_PICKITEM_STATE_SC : Extensible
{
    [ProtoMember(1, IsRequired = true)]
    public int iState { get; set; }

    [ProtoMember(2, IsRequired = true)]
    public int iBaseID { get; set; }

    [ProtoMember(3, IsRequired = true)]
    public int iBaseIDHandle { get; set; }

    [ProtoMember(4)]
    public int iTimeToPick { get; set; }
}

[ProtoContract]
public sealed class CMD_NOTIFY_BRICK_STATE_SC : Extensible
{
    [ProtoMember(1, IsRequired = true)]
    public bool iDestroyOrCreate { get; set; }

    [ProtoMember(2)]
    public List<stTilePos> tilePosList { get; } = [];
}

[ProtoContract]
public sealed class CMD_GAME_FINISH_SC : Extensible
{
    [ProtoMember(1, IsRequired = true)]
    public PlayerGameResult? result { get; set; }

    [ProtoMember(2)]
    public List<GameMemberList> memberList { get; } = [];

    [ProtoMember(3)]
    public List<string> friendUUIDList { get; } = [];

    [ProtoMember(4)]
    public bool bNewPlayerGame { get; set; }
}

[ProtoContract]
public sealed class CMD_GAME_FINISH_VOTE_CS : Extensible
{
    [ProtoMember(1, IsRequired = true)]
    public string strUUID { get; set; } = "";
}

[ProtoContract]
public sealed class CMD_TEAMGAME_COUNTDOWN_SC : Extensible
{
    [ProtoMember(1, IsRequired = true)]
    public int iLeftSecond { get; set; }
}

[ProtoContract]
public sealed class CMD_NOTIFY_GAMESTATE_SC : Extensible
{
    [ProtoMember(1, IsRequired = true)]
    public bool bEnterOrLeave { get; set; }

    [ProtoMember(2, IsRequired = true)]
    public int iRoomSide { get; set; }

    [ProtoMember(3, IsRequired = true)]
    public int iSecondsGameOver { get; set; }
}

[ProtoContract]
public sealed class CMD_FINISH_GAME_CS : Extensible
{
    [ProtoMember(1)]
    public bool bForcedefeat { get; set; }

    [ProtoMember(2)]
    public List<stGameResult> gameResult { get; } = [];

    [ProtoMember(3)]
    public List<stPlayerProperty> lstPlayerProperty { get; } = [];

    [ProtoMember(4)]
    public int iGuideStep { get; set; }
}

[ProtoContract]
public sealed class CMD_FINISH_GAME_SC : Extensible
{
    [ProtoMember(1)]
    public bool bForcedefeat { get; set; }

    [ProtoMember(2)]
    public List<stGameResult> gameResult { get; } = [];

    [ProtoMember(3)]
    public List<stPlayerProperty> lstPlayerProperty { get; } = [];
}

[ProtoContract]
public sealed class CMD_GET_PLAYBACK_CS : Extensible
{
    [ProtoMember(1, IsRequired = true)]
    public string strGameUUID { get; set; } = "";
}

[ProtoContract]
public sealed class CMD_GET_PLAYBACK_SC : Extensible
{
    [ProtoMember(1, IsRequired = true)]
    public string strGameUUID { get; set; } = "";

    [ProtoMember(2)]
    public byte[]? gameMessage { get; set; }

    [ProtoMember(3)]
    public int iBattleType { get; set; }
}

[ProtoContract]
public sealed class CMD_EMOTION_CS : Extensible
{
    [ProtoMember(1, IsRequired = true)]
    public int iMotionID { get; set; }
}

[ProtoContract]
public sealed class CMD_EMOTION_SC : Extensible
{
    [ProtoMember(1, IsRequired = true)]
    public int entityHandle { get; set; }

    [ProtoMember(2, IsRequired = true)]
    public int iMotionID { get; set; }
}

[ProtoContract]
public sealed class CMD_DO_SHARE_CS : Extensible
{
    [ProtoMember(1, IsRequired = true)]
    public int iPlatform { get; set; }
}

[ProtoContract]
public sealed class CMD_SUGGEST_PLAYER_CS : Extensible
{
    [ProtoMember(1, IsRequired = true)]
    public int iSuggestType { get; set; }
}

[ProtoContract]
public sealed class CMD_SUGGEST_PLAYER_SC : Extensible
{
    [ProtoMember(1)]
    public List<WatchSuggestPlayer> szPlayerList { get; } = [];
}

[ProtoContract]
public sealed class CMD_WATCH_PLAYER_CS : Extensible
{
    [ProtoMember(1, IsRequired = true)]
    public string strTargetUUID { get; set; } = "";
}

[ProtoContract]
public sealed class CMD_WATCH_PLAYER_SC : Extensible
{
    [ProtoMember(1, IsRequired = true)]
    public int iResult { get; set; }
}

[ProtoContract]
public sealed class CMD_QUIT_WATCH_SC : Extensible
{
    [ProtoMember(1, IsRequired = true)]
    public int iResult { get; set; }
}

[ProtoContract]
public sealed class CMD_ENABLE_LIVE_SC : Extensible
{
    [ProtoMember(1, IsRequired = true)]
    public int iResult { get; set; }
}

[ProtoContract]
public sealed class CMD_SEND_DANMU_CS : Extensible
{
    [ProtoMember(1, IsRequired = true)]
    public string strMsg { get; set; } = "";
}

[ProtoContract]
public sealed class CMD_SEND_DANMU_SC : Extensible
{
    [ProtoMember(1, IsRequired = true)]
    public int iResult { get; set; }
}

[ProtoContract]
public sealed class CMD_DANMU_UPDATE_SC : Extensible
{
    [ProtoMember(1)]
    public List<DanmuMsgItem> szMsgList { get; } = [];
}

[ProtoContract]
public sealed class CMD_UPDATE_SPECTATOR_COUNT_SC : Extensible
{
    [ProtoMember(1, IsRequired = true)]
    public int iPlayerWatchCount { get; set; }

    [ProtoMember(2)]
    public int iGameWatchCount { get; set; }
}

[ProtoContract]
public sealed class CMD_REQUEST_MIC_SC : Extensible
{
    [ProtoMember(1, IsRequired = true)]
    public int speakerHandle { get; set; }

    [ProtoMember(2)]
    public int iHoldTime { get; set; }
}

[ProtoContract]
public sealed class CMD_VOICE_MSG_CS : Extensible
{
    [ProtoMember(1, IsRequired = true)]
    public byte[] voiceData { get; set; } = [];
}

[ProtoContract]
public sealed class CMD_VOICE_MSG_SC : Extensible
{
    [ProtoMember(1, IsRequired = true)]
    public int speakerHandle { get; set; }

    [ProtoMember(2, IsRequired = true)]
    public byte[] voiceData { get; set; } = [];
}

[ProtoContract]
public sealed class CMD_BAN_VOICE_CS : Extensible
{
    [ProtoMember(1, IsRequired = true)]
    public int iEntityHandle { get; set; }

    [ProtoMember(2, IsRequired = true)]
    public bool bBan { get; set; }
}

[ProtoContract]
public sealed class CMD_BAN_VOICE_SC : Extensible
{
    [ProtoMember(1, IsRequired = true)]
    public int iResult { get; set; }

    [ProtoMember(2)]
    public int iEntityHandle { get; set; }

    [ProtoMember(3)]
    public bool bBan { get; set; }
}

[ProtoContract]
public sealed class CMD_BAN_DANMU_CS : Extensible
{
    [ProtoMember(1, IsRequired = true)]
    public string strUserUUID { get; set; } = "";
}

[ProtoContract]
public sealed class CMD_BAN_DANMU_SC : Extensible
{
    [ProtoMember(1, IsRequired = true)]
    public int iResult { get; set; }

    [ProtoMember(2), DefaultValue("")]
    public string strUserUUID { get; set; } = "";
}

[ProtoContract]
public sealed class CMD_FIGHT_COMMAND_CS : Extensible
{
    [ProtoMember(2, IsRequired = true)]
    public int iCommandId { get; set; }
}

[ProtoContract]
public sealed class CMD_FIGHT_COMMAND_SC : Extensible
{
    [ProtoMember(1, IsRequired = true)]
    public int entityHandle { get; set; }

    [ProtoMember(2, IsRequired = true)]
    public int iCommandId { get; set; }
}

[ProtoContract]
public sealed class CMD_ROOM_CHAT_SEND_CS : Extensible
{
    [ProtoMember(1, IsRequired = true)]
    public int iChatChannel { get; set; }

    [ProtoMember(2, IsRequired = true)]
    public string strChatSend { get; set; } = "";

    [ProtoMember(3, IsRequired = true)]
    public string strSendUserUUID { get; set; } = "";

    [ProtoMember(5)]
    public int iRoomID { get; set; }
}

[ProtoContract]
public sealed class CMD_ROOM_CHAT_NOTICE_SC : Extensible
{
    [ProtoMember(1, IsRequired = true)]
    public int iChatChannel { get; set; }

    [ProtoMember(2, IsRequired = true)]
    public string strChatSend { get; set; } = "";

    [ProtoMember(3, IsRequired = true)]
    public string strSendUserUUID { get; set; } = "";

    [ProtoMember(4, IsRequired = true)]
    public int iSendHeadID { get; set; }

    [ProtoMember(5, IsRequired = true)]
    public string iSendName { get; set; } = "";
}

[ProtoContract]
public sealed class CMD_USE_COMMANDER_TANK_CS : Extensible
{
    [ProtoMember(1, IsRequired = true)]
    public TankInfoCommander? tankCommander { get; set; }

    [ProtoMember(2, IsRequired = true)]
    public PBVector3? tankPos { get; set; }

    [ProtoMember(3)]
    public int iIndex { get; set; }
}

[ProtoContract]
public sealed class CMD_USE_COMMANDER_TANK_SC : Extensible
{
    [ProtoMember(1, IsRequired = true)]
    public int iResult { get; set; }

    [ProtoMember(2, IsRequired = true)]
    public TankInfoCommander? tankCommander { get; set; }

    [ProtoMember(3)]
    public TankInfoCommander? nextTankCommander { get; set; }

    [ProtoMember(4)]
    public int iEnergy { get; set; }

    [ProtoMember(5)]
    public int iIndex { get; set; }

    [ProtoMember(6)]
    public List<TankInfoCommander> lstReadyTank { get; } = [];
}

[ProtoContract]
public sealed class CMD_NOTIFY_COMMANDER_DOUBLE_ENERGY_SC : Extensible
{
    [ProtoMember(1, IsRequired = true)]
    public int iResumeTimeForEnergy { get; set; }
}

[ProtoContract]
public sealed class CMD_CHANGE_TANK_IN_BATTLE_CS : Extensible
{
    [ProtoMember(1, IsRequired = true)]
    public int iTankID { get; set; }
}

[ProtoContract]
public sealed class CMD_CHANGE_TANK_IN_BATTLE_SC : Extensible
{
    [ProtoMember(1, IsRequired = true)]
    public int iTankID { get; set; }

    [ProtoMember(2, IsRequired = true)]
    public int iResult { get; set; }
}

[ProtoContract]
public sealed class CMD_NOTIFY_COMMANDER_OVERTIME_SC : Extensible
{
    [ProtoMember(1, IsRequired = true)]
    public int iOvertimeDuration { get; set; }
}

[ProtoContract]
public sealed class CMD_TANK_GAMECTRL_CS : Extensible
{
    [ProtoMember(1)]
    public bool bAutoUseBigSkill { get; set; }

    [ProtoMember(2)]
    public bool bDoubleGameSpeed { get; set; }

    [ProtoMember(3)]
    public bool bSkipBattle { get; set; }
}

[ProtoContract]
public sealed class CMD_TANK_GAMECTRL_SC : Extensible
{
    [ProtoMember(1, IsRequired = true)]
    public int iResult { get; set; }

    [ProtoMember(2)]
    public bool bAutoUseBigSkill { get; set; }

    [ProtoMember(3)]
    public bool bDoubleGameSpeed { get; set; }

    [ProtoMember(4)]
    public bool bSkipBattle { get; set; }
}

[ProtoContract]
public sealed class AccountActivity : Extensible
{
    [ProtoMember(1, IsRequired = true)]
    public int iTimeZone { get; set; }

    [ProtoMember(2)]
    public List<AccountActivityItem> szActivityList { get; } = [];

    [ProtoMember(3)]
    public List<int> szWelFareList { get; } = [];
}

[ProtoContract]
public sealed class AccountActivityItem : Extensible
{
    [ProtoMember(1, IsRequired = true)]
    public int iID { get; set; }

    [ProtoMember(2, IsRequired = true)]
    public int iGetTime { get; set; }

    [ProtoMember(3, IsRequired = true)]
    public int iCount { get; set; }
}

[ProtoContract]
public sealed class AccountAssets : Extensible
{
    [ProtoMember(1, IsRequired = true)]
    public int iGold { get; set; }

    [ProtoMember(2, IsRequired = true)]
    public int iDiamond { get; set; }

    [ProtoMember(3, IsRequired = true)]
    public int iCurrentTank { get; set; }

    [ProtoMember(4)]
    public List<TankInfo> szTankList { get; } = [];

    [ProtoMember(5)]
    public List<ItemInfo> szItemList { get; } = [];

    [ProtoMember(6)]
    public AccountActivity? activityInfo { get; set; }

    [ProtoMember(7)]
    public int iCocoaBeans { get; set; }

    [ProtoMember(8)]
    public ShareAwardCocoa? shareAwardCocoa { get; set; }

    [ProtoMember(9)]
    public int iWater { get; set; }

    [ProtoMember(10)]
    public List<RuleGold> szRuleGold { get; } = [];

    [ProtoMember(11)]
    public int iChip { get; set; }

    [ProtoMember(12)]
    public int iChestBuyCount { get; set; }

    [ProtoMember(13)]
    public int iChestBuyDateTime { get; set; }

    [ProtoMember(14)]
    public int iOnlineChestLeftTime { get; set; }

    [ProtoMember(15)]
    public int iOnlineChestLastTime { get; set; }

    [ProtoMember(16)]
    public List<ChestItem> szChestList { get; } = [];

    [ProtoMember(17)]
    public int iChestBoxSequence { get; set; }

    [ProtoMember(18)]
    public int iDoublerGoldMax { get; set; }

    [ProtoMember(19)]
    public int iDoublerGoldTotal { get; set; }

    [ProtoMember(20)]
    public List<ShopItem> szShopedItemList { get; } = [];

    [ProtoMember(21)]
    public int iShopedItemListLastTime { get; set; }

    [ProtoMember(22)]
    public int iChestFightTeamLastTime { get; set; }

    [ProtoMember(23)]
    public int iPlayerLevel { get; set; }

    [ProtoMember(24)]
    public int iOpenChestCount { get; set; }

    [ProtoMember(25)]
    public bool bIsGetNewPlayerGiftBag { get; set; }

    [ProtoMember(26)]
    public bool bIsGetNewPlayerChest { get; set; }

    [ProtoMember(27)]
    public int iLastUpdateTime { get; set; }

    [ProtoMember(28)]
    public bool bIsGotRewardOpenChestCount { get; set; }

    [ProtoMember(29)]
    public List<GiftBagItem> vecGiftBagItem { get; } = [];

    [ProtoMember(30)]
    public List<TankInfoCommander> lstTankListCommander { get; } = [];

    [ProtoMember(31)]
    public int iCostIron { get; set; }

    [ProtoMember(32)]
    public int iCostSource { get; set; }

    [ProtoMember(33)]
    public List<stChestBoxSequence> lstChestBoxSequence { get; } = [];

    [ProtoMember(34)]
    public int iMedalCount { get; set; }

    [ProtoMember(35)]
    public int iFlags { get; set; }

    [ProtoMember(36)]
    public int iOpenChestLastTime { get; set; }

    [ProtoMember(37)]
    public int iMedalCountFirstWin { get; set; }

    [ProtoMember(38)]
    public int iTokenChestBeginTime { get; set; }

    [ProtoMember(39)]
    public bool bTokenChestEnable { get; set; }

    [ProtoMember(40)]
    public int iTokenChestCount { get; set; }

    [ProtoMember(41)]
    public int iTokenChestLevel { get; set; }

    [ProtoMember(42), DefaultValue(1)]
    public int iAssetVersion { get; set; } = 1;

    [ProtoMember(43)]
    public int iTaskActivity { get; set; }

    [ProtoMember(44)]
    public int iTaskActivityAwardProgress { get; set; }

    [ProtoMember(45)]
    public List<TankInfoCommander> lstDefenseTankListCommander { get; } = [];

    [ProtoMember(46)]
    public int iMaxGold { get; set; }

    [ProtoMember(47)]
    public int iMaxIron { get; set; }

    [ProtoMember(48)]
    public int iArenaMoney { get; set; }

    [ProtoMember(49)]
    public int iMazeMoney { get; set; }

    [ProtoMember(50)]
    public int iUnionMoney { get; set; }

    [ProtoMember(51)]
    public int iExoticMoney { get; set; }

    [ProtoMember(52)]
    public stSpecialShopData? specialShopData { get; set; }

    [ProtoMember(53)]
    public stEveryDayGiftShop? sEveryDayGift { get; set; }

    [ProtoMember(54)]
    public int iRemainTimeOfDay { get; set; }

    [ProtoMember(55)]
    public List<TankInfoResonate> lstTankResonate { get; } = [];

    [ProtoMember(56), DefaultValue(5)]
    public int iArenaCount { get; set; } = 5;

    [ProtoMember(57)]
    public List<TankInfoCommander> lstAttackTankListCommander { get; } = [];

    [ProtoMember(58)]
    public List<TankInfoCommander> lstBossTankListCommander { get; } = [];

    [ProtoMember(59)]
    public int iCostMoneyCount { get; set; }

    [ProtoMember(60)]
    public int iTokenChestLeftTime { get; set; }

    [ProtoMember(61)]
    public int iMaxTank { get; set; }

    [ProtoMember(62)]
    public int iMaxSprite { get; set; }

    [ProtoMember(63)]
    public int iExpandTankPos { get; set; }

    [ProtoMember(64)]
    public stPlayerAction? playerAction { get; set; }

    [ProtoMember(65)]
    public List<stTankInfoCommanderCollection> lstTankInfoCommanderCollection { get; } = [];

    [ProtoMember(66)]
    public int iHealthyResumeLeftTime { get; set; }

    [ProtoMember(67)]
    public int iHealthyExpireTime { get; set; }
}

[ProtoContract]
public sealed class AchievementItem : Extensible
{
    [ProtoMember(1, IsRequired = true)]
    public int iAchievementID { get; set; }

    [ProtoMember(2, IsRequired = true)]
    public int iCurProgress { get; set; }

    [ProtoMember(3, IsRequired = true)]
    public bool bGetReward { get; set; }

    [ProtoMember(4)]
    public int iMaxSegment { get; set; }

    [ProtoMember(5)]
    public int iMaxTeamSegment { get; set; }

    [ProtoMember(6)]
    public int iAchievementItemType { get; set; }

    [ProtoMember(7)]
    public int iGetRewardCount { get; set; }

    [ProtoMember(8)]
    public bool bAutoGetReward { get; set; }

    [ProtoMember(9)]
    public bool bTokenChest { get; set; }

    [ProtoMember(10)]
    public int iCreateTime { get; set; }

    [ProtoMember(11)]
    public int iMaxProgress { get; set; }

    [ProtoMember(12)]
    public List<int> lstTankUUID { get; } = [];

    [ProtoMember(13)]
    public bool bNoActive { get; set; }

    [ProtoMember(14)]
    public int iAchievementType { get; set; }

    [ProtoMember(15), DefaultValue("")]
    public string strReward { get; set; } = "";
}

[ProtoContract]
public sealed class ChestItem : Extensible
{
    [ProtoMember(1, IsRequired = true)]
    public int iChestId { get; set; }

    [ProtoMember(2)]
    public int iChestStartTime { get; set; }

    [ProtoMember(3)]
    public int iChestLeftSec { get; set; }

    [ProtoMember(4)]
    public int iTimeToOpen { get; set; }

    [ProtoMember(5)]
    public int iMedalToOpen { get; set; }

    [ProtoMember(6)]
    public int iType { get; set; }
}

[ProtoContract]
public sealed class ClientActivityInfo : Extensible
{
    [ProtoMember(1, IsRequired = true)]
    public int iID { get; set; }

    [ProtoMember(2, IsRequired = true)]
    public int iState { get; set; }

    [ProtoMember(3)]
    public int iCDTime { get; set; }
}

[ProtoContract]
public sealed class GiftBagItem : Extensible
{
    [ProtoMember(1, IsRequired = true)]
    public string strProductID { get; set; } = "";

    [ProtoMember(2, IsRequired = true)]
    public bool bShopOrStore { get; set; }

    [ProtoMember(3, IsRequired = true)]
    public int iBuyTime { get; set; }

    [ProtoMember(4)]
    public int iAlreadyBuyCount { get; set; }
}

[ProtoContract]
public sealed class GoodInfo : Extensible
{
    [ProtoMember(1, IsRequired = true)]
    public int iId { get; set; }

    [ProtoMember(2, IsRequired = true)]
    public bool bIsNew { get; set; }

    [ProtoMember(3)]
    public float discount { get; set; }

    [ProtoMember(4)]
    public int iRemaindSec { get; set; }
}

[ProtoContract]
public sealed class ItemData : Extensible
{
    [ProtoMember(1, IsRequired = true)]
    public int iItemID { get; set; }

    [ProtoMember(2, IsRequired = true)]
    public int iCount { get; set; }
}

[ProtoContract]
public sealed class ItemInfo : Extensible
{
    [ProtoMember(1, IsRequired = true)]
    public int iItemID { get; set; }

    [ProtoMember(2, IsRequired = true)]
    public int iCount { get; set; }

    [ProtoMember(3), DefaultValue(1)]
    public int iLevel { get; set; } = 1;

    [ProtoMember(4)]
    public int iLevelEXP { get; set; }

    [ProtoMember(5)]
    public uint iCreateTime { get; set; }
}

[ProtoContract]
public sealed class ItemSystemData : Extensible
{
    [ProtoMember(1)]
    public List<ItemData> szItemList { get; } = [];
}

[ProtoContract]
public sealed class OpenChestResult : Extensible
{
    [ProtoMember(1, IsRequired = true)]
    public int iRuneItemID { get; set; }

    [ProtoMember(2, IsRequired = true)]
    public int iRuneItemCount { get; set; }
}

[ProtoContract]
public sealed class PlayerAlreadyOpenChest : Extensible
{
    [ProtoMember(1, IsRequired = true)]
    public int iOpenTemplateId { get; set; }

    [ProtoMember(2, IsRequired = true)]
    public int iOpenTemplateCount { get; set; }
}

[ProtoContract]
public sealed class PlayerEquipBagDbData : Extensible
{
    [ProtoMember(1)]
    public List<PlayerEquipBagDetail> stPlayerEquipBagDetailDataList { get; } = [];
}

[ProtoContract]
public sealed class PlayerEquipBagDetail : Extensible
{
    [ProtoMember(1, IsRequired = true)]
    public int iEquipBagId { get; set; }

    [ProtoMember(2, IsRequired = true)]
    public int iEquipItemId { get; set; }

    [ProtoMember(3, IsRequired = true)]
    public int iEquipItemCount { get; set; }
}

[ProtoContract]
public sealed class PlayerEquipDbData : Extensible
{
    [ProtoMember(1)]
    public List<RunePageInfo> stRunePageInfoList { get; } = [];

    [ProtoMember(2, IsRequired = true)]
    public int iSkinnID { get; set; }

    [ProtoMember(3)]
    public bool bHaveRed { get; set; }
}

[ProtoContract]
public sealed class PlayerOpenChestDbData : Extensible
{
    [ProtoMember(1, IsRequired = true)]
    public int iGoldUsedFreeCount { get; set; }

    [ProtoMember(2, IsRequired = true)]
    public int iGoldFreeEndTime { get; set; }

    [ProtoMember(3)]
    public int iDiamondUsedFreeCount { get; set; }

    [ProtoMember(4)]
    public int iDiamondFreeEndTime { get; set; }

    [ProtoMember(5, IsRequired = true)]
    public int iGoldRemainCount { get; set; }

    [ProtoMember(6)]
    public int iDiamondRemainCount { get; set; }

    [ProtoMember(7)]
    public List<PlayerAlreadyOpenChest> stAlreadyOpenChestList { get; } = [];
}

[ProtoContract]
public sealed class RuleGold : Extensible
{
    [ProtoMember(1, IsRequired = true)]
    public int iRuleId { get; set; }

    [ProtoMember(2, IsRequired = true)]
    public int iLastGetSec { get; set; }

    [ProtoMember(3, IsRequired = true)]
    public int iGoldNum { get; set; }

    [ProtoMember(4)]
    public int iIronNum { get; set; }

    [ProtoMember(5)]
    public int iSourceNum { get; set; }

    [ProtoMember(6)]
    public bool bFirstWin { get; set; }

    [ProtoMember(7)]
    public int iMedalNum { get; set; }
}

[ProtoContract]
public sealed class RuneItem : Extensible
{
    [ProtoMember(1, IsRequired = true)]
    public int iRuneItemBagID { get; set; }

    [ProtoMember(2, IsRequired = true)]
    public int iRuneItemID { get; set; }

    [ProtoMember(3, IsRequired = true)]
    public int iRuneItemCount { get; set; }
}

[ProtoContract]
public sealed class RunePageBriefInfo : Extensible
{
    [ProtoMember(1, IsRequired = true)]
    public int iRunePageId { get; set; }

    [ProtoMember(2, IsRequired = true)]
    public string strRunePageName { get; set; } = "";
}

[ProtoContract]
public sealed class RunePageInfo : Extensible
{
    [ProtoMember(1, IsRequired = true)]
    public int iRunePageId { get; set; }

    [ProtoMember(2), DefaultValue("")]
    public string strRuneName { get; set; } = "";

    [ProtoMember(3)]
    public List<RunePageInfoDetail> stRunePageInfoDetailList { get; } = [];
}

[ProtoContract]
public sealed class RunePageInfoDetail : Extensible
{
    [ProtoMember(1, IsRequired = true)]
    public int iRuneSlotId { get; set; }

    [ProtoMember(2, IsRequired = true)]
    public int iRuneEquipItemId { get; set; }
}

[ProtoContract]
public sealed class SellRuneItemInfo : Extensible
{
    [ProtoMember(1, IsRequired = true)]
    public int iItemBagID { get; set; }

    [ProtoMember(2, IsRequired = true)]
    public int iSellCount { get; set; }
}

[ProtoContract]
public sealed class ShareAwardCocoa : Extensible
{
    [ProtoMember(1, IsRequired = true)]
    public int iWeekRefreshSec { get; set; }

    [ProtoMember(2, IsRequired = true)]
    public int iDayRefreshSec { get; set; }

    [ProtoMember(3, IsRequired = true)]
    public int iDayGetVal { get; set; }

    [ProtoMember(4, IsRequired = true)]
    public int iWeekGetVal { get; set; }

    [ProtoMember(5)]
    public int iHisGetVal { get; set; }
}

[ProtoContract]
public sealed class ShopItem : Extensible
{
    [ProtoMember(1, IsRequired = true)]
    public int iProductID { get; set; }

    [ProtoMember(2, IsRequired = true)]
    public bool bAlreadyBuy { get; set; }

    [ProtoMember(3)]
    public int iAlreadyBuyCount { get; set; }
}

[ProtoContract]
public sealed class stBlockCapacity : Extensible
{
    [ProtoMember(1, IsRequired = true)]
    public int iBlockID { get; set; }

    [ProtoMember(2, IsRequired = true)]
    public int iMaxCount { get; set; }

    [ProtoMember(3)]
    public int iGameRule { get; set; }
}

[ProtoContract]
public sealed class stBubble : Extensible
{
    [ProtoMember(1, IsRequired = true)]
    public int iBlockID { get; set; }

    [ProtoMember(2, IsRequired = true)]
    public int iUID { get; set; }

    [ProtoMember(3, IsRequired = true)]
    public float fPosX { get; set; }

    [ProtoMember(4, IsRequired = true)]
    public float fPosZ { get; set; }

    [ProtoMember(5)]
    public List<int> iBlockIDs { get; } = [];
}

[ProtoContract]
public sealed class stChestBoxSequence : Extensible
{
    [ProtoMember(1, IsRequired = true)]
    public int iBoxSequence { get; set; }

    [ProtoMember(2, IsRequired = true)]
    public int iGameRule { get; set; }
}

[ProtoContract]
public sealed class stClickGetListInfo : Extensible
{
    [ProtoMember(1, IsRequired = true)]
    public int x { get; set; }

    [ProtoMember(2, IsRequired = true)]
    public int y { get; set; }

    [ProtoMember(3)]
    public List<int> OutputList { get; } = [];

    [ProtoMember(4, IsRequired = true)]
    public int Index { get; set; }
}

[ProtoContract]
public sealed class stEquipment : Extensible
{
    [ProtoMember(1, IsRequired = true)]
    public int iItemUUID { get; set; }

    [ProtoMember(2, IsRequired = true)]
    public int iCount { get; set; }
}

[ProtoContract]
public sealed class stEquipmentActionData : Extensible
{
    [ProtoMember(1, IsRequired = true)]
    public int iTankUUID { get; set; }

    [ProtoMember(2, IsRequired = true)]
    public int iNewUUID { get; set; }

    [ProtoMember(3, IsRequired = true)]
    public int iOldUUID { get; set; }

    [ProtoMember(4)]
    public int iSourceTankUUID { get; set; }

    [ProtoMember(5)]
    public int iNewUUIDExt { get; set; }

    [ProtoMember(6)]
    public int iOldUUIDExt { get; set; }
}

[ProtoContract]
public sealed class stEveryDayGiftShop : Extensible
{
    [ProtoMember(1)]
    public List<ShopItem> lstShopID { get; } = [];
}

[ProtoContract]
public sealed class stExternInfo : Extensible
{
    [ProtoMember(1)]
    public List<stBubble> lstBubble { get; } = [];

    [ProtoMember(2)]
    public List<stPimm> lstPimm { get; } = [];

    [ProtoMember(3)]
    public List<uint> lstElementFlag { get; } = [];

    [ProtoMember(4)]
    public List<int> lstUnlockFlag { get; } = [];
}

[ProtoContract]
public sealed class stMapAddtion : Extensible
{
    [ProtoMember(1)]
    public List<stClickGetListInfo> lstClickGetListInfo { get; } = [];
}

[ProtoContract]
public sealed class StoreItem : Extensible
{
    [ProtoMember(1, IsRequired = true)]
    public string strProductID { get; set; } = "";

    [ProtoMember(2, IsRequired = true)]
    public float price { get; set; }

    [ProtoMember(3, IsRequired = true)]
    public float currentPrice { get; set; }

    [ProtoMember(4, IsRequired = true)]
    public float discount { get; set; }

    [ProtoMember(5)]
    public int iType { get; set; }

    [ProtoMember(6)]
    public int iRemaindSec { get; set; }
}

[ProtoContract]
public sealed class storePlayerDIYMaps : Extensible
{
    [ProtoMember(1, IsRequired = true)]
    public int iDefaultIndex { get; set; }

    [ProtoMember(2)]
    public List<stPlayerDIYMap> lstPlayerMap { get; } = [];

    [ProtoMember(3)]
    public List<stBlockCapacity> lstBlockCapacity { get; } = [];

    [ProtoMember(4)]
    public List<stUpgradeItem> lstUpgradingItem { get; } = [];

    [ProtoMember(5)]
    public int iVersion { get; set; }

    [ProtoMember(6)]
    public List<stResourceItem> lstResourceItem { get; } = [];

    [ProtoMember(8)]
    public uint iLastSaveTime { get; set; }

    [ProtoMember(10)]
    public uint ilastExterninfotypePIMMSavetime { get; set; }

    [ProtoMember(12)]
    public stExternInfo? externInfo { get; set; }
}

[ProtoContract]
public sealed class stPimm : Extensible
{
    [ProtoMember(1, IsRequired = true)]
    public int iBlockID { get; set; }

    [ProtoMember(2, IsRequired = true)]
    public int iUID { get; set; }

    [ProtoMember(3, IsRequired = true)]
    public float fPosX { get; set; }

    [ProtoMember(4, IsRequired = true)]
    public float fPosZ { get; set; }

    [ProtoMember(5, IsRequired = true)]
    public int iCollectedItemID { get; set; }

    [ProtoMember(6, IsRequired = true)]
    public int iCurEnergy { get; set; }

    [ProtoMember(7, IsRequired = true)]
    public float fSleepingLeftTime { get; set; }

    [ProtoMember(8)]
    public int iEquippedHeroID { get; set; }
}

[ProtoContract]
public sealed class stPlayerAction : Extensible
{
    [ProtoMember(1)]
    public List<int> lstBuyTankSeed { get; } = [];

    [ProtoMember(2)]
    public List<int> lstGotTank { get; } = [];

    [ProtoMember(3)]
    public ItemInfo? itemComposeEquipmentDst { get; set; }

    [ProtoMember(4)]
    public ItemInfo? itemComposeEquipmentSrc { get; set; }

    [ProtoMember(5)]
    public int iComposeEquipmentBegin { get; set; }

    [ProtoMember(6)]
    public int iComposeEquipmentLeft { get; set; }

    [ProtoMember(7)]
    public uint iChristmasLeftTime { get; set; }
}

[ProtoContract]
public sealed class stPlayerDIYMap : Extensible
{
    [ProtoMember(1, IsRequired = true)]
    public byte[] strMap { get; set; } = [];

    [ProtoMember(2)]
    public int iGameRule { get; set; }

    [ProtoMember(3)]
    public int iCrystalID { get; set; }

    [ProtoMember(4)]
    public stMapAddtion? mapAddtion { get; set; }
}

[ProtoContract]
public sealed class stResourceItem : Extensible
{
    [ProtoMember(1, IsRequired = true)]
    public int iBlockID { get; set; }

    [ProtoMember(2, IsRequired = true)]
    public int iGameRule { get; set; }

    [ProtoMember(3)]
    public int iBeginTime { get; set; }

    [ProtoMember(4)]
    public int iCurCount { get; set; }
}

[ProtoContract]
public sealed class stSeniorTankUpgrade : Extensible
{
    [ProtoMember(1, IsRequired = true)]
    public int iTankUUID { get; set; }

    [ProtoMember(2)]
    public List<stTank> lstTank { get; } = [];

    [ProtoMember(3)]
    public int iOldLv { get; set; }

    [ProtoMember(4)]
    public int iNewLv { get; set; }
}

[ProtoContract]
public sealed class stSkin : Extensible
{
    [ProtoMember(1, IsRequired = true)]
    public int iSkinID { get; set; }

    [ProtoMember(2)]
    public int iLevel { get; set; }
}

[ProtoContract]
public sealed class stSpecialShop : Extensible
{
    [ProtoMember(1)]
    public int iShopIndex { get; set; }

    [ProtoMember(2)]
    public int iLastTime { get; set; }
}

[ProtoContract]
public sealed class stSpecialShopData : Extensible
{
    [ProtoMember(1)]
    public List<stSpecialShop> lstSpecialShopeItem { get; } = [];
}

[ProtoContract]
public sealed class stSpecTank : Extensible
{
    [ProtoMember(1), DefaultValue("")]
    public string strUUID { get; set; } = "";

    [ProtoMember(18)]
    public List<stSkin> lstSkinList { get; } = [];
}

[ProtoContract]
public sealed class stStoreProduct : Extensible
{
    [ProtoMember(1)]
    public uint iResetEverydayProduct { get; set; }
}

[ProtoContract]
public sealed class stTank : Extensible
{
    [ProtoMember(1, IsRequired = true)]
    public int iTankUUID { get; set; }
}

[ProtoContract]
public sealed class stTankInfoCommanderCollection : Extensible
{
    [ProtoMember(1)]
    public List<TankInfoCommander> lstTankListCommanderEx { get; } = [];
}

[ProtoContract]
public sealed class stUpgradeItem : Extensible
{
    [ProtoMember(1, IsRequired = true)]
    public int iBlockID { get; set; }

    [ProtoMember(2, IsRequired = true)]
    public int iGameRule { get; set; }

    [ProtoMember(3)]
    public int posX { get; set; }

    [ProtoMember(4)]
    public int posY { get; set; }

    [ProtoMember(5)]
    public int iTotalTime { get; set; }

    [ProtoMember(6)]
    public int iBeginTime { get; set; }

    [ProtoMember(7)]
    public int iLeftTime { get; set; }
}

[ProtoContract]
public sealed class TankInfo : Extensible
{
    [ProtoMember(1, IsRequired = true)]
    public int iTankID { get; set; }

    [ProtoMember(2, IsRequired = true)]
    public int iLevel { get; set; }

    [ProtoMember(3)]
    public List<int> szEquipList { get; } = [];

    [ProtoMember(4)]
    public int iCurSkin { get; set; }

    [ProtoMember(5)]
    public List<int> szSkinList { get; } = [];

    [ProtoMember(6)]
    public int iCurShell { get; set; }

    [ProtoMember(7)]
    public List<int> szShellList { get; } = [];

    [ProtoMember(8)]
    public int iHealthLv { get; set; }

    [ProtoMember(9)]
    public int iCommonAttackLv { get; set; }

    [ProtoMember(10)]
    public int iSuperSkillLv { get; set; }

    [ProtoMember(11)]
    public int iCupCnt { get; set; }

    [ProtoMember(12)]
    public int iChip { get; set; }

    [ProtoMember(13)]
    public bool bisLock { get; set; }

    [ProtoMember(14)]
    public int iKillPlayerCount { get; set; }

    [ProtoMember(15)]
    public bool bIsGotRewardKillPlayerCount { get; set; }

    [ProtoMember(16), DefaultValue(1)]
    public int iQuality { get; set; } = 1;

    [ProtoMember(17)]
    public List<stEquipInfo> lstEquipment { get; } = [];

    [ProtoMember(18)]
    public List<stSkin> lstSkinList { get; } = [];

    [ProtoMember(19)]
    public int iTalentID { get; set; }

    [ProtoMember(20)]
    public List<stSprite> lstSpriteProp { get; } = [];
}

[ProtoContract]
public sealed class TankInfoCommander : Extensible
{
    [ProtoMember(1, IsRequired = true)]
    public int iTankID { get; set; }

    [ProtoMember(2)]
    public int iFightValue { get; set; }

    [ProtoMember(3)]
    public int iTankUUID { get; set; }
}

[ProtoContract]
public sealed class TankInfoCommanderList : Extensible
{
    [ProtoMember(1, IsRequired = true)]
    public TankInfoCommander? lstCommander { get; set; }
}

[ProtoContract]
public sealed class TankInfoResonate : Extensible
{
    [ProtoMember(1)]
    public int iTankUUID { get; set; }

    [ProtoMember(2)]
    public uint iBeginTime { get; set; }

    [ProtoMember(3)]
    public int iLeftTime { get; set; }
}

[ProtoContract]
public sealed class CMD_QUERY_ASSETS_CS : Extensible
{
    [ProtoMember(1)]
    public int iClientVersion { get; set; }
}

[ProtoContract]
public sealed class CMD_QUERY_ASSETS_SC : Extensible
{
    [ProtoMember(1, IsRequired = true)]
    public int iResult { get; set; }

    [ProtoMember(2)]
    public AccountAssets? assets { get; set; }
}

[ProtoContract]
public sealed class CMD_SELECT_TANK_CS : Extensible
{
    [ProtoMember(1, IsRequired = true)]
    public int iTankID { get; set; }

    [ProtoMember(2)]
    public int iShellId { get; set; }

    [ProtoMember(3)]
    public int iSkinId { get; set; }
}

[ProtoContract]
public sealed class CMD_SELECT_TANK_SC : Extensible
{
    [ProtoMember(1, IsRequired = true)]
    public int iResult { get; set; }

    [ProtoMember(2)]
    public int iTankID { get; set; }

    [ProtoMember(3)]
    public int iShellId { get; set; }

    [ProtoMember(4)]
    public int iSkinId { get; set; }
}

[ProtoContract]
public sealed class CMD_EQUIP_TANK_CS : Extensible
{
    [ProtoMember(1, IsRequired = true)]
    public int iTankID { get; set; }

    [ProtoMember(2, IsRequired = true)]
    public int iNewID { get; set; }

    [ProtoMember(3, IsRequired = true)]
    public int iOldID { get; set; }
}

[ProtoContract]
public sealed class CMD_EQUIP_TANK_SC : Extensible
{
    [ProtoMember(1, IsRequired = true)]
    public int iResult { get; set; }

    [ProtoMember(2)]
    public int iTankID { get; set; }

    [ProtoMember(3)]
    public int iNewID { get; set; }

    [ProtoMember(4)]
    public int iOldID { get; set; }
}

[ProtoContract]
public sealed class CMD_UPGRADE_TANK_CS : Extensible
{
    [ProtoMember(1, IsRequired = true)]
    public int iTankID { get; set; }
}

[ProtoContract]
public sealed class CMD_UPGRADE_TANK_SC : Extensible
{
    [ProtoMember(1, IsRequired = true)]
    public int iResult { get; set; }

    [ProtoMember(2)]
    public int iTankID { get; set; }

    [ProtoMember(3)]
    public int iLevel { get; set; }

    [ProtoMember(4)]
    public int iGold { get; set; }

    [ProtoMember(5)]
    public int iDiamond { get; set; }
}

[ProtoContract]
public sealed class CMD_FILL_BULLET_CS : Extensible
{
    [ProtoMember(1, IsRequired = true)]
    public int iTankID { get; set; }
}

[ProtoContract]
public sealed class CMD_FILL_BULLET_SC : Extensible
{
    [ProtoMember(1, IsRequired = true)]
    public int iResult { get; set; }

    [ProtoMember(2)]
    public int iTankID { get; set; }

    [ProtoMember(3)]
    public int iNormalCount { get; set; }

    [ProtoMember(4)]
    public int iSpeicalCount { get; set; }

    [ProtoMember(5)]
    public int iGold { get; set; }

    [ProtoMember(6)]
    public int iDiamond { get; set; }
}

[ProtoContract]
public sealed class CMD_NOTIFY_PLAYER_LEVELANDEXP_SC : Extensible
{
    [ProtoMember(1, IsRequired = true)]
    public int iPlayerLevel { get; set; }

    [ProtoMember(2, IsRequired = true)]
    public int iPlayerExp { get; set; }
}

[ProtoContract]
public sealed class CMD_SAVE_COMMANDER_TANK_CS : Extensible
{
    [ProtoMember(1)]
    public List<TankInfoCommander> lstTankListCommander { get; } = [];

    [ProtoMember(2)]
    public int iCommanderType { get; set; }
}

[ProtoContract]
public sealed class CMD_SAVE_COMMANDER_TANK_SC : Extensible
{
    [ProtoMember(1, IsRequired = true)]
    public int iResult { get; set; }

    [ProtoMember(2)]
    public List<TankInfoCommander> lstTankListCommander { get; } = [];

    [ProtoMember(3)]
    public int iCommanderType { get; set; }
}

[ProtoContract]
public sealed class CMD_NOTIFY_TANKUNLOCK_SC : Extensible
{
    [ProtoMember(1, IsRequired = true)]
    public int iTankID { get; set; }
}

[ProtoContract]
public sealed class CMD_ACTIVE_ARCHIVE_CS : Extensible
{
    [ProtoMember(1, IsRequired = true)]
    public int iArchiveID { get; set; }

    [ProtoMember(2, IsRequired = true)]
    public int iArchiveType { get; set; }

    [ProtoMember(3)]
    public List<int> lstTankUUID { get; } = [];
}

[ProtoContract]
public sealed class CMD_ACTIVE_ARCHIVE_SC : Extensible
{
    [ProtoMember(1, IsRequired = true)]
    public int iResult { get; set; }

    [ProtoMember(2, IsRequired = true)]
    public int iArchiveID { get; set; }

    [ProtoMember(3, IsRequired = true)]
    public int iArchiveType { get; set; }

    [ProtoMember(4)]
    public List<AchievementItem> szAchievementList { get; } = [];
}

[ProtoContract]
public sealed class CMD_GET_SPEC_TANK_CS : Extensible
{
    [ProtoMember(1)]
    public List<string> lstUserID { get; } = [];
}

[ProtoContract]
public sealed class CMD_GET_SPEC_TANK_SC : Extensible
{
    [ProtoMember(1)]
    public List<stSpecTank> lstTank { get; } = [];
}

[ProtoContract]
public sealed class CMD_CHANGE_COREPROP_CS : Extensible
{
    [ProtoMember(1, IsRequired = true)]
    public string strProp { get; set; } = "";
}

[ProtoContract]
public sealed class CMD_CHANGE_COREPROP_SC : Extensible
{
    [ProtoMember(1, IsRequired = true)]
    public int iResult { get; set; }

    [ProtoMember(2), DefaultValue("")]
    public string strProp { get; set; } = "";
}

[ProtoContract]
public sealed class CMD_TANK_PROP_UPGRADE_CS : Extensible
{
    [ProtoMember(1, IsRequired = true)]
    public int iTankID { get; set; }

    [ProtoMember(2, IsRequired = true)]
    public int iUpgradeType { get; set; }

    [ProtoMember(3), DefaultValue(9)]
    public int iGameRule { get; set; } = 9;

    [ProtoMember(4)]
    public int iTankUUID { get; set; }

    [ProtoMember(5)]
    public int iUpgradeCount { get; set; }
}

[ProtoContract]
public sealed class CMD_TANK_PROP_UPGRADE_SC : Extensible
{
    [ProtoMember(1, IsRequired = true)]
    public int iResult { get; set; }

    [ProtoMember(2, IsRequired = true)]
    public int iTankID { get; set; }

    [ProtoMember(3, IsRequired = true)]
    public int iUpgradeType { get; set; }

    [ProtoMember(4)]
    public int iOldLv { get; set; }

    [ProtoMember(5)]
    public int iNewLv { get; set; }

    [ProtoMember(6)]
    public int failReason { get; set; }

    [ProtoMember(7)]
    public int iChip { get; set; }

    [ProtoMember(8)]
    public int iTankUUID { get; set; }
}

[ProtoContract]
public sealed class CMD_TANK_SENIOR_UPGRADE_CS : Extensible
{
    [ProtoMember(1)]
    public List<stSeniorTankUpgrade> lstSeniorTankUpgrade { get; } = [];
}

[ProtoContract]
public sealed class CMD_TANK_SENIOR_UPGRADE_SC : Extensible
{
    [ProtoMember(1, IsRequired = true)]
    public int iResult { get; set; }

    [ProtoMember(2)]
    public AccountAssets? updateAssets { get; set; }

    [ProtoMember(3)]
    public List<stSeniorTankUpgrade> lstSeniorTankUpgrade { get; } = [];

    [ProtoMember(4)]
    public List<ItemInfo> lstAwardItem { get; } = [];

    [ProtoMember(5)]
    public int iAwardGold { get; set; }
}

[ProtoContract]
public sealed class CMD_TANK_DEMOTE_CS : Extensible
{
    [ProtoMember(1, IsRequired = true)]
    public int iTankUUID { get; set; }
}

[ProtoContract]
public sealed class CMD_TANK_DEMOTE_SC : Extensible
{
    [ProtoMember(1, IsRequired = true)]
    public int iResult { get; set; }

    [ProtoMember(2)]
    public AccountAssets? updateAssets { get; set; }

    [ProtoMember(3, IsRequired = true)]
    public int iTankUUID { get; set; }

    [ProtoMember(4)]
    public List<ItemInfo> lstAwardItem { get; } = [];

    [ProtoMember(5)]
    public int iAwardGold { get; set; }
}

[ProtoContract]
public sealed class CMD_TANK_RESONATE_CS : Extensible
{
    [ProtoMember(1, IsRequired = true)]
    public int iCommand { get; set; }

    [ProtoMember(2)]
    public int iTankUUID { get; set; }

    [ProtoMember(3)]
    public int iResonateIndex { get; set; }
}

[ProtoContract]
public sealed class CMD_TANK_RESONATE_SC : Extensible
{
    [ProtoMember(1, IsRequired = true)]
    public int iResult { get; set; }

    [ProtoMember(2)]
    public AccountAssets? updateAssets { get; set; }

    [ProtoMember(3)]
    public int iTankUUID { get; set; }

    [ProtoMember(4, IsRequired = true)]
    public int iCommand { get; set; }

    [ProtoMember(5)]
    public int iResonateIndex { get; set; }
}

[ProtoContract]
public sealed class CMD_TANK_SKIN_UPGRADE_CS : Extensible
{
    [ProtoMember(1, IsRequired = true)]
    public int iTankUUID { get; set; }

    [ProtoMember(2, IsRequired = true)]
    public int iSkinID { get; set; }
}

[ProtoContract]
public sealed class CMD_TANK_SKIN_UPGRADE_SC : Extensible
{
    [ProtoMember(1, IsRequired = true)]
    public int iResult { get; set; }

    [ProtoMember(2, IsRequired = true)]
    public int iTankUUID { get; set; }

    [ProtoMember(3, IsRequired = true)]
    public int iSkinID { get; set; }

    [ProtoMember(4)]
    public int iOldLv { get; set; }

    [ProtoMember(5)]
    public int iNewLv { get; set; }

    [ProtoMember(6)]
    public AccountAssets? updateAssets { get; set; }
}

[ProtoContract]
public sealed class CMD_TANK_TALNET_UPGRADE_CS : Extensible
{
    [ProtoMember(1, IsRequired = true)]
    public int iTankUUID { get; set; }

    [ProtoMember(2)]
    public int iTalentID { get; set; }
}

[ProtoContract]
public sealed class CMD_TANK_TALNET_UPGRADE_SC : Extensible
{
    [ProtoMember(1, IsRequired = true)]
    public int iResult { get; set; }

    [ProtoMember(2, IsRequired = true)]
    public int iTankUUID { get; set; }

    [ProtoMember(3)]
    public int iTalentID { get; set; }

    [ProtoMember(4)]
    public AccountAssets? updateAssets { get; set; }
}

[ProtoContract]
public sealed class CMD_ITEMBAG_CS : Extensible
{
    [ProtoMember(1, IsRequired = true)]
    public int iAction { get; set; }

    [ProtoMember(2, IsRequired = true)]
    public int iItemID { get; set; }

    [ProtoMember(3)]
    public int iItemCount { get; set; }

    [ProtoMember(4)]
    public List<ItemInfo> lstItemExt { get; } = [];
}

[ProtoContract]
public sealed class CMD_ITEMBAG_SC : Extensible
{
    [ProtoMember(1, IsRequired = true)]
    public int iResult { get; set; }

    [ProtoMember(2, IsRequired = true)]
    public int iAction { get; set; }

    [ProtoMember(3)]
    public AccountAssets? updateAssets { get; set; }

    [ProtoMember(4)]
    public List<ItemInfo> lstUsedItems { get; } = [];
}

[ProtoContract]
public sealed class CMD_EQUIPMENT_CS : Extensible
{
    [ProtoMember(1)]
    public List<stEquipmentActionData> lstEquipmentActionData { get; } = [];

    [ProtoMember(2)]
    public int iAction { get; set; }
}

[ProtoContract]
public sealed class CMD_EQUIPMENT_SC : Extensible
{
    [ProtoMember(1, IsRequired = true)]
    public int iResult { get; set; }

    [ProtoMember(2)]
    public AccountAssets? updateAssets { get; set; }

    [ProtoMember(3)]
    public List<stEquipmentActionData> lstEquipmentActionData { get; } = [];

    [ProtoMember(4)]
    public int iAction { get; set; }
}

[ProtoContract]
public sealed class CMD_EQUIPMEN_UPGRADE_CS : Extensible
{
    [ProtoMember(1, IsRequired = true)]
    public int iTankUUID { get; set; }

    [ProtoMember(2, IsRequired = true)]
    public int iEquipUUID { get; set; }

    [ProtoMember(3)]
    public List<stEquipment> lstEquip { get; } = [];
}

[ProtoContract]
public sealed class CMD_EQUIPMEN_UPGRADE_SC : Extensible
{
    [ProtoMember(1, IsRequired = true)]
    public int iResult { get; set; }

    [ProtoMember(2, IsRequired = true)]
    public int iTankUUID { get; set; }

    [ProtoMember(3, IsRequired = true)]
    public int iEquipUUID { get; set; }

    [ProtoMember(4)]
    public AccountAssets? updateAssets { get; set; }

    [ProtoMember(5)]
    public int iOldLv { get; set; }

    [ProtoMember(6)]
    public int iNewLv { get; set; }

    [ProtoMember(7)]
    public int failReason { get; set; }
}

[ProtoContract]
public sealed class CMD_COMPOSE_EQUIPMENT_CS : Extensible
{
    [ProtoMember(1, IsRequired = true)]
    public int iEquipDst { get; set; }

    [ProtoMember(2)]
    public int iEquipSrcIndexInBag { get; set; }

    [ProtoMember(3)]
    public int iAction { get; set; }

    [ProtoMember(4)]
    public int iTankUUID { get; set; }
}

[ProtoContract]
public sealed class CMD_COMPOSE_EQUIPMENT_SC : Extensible
{
    [ProtoMember(1, IsRequired = true)]
    public int iResult { get; set; }

    [ProtoMember(2)]
    public int iAction { get; set; }

    [ProtoMember(3)]
    public int iEquipSrcIndexInBag { get; set; }

    [ProtoMember(4)]
    public int iEquipDst { get; set; }

    [ProtoMember(5)]
    public AccountAssets? updateAssets { get; set; }
}

[ProtoContract]
public sealed class CMD_BUY_SHOPITEM_CS : Extensible
{
    [ProtoMember(1, IsRequired = true)]
    public int iShopID { get; set; }

    [ProtoMember(2)]
    public int iChestColumn { get; set; }

    [ProtoMember(3)]
    public bool bPreBuy { get; set; }

    [ProtoMember(4)]
    public int iBuyCount { get; set; }

    [ProtoMember(5), DefaultValue("")]
    public string strCost { get; set; } = "";
}

[ProtoContract]
public sealed class CMD_BUY_SHOPITEM_SC : Extensible
{
    [ProtoMember(1, IsRequired = true)]
    public int iResult { get; set; }

    [ProtoMember(2)]
    public AccountAssets? updateAssets { get; set; }

    [ProtoMember(3)]
    public int iShopID { get; set; }

    [ProtoMember(4)]
    public List<AwardUnit> szAwardList { get; } = [];

    [ProtoMember(5)]
    public int iChestColumn { get; set; }

    [ProtoMember(6)]
    public bool bPreBuy { get; set; }

    [ProtoMember(7)]
    public int iBuyCount { get; set; }
}

[ProtoContract]
public sealed class CMD_EXCHANGE_SOMETHING_CS : Extensible
{
    [ProtoMember(1, IsRequired = true)]
    public int iReqID { get; set; }

    [ProtoMember(2)]
    public int iCommand { get; set; }

    [ProtoMember(3)]
    public int iGameRule { get; set; }

    [ProtoMember(4)]
    public int iElementID { get; set; }
}

[ProtoContract]
public sealed class CMD_EXCHANGE_SOMETHING_SC : Extensible
{
    [ProtoMember(1, IsRequired = true)]
    public int iResult { get; set; }

    [ProtoMember(2)]
    public int iCommand { get; set; }

    [ProtoMember(3)]
    public int iReqID { get; set; }

    [ProtoMember(4)]
    public int iGameRule { get; set; }

    [ProtoMember(5)]
    public AccountAssets? assets { get; set; }

    [ProtoMember(6)]
    public int iLeftCount { get; set; }

    [ProtoMember(7)]
    public int iElementID { get; set; }
}

[ProtoContract]
public sealed class CMD_QUERY_STORELIST_SC : Extensible
{
    [ProtoMember(1)]
    public List<StoreItem> szStoreList { get; } = [];
}

[ProtoContract]
public sealed class CMD_QUERY_SHOP_CS : Extensible
{
    [ProtoMember(1, IsRequired = true)]
    public int iType { get; set; }
}

[ProtoContract]
public sealed class CMD_QUERY_SHOP_SC : Extensible
{
    [ProtoMember(1, IsRequired = true)]
    public int iType { get; set; }

    [ProtoMember(2)]
    public List<GoodInfo> szGoodList { get; } = [];
}

[ProtoContract]
public sealed class CMD_CHEST_COUNTDOWN_CS : Extensible
{
    [ProtoMember(1, IsRequired = true)]
    public int iChestID { get; set; }

    [ProtoMember(2)]
    public int iChestColumn { get; set; }
}

[ProtoContract]
public sealed class CMD_CHEST_COUNTDOWN_SC : Extensible
{
    [ProtoMember(1, IsRequired = true)]
    public int iResult { get; set; }

    [ProtoMember(2, IsRequired = true)]
    public ChestItem? chestItem { get; set; }

    [ProtoMember(3)]
    public int iChestColumn { get; set; }
}

[ProtoContract]
public sealed class CMD_QUERY_EVERYDAY_SHOP_CS : Extensible
{
    [ProtoMember(1)]
    public int iShopItemType { get; set; }
}

[ProtoContract]
public sealed class CMD_QUERY_EVERYDAY_SHOP_SC : Extensible
{
    [ProtoMember(1, IsRequired = true)]
    public int iResult { get; set; }

    [ProtoMember(2)]
    public List<ShopItem> szShopList { get; } = [];

    [ProtoMember(3, IsRequired = true)]
    public int iShopLeftTime { get; set; }

    [ProtoMember(4)]
    public int iShopItemType { get; set; }
}

[ProtoContract]
public sealed class CMD_QUERY_TOKENCHEST_SC : Extensible
{
    [ProtoMember(1, IsRequired = true)]
    public bool bTokenChestEnable { get; set; }

    [ProtoMember(2, IsRequired = true)]
    public int iTokenChestLevel { get; set; }

    [ProtoMember(3, IsRequired = true)]
    public int iTokenChestLeftTime { get; set; }

    [ProtoMember(4, IsRequired = true)]
    public int iTokenChestCount { get; set; }
}

[ProtoContract]
public sealed class CMD_QUERY_SPECIAL_SHOP_CS : Extensible
{
    [ProtoMember(1, IsRequired = true)]
    public int iShopType { get; set; }

    [ProtoMember(2)]
    public bool bRefresh { get; set; }
}

[ProtoContract]
public sealed class CMD_QUERY_SPECIAL_SHOP_SC : Extensible
{
    [ProtoMember(1, IsRequired = true)]
    public int iResult { get; set; }

    [ProtoMember(2)]
    public List<ShopItem> szShopList { get; } = [];

    [ProtoMember(3, IsRequired = true)]
    public int iShopLeftTime { get; set; }

    [ProtoMember(4)]
    public int iShopType { get; set; }

    [ProtoMember(5)]
    public AccountAssets? updateAssets { get; set; }
}

[ProtoContract]
public sealed class CMD_QUERY_ACTIVITY_CS : Extensible
{
    [ProtoMember(1, IsRequired = true)]
    public int iTimeZone { get; set; }
}

[ProtoContract]
public sealed class CMD_QUERY_ACTIVITY_SC : Extensible
{
    [ProtoMember(1)]
    public List<ClientActivityInfo> szLoginList { get; } = [];

    [ProtoMember(2)]
    public List<ClientActivityInfo> szWelfareList { get; } = [];
}

[ProtoContract]
public sealed class CMD_GET_ACTIVITY_CS : Extensible
{
    [ProtoMember(1, IsRequired = true)]
    public int iID { get; set; }

    [ProtoMember(2)]
    public int iWelFareIndex { get; set; }
}

[ProtoContract]
public sealed class CMD_GET_ACTIVITY_SC : Extensible
{
    [ProtoMember(1, IsRequired = true)]
    public int iResult { get; set; }

    [ProtoMember(2)]
    public AccountAssets? updateAssets { get; set; }

    [ProtoMember(3)]
    public ClientActivityInfo? activityInfo { get; set; }
}

[ProtoContract]
public sealed class CMD_QUERY_SIGNIN_CS : Extensible
{
    [ProtoMember(1, IsRequired = true)]
    public int iFrom { get; set; }
}

[ProtoContract]
public sealed class CMD_QUERY_SIGNIN_SC : Extensible
{
    [ProtoMember(1, IsRequired = true)]
    public int iCurMonth { get; set; }

    [ProtoMember(2, IsRequired = true)]
    public int iAccSignIn { get; set; }

    [ProtoMember(3, IsRequired = true)]
    public bool bCanGetAward { get; set; }

    [ProtoMember(4)]
    public int iFrom { get; set; }
}

[ProtoContract]
public sealed class CMD_SIGNIN_GETAWARD_SC : Extensible
{
    [ProtoMember(1)]
    public List<AwardUnit> szAwadList { get; } = [];
}

[ProtoContract]
public sealed class CMD_CDKEY_COVERT_CS : Extensible
{
    [ProtoMember(1, IsRequired = true)]
    public string strCDKey { get; set; } = "";
}

[ProtoContract]
public sealed class CMD_CDKEY_COVERT_SC : Extensible
{
    [ProtoMember(1)]
    public List<AwardUnit> szAwardList { get; } = [];
}

[ProtoContract]
public sealed class CMD_GETAWARD_TANK_CS : Extensible
{
    [ProtoMember(1, IsRequired = true)]
    public string strMap { get; set; } = "";

    [ProtoMember(2, IsRequired = true)]
    public int iElementID { get; set; }

    [ProtoMember(3, IsRequired = true)]
    public int iElementCount { get; set; }

    [ProtoMember(4, IsRequired = true)]
    public int iGetAwardCount { get; set; }
}

[ProtoContract]
public sealed class CMD_GETAWARD_TANK_SC : Extensible
{
    [ProtoMember(1, IsRequired = true)]
    public int iResult { get; set; }

    [ProtoMember(2)]
    public AccountAssets? updateAssets { get; set; }

    [ProtoMember(3)]
    public List<AwardUnit> szAwardList { get; } = [];

    [ProtoMember(4)]
    public int iElementID { get; set; }

    [ProtoMember(5)]
    public int iElementCount { get; set; }

    [ProtoMember(6)]
    public int iGetAwardCount { get; set; }
}

[ProtoContract]
public sealed class CMD_RECV_AWARD_SC : Extensible
{
    [ProtoMember(1, IsRequired = true)]
    public int iResult { get; set; }

    [ProtoMember(2)]
    public AccountAssets? updateAssets { get; set; }

    [ProtoMember(3)]
    public List<AwardUnit> szAwardList { get; } = [];
}

[ProtoContract]
public sealed class CMD_REQ_ITEMBAG_INFO_CS : Extensible
{
    [ProtoMember(1, IsRequired = true)]
    public int iSource { get; set; }
}

[ProtoContract]
public sealed class CMD_REQ_ITEMBAG_INFO_SC : Extensible
{
    [ProtoMember(1, IsRequired = true)]
    public int iResult { get; set; }

    [ProtoMember(2)]
    public List<RuneItem> stRuneItemList { get; } = [];

    [ProtoMember(3)]
    public int iSource { get; set; }
}

[ProtoContract]
public sealed class CMD_RUNE_ON_ITEM_CS : Extensible
{
    [ProtoMember(1, IsRequired = true)]
    public int iRuneItemBagID { get; set; }

    [ProtoMember(2, IsRequired = true)]
    public int iRuneSlotID { get; set; }

    [ProtoMember(3, IsRequired = true)]
    public int iRunePageID { get; set; }
}

[ProtoContract]
public sealed class CMD_RUNE_ON_ITEM_SC : Extensible
{
    [ProtoMember(1, IsRequired = true)]
    public int iResult { get; set; }

    [ProtoMember(2)]
    public int iRuneItemBagID { get; set; }

    [ProtoMember(3)]
    public int iRuneSlotID { get; set; }

    [ProtoMember(4)]
    public int iRunePageID { get; set; }

    [ProtoMember(5)]
    public int iRuneItemID { get; set; }
}

[ProtoContract]
public sealed class CMD_RUNE_DOWN_ITEM_CS : Extensible
{
    [ProtoMember(1, IsRequired = true)]
    public int iRuneSlotID { get; set; }

    [ProtoMember(2, IsRequired = true)]
    public int iRunePageID { get; set; }
}

[ProtoContract]
public sealed class CMD_RUNE_DOWN_ITEM_SC : Extensible
{
    [ProtoMember(1, IsRequired = true)]
    public int iResult { get; set; }

    [ProtoMember(2)]
    public int iRuneSlotID { get; set; }

    [ProtoMember(3)]
    public int iRunePageID { get; set; }
}

[ProtoContract]
public sealed class CMD_OPEN_CHEST_CS : Extensible
{
    [ProtoMember(1, IsRequired = true)]
    public int iOpenType { get; set; }
}

[ProtoContract]
public sealed class CMD_OPEN_CHEST_SC : Extensible
{
    [ProtoMember(1, IsRequired = true)]
    public int iResult { get; set; }

    [ProtoMember(2)]
    public List<OpenChestResult> stResultList { get; } = [];
}

[ProtoContract]
public sealed class CMD_OPEN_CHEST_DETAIL_CS : Extensible
{
}

[ProtoContract]
public sealed class CMD_OPEN_CHEST_DETAIL_SC : Extensible
{
    [ProtoMember(1, IsRequired = true)]
    public int iResult { get; set; }

    [ProtoMember(2)]
    public bool bRed { get; set; }

    [ProtoMember(3)]
    public int iGoldLeftFreeCount { get; set; }

    [ProtoMember(4)]
    public int iGoldFreeEndTime { get; set; }

    [ProtoMember(5)]
    public int iDiamondLeftFreecount { get; set; }

    [ProtoMember(6)]
    public int iDiamondFreeEndTime { get; set; }

    [ProtoMember(7)]
    public int iGoldRemainCount { get; set; }

    [ProtoMember(8)]
    public int iDiamondRemainCount { get; set; }
}

[ProtoContract]
public sealed class CMD_OPEN_RUNE_RED_CS : Extensible
{
}

[ProtoContract]
public sealed class CMD_OPEN_RUNE_RED_SC : Extensible
{
    [ProtoMember(1, IsRequired = true)]
    public bool bRed { get; set; }

    [ProtoMember(2)]
    public List<int> iFuncID { get; } = [];
}

[ProtoContract]
public sealed class CMD_REQ_RUNEPAGE_INFO_CS : Extensible
{
}

[ProtoContract]
public sealed class CMD_REQ_RUNEPAGE_INFO_SC : Extensible
{
    [ProtoMember(1, IsRequired = true)]
    public int iResult { get; set; }

    [ProtoMember(2)]
    public List<RunePageInfo> stRunePageInfoList { get; } = [];

    [ProtoMember(3)]
    public List<RuneItem> stRuneItemList { get; } = [];
}

[ProtoContract]
public sealed class CMD_SELL_RUNEITEM_CS : Extensible
{
    [ProtoMember(1)]
    public List<SellRuneItemInfo> stSellRuneItemInfoList { get; } = [];
}

[ProtoContract]
public sealed class CMD_SELL_RUNEITEM_SC : Extensible
{
    [ProtoMember(1, IsRequired = true)]
    public int iResult { get; set; }
}

[ProtoContract]
public sealed class CMD_NOTIFY_RUNEPAGE_INFO_SC : Extensible
{
    [ProtoMember(1)]
    public List<RunePageInfo> stRunePageInfoList { get; } = [];
}

[ProtoContract]
public sealed class CMD_NOTIFY_ITEMBAG_INFO_SC : Extensible
{
    [ProtoMember(1)]
    public List<RuneItem> stRuneItemList { get; } = [];
}

[ProtoContract]
public sealed class CMD_ONEKEY_RUNE_DOWN_ITEM_CS : Extensible
{
    [ProtoMember(1, IsRequired = true)]
    public int iRunePageId { get; set; }
}

[ProtoContract]
public sealed class CMD_ONEKEY_RUNE_DOWN_ITEM_SC : Extensible
{
    [ProtoMember(1, IsRequired = true)]
    public int iResult { get; set; }
}

[ProtoContract]
public sealed class CMD_CREATE_NEW_RUNE_PAGE_CS : Extensible
{
    [ProtoMember(1, IsRequired = true)]
    public string strRunePageName { get; set; } = "";

    [ProtoMember(2), DefaultValue(1)]
    public int iRuneCount { get; set; } = 1;
}

[ProtoContract]
public sealed class CMD_CREATE_NEW_RUNE_PAGE_SC : Extensible
{
    [ProtoMember(1, IsRequired = true)]
    public int iResult { get; set; }
}

[ProtoContract]
public sealed class CMD_CHANGE_RUNE_PAGE_NAME_CS : Extensible
{
    [ProtoMember(1, IsRequired = true)]
    public int iRunePageId { get; set; }

    [ProtoMember(2, IsRequired = true)]
    public string strNewName { get; set; } = "";
}

[ProtoContract]
public sealed class CMD_CHANGE_RUNE_PAGE_NAME_SC : Extensible
{
    [ProtoMember(1, IsRequired = true)]
    public int iResult { get; set; }

    [ProtoMember(2)]
    public int iRunePageId { get; set; }

    [ProtoMember(3), DefaultValue("")]
    public string strNewName { get; set; } = "";
}

[ProtoContract]
public sealed class CMD_OPEN_RUNE_SLOT_CS : Extensible
{
    [ProtoMember(1, IsRequired = true)]
    public int iRuneSlotId { get; set; }

    [ProtoMember(2, IsRequired = true)]
    public int iRunePageId { get; set; }
}

[ProtoContract]
public sealed class CMD_OPEN_RUNE_SLOT_SC : Extensible
{
    [ProtoMember(1, IsRequired = true)]
    public int iResult { get; set; }

    [ProtoMember(2)]
    public int iRuneSlotId { get; set; }

    [ProtoMember(3)]
    public int iRunePageId { get; set; }
}

[ProtoContract]
public sealed class CMD_REQ_RUNEPAGE_BRIEF_INFO_IN_ROOM_CS : Extensible
{
}

[ProtoContract]
public sealed class CMD_REQ_RUNEPAGE_BRIEF_INFO_IN_ROOM_SC : Extensible
{
    [ProtoMember(1, IsRequired = true)]
    public int iResult { get; set; }

    [ProtoMember(2)]
    public List<RunePageBriefInfo> stRunePageBriefList { get; } = [];

    [ProtoMember(3)]
    public int iCurUseRunePageId { get; set; }
}

[ProtoContract]
public sealed class CMD_USE_RUNEPAGE_IN_ROOM_CS : Extensible
{
    [ProtoMember(1, IsRequired = true)]
    public int iRunePageId { get; set; }
}

[ProtoContract]
public sealed class CMD_USE_RUNEPAGE_IN_ROOM_SC : Extensible
{
    [ProtoMember(1, IsRequired = true)]
    public int iResult { get; set; }

    [ProtoMember(2)]
    public int iRunePageId { get; set; }
}

[ProtoContract]
public sealed class CMD_RESET_ANZHUANG_RED_CS : Extensible
{
}

[ProtoContract]
public sealed class CMD_QUERY_PLAYER_DIY_MAP_CS : Extensible
{
    [ProtoMember(1)]
    public int iGameRule { get; set; }

    [ProtoMember(2), DefaultValue("")]
    public string strQueryUUID { get; set; } = "";
}

[ProtoContract]
public sealed class CMD_QUERY_PLAYER_DIY_MAP_SC : Extensible
{
    [ProtoMember(1, IsRequired = true)]
    public int iDefaultIndex { get; set; }

    [ProtoMember(2)]
    public List<stPlayerDIYMap> lstPlayerMap { get; } = [];

    [ProtoMember(3)]
    public List<stBlockCapacity> lstBlockCapacity { get; } = [];

    [ProtoMember(4)]
    public int iGameRule { get; set; }

    [ProtoMember(5)]
    public stUpgradeItem? upgradingItem { get; set; }

    [ProtoMember(6)]
    public int iCrystalID { get; set; }

    [ProtoMember(7)]
    public uint iLastSaveTime { get; set; }

    [ProtoMember(8)]
    public uint iNowTime { get; set; }

    [ProtoMember(9)]
    public uint ilastExterninfotypePIMMSavetime { get; set; }

    [ProtoMember(10)]
    public byte[]? byCompressedExternInfo { get; set; }

    [ProtoMember(11), DefaultValue("")]
    public string strQueryUUID { get; set; } = "";

    [ProtoMember(12)]
    public int iUnlockBlockValue { get; set; }
}

[ProtoContract]
public sealed class CMD_SAVE_PLAYER_DIY_MAP_CS : Extensible
{
    [ProtoMember(1, IsRequired = true)]
    public int iIndex { get; set; }

    [ProtoMember(2, IsRequired = true)]
    public stPlayerDIYMap? stPlayerMap { get; set; }
}

[ProtoContract]
public sealed class CMD_SAVE_PLAYER_DIY_MAP_SC : Extensible
{
    [ProtoMember(1, IsRequired = true)]
    public int iResult { get; set; }

    [ProtoMember(2)]
    public int iIndex { get; set; }
}

[ProtoContract]
public sealed class CMD_ACTIVE_PLAYER_DIY_MAP_CS : Extensible
{
    [ProtoMember(1, IsRequired = true)]
    public int iActiveIndex { get; set; }

    [ProtoMember(2)]
    public int iGameRule { get; set; }
}

[ProtoContract]
public sealed class CMD_ACTIVE_PLAYER_DIY_MAP_SC : Extensible
{
    [ProtoMember(1, IsRequired = true)]
    public int iResult { get; set; }

    [ProtoMember(2, IsRequired = true)]
    public int iActiveIndex { get; set; }

    [ProtoMember(3)]
    public int iGameRule { get; set; }
}

[ProtoContract]
public sealed class CMD_UPGRADE_PLAYER_DIY_MAP_CS : Extensible
{
    [ProtoMember(1, IsRequired = true)]
    public int iComand { get; set; }

    [ProtoMember(2, IsRequired = true)]
    public int iBlockID { get; set; }

    [ProtoMember(3, IsRequired = true)]
    public int iGameRule { get; set; }

    [ProtoMember(4)]
    public int posX { get; set; }

    [ProtoMember(5)]
    public int posY { get; set; }

    [ProtoMember(6), DefaultValue("")]
    public string strMap { get; set; } = "";
}

[ProtoContract]
public sealed class CMD_UPGRADE_PLAYER_DIY_MAP_SC : Extensible
{
    [ProtoMember(1, IsRequired = true)]
    public int iComand { get; set; }

    [ProtoMember(2, IsRequired = true)]
    public int iResult { get; set; }

    [ProtoMember(3, IsRequired = true)]
    public int iBlockID { get; set; }

    [ProtoMember(4, IsRequired = true)]
    public int iGameRule { get; set; }

    [ProtoMember(5)]
    public int posX { get; set; }

    [ProtoMember(6)]
    public int posY { get; set; }

    [ProtoMember(7)]
    public int iTotalTime { get; set; }

    [ProtoMember(8)]
    public int iLeftTime { get; set; }
}

[ProtoContract]
public sealed class CMD_NOTIFY_UNGRADINGITEM_PLAYER_DIY_MAP_CS : Extensible
{
    [ProtoMember(1, IsRequired = true)]
    public int iBlockID { get; set; }

    [ProtoMember(2, IsRequired = true)]
    public int iGameRule { get; set; }

    [ProtoMember(3)]
    public int posX { get; set; }

    [ProtoMember(4)]
    public int posY { get; set; }

    [ProtoMember(5)]
    public int iFinishType { get; set; }

    [ProtoMember(6), DefaultValue("")]
    public string strMap { get; set; } = "";
}

[ProtoContract]
public sealed class CMD_NOTIFY_UNGRADINGITEM_PLAYER_DIY_MAP_SC : Extensible
{
    [ProtoMember(1, IsRequired = true)]
    public int iResult { get; set; }

    [ProtoMember(2, IsRequired = true)]
    public stUpgradeItem? upgradingItem { get; set; }

    [ProtoMember(3)]
    public List<stBlockCapacity> lstGetNewBlock { get; } = [];
}

[ProtoContract]
public sealed class CMD_GATHER_RESOURCEBUILDING_DIY_MAP_CS : Extensible
{
    [ProtoMember(1, IsRequired = true)]
    public int iBlockID { get; set; }

    [ProtoMember(2, IsRequired = true)]
    public int iGameRule { get; set; }
}

[ProtoContract]
public sealed class CMD_GATHER_RESOURCEBUILDING_DIY_MAP_SC : Extensible
{
    [ProtoMember(1, IsRequired = true)]
    public int iResult { get; set; }

    [ProtoMember(2, IsRequired = true)]
    public int iBlockID { get; set; }

    [ProtoMember(3, IsRequired = true)]
    public int iGameRule { get; set; }

    [ProtoMember(4)]
    public AwardUnit? gatherUnit { get; set; }
}

[ProtoContract]
public sealed class CMD_QUERY_RESOURCEBUILDING_DIY_MAP_CS : Extensible
{
    [ProtoMember(1)]
    public int iGameRule { get; set; }
}

[ProtoContract]
public sealed class CMD_QUERY_RESOURCEBUILDING_DIY_MAP_SC : Extensible
{
    [ProtoMember(1, IsRequired = true)]
    public int iGameRule { get; set; }

    [ProtoMember(2)]
    public List<stResourceItem> lstResourceItem { get; } = [];
}

[ProtoContract]
public sealed class CMD_SAVE_UNLOCKBLOCK_CS : Extensible
{
    [ProtoMember(1, IsRequired = true)]
    public int iValue { get; set; }
}

[ProtoContract]
public sealed class CMD_SAVE_UNLOCKBLOCK_SC : Extensible
{
    [ProtoMember(1, IsRequired = true)]
    public int iResult { get; set; }

    [ProtoMember(2, IsRequired = true)]
    public int iValue { get; set; }
}

[ProtoContract]
public sealed class CMD_USEBLOCKID_CS : Extensible
{
    [ProtoMember(1, IsRequired = true)]
    public int iBlockID { get; set; }

    [ProtoMember(2)]
    public int iBlockX { get; set; }

    [ProtoMember(3)]
    public int iBlockY { get; set; }

    [ProtoMember(4)]
    public int iBlockIDValue { get; set; }
}

[ProtoContract]
public sealed class CMD_USEBLOCKID_SC : Extensible
{
    [ProtoMember(1, IsRequired = true)]
    public int iResult { get; set; }

    [ProtoMember(2, IsRequired = true)]
    public int iBlockID { get; set; }

    [ProtoMember(3), DefaultValue("")]
    public string strAward { get; set; } = "";

    [ProtoMember(4)]
    public AccountAssets? updateAssets { get; set; }

    [ProtoMember(5)]
    public int iBlockX { get; set; }

    [ProtoMember(6)]
    public int iBlockY { get; set; }

    [ProtoMember(7)]
    public int iBlockIDOverflowValue { get; set; }
}

[ProtoContract]
public sealed class CMD_SAVE_PLAYER_DIY_MAP_EXTERNINFO_CS : Extensible
{
    [ProtoMember(1)]
    public int eSaveType { get; set; }

    [ProtoMember(2, IsRequired = true)]
    public byte[] byExternBuf { get; set; } = [];
}

[ProtoContract]
public sealed class CMD_SAVE_PLAYER_DIY_MAP_EXTERNINFO_SC : Extensible
{
    [ProtoMember(1, IsRequired = true)]
    public int iResult { get; set; }

    [ProtoMember(2)]
    public int eSaveType { get; set; }
}

[ProtoContract]
public sealed class CMD_ACCELERATING_UPGRADE_PLAYER_DIY_MAP_SC : Extensible
{
    [ProtoMember(1, IsRequired = true)]
    public int iResult { get; set; }

    [ProtoMember(2, IsRequired = true)]
    public stUpgradeItem? upgradingItem { get; set; }
}

[ProtoContract]
public sealed class AccountTeamInfo : Extensible
{
    [ProtoMember(1), DefaultValue("")]
    public string strTeamUUID { get; set; } = "";

    [ProtoMember(2), DefaultValue("")]
    public string strLastTeamUUID { get; set; } = "";

    [ProtoMember(3)]
    public int iLastTeamCupNum { get; set; }

    [ProtoMember(4), DefaultValue("")]
    public string strGroupID { get; set; } = "";
}

[ProtoContract]
public sealed class AchievementChildItem : Extensible
{
    [ProtoMember(1, IsRequired = true)]
    public int iAchievementID { get; set; }

    [ProtoMember(2, IsRequired = true)]
    public int iState { get; set; }

    [ProtoMember(3, IsRequired = true)]
    public bool bAutoGetReward { get; set; }
}

[ProtoContract]
public sealed class ActorBaseInfo : Extensible
{
    [ProtoMember(1, IsRequired = true)]
    public string strUUID { get; set; } = "";

    [ProtoMember(2, IsRequired = true)]
    public string strActorName { get; set; } = "";

    [ProtoMember(3, IsRequired = true)]
    public int iSex { get; set; }

    [ProtoMember(4, IsRequired = true)]
    public int iAge { get; set; }

    [ProtoMember(5, IsRequired = true)]
    public string strSignature { get; set; } = "";

    [ProtoMember(6, IsRequired = true)]
    public int iTeamLike { get; set; }

    [ProtoMember(7, IsRequired = true)]
    public int iAudienceLike { get; set; }

    [ProtoMember(8, IsRequired = true)]
    public int iFollow { get; set; }

    [ProtoMember(9, IsRequired = true)]
    public int iFollower { get; set; }

    [ProtoMember(10, IsRequired = true)]
    public int iHeadId { get; set; }

    [ProtoMember(12, IsRequired = true)]
    public int iGuildName { get; set; }

    [ProtoMember(13, IsRequired = true)]
    public int iLastLoginSec { get; set; }

    [ProtoMember(14)]
    public List<string> vecNationalFlag { get; } = [];

    [ProtoMember(15), DefaultValue("")]
    public string strCountry { get; set; } = "";
}

[ProtoContract]
public sealed class AwardUnit : Extensible
{
    [ProtoMember(1, IsRequired = true)]
    public int iType { get; set; }

    [ProtoMember(2, IsRequired = true)]
    public int iId { get; set; }

    [ProtoMember(3, IsRequired = true)]
    public int iVal { get; set; }

    [ProtoMember(4)]
    public int iTransformType { get; set; }

    [ProtoMember(5)]
    public int iTransformID { get; set; }
}

[ProtoContract]
public sealed class ChampionshipDetailUnit : Extensible
{
    [ProtoMember(1, IsRequired = true)]
    public FightActor? actorBase { get; set; }

    [ProtoMember(2, IsRequired = true)]
    public int iScore { get; set; }
}

[ProtoContract]
public sealed class ChampionshipUnit : Extensible
{
    [ProtoMember(1, IsRequired = true)]
    public string strMatchId { get; set; } = "";

    [ProtoMember(2, IsRequired = true)]
    public int iId { get; set; }

    [ProtoMember(3, IsRequired = true)]
    public int iState { get; set; }

    [ProtoMember(4)]
    public int iCurGroupCount { get; set; }

    [ProtoMember(5)]
    public int iRemaindSec { get; set; }

    [ProtoMember(6)]
    public bool bHaveReport { get; set; }

    [ProtoMember(7)]
    public int iTotalSec { get; set; }

    [ProtoMember(8)]
    public long iBeginReportSec { get; set; }

    [ProtoMember(9), DefaultValue("")]
    public string strHaveReportMatchId { get; set; } = "";

    [ProtoMember(10)]
    public int iType { get; set; }

    [ProtoMember(11), DefaultValue("")]
    public string strKey { get; set; } = "";

    [ProtoMember(12)]
    public bool bHaveKey { get; set; }

    [ProtoMember(13), DefaultValue("")]
    public string strCreater { get; set; } = "";

    [ProtoMember(14), DefaultValue("")]
    public string strName { get; set; } = "";
}

[ProtoContract]
public sealed class curRankNumbericalInfo : Extensible
{
    [ProtoMember(1, IsRequired = true)]
    public int iRankType { get; set; }

    [ProtoMember(2)]
    public int iHeroID { get; set; }
}

[ProtoContract]
public sealed class curRankPVEInfo : Extensible
{
    [ProtoMember(1, IsRequired = true)]
    public string strUUID { get; set; } = "";

    [ProtoMember(2, IsRequired = true)]
    public string strName { get; set; } = "";

    [ProtoMember(3)]
    public int iRankPos { get; set; }

    [ProtoMember(4)]
    public int iHeadID { get; set; }

    [ProtoMember(5)]
    public int iSex { get; set; }

    [ProtoMember(6)]
    public List<TankInfoCommander> lstTankInfoCommander { get; } = [];

    [ProtoMember(7)]
    public int iGameDuration { get; set; }
}

[ProtoContract]
public sealed class DayTaskData : Extensible
{
    [ProtoMember(1)]
    public int iTaskID { get; set; }

    [ProtoMember(2)]
    public int iCurGoal { get; set; }

    [ProtoMember(3)]
    public int iGetRewardStatus { get; set; }

    [ProtoMember(4)]
    public int iLastRewardTime { get; set; }

    [ProtoMember(5)]
    public int iLeftTime { get; set; }

    [ProtoMember(6)]
    public int iType { get; set; }

    [ProtoMember(7)]
    public int iCreateTime { get; set; }
}

[ProtoContract]
public sealed class FightActor : Extensible
{
    [ProtoMember(1, IsRequired = true)]
    public string strActorUUID { get; set; } = "";

    [ProtoMember(2, IsRequired = true)]
    public int iTankId { get; set; }

    [ProtoMember(3, IsRequired = true)]
    public string strName { get; set; } = "";

    [ProtoMember(4, IsRequired = true)]
    public int iSegment { get; set; }

    [ProtoMember(5, IsRequired = true)]
    public int iState { get; set; }

    [ProtoMember(6, IsRequired = true)]
    public int iSex { get; set; }

    [ProtoMember(7, IsRequired = true)]
    public int iTeamSegment { get; set; }

    [ProtoMember(8, IsRequired = true)]
    public int iHeadId { get; set; }
}

[ProtoContract]
public sealed class HonorList : Extensible
{
    [ProtoMember(1, IsRequired = true)]
    public int iSeasonID { get; set; }

    [ProtoMember(2, IsRequired = true)]
    public int iHonorLevel { get; set; }
}

[ProtoContract]
public sealed class InvitationInfo : Extensible
{
    [ProtoMember(1, IsRequired = true)]
    public string strUUID { get; set; } = "";

    [ProtoMember(2), DefaultValue("")]
    public string strNickName { get; set; } = "";

    [ProtoMember(3)]
    public int iHead { get; set; }
}

[ProtoContract]
public sealed class InvitationTeamInfo : Extensible
{
    [ProtoMember(1, IsRequired = true)]
    public string strUUID { get; set; } = "";
}

[ProtoContract]
public sealed class mailParam : Extensible
{
    [ProtoMember(1, IsRequired = true)]
    public int iKey { get; set; }

    [ProtoMember(2, IsRequired = true)]
    public string strVal { get; set; } = "";
}

[ProtoContract]
public sealed class MailUnit : Extensible
{
    [ProtoMember(1, IsRequired = true)]
    public string strMailUUID { get; set; } = "";

    [ProtoMember(2, IsRequired = true)]
    public int iMailId { get; set; }

    [ProtoMember(3, IsRequired = true)]
    public bool bHaveRead { get; set; }

    [ProtoMember(4, IsRequired = true)]
    public long iSendSec { get; set; }

    [ProtoMember(5)]
    public List<mailParam> paramList { get; } = [];

    [ProtoMember(6, IsRequired = true)]
    public int iRemaindSec { get; set; }

    [ProtoMember(7)]
    public List<AwardUnit> szAttachment { get; } = [];
}

[ProtoContract]
public sealed class NavUnit : Extensible
{
    [ProtoMember(1, IsRequired = true)]
    public int iType { get; set; }

    [ProtoMember(2, IsRequired = true)]
    public int iNum { get; set; }
}

[ProtoContract]
public sealed class NumbericalRankRecord : Extensible
{
    [ProtoMember(1)]
    public int iGrabItemCount { get; set; }

    [ProtoMember(2)]
    public int iDestroyBuildingCountInDefense { get; set; }

    [ProtoMember(3)]
    public int iGetDiamondCountInDefense { get; set; }

    [ProtoMember(4)]
    public int iGetDiamondCountInSurvive { get; set; }

    [ProtoMember(5)]
    public int iGoalCount { get; set; }

    [ProtoMember(6)]
    public int iKillBossCount { get; set; }

    [ProtoMember(7)]
    public int iLiveBossTime { get; set; }

    [ProtoMember(8)]
    public int iKillPlayerCountInStarFight { get; set; }

    [ProtoMember(9)]
    public bool bIsGotRewardGrabItemCount { get; set; }

    [ProtoMember(10)]
    public bool bIsGotRewardDestroyBuildingCountInDefense { get; set; }

    [ProtoMember(11)]
    public bool bIsGotRewardGetDiamondCountInDefense { get; set; }

    [ProtoMember(12)]
    public bool bIsGotRewardGetDiamondCountInSurvive { get; set; }

    [ProtoMember(13)]
    public bool bIsGotRewardGoalCount { get; set; }

    [ProtoMember(14)]
    public bool bIsGotRewardKillBossCount { get; set; }

    [ProtoMember(15)]
    public bool bIsGotRewardLiveBossTime { get; set; }

    [ProtoMember(16)]
    public bool bIsGotRewardKillPlayerCountInStarFight { get; set; }

    [ProtoMember(17)]
    public int iDestroyBuildingCountInDIYChampionship { get; set; }

    [ProtoMember(18)]
    public int iGetDiamondCountInDIYChampionship { get; set; }

    [ProtoMember(19)]
    public bool bIsGotRewardDestroyBuildingCountInDIYChampionship { get; set; }

    [ProtoMember(20)]
    public bool bIsGotRewardGetDiamondCountInDIYChampionship { get; set; }
}

[ProtoContract]
public sealed class PlayerTeamCapNumDbData : Extensible
{
    [ProtoMember(1, IsRequired = true)]
    public string strPlayerUUID { get; set; } = "";

    [ProtoMember(2, IsRequired = true)]
    public int iCurSeasonCapNum { get; set; }

    [ProtoMember(3, IsRequired = true)]
    public int iCurWeekCapNum { get; set; }

    [ProtoMember(4, IsRequired = true)]
    public int iCurTotalCapNum { get; set; }

    [ProtoMember(5)]
    public int iQuitTeamTime { get; set; }
}

[ProtoContract]
public sealed class RankNumbericalInfoForWeek : Extensible
{
    [ProtoMember(1, IsRequired = true)]
    public string strMode1 { get; set; } = "";

    [ProtoMember(2, IsRequired = true)]
    public string strMode2 { get; set; } = "";

    [ProtoMember(3)]
    public int iIndexMode1 { get; set; }
}

[ProtoContract]
public sealed class RankPlayerInfo : Extensible
{
    [ProtoMember(1), DefaultValue("")]
    public string strUUID { get; set; } = "";

    [ProtoMember(2), DefaultValue("")]
    public string strName { get; set; } = "";

    [ProtoMember(3)]
    public int iRankPos { get; set; }

    [ProtoMember(4)]
    public int iHeadID { get; set; }

    [ProtoMember(5)]
    public int iSex { get; set; }

    [ProtoMember(6)]
    public int iCupNum { get; set; }

    [ProtoMember(7)]
    public int iRankData { get; set; }

    [ProtoMember(8)]
    public int iTeamFlagID { get; set; }

    [ProtoMember(9), DefaultValue("")]
    public string sTeamName { get; set; } = "";

    [ProtoMember(10)]
    public int iNowMemberNum { get; set; }

    [ProtoMember(11)]
    public int iMaxMemberNum { get; set; }

    [ProtoMember(12), DefaultValue("")]
    public string sFightTeamUUID { get; set; } = "";

    [ProtoMember(13)]
    public int iSecondRankData { get; set; }

    [ProtoMember(14)]
    public int iThirdRankData { get; set; }

    [ProtoMember(15)]
    public int iHeroId { get; set; }

    [ProtoMember(16)]
    public int iValiant { get; set; }

    [ProtoMember(17)]
    public bool bTokenChestValue { get; set; }

    [ProtoMember(18)]
    public List<TankInfoCommander> lstTankInfoCommander { get; } = [];

    [ProtoMember(19)]
    public int iPlayerLV { get; set; }

    [ProtoMember(20)]
    public int iDamageValue { get; set; }

    [ProtoMember(21)]
    public uint iBattleTime { get; set; }

    [ProtoMember(22)]
    public uint iDuration { get; set; }
}

[ProtoContract]
public sealed class RelationUnit : Extensible
{
    [ProtoMember(1, IsRequired = true)]
    public int iHeadId { get; set; }

    [ProtoMember(2, IsRequired = true)]
    public string strName { get; set; } = "";

    [ProtoMember(3, IsRequired = true)]
    public int iSex { get; set; }

    [ProtoMember(4, IsRequired = true)]
    public AccountSegment? accountSegmentInfo { get; set; }

    [ProtoMember(5)]
    public int iKill { get; set; }

    [ProtoMember(6)]
    public int iDeath { get; set; }

    [ProtoMember(7, IsRequired = true)]
    public int iState { get; set; }

    [ProtoMember(8)]
    public int iFollowCount { get; set; }

    [ProtoMember(9, IsRequired = true)]
    public string strUUID { get; set; } = "";

    [ProtoMember(10)]
    public int iRule { get; set; }
}

[ProtoContract]
public sealed class SeasonRecord : Extensible
{
    [ProtoMember(1)]
    public int iSeasonID { get; set; }

    [ProtoMember(2)]
    public int iValue { get; set; }
}

[ProtoContract]
public sealed class stAchieveCreate : Extensible
{
    [ProtoMember(1, IsRequired = true)]
    public int iArchieveID { get; set; }

    [ProtoMember(2)]
    public int iAchievementItemType { get; set; }

    [ProtoMember(3), DefaultValue("")]
    public string strReward { get; set; } = "";
}

[ProtoContract]
public sealed class stArenaPlayerInfo : Extensible
{
    [ProtoMember(1)]
    public int iHeadId { get; set; }

    [ProtoMember(2), DefaultValue("")]
    public string strActorName { get; set; } = "";

    [ProtoMember(3), DefaultValue("")]
    public string strActorUUID { get; set; } = "";

    [ProtoMember(4)]
    public int iSex { get; set; }

    [ProtoMember(5)]
    public int iValiantPoint { get; set; }

    [ProtoMember(6)]
    public List<TankInfoCommander> lstDefenseTankListCommander { get; } = [];

    [ProtoMember(7)]
    public List<TankInfo> szTankList { get; } = [];

    [ProtoMember(8)]
    public int iPlayerLevel { get; set; }

    [ProtoMember(9)]
    public List<TankInfoResonate> lstTankResonate { get; } = [];
}

[ProtoContract]
public sealed class stBattleHistoryInfo : Extensible
{
    [ProtoMember(1), DefaultValue("")]
    public string strUUID { get; set; } = "";

    [ProtoMember(2)]
    public int iHeadId { get; set; }

    [ProtoMember(3)]
    public byte[]? strActorName { get; set; }

    [ProtoMember(4)]
    public int iSex { get; set; }

    [ProtoMember(5)]
    public int iPlayerLV { get; set; }

    [ProtoMember(6)]
    public uint iBattleBeginTime { get; set; }

    [ProtoMember(7)]
    public uint iBattleLastTime { get; set; }

    [ProtoMember(8)]
    public int iValiantPointChange { get; set; }

    [ProtoMember(9)]
    public int iBattleType { get; set; }

    [ProtoMember(10)]
    public List<TankInfoCommander> lstDefenseTankListCommander { get; } = [];

    [ProtoMember(11)]
    public List<TankInfo> szTankList { get; } = [];

    [ProtoMember(12), DefaultValue("")]
    public string strGameUUID { get; set; } = "";

    [ProtoMember(13)]
    public byte[]? strExtBuf { get; set; }
}

[ProtoContract]
public sealed class stBossInfo : Extensible
{
    [ProtoMember(1)]
    public int iPVEID { get; set; }

    [ProtoMember(2)]
    public bool bEnable { get; set; }

    [ProtoMember(3)]
    public int iLeftTime { get; set; }
}

[ProtoContract]
public sealed class stDBBattleHistoryInfo : Extensible
{
    [ProtoMember(1)]
    public List<stBattleHistoryInfo> lstHistory { get; } = [];

    [ProtoMember(2)]
    public bool bHaveNewBattle { get; set; }
}

[ProtoContract]
public sealed class stDBPlayerRecord : Extensible
{
    [ProtoMember(1)]
    public List<stPlayerRecordInfo> lstPlayerRecordInfoSend { get; } = [];

    [ProtoMember(2)]
    public List<stPlayerRecordInfo> lstPlayerRecordInfoRecv { get; } = [];

    [ProtoMember(3)]
    public int iSendMagicGiftTimestamp { get; set; }
}

[ProtoContract]
public sealed class stEquipInfo : Extensible
{
    [ProtoMember(1, IsRequired = true)]
    public int iEquipID { get; set; }

    [ProtoMember(2, IsRequired = true)]
    public int iLevel { get; set; }

    [ProtoMember(3)]
    public int iLevelExp { get; set; }
}

[ProtoContract]
public sealed class stGameRecord : Extensible
{
    [ProtoMember(1, IsRequired = true)]
    public ulong iTimeMilliseconds { get; set; }

    [ProtoMember(2)]
    public List<stProgress> lstProgress { get; } = [];
}

[ProtoContract]
public sealed class stGift : Extensible
{
    [ProtoMember(1)]
    public stHeaderInfo? header { get; set; }

    [ProtoMember(2), DefaultValue("")]
    public string strUUID { get; set; } = "";

    [ProtoMember(3), DefaultValue("")]
    public string strAward { get; set; } = "";

    [ProtoMember(4)]
    public int iResult { get; set; }
}

[ProtoContract]
public sealed class stHeaderInfo : Extensible
{
    [ProtoMember(1)]
    public int iHeadId { get; set; }

    [ProtoMember(2)]
    public byte[]? strActorName { get; set; }

    [ProtoMember(3)]
    public int iSex { get; set; }
}

[ProtoContract]
public sealed class stMagicGiftInfo : Extensible
{
    [ProtoMember(1), DefaultValue("")]
    public string strAward { get; set; } = "";

    [ProtoMember(2)]
    public bool bAlreadyGet { get; set; }
}

[ProtoContract]
public sealed class stPlayerRecordInfo : Extensible
{
    [ProtoMember(1)]
    public stHeaderInfo? header { get; set; }

    [ProtoMember(2), DefaultValue("")]
    public string strUUID { get; set; } = "";

    [ProtoMember(3)]
    public List<stMagicGiftInfo> lstMagicGiftInfo { get; } = [];
}

[ProtoContract]
public sealed class stProgress : Extensible
{
    [ProtoMember(1, IsRequired = true)]
    public int iType { get; set; }

    [ProtoMember(2, IsRequired = true)]
    public int iTileX { get; set; }

    [ProtoMember(3, IsRequired = true)]
    public int iTileY { get; set; }

    [ProtoMember(4, IsRequired = true)]
    public ulong iStartTimeMS { get; set; }

    [ProtoMember(5, IsRequired = true)]
    public ulong iEndTimeMS { get; set; }

    [ProtoMember(6, IsRequired = true)]
    public float fDuration { get; set; }
}

[ProtoContract]
public sealed class stRankTankInfo : Extensible
{
    [ProtoMember(1)]
    public List<TankInfoCommander> lstDefenseTankListCommander { get; } = [];

    [ProtoMember(2)]
    public List<TankInfo> szTankList { get; } = [];
}

[ProtoContract]
public sealed class stSortInfo : Extensible
{
    [ProtoMember(1)]
    public int iPVEID { get; set; }

    [ProtoMember(2)]
    public List<RankPlayerInfo> lstPlayerInfo { get; } = [];
}

[ProtoContract]
public sealed class TeamApplyDbData : Extensible
{
    [ProtoMember(1, IsRequired = true)]
    public string strUUID { get; set; } = "";

    [ProtoMember(2, IsRequired = true)]
    public string strName { get; set; } = "";

    [ProtoMember(3, IsRequired = true)]
    public int iHeadID { get; set; }

    [ProtoMember(4, IsRequired = true)]
    public int iSex { get; set; }

    [ProtoMember(5, IsRequired = true)]
    public int iApplyTime { get; set; }

    [ProtoMember(6, IsRequired = true)]
    public int iSegment { get; set; }

    [ProtoMember(7, IsRequired = true)]
    public int iTeamSegment { get; set; }

    [ProtoMember(8)]
    public int iCup { get; set; }
}

[ProtoContract]
public sealed class TeamApplyInfo : Extensible
{
    [ProtoMember(1, IsRequired = true)]
    public string strName { get; set; } = "";

    [ProtoMember(2, IsRequired = true)]
    public string strUUID { get; set; } = "";

    [ProtoMember(3, IsRequired = true)]
    public int iHead { get; set; }

    [ProtoMember(4, IsRequired = true)]
    public int iSex { get; set; }

    [ProtoMember(5, IsRequired = true)]
    public int iSegment { get; set; }

    [ProtoMember(6, IsRequired = true)]
    public int iTeamSegment { get; set; }

    [ProtoMember(7, IsRequired = true)]
    public int iApplyTime { get; set; }

    [ProtoMember(8)]
    public int iLastApplyTime { get; set; }

    [ProtoMember(9)]
    public int iCup { get; set; }
}

[ProtoContract]
public sealed class TeamChatMessage : Extensible
{
    [ProtoMember(1, IsRequired = true)]
    public int iChatChannel { get; set; }

    [ProtoMember(2, IsRequired = true)]
    public string strChatSend { get; set; } = "";

    [ProtoMember(3, IsRequired = true)]
    public string strSendUserUUID { get; set; } = "";

    [ProtoMember(4, IsRequired = true)]
    public string iSendName { get; set; } = "";

    [ProtoMember(5)]
    public int iSendTime { get; set; }
}

[ProtoContract]
public sealed class TeamGroup : Extensible
{
    [ProtoMember(1, IsRequired = true)]
    public string strGroupID { get; set; } = "";

    [ProtoMember(2, IsRequired = true)]
    public string strDirectorUUID { get; set; } = "";

    [ProtoMember(3, IsRequired = true)]
    public string strDirectorName { get; set; } = "";

    [ProtoMember(4, IsRequired = true)]
    public int iChampionshipTime { get; set; }

    [ProtoMember(5)]
    public List<TeamGroupMember> stTeamGroupMember { get; } = [];

    [ProtoMember(6, IsRequired = true)]
    public bool bIsChampionship { get; set; }
}

[ProtoContract]
public sealed class TeamGroupDbData : Extensible
{
    [ProtoMember(1, IsRequired = true)]
    public string strGroupID { get; set; } = "";

    [ProtoMember(2, IsRequired = true)]
    public string strDirectorUUID { get; set; } = "";

    [ProtoMember(3, IsRequired = true)]
    public string strDirectorName { get; set; } = "";
}

[ProtoContract]
public sealed class TeamGroupMember : Extensible
{
    [ProtoMember(1, IsRequired = true)]
    public string strUUID { get; set; } = "";

    [ProtoMember(2, IsRequired = true)]
    public string strName { get; set; } = "";

    [ProtoMember(3, IsRequired = true)]
    public int iHeadID { get; set; }

    [ProtoMember(4, IsRequired = true)]
    public int iState { get; set; }
}

[ProtoContract]
public sealed class TeamInfo : Extensible
{
    [ProtoMember(1, IsRequired = true)]
    public string strTeamName { get; set; } = "";

    [ProtoMember(2, IsRequired = true)]
    public int iTeamFlagID { get; set; }

    [ProtoMember(3, IsRequired = true)]
    public string strTeamNotice { get; set; } = "";

    [ProtoMember(4, IsRequired = true)]
    public string strCreaterUUID { get; set; } = "";

    [ProtoMember(5, IsRequired = true)]
    public string strCreaetName { get; set; } = "";

    [ProtoMember(6, IsRequired = true)]
    public int iTotalTeamCupNum { get; set; }

    [ProtoMember(7, IsRequired = true)]
    public int iTeamLevel { get; set; }

    [ProtoMember(8, IsRequired = true)]
    public int iTeamMaxMemberCount { get; set; }

    [ProtoMember(9, IsRequired = true)]
    public string strTeamUUID { get; set; } = "";

    [ProtoMember(10)]
    public List<TeamGroup> stTeqmGroupList { get; } = [];

    [ProtoMember(11)]
    public List<TeamMember> stTeamMembetList { get; } = [];

    [ProtoMember(12)]
    public int iTeamType { get; set; }

    [ProtoMember(13)]
    public int iTeamCumNumMin { get; set; }

    [ProtoMember(14)]
    public int iTeamTotalContribution { get; set; }

    [ProtoMember(15)]
    public int iChestID { get; set; }

    [ProtoMember(16)]
    public int iChestCrownNum { get; set; }

    [ProtoMember(17)]
    public int iChestLeftBeginSec { get; set; }

    [ProtoMember(18)]
    public int iChestLeftEndSec { get; set; }

    [ProtoMember(19), DefaultValue("")]
    public string strTeamUIDCode { get; set; } = "";

    [ProtoMember(20)]
    public int iTeamActivity { get; set; }

    [ProtoMember(21)]
    public List<stBossInfo> lstBossInfo { get; } = [];
}

[ProtoContract]
public sealed class TeamInfoDbData : Extensible
{
    [ProtoMember(1, IsRequired = true)]
    public string strTeamName { get; set; } = "";

    [ProtoMember(2, IsRequired = true)]
    public string strTeamNotice { get; set; } = "";

    [ProtoMember(3, IsRequired = true)]
    public string strTeamUID { get; set; } = "";

    [ProtoMember(4, IsRequired = true)]
    public string strCreaterUUID { get; set; } = "";

    [ProtoMember(5, IsRequired = true)]
    public string strCreaterName { get; set; } = "";

    [ProtoMember(6, IsRequired = true)]
    public int iTeamFlagID { get; set; }

    [ProtoMember(7, IsRequired = true)]
    public int iCurSeaconCupNum { get; set; }

    [ProtoMember(8, IsRequired = true)]
    public int iMaxMemberCount { get; set; }

    [ProtoMember(9, IsRequired = true)]
    public int iTeamCfgID { get; set; }

    [ProtoMember(10, IsRequired = true)]
    public int iGroupMaxMemberCount { get; set; }

    [ProtoMember(11)]
    public List<TeamApplyDbData> stApplyList { get; } = [];

    [ProtoMember(12)]
    public List<TeamGroupDbData> stGroupList { get; } = [];

    [ProtoMember(13)]
    public List<TeamMemberDbData> stMemberList { get; } = [];

    [ProtoMember(14)]
    public List<HonorList> stHonorList { get; } = [];

    [ProtoMember(15)]
    public List<PlayerTeamCapNumDbData> stPlayerLastTeamCapList { get; } = [];

    [ProtoMember(16)]
    public List<TeamChatMessage> stTeamChatMessageList { get; } = [];

    [ProtoMember(17)]
    public int iTeamType { get; set; }

    [ProtoMember(18)]
    public int iTeamCupNumMin { get; set; }

    [ProtoMember(19)]
    public int iTeamTotalContribution { get; set; }

    [ProtoMember(20)]
    public int iTeamMemberContributionClearTime { get; set; }

    [ProtoMember(21)]
    public int iChestID { get; set; }

    [ProtoMember(22)]
    public int iChestCrownNum { get; set; }

    [ProtoMember(23)]
    public int iChestLeftBeginSec { get; set; }

    [ProtoMember(24)]
    public int iChestLeftEndSec { get; set; }

    [ProtoMember(25)]
    public int iChestStatus { get; set; }

    [ProtoMember(26), DefaultValue("")]
    public string strTeamUIDCode { get; set; } = "";

    [ProtoMember(27)]
    public int iTeamActivity { get; set; }

    [ProtoMember(28)]
    public List<stBossInfo> lstBossInfo { get; } = [];

    [ProtoMember(29)]
    public List<stSortInfo> lstSortInfo { get; } = [];
}

[ProtoContract]
public sealed class TeamInfoListDbData : Extensible
{
    [ProtoMember(1)]
    public List<string> strTeamInfoUUID { get; } = [];
}

[ProtoContract]
public sealed class TeamInfoManagerDbData : Extensible
{
    [ProtoMember(1, IsRequired = true)]
    public int iCurSeason { get; set; }

    [ProtoMember(2)]
    public List<string> strTeamInfoUUID { get; } = [];
}

[ProtoContract]
public sealed class TeamListInfo : Extensible
{
    [ProtoMember(1, IsRequired = true)]
    public string strTeamUUID { get; set; } = "";

    [ProtoMember(2, IsRequired = true)]
    public string strTeamName { get; set; } = "";

    [ProtoMember(3, IsRequired = true)]
    public int iSeasonCupNum { get; set; }

    [ProtoMember(4, IsRequired = true)]
    public int iTeamMemberCount { get; set; }

    [ProtoMember(5, IsRequired = true)]
    public int iTeamFlagID { get; set; }

    [ProtoMember(6, IsRequired = true)]
    public int iTeamMaxMemberCount { get; set; }

    [ProtoMember(7)]
    public int iApplyTime { get; set; }

    [ProtoMember(8)]
    public int iTeamType { get; set; }

    [ProtoMember(9)]
    public int iTeamCupNumMin { get; set; }
}

[ProtoContract]
public sealed class TeamMember : Extensible
{
    [ProtoMember(1, IsRequired = true)]
    public string strUUID { get; set; } = "";

    [ProtoMember(2, IsRequired = true)]
    public string strName { get; set; } = "";

    [ProtoMember(3, IsRequired = true)]
    public int iHeadID { get; set; }

    [ProtoMember(4, IsRequired = true)]
    public int iMemberRight { get; set; }

    [ProtoMember(5, IsRequired = true)]
    public int iSex { get; set; }

    [ProtoMember(6, IsRequired = true)]
    public int iSegment { get; set; }

    [ProtoMember(7, IsRequired = true)]
    public int iTeamSegment { get; set; }

    [ProtoMember(8, IsRequired = true)]
    public int iWeekContribution { get; set; }

    [ProtoMember(9, IsRequired = true)]
    public int iTotalContribution { get; set; }

    [ProtoMember(10, IsRequired = true)]
    public int iOnLineTime { get; set; }

    [ProtoMember(11, IsRequired = true)]
    public int bOnline { get; set; }

    [ProtoMember(12, IsRequired = true)]
    public bool bDirector { get; set; }

    [ProtoMember(13, IsRequired = true)]
    public int iCupNum { get; set; }

    [ProtoMember(14)]
    public int iCrownNum { get; set; }

    [ProtoMember(15)]
    public bool bChestgot { get; set; }

    [ProtoMember(16)]
    public bool bTokenChestValue { get; set; }

    [ProtoMember(17)]
    public int iPlayerLevel { get; set; }
}

[ProtoContract]
public sealed class TeamMemberDbData : Extensible
{
    [ProtoMember(1, IsRequired = true)]
    public string strUUID { get; set; } = "";

    [ProtoMember(2, IsRequired = true)]
    public string strName { get; set; } = "";

    [ProtoMember(3, IsRequired = true)]
    public int iHeadID { get; set; }

    [ProtoMember(4, IsRequired = true)]
    public int iRight { get; set; }

    [ProtoMember(5, IsRequired = true)]
    public bool bDirector { get; set; }

    [ProtoMember(6, IsRequired = true)]
    public int iCupNum { get; set; }

    [ProtoMember(7, IsRequired = true)]
    public string strGroupUUID { get; set; } = "";

    [ProtoMember(8, IsRequired = true)]
    public int iSex { get; set; }

    [ProtoMember(9, IsRequired = true)]
    public int iSegment { get; set; }

    [ProtoMember(10, IsRequired = true)]
    public int iTeamSegment { get; set; }

    [ProtoMember(11, IsRequired = true)]
    public int iWeekContribution { get; set; }

    [ProtoMember(12, IsRequired = true)]
    public int iTotalContribution { get; set; }

    [ProtoMember(13, IsRequired = true)]
    public int iLoginTime { get; set; }

    [ProtoMember(14, IsRequired = true)]
    public int iGetCapTime { get; set; }

    [ProtoMember(15, IsRequired = true)]
    public int iTodayGetCapNum { get; set; }

    [ProtoMember(16)]
    public int iJoinTeamTime { get; set; }

    [ProtoMember(17)]
    public int iCrownNum { get; set; }

    [ProtoMember(18)]
    public bool bChestgot { get; set; }

    [ProtoMember(19)]
    public bool bTokenChestValue { get; set; }

    [ProtoMember(20)]
    public int iPlayerLevel { get; set; }
}

[ProtoContract]
public sealed class TeamRoomList : Extensible
{
    [ProtoMember(1, IsRequired = true)]
    public string strSendUserUUID { get; set; } = "";

    [ProtoMember(2, IsRequired = true)]
    public string iSendName { get; set; } = "";

    [ProtoMember(3, IsRequired = true)]
    public int iNowMember { get; set; }

    [ProtoMember(4, IsRequired = true)]
    public int iRoomID { get; set; }

    [ProtoMember(5, IsRequired = true)]
    public string strRoomOwnerUUID { get; set; } = "";

    [ProtoMember(6, IsRequired = true)]
    public string strRoomOwnerName { get; set; } = "";

    [ProtoMember(7)]
    public int iRoomType { get; set; }

    [ProtoMember(8)]
    public int iRule { get; set; }
}

[ProtoContract]
public sealed class CMD_QUERY_PLAYERINFO_CS : Extensible
{
    [ProtoMember(1, IsRequired = true)]
    public string strUUID { get; set; } = "";
}

[ProtoContract]
public sealed class CMD_QUERY_PLAYERINFO_SC : Extensible
{
    [ProtoMember(1, IsRequired = true)]
    public int iResult { get; set; }

    [ProtoMember(2)]
    public AccountSegment? accountSegmentInfo { get; set; }

    [ProtoMember(3)]
    public ActorBaseInfo? actorBaseInfo { get; set; }

    [ProtoMember(4)]
    public bool bIsFollow { get; set; }

    [ProtoMember(5)]
    public List<TankInfo> szTankList { get; } = [];

    [ProtoMember(6)]
    public bool bTokenChestValue { get; set; }

    [ProtoMember(7)]
    public List<TankInfoCommander> lstDefenseTankListCommander { get; } = [];

    [ProtoMember(8)]
    public List<TankInfoResonate> lstTankResonate { get; } = [];
}

[ProtoContract]
public sealed class CMD_QUERY_FOLLOW_CS : Extensible
{
    [ProtoMember(1, IsRequired = true)]
    public int iType { get; set; }

    [ProtoMember(2, IsRequired = true)]
    public int iPage { get; set; }
}

[ProtoContract]
public sealed class CMD_QUERY_FOLLOW_SC : Extensible
{
    [ProtoMember(1)]
    public List<NavUnit> szNavList { get; } = [];

    [ProtoMember(2, IsRequired = true)]
    public int iType { get; set; }

    [ProtoMember(3)]
    public List<RelationUnit> szList { get; } = [];

    [ProtoMember(4, IsRequired = true)]
    public int iCurBeginPage { get; set; }

    [ProtoMember(5, IsRequired = true)]
    public int iTotalPage { get; set; }
}

[ProtoContract]
public sealed class CMD_FOLLOW_CS : Extensible
{
    [ProtoMember(1, IsRequired = true)]
    public bool bIsFollow { get; set; }

    [ProtoMember(2, IsRequired = true)]
    public string strUUID { get; set; } = "";
}

[ProtoContract]
public sealed class CMD_FOLLOW_SC : Extensible
{
    [ProtoMember(1, IsRequired = true)]
    public int iResult { get; set; }
}

[ProtoContract]
public sealed class CMD_CHG_PLAYERINFO_CS : Extensible
{
    [ProtoMember(1, IsRequired = true)]
    public int iHeadId { get; set; }

    [ProtoMember(2, IsRequired = true)]
    public string strName { get; set; } = "";

    [ProtoMember(3, IsRequired = true)]
    public int iAge { get; set; }

    [ProtoMember(4, IsRequired = true)]
    public int iSex { get; set; }

    [ProtoMember(5, IsRequired = true)]
    public string strSignature { get; set; } = "";
}

[ProtoContract]
public sealed class CMD_CHG_PLAYERINFO_SC : Extensible
{
    [ProtoMember(1, IsRequired = true)]
    public int iResult { get; set; }
}

[ProtoContract]
public sealed class CMD_INVITE_FRIEND_CS : Extensible
{
    [ProtoMember(1, IsRequired = true)]
    public int iRoomID { get; set; }

    [ProtoMember(2, IsRequired = true)]
    public string strUUID { get; set; } = "";
}

[ProtoContract]
public sealed class CMD_NOTIFY_FRIEND_INVIATE_SC : Extensible
{
    [ProtoMember(1, IsRequired = true)]
    public int iRoomID { get; set; }

    [ProtoMember(2, IsRequired = true)]
    public string strInviteFriendUID { get; set; } = "";

    [ProtoMember(3, IsRequired = true)]
    public string strInviteFriendName { get; set; } = "";

    [ProtoMember(4, IsRequired = true)]
    public string strRoomOwnerUUID { get; set; } = "";

    [ProtoMember(5)]
    public int iRoomMapID { get; set; }

    [ProtoMember(6)]
    public int iRoomRule { get; set; }

    [ProtoMember(7)]
    public int iRoomType { get; set; }

    [ProtoMember(8)]
    public int iSegment { get; set; }

    [ProtoMember(9)]
    public int iSegmentStar { get; set; }

    [ProtoMember(10)]
    public int iTeamSegment { get; set; }

    [ProtoMember(11)]
    public int iHeadID { get; set; }
}

[ProtoContract]
public sealed class CMD_ANSWER_FRIEND_INVIATE_CS : Extensible
{
    [ProtoMember(1, IsRequired = true)]
    public int iRoomID { get; set; }

    [ProtoMember(2, IsRequired = true)]
    public string strInviteFriendUID { get; set; } = "";

    [ProtoMember(3, IsRequired = true)]
    public string strRoomOwnerUUID { get; set; } = "";
}

[ProtoContract]
public sealed class CMD_LIVESTATE_CHG_SC : Extensible
{
    [ProtoMember(1, IsRequired = true)]
    public int entityHandle { get; set; }

    [ProtoMember(2, IsRequired = true)]
    public int iLiveState { get; set; }
}

[ProtoContract]
public sealed class CMD_QUERY_SEGMENT_CS : Extensible
{
    [ProtoMember(1, IsRequired = true)]
    public GameAccount? accountInfo { get; set; }
}

[ProtoContract]
public sealed class CMD_QUERY_SEGMENT_SC : Extensible
{
    [ProtoMember(1, IsRequired = true)]
    public GameAccount? accountInfo { get; set; }

    [ProtoMember(2, IsRequired = true)]
    public AccountSegment? segmentInfo { get; set; }
}

[ProtoContract]
public sealed class CMD_SEASON_FINISH_SC : Extensible
{
    [ProtoMember(1, IsRequired = true)]
    public int iCurSeason { get; set; }

    [ProtoMember(2, IsRequired = true)]
    public int iTeamSegment { get; set; }

    [ProtoMember(3, IsRequired = true)]
    public int iSegment { get; set; }

    [ProtoMember(4, IsRequired = true)]
    public int iStar { get; set; }

    [ProtoMember(5, IsRequired = true)]
    public int iGold { get; set; }

    [ProtoMember(6)]
    public List<AwardUnit> awardList { get; } = [];

    [ProtoMember(7)]
    public int iCup { get; set; }

    [ProtoMember(8)]
    public int iCupBeforeSeason { get; set; }
}

[ProtoContract]
public sealed class CMD_RANK_CS : Extensible
{
    [ProtoMember(1, IsRequired = true)]
    public int iRankType { get; set; }

    [ProtoMember(2, IsRequired = true)]
    public int iHeroId { get; set; }

    [ProtoMember(3)]
    public int iRankStatPeriod { get; set; }
}

[ProtoContract]
public sealed class CMD_RANK_SC : Extensible
{
    [ProtoMember(1, IsRequired = true)]
    public int iResult { get; set; }

    [ProtoMember(2)]
    public int iRankType { get; set; }

    [ProtoMember(3)]
    public int iRankStatPeriod { get; set; }

    [ProtoMember(4)]
    public int iRankStatPeriodRemainHours { get; set; }

    [ProtoMember(5)]
    public int iRankStatPeriodTag { get; set; }

    [ProtoMember(6)]
    public int iSelfRank { get; set; }

    [ProtoMember(7)]
    public int iSelfRankLast { get; set; }

    [ProtoMember(8)]
    public List<RankPlayerInfo> szRankList { get; } = [];

    [ProtoMember(9)]
    public List<RankPlayerInfo> szRankListLast { get; } = [];

    [ProtoMember(10)]
    public int iHeroId { get; set; }

    [ProtoMember(11)]
    public int iSelfRankValue { get; set; }
}

[ProtoContract]
public sealed class CMD_QUERY_RANKNUMBERICAL_CS : Extensible
{
}

[ProtoContract]
public sealed class CMD_QUERY_RANKNUMBERICAL_SC : Extensible
{
    [ProtoMember(1, IsRequired = true)]
    public int iResult { get; set; }

    [ProtoMember(2)]
    public List<curRankNumbericalInfo> lstRankType { get; } = [];
}

[ProtoContract]
public sealed class CMD_QUERY_RANKNUMBERICAL_REWARD_CS : Extensible
{
    [ProtoMember(1, IsRequired = true)]
    public int iRankType { get; set; }
}

[ProtoContract]
public sealed class CMD_QUERY_RANKNUMBERICAL_REWARD_SC : Extensible
{
    [ProtoMember(1, IsRequired = true)]
    public int iRankType { get; set; }

    [ProtoMember(2, IsRequired = true)]
    public int iResult { get; set; }
}

[ProtoContract]
public sealed class CMD_RECEIVE_RANKNUMBERICAL_REWARD_CS : Extensible
{
    [ProtoMember(1, IsRequired = true)]
    public int iRankType { get; set; }
}

[ProtoContract]
public sealed class CMD_RECEIVE_RANKNUMBERICAL_REWARD_SC : Extensible
{
    [ProtoMember(1, IsRequired = true)]
    public int iRankType { get; set; }

    [ProtoMember(2, IsRequired = true)]
    public int iResult { get; set; }

    [ProtoMember(3)]
    public List<AwardUnit> szAwardList { get; } = [];
}

[ProtoContract]
public sealed class CMD_QUERY_RANKPVE_CS : Extensible
{
    [ProtoMember(1, IsRequired = true)]
    public int iPVEID { get; set; }
}

[ProtoContract]
public sealed class CMD_QUERY_RANKPVE_SC : Extensible
{
    [ProtoMember(1, IsRequired = true)]
    public int iResult { get; set; }

    [ProtoMember(2, IsRequired = true)]
    public int iPVEID { get; set; }

    [ProtoMember(3)]
    public List<curRankPVEInfo> lstRank { get; } = [];
}

[ProtoContract]
public sealed class CMD_QUERY_ARENA_LIST_CS : Extensible
{
}

[ProtoContract]
public sealed class CMD_QUERY_ARENA_LIST_SC : Extensible
{
    [ProtoMember(1, IsRequired = true)]
    public int iResult { get; set; }

    [ProtoMember(2)]
    public List<stArenaPlayerInfo> lstArenaPlayer { get; } = [];
}

[ProtoContract]
public sealed class CMD_QUERY_BATTLE_HISTORY_CS : Extensible
{
    [ProtoMember(1)]
    public int iQueryRedState { get; set; }
}

[ProtoContract]
public sealed class CMD_QUERY_BATTLE_HISTORY_SC : Extensible
{
    [ProtoMember(1)]
    public int iResult { get; set; }

    [ProtoMember(2)]
    public List<stBattleHistoryInfo> lstHistory { get; } = [];

    [ProtoMember(3)]
    public int iQueryRedState { get; set; }
}

[ProtoContract]
public sealed class CMD_MAIL_LIST_CS : Extensible
{
}

[ProtoContract]
public sealed class CMD_MAIL_LIST_SC : Extensible
{
    [ProtoMember(1, IsRequired = true)]
    public int iResult { get; set; }

    [ProtoMember(2)]
    public List<MailUnit> mailList { get; } = [];
}

[ProtoContract]
public sealed class CMD_MAIL_DELETE_CS : Extensible
{
    [ProtoMember(1)]
    public List<string> mailList { get; } = [];
}

[ProtoContract]
public sealed class CMD_MAIL_DELETE_SC : Extensible
{
    [ProtoMember(1)]
    public List<string> mailList { get; } = [];
}

[ProtoContract]
public sealed class CMD_MAIL_GET_ATTACHMENT_CS : Extensible
{
    [ProtoMember(1, IsRequired = true)]
    public string strMailUUID { get; set; } = "";
}

[ProtoContract]
public sealed class CMD_MAIL_GET_ATTACHMENT_SC : Extensible
{
    [ProtoMember(1, IsRequired = true)]
    public int iResult { get; set; }

    [ProtoMember(2, IsRequired = true)]
    public string strMailUUID { get; set; } = "";

    [ProtoMember(3)]
    public List<AwardUnit> szAwardList { get; } = [];
}

[ProtoContract]
public sealed class CMD_MAIL_READ_CS : Extensible
{
    [ProtoMember(1, IsRequired = true)]
    public string strMailUUID { get; set; } = "";
}

[ProtoContract]
public sealed class CMD_MAIL_READ_SC : Extensible
{
    [ProtoMember(1, IsRequired = true)]
    public int iResult { get; set; }
}

[ProtoContract]
public sealed class CMD_MAIL_RED_NOTICE_CS : Extensible
{
}

[ProtoContract]
public sealed class CMD_MAIL_RED_NOTICE_SC : Extensible
{
    [ProtoMember(1, IsRequired = true)]
    public bool bNeedNotice { get; set; }
}

[ProtoContract]
public sealed class CMD_TEAM_CHAT_SEND_CS : Extensible
{
    [ProtoMember(1, IsRequired = true)]
    public int iChatChannel { get; set; }

    [ProtoMember(2, IsRequired = true)]
    public string strChatSend { get; set; } = "";

    [ProtoMember(3, IsRequired = true)]
    public string strSendUserUUID { get; set; } = "";

    [ProtoMember(4), DefaultValue("")]
    public string strUserUUID { get; set; } = "";

    [ProtoMember(5), DefaultValue("")]
    public string strTeamUUID { get; set; } = "";
}

[ProtoContract]
public sealed class CMD_TEAM_CHAT_NOTICE_SC : Extensible
{
    [ProtoMember(1, IsRequired = true)]
    public int iChatChannel { get; set; }

    [ProtoMember(2, IsRequired = true)]
    public string strChatSend { get; set; } = "";

    [ProtoMember(3, IsRequired = true)]
    public string strSendUserUUID { get; set; } = "";

    [ProtoMember(4, IsRequired = true)]
    public int iSendHeadID { get; set; }

    [ProtoMember(5, IsRequired = true)]
    public string iSendName { get; set; } = "";
}

[ProtoContract]
public sealed class CMD_SYSTEMMESSAGE_NOTICE_SC : Extensible
{
    [ProtoMember(1, IsRequired = true)]
    public int SystemMessageType { get; set; }

    [ProtoMember(2), DefaultValue("")]
    public string strUserUUID { get; set; } = "";

    [ProtoMember(3), DefaultValue("")]
    public string strUserName { get; set; } = "";

    [ProtoMember(4)]
    public int iSysMsgData { get; set; }
}

[ProtoContract]
public sealed class CMD_TEAM_MSG_NOTICE_SC : Extensible
{
    [ProtoMember(1, IsRequired = true)]
    public int iType { get; set; }

    [ProtoMember(2, IsRequired = true)]
    public string strPlayerUUID { get; set; } = "";

    [ProtoMember(3, IsRequired = true)]
    public string strPlayerName { get; set; } = "";

    [ProtoMember(4)]
    public int iNewRight { get; set; }

    [ProtoMember(5, IsRequired = true)]
    public int iPlayerHead { get; set; }

    [ProtoMember(6)]
    public bool bDirector { get; set; }
}

[ProtoContract]
public sealed class CMD_CHAT_CS : Extensible
{
    [ProtoMember(1, IsRequired = true)]
    public string strRecvUUID { get; set; } = "";

    [ProtoMember(2, IsRequired = true)]
    public string strContent { get; set; } = "";
}

[ProtoContract]
public sealed class CMD_CHAT_SC : Extensible
{
    [ProtoMember(1, IsRequired = true)]
    public int iResult { get; set; }

    [ProtoMember(2)]
    public int iErrorcode { get; set; }

    [ProtoMember(3), DefaultValue("")]
    public string strContent { get; set; } = "";

    [ProtoMember(4), DefaultValue("")]
    public string strSendUserUUID { get; set; } = "";

    [ProtoMember(5)]
    public int iSendHeadID { get; set; }

    [ProtoMember(6), DefaultValue("")]
    public string iSendName { get; set; } = "";

    [ProtoMember(7)]
    public int iSendTimestamp { get; set; }
}

[ProtoContract]
public sealed class CMD_TEAM_CHATHISTORY_QUEUE_CS : Extensible
{
}

[ProtoContract]
public sealed class CMD_TEAM_CHATHISTORY_QUEUE_SC : Extensible
{
    [ProtoMember(1, IsRequired = true)]
    public int iResult { get; set; }

    [ProtoMember(2)]
    public List<TeamChatMessage> szChatHistoryList { get; } = [];
}

[ProtoContract]
public sealed class CMD_GET_TEAMLIST_CS : Extensible
{
    [ProtoMember(1, IsRequired = true)]
    public int iPageIndex { get; set; }
}

[ProtoContract]
public sealed class CMD_GET_TEAMLIST_SC : Extensible
{
    [ProtoMember(1, IsRequired = true)]
    public int iResult { get; set; }

    [ProtoMember(2)]
    public int iPageIndex { get; set; }

    [ProtoMember(3)]
    public List<TeamListInfo> szTeamList { get; } = [];

    [ProtoMember(4)]
    public int iTotalPageNum { get; set; }
}

[ProtoContract]
public sealed class CMD_CREATE_TEAM_CS : Extensible
{
    [ProtoMember(1, IsRequired = true)]
    public string strTeamName { get; set; } = "";

    [ProtoMember(2, IsRequired = true)]
    public int iTeamFlagID { get; set; }

    [ProtoMember(3, IsRequired = true)]
    public string strTeamNotice { get; set; } = "";

    [ProtoMember(4)]
    public int iTeamType { get; set; }

    [ProtoMember(5)]
    public int iTeamCupNumMin { get; set; }
}

[ProtoContract]
public sealed class CMD_CREATE_TEAM_SC : Extensible
{
    [ProtoMember(1, IsRequired = true)]
    public int iResult { get; set; }

    [ProtoMember(2)]
    public TeamInfo? stTeamInfo { get; set; }
}

[ProtoContract]
public sealed class CMD_REQ_JOIN_TEAM_CS : Extensible
{
    [ProtoMember(1, IsRequired = true)]
    public string strTeamUUID { get; set; } = "";

    [ProtoMember(2)]
    public int iTeamType { get; set; }

    [ProtoMember(3)]
    public int iTeamCumNumMin { get; set; }
}

[ProtoContract]
public sealed class CMD_REQ_JOIN_TEAM_SC : Extensible
{
    [ProtoMember(1, IsRequired = true)]
    public int iResult { get; set; }
}

[ProtoContract]
public sealed class CMD_QUIT_TEAM_CS : Extensible
{
    [ProtoMember(1, IsRequired = true)]
    public string strTeamUUID { get; set; } = "";
}

[ProtoContract]
public sealed class CMD_QUIT_TEAM_SC : Extensible
{
    [ProtoMember(1, IsRequired = true)]
    public int iResult { get; set; }
}

[ProtoContract]
public sealed class CMD_Notify_TEAM_CANCEL_SC : Extensible
{
    [ProtoMember(1, IsRequired = true)]
    public string strTeamUUID { get; set; } = "";
}

[ProtoContract]
public sealed class CMD_TEAM_SEARCH_CS : Extensible
{
    [ProtoMember(1, IsRequired = true)]
    public string strTeamName { get; set; } = "";
}

[ProtoContract]
public sealed class CMD_TEAM_SEARCH_SC : Extensible
{
    [ProtoMember(1, IsRequired = true)]
    public int iResult { get; set; }

    [ProtoMember(2)]
    public TeamListInfo? szTeamInfo { get; set; }

    [ProtoMember(3)]
    public List<TeamListInfo> lstTeamInfo { get; } = [];
}

[ProtoContract]
public sealed class CMD_TEAM_GET_PLAYER_TEAM_INFO_CS : Extensible
{
}

[ProtoContract]
public sealed class CMD_TEAM_GET_PLAYER_TEAM_INFO_SC : Extensible
{
    [ProtoMember(1, IsRequired = true)]
    public int iResult { get; set; }

    [ProtoMember(2), DefaultValue("")]
    public string strTeamUUID { get; set; } = "";

    [ProtoMember(3), DefaultValue("")]
    public string strTeamName { get; set; } = "";

    [ProtoMember(4)]
    public int iTeamFlagID { get; set; }

    [ProtoMember(5)]
    public int iTeamCupNum { get; set; }

    [ProtoMember(6)]
    public int iTeamLevel { get; set; }

    [ProtoMember(7), DefaultValue("")]
    public string strCaptainName { get; set; } = "";

    [ProtoMember(8)]
    public int iDirectorCount { get; set; }

    [ProtoMember(9)]
    public int iDirectorMaxCount { get; set; }

    [ProtoMember(10)]
    public int iTeamRank { get; set; }

    [ProtoMember(11)]
    public int iMemberCount { get; set; }

    [ProtoMember(12)]
    public int iMemberMaxCount { get; set; }

    [ProtoMember(13), DefaultValue("")]
    public string strTeamNotice { get; set; } = "";

    [ProtoMember(14)]
    public int iSelfRight { get; set; }

    [ProtoMember(15)]
    public int iApplySize { get; set; }

    [ProtoMember(16)]
    public int iTeamType { get; set; }

    [ProtoMember(17)]
    public int iTeamCupNumMin { get; set; }

    [ProtoMember(18)]
    public int iTeamLevelProcess { get; set; }

    [ProtoMember(19)]
    public int iChestID { get; set; }

    [ProtoMember(20)]
    public int iChestCrownNum { get; set; }

    [ProtoMember(21)]
    public int iChestLeftBeginSec { get; set; }

    [ProtoMember(22)]
    public int iChestLeftEndSec { get; set; }

    [ProtoMember(23), DefaultValue("")]
    public string strTeamUIDCode { get; set; } = "";

    [ProtoMember(24)]
    public int iTeamActivity { get; set; }

    [ProtoMember(25)]
    public List<stBossInfo> lstBossInfo { get; } = [];
}

[ProtoContract]
public sealed class CMD_TEAM_GET_TEAMINFO_CS : Extensible
{
    [ProtoMember(1, IsRequired = true)]
    public string strTeamUUID { get; set; } = "";
}

[ProtoContract]
public sealed class CMD_TEAM_GET_TEAMINFO_SC : Extensible
{
    [ProtoMember(1, IsRequired = true)]
    public int iResult { get; set; }

    [ProtoMember(2), DefaultValue("")]
    public string strTeamUUID { get; set; } = "";

    [ProtoMember(3), DefaultValue("")]
    public string strTeamName { get; set; } = "";

    [ProtoMember(4)]
    public int iTeamFlagID { get; set; }

    [ProtoMember(5)]
    public int iTeamCupNum { get; set; }

    [ProtoMember(6)]
    public int iTeamLevel { get; set; }

    [ProtoMember(7), DefaultValue("")]
    public string strCaptainName { get; set; } = "";

    [ProtoMember(8)]
    public int iDirectorCount { get; set; }

    [ProtoMember(9)]
    public int iDirectorMaxCount { get; set; }

    [ProtoMember(10)]
    public int iTeamRank { get; set; }

    [ProtoMember(11)]
    public int iMemberCount { get; set; }

    [ProtoMember(12)]
    public int iMemberMaxCount { get; set; }

    [ProtoMember(13), DefaultValue("")]
    public string strTeamNotice { get; set; } = "";

    [ProtoMember(14)]
    public int iColdTime { get; set; }

    [ProtoMember(15)]
    public bool bCanApply { get; set; }

    [ProtoMember(16)]
    public int iTeamType { get; set; }

    [ProtoMember(17)]
    public int iTeamCupNumMin { get; set; }

    [ProtoMember(18)]
    public int iTeamLevelProcess { get; set; }

    [ProtoMember(19)]
    public int iChestID { get; set; }

    [ProtoMember(20)]
    public int iChestCrownNum { get; set; }

    [ProtoMember(21)]
    public int iChestLeftBeginSec { get; set; }

    [ProtoMember(22)]
    public int iChestLeftEndSec { get; set; }

    [ProtoMember(23), DefaultValue("")]
    public string strTeamUIDCode { get; set; } = "";

    [ProtoMember(24)]
    public int iTeamActivity { get; set; }

    [ProtoMember(25)]
    public List<stBossInfo> lstBossInfo { get; } = [];
}

[ProtoContract]
public sealed class CMD_TEAM_GET_MEMBER_LIST_CS : Extensible
{
    [ProtoMember(1, IsRequired = true)]
    public string strTeamUUID { get; set; } = "";
}

[ProtoContract]
public sealed class CMD_TEAM_GET_MEMBER_LIST_SC : Extensible
{
    [ProtoMember(1, IsRequired = true)]
    public int iResult { get; set; }

    [ProtoMember(2)]
    public List<TeamMember> stTeamMembetList { get; } = [];
}

[ProtoContract]
public sealed class CMD_TEAM_JOIN_TEAM_NOTICE_SC : Extensible
{
    [ProtoMember(1, IsRequired = true)]
    public int iResult { get; set; }

    [ProtoMember(2, IsRequired = true)]
    public string strTeamUUID { get; set; } = "";

    [ProtoMember(3, IsRequired = true)]
    public string strTeamName { get; set; } = "";
}

[ProtoContract]
public sealed class CMD_TEAM_LOGIN_CS : Extensible
{
}

[ProtoContract]
public sealed class CMD_TEAM_LOGIN_SC : Extensible
{
    [ProtoMember(1, IsRequired = true)]
    public int iResult { get; set; }

    [ProtoMember(2), DefaultValue("")]
    public string strTeamUUID { get; set; } = "";

    [ProtoMember(3)]
    public int iRight { get; set; }

    [ProtoMember(4), DefaultValue("")]
    public string strTeamName { get; set; } = "";
}

[ProtoContract]
public sealed class CMD_TEAM_QUEUE_UUID_CS : Extensible
{
    [ProtoMember(1, IsRequired = true)]
    public string strPlayerUUID { get; set; } = "";

    [ProtoMember(2, IsRequired = true)]
    public int iOperaID { get; set; }
}

[ProtoContract]
public sealed class CMD_TEAM_QUEUE_UUID_SC : Extensible
{
    [ProtoMember(1, IsRequired = true)]
    public int iResult { get; set; }

    [ProtoMember(2), DefaultValue("")]
    public string strFightTeamUUID { get; set; } = "";

    [ProtoMember(3), DefaultValue("")]
    public string strFightTeamName { get; set; } = "";

    [ProtoMember(4), DefaultValue("")]
    public string strReqUUID { get; set; } = "";

    [ProtoMember(5)]
    public int iOperaID { get; set; }
}

[ProtoContract]
public sealed class CMD_TEAM_HONOR_QUEUE_CS : Extensible
{
}

[ProtoContract]
public sealed class CMD_TEAM_HONOR_QUEUE_SC : Extensible
{
    [ProtoMember(1, IsRequired = true)]
    public int iResult { get; set; }

    [ProtoMember(2)]
    public List<HonorList> szHonorList { get; } = [];
}

[ProtoContract]
public sealed class CMD_TEAM_MEMBER_UPDATE_CS : Extensible
{
}

[ProtoContract]
public sealed class CMD_TEAM_CHANGE_RIGHT_CS : Extensible
{
    [ProtoMember(1, IsRequired = true)]
    public string strUUID { get; set; } = "";

    [ProtoMember(2, IsRequired = true)]
    public int iRight { get; set; }

    [ProtoMember(3, IsRequired = true)]
    public string strTeamUUID { get; set; } = "";
}

[ProtoContract]
public sealed class CMD_TEAM_CHANGE_RIGHT_SC : Extensible
{
    [ProtoMember(1, IsRequired = true)]
    public int iResult { get; set; }
}

[ProtoContract]
public sealed class CMD_TEAM_APPLY_PROCESS_CS : Extensible
{
    [ProtoMember(1, IsRequired = true)]
    public string strTeamUUID { get; set; } = "";

    [ProtoMember(2, IsRequired = true)]
    public string strPlayerUUID { get; set; } = "";

    [ProtoMember(3, IsRequired = true)]
    public int iOpType { get; set; }
}

[ProtoContract]
public sealed class CMD_TEAM_APPLY_PROCESS_SC : Extensible
{
    [ProtoMember(1, IsRequired = true)]
    public int iResult { get; set; }
}

[ProtoContract]
public sealed class CMD_TEAM_GET_APPLY_LIST_CS : Extensible
{
    [ProtoMember(1, IsRequired = true)]
    public string strTeamUUID { get; set; } = "";
}

[ProtoContract]
public sealed class CMD_TEAM_GET_APPLY_LIST_SC : Extensible
{
    [ProtoMember(1, IsRequired = true)]
    public int iResult { get; set; }

    [ProtoMember(2)]
    public List<TeamApplyInfo> stApplyList { get; } = [];
}

[ProtoContract]
public sealed class CMD_TEAM_APPOINT_COMMANDER_CS : Extensible
{
    [ProtoMember(1, IsRequired = true)]
    public string strTeamUUID { get; set; } = "";

    [ProtoMember(2, IsRequired = true)]
    public string strUUID { get; set; } = "";

    [ProtoMember(3, IsRequired = true)]
    public bool bIsAppoint { get; set; }
}

[ProtoContract]
public sealed class CMD_TEAM_APPOINT_COMMANDER_SC : Extensible
{
    [ProtoMember(1, IsRequired = true)]
    public int iResult { get; set; }
}

[ProtoContract]
public sealed class CMD_TEAM_CHANGE_INFO_CS : Extensible
{
    [ProtoMember(1, IsRequired = true)]
    public string strTeamUUID { get; set; } = "";

    [ProtoMember(2, IsRequired = true)]
    public int iFlag { get; set; }

    [ProtoMember(3, IsRequired = true)]
    public string strDeclaration { get; set; } = "";

    [ProtoMember(4, IsRequired = true)]
    public string strFightTeamName { get; set; } = "";

    [ProtoMember(5)]
    public int iTeamType { get; set; }

    [ProtoMember(6)]
    public int iTeamCupNumMin { get; set; }
}

[ProtoContract]
public sealed class CMD_TEAM_CHANGE_INFO_SC : Extensible
{
    [ProtoMember(1, IsRequired = true)]
    public int iResult { get; set; }
}

[ProtoContract]
public sealed class CMD_QUIT_FORCE_TEAM_CS : Extensible
{
    [ProtoMember(1, IsRequired = true)]
    public string strTeamUUID { get; set; } = "";

    [ProtoMember(2, IsRequired = true)]
    public string strUUID { get; set; } = "";
}

[ProtoContract]
public sealed class CMD_QUIT_FORCE_TEAM_SC : Extensible
{
    [ProtoMember(1, IsRequired = true)]
    public int iResult { get; set; }
}

[ProtoContract]
public sealed class CMD_TEAM_EXPANDCAPACITY_CS : Extensible
{
    [ProtoMember(1, IsRequired = true)]
    public string strTeamUUID { get; set; } = "";

    [ProtoMember(2, IsRequired = true)]
    public int iID { get; set; }
}

[ProtoContract]
public sealed class CMD_TEAM_EXPANDCAPACITY_SC : Extensible
{
    [ProtoMember(1, IsRequired = true)]
    public int iResult { get; set; }
}

[ProtoContract]
public sealed class CMD_TEAM_APPLY_RED_CS : Extensible
{
    [ProtoMember(1, IsRequired = true)]
    public string strTeamUUID { get; set; } = "";
}

[ProtoContract]
public sealed class CMD_TEAM_APPLY_RED_SC : Extensible
{
    [ProtoMember(1, IsRequired = true)]
    public int iResult { get; set; }

    [ProtoMember(2, IsRequired = true)]
    public bool bIsRed { get; set; }
}

[ProtoContract]
public sealed class CMD_TEAM_GET_GROUPLIST_CS : Extensible
{
    [ProtoMember(1, IsRequired = true)]
    public string strTeamUUID { get; set; } = "";
}

[ProtoContract]
public sealed class CMD_TEAM_GET_GROUPLIST_SC : Extensible
{
    [ProtoMember(1, IsRequired = true)]
    public int iResult { get; set; }

    [ProtoMember(2)]
    public List<TeamGroup> stTeamGroup { get; } = [];
}

[ProtoContract]
public sealed class CMD_TEAM_GROUP_INVITE_CS : Extensible
{
    [ProtoMember(1, IsRequired = true)]
    public string strUUID { get; set; } = "";

    [ProtoMember(2, IsRequired = true)]
    public string strTeamUUID { get; set; } = "";

    [ProtoMember(3, IsRequired = true)]
    public string strGroupUUID { get; set; } = "";
}

[ProtoContract]
public sealed class CMD_TEAM_NOTIFY_GROUP_INVITE_SC : Extensible
{
    [ProtoMember(1, IsRequired = true)]
    public string strInviteUUID { get; set; } = "";

    [ProtoMember(2, IsRequired = true)]
    public string strInviteName { get; set; } = "";

    [ProtoMember(3, IsRequired = true)]
    public string strGroupUUID { get; set; } = "";

    [ProtoMember(4, IsRequired = true)]
    public string strTeamUUID { get; set; } = "";

    [ProtoMember(10, IsRequired = true)]
    public int iTeamSegment { get; set; }

    [ProtoMember(11, IsRequired = true)]
    public int iHeadID { get; set; }
}

[ProtoContract]
public sealed class CMD_TEAM_GROUP_INVITE_ANSWER_CS : Extensible
{
    [ProtoMember(1, IsRequired = true)]
    public string strInviteUUID { get; set; } = "";

    [ProtoMember(2, IsRequired = true)]
    public string strInviteName { get; set; } = "";

    [ProtoMember(3, IsRequired = true)]
    public string strGoupUUID { get; set; } = "";

    [ProtoMember(4, IsRequired = true)]
    public string strTeamUUID { get; set; } = "";
}

[ProtoContract]
public sealed class CMD_TEAM_GROUP_INVITE_ANSWER_SC : Extensible
{
    [ProtoMember(1, IsRequired = true)]
    public int iResult { get; set; }

    [ProtoMember(2, IsRequired = true)]
    public string strPlayerName { get; set; } = "";

    [ProtoMember(3, IsRequired = true)]
    public string strTeamUUID { get; set; } = "";
}

[ProtoContract]
public sealed class CMD_TEAM_GROUP_FORCE_LEAVE_CS : Extensible
{
    [ProtoMember(1, IsRequired = true)]
    public string strGroupUUID { get; set; } = "";

    [ProtoMember(2, IsRequired = true)]
    public string strPlayerUUID { get; set; } = "";

    [ProtoMember(3, IsRequired = true)]
    public string strTeamUUID { get; set; } = "";
}

[ProtoContract]
public sealed class CMD_TEAM_GROUP_FORCE_LEAVE_SC : Extensible
{
    [ProtoMember(1, IsRequired = true)]
    public int iResult { get; set; }
}

[ProtoContract]
public sealed class CMD_TEAM_GROUP_LEAVE_CS : Extensible
{
    [ProtoMember(1, IsRequired = true)]
    public string strGroupUUID { get; set; } = "";

    [ProtoMember(2, IsRequired = true)]
    public string strTeamUUID { get; set; } = "";
}

[ProtoContract]
public sealed class CMD_TEAM_GROUP_LEAVE_SC : Extensible
{
    [ProtoMember(1, IsRequired = true)]
    public int iResult { get; set; }
}

[ProtoContract]
public sealed class CMD_TEAM_GROUP_CHG_SC : Extensible
{
    [ProtoMember(1, IsRequired = true)]
    public int iResult { get; set; }

    [ProtoMember(2), DefaultValue("")]
    public string strGroupID { get; set; } = "";

    [ProtoMember(3)]
    public TeamGroupMember? groupMember { get; set; }

    [ProtoMember(4)]
    public bool isAdd { get; set; }
}

[ProtoContract]
public sealed class CMD_TEAM_GET_INVITELIST_CS : Extensible
{
    [ProtoMember(1, IsRequired = true)]
    public string strTeamUUID { get; set; } = "";

    [ProtoMember(2, IsRequired = true)]
    public string strGroupUUID { get; set; } = "";
}

[ProtoContract]
public sealed class CMD_TEAM_GET_INVITELIST_SC : Extensible
{
    [ProtoMember(1, IsRequired = true)]
    public int iResult { get; set; }

    [ProtoMember(3)]
    public List<TeamMember> szMemberList { get; } = [];
}

[ProtoContract]
public sealed class CMD_TEAM_FIGHTTEAM_INVITE_CS : Extensible
{
    [ProtoMember(1, IsRequired = true)]
    public int iChatChannel { get; set; }

    [ProtoMember(2)]
    public int iRoomTypeText { get; set; }
}

[ProtoContract]
public sealed class CMD_TEAM_FIGHTTEAM_INVITE_NOTICE_SC : Extensible
{
    [ProtoMember(1, IsRequired = true)]
    public int iChatChannel { get; set; }

    [ProtoMember(2, IsRequired = true)]
    public string strSendUserUUID { get; set; } = "";

    [ProtoMember(3, IsRequired = true)]
    public int iSendHeadID { get; set; }

    [ProtoMember(4, IsRequired = true)]
    public string iSendName { get; set; } = "";

    [ProtoMember(5, IsRequired = true)]
    public int iNowMember { get; set; }

    [ProtoMember(6, IsRequired = true)]
    public int iRoomID { get; set; }

    [ProtoMember(7, IsRequired = true)]
    public string strRoomOwnerUUID { get; set; } = "";

    [ProtoMember(8, IsRequired = true)]
    public string strRoomOwnerName { get; set; } = "";

    [ProtoMember(9)]
    public int iRoomTypeText { get; set; }

    [ProtoMember(10)]
    public int iRoomType { get; set; }

    [ProtoMember(11)]
    public int iRule { get; set; }
}

[ProtoContract]
public sealed class CMD_TEAM_FIGHTTEAM_ROOMLIST_CS : Extensible
{
}

[ProtoContract]
public sealed class CMD_TEAM_FIGHTTEAM_ROOMLIST_SC : Extensible
{
    [ProtoMember(1, IsRequired = true)]
    public int iResult { get; set; }

    [ProtoMember(2)]
    public List<TeamRoomList> szTeamRoomList { get; } = [];
}

[ProtoContract]
public sealed class CMD_CONTRIBUTION_TEAM_CS : Extensible
{
    [ProtoMember(1, IsRequired = true)]
    public string strUUID { get; set; } = "";

    [ProtoMember(2, IsRequired = true)]
    public string strTeamUUID { get; set; } = "";

    [ProtoMember(3, IsRequired = true)]
    public int iGolds { get; set; }
}

[ProtoContract]
public sealed class CMD_CONTRIBUTION_TEAM_SC : Extensible
{
    [ProtoMember(1, IsRequired = true)]
    public int iResult { get; set; }

    [ProtoMember(2)]
    public int iGolds { get; set; }
}

[ProtoContract]
public sealed class CMD_OPEN_TEAMBOSS_CS : Extensible
{
    [ProtoMember(1, IsRequired = true)]
    public string strTeamUUID { get; set; } = "";

    [ProtoMember(2)]
    public int iPVEID { get; set; }
}

[ProtoContract]
public sealed class CMD_OPEN_TEAMBOSS_SC : Extensible
{
    [ProtoMember(1, IsRequired = true)]
    public string strTeamUUID { get; set; } = "";

    [ProtoMember(2, IsRequired = true)]
    public int iResult { get; set; }

    [ProtoMember(3)]
    public int iPVEID { get; set; }
}

[ProtoContract]
public sealed class CMD_RANK_TEAM_CS : Extensible
{
    [ProtoMember(1, IsRequired = true)]
    public string strTeamUUID { get; set; } = "";

    [ProtoMember(2)]
    public int iPVEID { get; set; }
}

[ProtoContract]
public sealed class CMD_RANK_TEAM_SC : Extensible
{
    [ProtoMember(1, IsRequired = true)]
    public int iResult { get; set; }

    [ProtoMember(2, IsRequired = true)]
    public string strTeamUUID { get; set; } = "";

    [ProtoMember(3)]
    public int iPVEID { get; set; }

    [ProtoMember(4)]
    public List<RankPlayerInfo> szRankList { get; } = [];
}

[ProtoContract]
public sealed class CMD_SEND_MAGICGIFT_CS : Extensible
{
    [ProtoMember(1)]
    public List<stGift> lstPlayerGift { get; } = [];
}

[ProtoContract]
public sealed class CMD_SEND_MAGICGIFT_SC : Extensible
{
    [ProtoMember(1, IsRequired = true)]
    public int iResult { get; set; }

    [ProtoMember(2)]
    public List<stGift> lstPlayerGift { get; } = [];
}

[ProtoContract]
public sealed class CMD_RECV_MAGICGIFT_CS : Extensible
{
    [ProtoMember(1), DefaultValue("")]
    public string strUUID { get; set; } = "";

    [ProtoMember(2)]
    public int iIndex { get; set; }
}

[ProtoContract]
public sealed class CMD_RECV_MAGICGIFT_SC : Extensible
{
    [ProtoMember(1, IsRequired = true)]
    public int iResult { get; set; }

    [ProtoMember(2), DefaultValue("")]
    public string strUUID { get; set; } = "";

    [ProtoMember(3), DefaultValue("")]
    public string strAward { get; set; } = "";
}

[ProtoContract]
public sealed class CMD_GET_PLAYERRECORD_CS : Extensible
{
}

[ProtoContract]
public sealed class CMD_GET_PLAYERRECORD_SC : Extensible
{
    [ProtoMember(1)]
    public List<stPlayerRecordInfo> lstPlayerRecordInfoSend { get; } = [];

    [ProtoMember(2)]
    public List<stPlayerRecordInfo> lstPlayerRecordInfoRecv { get; } = [];
}

[ProtoContract]
public sealed class CMD_CHAMPIONSHIP_QUERY_LIST_CS : Extensible
{
    [ProtoMember(1, IsRequired = true)]
    public int iQueryTyep { get; set; }

    [ProtoMember(2, IsRequired = true)]
    public int iReqPage { get; set; }

    [ProtoMember(3), DefaultValue(-1)]
    public int iQueryID { get; set; } = -1;
}

[ProtoContract]
public sealed class CMD_CHAMPIONSHIP_QUERY_LIST_SC : Extensible
{
    [ProtoMember(1, IsRequired = true)]
    public int iResult { get; set; }

    [ProtoMember(2, IsRequired = true)]
    public int iReqPage { get; set; }

    [ProtoMember(3, IsRequired = true)]
    public int iTatolPage { get; set; }

    [ProtoMember(4)]
    public List<ChampionshipUnit> szList { get; } = [];
}

[ProtoContract]
public sealed class CMD_CHAMPIONSHIP_CLICK_ATTEND_CS : Extensible
{
}

[ProtoContract]
public sealed class CMD_CHAMPIONSHIP_CLICK_ATTEND_SC : Extensible
{
    [ProtoMember(1, IsRequired = true)]
    public int iFailTimes { get; set; }

    [ProtoMember(2, IsRequired = true)]
    public int iRemaindTeam { get; set; }

    [ProtoMember(3, IsRequired = true)]
    public int iCurRank { get; set; }

    [ProtoMember(4, IsRequired = true)]
    public int iScore { get; set; }

    [ProtoMember(5)]
    public List<AwardUnit> awardList { get; } = [];

    [ProtoMember(6)]
    public List<FightActor> szActorList { get; } = [];

    [ProtoMember(8, IsRequired = true)]
    public string strMatchId { get; set; } = "";

    [ProtoMember(9, IsRequired = true)]
    public int iId { get; set; }

    [ProtoMember(10, IsRequired = true)]
    public string strTeamId { get; set; } = "";

    [ProtoMember(11, IsRequired = true)]
    public string strLeaderUUID { get; set; } = "";

    [ProtoMember(12, IsRequired = true)]
    public bool bPrepare { get; set; }

    [ProtoMember(13, IsRequired = true)]
    public int iRemaindSec { get; set; }
}

[ProtoContract]
public sealed class CMD_CHAMPIONSHIP_QUERY_DETAIL_CS : Extensible
{
    [ProtoMember(1, IsRequired = true)]
    public string strMatchId { get; set; } = "";

    [ProtoMember(3, IsRequired = true)]
    public int iCurPage { get; set; }
}

[ProtoContract]
public sealed class CMD_CHAMPIONSHIP_QUERY_DETAIL_SC : Extensible
{
    [ProtoMember(1, IsRequired = true)]
    public string strMatchId { get; set; } = "";

    [ProtoMember(2, IsRequired = true)]
    public int iId { get; set; }

    [ProtoMember(3, IsRequired = true)]
    public int iCurTeamCount { get; set; }

    [ProtoMember(4, IsRequired = true)]
    public int iCurPage { get; set; }

    [ProtoMember(5, IsRequired = true)]
    public int iTotalPage { get; set; }

    [ProtoMember(6)]
    public List<ChampionshipDetailUnit> szList { get; } = [];

    [ProtoMember(7, IsRequired = true)]
    public ChampionshipUnit? csUnit { get; set; }

    [ProtoMember(8, IsRequired = true)]
    public int iQueryType { get; set; }

    [ProtoMember(9)]
    public int iRoomID { get; set; }

    [ProtoMember(10)]
    public int iType { get; set; }

    [ProtoMember(11)]
    public FightActor? createrInfo { get; set; }

    [ProtoMember(12), DefaultValue("")]
    public string strDescribe { get; set; } = "";

    [ProtoMember(13), DefaultValue("")]
    public string strName { get; set; } = "";

    [ProtoMember(14), DefaultValue("")]
    public string strKey { get; set; } = "";

    [ProtoMember(15)]
    public bool bHaveKey { get; set; }
}

[ProtoContract]
public sealed class CMD_CHAMPIONSHIP_CLICK_START_CS : Extensible
{
}

[ProtoContract]
public sealed class CMD_CHAMPIONSHIP_INVITE_CS : Extensible
{
}

[ProtoContract]
public sealed class CMD_CHAMPIONSHIP_INVITE_SC : Extensible
{
    [ProtoMember(1, IsRequired = true)]
    public string strMatchId { get; set; } = "";

    [ProtoMember(2, IsRequired = true)]
    public int iHeadId { get; set; }

    [ProtoMember(3, IsRequired = true)]
    public string strActorName { get; set; } = "";

    [ProtoMember(4, IsRequired = true)]
    public int iTeamSegment { get; set; }
}

[ProtoContract]
public sealed class CMD_CHAMPIONSHIP_RESULT_SC : Extensible
{
    [ProtoMember(1, IsRequired = true)]
    public int iResult { get; set; }

    [ProtoMember(2, IsRequired = true)]
    public int iCurScore { get; set; }

    [ProtoMember(3, IsRequired = true)]
    public int iCurRank { get; set; }

    [ProtoMember(4, IsRequired = true)]
    public int iId { get; set; }
}

[ProtoContract]
public sealed class CMD_CHAMPIONSHIP_CHG_TANK_CS : Extensible
{
    [ProtoMember(1, IsRequired = true)]
    public string strMatchId { get; set; } = "";

    [ProtoMember(2, IsRequired = true)]
    public string strTeamId { get; set; } = "";

    [ProtoMember(3, IsRequired = true)]
    public int iTankId { get; set; }
}

[ProtoContract]
public sealed class CMD_CREATE_CUSTOMER_CHAMPIONSHIP_CS : Extensible
{
    [ProtoMember(1, IsRequired = true)]
    public string strName { get; set; } = "";

    [ProtoMember(2, IsRequired = true)]
    public string strDescribe { get; set; } = "";

    [ProtoMember(3, IsRequired = true)]
    public string strKey { get; set; } = "";

    [ProtoMember(4, IsRequired = true)]
    public int iId { get; set; }
}

[ProtoContract]
public sealed class CMD_CREATE_CUSTOMER_CHAMPIONSHIP_SC : Extensible
{
    [ProtoMember(1, IsRequired = true)]
    public int iResult { get; set; }

    [ProtoMember(2, IsRequired = true)]
    public string strName { get; set; } = "";

    [ProtoMember(3, IsRequired = true)]
    public int iScale { get; set; }

    [ProtoMember(4, IsRequired = true)]
    public int iRoomId { get; set; }

    [ProtoMember(5, IsRequired = true)]
    public string strKey { get; set; } = "";
}

[ProtoContract]
public sealed class CMD_PLAYERINFO_ACHIEVEMENT_CS : Extensible
{
    [ProtoMember(1, IsRequired = true)]
    public string strPlayerUUID { get; set; } = "";

    [ProtoMember(2)]
    public int iAchievementItemType { get; set; }
}

[ProtoContract]
public sealed class CMD_PLAYERINFO_ACHIEVEMENT_SC : Extensible
{
    [ProtoMember(1, IsRequired = true)]
    public int iResult { get; set; }

    [ProtoMember(2)]
    public List<AchievementItem> szAchievementList { get; } = [];

    [ProtoMember(3)]
    public int iAchievementItemType { get; set; }
}

[ProtoContract]
public sealed class CMD_PLAYERINFO_ACHIEVEMENT_RECEIVE_CS : Extensible
{
    [ProtoMember(1, IsRequired = true)]
    public int iAchievementID { get; set; }

    [ProtoMember(2)]
    public bool bTokenChest { get; set; }
}

[ProtoContract]
public sealed class CMD_PLAYERINFO_ACHIEVEMENT_RECEIVE_SC : Extensible
{
    [ProtoMember(1, IsRequired = true)]
    public int iResult { get; set; }

    [ProtoMember(2)]
    public int iAchievementID { get; set; }

    [ProtoMember(3)]
    public int iGetRewardCount { get; set; }

    [ProtoMember(4)]
    public bool bTokenChest { get; set; }
}

[ProtoContract]
public sealed class CMD_PLAYERINFO_ACHIEVEMENT_RED_CS : Extensible
{
    [ProtoMember(1)]
    public int iAchievementItemType { get; set; }
}

[ProtoContract]
public sealed class CMD_PLAYERINFO_ACHIEVEMENT_RED_SC : Extensible
{
    [ProtoMember(1, IsRequired = true)]
    public int iResult { get; set; }

    [ProtoMember(2)]
    public bool bIsRed { get; set; }

    [ProtoMember(3)]
    public int iAchievementItemType { get; set; }
}

[ProtoContract]
public sealed class CMD_PLAYERINFO_ACHIVEMENT_LOGIN_CS : Extensible
{
}

[ProtoContract]
public sealed class CMD_DAY_TASK_REQ_CS : Extensible
{
}

[ProtoContract]
public sealed class CMD_DAY_TASK_REQ_SC : Extensible
{
    [ProtoMember(1, IsRequired = true)]
    public int iResult { get; set; }

    [ProtoMember(2)]
    public List<DayTaskData> stTaskDataList { get; } = [];

    [ProtoMember(3)]
    public int iCurHuoYueDu { get; set; }

    [ProtoMember(4)]
    public List<int> getChestRewardList { get; } = [];

    [ProtoMember(5)]
    public int iRefreshTaskLastTime { get; set; }

    [ProtoMember(6)]
    public bool bCanFreeRefreshTask { get; set; }

    [ProtoMember(7)]
    public uint iLastCreateTime { get; set; }
}

[ProtoContract]
public sealed class CMD_DAY_TASK_GET_REWARD_CS : Extensible
{
    [ProtoMember(1, IsRequired = true)]
    public int iTaskID { get; set; }
}

[ProtoContract]
public sealed class CMD_DAY_TASK_GET_REWARD_SC : Extensible
{
    [ProtoMember(1, IsRequired = true)]
    public int iResult { get; set; }

    [ProtoMember(2)]
    public int iTaskID { get; set; }

    [ProtoMember(3)]
    public int iGetRewardStatus { get; set; }
}

[ProtoContract]
public sealed class CMD_DAY_TASK_REQ_RED_CS : Extensible
{
    [ProtoMember(1)]
    public bool bTokenChestEnable { get; set; }
}

[ProtoContract]
public sealed class CMD_DAY_TASK_REQ_RED_SC : Extensible
{
    [ProtoMember(1, IsRequired = true)]
    public int iResult { get; set; }

    [ProtoMember(2)]
    public bool bRed { get; set; }

    [ProtoMember(3)]
    public bool bTokenChestEnable { get; set; }
}

[ProtoContract]
public sealed class CMD_DAY_TASK_GET_CHEST_REWARD_CS : Extensible
{
    [ProtoMember(1, IsRequired = true)]
    public int iChestID { get; set; }
}

[ProtoContract]
public sealed class CMD_DAY_TASK_GET_CHEST_REWARD_SC : Extensible
{
    [ProtoMember(1, IsRequired = true)]
    public int iResult { get; set; }

    [ProtoMember(2)]
    public int iChestID { get; set; }
}

[ProtoContract]
public sealed class CMD_DAY_TASK_SHARE_CS : Extensible
{
}

[ProtoContract]
public sealed class CMD_QUERY_SEVEN_DAYAWARD_CS : Extensible
{
    [ProtoMember(1, IsRequired = true)]
    public bool bIsClickQuery { get; set; }
}

[ProtoContract]
public sealed class CMD_QUERY_SEVEN_DAYAWARD_SC : Extensible
{
    [ProtoMember(1, IsRequired = true)]
    public bool bIsClickQuery { get; set; }

    [ProtoMember(2)]
    public bool bHaveBtn { get; set; }

    [ProtoMember(3)]
    public int iHaveLoginDays { get; set; }

    [ProtoMember(4)]
    public List<int> szHaveGetAwardList { get; } = [];
}

[ProtoContract]
public sealed class CMD_SEVEN_DAYAWARD_GETAWARD_CS : Extensible
{
    [ProtoMember(1, IsRequired = true)]
    public int iGetAwardDay { get; set; }
}

[ProtoContract]
public sealed class CMD_SEVEN_DAYAWARD_GETAWARD_SC : Extensible
{
    [ProtoMember(1)]
    public List<AwardUnit> szAwardList { get; } = [];
}

[ProtoContract]
public sealed class CMD_DAY_TASK_BUY_CS : Extensible
{
    [ProtoMember(1, IsRequired = true)]
    public int iTaskID { get; set; }

    [ProtoMember(2, IsRequired = true)]
    public int iType { get; set; }
}

[ProtoContract]
public sealed class CMD_DAY_TASK_BUY_SC : Extensible
{
    [ProtoMember(1, IsRequired = true)]
    public int iResult { get; set; }

    [ProtoMember(2, IsRequired = true)]
    public int iType { get; set; }

    [ProtoMember(3, IsRequired = true)]
    public int iTaskID { get; set; }
}

[ProtoContract]
public sealed class CMD_PLAYERINFO_ACHIEVEMENT_CREATE_CS : Extensible
{
    [ProtoMember(1)]
    public List<stAchieveCreate> stCreate { get; } = [];
}

[ProtoContract]
public sealed class CMD_PLAYERINFO_ACHIEVEMENT_CREATE_SC : Extensible
{
    [ProtoMember(1, IsRequired = true)]
    public int iResult { get; set; }

    [ProtoMember(2)]
    public List<stAchieveCreate> stCreate { get; } = [];
}

[ProtoContract]
public sealed class CMD_PLAYERINFO_ACHIEVEMENT_FINISH_SC : Extensible
{
    [ProtoMember(1)]
    public List<stAchieveCreate> stFinish { get; } = [];
}

[ProtoContract]
public sealed class CMD_CHANGE_TEAMSIDE_CS : Extensible
{
}

[ProtoContract]
public sealed class CMD_QUIT_ROOM_CS : Extensible;

[ProtoContract]
public sealed class CMD_PROP_UPGRADE_NOTICE_CHOOSE_CS : Extensible;
