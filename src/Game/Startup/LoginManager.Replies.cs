using Pimm.Core;
using Pimm.Core.Events;
using Pimm.Core.Net;
using Pimm.Game.Base;
using Pimm.Game.Config;
using Pimm.Game.Guide;
using Pimm.Game.Languages;
using Pimm.Game.Player;
using Pimm.Game.Screens.Hall;
using Pimm.Game.Ui;
using Pimm.Shared.Protocol;

namespace Pimm.Game.Startup;

/// <content>What the server answers between the first request and the hall.</content>
public sealed partial class LoginManager
{
    /// <summary>How the names begin that new players get.</summary>
    internal const string FirstNames = "PLAYER";

    /// <summary>Longer ones are no country, and the server would refuse the player with them.</summary>
    private const int LongestCountry = 16;

    /// <summary>Texts of errors begin here; the server's code comes on top.</summary>
    private const int ErrorTexts = 10000, NameRefused = 94809, FriendsDiskIsFull = 94816;

    /// <summary>Hears every message of the server and of the rooms in this program.</summary>
    private void OnRecvPackage(SCMessage msg)
    {
        switch (msg.iCmd)
        {
            case GAMECMD.CMD_PING:
                OnPong(msg.scPing);
                break;

            case GAMECMD.CMD_GET_RSLIST:
                mLoginState = enLoginState.enLoginState_QueryedRs;
                mRsList = [.. msg.scRsList?.szIpList ?? []];
                break;

            case GAMECMD.CMD_RS_AUTH:
                // There is a server: when this connection breaks, the next attempt needn't wait.
                _attemptBegan = double.NegativeInfinity;
                OnAuthentication(msg.scAuth);
                break;

            case GAMECMD.CM_QUERY_ACCOUNT_PROFILE:
                if (msg.scQueryProfile is { iResult: 0, profile: { } known })
                {
                    KeepProfile(known);
                    OnLoginSuccess();
                }
                else
                {
                    Log.Error("CM_QUERY_ACCOUNT_PROFILE is null !!!");
                }

                break;

            case GAMECMD.CM_SET_ACCOUNT_PROFILE:
                OnProfileSet(msg.scSetProfile);
                break;

            case GAMECMD.CMD_QUERY_SEGMENT when msg.scSegment is { segmentInfo: not null } segment:
                OnSegment(segment, segment.segmentInfo);
                break;

            case GAMECMD.CMD_QUERY_CURSTATE when msg.scCurState is { } state:
                OnState(state.iPlayerState);
                break;

            case GAMECMD.CMD_GAME_FINISH when msg.scGameResult is { } end:
                BattleReport.OnAnswer(end);
                break;

            case GAMECMD.CMD_RESUME_CURSTATE:
                UILogin.GetInstanceWithoutCreate()?.HiddenNetTips();
                break;

            case GAMECMD.CMD_VERSION_MUSTUPDATE:
                OnTooOld();
                break;

            case GAMECMD.CMD_REQ_IF_SKIP_GUID when msg.scReqIfSkipGuid is { } guide:
                CurrentGame.Now.mIsGuide = !guide.bSkipGuid && !guide.bCurGuidFinish;
                if (CurrentGame.Now.mIsGuide)
                {
                    Log.Info("Wait for guide battle");
                }
                else if (UILogin.GetInstanceWithoutCreate() is null)
                {
                    // Whoever was asked in the hall is there already, and may be reading.
                    LoadMainScene();
                }

                break;

            case GAMECMD.CMD_ERROR_MSG when msg.scErrorMsg is { } error:
                if (error.iErrorCode != ErrorCode.en_ErrorCode_FriendHasLeft || (Battle is null && UILogin.GetInstanceWithoutCreate() is not null))
                {
                    // The battle says itself who has left it, also if that was while it was being loaded.
                    Feedback.Warn(TextOf(error));
                }

                UINetTipsSgl.Hidden();
                break;

            case GAMECMD.CMD_KICK_OFF when msg.scKickOff is { iReason: >= 0 }:
                OnKickedOff();
                break;

            case GAMECMD.CMD_NOTIFY when msg.scNotify is { } notice:
                mBannerList.Add(notice.strMessage);
                break;

            case GAMECMD.CMD_NOTIFY_UDPCHANNEL when msg.scNotifyUdpChannel is { } channel:
                PBNetworkWrapper.SendUdpData(new CSMessage
                {
                    iCmd = GAMECMD.CMD_UDP_CHANNEL,
                    csReqUdpChannel = new() { strChannelToken = channel.strChannelToken, tcp = channel.tcp },
                });
                break;

            case GAMECMD.CMD_UDP_CHANNEL:
                ZqNetworkManager.SetUdpConnected();
                break;

            case GAMECMD.CMD_UDP_DISCONNECT:
                ZqNetworkManager.StopUdpSocket();
                break;
        }
    }

