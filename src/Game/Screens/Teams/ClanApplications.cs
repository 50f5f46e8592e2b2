using Pimm.Core.Events;
using Pimm.Engine.Ui;
using Pimm.Game.Player;
using Pimm.Game.Ui;
using Pimm.Shared.Protocol;

namespace Pimm.Game.Screens.Teams;

/// <summary>Players who want to join the player's clan.</summary>
public abstract class ClanApplications : Component
{
    public ZqGridScript? mGrid;

    /// <summary>Shown when nobody waits.</summary>
    public SceneObject? mNoApplyInfoObj;

    private readonly List<TeamApplyInfo> mTeamApplyList = [];

    protected static void Ask() => Own.Clan?.SendApplyListRequest(MyClan.UUID);

    protected override void Created()
    {
        this.Listen(GlobalEventDef.EVENT_UI_REFRESH_FIGHTTEAM_APPLYLIST, (_, _) => HandleRefreshFightTeamApplyListEvent());
        this.Listen(GlobalEventDef.EVENT_GLOBAL_CMD_QUERY_ASSETS, (_, _) =>
        {
            if (Object.IsShown)
            {
                Ask();
            }
        });
        if (mGrid.IfExists() is { } grid)
        {
            grid.onSetCell += cell => (cell as ClanApplicationItem)?.SetDisPlay(mTeamApplyList[cell.Index]);
            grid.onCellClick += (row, col, _) => Clicked(mTeamApplyList[grid.IndexOf(row, col)]);
        }
    }

    protected virtual void Clicked(TeamApplyInfo applicant)
    {
    }

    private void HandleRefreshFightTeamApplyListEvent()
    {
        mTeamApplyList.Clear();
        mTeamApplyList.AddRange(Own.Clan?.mTeamApply ?? []);
        mGrid.IfExists()?.SetCount(mTeamApplyList.Count, bResetMode: false);
        mNoApplyInfoObj.IfExists()?.Active = mTeamApplyList.Count == 0;
    }
}

/// <summary>One of them.</summary>
public abstract class ClanApplicationItem : ZqBaseCellScript
{
    public UITextureInfo? mTextureInfo;
    public Label? mLabelName;

    private string _player = "";

    public virtual void SetDisPlay(TeamApplyInfo data)
    {
        _player = data.strUUID;
        ClanLook.ShowPortrait(mTextureInfo, data.iHead);
        mLabelName.IfExists()?.Text = data.strName;
    }

    public void OnAcceptClick() => Own.Clan?.SendDealWithApplyRequest(MyClan.UUID, _player, 1);

    public void OnRefusedClick() => Own.Clan?.SendDealWithApplyRequest(MyClan.UUID, _player, 0);
}
