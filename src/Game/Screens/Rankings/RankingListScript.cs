using Pimm.Core.Events;
using Pimm.Engine.Ui;
using Pimm.Game.Audio;
using Pimm.Game.Languages;
using Pimm.Game.Player;
using Pimm.Game.Screens.Shared;
using Pimm.Game.Screens.Social;
using Pimm.Game.Ui;
using Pimm.Shared.Protocol;

namespace Pimm.Game.Screens.Rankings;

/// <summary>Each number is also that of the ranking which the server sends.</summary>
public enum enRankingTab
{
    enRankingTab_Sentiment,
    enRankingTab_Segment,
    enRankingTab_TeamSegment,
    enRankingTab_FightTeam,
}

/// <summary>
/// Players by followers, by tier and by the tier of their team, and clans by cups.
/// The arena has <see cref="PimmRankScript"/>, seasons have <see cref="DraskRankingListScript"/>.
/// </summary>
public sealed class RankingListScript : Component
{
    private const int Cups = 90413, Members = 93023, Clans = 1648;
    private const int Followers = 588, Solo = 589, Team = 590;
    private const float SecondsOfRow = 0.2f, BeforeFirst = 0.1f;

    /// <summary>By tab: its title, and the heads of the columns.</summary>
    private static readonly (int Title, int Name, int Item, int Rank)[] Tabs =
    [
        (Followers, (int)enLanguage.KEY_RANKING_PLAYERDES, Cups, (int)enLanguage.KEY_RANK_FANSNUM),
        (Solo, (int)enLanguage.KEY_RANKING_PLAYERDES, Cups, (int)enLanguage.KEY_RANK_SEGMENTDES),
        (Team, (int)enLanguage.KEY_RANKING_PLAYERDES, Cups, (int)enLanguage.KEY_RANK_TEAMSEGMENTDES),
        (Clans, (int)enLanguage.KEY_RANKING_FIGHTTEAMDES3, Members, Cups),
    ];

    public ZqGridScript? mGrid;
    public UITabList? mTabList;
    public Label? mLabelNameDes;
    public Label? mLabelTitleItemDes;
    public Label? mLabelTitleRankDes;
    public Label? mLabelMyRankDes;
    public SceneObject? mLabelNoInfo;

    /// <summary>The rules of the tiers that the tab is about.</summary>
    public SceneObject? mInfoBtnObj;

    private readonly List<RankPlayerInfo> mPlayerInfoList = [];
    private enRankingTab enType;
    private bool IsListTween = true;

    public void Open()
    {
        if (mTabList.Exists())
        {
            mTabList.SetTabList(Tabs.Select(tab => tab.Title));
            mTabList.SetDisplay((int)enType, null);
            mTabList.onTabDelegate = HandleTabEvent;
        }

        SetRankingList();
        SendRankRequest();
    }

    /// <summary>Explains the tiers.</summary>
    public void OnInfoClick()
    {
        if (enType == enRankingTab.enRankingTab_Segment)
        {
            UISegmentSgl.GetInstance().Open();
        }
        else
        {
            UITeamSegmentSgl.GetInstance().Open();
        }
    }

    public void OnCloseClick() => RankingListSgl.PopHidden();

    protected override void Created()
    {
        this.Listen(GlobalEventDef.EVENT_GLOBAL_CMD_RANKUPDATE, (_, _) => HandleRankRefreshEvent());
        this.Listen(GlobalEventDef.EVENT_GLOBAL_CMD_FOCUSREFRESH, (_, _) => SendRankRequest());
        this.Listen(GlobalEventDef.EVENT_GLOBAL_CMD_QUERY_ASSETS, (_, _) => SendRankRequest());
        if (mGrid.Exists())
        {
            mGrid.onSetCell += HandleSetCell;
            mGrid.onCellClick += HandleCellClick;
        }
    }

