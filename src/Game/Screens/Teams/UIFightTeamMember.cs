using Pimm.Core.Events;
using Pimm.Engine.Ui;
using Pimm.Game.Player;
using Pimm.Game.Screens.Shared;
using Pimm.Game.Screens.Social;
using Pimm.Game.Ui;
using Pimm.Shared.Protocol;

namespace Pimm.Game.Screens.Teams;

/// <summary>The members of a clan, with orders for those below the player.</summary>
public sealed class UIFightTeamMember : Component
{
    private const float FadeSeconds = 0.2f;

    public ZqGridScript? mGrid;

    private readonly List<TeamMember> mTeamMemberList = [];
    private string _clan = "";
    private bool IsListTween = true;

    public void Open(string clan)
    {
        _clan = clan;
        Own.Clan?.SendMemberListRequest(clan);
    }

    protected override void Created()
    {
        this.Listen(GlobalEventDef.EVENT_UI_REFRESH_FIGHTTEAM_MEMBERLIST, (_, _) => HandleRefreshFightTeamMemberListEvent());
        if (mGrid.IfExists() is { } grid)
        {
            grid.onSetCell += HandleSetCell;
            grid.onCellClick += (row, col, _) => UIPlayerInfoSgl.GetInstance().Open(mTeamMemberList[grid.IndexOf(row, col)].strUUID, true);
        }
    }

    private void HandleRefreshFightTeamMemberListEvent()
    {
        if (Own.Clan is { } clans && clans.mMemberTeamUUID == _clan)
        {
            mTeamMemberList.Clear();
            mTeamMemberList.AddRange(clans.mTeamMember);
            mGrid.IfExists()?.SetCount(mTeamMemberList.Count, bResetMode: false);
            IsListTween = false;
        }
    }

    private void HandleSetCell(ZqBaseCellScript cell)
    {
        var place = cell.Index;
        (cell as UIFightTeamMemberItem)?.SetDisPlay(mTeamMemberList[place], _clan == MyClan.UUID);
        if (IsListTween)
        {
            ClanLook.FadeIn(cell, place, FadeSeconds);
        }
    }
}

public sealed class UIFightTeamMemberItem : ZqBaseCellScript
{
    public PersonScript? mPerson;

    /// <summary>Leads a group.</summary>
    public SceneObject? mCommandObj;
    public Label? mLabelJob;
    public Label? mLabelContribution;
    public Label? mLabelState;
    public SceneObject? mOperationObj;

    private TeamMember mData = new();

    public void SetDisPlay(TeamMember data, bool bIsSelf)
    {
        mData = data;
        mPerson.IfExists()?.Show(data.iHeadID, data.strName, data.iSex, data.iSegment, data.iTeamSegment);
        ClanLook.Show(data, null, null, state: mLabelState, duty: mLabelJob);
        mLabelContribution.IfExists()?.Text = $"{GameTool.Grouped(data.iWeekContribution)}/{GameTool.Grouped(data.iTotalContribution)}";
        mCommandObj.IfExists()?.Active = data.bDirector;

        // Captains may also lead a group themselves.
        mOperationObj.IfExists()?.Active = bIsSelf && (MyClan.Right == TeamMemberRight.en_Right_Captain
            || (MyClan.Right == TeamMemberRight.en_Right_ViceCaptain && ClanRules.Outranks(MyClan.Right, data.iMemberRight)));
    }

    public void OnOrderClick() => FightTeamOrderSgl.GetInstance().Open(mData, Object);
}
