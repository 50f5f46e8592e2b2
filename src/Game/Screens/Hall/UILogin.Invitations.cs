using Pimm.Core;
using Pimm.Core.Events;
using Pimm.Game.Languages;
using Pimm.Game.Player;
using Pimm.Game.Screens.Lessons;
using Pimm.Game.Screens.Shared;
using Pimm.Game.Screens.Social;
using Pimm.Game.Screens.Teams;
using Pimm.Game.Startup;
using Pimm.Game.Ui;
using Pimm.Shared.Protocol;

namespace Pimm.Game.Screens.Hall;

/// <content>Others ask the player into their room or their group.</content>
public sealed partial class UILogin
{
    private const int JoinedGroup = 93287, TeamBattle = 503, WhatGroupsDo = 98303, BegunWithoutYou = 98620, NobodyCame = 98621, RoomIsClosed = 98900;
    private const float SecondsBetweenLooks = 0.5f;

    /// <summary>The invitation into a room whose box is open.</summary>
    private CMD_NOTIFY_FRIEND_INVIATE_SC? _asked;

    /// <summary>The group is called to a championship, and the player hasn't answered yet.</summary>
    private CMD_CHAMPIONSHIP_INVITE_SC? _call;

    /// <summary>The box of that call is open.</summary>
    private bool _isCallShown;

    private static LocManager Texts => LocManager.GetInstance();

    private void ListenToInvitations()
    {
        // One that comes at a bad moment, or in a battle, waits until the player is back.
        this.Listen(GlobalEventDef.EVENT_GLOBAL_CMD_TEAMINVITATION, (_, _) => ShowTeamInvitation());
        Every(SecondsBetweenLooks, SecondsBetweenLooks, ShowTeamInvitation, realTime: true);
        Every(SecondsBetweenLooks, SecondsBetweenLooks, TellOfLine, realTime: true);
        this.Listen(GlobalEventDef.EVENT_UI_NOTICE_TEAMINVITATION, (_, _) => ShowGroupInvitation());
        Every(SecondsBetweenLooks, SecondsBetweenLooks, () =>
        {
            if (!UIRootCacheManager.GetInstance().isUIExist(enFuncName.enFuncName_FTInvatationMessageBox))
            {
                ShowGroupInvitation();
            }
        }, realTime: true);
        Every(SecondsBetweenLooks, SecondsBetweenLooks, FollowLink, realTime: true);
        this.Listen(GlobalEventDef.EVENT_CHAMPIONSHIP_INVITE, (_, args) => HearCall(((EventArgs_ChampionshipInvite)args!).data));
        Every(SecondsBetweenLooks, SecondsBetweenLooks, ShowChampionshipInvitation, realTime: true);
        this.Listen(GlobalEventDef.EVENT_UI_FIGHTTEAM_INVITATION_ANSWER, (_, args) =>
            HandleFightTeamInvitationAnswerEvent(((EventArgs_FightTeamGroupAnswer)args!).data));
    }

    /// <summary>Whoever learns, lines up heroes, buys something or waits for opponents isn't asked now.</summary>
    private static bool IsBusy => UINetTipsSgl.GetInstanceWithoutCreate().Exists() || UILoginGuideSgl.GetInstanceWithoutCreate().Exists()
        || UIRootCacheManager.GetInstance().Peek()?.mFunc
        is enFuncName.enFuncName_Guide
        or enFuncName.enFuncName_GuidPanel
        or enFuncName.enFuncName_GuideTrain
        or enFuncName.enFuncName_SkillGuide
        or enFuncName.enFuncName_RoleDialog
        or enFuncName.enFuncName_TeamToPrepare
        or enFuncName.enFuncName_WaitVS;

    /// <summary>Nothing is open but where people of a clan look after it.</summary>
    private static bool IsAtHomeOrInClan => UIRootCacheManager.GetInstance().Peek()?.mFunc
        is null
        or enFuncName.enFuncName_Pimm_FightTeamDetail
        or enFuncName.enFuncName_Pimm_FightTeamLog
        or enFuncName.enFuncName_Pimm_BossDemageInfo
        or enFuncName.enFuncName_DraskSocial
        or enFuncName.enFuncName_DraskFightTeamInfo
        or enFuncName.enFuncName_DraskFightTeamApply
        or enFuncName.enFuncName_FightTeamDetail
        or enFuncName.enFuncName_FightTeamInvitationList;

    /// <summary>Somebody has written, perhaps while the player fought.</summary>
    private static void TellOfLine()
    {
        if (Own.Profile is { mUntoldLine: { } line } players)
        {
            players.mUntoldLine = null;
            ChatNoticeSgl.Tell(line);
        }
    }

