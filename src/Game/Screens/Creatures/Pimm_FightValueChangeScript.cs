using Pimm.Engine.Drawing;
using Pimm.Engine.Ui;
using Pimm.Game.Ui;

namespace Pimm.Game.Screens.Creatures;

/// <summary>A hero's fight value. A gain stands beside it for a moment, then flows into it.</summary>
public sealed class Pimm_FightValueChangeScript : Component
{
    private const float SecondsBefore = 1;

    public Label? mFightValue;
    public Label? mAddFightValue;

    /// <summary>Stands beside a gain.</summary>
    public SceneObject? mIcon;
    public Particles? mParticleSys;

    private float fCurrentValue;
    private float mTargetValue;

    /// <summary>What is still to be counted.</summary>
    private float fAddValue;

    /// <summary>A second.</summary>
    private float fSpeed;
    private float fWaitTime;

    /// <param name="isAnimation">Shows what is new, and counts up to it.</param>
    public void SetFightValue(float value, bool isAnimation)
    {
        if (isAnimation && value == mTargetValue)
        {
            return;
        }

        // A new value ends the count to the one before.
        (mTargetValue, fAddValue, fWaitTime) = (value, isAnimation ? Math.Max(value - fCurrentValue, 0) : 0, SecondsBefore);
        fSpeed = fAddValue;
        if (fAddValue <= 0)
        {
            fCurrentValue = value;
        }

        ShowValues();
        if (isAnimation)
        {
            mParticleSys.IfExists()?.Play();
        }
    }

    protected override void EachFrame()
    {
        if (fAddValue <= 0)
        {
            return;
        }

        if (fWaitTime > 0)
        {
            fWaitTime -= Clock.FrameTime;
            return;
        }

        var step = Clock.FrameTime * fSpeed;
        fAddValue = Math.Max(fAddValue - step, 0);
        fCurrentValue = fAddValue > 0 ? fCurrentValue + step : mTargetValue;
        ShowValues();
    }

    private void ShowValues()
    {
        mFightValue.IfExists()?.Text = GameTool.Grouped((int)fCurrentValue);
        mAddFightValue.IfExists()?.Text = "+" + GameTool.Grouped((int)fAddValue);
        mAddFightValue.IfExists()?.Object.Active = fAddValue > 0;
        mIcon.IfExists()?.Active = fAddValue > 0;
    }
}
