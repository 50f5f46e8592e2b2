using Pimm.Core;
using Pimm.Core.Events;
using Pimm.Game.Languages;
using Pimm.Game.Player;
using Pimm.Game.Screens.Shared;
using Pimm.Game.Ui;
using Pimm.Shared.Protocol;

namespace Pimm.Game.Screens.Hall;

/// <content>Others ask the player into their room or their group.</content>
public sealed partial class UILogin
{
    private static LocManager Texts => LocManager.GetInstance();

    private void ListenToInvitations()
    {
        this.Listen(GlobalEventDef.EVENT_GLOBAL_CMD_TEAMINVITATION, (_, _) => ShowTeamInvitation());
        this.Listen(GlobalEventDef.EVENT_UI_NOTICE_TEAMINVITATION, (_, _) => ShowGroupInvitation());
        this.Listen(GlobalEventDef.EVENT_CHAMPIONSHIP_INVITE, (_, args) => ShowChampionshipInvitation(args));
    }

    private static void ShowTeamInvitation()
    {
        if (GameManager.GetInstance().GetActor()?.GetSubSystem<PlayerSystem>() is not { mNotifyFriendInvatateData: { } invitation } players)
        {
            return;
        }

        Ask(
            new MessageBoxData
            {
                mTitle = TitleOf(invitation),
                mPlayerName = invitation.strInviteFriendName,
                mHeadID = invitation.iHeadID,
                mRank = invitation.iSegment,
                mRankStar = invitation.iSegmentStar,
                mDanID = invitation.iTeamSegment,
                mRoomRule = (int)invitation.iRoomRule,
            },
            isYes =>
            {
                players.mNotifyFriendInvatateData = null;
                if (isYes)
                {
                    players.SendAnswerInvitationRequest(invitation.iRoomID, invitation.strInviteFriendUID, invitation.strRoomOwnerUUID);
                }
            });
    }

    /// <summary>Says what will be fought. Some kinds of rooms have no name.</summary>
    private static string TitleOf(CMD_NOTIFY_FRIEND_INVIATE_SC invitation)
    {
        enLanguage? kind = (invitation.iRoomType, invitation.iRoomRule) switch
        {
            (RoomType.RoomType_PlayerRoom, _) => enLanguage.KEY_LOOKAT_FILEERMODE_4,
            (RoomType.RoomType_MatchRoom, RoomGameRule.enRoomGameRule_Team or RoomGameRule.enRoomGameRule_Championship
                or RoomGameRule.enRoomGameRule_Defense or RoomGameRule.enRoomGameRule_BossFight or RoomGameRule.enRoomGameRule_Soccer
                or RoomGameRule.enRoomGameRule_DIYChampionship or RoomGameRule.enRoomGameRule_Commander) => enLanguage.KEY_LOOKAT_FILEERMODE_3,
            _ => null,
        };
        return kind is { } named ? Texts.Format(enLanguage.KEY_TEAMINVATATION_TITLEDES, Texts.GetText(named)) : "";
    }

    private static void ShowGroupInvitation()
    {
        if (GameManager.GetInstance().GetActor()?.GetSubSystem<FightTeamSystem>() is not { mNotifyFTGroupInvatateData: { } invitation } clans)
        {
            return;
        }

        Ask(
            new MessageBoxData
            {
                mTitle = Texts.GetText(enLanguage.KEY_FIGHTTEAM_GROUPINVITATIONTITLE),
                mPlayerName = invitation.strInviteName,
                mContent = Texts.GetText(enLanguage.KEY_FIGHTTEAM_GROUPINVITATIONDES),
                mHeadID = invitation.iHeadID,
                mDanID = invitation.iTeamSegment,
            },
            isYes =>
            {
                clans.mNotifyFTGroupInvatateData = null;
                if (isYes)
                {
                    clans.SendInvitationBackRequest(invitation.strInviteUUID, invitation.strInviteName, invitation.strTeamUUID, invitation.strGroupUUID);
                }
            });
    }

    private static void ShowChampionshipInvitation(object? args)
    {
        if (args is EventArgs_ChampionshipInvite { data: { } invitation })
        {
            Ask(
                new MessageBoxData
                {
                    mTitle = Texts.GetText(enLanguage.KEY_CHAMPIONSHIP_INVITE_TITLE),
                    mPlayerName = invitation.strActorName,
                    mContent = Texts.GetText(enLanguage.KEY_CHAMPIONSHIP_INVITE_DES),
                    mHeadID = invitation.iHeadId,
                    mDanID = invitation.iTeamSegment,
                },
                isYes =>
                {
                    if (isYes)
                    {
                        Send(new CSMessage { iCmd = GAMECMD.CMD_CHAMPIONSHIP_CLICK_ATTEND, csChampionshipClickAttend = new() });
                    }
                });
        }
    }

    private static void Ask(MessageBoxData box, Action<bool> onAnswer)
    {
        box.mMessageBoxShowType = enMessageBoxShowType.enType_Player;
        box.mLeftBtnDes = Texts.GetText(enLanguage.KEY_TEAMINVATATION_REFUSEDES);
        box.mRightBtnDes = Texts.GetText(enLanguage.KEY_TEAMINVATATION_ACCEPTDES);
        UIMessageBoxSgl.GetInstance().Open(box, answer =>
        {
            UIMessageBoxSgl.PopHidden();
            onAnswer(answer == enClickType.enType_YES);
        });
    }
}
