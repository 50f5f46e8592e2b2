using Pimm.Engine.Ui;
using Pimm.Game.Config;
using Pimm.Game.Player;
using Pimm.Game.Ui;
using Pimm.Shared.Protocol;

namespace Pimm.Game.Screens.Arena;

/// <content>
/// The ladder: a goal every 50 points, each with a reward, and beside them the line on which the player's own score stands. The next
/// goal is the server's to name. It counts the best score that the player ever had, so a goal once reached stays reached.
/// </content>
public sealed partial class Pimm_ArenaScript
{
    private const enAchievementItemType Kind = enAchievementItemType.enAchievementItemType_Normal;

    /// <summary>The line has a mark every so many points.</summary>
    private const int MarkEvery = 100;

    /// <summary>Half a step above the last mark. Scores go on, the line doesn't.</summary>
    private const int HighestMark = 3025;

    /// <summary>A goal is this high, so that it stands beside its mark.</summary>
    private const int CellHeight = 122;

    private const float UnitsOfPoint = 2.44f, HeightOfFlag = 26;

    private const float UntilNextGoal = 0.3f;

    public ZqGridScript? mTaskGrid;
    public ScrollView? view;
    public SceneObject? uIGrid2;
    public Template? mLineObj;
    public Widget? mProsessBg;
    public Widget? mProsess;
    public Label? mLabelLineScore;
    public Widget? mLineScoreObj;

    /// <summary>A reward waits on the ladder, which may be hidden behind the opponents.</summary>
    public SceneObject? mTaskRedObj;

    private List<Rows.AchievementItem> mDayTaskItem = [];
    private AchievementItem? mTaskItem;
    private int mIndex;
    private bool _isLadderNew = true;
    private bool _isSeen;

    private static void SendAchievementQuery() => Own.Profile?.SendQueryAchievementRequest(Own.Info?.mUUID ?? "", Kind);

    /// <summary>Where a score stands above the foot of the line.</summary>
    private static float HeightOf(int score) => (score - SeasonRules.FirstPoints - MarkEvery / 2) * UnitsOfPoint + 64;

    private void ListenToLadder()
    {
        if (mTaskGrid.Exists())
        {
            mTaskGrid.onSetCell += HandleSetTaskCell;
            mTaskGrid.onSetCellFinish += HandleSetTaskCellFinish;
        }
    }

    private void BuildLadder()
    {
        mDayTaskItem = PlayerFactory.GetInstance().GetAchievementItemBySeries(KnownNumbers.ArenaLadder);
        if (uIGrid2.Exists())
        {
            uIGrid2.DestroyChildren();
            for (var mark = 1; mark <= mDayTaskItem.Count / 2; mark++)
            {
                var score = SeasonRules.FirstPoints + mark * MarkEvery;
                var line = mLineObj?.Create(uIGrid2);
                line?.Child("Label")?.Get<Label>()?.Text = GameTool.Grouped(score);
                line?.Get<Widget>()?.Bottom = HeightOf(score) - line.Get<Widget>()!.Extent.Y / 2;
            }
        }

        mProsessBg.IfExists()?.Height = mDayTaskItem.Count * CellHeight;
        ShowOnLine();
    }

    private void ShowOnLine()
    {
        mLabelLineScore.IfExists()?.Text = GameTool.Grouped(mScore);
        var height = Math.Max(HeightOf(Math.Min(mScore, HighestMark)), 0);
        if (mLineScoreObj.Exists())
        {
            mLineScoreObj.Bottom = Math.Max(height - mLineScoreObj.Extent.Y / 2, 0);
        }

        mProsess.IfExists()?.Height = height;
        if (uIGrid2.Exists())
        {
            foreach (var (place, mark) in uIGrid2.Children.ToArray().Index())
            {
                // Else the flag with the player's points would lie over its number.
                mark.Active = Math.Abs(HeightOf(SeasonRules.FirstPoints + (place + 1) * MarkEvery) - height) > HeightOfFlag;
            }
        }
    }

    private void HandlePlayerRefreshAchievementEvent(CMD_PLAYERINFO_ACHIEVEMENT_SC reply)
    {
        if (reply.iAchievementItemType != Kind || !PlayerSystem.IsOf(reply, Own.Info?.mUUID))
        {
            return;
        }

        mTaskItem = reply.szAchievementList.Find(entry => RowOf(entry) is { mAchievementType: KnownNumbers.ArenaLadder }) ?? mTaskItem;
        mTaskRedObj.IfExists()?.Active = mTaskItem is { bGetReward: false } next && next.iCurProgress >= RowOf(next)?.mMaxProgress;
        _isLadderNew = true;
        if (mLadderObj.IfExists()?.Active == true)
        {
            ShowLadder();
        }
    }

    private static Rows.AchievementItem? RowOf(AchievementItem entry) => PlayerFactory.GetInstance().GetAchievementItem(entry.iAchievementID);

    /// <summary>Half a hundred cells are made only for who looks at them.</summary>
    private void ShowLadder()
    {
        if (_isLadderNew && mTaskItem is not null)
        {
            _isLadderNew = false;
            mTaskGrid.IfExists()?.SetCount(mDayTaskItem.Count, bResetMode: false);
        }
    }

    /// <summary>The highest goal stands on top.</summary>
    private void HandleSetTaskCell(ZqBaseCellScript cell)
    {
        var place = mDayTaskItem.Count - 1 - cell.Index;
        if (cell is not Pimm_ArenaTaskItem item || mDayTaskItem.ElementAtOrDefault(place) is not { } row || mTaskItem is null)
        {
            return;
        }

        item.SetDisPlay(row, mScore, mTaskItem);
        if (row.mAchievementID == mTaskItem.iAchievementID)
        {
            mIndex = place;
        }
    }

    private void HandleSetTaskCellFinish() => SetPosition();

    /// <summary>Shows the next goal. At first it is simply there; later the list glides on to it.</summary>
    private void SetPosition()
    {
        if (!view.Exists() || mTaskGrid.IfExists()?.GetData(mDayTaskItem.Count - 1 - mIndex) is not { } cell)
        {
            return;
        }

        if (_isSeen)
        {
            view.CenterOn(cell.Object);
            return;
        }

        _isSeen = true;
        var (from, to) = view.Range;
        view.Offset = Math.Clamp((mDayTaskItem.Count - mIndex - 0.5f) * CellHeight - view.Extent.Y / 2, from, to);
    }

    private void HandleAchievementReceiveEvent(CMD_PLAYERINFO_ACHIEVEMENT_RECEIVE_SC reply)
    {
        if (reply.iResult == 0
            && mTaskGrid.IfExists()?.GetListData().OfType<Pimm_ArenaTaskItem>()
                .FirstOrDefault(cell => cell.GetDayTaskID() == reply.iAchievementID) is { } claimed)
        {
            claimed.PlayAnimation();
        }

        Cancel(SendAchievementQuery);
        After(UntilNextGoal, SendAchievementQuery);
    }
}