    private void HandleTabEvent(int index)
    {
        enType = (enRankingTab)index;
        IsListTween = true;
        SetRankingList();
        SendRankRequest();
    }

    private void SendRankRequest() => Own.Profile?.SendRankRequest((RankType)enType, 0, RankStatPeriod.enRankStatPeriod_forever);

    private void SetRankingList()
    {
        var (_, name, item, rank) = Tabs[(int)enType];
        var texts = LocManager.GetInstance();
        mLabelNameDes.IfExists()?.Text = texts.GetText(name);
        mLabelTitleItemDes.IfExists()?.Text = texts.GetText(item);
        mLabelTitleRankDes.IfExists()?.Text = texts.GetText(rank);
        mInfoBtnObj.IfExists()?.Active = enType is enRankingTab.enRankingTab_Segment or enRankingTab.enRankingTab_TeamSegment;
    }

    private void HandleRankRefreshEvent()
    {
        // Until its own ranking has come, a tab shows that of the one before.
        if (Own.Profile?.mRankListData is { } reply && reply.iRankType == (RankType)enType)
        {
            SetDisplay(reply);
        }
    }

    private void SetDisplay(CMD_RANK_SC reply)
    {
        mPlayerInfoList.Clear();
        mPlayerInfoList.AddRange(reply.szRankList);
        mGrid.IfExists()?.Object.Get<ScrollView>()?.BackToStart();
        mGrid.IfExists()?.SetCount(mPlayerInfoList.Count, bResetMode: false);
        IsListTween &= mPlayerInfoList.Count == 0;
        mLabelNoInfo.IfExists()?.Active = mPlayerInfoList.Count == 0;
        mLabelMyRankDes.IfExists()?.Text = enType == enRankingTab.enRankingTab_FightTeam ? PlaceOfClan() : PlaceOfPlayer(reply.iSelfRank);
    }

    private static string? PlaceOfPlayer(int place) => place < 1
        ? LocManager.GetInstance().GetText(enLanguage.KEY_RANKING_OUTRANK)
        : LocManager.GetInstance().Format(enLanguage.KEY_RANKING_MYRANK, GameTool.Grouped(place));

    private string? PlaceOfClan()
    {
        var texts = LocManager.GetInstance();
        if (Own.Info?.mFightTeamUUID is not { Length: > 0 } clan)
        {
            return texts.GetText(enLanguage.KEY_RANK_NOMYTEAM);
        }

        var place = mPlayerInfoList.FindIndex(entry => entry.sFightTeamUUID == clan);
        return place < 0 ? texts.GetText(enLanguage.KEY_RANK_NOMYTEAMRANK) : texts.Format(enLanguage.KEY_RANK_MYTEAMRANK, place + 1);
    }

    private void HandleSetCell(ZqBaseCellScript cell)
    {
        var index = cell.Index;
        if (cell is RankingListItemScript item && mPlayerInfoList.ElementAtOrDefault(index) is { } entry)
        {
            item.SetDisPlay(enType, index, entry);
            if (IsListTween)
            {
                cell.FadeIn(index, SecondsOfRow, BeforeFirst);
            }
        }
    }

    private void HandleCellClick(int row, int col, SceneObject obj)
    {
        ZqAudioSgl.GetInstance().PlayUISoundEffect(enSound.KEY_UI_CLICK);
        if (mPlayerInfoList.ElementAtOrDefault(mGrid!.IndexOf(row, col)) is not { } entry)
        {
            return;
        }

        if (enType == enRankingTab.enRankingTab_FightTeam)
        {
            RichLink.Show("clan", entry.sFightTeamUUID);
        }
        else
        {
            UIPlayerInfoSgl.GetInstance().Open(entry.strUUID, false);
        }
    }
}

[Screen("UI/RankingList", enFuncName.enFuncName_RankingList, hidesBottom: true)]
public sealed class RankingListSgl : ScreenSgl<RankingListSgl, RankingListScript>
{
    public void Open() => Show()?.Open();
}
