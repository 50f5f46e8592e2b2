using Pimm.Core.Events;
using Pimm.Engine.Ui;
using Pimm.Game.Guide;
using Pimm.Game.Languages;
using Pimm.Game.Player;
using Pimm.Game.Screens.Social;
using Pimm.Game.Ui;
using Pimm.Shared.Protocol;

namespace Pimm.Game.Screens.Teams;

public enum Pimm_JoinFightTeam
{
    /// <summary>The captain changes the clan.</summary>
    Pimm_JoinFightTeam_ModifyFightTeam,
    Pimm_JoinFightTeam_SearchFightTeam,
    Pimm_JoinFightTeam_CreateFightTeam,
}

/// <summary>For players without a clan: finds one, or founds one. Captains change theirs with the same form.</summary>
public sealed class Pimm_JoinFightTeamScript : Component
{
    private const int Found = 646, Save = 1527, NoClans = 647, NotFound = 648;

    public UITabList? mTabList;
    public SceneObject? mSearchObj;
    public SceneObject? mCreateObj;
    public Label? mLabelModify;
    public ZqGridScript? mGrid;
    public InputField? mInputFightTeamSearch;
    public InputField? mInputFightTeamName;
    public InputField? mInputFightTeamDeclaration;
    public UITextureInfo? mTextureTeamFlagInfo;
    public Label? mLabelApplyDes;
    public DraskFightTeamIconScript? mTeamIcon;
    public Label? mLabelDeclarationNum;
    public Label? mLabelCostNum;
    public Label? mLabelFightTeamBtn;
    public Label? mNoFightTeamObj;
    public SceneObject? mCostObj;

    private readonly List<TeamListInfo> mTeamListInfo = [];
    private Pimm_JoinFightTeam mType;
    private int mFightTeamFlagID = 1;
    private em_team_type _applyType;
    private int _cups;

    private bool IsModify => mType == Pimm_JoinFightTeam.Pimm_JoinFightTeam_ModifyFightTeam;

    public void Open(Pimm_JoinFightTeam type)
    {
        GuideManager.GuideStepFinish(enGuide.GuideFightTeam, 2);
        mType = type;
        mTabList.IfExists()?.Object.Active = !IsModify;
        mLabelModify.IfExists()?.Object.Active = IsModify;
        mLabelFightTeamBtn.IfExists()?.Text = LocManager.GetInstance().GetText(IsModify ? Save : Found);
        mCostObj.IfExists()?.Active = !IsModify;
        if (!IsModify)
        {
            mTabList.IfExists()?.SetTabList([(int)enLanguage.KEY_FIGHTTEAM_TAP_LISTDES, Found]);
            mTabList.IfExists()?.SetDisplay(0, HandelSelectTabCallBack);
        }
        else if (Own.Clan?.mPlayerTeamInfo is { } team)
        {
            ShowForm();
            mInputFightTeamName.IfExists()?.Value = team.strTeamName;
            mInputFightTeamDeclaration.IfExists()?.Value = team.strTeamNotice;
            (_applyType, _cups) = (team.iTeamType, team.iTeamCupNumMin);
            ChooseFlag(team.iTeamFlagID);
        }

        ShowType();
        OnDeclarationNumChange();
    }

    public void OnCreateClick() => ClanForm.Send(mInputFightTeamName, mInputFightTeamDeclaration, mFightTeamFlagID, _applyType, _cups);

    public void OnSearchClick() => Own.Clan?.SendFightTeamSearchRequest(mInputFightTeamSearch.IfExists()?.Value?.Trim() ?? "");

    public void OnOpenFightTeamFlagClick() => mTeamIcon.IfExists()?.SetDisplay();

    public void OnApplyChange()
    {
        _applyType = _applyType == em_team_type.em_team_type_aprove ? em_team_type.em_team_type_open : em_team_type.em_team_type_aprove;
        ShowType();
    }

    public void OnDeclarationNumChange() =>
        mLabelDeclarationNum.IfExists()?.Text = $"{TextWidth.Of(mInputFightTeamDeclaration.IfExists()?.Value ?? "")}/{ClanRules.WidestNotice}";

    public void OnCloseClick() => Pimm_JoinFightTeamSgl.PopHidden();

    /// <summary>Whoever looks for people may mean those whom he knows.</summary>
    public void OnFriendsClick()
    {
        Pimm_JoinFightTeamSgl.PopHidden();
        DraskSocial2Sgl.GetInstance().Open();
    }

