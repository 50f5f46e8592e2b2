using Pimm.Engine.Ui;
using Pimm.Game.Ui;
using Pimm.Shared.Protocol;

namespace Pimm.Game.Screens.Teams;

/// <summary>The applications, with the cups of those who want to join.</summary>
public sealed class DraskFightTeamApplyScript : ClanApplications
{
    public void Open() => Ask();

    public void OnCloseClick() => DraskFightTeamApplySgl.PopHidden();
}

public sealed class DraskFightTeamApplyItemScript : ClanApplicationItem
{
    public Label? mLabelCup;

    public override void SetDisPlay(TeamApplyInfo data)
    {
        base.SetDisPlay(data);
        mLabelCup.IfExists()?.Text = GameTool.Grouped(data.iCup);
    }
}

[Screen("DraskTeamApplyList", enFuncName.enFuncName_DraskFightTeamApply)]
public sealed class DraskFightTeamApplySgl : ScreenSgl<DraskFightTeamApplySgl, DraskFightTeamApplyScript>
{
    public void Open() => Show()?.Open();
}
