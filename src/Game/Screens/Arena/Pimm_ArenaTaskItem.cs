using Pimm.Engine.Ui;
using Pimm.Game.Config;
using Pimm.Game.Languages;
using Pimm.Game.Player;
using Pimm.Game.Screens.Shared;
using Pimm.Game.Ui;
using Pimm.Shared.Protocol;

namespace Pimm.Game.Screens.Arena;

/// <summary>A goal of the arena's ladder.</summary>
public sealed class Pimm_ArenaTaskItem : ZqBaseCellScript
{
    private const int StillAhead = 2833, OthersFirst = 2832;

    private static readonly Color Waiting = Color.FromBytes(208, 217, 242);

    public Label? mLabelName;
    public Label? mLabelScore;
    public SceneObject? mBtnObj;
    public SceneObject? mFinishObj;
    public SceneObject? mSpriteBg;

    /// <summary>The ground of a goal whose reward waits.</summary>
    public SceneObject? mSpriteBg2;
    public RewardRow? mGrid;

    private Rows.AchievementItem? mData;
    private bool bGetReward;
    private string mTips = "";

    private enum State
    {
        Ahead,
        Claimable,
        Done,
    }

    /// <param name="score">The player's.</param>
    /// <param name="current">The first goal whose reward the player doesn't have.</param>
    public void SetDisPlay(Rows.AchievementItem row, int score, AchievementItem current)
    {
        if (mData != row)
        {
            mData = row;
            var goal = GameTool.Grouped(row.mMaxProgress);
            mLabelScore.IfExists()?.Text = goal;
            mLabelName.IfExists()?.Text = LocManager.GetInstance().Format(row.mAchievementDesID, goal);
            mGrid.IfExists()?.SetDisPlay(row.mReward);
        }

        var state = row.mAchievementID > current.iAchievementID ? State.Ahead
            : row.mAchievementID < current.iAchievementID || current.bGetReward ? State.Done
            : current.iCurProgress < row.mMaxProgress ? State.Ahead
            : State.Claimable;
        bGetReward = state == State.Claimable;
        mTips = state != State.Ahead ? ""
            : LocManager.GetInstance().GetText(row.mAchievementID > current.iAchievementID && score >= row.mMaxProgress ? OthersFirst : StillAhead) ?? "";
        mBtnObj.IfExists()?.Active = bGetReward;
        mSpriteBg.IfExists()?.Active = !bGetReward;
        mSpriteBg2.IfExists()?.Active = bGetReward;
        mFinishObj.IfExists()?.Active = state == State.Done;
        mLabelName.IfExists()?.Color = bGetReward ? Color.White : Waiting;
    }

    public int GetDayTaskID() => mData?.mAchievementID ?? -1;

    public void OnReceiveAchievementClick()
    {
        if (bGetReward)
        {
            Own.Profile?.SendAchievementRewardRequest(GetDayTaskID(), isToken: false);
        }
        else if (mTips.Length > 0)
        {
            Feedback.Warn(mTips);
        }
    }

    /// <summary>Shows what the goal has brought. What belongs on the island goes there.</summary>
    public void PlayAnimation()
    {
        if (mData is null)
        {
            return;
        }

        var rewards = ItemFactory.GetInstance().CSVStringToAwardUnitList(mData.mReward);
        ElementFactory.SendElementsToMap(rewards);
        UIRewardsShowSgl.GetInstance().Open(rewards);
    }
}
