using Pimm.Core.Events;
using Pimm.Engine.Ui;
using Pimm.Game.Languages;
using Pimm.Game.Player;
using Pimm.Game.Screens.Shared;
using Pimm.Game.Ui;
using Pimm.Shared.Protocol;

namespace Pimm.Game.Screens.Teams;

/// <summary>The groups of the player's clan, each led by a director who invites members and sends them away.</summary>
public sealed class UIFightTeamGroup : Component
{
    public ZqGridScript? mGrid;
    public SceneObject? mNoTeamTips;

    private readonly List<TeamGroup> mTeamGroupList = [];

    protected override void Created()
    {
        this.Listen(GlobalEventDef.EVENT_UI_REFRESH_FIGHTTEAM_GROUPLIST, (_, _) => HandleRefreshFightTeamGroupListEvent());
        this.Listen(GlobalEventDef.EVENT_UI_REFRESH_FIGHTTEAM_GROUPCHANGE, (_, args) =>
            HandleChangeFightTeamMemberListEvent(((EventArgs_Team_GroupChange)args!).data));
        if (mGrid.IfExists() is { } grid)
        {
            grid.onSetCell += cell =>
            {
                var place = cell.Index;
                (cell as UIFightTeamGroupItem)?.SetDisPlay(mTeamGroupList.ElementAtOrDefault(place), place);
            };
        }
    }

    private void HandleRefreshFightTeamGroupListEvent()
    {
        mTeamGroupList.Clear();
        mTeamGroupList.AddRange(Own.Clan?.mTeamGroup ?? []);
        SetDisPlay();
    }

    private void HandleChangeFightTeamMemberListEvent(CMD_TEAM_GROUP_CHG_SC change)
    {
        var changed = mTeamGroupList.Find(group => group.strGroupID == change.strGroupID);
        if (changed is null && change.isAdd)
        {
            // Somebody has begun to lead one.
            Own.Clan?.SendGroupListRequest(MyClan.UUID);
        }
        else if (changed is not null && change.groupMember is { } member)
        {
            // Whoever is added twice stands there once.
            changed.stTeamGroupMember.RemoveAll(other => other.strUUID == member.strUUID);
            if (change.isAdd)
            {
                changed.stTeamGroupMember.Add(member);
            }

            // With whoever leads it a group ends, and all leave it.
            mTeamGroupList.RemoveAll(group => group.stTeamGroupMember.Count == 0);
            SetDisPlay();
        }
    }

    private void SetDisPlay()
    {
        var places = Own.Clan?.mPlayerTeamInfo?.iDirectorMaxCount ?? 0;
        mNoTeamTips.IfExists()?.Active = places < 1;
        mGrid.IfExists()?.SetCount(places, bResetMode: false);
    }
}

public sealed class UIFightTeamGroupItem : ZqBaseCellScript
{
    public List<UIFightGroupPlayerItem> fightGroupPlayerItems = [];
    public Label? mLabelName;
    public SceneObject? mTeamStateObj;
    public SceneObject? mTeamNoChampionShipObj;
    public SceneObject? mTeamChampionShipObj;
    public Label? mLabelChampionShip;

    private TeamGroup? mData;
    private int mChampionTime;

    /// <param name="data">Null for a place without a group.</param>
    public void SetDisPlay(TeamGroup? data, int iIndex)
    {
        mData = data;
        mLabelName.IfExists()?.Text = $"{LocManager.GetInstance().GetText(enLanguage.KEY_FIGHTTEAM_GROUP_ITEMDES)}{iIndex + 1}";
        mTeamStateObj.IfExists()?.Active = data is not null;
        var members = data?.stTeamGroupMember.OrderByDescending(member => member.strUUID == data.strDirectorUUID).ToList() ?? [];
        for (var i = 0; i < fightGroupPlayerItems.Count; i++)
        {
            fightGroupPlayerItems[i].SetDisPlay(members.ElementAtOrDefault(i), data);
        }

        Cancel(UpdateChampionTime);
        mTeamChampionShipObj.IfExists()?.Active = data?.bIsChampionship == true;
        mTeamNoChampionShipObj.IfExists()?.Active = data?.bIsChampionship != true;
        if (data is { bIsChampionship: true })
        {
            mChampionTime = data.iChampionshipTime;
            Every(0, 1, UpdateChampionTime, realTime: true);
        }
    }

