using Pimm.Engine.Ui;
using Pimm.Game.Config;
using Pimm.Game.Languages;
using Pimm.Game.Player;
using Pimm.Game.Screens.Shared;
using Pimm.Game.Ui;
using Pimm.Shared.Protocol;

namespace Pimm.Game.Screens.Tasks;

/// <summary>A task or an achievement: what there is to do, how far it has come, and what it brings.</summary>
public sealed partial class UIDayTaskItemScript : ZqBaseCellScript
{
    private const int NeedsToken = 557, DontSwap = 514;
    private const int BesideWay = 130, InPlaceOfButton = 38;
    private const int SwapTitle = 803, PaidSwap = 804, FreeSwap = 805, Swap = 806;

    public Label? mLabelName;
    public Label? mLabelDes;
    public ProgressBar? mPropressSlider;
    public Label? mLabelPropress;
    public SceneObject? mGetBtn;
    public SceneObject? mJumpBtn;

    /// <summary>Asks for another task.</summary>
    public SceneObject? mSwapBtn;

    /// <summary>Keeps the reward for players with a season token. What the others do counts as well, if they get one today.</summary>
    public Widget? mLockPTObj;
    public SceneObject? mCompleteObj;
    public Sprite? mBg;

    /// <summary>The awards, and where coins burst out.</summary>
    public RewardRow? mGrid;

    private DayTaskData? mData;
    private AchievementItem? mData2;
    private List<AwardUnit> _awards = [];
    private int _function;
    private float _restingAlpha = 1;

    protected override float RestingAlpha => _restingAlpha;

    public int GetDayTaskID() => mData?.iTaskID ?? -1;

    public AchievementItem? GetAchievementItem() => mData2;

    public void SetDisPlay(DayTaskData data)
    {
        (mData, mData2) = (data, null);
        if (DailyTaskFactory.GetInstance().GetDayTaskItem(data.iTaskID) is not { } row)
        {
            return;
        }

        var isLocked = row.mIsPassToken == 1 && Own.Info is { mTokenChestEnable: false };
        Show(
            row.mName, row.mDes, row.mGoal, data.iCurGoal, row.mAward, row.mFunctionJump,
            isReady: data.iGetRewardStatus == GetRewardStatus.en_GetRewardStatus_CanGetReward && !isLocked,
            isTaken: data.iGetRewardStatus == GetRewardStatus.en_GetRewardStatus_AlreadyGetReward);
        if (mLockPTObj.Exists())
        {
            mLockPTObj.Object.Active = isLocked;
            mLockPTObj.Right = mJumpBtn.IfExists()?.Active == true ? BesideWay : InPlaceOfButton;
        }

        mLabelName.IfExists()?.Object.Get<LabelAmbilightScript>()?.SetAmbilight(row.mIsPassToken == 1);
        mSwapBtn.IfExists()?.Active = row.mIsPassToken == 0 && row.mType != KnownNumbers.TaskOfWeek
            && data.iGetRewardStatus == GetRewardStatus.en_GetRewardStatus_NotGetReward;
        mBg.IfExists()?.Image = row.mIsPassToken == 1 ? "row_mine" : "row";
    }

    public void SetDisPlay2(AchievementItem data)
    {
        (mData, mData2) = (null, data);
        if (PlayerFactory.GetInstance().GetAchievementItem(data.iAchievementID) is not { } row)
        {
            return;
        }

        Show(
            row.mAchievementTitleID, row.mAchievementDesID, row.mMaxProgress, data.iCurProgress, row.mReward, row.mFunctionJump,
            isReady: data.iCurProgress >= row.mMaxProgress && !data.bGetReward, isTaken: data.bGetReward);
        mLockPTObj.IfExists()?.Object.Active = false;
        mSwapBtn.IfExists()?.Active = false;
    }

    public void OnReceiveAchievementClick()
    {
        if (mData is { } task)
        {
            Own.Profile?.SendTaskRewardRequest(task.iTaskID);
        }
        else if (mData2 is { } achievement)
        {
            Own.Profile?.SendAchievementRewardRequest(achievement.iAchievementID, isToken: false);
        }
    }

    /// <summary>Goes to where it can be done.</summary>
    public void OnJumpClick() => CoinInfoPanel.JumpToFunction(_function);

    public void OnLockPTClick() => TokenShop.Offer(NeedsToken);

    public void OnRefreshTaskBtnClick()
    {
        if (mData is not { } task)
        {
            return;
        }

        var texts = LocManager.GetInstance();
        if (PlayerNews.Now.mfreeRefrshTask)
        {
            Question.Ask(texts.GetText(FreeSwap), () => Send(task.iTaskID), title: SwapTitle, no: DontSwap, yes: Swap);
            return;
        }

        UIMessageBoxSgl.PayWithDiamonds(
            new MessageBoxData
            {
                mTitle = texts.GetText(SwapTitle),
                mContent = texts.Format(PaidSwap, mLabelName.IfExists()?.Text ?? ""),
                mRightBtnDes = texts.GetText(Swap),
                mCost = PlayerFactory.GetInstance().GetGlobalInt(enGlobal.KEY_TASK_REFRESHCOST),
            },
            () => Send(task.iTaskID));

        static void Send(int task) => Own.Profile?.SendBuyDayTaskRequest(enBuyTask.enBuyTask_Change, task);
    }

    /// <summary>
    /// The player has got the awards: elements go to the island, and what a goal brings is shown. That of a task flies to its counters,
    /// if it has any.
    /// </summary>
    public void PlayAnimation()
    {
        Gains.Bring(_awards);
        if (mData2 is not null || !mGrid.Exists()
            || !Gains.Fly(_awards, mGrid.Object, currency => DraskTaskScript.GetInstanceWithoutCreate()?.CounterOf(currency)))
        {
            Gains.Show(_awards);
        }
    }

    /// <summary>The server may repeat its answer while the row still comes in, which goes on then.</summary>
    private void Rest(float alpha)
    {
        _restingAlpha = alpha;
        if (Object.Get<TweenAlpha>() is { Enabled: true } rise)
        {
            rise.To = alpha;
        }
        else
        {
            mBg.IfExists()?.Alpha = alpha;
        }
    }

    private void Show(int name, int text, int goal, int done, string awards, int function, bool isReady, bool isTaken)
    {
        var texts = LocManager.GetInstance();
        ShowNext(isNext: false);
        _function = function;
        mLabelName.IfExists()?.Text = texts.Format(name, GameTool.Grouped(goal));
        mLabelDes.IfExists()?.Text = texts.Format(text, GameTool.Grouped(goal));
        mPropressSlider.IfExists()?.Value = goal > 0 ? (float)done / goal : 1;
        mPropressSlider.IfExists()?.Bar = done >= goal ? "bar_green" : "bar_blue";
        mPropressSlider.IfExists()?.Object.Active = !isTaken;
        mLabelPropress.IfExists()?.Text = $"{GameTool.Grouped(Math.Min(done, goal))}/{GameTool.Grouped(goal)}";
        mGetBtn.IfExists()?.Active = isReady;
        mJumpBtn.IfExists()?.Active = !isReady && !isTaken && function > 0 && done < goal;
        mCompleteObj.IfExists()?.Active = isTaken;
        Rest(isTaken ? 0.6f : 1);
        _awards = ItemFactory.GetInstance().CSVStringToAwardUnitList(awards);
        mGrid.IfExists()?.SetDisPlay(awards);
        mGrid.IfExists()?.Object.Active = !isTaken;
    }
}
