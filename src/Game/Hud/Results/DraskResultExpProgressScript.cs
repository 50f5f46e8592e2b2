using Pimm.Engine.Ui;
using Pimm.Game.Config;
using Pimm.Game.Languages;
using Pimm.Game.Ui;

namespace Pimm.Game.Hud;

/// <summary>Experience that fills the bar, through as many levels as it reaches.</summary>
public sealed class DraskResultExpProgressScript : Component
{
    private const int Gained = 94900;

    /// <summary>However much it is, nobody waits longer.</summary>
    private const double LongestCount = 3;

    public Label? mLabelLevel;
    public Label? mLabelCurValue;
    public Label? mLabelMaxValue;
    public Label? mLabelAddValue;
    public ProgressBar? mProgressBar;

    /// <summary>The least that is added in a second.</summary>
    public float mSpeed = 5;

    /// <summary>Seconds before the first count.</summary>
    public float mWaitTime = 1.5f;

    // All the experience that the player has ever had. Singles would stop growing at some point.
    private double mStartValue;
    private double mEndValue;
    private double mfAddValue;
    private double _from;
    private double _perSecond;

    private int mCurrentLevel;
    private double mLastLevelExp;
    private double mCurrentLevelMaxExp;
    private Action? mDraskExpFinishEvent;
    private bool _isRunning;

    /// <param name="onFinish">Called once when the end is reached.</param>
    public void PlayAnimation(double startTotal, double endTotal, Action? onFinish)
    {
        (mStartValue, mEndValue, mfAddValue, mDraskExpFinishEvent) = (startTotal, endTotal, 0, onFinish);
        _from = startTotal;
        (_perSecond, _isRunning) = (Math.Max(mSpeed, (endTotal - startTotal) / LongestCount), endTotal > startTotal);
        FindLevel(tellsNewLevel: false);
        Show();
    }

    protected override void EachFrame()
    {
        if (mWaitTime > 0)
        {
            mWaitTime -= Clock.RealFrameTime;
            return;
        }

        if (!_isRunning)
        {
            return;
        }

        var step = Math.Min(_perSecond * Clock.RealFrameTime, mEndValue - mStartValue);
        mStartValue += step;

        // The steps themselves would add up to a little less than the whole, and 28 would end as 27.
        mfAddValue = mStartValue - _from;
        if (mCurrentLevelMaxExp > 0 && mStartValue - mLastLevelExp >= mCurrentLevelMaxExp)
        {
            FindLevel(tellsNewLevel: true);
        }

        Show();
        if (mStartValue >= mEndValue)
        {
            _isRunning = false;
            mDraskExpFinishEvent?.Invoke();
        }
    }

    /// <summary>The last level has no end: it is told once, and its bar is full.</summary>
    private void FindLevel(bool tellsNewLevel)
    {
        var before = mCurrentLevel;
        (mCurrentLevel, mLastLevelExp) = PlayerFactory.GetInstance().GetLevelAndLastTotalExpByTotalExp((int)Math.Min(mStartValue, int.MaxValue));
        mCurrentLevelMaxExp = PlayerFactory.GetInstance().GetExpItem(mCurrentLevel)?.mPlayerExp ?? 0;
        if (tellsNewLevel && mCurrentLevel > before)
        {
            PimmBattleResultSgl.GetInstance().Open(mCurrentLevel - 1, mCurrentLevel, 0);
        }
    }

    private void Show()
    {
        var inLevel = mStartValue - mLastLevelExp;
        mLabelLevel.IfExists()?.Text = Text(mCurrentLevel);
        mLabelCurValue.IfExists()?.Text = Text(inLevel);
        mLabelMaxValue.IfExists()?.Text = Text(mCurrentLevelMaxExp);
        mLabelAddValue.IfExists()?.Text = mfAddValue < 1 ? "" : LocManager.GetInstance().Format(Gained, Text(mfAddValue));
        mProgressBar.IfExists()?.Value = mCurrentLevelMaxExp > 0 ? (float)(inLevel / mCurrentLevelMaxExp) : 1;
    }

    private static string Text(double number) => GameTool.Grouped((long)number);
}
