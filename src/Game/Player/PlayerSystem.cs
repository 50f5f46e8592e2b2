using Pimm.Core;
using Pimm.Core.Events;
using Pimm.Shared.Protocol;

namespace Pimm.Game.Player;

/// <summary>
/// The player among others: profiles, follows, chat, invitations, rankings, achievements and tasks. Requests and what can be
/// asked are here, the replies in PlayerSystem.Replies.cs, the chat in PlayerSystem.Chat.cs.
/// </summary>
public sealed partial class PlayerSystem : DataSubSystem
{
    /// <summary>The last list of followed players or followers.</summary>
    public CMD_QUERY_FOLLOW_SC mQueryFollowData { get; private set; } = new();

    /// <summary>An invitation into a room that the player hasn't answered; the hall shows it and clears it.</summary>
    public CMD_NOTIFY_FRIEND_INVIATE_SC? mNotifyFriendInvatateData { get; set; }

    /// <summary>The one that the player has accepted already. He follows it from the hall.</summary>
    public CMD_NOTIFY_FRIEND_INVIATE_SC? mAcceptedInvitation { get; set; }

    /// <summary>The accounts of those who have fought in the player's last battle.</summary>
    public HashSet<string> mLastFighters { get; } = [];

    /// <summary>Somebody of the last battle who waits for the player to fight another one.</summary>
    public CMD_NOTIFY_FRIEND_INVIATE_SC? mRematchData { get; set; }

    public CMD_RANK_SC mRankListData { get; private set; } = new();

    public RedTips mRedTips { get; } = new();

    /// <summary>Where medals came from that the home page has still to show, and how many.</summary>
    public RoomGameRule mCacheWinpointSource { get; set; } = RoomGameRule.enRoomGameRule_None;
    public int mCacheWinpointNum { get; set; }
    public RoomGameRule mCacheFirstWin { get; set; } = RoomGameRule.enRoomGameRule_None;

    /// <summary>Rooms of the fight team that the player can join.</summary>
    public List<TeamRoomList> mRoomInviteNoticeList { get; } = [];

    /// <summary>Somebody has fought the player in the arena.</summary>
    public bool bBattleHistoryRedPoint { get; private set; }

    /// <summary>The motto that the server has been asked to keep, until it answers. Its page may be closed by then.</summary>
    private string? _motto;

    /// <summary>A battle has brought medals. The player's things tell it, too, when they come anew on the way home.</summary>
    public void WinMedals(RoomGameRule source, int count)
    {
        if (count > 0)
        {
            Profile.mMedalCount += count;
            (mCacheWinpointSource, mCacheWinpointNum) = (source, mCacheWinpointNum + count);
        }
    }

    public void SendQueryPlayerInfoRequest(string strUUID)
    {
        if (strUUID.Length > 0)
        {
            SendAndWait(new() { iCmd = GAMECMD.CMD_QUERY_PLAYERINFO, csPlayerInfo = new() { strUUID = strUUID } });
        }
    }

    /// <summary>Tells by whose code the player came.</summary>
    public void SendSaveInvitation(string strCode) =>
        SendAndWait(new() { iCmd = GAMECMD.CMD_SAVE_INVITATIONCODE, csSaveInvitationCode = new() { strCode = strCode } });

    /// <param name="bFocus">False to follow no more.</param>
    public void SendFollowRequest(string strUUID, bool bFocus, string strCode = "") =>
        SendAndWait(new() { iCmd = GAMECMD.CMD_FOLLOW, csFollow = new() { strUUID = strUUID, bIsFollow = bFocus, strCode = strCode } });

    /// <summary>Says whom the player liked best in the battle that he has just seen.</summary>
    public void SendGameFinishVoteRequest(string strUUID) =>
        Send(new() { iCmd = GAMECMD.CMD_GAME_FINISH_VOTE, csGameFinishVote = new() { strUUID = strUUID } });