    private void OnAuthentication(CMD_RS_AUTH_SC? reply)
    {
        if (reply is null)
        {
            // The server has said why, and the player can try again at once.
            Log.Error("CMD_RS_AUTH Failed");
            OfferLogins(null);
            return;
        }

        Log.Info($"CMD_RS_AUTH {reply.iResult}");
        if (reply.iResult != 0)
        {
            OnRefused();
            return;
        }

        Preferences.Set(LocalConstKey.AutoLogin, 1);
        KeepIdentity(reply);
        AnalyticsManager.GetInstance().Event("user_login_ok");
        Preferences.Set(LocalConstKey.NewGuide, reply.bNewRole ? 1 : 0);
        if (reply.iCreateTime <= GuideManager.LastPlayerWithoutGuides)
        {
            GuideManager.GetInstance().ReMoveAllGuide();
        }

        if (reply.bNewRole)
        {
            UINetTipsSgl.Hidden();
            Preferences.Set(LocalConstKey.DoubleRocker, 0);
            CreateProfile();
        }
        else
        {
            Send(GAMECMD.CM_QUERY_ACCOUNT_PROFILE);
        }

        if (BuildSystemConfig.BUILD_TARGET == BuildSystemConfig.TARGET_custom)
        {
            NativeBridgeManager.GetInstance().SimpleLoginDone(true, reply.strUUID, reply.strToken);
        }
    }

    private void OnRefused()
    {
        AnalyticsManager.GetInstance().Event("user_login_fail");
        RecallSignIn();
        Preferences.Set(LocalConstKey.AutoLogin, 0);
        var isMaintenance = Cells.Int(mLoginJsonData?.maintenance) > 0;
        var why = isMaintenance ? enLanguage.KEY_DOWNLOAD_SERVERBUSY_TIPS : (enLanguage)UILogo.LoginFailed;
        if (BuildSystemConfig.BUILD_TARGET == BuildSystemConfig.TARGET_custom)
        {
            NativeBridgeManager.GetInstance().SimpleLoginDone(false, LocManager.GetInstance().GetText(why) ?? "", "");
        }

        OfferLogins(why);
    }

    /// <summary>
    /// Lets the player choose how to log in. Elsewhere than on the first screen he was in already, and the line had broken: the server
    /// answers pings, and nothing else any more.
    /// </summary>
    /// <param name="why">Why this one has failed, unless he knows.</param>
    private static void OfferLogins(enLanguage? why)
    {
        if (UILogo.GetInstanceWithoutCreate() is { } logo)
        {
            if (why is { } text)
            {
                Feedback.Warn(text);
            }

            logo.ShowLoginForm();
        }
        else if (why is { } text && World.Find(UIRoots.Screens) is not null)
        {
            StartUpBox.Ok(text, RestartGame);
        }
        else
        {
            RestartGame();
        }
    }

    /// <summary>Remembers who has logged in, so that the next start does the same.</summary>
    private void KeepIdentity(CMD_RS_AUTH_SC reply)
    {
        if (reply.strUUID.Length == 0)
        {
            return;
        }

        Preferences.Set(LocalConstKey.UserUUID, reply.strUUID);
        if (mSSOUserID.Length == 0)
        {
            Preferences.Set(LocalConstKey.GuestUUID, reply.strUUID);
        }

        if (reply.strToken.Length > 0)
        {
            LoginToken.Keep(reply.strUUID, reply.strToken);
        }

        KeepSignIn();
        var analytics = AnalyticsManager.GetInstance();
        analytics.SetAccount(reply.strUUID);
        analytics.SetGameServer($"{Preferences.GetInt(LocalConstKey.ZoneId, -1)}");
    }

    /// <summary>Remembers which account from outside the player has, if any.</summary>
    internal void KeepSignIn()
    {
        if (mSSOUserID.Length > 0)
        {
            Secrets.Set(LocalConstKey.SSOToken, mSSOToken);
        }
        else if (Preferences.GetString(LocalConstKey.SSOUserID).Length > 0)
        {
            Secrets.Delete(LocalConstKey.SSOToken);
        }

        Preferences.Set(LocalConstKey.SSOUserID, mSSOUserID);
        Preferences.Set(LocalConstKey.SSOType, mSSOType);
        AnalyticsManager.GetInstance().SetAccountType(mSSOType);
    }

