using Pimm.Core;
using Pimm.Core.Events;
using Pimm.Game.Actors;
using Pimm.Game.Player;
using Pimm.Game.Screens.Rooms;
using Pimm.Game.Ui;
using Pimm.Shared.Protocol;

namespace Pimm.Game.Battle;

/// <summary>Hands on what is said about rooms, queues and hold points to whoever shows it.</summary>
internal static class RoomNotices
{
    /// <returns>Whether the message was one of these, also when it had nothing to say.</returns>
    public static bool Tell(SCMessage msg)
    {
        switch (msg.iCmd)
        {
            case GAMECMD.CMD_QUERY_ROOMLIST:
                return Tell(msg.scRoolList, GlobalEventDef.EVENT_GLOBAL_CMD_QUERY_ROOMLIST, body => new(mQueryRoomListSC: body));

            case GAMECMD.CMD_JOIN_ROOM:
                UINetTipsSgl.Hidden();
                if (msg.scJoinRoom is { iResult: not 0 } refused)
                {
                    Feedback.Refuse(refused.iResult);
                }
                else if (msg.scJoinRoom is { } joined)
                {
                    Enter(joined.roomInfo, joined.iMemberID);
                    if (joined.roomInfo?.iRoomType == RoomType.RoomType_PlayerRoom)
                    {
                        ForgetInvitation(joined.roomInfo.iRoomID);
                        ShowRoom(screen => screen.Open(joined));
                    }

                    Tell(joined, GlobalEventDef.EVENT_GLOBAL_CMD_JOIN_ROOM, body => new(mJoinRoomSC: body));
                }

                return true;

            case GAMECMD.CMD_ROOM_START:
                OnStart(msg.scStartRoom);
                return Tell(msg.scStartRoom, GlobalEventDef.EVENT_GLOBAL_CMD_ROOM_START, body => new(mRoomStartSC: body));

            case GAMECMD.CMD_QUIT_ROOM:
                if (msg.scQuitRoom is { } quit && CurrentGame.Now.IsOwnLeave(quit))
                {
                    Leave();
                }

                return Tell(msg.scQuitRoom, GlobalEventDef.EVENT_GLOBAL_CMD_QUIT_ROOM, body => new(mQuitRoomSC: body));

            case GAMECMD.CMD_ROOM_OPEN:
                if (msg.scRoomOpen is { } open)
                {
                    Enter(open.roomInfo, open.iSelfMemberID);
                }

                return true;

            case GAMECMD.CMD_ROOM_OTHERJOIN:
                return Tell(msg.scRoomOtherJoin, GlobalEventDef.EVENT_GLOBAL_CMD_ROOM_OTHERJOIN, body => new(mRoomOtherJoinSC: body));

            case GAMECMD.CMD_CHANGE_TEAMSIDE:
                return Tell(msg.scChangeTeamSide, GlobalEventDef.EVENT_GLOBAL_CMD_CHANGE_TEAMSIDE, body => new(mChangeTeamSideSC: body));

            case GAMECMD.CMD_TEAM_QUEUE:
                return Tell(msg.scTeamQueue, GlobalEventDef.EVENT_GLOBAL_CMD_TEAM_QUEUE, body => new(mTeamQueueSC: body));

            case GAMECMD.CMD_QUIT_TEAMQUEUE:
                Leave();
                return Tell(msg.scQuitTeamQueue, GlobalEventDef.EVENT_GLOBAL_CMD_QUIT_TEAMQUEUE, body => new(mQuitTeamQueueSC: body));

            case GAMECMD.CMD_ONEPKONE_QUEUE:
                return Tell(msg.scOnePkOneQueue, GlobalEventDef.EVENT_GLOBAL_CMD_ONEPKONE_QUEUE, body => new(mONEPKONEQueueSC: body));

            case GAMECMD.CMD_ONEPKONE_QUITQUEUE:
                return Tell(msg.scOnePkOneQuitQueue, GlobalEventDef.EVENT_GLOBAL_CMD_QUIT_ONEPKONEQUEUE, body => new(mONEPKONEQuitQueueSC: body));

            case GAMECMD.CMD_MISC_QUEUE:
                return Tell(msg.scMiscQueue, GlobalEventDef.EVENT_GLOBAL_CMD_MISC_QUEUE, body => new(mMISCQueueSC: body));

            case GAMECMD.CMD_MISC_QUIT_QUEUE:
                return Tell(msg.scMiscQuitQueue, GlobalEventDef.EVENT_GLOBAL_CMD_QUIT_MISCQUEUE, body => new(mMISCQuitQueueSC: body));

            default:
                return TellOfBattle(msg);
        }
    }

    /// <summary>The chat of a room ends with it.</summary>
    public static void ForgetOtherChat(int iRoomID)
    {
        if (iRoomID != CurrentGame.Now.mRoomID)
        {
            Own.Profile?.mRoomChatItemData.Clear();
        }
    }

    /// <summary>The player is in a room: its battle runs on the server, and nothing is left of the one before.</summary>
    public static void Enter(RoomListItem? room, int memberID)
    {
        var game = CurrentGame.Now;
        ForgetOtherChat(room?.iRoomID ?? 0);
        (game.mRoomID, game.mMemberID, game.m_bClientGame, game.mPVELevelID) = (room?.iRoomID ?? -1, memberID, false, 0);
        game.mFightRule = room?.iRule ?? game.mFightRule;
    }

    /// <summary>Somebody has invited the player, who has come without an answer.</summary>
    private static void ForgetInvitation(int room)
    {
        if (Own.Profile is { mNotifyFriendInvatateData: { } invitation } players && invitation.iRoomID == room)
        {
            players.mNotifyFriendInvatateData = null;
            Fire(GlobalEventDef.EVENT_GLOBAL_CMD_TEAMINVITATION);
        }
    }

