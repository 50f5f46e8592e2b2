using Pimm.Core;
using Pimm.Core.Events;
using Pimm.Shared.Protocol;

namespace Pimm.Game.Player;

public sealed partial class PlayerSystem
{
    private const int NoOtherTask = 93304;

    /// <summary>Anything but 0, for a profile that hasn't come.</summary>
    private const int NoProfile = -1;

    protected override void OnRecvPackage(SCMessage msg)
    {
        switch (msg.iCmd)
        {
            case GAMECMD.CMD_QUERY_PLAYERINFO:
                OnProfile(msg.scPlayerInfo);
                break;

            case GAMECMD.CMD_QUERY_MONEY when msg.scQueryMoney is { iResult: 0 } money:
                // The reply knows neither iron nor wood.
                Fire(GlobalEventDef.EVENT_GLOBAL_REFRESH_PROPRERTY, new EventArgs_RefreshProperty(
                    OPER.OPER_ADD, money.iDiamond, money.iGold, money.iCocoaBeans, Profile.mIron, Profile.mSource));
                break;

            case GAMECMD.CMD_QUERY_BINDACCOUNT:
                Fire(GlobalEventDef.EVENT_GLOBAL_CMD_QUERY_BINDACCOUNT, new EventArgs_BindAccountInfo(msg.scQueryBindAccount));
                break;

            case GAMECMD.CMD_DO_BINDACCOUNT:
                Fire(GlobalEventDef.EVENT_GLOBAL_CMD_DO_BINDACCOUNT, new EventArgs_BindAccountInfo(null, msg.scBindAccount));
                break;

            case GAMECMD.CMD_QUERY_FUNC_OPEN when msg.scQueryFuncOpen is { } functions:
                Fire(GlobalEventDef.EVENT_QUERY_OPEN_FUNCS, new EventArgs_Open_Funcs(functions));
                break;

            case GAMECMD.CMD_QUERY_FOLLOW:
                Feedback.EndWaitInHall();
                if (msg.scFollowInfo is { } players)
                {
                    mQueryFollowData = players;
                    Fire(GlobalEventDef.EVENT_GLOBAL_CMD_FANSREFRESH, new EventArgs_Social(players));

                    // Now the player sees who is new in this list. Notices name lists by the same numbers.
                    OnRedNotice(new() { iUpdateType = (int)players.iType });
                }

                break;

            case GAMECMD.CMD_FOLLOW:
                Fire(GlobalEventDef.EVENT_GLOBAL_CMD_FOCUSREFRESH);
                break;

            case GAMECMD.CMD_CHG_PLAYERINFO:
                if (msg.scChgPlayerInfo is { iResult: 0 })
                {
                    Profile.mSignature = _motto ?? Profile.mSignature;
                }

                _motto = null;
                break;

            case GAMECMD.CMD_NOTIFY_FRIEND_INVIATE when msg.scNotifyFriendInvate is { } notice:
                OnInvitation(notice);
                break;

            case GAMECMD.CMD_RANK:
                OnRanking(msg.scRankCommand);
                break;

            case GAMECMD.CMD_SYSTEMMESSAGE_NOTICE when msg.scSystemMessage is { } notice:
                OnSystemMessage(notice);
                break;

            case GAMECMD.CMD_NOTIFY_BUYBULLET when msg.scNotifyBuyBullet is { } notice:
                OnMinesRunOut(notice);
                break;

            case GAMECMD.CMD_RED_NOTICE when msg.scRedNotice is { } notice:
                OnRedNotice(notice);
                break;

            case GAMECMD.CMD_TEAM_CHAT_NOTICE when msg.scTeamChatNotice is { } notice:
                OnTeamChat(notice);
                break;

            case GAMECMD.CMD_ROOM_CHAT_NOTICE when msg.scRoomChatNotice is { } notice:
                OnRoomChat(notice);
                break;

            case GAMECMD.CMD_RS_AUTH when msg.scAuth is { iResult: 0 } known && known.strUUID == Profile.mUUID:
                _unanswered.SayAgain();
                break;

            case GAMECMD.CMD_CHAT when msg.scChat is { } reply:
                OnPrivateChat(reply);
                break;

            case GAMECMD.CMD_TEAM_FIGHTTEAM_INVITE_NOTICE when msg.scTeamFightTeamInviteNotice is { } notice:
                if (!mRoomInviteNoticeList.Exists(room => room.iRoomID == notice.iRoomID))
                {
                    bChatRed = true;
                    Fire(GlobalEventDef.EVENT_UI_CHAT_RED, new EventArgs_ChatRed(true));
                }

                // The player hasn't asked for anything, so he needn't wait.
                Sibling<FightTeamSystem>().SendFightTeamRoomListRequest();
                Feedback.EndWaitInHall();
                break;

            case GAMECMD.CMD_TEAM_MSG_NOTICE when msg.scTeamMsgNotice is { } notice:
                OnTeamNews(notice);
                break;

            case GAMECMD.CMD_PLAYERINFO_ACHIEVEMENT when msg.scPlayerInfoAchievement is { } achievements:
                Fire(GlobalEventDef.EVENT_PLAYERINFO_REFRESHACHIEVEMENT, new EventArgs_PlayerAchievemnetQueue(achievements));
                break;

            case GAMECMD.CMD_PLAYERINFO_ACHIEVEMENT_RECEIVE when msg.scPlayerInfoAchievementReceive is { } reply:
                Fire(GlobalEventDef.EVENT_PLAYERINFO_ACHIEVEMENT_RECEIVE, new EventArgs_AchievementeReceive(reply));
                break;

            case GAMECMD.CMD_PLAYERINFO_ACHIEVEMENT_RED when msg.scPlayerInfoAchievementRed is { } reply:
                Fire(GlobalEventDef.EVENT_PLAYERINFO_ACHIEVEMENTRED, new EventArgs_AchievementeRed(reply));
                break;

            case GAMECMD.CMD_QUERY_SEVEN_DAYAWARD when msg.scQuerySevenDayAward is { } reply:
                Fire(GlobalEventDef.EVENT_SEVENDAY_QUERY_REWARD, new EventArgs_SevenDayQuery(reply));
                break;

            case GAMECMD.CMD_SEVEN_DAYAWARD_GETAWARD when msg.scSevenDayAwardGet is { } reply:
                Fire(GlobalEventDef.EVENT_SEVENDAY_GET_REWARD, new EventArgs_SevenDayGet(reply));
                SendQuerySevenDayawardRequest(false);
                break;

            case GAMECMD.CMD_QUERY_GAMERULE when msg.scQueryGameRule is { } reply:
                Fire(GlobalEventDef.EVENT_UI_BATTLE_REFRESH, new EventArgs_BattleColumnEvent(reply));
                break;

            case GAMECMD.CMD_TEAM_CHATHISTORY_QUEUE when msg.scTeamChatHistoryQueue is { } reply:
                OnTeamChatHistory(reply);
                break;

            case GAMECMD.CMD_SAVE_INVITATIONCODE when msg.scInvitationCode is { } code:
                Fire(GlobalEventDef.EVENT_INPUT_INVITATIONCODE_REWAED, new EventArgs_Input_InvitationCode_Rewaed(code));
                break;

            case GAMECMD.CMD_QUERY_RANKNUMBERICAL when msg.scQueryRankNumberical is { } rankings:
                if (rankings.lstRankType is [var first, ..])
                {
                    SendRankRequest(first.iRankType, 0, RankStatPeriod.enRankStatPeriod_forever);
                }

                Fire(GlobalEventDef.EVENT_QUERY_RANKNUMBERICAL, new EventArgs_Query_RankNumberIcal_Rewaed(rankings));
                break;

            case GAMECMD.CMD_QUERY_RANKNUMBERICAL_REWARD when msg.scQueryRanknumbericalReward is { } reply:
                Fire(GlobalEventDef.EVENT_RANKNUMBERICAL_REWARD, new EventArgs_RankNumberIcal_Reward(reply));
                break;

            case GAMECMD.CMD_RECEIVE_RANKNUMBERICAL_REWARD when msg.scReceiveRanknumbericalReward is { } reply:
                Fire(GlobalEventDef.EVENT_RECEIVE_RANKNUMBERICAL_REWARD, new EventArgs_Receive_RankNumberIcal_Reward(reply));
                break;

            case GAMECMD.CMD_DAY_TASK_BUY when msg.scDayTaskBuy is { iResult: 0 }:
                Fire(GlobalEventDef.EVENT_DAYTASK_REQ, new EventArgs_DayTaskReq(0));
                break;

            case GAMECMD.CMD_DAY_TASK_BUY when msg.scDayTaskBuy is not null:
                Feedback.Warn(NoOtherTask);
                break;

            case GAMECMD.CMD_ACTIVE_ARCHIVE when msg.scActiveArchive is { iResult: 0 } reply:
                Fire(GlobalEventDef.EVENT_PIMM_ACTIVE_ARCHIVE, reply.szAchievementList);
                break;

            case GAMECMD.CMD_QUERY_ARENA_LIST when msg.scQueryArenaList is { iResult: 0 } reply:
                Fire(GlobalEventDef.EVENT_PIMM_QUERY_ARENA_LIST, reply.lstArenaPlayer);
                break;

            case GAMECMD.CMD_QUERY_BATTLE_HISTORY when msg.scQueryBattleHistory is { iResult: 0 } reply:
                bBattleHistoryRedPoint = reply.iQueryRedState == 1;
                if (reply.iValiantPoint > 0 && reply.iValiantPoint != Profile.mSeasonPoints)
                {
                    // Somebody has attacked the player meanwhile, or a season has ended.
                    (Profile.mSeasonPoints, Profile.mSegmentID) = (reply.iValiantPoint, reply.iSegment);
                    Preferences.Set(LocalConstKey.CurSegmentID, reply.iSegment);
                    Fire(GlobalEventDef.EVENT_GLOBAL_REFRESH_PROPRERTY);
                }

                Fire(GlobalEventDef.EVENT_PIMM_QUERY_ARENA_RECORD_LIST, reply);
                break;
        }
    }

