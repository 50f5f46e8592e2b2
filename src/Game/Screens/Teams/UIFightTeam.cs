using Pimm.Core.Events;
using Pimm.Engine.Ui;
using Pimm.Game.Languages;
using Pimm.Game.Player;
using Pimm.Game.Ui;
using Pimm.Shared.Protocol;

namespace Pimm.Game.Screens.Teams;

/// <summary>All clans, page by page, and a form to found one.</summary>
public sealed class UIFightTeam : Component
{
    private const int NotFound = 648;
    private const float FadeSeconds = 0.2f;

    public ZqGridScript? mGrid;
    public SceneObject? mListObj;
    public SceneObject? mCreatObj;
    public UITabList? mTabList;
    public Label? mPageShow;
    public SceneObject? mPageObj;
    public SceneObject? mLabelNoTeamDes;
    public InputField? mSearchFightTeamName;
    public InputField? mFightTeamName;
    public InputField? mFightTeamDeclaration;
    public UITextureInfo? mFightTeamFlag;
    public Label? mLabelCreatMoney;

    private CMD_GET_TEAMLIST_SC mTeamInfo = new();
    private List<TeamListInfo> _shown = [];
    private int iCurrentPage = 1;
    private int mFightTeamFlagID = 1;
    private bool IsListTween = true;

    public void Open()
    {
        if (mTabList.Exists())
        {
            mTabList.SetTabList([(int)enLanguage.KEY_FIGHTTEAM_TAP_LISTDES, (int)enLanguage.KEY_FIGHTTEAM_TAP_CREATEFIGHTTEAMDES]);
            mTabList.onTabDelegate = HandleTabEvent;
            mTabList.SetDisplay(0, null);
        }

        HandleTabEvent(0);
    }

    public void OnPageLeft() => Ask(iCurrentPage - 1);

    public void OnPageRight() => Ask(iCurrentPage + 1);

    public void OnFightTeamSearchClick()
    {
        if (ClanForm.TakeSearch(mSearchFightTeamName) is { } name)
        {
            Own.Clan?.SendFightTeamSearchRequest(name);
        }
    }

    public void OnChangeTeamFlagClick() => UIFightTeamFlagSgl.GetInstance().Open(mFightTeamFlagID, HandleFightTeamFlagEvent);

    public void OnCreatFightTeamClick() =>
        ClanForm.Send(mFightTeamName, mFightTeamDeclaration, mFightTeamFlagID, em_team_type.em_team_type_open, 0);

    public void OnCloseEvent() => UIFightTeamSgl.PopHidden();

    protected override void Created()
    {
        this.Listen(GlobalEventDef.EVENT_UI_REFRESH_FIGHTTEAMLIST, (_, args) => SetDisPlay(((EventArgs_FightTeamListInfo)args!).data));
        this.Listen(GlobalEventDef.EVENT_UI_SEND_REFRESH_FIGHTTEAMLIST, (_, _) => Ask(iCurrentPage));
        this.Listen(GlobalEventDef.EVENT_UI_SEARCH_FIGHTTEAM, (_, args) => HandleSearchFightTeamEvent(((EventArgs_FightTeamSearch)args!).data));
        this.Listen(GlobalEventDef.EVENT_UI_CREATE_FIGHTTEAM, (_, _) => HandleCreateFightTeamEvent());
        this.Listen(GlobalEventDef.EVENT_GLOBAL_CMD_QUERY_ASSETS, (_, _) => Ask(iCurrentPage));
        if (mGrid.IfExists() is { } grid)
        {
            grid.onSetCell += HandleSetCell;
            grid.onCellClick += (row, col, _) => UIFightTeamDetailSgl.GetInstance().Open(
                _shown[grid.IndexOf(row, col)].strTeamUUID, bRedPoint: false, enTypeFightTeamDetail.enTypeFightTeamDetail_Info);
        }
    }

    private static void HandleCreateFightTeamEvent()
    {
        UIRootCacheManager.DoPopUntil(enFuncName.enFuncName_FightTeam);
        UIFightTeamDetailSgl.GetInstance().Open(MyClan.UUID, bRedPoint: false, enTypeFightTeamDetail.enTypeFightTeamDetail_Info);
    }

    private void Ask(int page) => Own.Clan?.SendQueryFightTeamInfoRequest(Math.Clamp(page, 1, Math.Max(mTeamInfo.iTotalPageNum, 1)));

    private void HandleTabEvent(int index)
    {
        IsListTween = true;
        mListObj.IfExists()?.Active = index == 0;
        mCreatObj.IfExists()?.Active = index == 1;
        (index == 0 ? mSearchFightTeamName : mFightTeamName).IfExists()?.Focus(goesOn: index == 1);
        if (index == 0)
        {
            Ask(1);
        }
        else
        {
            ClanForm.ShowPrice(mLabelCreatMoney);
        }
    }

    private void SetDisPlay(CMD_GET_TEAMLIST_SC page)
    {
        (mTeamInfo, iCurrentPage) = (page, page.iPageIndex);
        mPageShow.IfExists()?.Text = $"{page.iPageIndex}/{page.iTotalPageNum}";
        Show(page.szTeamList, hasPages: page.iTotalPageNum > 1);
    }

    private void HandleSearchFightTeamEvent(List<TeamListInfo> found)
    {
        if (found.Count > 0)
        {
            Show(found, hasPages: false);
        }
        else
        {
            Feedback.Warn(NotFound);
        }
    }

    private void Show(List<TeamListInfo> teams, bool hasPages)
    {
        _shown = teams;
        mGrid.IfExists()?.SetCount(teams.Count, bResetMode: false);
        IsListTween &= teams.Count == 0;
        mLabelNoTeamDes.IfExists()?.Active = teams.Count == 0;
        mPageObj.IfExists()?.Active = hasPages;
    }

    private void HandleSetCell(ZqBaseCellScript cell)
    {
        var place = cell.Index;
        (cell as UIFightTeamItem)?.SetDisPlay(_shown[place]);
        if (IsListTween)
        {
            ClanLook.FadeIn(cell, place, FadeSeconds);
        }
    }

    private void HandleFightTeamFlagEvent(int iFlagID)
    {
        mFightTeamFlagID = iFlagID;
        ClanLook.ShowFlag(mFightTeamFlag, iFlagID);
    }
}

public sealed class UIFightTeamItem : ZqBaseCellScript
{
    public UITextureInfo? mFlag;
    public Label? mLabelTeamName;
    public Label? mLabelCapNum;
    public Label? mLabelCapMemberCount;

    /// <summary>The player has asked this clan.</summary>
    public SceneObject? mApplyObj;

    public void SetDisPlay(TeamListInfo teamItem)
    {
        ClanLook.Show(teamItem, mFlag, mLabelTeamName, mLabelCapNum, mLabelCapMemberCount);
        mApplyObj.IfExists()?.Active = teamItem.iApplyTime > 0;
    }
}

[Screen("FightTeam", enFuncName.enFuncName_FightTeam, hidesBottom: true)]
public sealed class UIFightTeamSgl : ScreenSgl<UIFightTeamSgl, UIFightTeam>
{
    public void Open() => Show()?.Open();
}