    public void SendQuerySevenDayawardRequest(bool bIsClickQuery) =>
        Send(new() { iCmd = GAMECMD.CMD_QUERY_SEVEN_DAYAWARD, csQuerySevenDayAward = new() { bIsClickQuery = bIsClickQuery } });

    public void SendReceiveSevenDayawardRequest(int IGetAwardDay) =>
        Send(new() { iCmd = GAMECMD.CMD_SEVEN_DAYAWARD_GETAWARD, csSevenDayAwardGet = new() { iGetAwardDay = IGetAwardDay } });

    public void SendChangePlayerInfoRequest(int iHeadID, string strName, int iAge, enSex iSex, string strSignContext)
    {
        _motto = strSignContext;
        Send(new()
        {
            iCmd = GAMECMD.CMD_CHG_PLAYERINFO,
            csChgPlayerInfo = new() { iHeadId = iHeadID, strName = strName, iAge = iAge, iSex = iSex, strSignature = strSignContext },
        });
    }

    /// <summary>Changes the player's portrait. All of the profile goes with it: what is left out would be gone.</summary>
    public void SendChangeHeadRequest(int iHeadID)
    {
        if (Own.Info is { } profile)
        {
            SendChangePlayerInfoRequest(
                iHeadID, profile.mName, profile.mAge, profile.mSex ? enSex.enSex_Male : enSex.enSex_Female, _motto ?? profile.mSignature);
            Preferences.Set(LocalConstKey.HeadID, iHeadID);
            GlobalEventManager.GetInstance().SetEvent(GlobalEventDef.EVENT_HEADITEM_SELECT, new EventArgs_PlayerHeadSelect(iHeadID));
        }
    }

    /// <summary>Invites a player into a room.</summary>
    public void SendInvitationRequest(int iRoomID, string strUUID) =>
        Send(new() { iCmd = GAMECMD.CMD_INVITE_FRIEND, csInviteFriend = new() { iRoomID = iRoomID, strUUID = strUUID } });

    /// <summary>Opens a room for a duel with somebody, who is invited at once.</summary>
    public void SendFightRequest(string strUUID)
    {
        CurrentGame.Now.mPVELevelID = 0;
        Feedback.Wait();
        Send(new()
        {
            iCmd = GAMECMD.CMD_CREATE_ROOM,
            createRoom = new() { iRule = RoomGameRule.enRoomGameRule_Commander, iRoomType = RoomType.RoomType_PlayerRoom, strInvite = strUUID },
        });
    }

    /// <summary>Asks to see the battle of a friend. It comes by itself.</summary>
    public void SendWatchRequest(string strUUID)
    {
        Feedback.Wait();
        Send(new() { iCmd = GAMECMD.CMD_WATCH_PLAYER, csWatchPlayer = new() { strTargetUUID = strUUID } });
    }

    /// <summary>Accepts an invitation, or lets whoever has sent it know that the player doesn't come.</summary>
    public void SendAnswerInvitationRequest(int iRoomID, string strUUID, string strRoomOwnerUUID, bool isYes = true) => Send(new()
    {
        iCmd = GAMECMD.CMD_ANSWER_FRIEND_INVIATE,
        csAnswerFriendInvate = new() { iRoomID = iRoomID, strInviteFriendUID = strUUID, strRoomOwnerUUID = strRoomOwnerUUID, bRefused = !isYes },
    });

    public void SendRankRequest(RankType enType, int iHeroID, RankStatPeriod rankStatPeriodType) => SendAndWait(new()
    {
        iCmd = GAMECMD.CMD_RANK,
        csRankCommand = new() { iRankType = enType, iHeroId = iHeroID, iRankStatPeriod = rankStatPeriodType },
    });

    public void SendRankRewardRequest(RankType enType) =>
        Send(new() { iCmd = GAMECMD.CMD_QUERY_RANKNUMBERICAL_REWARD, csQueryRanknumbericalReward = new() { iRankType = enType } });

    public void SendGetRankRewardRequest(RankType enType) =>
        Send(new() { iCmd = GAMECMD.CMD_RECEIVE_RANKNUMBERICAL_REWARD, csReceiveRanknumbericalReward = new() { iRankType = enType } });

