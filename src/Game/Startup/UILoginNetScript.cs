using Pimm.Engine.Ui;

namespace Pimm.Game.Startup;

/// <summary>Counts to 100% along with a tween that grows from 0 to 1.</summary>
public sealed class UILoginNetScript : Component
{
    public TweenScale? mTweenScale;
    public Label? mLabel;

    protected override void SwitchedOn() => mTweenScale.IfExists()?.Restart();

    protected override void EachFrame()
    {
        if (mTweenScale.Exists())
        {
            mLabel.IfExists()?.Text = $"{(int)(mTweenScale.Object.LocalScale.X * 100)}%";
        }
    }
}