    /// <summary>Goes back to the account from outside that the server has accepted last, if any.</summary>
    internal void RecallSignIn()
    {
        (mSSOUserID, mSSOType) = (Preferences.GetString(LocalConstKey.SSOUserID), Preferences.GetString(LocalConstKey.SSOType));

        // Who has none needn't wait for a slow keyring.
        mSSOToken = mSSOUserID.Length > 0 ? Secrets.Get(LocalConstKey.SSOToken) ?? "" : "";
    }

    /// <summary>
    /// Gives a new player a name to begin with. The hall asks for a better one. The name with which the program was started may be one that
    /// nobody can have, and the server would never let him in with it.
    /// </summary>
    private static void CreateProfile() => Send(new CSMessage
    {
        iCmd = GAMECMD.CM_SET_ACCOUNT_PROFILE,
        csSetProfile = new()
        {
            bCreate = true,
            profile = new()
            {
                strName = Launch.Account is { } name
                    && GameTool.GetInstance().SubInputString(name, UIReNameMessageBox.LongestName) is var own
                    && !ReservedWordsManager.GetInstance().IsReservedName(own)
                    ? own
                    : $"{FirstNames}{Chance.Range(123456, 987654)}",
                iHeadId = 1,
                iSex = 1,
                strFlag = Preferences.GetString(LocalConstKey.Country) is { Length: <= LongestCountry } country ? country : "",
            },
        },
    });

    /// <summary>The player is choosing a name for the first time.</summary>
    internal bool IsFirstName { get; set; }

    private void OnProfileSet(CM_SET_ACCOUNT_PROFILE_SC? reply)
    {
        if (reply is null)
        {
            Log.Error("CM_SET_ACCOUNT_PROFILE is null !!!");
            return;
        }

        UINetTipsSgl.Hidden();
        if (reply is not { iResult: 0, profile: { } profile })
        {
            if (UILogin.GetInstanceWithoutCreate().Exists())
            {
                // A player in the hall has chosen the name, and may try another one.
                UIReNameMessageBoxSgl.GetInstance().Open(IsFirstName);
                Feedback.Warn(NameRefused);
                return;
            }

            Log.Error("CM_SET_ACCOUNT_PROFILE Failed !!!");
            UILogo.GetInstanceWithoutCreate()?.ShowLoginFailed();
            return;
        }

        KeepProfile(profile);
        AnalyticsManager.GetInstance().SetAccountName(profile.strName);
        if (reply.bCreate)
        {
            if (Launch.IsSeasoned)
            {
                GuideManager.GetInstance().ReMoveAllGuide();
            }

            OnLoginSuccess();
        }
        else
        {
            var actor = GameManager.GetInstance().GetActor();
            actor?.SetStrNickName(Preferences.GetString(LocalConstKey.UserUUID), profile.strName);
            if (actor?.GetPlayInfoData() is { } player)
            {
                (player.mName, player.mPortraitID) = (profile.strName, profile.iHeadId);
            }

            GlobalEventManager.GetInstance().SetEvent(GlobalEventDef.EVENT_GLOBAL_REFRESH_HOMEUI, new EventArgs_HomeInfo());
        }
    }

    private static void KeepProfile(AccountProfile profile)
    {
        Preferences.Set(LocalConstKey.Age, profile.iAge);
        Preferences.Set(LocalConstKey.HeadID, profile.iHeadId);
        Preferences.Set(LocalConstKey.Sex, profile.iSex);
        Preferences.Set(LocalConstKey.Signature, profile.strSignature);
        Preferences.Set(LocalConstKey.NickName, profile.strName);
        ProfileManager.GetInstance().Save();
        Preferences.Set(LocalConstKey.Country, profile.strFlag);
    }

