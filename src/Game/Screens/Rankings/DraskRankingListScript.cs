using Pimm.Core.Events;
using Pimm.Engine.Ui;
using Pimm.Game.Languages;
using Pimm.Game.Player;
using Pimm.Game.Screens.Heroes;
using Pimm.Game.Screens.Shared;
using Pimm.Game.Ui;
using Pimm.Shared.Protocol;

namespace Pimm.Game.Screens.Rankings;

/// <summary>
/// Players by season points, by cups and by the cups that they have won with one hero, of all time, of this week and of this month, beside
/// the best of the period before. And clans.
/// </summary>
public sealed class DraskRankingListScript : Component
{
    private const float SecondsOfRow = 0.1f;
    private const int FirstPage = 1;

    /// <summary>Places that somebody has gained who wasn't in the ranking before.</summary>
    private const int PlacesOfNewcomer = 50;

    /// <summary>"Last season", "last week", "last month", by period.</summary>
    private static readonly int[] LastPeriods = [93021, 93019, 93020];

    /// <summary>The kinds of rankings, in the order of their tabs.</summary>
    private static readonly RankType[] Kinds =
        [RankType.enRankType_Valiant, RankType.enRankType_CpuCnt, RankType.enRankType_HeroCupCnt, RankType.enRankType_FightTeam];

    public List<Toggle> mSpriteRankTaps = [];
    public List<Toggle> mPeriodTaps = [];

    /// <summary>Players or clans: one of the two is shown.</summary>
    public SceneObject? mPlayerRankObj;
    public SceneObject? mSearchClanObj;

    /// <summary>Whose cups are ranked: the heroes of the line-up, then the player's others.</summary>
    public SceneObject? mHeroObj;
    public List<BattleTankSelectItemScript> mHeroes = [];

    public Template? mPlayerPrefab;
    public Template? mHeroPrefab;

    public ZqGridScript? mTotalGrid;
    public SceneObject? mNoDataObj;
    public Label? mLabelMyCurrentRank;
    public Label? mLabelDscTime;

    /// <summary>The clock with the time that is left; what counts for ever has none.</summary>
    public SceneObject? mTimeObj;

    /// <summary>The best of the period before, and all of them.</summary>
    public Label? mLabelLastTitle;
    public List<Label> mLastLabelNames = [];
    public List<Label> mLastLabelPoints = [];
    public SceneObject? mLastNoData;
    public SceneObject? mLastViewObj;
    public SceneObject? mLastRankObj;
    public ZqGridScript? mLastGrid;
    public Label? mLabelMytLastRank;
    public Motion? mAnimator;

    private RankType mEnType = RankType.enRankType_Valiant;
    private RankStatPeriod mRankStatPeriodType;
    private int mHeroID;
    private List<TankItemInfo> mUseHeroItemInfoList = [];
    private CMD_RANK_SC mData = new();
    private bool IsListTween = true;

    private bool IsBySeason => mEnType == RankType.enRankType_Valiant;

    private bool IsOfHero => mEnType == RankType.enRankType_HeroCupCnt;

    private PlayerRankingMode Mode => IsBySeason ? PlayerRankingMode.GradingRankingMode : PlayerRankingMode.CupRankingMode;

    public void Open()
    {
        mAnimator.IfExists()?.Play("OpenWindow");
        OnPlayerRankValiantClick();
    }

    public void OnPlayerRankValiantClick() => SendRankRequest(RankType.enRankType_Valiant, RankStatPeriod.enRankStatPeriod_forever);

    public void OnPlayerRankClick() => SendRankRequest(RankType.enRankType_CpuCnt, RankStatPeriod.enRankStatPeriod_forever);

    /// <summary>Begins with the strongest hero of the line-up.</summary>
    public void OnHeroRankClick()
    {
        mUseHeroItemInfoList = HeroesToChoose();
        if (mUseHeroItemInfoList is [var strongest, ..])
        {
            mHeroID = strongest.mTankID;
            foreach (var (place, head) in mHeroes.Index())
            {
                head.Object.Active = place < mUseHeroItemInfoList.Count;
                if (head.Object.Active)
                {
                    head.SetDisplay(mUseHeroItemInfoList[place].mTankID, ChooseHero);
                }
            }

            SendRankRequest(RankType.enRankType_HeroCupCnt, RankStatPeriod.enRankStatPeriod_forever);
        }
    }