    private void OnProfile(CMD_QUERY_PLAYERINFO_SC? reply)
    {
        if (reply?.actorBaseInfo is not { } person)
        {
            var result = reply is null or { iResult: 0 } ? NoProfile : reply.iResult;
            Fire(GlobalEventDef.EVENT_GLOBAL_CMD_PLAYERINFOREFRESH, new EventArgs_PlayerInfoRefreshInfo(reply, null, result));
            return;
        }

        PlayInfoData profile;
        if (person.strUUID == OwnAccount)
        {
            GsDataToActorPlayInfoData(person, reply.accountSegmentInfo);
            profile = Profile;
        }
        else
        {
            profile = GsDataToPlayInfoData(person, reply.accountSegmentInfo, reply.bIsFollow);
        }

        Fire(GlobalEventDef.EVENT_GLOBAL_CMD_PLAYERINFOREFRESH, new EventArgs_PlayerInfoRefreshInfo(reply, profile, reply.iResult));
    }

    /// <summary>One at a time, which waits until the player can be asked. The hall knows when.</summary>
    private void OnInvitation(CMD_NOTIFY_FRIEND_INVIATE_SC notice)
    {
        if (notice.iRoomID == 0)
        {
            mRematchData = !notice.bIsOver ? notice : mRematchData?.strInviteFriendUID == notice.strInviteFriendUID ? null : mRematchData;
            Fire(GlobalEventDef.EVENT_GLOBAL_CMD_TEAMINVITATION);
            return;
        }

        if (notice.bIsOver ? mNotifyFriendInvatateData?.iRoomID != notice.iRoomID : mNotifyFriendInvatateData is not null)
        {
            return;
        }

        mNotifyFriendInvatateData = notice.bIsOver ? null : notice;
        Fire(GlobalEventDef.EVENT_GLOBAL_CMD_TEAMINVITATION);
    }

