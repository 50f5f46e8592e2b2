using Pimm.Core.Events;
using Pimm.Engine.Ui;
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

    public void OpenFightTeamInfo()
    {
        mLabelTeamName.IfExists()?.Text = MyClan.Profile?.mFightTeam;
        MyClan.Server?.SendFightTeamDetailRequest("");
        MyClan.Server?.SendFightTeamRoomListRequest();
        mChat.IfExists()?.Open("");
        ShowRed();
    }

    public void OnFightTeamInfoClick() => DraskFightTeamInfoSgl.GetInstance().Open(MyClan.UUID);

    protected override void Created()
    {
        this.Listen(GlobalEventDef.EVENT_UI_REFRESH_FIGHTTEAM_DETAIL, (_, _) => HandleRefreshFightTeamInfoEvent());
        this.Listen(GlobalEventDef.EVENT_UI_REFRESH_FIGHTTEAM_APPLYREDPOINT, (_, _) => ShowRed());
    }

    private void HandleRefreshFightTeamInfoEvent()
    {
        if (MyClan.Server?.mPlayerTeamInfo is { } team)
        {
            ClanLook.Show(team, mTextureFlag, mLabelTeamName, members: mLabelMember, cups: mLabelTeamCup);
        }
    }

    private void ShowRed() => mRedObj.IfExists()?.Active = MyClan.Right <= TeamMemberRight.en_Right_ViceCaptain && MyClan.Server?.bIsApplyRed == true;
}
