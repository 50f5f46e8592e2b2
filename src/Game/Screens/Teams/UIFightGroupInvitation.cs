using Pimm.Core.Events;
using Pimm.Engine.Ui;
using Pimm.Game.Languages;
using Pimm.Game.Player;
using Pimm.Game.Screens.Shared;
using Pimm.Game.Ui;
using Pimm.Shared.Protocol;

namespace Pimm.Game.Screens.Teams;

/// <summary>Members of the clan whom a director may invite into the group.</summary>
public sealed class UIFightGroupInvitation : Component
{
    public ZqGridScript? mGrid;
    public SceneObject? mGroupNoItemObj;

    private readonly List<TeamMember> mTeamMemberList = [];

    /// <summary>Who was asked here and hasn't come yet.</summary>
    private readonly HashSet<string> _invited = [];
    private string mStrGroupUUID = "";

    public void Open(string strGroupUUID)
    {
        mStrGroupUUID = strGroupUUID;
        Own.Clan?.SendCanInvitationListRequest(MyClan.UUID, strGroupUUID);
    }

    public void OnCloseClick() => UIFightGroupInvitationSgl.PopHidden();

    protected override void Created()
    {
        this.Listen(GlobalEventDef.EVENT_GLOBAL_CMD_QUERY_ASSETS, (_, _) => Open(mStrGroupUUID));

        // Whoever has joined a group can't be asked any more.
        this.Listen(GlobalEventDef.EVENT_UI_REFRESH_FIGHTTEAM_GROUPCHANGE, (_, _) => Open(mStrGroupUUID));
        this.Listen(GlobalEventDef.EVENT_UI_REFRESH_FIGHTTEAM_INVITATIONLIST, (_, args) =>
            HandleRefreshFightTeamMemberListEvent(((EventArgs_Team_InvitationList)args!).data));
        if (mGrid.IfExists() is { } grid)
        {
            grid.onSetCell += cell =>
                (cell as UIFightGroupInvitationItem)?.SetDisPlay(mTeamMemberList[cell.Index], mStrGroupUUID, _invited);
        }
    }

    private void HandleRefreshFightTeamMemberListEvent(CMD_TEAM_GET_INVITELIST_SC reply)
    {
        mTeamMemberList.Clear();
        mTeamMemberList.AddRange(reply.szMemberList);
        _invited.IntersectWith(mTeamMemberList.Select(static member => member.strUUID));
        mGroupNoItemObj.IfExists()?.Active = mTeamMemberList.Count == 0;
        mGrid.IfExists()?.SetCount(mTeamMemberList.Count, bResetMode: false);
    }
}

public sealed class UIFightGroupInvitationItem : ZqBaseCellScript
{
    public PersonScript? mPerson;
    public Label? mLabelState;
    public Button? mInviteBtn;
    public Label? mLabelBtn;

    private TeamMember mData = new();
    private string mStrGroupUUID = "";
    private HashSet<string> _invited = [];

    /// <param name="invited">Who was asked already; the list keeps it, as it may show its cells anew.</param>
    public void SetDisPlay(TeamMember data, string strGroupUUID, HashSet<string> invited)
    {
        (mData, mStrGroupUUID, _invited) = (data, strGroupUUID, invited);
        mPerson.IfExists()?.Show(data.iHeadID, data.strName, data.iSex, data.iSegment, data.iTeamSegment);
        mLabelState.IfExists()?.Text = ClanLook.StateOf(data);
        ShowButton();
    }

    public void OnSendInvitationClick()
    {
        Own.Clan?.SendInvitationRequest(mData.strUUID, MyClan.UUID, mStrGroupUUID);
        _invited.Add(mData.strUUID);
        ShowButton();
    }

    private void ShowButton()
    {
        var isInvited = _invited.Contains(mData.strUUID);
        mInviteBtn.IfExists()?.Usable = !isInvited;
        mLabelBtn.IfExists()?.Text = LocManager.GetInstance().GetText(
            isInvited ? enLanguage.KEY_FIGHTTEAM_HASSENDIVITATIONDES : enLanguage.KEY_FIGHTTEAM_SENDIVITATIONDES);
    }
}

[Screen("GroupInvitationList", enFuncName.enFuncName_FightTeamInvitationList, hidesBottom: true)]
public sealed class UIFightGroupInvitationSgl : ScreenSgl<UIFightGroupInvitationSgl, UIFightGroupInvitation>
{
    public void Open(string strGroupUUID) => Show()?.Open(strGroupUUID);
}