    public void OnSearchClanClick()
    {
        mEnType = RankType.enRankType_FightTeam;
        ShowKind();
        Own.Clan?.SendQueryFightTeamInfoRequest(FirstPage);
    }

    public void OnTotalRankClick() => SendRankRequest(mEnType, RankStatPeriod.enRankStatPeriod_forever);

    public void OnWeekClick() => SendRankRequest(mEnType, RankStatPeriod.enRankStatPeriod_week);

    public void OnMonthsClick() => SendRankRequest(mEnType, RankStatPeriod.enRankStatPeriod_month);

    /// <summary>Shows all of the period before.</summary>
    public void OnLastRankClick() => mLastRankObj.IfExists()?.Active = true;

    public void OnLastRankClose() => mLastRankObj.IfExists()?.Active = false;

    public void OnCloseClick() => DraskRankingListSgl.PopHidden();

    protected override void Created()
    {
        this.Listen(GlobalEventDef.EVENT_GLOBAL_CMD_RANKUPDATE, (_, _) => HandleRankRefreshEvent());
        this.Listen(GlobalEventDef.EVENT_GLOBAL_CMD_QUERY_ASSETS, (_, _) => AskAgain());
        if (mTotalGrid.Exists())
        {
            mTotalGrid.onSetCell += HandleSetCell;
            mTotalGrid.onCellClick += (row, col, _) => ShowPlayer(mData.szRankList, mTotalGrid.IndexOf(row, col));
        }

        if (mLastGrid.Exists())
        {
            mLastGrid.onSetCell += HandleLastSetCell;
            mLastGrid.onCellClick += (row, col, _) => ShowPlayer(mData.szRankListLast, mLastGrid.IndexOf(row, col));
        }
    }

    private static void ShowPlayer(List<RankPlayerInfo> list, int place)
    {
        if (list.ElementAtOrDefault(place) is { } player)
        {
            DraskActorSgl.GetInstance().Open(player.strUUID);
        }
    }

    private static List<TankItemInfo> HeroesToChoose()
    {
        var others = Own.Heroes?.GetOwnedHeroes() ?? [];
        var lineUp = Own.Heroes?.GetFightArmyInfoList(enSaveCommanderType.enSaveCommanderType_Normal).FindAll(hero => hero.mTankID > 0) ?? [];
        return [.. lineUp.OrderByDescending(TankSystem.ValueOf).Concat(others.OrderByDescending(TankSystem.ValueOf)).DistinctBy(hero => hero.mTankID)];
    }

    private static string? PlaceText(int place) => place == 0
        ? LocManager.GetInstance().GetText(enLanguage.KEY_RANKING_OUTRANK)
        : LocManager.GetInstance().Format(enLanguage.KEY_RANKING_MYRANK, GameTool.Grouped(place));

    private static void Mark(List<Toggle> tabs, int chosen)
    {
        foreach (var (place, tab) in tabs.Index())
        {
            tab.On = place == chosen;
        }
    }

    private void ShowKind()
    {
        var isOfClans = mEnType == RankType.enRankType_FightTeam;
        Mark(mSpriteRankTaps, Kinds.IndexOf(mEnType));
        mPlayerRankObj.IfExists()?.Active = !isOfClans;
        mSearchClanObj.IfExists()?.Active = isOfClans;
        mHeroObj.IfExists()?.Active = IsOfHero;
        mHeroes.ForEach(head => head.SetHighlight(head.TankID == mHeroID));
        OnLastRankClose();
    }

    private void AskAgain()
    {
        if (mEnType == RankType.enRankType_FightTeam)
        {
            OnSearchClanClick();
        }
        else
        {
            SendRankRequest(mEnType, mRankStatPeriodType);
        }
    }

    private void ChooseHero(int hero)
    {
        (mHeroID, IsListTween) = (hero, true);
        SendRankRequest(mEnType, mRankStatPeriodType);
    }