    /// <summary>The game was started with a link to somebody's room, perhaps while it was open. New players say first who they are.</summary>
    private static void FollowLink()
    {
        if (!IsBusy && GoingAway.Unsaved is null && UIRootCacheManager.GetInstance().Peek()?.mFunc is not enFuncName.enFuncName_ReName)
        {
            LoginManager.GetInstance().FollowLink();
        }
    }

    private void ShowTeamInvitation()
    {
        if (Own.Profile is not { } players)
        {
            return;
        }

        var screens = UIRootCacheManager.GetInstance();
        if (_asked is not null && !screens.isUIExist(enFuncName.enFuncName_InvatationMessageBox))
        {
            // All screens were cleared away, and the box with them.
            players.mNotifyFriendInvatateData = players.mNotifyFriendInvatateData == _asked ? null : players.mNotifyFriendInvatateData;
            _asked = null;
        }
        else if (_asked is { } gone && players.mNotifyFriendInvatateData != gone && screens.Peek()?.mFunc == enFuncName.enFuncName_InvatationMessageBox)
        {
            UIInvatationMessageBoxSgl.PopHidden();
            _asked = null;

            // Whoever has come there meanwhile sees why nobody asks him any more.
            if (CurrentGame.Now.mRoomID != gone.iRoomID)
            {
                TellOfClosedRoom(gone);
            }
        }

        if (players.mAcceptedInvitation is { } accepted && accepted != players.mNotifyFriendInvatateData && !IsBusy)
        {
            // The player has come home for nothing else.
            players.mAcceptedInvitation = null;
            TellOfClosedRoom(accepted);
        }

        if (_asked is not null || players.mNotifyFriendInvatateData is not { } invitation || IsBusy)
        {
            return;
        }

        if (players.mAcceptedInvitation == invitation)
        {
            (players.mAcceptedInvitation, players.mNotifyFriendInvatateData) = (null, null);
            players.SendAnswerInvitationRequest(invitation.iRoomID, invitation.strInviteFriendUID, invitation.strRoomOwnerUUID, isYes: true);
            return;
        }

        _asked = invitation;
        AskIntoRoom(
            new MessageBoxData
            {
                mTitle = TitleOf(invitation),
                mContent = invitation.strInviteFriendName,
                mHeadID = invitation.iHeadID,
                mRank = invitation.iSegment,
                mRankStar = invitation.iSegmentStar,
                mDanID = invitation.iTeamSegment,
                mRoomRule = (int)invitation.iRoomRule,
            },
            isYes =>
            {
                // Whoever thinks about what he hasn't saved may have been asked once more.
                _asked = _asked == invitation ? null : _asked;
                players.mNotifyFriendInvatateData = players.mNotifyFriendInvatateData == invitation ? null : players.mNotifyFriendInvatateData;
                players.SendAnswerInvitationRequest(invitation.iRoomID, invitation.strInviteFriendUID, invitation.strRoomOwnerUUID, isYes);
            });
    }

    private static void TellOfClosedRoom(CMD_NOTIFY_FRIEND_INVIATE_SC invitation) =>
        Feedback.Warn(Texts.Format(RoomIsClosed, UIRichText.Plain(invitation.strInviteFriendName)));

    /// <summary>Says what will be fought. Some kinds of rooms have no name.</summary>
    private static string TitleOf(CMD_NOTIFY_FRIEND_INVIATE_SC invitation)
    {
        var kind = BattleKinds.Of(invitation.iRoomRule, invitation.iRoomMapID);
        var name = invitation.iRoomType == RoomType.RoomType_PlayerRoom ? kind?.Name ?? 0 : kind is { HasSides: true } ? TeamBattle : 0;
        return name > 0 ? Texts.Format(enLanguage.KEY_TEAMINVATATION_TITLEDES, Texts.GetText(name)) : "";
    }

    private void ShowGroupInvitation()
    {
        // Elsewhere nothing is lost by waiting until all is closed. The box may ask something else just now.
        if (Own.Clan is not { mNotifyFTGroupInvatateData: { } invitation } clans || IsBusy || _isCallShown
            || !(IsAtHomeOrInClan || UIRootCacheManager.GetInstance().Peek()?.mFunc == enFuncName.enFuncName_FTInvatationMessageBox))
        {
            return;
        }

        AskIntoTeam(
            new MessageBoxData
            {
                mTitle = Texts.GetText(enLanguage.KEY_FIGHTTEAM_GROUPINVITATIONTITLE),
                mPlayerName = invitation.strInviteName,
                strInvitationDes = $"{Texts.GetText(enLanguage.KEY_FIGHTTEAM_GROUPINVITATIONDES)}\n{Texts.GetText(WhatGroupsDo)}",
                mHeadID = invitation.iHeadID,
                mDanID = invitation.iTeamSegment,
            },
            isYes =>
            {
                clans.mNotifyFTGroupInvatateData = clans.mNotifyFTGroupInvatateData == invitation ? null : clans.mNotifyFTGroupInvatateData;
                if (isYes)
                {
                    clans.SendInvitationBackRequest(invitation.strInviteUUID, invitation.strInviteName, invitation.strTeamUUID, invitation.strGroupUUID);
                }
            });
    }

