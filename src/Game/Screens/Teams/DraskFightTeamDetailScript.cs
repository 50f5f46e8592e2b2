using Pimm.Core;
using Pimm.Core.Events;
using Pimm.Core.Net;
using Pimm.Engine.Ui;
using Pimm.Game.Languages;
using Pimm.Game.Player;
using Pimm.Game.Screens.Shared;
using Pimm.Game.Ui;
using Pimm.Shared.Protocol;

namespace Pimm.Game.Screens.Teams;

/// <summary>The player's clan in the social screen: what it says, and the way to all the rest.</summary>
public sealed class DraskFightTeamDetailScript : Component
{
    public UITextureInfo? mTextureFlag;
    public Label? mLabelTeamName;
    public Label? mLabelTeamCup;
    public Label? mLabelMember;
    public UIChat? mChat;
    public SceneObject? mRedObj;

    /// <summary>Leads to battles among friends, or out of the room where the player waits for one.</summary>
    public Label? mLabelFriendShipFight;

    public void OpenFightTeamInfo()
    {
        mLabelTeamName.IfExists()?.Text = Own.Info?.mFightTeam;
        Own.Clan?.SendFightTeamDetailRequest("");
        Own.Clan?.SendFightTeamRoomListRequest();
        mChat.IfExists()?.Open("");
        ShowRed();
    }

    public void OnFriendShipFightClick()
    {
        if (CurrentGame.Now.mRoomID < 1)
        {
            Doors.Ask(enFunctionOpen.KEY_PLACE_CUSTOM_GAME);
            return;
        }

        PBNetworkWrapper.SendData(new CSMessage { iCmd = GAMECMD.CMD_QUIT_ROOM, quitRoom = new() });
        CurrentGame.Now.mRoomID = -1;
        ShowFriendlyFight();
    }

    public void OnBossClick() => Doors.Ask(enFunctionOpen.KEY_FUNCTION_TEAMBOSS);

    public void OnGroupsClick() => UIFightTeamDetailSgl.OpenGroups();

    public void OnFightTeamInfoClick() => DraskFightTeamInfoSgl.GetInstance().Open(MyClan.UUID);

    protected override void Created()
    {
        this.Listen(GlobalEventDef.EVENT_UI_REFRESH_FIGHTTEAM_DETAIL, (_, _) => HandleRefreshFightTeamInfoEvent());
        this.Listen(GlobalEventDef.EVENT_UI_REFRESH_FIGHTTEAM_APPLYREDPOINT, (_, _) => ShowRed());
        this.Listen(GlobalEventDef.EVENT_GLOBAL_CMD_QUIT_ROOM, (_, _) => ShowFriendlyFight());
        ShowFriendlyFight();
    }

    private void ShowFriendlyFight() => mLabelFriendShipFight.IfExists()?.TextId =
        (int)(CurrentGame.Now.mRoomID > 0 ? enLanguage.KEY_FEEDBACK_CANCEL : enLanguage.KEY_FRIENDSHIP_FIGHT_BTN_DES);

    private void HandleRefreshFightTeamInfoEvent()
    {
        if (Own.Clan?.mPlayerTeamInfo is { } team)
        {
            ClanLook.Show(team, mTextureFlag, mLabelTeamName, members: mLabelMember, cups: mLabelTeamCup);
        }
    }

    private void ShowRed() => mRedObj.IfExists()?.Active = MyClan.Right <= TeamMemberRight.en_Right_ViceCaptain && Own.Clan?.bIsApplyRed == true;
}