    public void SendQueryAchievementRequest(string strPlayerUUID, enAchievementItemType enType) => SendAndWait(new()
    {
        iCmd = GAMECMD.CMD_PLAYERINFO_ACHIEVEMENT,
        csPlayerInfoAchievement = new() { strPlayerUUID = strPlayerUUID, iAchievementItemType = enType },
    });

    /// <param name="isToken">The reward for those who have the season's pass.</param>
    public void SendAchievementRewardRequest(int iAchievementID, bool isToken) => SendAndWait(new()
    {
        iCmd = GAMECMD.CMD_PLAYERINFO_ACHIEVEMENT_RECEIVE,
        csPlayerInfoAchievementReceive = new() { iAchievementID = iAchievementID, bTokenChest = isToken },
    });

    public void SendAchievementRedRequest(enAchievementItemType type) =>
        Send(new() { iCmd = GAMECMD.CMD_PLAYERINFO_ACHIEVEMENT_RED, csPlayerInfoAchievementRed = new() { iAchievementItemType = type } });

    public void SendTaskRedRequest() => Send(new() { iCmd = GAMECMD.CMD_DAY_TASK_REQ_RED });

    public void SendTaskRequest() => Send(new() { iCmd = GAMECMD.CMD_DAY_TASK_REQ });

    public void SendAchievementLoginRequest() =>
        Send(new() { iCmd = GAMECMD.CMD_PLAYERINFO_ACHIVEMENT_LOGIN, csPlayerInfoAchivementLogin = new() });

    public void SendFightTeamMemberUpdateRequest() => Send(new() { iCmd = GAMECMD.CMD_TEAM_MEMBER_UPDATE, csTeamMemberUpdate = new() });

    /// <summary>Asks how far the player is with each kind of battle.</summary>
    public void SendBattleColumnRequest() => Send(new() { iCmd = GAMECMD.CMD_QUERY_GAMERULE });

    public void SendQueryRankNumbericalRequest() => SendAndWait(new() { iCmd = GAMECMD.CMD_QUERY_RANKNUMBERICAL });

    public void SendCreateRoomRequest(
        RoomGameRule gameRule, GameSecondType secondRule, RoomGameThirdType thirdRule,
        RoomType roomType, int cardGroupType, bool withAnybody = false) => Send(new()
    {
        iCmd = GAMECMD.CMD_CREATE_ROOM,
        createRoom = new()
        {
            iRule = gameRule,
            iGameSecondType = secondRule,
            iGameThirdType = thirdRule,
            iRoomType = roomType,
            iCommanderListIndex = cardGroupType,
            bWithAnybody = withAnybody,
        },
    });

    /// <summary>The player wants another battle of a kind, with those of the last one or with anybody.</summary>
    public void SendMatchRequest(RoomGameRule gameRule, int cardGroupType = 1, bool withAnybody = false) => SendCreateRoomRequest(
        gameRule, GameSecondType.GameSecondType_Normal, RoomGameThirdType.RoomGameThirdType_SingleRoom,
        RoomType.RoomType_MatchRoom, cardGroupType, withAnybody);

    /// <summary>Makes the room for a level of the world map.</summary>
    /// <param name="cardGroupType">The line-up to play with.</param>
    /// <param name="actorUUID">The opponent.</param>
    public void SendPVECreateRoomRequest(int iPVELevelID, int cardGroupType, string actorUUID)
    {
        CurrentGame.Now.mPVELevelID = iPVELevelID;
        CurrentGame.Now.mActorUUID = actorUUID;
        SendCreateRoomRequest(
            RoomGameRule.enRoomGameRule_Commander,
            GameSecondType.GameSecondType_PVE,
            RoomGameThirdType.RoomGameThirdType_SingleRoom,
            RoomType.RoomType_MatchRoom,
            cardGroupType);
    }

