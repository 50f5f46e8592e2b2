using Pimm.Core.Events;
using Pimm.Engine.Ui;
using Pimm.Game.Languages;
using Pimm.Game.Player;
using Pimm.Game.Ui;
using Pimm.Shared.Protocol;

namespace Pimm.Game.Screens.Teams;

/// <summary>How the clan has done in past seasons.</summary>
public sealed class UIFightTeamHonor : Component
{
    public ZqGridScript? mGrid;
    public SceneObject? mNoHonorInfoObj;

    private readonly List<HonorList> mHonorList = [];

    protected override void Created()
    {
        this.Listen(GlobalEventDef.EVENT_UI_FIGHTTEAM_HONOR_QUEUE, (_, args) => HandleRefreshFightTeamHonorListEvent(((EventArgs_HonorQueue)args!).data));
        if (mGrid.IfExists() is { } grid)
        {
            grid.onSetCell += cell => (cell as UIFightTeamSeasonItem)?.SetDisPlay(mHonorList[cell.Index]);
        }
    }

    private void HandleRefreshFightTeamHonorListEvent(CMD_TEAM_HONOR_QUEUE_SC reply)
    {
        mHonorList.Clear();
        mHonorList.AddRange(reply.szHonorList);
        mNoHonorInfoObj.IfExists()?.Active = mHonorList.Count == 0;
        mGrid.IfExists()?.SetCount(mHonorList.Count, bResetMode: false);
    }
}

public sealed class UIFightTeamSeasonItem : ZqBaseCellScript
{
    public Label? mLabelSeasonName;
    public UITextureInfo? mTextureInfo;

    public void SetDisPlay(HonorList data)
    {
        mLabelSeasonName.IfExists()?.Text = LocManager.GetInstance().Format(enLanguage.KEY_FIGHTTEAM_SEASONITEMDES, data.iSeasonID);
        mTextureInfo.IfExists()?.SetDisplay(FightTeamFactory.GetInstance().GetTeamCapItem(data.iHonorLevel)?.mCapIcon);
    }
}
