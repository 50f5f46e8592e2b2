using Pimm.Engine.Ui;
using Pimm.Game.Player;
using Pimm.Game.Screens.Shared;
using Pimm.Shared.Protocol;

namespace Pimm.Game.Screens.Teams;

/// <summary>The applications, for all members to see and for most of them to answer.</summary>
public sealed class UIFightTeamApply : ClanApplications
{
    public void Open() => Ask();
}

public sealed class UIFightTeamApplyItem : ClanApplicationItem
{
    public PersonScript? mPerson;
    public Label? mLabelTime;
    public SceneObject? mBtnObj;

    public override void SetDisPlay(TeamApplyInfo data)
    {
        base.SetDisPlay(data);
        mPerson.IfExists()?.Show(data.iHead, data.strName, data.iSex, data.iSegment, data.iTeamSegment);
        mLabelTime.IfExists()?.Text = GameManager.GetInstance().GetDscTimeDes(data.iLastApplyTime);
        mBtnObj.IfExists()?.Active = ClanRules.MayAnswerApplications(MyClan.Right);
    }
}