    private void SendRankRequest(RankType enType, RankStatPeriod periodType)
    {
        IsListTween |= (enType, periodType) != (mEnType, mRankStatPeriodType);
        (mEnType, mRankStatPeriodType) = (enType, periodType);
        ShowKind();
        Mark(mPeriodTaps, (int)periodType);
        Own.Profile?.SendRankRequest(enType, IsOfHero ? mHeroID : 0, periodType);
    }

    private void HandleRankRefreshEvent()
    {
        // Other screens ask for rankings of their own.
        if (Own.Profile?.mRankListData is { } reply && reply.iRankType == mEnType && reply.iRankStatPeriod == mRankStatPeriodType
            && (!IsOfHero || reply.iHeroId == mHeroID))
        {
            mData = reply;
            SetDisplay();
        }
    }

    private void SetDisplay()
    {
        mNoDataObj.IfExists()?.Active = mData.szRankList.Count == 0;
        Fill(mTotalGrid, mData.szRankList.Count);
        IsListTween = false;
        mLabelMyCurrentRank.IfExists()?.Text = PlaceText(mData.iSelfRank);
        mLabelDscTime.IfExists()?.Text = GameTool.GetInstance().GetDscTimeByHour(mData.iRankStatPeriodRemainHours);
        mTimeObj.IfExists()?.Active = mRankStatPeriodType != RankStatPeriod.enRankStatPeriod_forever;

        mLabelLastTitle.IfExists()?.Text = LocManager.GetInstance().GetText(LastPeriods[(int)mRankStatPeriodType]);
        mLastNoData.IfExists()?.Active = mData.szRankListLast.Count == 0;
        mLastViewObj.IfExists()?.Active = mData.szRankListLast.Count > 0;
        for (var place = 0; place < mLastLabelNames.Count; place++)
        {
            var entry = mData.szRankListLast.ElementAtOrDefault(place);
            mLastLabelNames[place].Text = entry is null ? "" : $"{entry.iRankPos}. {entry.strName}";
            mLastLabelPoints[place].Text = entry is null ? "" : GameTool.Grouped(entry.iRankData);
        }

        Fill(mLastGrid, mData.szRankListLast.Count);
        mLabelMytLastRank.IfExists()?.Text = PlaceText(mData.iSelfRankLast);
    }

    private void Fill(ZqGridScript? grid, int count)
    {
        if (grid.Exists())
        {
            var cell = IsOfHero ? mHeroPrefab : mPlayerPrefab;
            var isOther = grid.mCell != cell;
            grid.mCell = cell;
            grid.SetCount(count, isOther);
        }
    }

    private void HandleSetCell(ZqBaseCellScript cell)
    {
        var place = cell.Index;
        if (mData.szRankList.ElementAtOrDefault(place) is { } player)
        {
            (cell as DraskPlayerItemScript)?.SetDisPlay(place, player, Mode, IsBySeason ? SetRankPos(player) : null);
            (cell as DraskHeroRankItemScript)?.SetDisPlay(player);
            if (IsListTween)
            {
                cell.FadeIn(place, SecondsOfRow);
            }
        }
    }

    /// <summary>How many places a player has gained since the period before.</summary>
    private int SetRankPos(RankPlayerInfo player) =>
        mData.szRankListLast.Find(entry => entry.strUUID == player.strUUID) is { } before ? before.iRankPos - player.iRankPos : PlacesOfNewcomer;

    private void HandleLastSetCell(ZqBaseCellScript cell)
    {
        var place = cell.Index;
        if (mData.szRankListLast.ElementAtOrDefault(place) is { } player)
        {
            (cell as DraskPlayerItemScript)?.SetDisPlay(place, player, Mode);
            (cell as DraskHeroRankItemScript)?.SetDisPlay(player);
        }
    }
}

[Screen("DraskRankingList", enFuncName.enFuncName_DraskRankList, hidesBottom: true)]
public sealed class DraskRankingListSgl : ScreenSgl<DraskRankingListSgl, DraskRankingListScript>
{
    public void Open() => ShowOnTop()?.Open();

    [Door(enFunctionOpen.KEY_PLACE_RANKINGS)]
    private static void Enter(enFunctionOpen function) => GetInstance().Open();
}