    public void SendBuyDayTaskRequest(enBuyTask type, int iTaskID) =>
        Send(new() { iCmd = GAMECMD.CMD_DAY_TASK_BUY, csDayTaskBuy = new() { iType = type, iTaskID = iTaskID } });

    /// <summary>Sends heroes on an expedition.</summary>
    public void SendActiveArchiveRequest(CMD_ACTIVE_ARCHIVE_CS archive) =>
        SendAndWait(new() { iCmd = GAMECMD.CMD_ACTIVE_ARCHIVE, csActiveArchive = archive });

    public void SendQueryArenaList() => Send(new() { iCmd = GAMECMD.CMD_QUERY_ARENA_LIST, csArena = new() });

    /// <param name="isQueryRed">1 when only the red dot is asked for.</param>
    public void SendQueryArenaRecordList(int isQueryRed) =>
        Send(new() { iCmd = GAMECMD.CMD_QUERY_BATTLE_HISTORY, csQueryBattleHistory = new() { iQueryRedState = isQueryRed } });

    /// <summary>Asks for everything that can show a red dot.</summary>
    public void SendRedNoticeRequest()
    {
        Send(new() { iCmd = GAMECMD.CMD_RED_NOTICE });
        Send(new() { iCmd = GAMECMD.CMD_MAIL_RED_NOTICE });
        Send(new() { iCmd = GAMECMD.CMD_QUERY_SIGNIN, csQuerySignin = new() });
        Send(new() { iCmd = GAMECMD.CMD_OPEN_RUNE_RED });

        // Until the team's login has answered, the player may have one.
        var team = Profile.mFightTeamUUID;
        if (team?.Length > 0 && Profile.mFightMemberRight is TeamMemberRight.en_Right_Captain or TeamMemberRight.en_Right_ViceCaptain)
        {
            Sibling<FightTeamSystem>().SendApplyRedPointListRequest(team);
        }

        if (team != "")
        {
            SendFightTeamMemberUpdateRequest();
        }
    }

    /// <summary>The players of one page of the list.</summary>
    /// <param name="iNum">How many there are on a page.</param>
    public List<PlayInfoData> GetFansListByCurrentPage(int iIndex, int iCurrentPage, int iNum)
    {
        var page = iCurrentPage - mQueryFollowData.iCurBeginPage;
        return page < 0 || iNum <= 0
            ? []
            : [.. mQueryFollowData.szList.Skip((int)Math.Min((long)page * iNum, int.MaxValue)).Take(iNum).Select(MakeProfile)];
    }

    public int GetMaxPage(int iIndex, int iNum) => iNum < 1 ? 1 : (mQueryFollowData.szList.Count + iNum - 1) / iNum;

    /// <summary>What a player of the list is doing; 0 for others.</summary>
    public int GetOtherPlayerState(string strUUID) => mQueryFollowData.szList.FindLast(player => player.strUUID == strUUID)?.iState ?? 0;

    /// <summary>The player's own value in one of the rankings by numbers.</summary>
    public int GetActivityRankScore(RankType enRankType, int iHeroID)
    {
        var record = Profile.mRankRecord;
        switch (enRankType)
        {
            case RankType.enGrabItemCount:
                return record.iGrabItemCount;

            case RankType.enDestroyBuildingCountInDefense:
                return record.iDestroyBuildingCountInDefense;

            case RankType.enGetDiamondCountInDefense:
                return record.iGetDiamondCountInDefense;

            case RankType.enGetDiamondCountInSurvive:
                return record.iGetDiamondCountInSurvive;

            case RankType.enGoalCount:
                return record.iGoalCount;

            case RankType.enKillBossCount:
                return record.iKillBossCount;

            case RankType.enLiveBossTime:
                return record.iLiveBossTime;

            case RankType.enKillPlayerCountInStarFight:
                return record.iKillPlayerCountInStarFight;

            case RankType.enOpenChestCount:
                return Profile.mOpenChestCount;

            case RankType.enHeroKillCount:
                return Sibling<TankSystem>().mTankItemInfoList.Find(hero => hero.mTankID == iHeroID)?.iKillPlayerCount ?? 0;

            default:
                Log.Info("No Data RankType!!!!");
                return 0;
        }
    }