    protected override void Created()
    {
        this.Listen(GlobalEventDef.EVENT_FIGHTTEAMICON_ITEM_SELECT, (_, args) => ChooseFlag(((EventArgs_FightTeamFlagSelectEvent)args!).iFlagID));
        this.Listen(GlobalEventDef.EVENT_UI_SEARCH_FIGHTTEAM, (_, args) => HandleFightTeamListCallBack(((EventArgs_FightTeamSearch)args!).data));
        this.Listen(GlobalEventDef.EVENT_UI_CREATE_FIGHTTEAM, (_, args) => HandleCreateFightTeamCallBack((EventArgs_CreatTeam)args!));
        this.Listen(GlobalEventDef.EVENT_UI_SEND_REFRESH_FIGHTTEAMLIST, (_, _) => OnSearchClick());
        this.Listen(GlobalEventDef.EVENT_GLOBAL_CMD_QUERY_ASSETS, (_, _) => OnSearchClick());
        if (mGrid.IfExists() is { } grid)
        {
            grid.onSetCell += cell => (cell as Pimm_JoinFightTeamItemScript)?.SetDisPlay(mTeamListInfo[cell.Index]);
            grid.onCellClick += (row, col, _) => HandleCellClick(mTeamListInfo[grid.IndexOf(row, col)]);
        }
    }

    private static void HandleCellClick(TeamListInfo team) => Pimm_FightTeamSampleInfoSgl.GetInstance().Open(team.strTeamUUID, team.iApplyTime == 0);

    private void HandelSelectTabCallBack(int index, UITabListItem item, bool bSelected, int iSelectIndex)
    {
        item.mSprite.IfExists()?.Image = bSelected ? "window_top_tab_on" : "window_top_tab";
        if (!bSelected)
        {
            return;
        }

        mType = (Pimm_JoinFightTeam)(index + 1);
        if (mType == Pimm_JoinFightTeam.Pimm_JoinFightTeam_CreateFightTeam)
        {
            ShowForm();
        }
        else
        {
            mSearchObj.IfExists()?.Active = true;
            mCreateObj.IfExists()?.Active = false;
            mInputFightTeamSearch.IfExists()?.Focus();
            Own.Clan?.SendFightTeamSearchRequest("");
        }
    }

    private void ShowForm()
    {
        mSearchObj.IfExists()?.Active = false;
        mCreateObj.IfExists()?.Active = true;
        mInputFightTeamName.IfExists()?.Focus(goesOn: true);
        ClanForm.ShowPrice(mLabelCostNum);
    }

    private void ShowType() => mLabelApplyDes.IfExists()?.Text = ClanLook.TextOf(_applyType);

    private void ChooseFlag(int flag)
    {
        mFightTeamFlagID = flag;
        ClanLook.ShowFlag(mTextureTeamFlagInfo, flag);
    }

    private void HandleFightTeamListCallBack(List<TeamListInfo> teams)
    {
        if (mNoFightTeamObj.Exists())
        {
            mNoFightTeamObj.Object.Active = teams.Count == 0;
            mNoFightTeamObj.Text = LocManager.GetInstance().GetText(string.IsNullOrWhiteSpace(mInputFightTeamSearch.IfExists()?.Value) ? NoClans : NotFound);
        }

        mTeamListInfo.Clear();
        mTeamListInfo.AddRange(teams);
        mGrid.IfExists()?.SetCount(teams.Count, bResetMode: false);
    }

    private void HandleCreateFightTeamCallBack(EventArgs_CreatTeam news)
    {
        // What was opened from here goes with it.
        UIRootCacheManager.DoPopUntil(enFuncName.enFuncName_Pimm_JoinFightTeam);
        if (news.bIsCreatTeam)
        {
            Pimm_FightTeamDetailSgl.GetInstance().Open(Pimm_FightTeamDetailType.Pimm_FightTeamDetailType_Info);
        }
    }
}

/// <summary>A clan that can be joined.</summary>
public sealed class Pimm_JoinFightTeamItemScript : ZqBaseCellScript
{
    public UITextureInfo? mTextureFightTeamIcon;
    public Label? mLabelName;
    public Label? mLabelMemberNum;
    public Label? mLabelLv;
    public Label? mLabelFightCapNum;

    /// <summary>Who may join.</summary>
    public Label? mLabelType;

    public SceneObject? mApplyBtnObj;
    public SceneObject? mApplyDesObj;

    private string mUUID = "";

    public void SetDisPlay(TeamListInfo team)
    {
        mUUID = team.strTeamUUID;
        ClanLook.Show(team, mTextureFightTeamIcon, mLabelName, mLabelFightCapNum, mLabelMemberNum);
        mLabelType.IfExists()?.Text = ClanLook.TextOf(team.iTeamType);
        if (FightTeamFactory.GetInstance().GetTeamGroupItemByMaxMember(team.iTeamMaxMemberCount) is { } level)
        {
            mLabelLv.IfExists()?.Text = GameTool.ShortLevel(level.mFightTeamLevel);
        }

        mApplyBtnObj.IfExists()?.Active = team is { iApplyTime: 0, iTeamType: not em_team_type.em_team_type_close };
        mApplyDesObj.IfExists()?.Active = team.iApplyTime != 0;
    }

    public void OnApplyJoinClick() => Own.Clan?.SendApplyJoinFightTeamRequest(mUUID);
}

[Screen("JoinFightTeam", enFuncName.enFuncName_Pimm_JoinFightTeam)]
public sealed class Pimm_JoinFightTeamSgl : ScreenSgl<Pimm_JoinFightTeamSgl, Pimm_JoinFightTeamScript>
{
    public void Open(Pimm_JoinFightTeam type) => Show()?.Open(type);
}