    private static void OnSegment(CMD_QUERY_SEGMENT_SC reply, AccountSegment segment)
    {
        UILogin.GetInstanceWithoutCreate()?.HiddenNetTips();
        Preferences.Set(LocalConstKey.CurSegmentID, segment.iSegment);
        Preferences.Set(LocalConstKey.CurTeamSegmentID, segment.iTeamSegment);
        Preferences.Set(LocalConstKey.UserUUID, reply.accountInfo?.strUUID);
        Own.Profile?.SendRedNoticeRequest();
        if (GameManager.GetInstance().GetActor() is not { } actor || actor.GetPlayInfoData() is not { } profile)
        {
            Log.Error("playInfoData is null");
            return;
        }

        // Steps of the guide that are done stay done.
        if ((profile.mGuideStep & ~segment.iGuideStep) != 0)
        {
            // The connection was lost before the server heard of them.
            GuideManager.SendUpdateGuide(profile.mGuideStep);
        }

        profile.mGuideStep |= segment.iGuideStep;

        // The first lessons hide the way to log out. Whoever else plays here would have to go through them, too.
        Preferences.Set(LocalConstKey.AutoLogin, GuideManager.IsLedThrough && Actor.GetNickNames().Count > 1 ? 0 : 1);
        profile.mInvitationCode = segment.strInvitationCode;
        profile.mInvitationList = segment.lstInvitationList;
        (profile.mPlayerLevel, profile.mCurPlayerExp) = (segment.iPlayerLevel, segment.iPlayerExp);
        (profile.mCurSeason, profile.mSeasonFinishLeftTime) = (segment.iCurSeason, segment.iCurSeasonLeftSec);
        profile.mPVENodeID = segment.iGamePVENodeID;
        profile.mFeatures = segment.iFeatures;
        profile.mPveBossDataList = segment.lstGamePVEData;
        profile.mPveDataList = segment.lstGamePVEDataNormal;
        profile.mSeasonPoints = segment.iValiantPoint;
        profile.mExoticList = segment.lstGameExoticData;
        actor.SetPlayInfoData(profile);
        GlobalEventManager.GetInstance().SetEvent(GlobalEventDef.EVENT_GLOBAL_SEGMENT_EVENT, new EventArgs_AchievementInfo(reply));
        Send(new CSMessage { iCmd = GAMECMD.CMD_QUERY_CURSTATE, queryCurState = new() });
    }

    /// <summary>Takes the player back to where the connection was lost. Where a link leads, the hall goes, and only who comes from nowhere else.</summary>
    private void OnState(PlayerState state)
    {
        UINetTipsSgl.Hidden();
        if (CurrentGame.Now.mIsGuide)
        {
            // A guide battle follows; nothing else may begin.
        }
        else if (state == PlayerState.enPlayerState_InChampionship)
        {
            Send(GAMECMD.CMD_CHAMPIONSHIP_CLICK_ATTEND);
        }
        else
        {
            if (state != PlayerState.enPlayerState_Begin)
            {
                mURLParam.Clear();
            }

            Send(new CSMessage { iCmd = GAMECMD.CMD_RESUME_CURSTATE, reqResumeState = new() { iPlayerState = state } });
        }

        GlobalEventManager.GetInstance().SetEvent(GlobalEventDef.EVENT_CURSTATE_FINISH);
    }

    private static void OnTooOld()
    {
        var text = LocManager.GetInstance().GetText(enLanguage.KEY_MUST_UPGRADE) ?? "";
        if (UILogin.GetInstanceWithoutCreate() is { } hall)
        {
            hall.ShowErrorMsg(text, false);
        }
        else
        {
            UILogo.GetInstanceWithoutCreate()?.ShowLoginForm();
            UINewVersionSgl.GetInstance().Open(text, false);
        }
    }

    private static string TextOf(CMD_ERROR_MSG_SC error)
    {
        var (texts, code) = (LocManager.GetInstance(), error.iErrorCode);
        if (code is ErrorCode.en_ErrorCode_FriendIsBusy or ErrorCode.en_ErrorCode_FriendHasLeft or ErrorCode.en_ErrorCode_FriendSaysNo
            or ErrorCode.en_ErrorCode_FriendFights or ErrorCode.en_ErrorCode_FriendIsAway)
        {
            return texts.Format(ErrorTexts + (int)code, UIRichText.Plain(error.strErrorMsg));
        }

        if (code == ErrorCode.en_ErrorCode_DiskFull && AccountsOfServer.IsVisit)
        {
            return texts.GetText(FriendsDiskIsFull) ?? "";
        }

        if (code == ErrorCode.en_ErrorCode_DIYMap_NotReach_TurretLevel)
        {
            var level = TileMapEditorManager.GetInstanceWithoutCreate()?.BaseHandler.IfExists()?.BaseParam.base_lv ?? 0;
            return texts.Format(ErrorTexts + (int)code, level);
        }

        return texts.GetText(ErrorTexts + (int)code) is { Length: > 0 } text ? text : texts.Format(enLanguage.KEY_SYS_ERROR, (int)code);
    }
}