    /// <summary>The player has joined a group: it is shown, with all others of the clan.</summary>
    private static void HandleFightTeamInvitationAnswerEvent(CMD_TEAM_GROUP_INVITE_ANSWER_SC answer)
    {
        var screens = UIRootCacheManager.GetInstance();
        if (screens.isUIExist(enFuncName.enFuncName_FightTeamDetail))
        {
            UIRootCacheManager.DoPopUntilUnLess(enFuncName.enFuncName_FightTeamDetail);
        }
        else
        {
            screens.Initlize();
            var clans = Own.Clan;
            clans?.SendFightTeamDetailRequest("");
            UIFightTeamDetailSgl.GetInstance().Open(answer.strTeamUUID, clans?.bIsApplyRed == true, enTypeFightTeamDetail.enTypeFightTeamDetail_Group);
        }

        SampleTipsSgl.GetInstance().OpenGoodNews(Texts.Format(JoinedGroup, answer.strPlayerName));
    }

    /// <summary>Whoever still thinks about a call hears why it is over.</summary>
    private void HearCall(CMD_CHAMPIONSHIP_INVITE_SC call)
    {
        if (call.bIsOver && _call is not null)
        {
            Feedback.Warn(call.bNobodyCame ? NobodyCame : BegunWithoutYou);
        }

        _call = call.bIsOver ? null : call;
    }

    /// <summary>The player's group is called to its next battle. When the others have begun, the box goes away.</summary>
    private void ShowChampionshipInvitation()
    {
        const enFuncName Box = enFuncName.enFuncName_FTInvatationMessageBox;
        var screens = UIRootCacheManager.GetInstance();
        if (_isCallShown && _call is null && screens.Peek()?.mFunc == Box)
        {
            UIFTGroupInvitationMessageBoxSgl.PopHidden();
        }

        if (_isCallShown && !screens.isUIExist(Box))
        {
            (_isCallShown, _call) = (false, null);
        }

        if (_call is not { } call || screens.isUIExist(Box) || IsBusy)
        {
            return;
        }

        _isCallShown = true;
        AskIntoTeam(
            new MessageBoxData
            {
                mTitle = Texts.GetText(enLanguage.KEY_CHAMPIONSHIP_INVITE_TITLE),
                mPlayerName = call.strActorName,
                strInvitationDes = Texts.GetText(enLanguage.KEY_CHAMPIONSHIP_INVITE_DES),
                mHeadID = call.iHeadId,
                mDanID = call.iTeamSegment,
            },
            isYes =>
            {
                (_isCallShown, _call) = (false, null);
                // The others needn't wait for whoever doesn't come.
                Send(new CSMessage { iCmd = GAMECMD.CMD_CHAMPIONSHIP_CLICK_ATTEND, csChampionshipClickAttend = new() { bDeclines = !isYes } });
            },
            enLanguage.KEY_CHAMPIONSHIP_INVITE_NO,
            enLanguage.KEY_CHAMPIONSHIP_INVITE_YES);
    }

    private static void AskIntoRoom(MessageBoxData box, Action<bool> onAnswer) => UIInvatationMessageBoxSgl.GetInstance().Open(WithAnswers(box), answer =>
    {
        UIInvatationMessageBoxSgl.PopHidden();
        Answer(answer == enClickType.enType_YES, onAnswer);
    });

    private static void AskIntoTeam(
        MessageBoxData box,
        Action<bool> onAnswer,
        enLanguage no = enLanguage.KEY_TEAMINVATATION_REFUSEDES,
        enLanguage yes = enLanguage.KEY_TEAMINVATATION_ACCEPTDES) => UIFTGroupInvitationMessageBoxSgl.GetInstance().Open(WithAnswers(box, no, yes), answer =>
    {
        UIFTGroupInvitationMessageBoxSgl.PopHidden();
        Answer(answer == enClickType.enType_YES, onAnswer);
    });

    /// <summary>A yes leads away from whatever is open. Whoever then stays doesn't come.</summary>
    private static void Answer(bool isYes, Action<bool> onAnswer)
    {
        if (isYes)
        {
            GoingAway.AskAboutUnsaved(() => onAnswer(true), () => onAnswer(false));
        }
        else
        {
            onAnswer(false);
        }
    }

    private static MessageBoxData WithAnswers(
        MessageBoxData box, enLanguage no = enLanguage.KEY_TEAMINVATATION_REFUSEDES, enLanguage yes = enLanguage.KEY_TEAMINVATATION_ACCEPTDES)
    {
        (box.mLeftBtnDes, box.mRightBtnDes) = (Texts.GetText(no), Texts.GetText(yes));
        return box;
    }
}