    /// <summary>Takes over what the server says of the player.</summary>
    public void GsDataToActorPlayInfoData(ActorBaseInfo? actorBaseInfo, AccountSegment? acountSegment)
    {
        var profile = Profile;
        if (actorBaseInfo is not null && acountSegment is not null)
        {
            Copy(actorBaseInfo, acountSegment, profile);
            profile.mCurSeason = acountSegment.iCurSeason;
            profile.mSeasonFinishLeftTime = acountSegment.iCurSeasonLeftSec;
            profile.mInvitationCode = acountSegment.strInvitationCode;
            profile.mInvitationList = acountSegment.lstInvitationList;
            profile.mRankRecord = acountSegment.RankRecord ?? profile.mRankRecord;
            ReportLevel(acountSegment.iPlayerLevel);
        }

        Owner.SetPlayInfoData(profile);
    }

    /// <summary>The profile of another player.</summary>
    public static PlayInfoData GsDataToPlayInfoData(ActorBaseInfo? actorBaseInfo, AccountSegment? acountSegment, bool bIsFollow)
    {
        var profile = new PlayInfoData();
        if (actorBaseInfo is not null && acountSegment is not null)
        {
            Copy(actorBaseInfo, acountSegment, profile);
            profile.mIsFocus = bIsFollow;
            profile.mLastOnLineDsc = actorBaseInfo.iLastLoginSec;
            profile.mFightTeamUUID = acountSegment.strTeamUUID;
            profile.mFightTeam = acountSegment.strTeamName;
        }

        return profile;
    }

    private static void ReportLevel(int level)
    {
        if (Preferences.GetInt("PlayerLevel") != level)
        {
            Preferences.Set("PlayerLevel", level);
            AnalyticsManager.GetInstance().Event("level_up", ("level", $"{level}"));
        }

        AnalyticsManager.GetInstance().SetLevel(level);
    }

    private static void Copy(ActorBaseInfo person, AccountSegment segment, PlayInfoData profile)
    {
        profile.mPortraitID = person.iHeadId;
        profile.mAge = person.iAge;
        profile.mSex = person.iSex == enSex.enSex_Male;
        profile.mName = person.strActorName;
        profile.mSignature = person.strSignature;
        profile.mFocusNum = person.iFollow;
        profile.mFanNum = person.iFollower;
        profile.mGoodNum = person.iAudienceLike;
        profile.mUUID = person.strUUID;
        Copy(segment, profile);
        profile.mTeamGoodNum = (int)segment.iVoteCount;
        profile.mKillNum = segment.iKillCount;
        profile.mDeadNum = segment.iDeathCount;
        profile.mPlayerLevel = segment.iPlayerLevel;
        profile.mCurPlayerExp = segment.iPlayerExp;
        profile.m_unlockBlockLV = segment.iUnlockblockValue;
    }

    private static void Copy(AccountSegment segment, PlayInfoData profile)
    {
        profile.mSegmentID = segment.iSegment;
        profile.mSegmentStars = segment.iStar;
        profile.mTeamSegmentID = segment.iTeamSegment;
        profile.mTeamSegmentStars = segment.iTeamStar;
        profile.mCapNum = segment.iCup;
        profile.mSeasonPoints = segment.iValiantPoint;
    }

    private static PlayInfoData MakeProfile(RelationUnit player)
    {
        var profile = new PlayInfoData
        {
            mPortraitID = player.iHeadId,
            mSex = player.iSex == enSex.enSex_Male,
            mName = player.strName,
            mKillNum = player.iKill,
            mDeadNum = player.iDeath,
            mState = (enTypePlayerState)player.iState,
            mFanNum = player.iFollowCount,
            mModel = (RoomGameRule)player.iRule,
            mUUID = player.strUUID,
        };
        if (player.accountSegmentInfo is { } segment)
        {
            Copy(segment, profile);
        }

        return profile;
    }
}
