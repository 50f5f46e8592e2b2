using Pimm.Engine.Ui;
using Pimm.Game.Audio;

namespace Pimm.Game.Ui;

/// <summary>A number that counts up to its new value, a sound and a hop at each step.</summary>
public sealed class DraskNumAnimationScript : Component
{
    private const float StepPeriod = 0.1f;
    private const float HopSeconds = 0.2f;
    private const float HopScale = 1.2f;
    private const float IconHop = 10;

    /// <summary>Hops beside the number.</summary>
    public TweenPosition? mIconTweenPosition;

    public Label? mLabelDraskNum;

    /// <summary>How long a count takes, in seconds.</summary>
    public float mTime = 1;

    /// <summary>The number that is shown, while it counts.</summary>
    public double Shown => mCurNum;

    private TweenScale? mTweenScale;
    private Vector3 mFrom;
    private enSound mSound;
    private bool mNumSet;
    private double mCurNum;
    private double mEndNum;
    private double mNumIncStep;
    private bool mIsIntegerAnimation = true;

    /// <summary>Shows how much of a currency there is. More of it is counted up after a moment, when it has flown there.</summary>
    public static void ShowAmount(Label? label, int amount, enSound sound, bool isCounted)
    {
        if (!label.Exists())
        {
            return;
        }

        var number = label.Object.Ensure<DraskNumAnimationScript>();
        if (isCounted)
        {
            number.SetNum(amount, sound, bMuteFirst: false, delay: 1);
        }
        else
        {
            number.SetCurNum(amount);
        }
    }

    /// <summary>Counts up to a larger value; a smaller one is shown at once.</summary>
    /// <param name="bMuteFirst">Shows the first value ever without counting.</param>
    public void SetNum(double value, enSound sound, bool bMuteFirst, float delay)
    {
        Bind();
        var isFirst = !mNumSet;
        mNumSet = true;
        if (isFirst && bMuteFirst)
        {
            ShowAtOnce(value);
        }
        else if (value <= 0 || value != mEndNum)
        {
            Count(value, sound, delay);
        }
    }

    public void SetNumByAnimation(double value, enSound sound, bool bMuteFirst)
    {
        Bind();
        var isFirst = !mNumSet;
        mNumSet = true;
        if (isFirst && bMuteFirst)
        {
            ShowAtOnce(value);
        }
        else
        {
            Count(value, sound, delay: 1);
        }
    }

    public void SetCurNum(double value)
    {
        Bind();
        ShowAtOnce(value);
    }

    public void PlayAnimation(double start, double end, float delay, enSound sound, bool isInteger)
    {
        Bind();
        CancelAnimation();
        (mIsIntegerAnimation, mCurNum, mEndNum, mSound) = (isInteger, start, end, sound);
        mNumIncStep = (end - start) * StepPeriod / mTime;
        Show(start);
        Every(delay, StepPeriod, Step);
    }

    public void CancelAnimation()
    {
        Cancel(Step);
        (mNumIncStep, mEndNum) = (0, 0);
    }

    protected override void SwitchedOff()
    {
        if (mNumIncStep != 0)
        {
            // It may have been in the middle of a hop.
            ShowAtOnce(mEndNum);
            Hop(1);
        }
    }

    private void Bind()
    {
        if (!mTweenScale.Exists())
        {
            mLabelDraskNum = mLabelDraskNum.IfExists() ?? Object.Get<Label>();
            mFrom = mIconTweenPosition.IfExists()?.Object.LocalPosition ?? default;
            mTweenScale = (mLabelDraskNum.IfExists()?.Object ?? Object).Ensure<TweenScale>();
            (mTweenScale.Duration, mTweenScale.From, mTweenScale.To) = (HopSeconds, Vector3.One, Vector3.One);
        }
    }

    private void Count(double value, enSound sound, float delay)
    {
        if (value > mCurNum)
        {
            PlayAnimation(mCurNum, value, delay, sound, isInteger: true);
        }
        else
        {
            ShowAtOnce(value);
        }
    }

    private void Step()
    {
        if ((mNumIncStep > 0 && mCurNum < mEndNum) || (mNumIncStep < 0 && mCurNum > mEndNum))
        {
            // Tenths don't add up to a whole exactly; the last step must not go beyond the end.
            var next = Math.Max(0, mCurNum + mNumIncStep);
            mCurNum = mNumIncStep > 0 ? Math.Min(next, mEndNum) : Math.Max(next, mEndNum);
            Show(mCurNum);
            Hop(HopScale);
            ZqAudioSgl.GetInstance().PlayUISoundEffect(mSound);
        }
        else
        {
            ShowAtOnce(mEndNum);
            Hop(1);
        }
    }

    private void Hop(float scale)
    {
        mTweenScale!.To = new Vector3(scale);
        mTweenScale.Restart();
        if (scale > 1 && mIconTweenPosition.Exists())
        {
            (mIconTweenPosition.From, mIconTweenPosition.To) = (mFrom, mFrom + new Vector3(0, IconHop, 0));
            mIconTweenPosition.Restart();
        }
    }

    private void ShowAtOnce(double value)
    {
        CancelAnimation();
        mCurNum = value;
        Show(value);
    }

    private void Show(double value)
    {
        mLabelDraskNum.IfExists()?.Text = mIsIntegerAnimation ? GameTool.Grouped((long)value) : GameTool.WithPlaces(value);
    }
}
