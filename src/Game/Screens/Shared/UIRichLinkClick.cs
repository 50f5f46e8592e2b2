using System.Globalization;
using Pimm.Core;
using Pimm.Engine.Input;
using Pimm.Engine.Ui;
using Pimm.Game.Languages;
using Pimm.Game.Player;
using Pimm.Game.Ui;
using Pimm.Shared.Protocol;

namespace Pimm.Game.Screens.Shared;

/// <summary>Does what a touched link of a rich text stands for: shows a player, answers an invitation.</summary>
[Needs(typeof(HitArea))]
public sealed class UIRichLinkClick : Component
{
    private string[] strJoin = [];

    public void HandMessageClick(enClickType enType)
    {
        if (enType == enClickType.enType_YES && strJoin is [_, var player, var team] && MayAccept(team))
        {
            GameManager.GetInstance().GetActor()?.GetSubSystem<FightTeamSystem>()?.SendDealWithApplyRequest(team, player, 1);
        }

        UIMessageBoxSgl.PopHidden();
    }

    public void SendAnswerFightTeamInviate(int iRoomID, string strInviterUUID, string strRoomOwnerUUID)
    {
        if (GameManager.GetInstance().GetActor() is not { } actor)
        {
            Log.Error("actor is null");
        }
        else if (actor.GetSubSystem<PlayerSystem>() is not { } playerSys)
        {
            Log.Error("playerSys is null");
        }
        else
        {
            playerSys.SendAnswerInvitationRequest(iRoomID, strInviterUUID, strRoomOwnerUUID);
        }
    }

    protected override void Created() => Object.Get<HitArea>()!.Click.Add(_ => Follow(Object.Get<Label>()?.LinkAt(Interface.ToWorld(Pointer.LastTouch))));

    private void Follow(string? target)
    {
        switch (target?.Split('#'))
        {
            case ["player", _, ..]:
                // The screen that shows other players isn't there yet.
                Feedback.Warn(enLanguage.KEY_FUNC_NOOPEN);
                break;
            case ["RoomID", var id, var inviter, var owner, ..] when int.TryParse(id, CultureInfo.InvariantCulture, out var room):
                if (CurrentGame.Now.mRoomID > 0)
                {
                    Feedback.Warn(enLanguage.KEY_FIGHTTEAM_INVIATATION_INROOM);
                }

                SendAnswerFightTeamInviate(room, inviter, owner);
                break;
            case ["Join", var player, var team, ..]:
                strJoin = ["Join", player, team];
                var texts = LocManager.GetInstance();
                var question = new MessageBoxData
                {
                    mMessageBoxType = enMessageBoxType.enType_YES_NO,
                    mContent = texts.GetText(enLanguage.KEY_FIGHTTEAM_MESSAGE_ACCEPT_APPLY),
                    mLeftBtnDes = texts.GetText(enLanguage.KEY_MESSAGEBOX_CANCEL),
                    mRightBtnDes = texts.GetText(enLanguage.KEY_MESSAGEBOX_OK),
                };
                UIMessageBoxSgl.GetInstance().Open(question, HandMessageClick);
                break;
        }
    }

    /// <summary>Links come with texts from outside: only a leader of the team takes in others, and only into the own team.</summary>
    private static bool MayAccept(string team) =>
        GameManager.GetInstance().GetActor()?.GetPlayInfoData() is { } profile && profile.mFightTeamUUID == team
        && profile.mFightMemberRight is TeamMemberRight.en_Right_Captain or TeamMemberRight.en_Right_ViceCaptain;
}
