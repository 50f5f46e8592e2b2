using Pimm.Core.Events;
using Pimm.Engine.Ui;
using Pimm.Game.Config;
using Pimm.Game.Languages;
using Pimm.Game.Player;
using Pimm.Game.Screens.Shared;
using Pimm.Game.Ui;

namespace Pimm.Game.Screens.Arena;

/// <summary>What each place of the arena brings every day, and at the end of the season.</summary>
public sealed class ArenaReward : Component
{
    private const int PlaceNumber = 1525;

    public RewardRow? mTopGrid;
    public ZqGridScript? mBottomGrid;
    public List<Toggle> mTabs = [];
    public Label? mLabelTitle;

    /// <summary>Until the next day, and until the end of the season.</summary>
    public SceneObject? mLabelDay;
    public Label? mLabelTime;

    private int mEnType;
    private int mScore;
    private List<Rows.SeasonPointlevelItem> mSeasonList = [];
    private List<Rows.SeasonPointlevelItem> mSeasonDayList = [];

    private bool IsSeason => mEnType == 1;

    private List<Rows.SeasonPointlevelItem> Shown => IsSeason ? mSeasonList : mSeasonDayList;

    public void SetDisPlay(int score)
    {
        Object.Active = true;
        mScore = score;
        (mSeasonList, mSeasonDayList) = (PlayerFactory.GetInstance().GetSeasonPointRewardList(), PlayerFactory.GetInstance().GetDayPointRewardList());

        // The tables begin with the last places.
        mSeasonList.Reverse();
        mSeasonDayList.Reverse();
        SetTabData();
    }

    public void OnTab1Click() => Choose(0);

    public void OnTab2Click() => Choose(1);

    public void OnClose() => Object.Active = false;

    protected override void Created()
    {
        if (mBottomGrid.Exists())
        {
            mBottomGrid.onSetCell += HandleSetBottomCell;
        }

        // With a new day the next season may have begun.
        this.Listen(GlobalEventDef.EVENT_GLOBAL_SEGMENT_EVENT, (_, _) =>
        {
            if (Object.Active && Own.Info is { } profile)
            {
                mScore = profile.mSeasonPoints;
                ShowOwn();
            }
        });
    }

    private static string RewardOf(Rows.SeasonPointlevelItem row, bool isSeason) => isSeason ? row.mSeasonReward : row.mDayReward;

    private void Choose(int tab)
    {
        mEnType = tab;
        SetTabData();
    }

    private void SetTabData()
    {
        foreach (var (place, tab) in mTabs.Index())
        {
            tab.On = place == mEnType;
        }

        ShowOwn();
        mBottomGrid.IfExists()?.SetCount(Shown.Count, bResetMode: false);
        mBottomGrid.IfExists()?.Object.Get<ScrollView>()?.BackToStart();
        mLabelDay.IfExists()?.Active = !IsSeason;
        mLabelTime.IfExists()?.Object.Active = IsSeason;
    }

    private void ShowOwn()
    {
        mLabelTitle.IfExists()?.Text = LocManager.GetInstance().Format(PlaceNumber, GameTool.Grouped(ArenaRank.FindAny(mScore)));
        if (PlayerFactory.GetInstance().GetSeasonPointLevelItemByScore(SeasonRules.PointsAtEnd(GameRes.Tables, mScore, GameTool.DayOfSeason)) is { } own)
        {
            mTopGrid.IfExists()?.SetDisPlay(RewardOf(own, IsSeason));
        }

        mLabelTime.IfExists()?.Text = GameTool.GetInstance().GetDscTimeLeft(Own.Info?.mSeasonFinishLeftTime ?? 0);
    }

    private void HandleSetBottomCell(ZqBaseCellScript cell)
    {
        if (cell is ArenaRewardItem item && Shown.ElementAtOrDefault(cell.Index) is { } row)
        {
            item.SetDisPlay(row.mSeasonRankNum, RewardOf(row, IsSeason));
        }
    }
}