    /// <summary>Whoever is in another room already may have opened screens over it.</summary>
    public static void ShowRoom(Action<DraskRoomSgl> open)
    {
        if (UIRootCacheManager.GetInstance().isUIExist(enFuncName.enFuncName_DraskRoom))
        {
            UIRootCacheManager.DoPopUntilUnLess(enFuncName.enFuncName_DraskRoom);
        }

        open(DraskRoomSgl.GetInstance());
    }

    private static void Leave()
    {
        Own.Profile?.mRoomChatItemData.Clear();
        CurrentGame.Now.mRoomID = -1;
    }

    private static bool TellOfBattle(SCMessage msg)
    {
        switch (msg.iCmd)
        {
            case GAMECMD.CMD_BEGIN_HOLD when msg.scBeginHold is { } begin:
                var holder = TankActorManager.GetPlayer(begin.entityHandle);
                HoldPoints.Now.PlayFortress(begin.iFortressID, holder?.GetRoomSide());
                Fire(GlobalEventDef.EVENT_GLOBAL_CMD_BEGIN_HOLD, new EventArgs_VSHoldInfo(
                    begin.entityHandle, begin.iFortressID, (int)(holder?.GetRoomSide() ?? RoomSide.enRoomSide_Red)));
                return true;

            case GAMECMD.CMD_FINISH_HOLD when msg.scFinishHold is { } finish:
                HoldPoints.Now.FinishFortress(finish.iFortressID, (int)finish.iSide);
                Fire(GlobalEventDef.EVENT_GLOBAL_CMD_FINISH_HOLD, new EventArgs_VSHoldInfo(finish.entityHandle, finish.iFortressID, (int)finish.iSide));
                return true;

            case GAMECMD.CMD_CANCEL_HOLD when msg.scCancelHold is { } cancel:
                HoldPoints.Now.CancelFortress(cancel.iFortressID);
                Fire(GlobalEventDef.EVENT_GLOBAL_CMD_RESET_HOLD, new EventArgs_VSHoldInfo(0, cancel.iFortressID, 0));
                return true;

            case GAMECMD.CMD_ROOM_SELECT_TANK:
                Fire(GlobalEventDef.EVENT_GLOBAL_CMD_ROOM_SELECT_TANK, new EventArgs_RoomSelectTank(msg.scRoomSelectTank));
                return true;

            case GAMECMD.CMD_ROOM_OTHER_SELECT_TANK:
                Fire(GlobalEventDef.EVENT_GLOBAL_CMD_ROOM_OTHER_SELECT_TANK, new EventArgs_RoomOtherSelectTank(msg.scRoomOtherSelectTank));
                return true;

            case GAMECMD.CMD_SEASON_FINISH when msg.scSeasonFinish is { } season:
                Fire(GlobalEventDef.EVENT_GLOBAL_CMD_SEASONFINISH, new EventArgs_SeasonFinish(season));
                return true;

            case GAMECMD.CMD_TEAM_JOIN_MATCH:
                // A refusal is said elsewhere, and leads nowhere.
                if (msg.scTeamJoinMatch is not { iResult: not 0 })
                {
                    Fire(GlobalEventDef.EVENT_CHAMPIONSHIP_JOINMATCH);
                }

                return true;

            case GAMECMD.CMD_CHAMPIONSHIP_INVITE when msg.scChampionshipInvite is { } invitation:
                if (invitation.bIsOver || UIRootCacheManager.GetInstance().Peek()?.mFunc is not (enFuncName.enFuncName_ChampionshipOnBattle
                    or enFuncName.enFuncName_WaitVS or enFuncName.enFuncName_ZoneSetting or enFuncName.enFuncName_OnBattle))
                {
                    Fire(GlobalEventDef.EVENT_CHAMPIONSHIP_INVITE, new EventArgs_ChampionshipInvite(invitation));
                }

                return true;

            case GAMECMD.CMD_CHAMPIONSHIP_RESULT when msg.scChampionshipResult is { } standing:
                CurrentGame.Now.mChampionship = standing;
                return true;

            case GAMECMD.CMD_COMMONSKILL_CHG when msg.scCommonSkillChg is { } change:
                if (TankActorManager.GetLocalPlayer()?.mLocalPlayerBase is { szSkillList: [var attack, ..] } player
                    && player.entityHandle == change.entityHandle)
                {
                    attack.iSkillID = change.iSkillID;
                }

                return true;

            case GAMECMD.CMD_SKILL_CD_CHG when msg.scSkillCDChg is { } change:
                Fire(GlobalEventDef.EVENT_SKILLCDCHG, new EventArgs_SkillCDChg(change));
                return true;

            default:
                return false;
        }
    }

    /// <summary>A level that the server refuses: nothing has begun, and the player may try another.</summary>
    /// <param name="reply">Null after an error, of which the player has heard already.</param>
    private static void OnStart(CMD_ROOM_START_SC? reply)
    {
        if (reply is { iResult: 0 })
        {
            return;
        }

        CurrentGame.Now.m_bClientGame = false;
        UINetTipsSgl.Hidden();
        if (reply is { iErrorCode: 0 })
        {
            Feedback.Warn();
        }
        else if (reply is not null)
        {
            Feedback.Refuse((int)reply.iErrorCode);
        }
    }

    private static bool Tell<T>(T? body, GlobalEventDef eventID, Func<T, EventArgs_RoomInfo> payload)
        where T : class
    {
        if (body is not null)
        {
            Fire(eventID, payload(body));
        }

        return true;
    }

    private static void Fire(GlobalEventDef eventID, object? args = null) => GlobalEventManager.GetInstance().SetEvent(eventID, args);
}