    private void OnRanking(CMD_RANK_SC? reply)
    {
        if (reply is null)
        {
            return;
        }

        mRankListData = reply;

        // It counts on while the player is here.
        switch (reply.iRankType)
        {
            case RankType.enGoalCount:
                Profile.mRankRecord.iGoalCount = reply.iSelfRankValue;
                break;

            case RankType.enKillBossCount:
                Profile.mRankRecord.iKillBossCount = reply.iSelfRankValue;
                break;

            case RankType.enOpenChestCount:
                Profile.mOpenChestCount = reply.iSelfRankValue;
                break;

            case RankType.enGrabItemCount:
                Profile.mRankRecord.iGrabItemCount = reply.iSelfRankValue;
                break;

            case RankType.enKillPlayerCountInStarFight:
                Profile.mRankRecord.iKillPlayerCountInStarFight = reply.iSelfRankValue;
                break;
        }

        Fire(GlobalEventDef.EVENT_GLOBAL_CMD_RANKUPDATE);
    }

    private void OnRedNotice(CMD_RED_NOTICE_SC notice)
    {
        mRedTips.bNoticeFollow = notice.iUpdateType is 0 or 1 ? notice.bNoticeFollow : mRedTips.bNoticeFollow;
        mRedTips.bNoticeFollower = notice.iUpdateType is 0 or 2 ? notice.bNoticeFollower : mRedTips.bNoticeFollower;
        mRedTips.bNoticeRival = notice.iUpdateType is 0 or 4 ? notice.bNoticeRival : mRedTips.bNoticeRival;
        Fire(GlobalEventDef.EVENT_GLOBAL_REDNOTICE);
    }
}
