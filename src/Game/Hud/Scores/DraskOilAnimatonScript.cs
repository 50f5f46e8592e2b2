using System.Globalization;
using Pimm.Engine.Ui;

namespace Pimm.Game.Hud;

/// <summary>Energy that a tank has gained: it rises, stays a moment, and fades.</summary>
public sealed class DraskOilAnimatonScript : Component
{
    private const float Seconds = 1;

    public Motion? mAnimator;
    public Label? mLabelNum;
    public TweenPosition? mTweenPos;
    public TweenAlpha? mTweenAlpha;

    public void SetDisplay(int amount)
    {
        mLabelNum.IfExists()?.Text = amount.ToString(CultureInfo.InvariantCulture);
        mAnimator.IfExists()?.Play("Appear");
        mTweenPos.IfExists()?.Restart();
        Fade(0, 1);
        Cancel(DisAppear);
        After(Seconds, DisAppear);
    }

    public void DisAppear() => Fade(1, 0);

    protected override void SwitchedOff() => Cancel(DisAppear);

    private void Fade(float from, float to)
    {
        if (mTweenAlpha.Exists())
        {
            (mTweenAlpha.From, mTweenAlpha.To) = (from, to);
            mTweenAlpha.Restart();
        }
    }
}
