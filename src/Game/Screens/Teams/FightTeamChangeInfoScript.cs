using Pimm.Core.Events;
using Pimm.Engine.Ui;
using Pimm.Game.Ui;
using Pimm.Shared.Protocol;

namespace Pimm.Game.Screens.Teams;

/// <summary>Another name, flag or notice for the player's clan. Who may join stays as it is.</summary>
public sealed class FightTeamChangeInfoScript : Component
{
    public InputField? mFightTeamName;
    public InputField? mFightTeamDeclaration;
    public UITextureInfo? mFightTeamFlag;

    private CMD_TEAM_GET_PLAYER_TEAM_INFO_SC mMyData = new();
    private int mFightTeamFlagID = 1;

    public void Open(CMD_TEAM_GET_PLAYER_TEAM_INFO_SC myData)
    {
        mMyData = myData;
        mFightTeamName.IfExists()?.Value = myData.strTeamName;
        mFightTeamDeclaration.IfExists()?.Value = myData.strTeamNotice;
        HandleFightTeamFlagEvent(myData.iTeamFlagID);
        mFightTeamName.IfExists()?.Focus(goesOn: true);
    }

    public void OnChangeTeamFlagClick() => UIFightTeamFlagSgl.GetInstance().Open(mFightTeamFlagID, HandleFightTeamFlagEvent);

    /// <summary>The answer closes the screen.</summary>
    public void OnChangeTeamInfoClick() =>
        ClanForm.Send(mFightTeamName, mFightTeamDeclaration, mFightTeamFlagID, mMyData.iTeamType, mMyData.iTeamCupNumMin);

    public void OnCloseClick() => FightTeamChangeInfoSgl.PopHidden();

    protected override void Created() =>
        this.Listen(GlobalEventDef.EVENT_UI_CREATE_FIGHTTEAM, (_, _) => UIRootCacheManager.DoPopUntil(enFuncName.enFuncName_FightTeamInfoChange));

    private void HandleFightTeamFlagEvent(int iFlagID)
    {
        mFightTeamFlagID = iFlagID;
        ClanLook.ShowFlag(mFightTeamFlag, iFlagID);
    }
}

[Screen("FightTeamChangeInfo", enFuncName.enFuncName_FightTeamInfoChange)]
public sealed class FightTeamChangeInfoSgl : ScreenSgl<FightTeamChangeInfoSgl, FightTeamChangeInfoScript>
{
    public void Open(CMD_TEAM_GET_PLAYER_TEAM_INFO_SC myData) => Show()?.Open(myData);
}
