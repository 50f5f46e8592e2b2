using Pimm.Core.Events;
using Pimm.Engine.Ui;
using Pimm.Game.Player;
using Pimm.Game.Ui;
using Pimm.Shared.Protocol;

namespace Pimm.Game.Screens.Teams;

/// <summary>Clans to look at: those that the server recommends, a page of the list, or those of a name.</summary>
public sealed class DraskFightTeamSearchScript : Component
{
    private const int NotFound = 648;
    private const float FadeSeconds = 0.1f;

    public InputField? mInputSearch;
    public ZqGridScript? mGrid;

    private readonly List<TeamListInfo> mTeamInfo = [];
    private bool IsListTween = true;

    public void SendFightTeamSearchRequest() => Own.Clan?.SendFightTeamSearchRequest("");

    public void OnFightTeamSearchClick()
    {
        if (ClanForm.TakeSearch(mInputSearch) is { } name)
        {
            Own.Clan?.SendFightTeamSearchRequest(name);
        }
    }

    protected override void SwitchedOn() => mInputSearch.IfExists()?.Focus();

    protected override void Created()
    {
        this.Listen(GlobalEventDef.EVENT_UI_REFRESH_FIGHTTEAMLIST, (_, args) => Show(((EventArgs_FightTeamListInfo)args!).data.szTeamList));
        this.Listen(GlobalEventDef.EVENT_UI_SEARCH_FIGHTTEAM, (_, args) => HandleSearchFightTeamEvent(((EventArgs_FightTeamSearch)args!).data));
        if (mGrid.IfExists() is { } grid)
        {
            grid.onSetCell += HandleSetCell;
            grid.onCellClick += (row, col, _) => DraskFightTeamInfoSgl.GetInstance().Open(mTeamInfo[grid.IndexOf(row, col)].strTeamUUID);
        }
    }

    private void HandleSearchFightTeamEvent(List<TeamListInfo> found)
    {
        if (found.Count > 0)
        {
            Show(found);
        }
        else if (Object.IsShown)
        {
            Feedback.Warn(NotFound);
        }
    }

    private void Show(List<TeamListInfo> teams)
    {
        mTeamInfo.Clear();
        mTeamInfo.AddRange(teams);
        mGrid.IfExists()?.SetCount(teams.Count, bResetMode: false);
        IsListTween &= teams.Count == 0;
    }

    private void HandleSetCell(ZqBaseCellScript cell)
    {
        var place = cell.Index;
        (cell as DraskFightTeamItemScript)?.SetDisPlay(mTeamInfo[place]);
        if (IsListTween)
        {
            ClanLook.FadeIn(cell, place, FadeSeconds);
        }
    }
}

public sealed class DraskFightTeamItemScript : ZqBaseCellScript
{
    public UITextureInfo? mTextureFlag;
    public Label? mLabelName;
    public Label? mLabelMemberNum;
    public Label? mLabelCup;

    public void SetDisPlay(TeamListInfo teamItem) => ClanLook.Show(teamItem, mTextureFlag, mLabelName, mLabelCup, mLabelMemberNum);
}
