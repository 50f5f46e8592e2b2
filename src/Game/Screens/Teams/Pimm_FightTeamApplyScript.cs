using Pimm.Engine.Ui;
using Pimm.Game.Player;
using Pimm.Game.Screens.Shared;
using Pimm.Shared.Protocol;

namespace Pimm.Game.Screens.Teams;

/// <summary>The applications, over the info panel of the player's clan.</summary>
public sealed class Pimm_FightTeamApplyScript : ClanApplications
{
    public void SetDisplay()
    {
        Object.Active = true;
        Ask();
    }

    public void OnCloseClick() => Object.Active = false;

    protected override void Clicked(TeamApplyInfo applicant) =>
        Pimm_PlayerSampleInfoSgl.GetInstance().Open(applicant.strUUID, Object, PimmPlayerSampleInfoShowMode.PimmPlayerSampleInfoShowMode_Normal);
}

public sealed class Pimm_FightTeamApplyItemScript : ClanApplicationItem
{
    public Label? mLabelTime;

    public override void SetDisPlay(TeamApplyInfo data)
    {
        base.SetDisPlay(data);
        mLabelTime.IfExists()?.Text = GameManager.GetInstance().GetDscTimeDes(data.iLastApplyTime);
    }
}