    /// <summary>Only who leads a group invites into it.</summary>
    public void OnInvitationClick()
    {
        if (mData is { } group && MyClan.IsMe(group.strDirectorUUID))
        {
            UIFightGroupInvitationSgl.GetInstance().Open(group.strGroupID);
        }
    }

    private void UpdateChampionTime()
    {
        if (mChampionTime > 0)
        {
            // Whatever has the page drawn anew, the time goes on from here.
            mData!.iChampionshipTime = mChampionTime--;
            mLabelChampionShip.IfExists()?.Text = LocManager.GetInstance().Format(
                enLanguage.KEY_FIGHTTEAM_GROUP_STATE3, mChampionTime / 60 % 60, $"{mChampionTime % 60:00}");
            return;
        }

        Cancel(UpdateChampionTime);
        mLabelChampionShip.IfExists()?.Text = LocManager.GetInstance().GetText(enLanguage.KEY_FIGHTTEAM_GROUP_STATE1);
        if (mData is { iChampionshipTime: > 0 })
        {
            Own.Clan?.SendGroupListRequest(MyClan.UUID);
        }
    }
}

/// <summary>A place in a group, with somebody in it or not.</summary>
public sealed class UIFightGroupPlayerItem : Component
{
    public SceneObject? mCommondObj;
    public UITextureInfo? mHead;
    public Label? mLabelState;
    public SceneObject? mExitObj;
    public Label? mLabelName;
    public SceneObject? mJoinObj;

    /// <summary>Asks the director to invite somebody.</summary>
    public SceneObject? mNoJoinObj;

    private TeamGroupMember? mData;
    private string mStrGroupUUID = "";

    public void SetDisPlay(TeamGroupMember? member, TeamGroup? group)
    {
        (mData, mStrGroupUUID) = (member, group?.strGroupID ?? "");
        var leads = group is not null && MyClan.IsMe(group.strDirectorUUID);
        mJoinObj.IfExists()?.Active = member is not null;
        mNoJoinObj.IfExists()?.Active = member is null && leads;
        if (member is null || group is null)
        {
            return;
        }

        var isMe = MyClan.IsMe(member.strUUID);
        var isDirector = member.strUUID == group.strDirectorUUID;
        ClanLook.ShowPortrait(mHead, member.iHeadID);
        mLabelName.IfExists()?.Text = member.strName;
        mCommondObj.IfExists()?.Active = isDirector;
        mExitObj.IfExists()?.Active = !isDirector && (leads || isMe);
        mLabelState.IfExists()?.Object.Active = member.iState != ClanRules.MemberIsHere && group.stTeamGroupMember.Exists(other => MyClan.IsMe(other.strUUID));
        mLabelState.IfExists()?.Text = LocManager.GetInstance().GetText(
            member.iState == ClanRules.MemberFights ? enLanguage.KEY_FANSSTATE_INFIGHT : enLanguage.KEY_FANSSTATE_OFFLINE);
    }

    public void OnExitClick()
    {
        if (mData is not { } member)
        {
            return;
        }

        // A redraw may put somebody else here while the question is open.
        var (group, isMe, clan) = (mStrGroupUUID, MyClan.IsMe(member.strUUID), MyClan.UUID);
        Question.Ask(
            LocManager.GetInstance().GetText(isMe ? enLanguage.KEY_FIGHTTEAM_GROUPEXIT_MESSAGE2 : enLanguage.KEY_FIGHTTEAM_GROUPEXIT_MESSAGE1),
            () =>
            {
                if (isMe)
                {
                    Own.Clan?.SendLeaveFightTeamRequest(group, clan);
                }
                else
                {
                    Own.Clan?.SendForceLeaveFightTeamRequest(group, member.strUUID, clan);
                }
            },
            isLoss: true);
    }
}
